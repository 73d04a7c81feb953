/*
 * Drives the timesheet operations through `askPortal`, so each test judges the reply a caller
 * would receive. Every test gets a fresh store and a clock fixed at `USUAL_DAY`, and names days by
 * their distance from that today. A test typically reads a day, sends the reply back with some
 * punches changed or adds a pair of punches, then reads the day again to see what was kept.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { Credential } from '@app/domain/session/credential';
import type { DailyTimesheet } from '@app/domain/time/daily-timesheet';
import type { TaOperations } from '@app/domain/time/operations';
import { dateText } from '../../dates';
import { type Person, Store } from '../../store';
import { askPortal, USUAL_DAY } from '../../test-caller';
import { dayNumber } from '../schedule/shifts';

let store: Store;
beforeEach(() => {
  // Only `Date` is faked, so timers run as usual. It comes before the store is made, so that
  // whatever the store reads of the date is already the fixed one.
  vi.useFakeTimers({ toFake: ['Date'], now: USUAL_DAY });
  store = new Store();
});
afterEach(() => {
  vi.useRealTimers();
  // Undoes the time zone that one test sets; otherwise later tests would run in it.
  vi.unstubAllEnvs();
});

const person = (login: string) => store.person(login) as Person;
const idsOf = (login: string, fromToday: number) => ({
  associateId: person(login).id,
  dayId: dayNumber(store.day(fromToday)),
});

const ask = <Name extends keyof TaOperations>(name: Name, request: object, login = 'grace.lindt') =>
  askPortal<TaOperations[Name]['reply']>(store, login, `/mobileTaServer/${name}`, request);

const day = (login: string, fromToday: number) =>
  ask('findDailyTimeSheetDetail', idsOf(login, fromToday));
/**
 * A shift without an exception list yields `undefined` here, so an expected `[]` also demands that
 * each listed shift has a list.
 */
const exceptions = ({ shiftList }: DailyTimesheet) =>
  shiftList?.flatMap(({ shiftExceptionlist }) =>
    shiftExceptionlist?.map(({ exceptionStr }) => exceptionStr),
  );

/** Each time is that of the punch with this name; null deletes the punch. */
function edit(sheet: DailyTimesheet, times: Record<string, string | null>) {
  // Only the first shift of the sheet is sent back. A name in `times` that matches no punch is
  // silently ignored, so a missing punch can be filled in only because the sheet has an entry for
  // it.
  const [shift] = sheet.shiftList ?? [];
  const punchList = shift.punchList?.map((punch) => {
    const time = times[punch.punchTypeStr ?? ''];
    return time === undefined ? punch : { ...punch, editedTimeEntry: time, deleted: time === null };
  });
  return ask('submitDailyShiftsPunchChange', {
    ...sheet,
    shiftList: [{ ...shift, punchList, auditReasonSelected: 1 }],
  }).message;
}

/**
 * In the tests below, pair 2 adds a shift and pair 4 a meal. The form is asked for first, since
 * the submission is that reply with the choices filled in.
 */
function addPunch(
  login: string,
  fromToday: number,
  selectedPunchPair: number,
  startTimeStr: string,
  endTimeStr?: string,
) {
  const { associateId, dayId } = idsOf(login, fromToday);
  const form = ask('enterAddPunch', { paramLong1: associateId, paramLong2: dayId });
  return ask('submitAddPunch', {
    ...form,
    selectedDayId: dayId,
    selectedPunchPair,
    startTimeStr,
    endTimeStr,
    workOrgEqualsChargeOrg: true,
  }).message;
}

it('answers only supervisors, and only about their own people', () => {
  expect(ask('findDailyTimeSheetDetail', idsOf('tom.wagner', -1), 'maya.ortiz').message).toMatch(
    /not allowed/,
  );
  expect(day('noor.haddad', -1).message).toMatch(/not on your timesheets/);
  // Another supervisor may open the same day, so the refusal above is about whose employee it is.
  expect(ask('findDailyTimeSheetDetail', idsOf('noor.haddad', -1), 'henry.doyle').message).toBe('');
  expect(
    ask('findWeeklyTimeSheetInformation', { selectedAssociateId: 5004 }, 'maya.ortiz').message,
  ).toMatch(/not on your/);
});

it('takes an exception away with the punch that mends it, and keeps the trail', () => {
  const before = day('luis.herrera', -2);
  expect(exceptions(before)).toEqual(['Missing punch out']);
  expect(edit(before, { Out: '20:30', 'Start Break': null, 'End Break': null })).toBe('');
  const after = day('luis.herrera', -2);
  expect(exceptions(after)).toEqual([]);
  // The first punch carries the trail of the whole shift, and the added punch comes last although
  // the edit names it first.
  expect(after.shiftList?.[0].punchList?.[0].auditTrailList?.map(({ action }) => action)).toEqual([
    'Start Break punch deleted',
    'End Break punch deleted',
    'Out punch added',
  ]);
});

it('refuses punches that are out of order or in a closed week, and changes nothing', () => {
  const before = day('maya.ortiz', -2);
  expect(edit(before, { In: '23:00' })).toMatch(/out of order/);
  expect(edit(before, { Out: '06:00' })).toMatch(/out of order/);
  expect(day('maya.ortiz', -2)).toEqual(before);
  expect(day('maya.ortiz', -28).readOnly).toBe(true);
  expect(edit(day('maya.ortiz', -28), { In: '08:00' })).toMatch(/closed/);
  const credential = { paramLong1: day('maya.ortiz', -28).shiftList?.[0].shiftId };
  expect(ask('saveChargeandWorkOrgChange', { credential }).message).toMatch(/closed/);
});

// Each second edit reuses a sheet read before the first one. The first round fills in a missing
// punch and the second changes an existing one, so both kinds of stale sheet are covered.
it('refuses a punch that somebody else has changed since the day was opened', () => {
  const before = day('luis.herrera', -2);
  expect(edit(before, { Out: '20:30' })).toBe('');
  expect(edit(before, { Out: '21:00' })).toMatch(/changed meanwhile/);
  const sheet = day('luis.herrera', -2);
  expect(edit(sheet, { Out: '21:00' })).toBe('');
  expect(edit(sheet, { Out: '22:00' })).toMatch(/changed meanwhile/);
});

it('adds a shift over midnight, and a meal only within a shift', () => {
  expect(addPunch('tom.wagner', 0, 4, '01:00 PM', '01:30 PM')).toMatch(/within a shift/);
  expect(addPunch('tom.wagner', 0, 2, '08:00 PM')).toMatch(/End time/);
  expect(addPunch('tom.wagner', 0, 2, '08:00 PM', '02:00 AM')).toBe('');
  expect(addPunch('tom.wagner', 0, 2, '19:00', '21:00')).toMatch(/overlap/);
  expect(addPunch('tom.wagner', 0, 4, '22:00', '22:30')).toBe('');
  // 8 PM to 2 AM is 6 hours; less the half-hour meal that leaves 5.5, which at 18.50 an hour makes
  // 101.75.
  expect(day('tom.wagner', 0).dailyTotal).toBe('5.50, $101.75');
});

// The clock shows 7 hours in the first case, but one is skipped that night, which leaves 6. The
// second night is an ordinary 6 hours. In the third, 6 hours on the clock become 7 because one is
// repeated.
it.each([
  ['2026-03-07', '03:30 AM', '6.00'],
  ['2026-03-08', '02:30 AM', '6.00'],
  ['2026-10-31', '02:30 AM', '7.00'],
])('pays the hours that pass from the evening of %s to %s', (date, end, hours) => {
  // The zone must be set before the next line, which parses a text without an offset as local
  // time.
  vi.stubEnv('TZ', 'America/Chicago');
  vi.setSystemTime(new Date(`${date}T12:00`));
  expect(addPunch('tom.wagner', 0, 2, '08:30 PM', end)).toBe('');
  expect(day('tom.wagner', 0).dailyTotal).toContain(`${hours}, `);
});

it('pays no hour twice, and no meal whose punches are crossed', () => {
  expect(addPunch('tom.wagner', -1, 2, '09:00 PM', '03:00 AM')).toBe('');
  expect(addPunch('tom.wagner', 0, 2, '02:00 AM', '04:00 AM')).toMatch(/overlap/);
  // A shift may start at the very minute the previous one ends; only a real overlap is refused,
  // even with a shift that began the day before.
  expect(addPunch('tom.wagner', 0, 2, '03:00 AM', '05:00 AM')).toBe('');
  expect(edit(day('tom.wagner', 0), { In: '02:30' })).toMatch(/overlap/);

  expect(addPunch('tom.wagner', -1, 4, '01:00 AM', '01:30 AM')).toBe('');
  expect(addPunch('tom.wagner', -1, 4, '01:00 AM', '01:30 AM')).toMatch(/out of order/);
  // Six hours from 9 PM to 3 AM less one meal: the refused second meal takes nothing off.
  expect(day('tom.wagner', -1).shiftList?.at(-1)?.hoursPaid).toBe(5.5);

  expect(addPunch('tom.wagner', 0, 4, '04:00 AM', '04:30 AM')).toBe('');
  expect(edit(day('tom.wagner', 0), { 'End Meal': '03:30' })).toMatch(/out of order/);
});

it('pays an approved late start, on the timesheet and on the hours page of the employee', () => {
  const { dayId, associateId } = idsOf('maya.ortiz', -2);
  const exceptionId = day('maya.ortiz', -2).shiftList?.[0].shiftExceptionlist?.[0].exceptionId;
  const approval = { associateId, dayid: dayId, exceptionId, approved: true };
  expect(ask('saveExceptionApprove', approval).message).toMatch(/approve reason/);
  expect(ask('saveExceptionApprove', { ...approval, approveReason: 2 }).message).toBe('');
  expect(day('maya.ortiz', -2).dailyTotal).toMatch(/^8.00/);
  // The employee asks for the hours from the day of the approved shift on, so that day is the
  // first in the list.
  const from: Partial<Credential> = { paramString1: dateText(store.day(-2), person('maya.ortiz')) };
  const [shift] =
    ask('findTAHoursAndPay', from, 'maya.ortiz').weeklyList?.[0].dailyList?.[0].shifts ?? [];
  expect(shift).toMatchObject({ totalHours: 8, violation: 'Late in' });
});
