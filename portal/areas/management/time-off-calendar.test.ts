/*
 * Drives the time-off calendar through portal calls and checks the weeks, counts and lists that
 * come back. Dates are counted from the store's today, so the sample requests stay in place
 * whenever the tests run. Several tests send an earlier answer back as the next request, because
 * the answer carries the week and the filters that the follow-up lists read.
 */
import { beforeEach, expect, it } from 'vitest';
import type { ManagementOperations } from '@app/domain/management/operations';
import type { TimeOffWeek } from '@app/domain/management/time-off';
import { dateText } from '../../dates';
import { type Person, Store } from '../../store';
import { askPortal } from '../../test-caller';
import { addRequest, requests } from '../requests/requests';

let store: Store;
// The tests add requests and change their status, so each one needs its own store. `void` keeps
// the hook from returning the assigned store.
beforeEach(() => void (store = new Store()));

const person = (login: string) => store.person(login) as Person;
/**
 * The calendar reads dates in the format of the person who is logged in, so they are written for
 * the same login that `ask` uses by default.
 */
const day = (fromToday: number) => dateText(store.day(fromToday), person('grace.lindt'));

const ask = (name: keyof ManagementOperations, request: TimeOffWeek = {}, login = 'grace.lindt') =>
  askPortal<TimeOffWeek>(store, login, `/mobileSchedulingServer/${name}`, request);

/**
 * Adds up the counts of the days. A request that spans three days of the week therefore
 * contributes 3, not 1.
 */
const sum = (counts: TimeOffWeek['weeklyPending']) =>
  (counts ?? []).reduce<number>((total, count) => total + Number(count), 0);

it('opens on the week of the first pending request, with whoever asked', () => {
  // Entering lets the portal move on, so neither a week nor an associate has to be named.
  const week = ask('enterTorRequestList');
  expect(week.selectedEmployeeweeklyDataList).toMatchObject([
    { associateName: 'Nair, Priya', totalRequestHoursShowStr: '8 h', canApprove: true },
  ]);
  expect(ask('enterTorRequestList', {}, 'maya.ortiz').message).not.toBe('');
});

it('shows what an associate asks for, and counts its hours once it is approved', () => {
  const asked = { selectWeekStartDateStr: day(24), selectedAssociateId: 5001 };
  // The week must start out empty, so that the 1 further down can only come from the request added
  // here.
  expect(sum(ask('refreshManageTORCalendar', asked).weeklyPending)).toBe(0);
  const time = { start: store.day(24), end: store.day(24) };
  addRequest(store, { type: 'TimeOff', from: 'maya.ortiz', ...time });
  const pending = ask('refreshManageTORCalendar', asked);
  expect(pending).toMatchObject({ weeklyApprovedHoursStr: '0 h', approvedRequestList: [] });
  expect(sum(pending.weeklyPending)).toBe(1);

  // Changes the stored record directly. That is enough because the calendar is computed from the
  // records on each call.
  const request = store.records(requests).at(-1);
  if (request) request.status = 'A';
  const approved = ask('refreshManageTORCalendar', asked);
  expect(approved).toMatchObject({
    weeklyApprovedHoursStr: '8 h',
    selectedEmployeeweeklyDataList: [],
    approvedRequestList: [{ requestId: request?.id }],
  });
});

it('moves on to a week with pending requests only where it is asked to', () => {
  // This week has no pending request of its own, so any count above zero shows that the answer is
  // about another week.
  const asked = { selectWeekStartDateStr: day(31), autoMoveToNextPendingWeek: true };
  expect(sum(ask('refreshManageTORCalendar', asked).weeklyPending)).toBeGreaterThan(0);
  const stays = { ...asked, autoMoveToNextPendingWeek: false };
  expect(sum(ask('refreshManageTORCalendar', stays).weeklyPending)).toBe(0);
});

it('lists the pending requests by day, and the approved ones by type', () => {
  const week = ask('enterTorRequestList');
  // The lists by day never move on by themselves. Spreading `week` passes on the name of the week
  // that the calendar moved to.
  const pending = ask('findTorDetailListForPendingOrApproved', {
    ...week,
    selectedWeeklyRequestStatusId: 3,
  });
  // The list holds one array for each day, hence `flat` before the first entry is read.
  expect(pending.pendingWeeklyDataList?.flat()[0]).toMatchObject({ associateName: 'Nair, Priya' });
  // Approves the vacation behind the pending entry above, so the same week now has something for
  // the approved list, which groups its entries by type.
  for (const request of store.records(requests)) if (request.type === 'PTO') request.status = 'A';
  const approved = ask('findTorDetailListForPendingOrApproved', {
    ...week,
    selectedWeeklyRequestStatusId: 1,
  });
  expect(approved.approvedWeeklyDataList?.flat()[0]).toMatchObject({
    reqTypeName: 'Vacation',
    requestTotalCount: 1,
  });
  const onDay = ask('findDailyDetailListForPendingOrApproved', {
    ...approved,
    selectedDailyRequestTypeId: 13,
    selectedDailyRequestStatusId: 1,
    selectedDailyDateStr: day(3),
  });
  expect(onDay.selectedDailyDataList).toMatchObject([{ associateName: 'Nair, Priya' }]);
});

// The names are those of one employee's cards, since the calendar selects a single person with a
// pending request. The last case combines range and department, and nobody with a pending request
// passes both.
it.each<[string, TimeOffWeek, string[]]>([
  ['a department', { selectedDeptIdList: [5] }, ['Nair, Priya']],
  ['a type', { selectedRequestTypeIds: [1] }, ['Herrera, Luis']],
  ['those who report to the manager', { selectedReportsRange: 2, selectedDeptIdList: [4] }, []],
])('narrows to %s', (_, filter, names) => {
  const week = ask('refreshManageTORCalendar', { ...filter, autoMoveToNextPendingWeek: true });
  const shown = (week.selectedEmployeeweeklyDataList ?? []).map((one) => one.associateName);
  expect(shown).toEqual(names);
});
