/*
 * Changes one valid choice in each case, settles it against the same offer and checks the
 * organizations still offered and the request built from the result. The order matters:
 * `escalateRequest` copies the choice without checking it.
 */
import {
  escalateRequest,
  offeredOrgs,
  type ReassignOrgData,
  settledChoice,
  type TicketReassignData,
} from './escalation';

const anOrg = (orgId: number, orgLevelId: number, orgTypeId: number) => ({
  orgId,
  orgName: '',
  orgLevelId,
  orgTypeId,
});
/**
 * Position ids equal their levels. Level 5 is the store's own, so only positions 6 and 7 need
 * organization types.
 */
const offer: ReassignOrgData = {
  unitOrgLevel: 5,
  positions: [5, 6, 7].map((level) => ({ id: level, name: '', level, orgLevel: level })),
  orgTypes: [
    { id: 1, name: '', orgLevel: 6 },
    { id: 2, name: '', orgLevel: 6 },
    { id: 3, name: '', orgLevel: 7 },
  ],
  orgs: [anOrg(50, 5, 0), anOrg(61, 6, 1), anOrg(62, 6, 2), anOrg(70, 7, 3)],
};
/**
 * The ids are text here but numbers in the offer, so the cases also rely on the comparison by
 * `isSameValue`.
 */
const chosen: TicketReassignData = {
  defaultReassignPosition: '6',
  defaultReassignOrgTypes: ['1'],
  orgTypesOverride: true,
  reassignOrgIds: '61',
};

describe('an escalation', () => {
  it.each<[string, TicketReassignData, offered: number[], orgTypes: number[], org: unknown]>([
    ['keeps what is offered', {}, [61], [1], '61'],
    [
      'offers the whole level without org types',
      { defaultReassignOrgTypes: [] },
      [61, 62],
      [],
      '61',
    ],
    ['drops an org of another type', { defaultReassignOrgTypes: [2] }, [62], [2], null],
    ['sends no org types for a store', { defaultReassignPosition: 5 }, [50], [], null],
    ['drops org types of another level', { defaultReassignPosition: 7 }, [70], [], null],
    [
      'keeps org types that are fixed',
      { defaultReassignPosition: 7, orgTypesOverride: false },
      [],
      [1],
      null,
    ],
    ['offers nothing for an unknown position', { defaultReassignPosition: 9 }, [], [], null],
  ])('%s', (_case, change, offered, orgTypes, org) => {
    // With position 7 and fixed types, type 1 stays; organization 70 has type 3, so nothing is
    // offered and '61' becomes null.
    const choice = settledChoice(offer, { ...chosen, ...change });
    expect(offeredOrgs(offer, choice).map(({ orgId }) => orgId)).toEqual(offered);
    const request = escalateRequest({ associateId: 1, focusId: 1 }, [4], choice);
    expect(request).toMatchObject({ orgTypes, orgIds: [org] });
  });
});
