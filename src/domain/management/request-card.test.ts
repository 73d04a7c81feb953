/*
 * Small lists of requests are sorted into cards, grouped by type, looked up again in a reloaded
 * list and labelled with their total. Titles without a label of their own are expected as bare
 * text keys.
 */
import type { RequestListItem } from '@app/domain/requests/request-list';
import { groupByType, itemsBehind, requestCards, totalTimeLabel } from './request-card';

const item = (
  requestStatusCode: string,
  requestTypeId?: number | string,
  requestTypeDesc?: string,
): RequestListItem => ({ mrequest: { requestStatusCode, requestTypeId, requestTypeDesc } });
/**
 * Type 1 is listed with an empty label, so its card must fall back to the general title.
 */
const requestTypeItems = [
  { value: 0, label: 'All' },
  { value: 13, label: 'Vacation' },
  { value: 1, label: '' },
];

it('puts bids first, then the pending requests by type, then the decided ones', () => {
  // The last entry has no request and thus no status code, so it must land on no card. The bid is
  // counted with the bids only, although its status is pending.
  const cards = requestCards({
    requestTypeItems,
    mSpecificPageDataList: [
      item('A', 13),
      item('P', 1),
      item('PA', '1'),
      item('DE', 1),
      { ...item('P', 6), isBidRequest: true },
      item('P', 99, 'Jury duty'),
      item('P', 13),
      item('C', 13),
      {},
    ],
  });
  expect(cards.map(({ type, title, count }) => [type, title, count].join(' '))).toEqual([
    'bidShifts manageRequest.BidShifts 1',
    'pending Vacation 1',
    'pending supervisor.supRequestList.title 2',
    'pending Jury duty 1',
    'approved supervisor.supRequestList.title 1',
    'denied supervisor.supRequestList.title 1',
  ]);
  expect(requestCards({})).toEqual([]);
});

it('groups by type where the portal lists none, each type where it is first met', () => {
  // The text '2' joins the number 2, and the first entry met names the group. The two entries
  // without a type form a group together.
  const groups = groupByType([item('A', 2, 'Availability'), item('A'), item('A', '2'), item('A')]);
  expect(groups.map(({ title, items }) => [title, items.length])).toEqual([
    ['Availability', 2],
    ['supervisor.supRequestList.title', 2],
  ]);
});

// Type 17 is about shifts, so the status narrows it. Type 13 is not, so its denied request stays
// behind the pending card.
it.each([
  [17, 'approved', ['A']],
  ['17', 'pending', ['P', 'PA']],
  [13, 'pending', ['P', 'D']],
  [null, 'denied', ['A', 'P', 'PA', 'P', 'D']],
] as const)('finds type %s, %s, in a newer list', (requestTypeId, status, expected) => {
  const card = { type: status, status, requestTypeId, title: '', count: 0, items: [] };
  const mSpecificPageDataList = [
    ...[item('A', 17), item('P', 17), item('PA', '17'), item('P', 13), item('D', 13)],
    { ...item('P', 17), isBidRequest: true },
  ];
  const found = itemsBehind(card, { mSpecificPageDataList });
  expect(found.map(({ mrequest }) => mrequest?.requestStatusCode)).toEqual(expected);
});

// The order of the forms decides: 8.00 is found before 9. A total that already contains its label
// must not get a second one.
it.each([
  [{ hoursStr: '8.00', requestHours: '9' }, 'ManageTor.TotalTime - 8.00'],
  [{ requestTotalStr: '', totalHoursStr: 'TotalTime 8h' }, 'TotalTime 8h'],
  [{}, ''],
])('the total of %j reads "%s"', (request, expected) => {
  expect(totalTimeLabel(request)).toBe(expected);
});
