import { outgoingMail, withQuotation } from './outgoing';
import {
  afterSearch,
  externalAddresses,
  matchingAddresses,
  offeredLists,
  receiverRule,
  withContacts,
  withOfferedChoices,
  withoutContact,
  withoutSearch,
  withPicked,
} from './recipients';

it.each([
  ['', 'Contact', false],
  ['EEM_MSG_SEND_EMAIL', 'Contact', true],
  ['EEM_MSG_SEND_EMAIL EEM_MSG_CM_ONLY_SEND_EMAIL', 'E-Mail', false],
  ['EEM_MSG_CM_ONLY_SEND_EMAIL', '', false],
])('with "%s" a mail begins with the type "%s"', (held, type, canChoose) => {
  expect(receiverRule((code) => held.split(' ').includes(code))).toEqual({ type, canChoose });
});

it('adds each contact once, also one that a search has only listed', () => {
  const ann = { associateId: 1, indivId: 11, displayName: 'Ann', selected: true };
  const bo = { associateId: 2, indivId: 12, displayName: 'Bo', selected: false };
  const list = { distributionId: 1, associateId: null, displayName: 'Leads' };
  const added = [{ indivId: '11', displayName: 'Ann' }, bo, list, list];
  expect(withContacts({ associateSelection: [bo, ann] }, added).associateSelection).toEqual(
    [ann, bo, list].map((contact) => ({ ...contact, selected: true })),
  );
});

it('offers the distribution lists that the user may write to, each once', () => {
  const leads = { distributionId: 1, associateId: 0, displayName: 'Leads' };
  const drivers = { distributionId: '2', associateId: 0, displayName: 'Drivers' };
  const dto = { mobiDistList: [leads], noMobiDistList: [{ ...leads }, drivers] };
  expect(offeredLists({ dto, permMobiDist: true, permDist: true })).toEqual([leads, drivers]);
  expect(offeredLists({ dto, permMobiDist: true })).toEqual([leads]);
});

it('takes from a picker what it listed: the ticked in, the unticked out', () => {
  const ann = { indivId: 11, distributionId: 0, displayName: 'Ann', selected: true };
  const bo = { indivId: 12, distributionId: 0, displayName: 'Bo', selected: true };
  const leads = { indivId: '0', distributionId: 1, displayName: 'Leads', selected: true };
  const listed = [
    { ...ann, selected: false },
    { indivId: 13, displayName: 'Cy', selected: true },
    { associateId: 4, displayName: 'Di', selected: true },
    { displayName: 'Without an id', selected: true },
  ];
  const { associateSelection } = withPicked({ associateSelection: [ann, bo, leads] }, listed);
  expect(associateSelection?.map(({ displayName }) => displayName)).toEqual([
    'Bo',
    'Leads',
    'Cy',
    'Di',
  ]);
});

it('sends the same after a search, and after a recipient was removed and added again', () => {
  const ann = { associateId: 1, displayName: 'Ann' };
  const bo = { associateId: 2, displayName: 'Bo' };
  const draft = withContacts({ dto: { searchingItems: [bo] } }, [ann, bo]);
  const found = { associateSelection: [ann, bo], dto: { searchingItems: [ann] } };
  const again = withContacts(withoutContact(afterSearch(found, draft), ann), [ann]);
  expect(withoutSearch(again)).toEqual(withoutSearch(draft));
});

it('drops chosen organisations that their list lacks', () => {
  const draft = {
    orgList: [{ value: 1, label: 'One' }],
    selectedOrgsList: ['1', 2],
    selectedOrgTypeList: [3],
  };
  expect(withOfferedChoices(draft)).toMatchObject({
    selectedOrgsList: [1],
    selectedOrgTypeList: [],
  });
});

describe('e-mail addresses', () => {
  const known = [
    { mailAddress: 'pay@x.example', name: 'Wages', selected: true },
    { mailAddress: 'repay@x.example' },
  ];

  it('are found by the beginning of address or name, from three characters on', () => {
    const found = ['pa', ' pay ', 'Wag', 'x.ex'].map(
      (typed) => matchingAddresses(known, typed).length,
    );
    expect(found).toEqual([0, 1, 1, 0]);
  });

  it('go out trimmed, each followed by a comma', () => {
    const addresses = externalAddresses(known, 'a@x.example; ,pay@x.example, b@x.example;');
    const draft = { base64Image: 'data:image/jpeg;base64,AAAA' };
    expect(outgoingMail(draft, { subject: 'S', body: 'B', photos: [] }, addresses)).toMatchObject({
      toExternalAddress: 'pay@x.example,a@x.example,b@x.example,',
      base64Image: 'AAAA',
    });
  });
});

it('quotes the answered mail only where the portal has left the reply empty', () => {
  const answered = { subject: 'Milk', body: '<b>Warm</b>' };
  expect(withQuotation({ subject: '-1', body: ' ' }, answered)).toEqual({
    subject: 'Re: Milk',
    body: expect.stringMatching(/<hr>.*<b>Warm<\/b>/),
  });
  expect(withQuotation({ subject: 'A', body: 'B' }, answered)).toEqual({ subject: 'A', body: 'B' });
});
