/*
 * Checks the rules of the request form in the order in which a request uses them: choosing its
 * kind, allowing actions, showing rows, setting the period, moving hours along with it, and
 * preparing and checking a save. A supervisor's setup and the line for a punch follow. The
 * functions take plain values and return new ones, so each test builds a small form and compares
 * the result. Many values come as text, number or boolean, and the tables mix these on purpose.
 */
import { useLocale } from '@app/common/locale.fixture';
import { openingKind } from './form-opening';
import { endDateError, periodOf, weekdaySpan, withDates, withPeriod } from './form-period';
import { allowedActions, forSaving, shownRows } from './form-rules';
import { movedPaidHours, movedRanges } from './moved-hours';
import { punchLine } from './punch-line';
import type { OverlapCheckReply, ScheduleRequestData } from './request-form';
import { offeredKinds, REQUEST_KINDS, type RequestSegment } from './request-kinds';
import { afterLookup, setupPickers, withType } from './request-setup';
import { checkVerdict } from './save-check';

type Form = ScheduleRequestData;
/**
 * Indexing the filtered list gives a plain `RequestKind`, where `find` would add undefined to the
 * type.
 */
const kindOf = (name: RequestSegment) => REQUEST_KINDS.filter(({ segment }) => segment === name)[0];
const items = (...values: number[]) => values.map((value) => ({ value, label: `Item ${value}` }));
const period = (start: string, end: string | null) => ({ start, end, earliest: start });

beforeEach(() => useLocale('en-US'));

describe('the kinds', () => {
  // The second argument tells whether a setting is on; only the one for availability is off here.
  const offered = offeredKinds(items(1, 2, 4, 13), (key) => key !== 'APP_SHOW_AVAILABILITY');

  it('leave out what has no form or is switched off', () => {
    expect(offered.map(({ kind }) => kind.segment)).toEqual(['TimeOff', 'PTO']);
  });

  // Availability is not among the offered kinds, so the first one is taken instead. An existing
  // request goes by its type alone: a gig opens although it is not offered, and type 10 gives
  // undefined rather than falling back to the first kind.
  it.each([
    [{ requestData: { vacationMenuName: 'PTO' } }, 'PTO'],
    [{ requestData: { vacationMenuName: 'Availability' } }, 'TimeOff'],
    [{ reviewRequestId: 1 as const, requestTypeId: '22' }, 'Gig'],
    [{ reviewRequestId: 1 as const, requestTypeId: 10 }, undefined],
  ])('begin, opened with %j, at %s', (opening, segment) => {
    expect(openingKind(opening, offered)?.segment).toBe(segment);
  });
});

// `canCancel` can be a boolean, a number or text, and the text 'false' must not count as true. An
// approved PTO request cannot be cancelled even with the flag set.
it.each<[RequestSegment, Form, string[]]>([
  ['TimeOff', { requestStatusCode: 'P' }, ['save', 'delete']],
  ['TimeOff', { requestStatusCode: 'A', canCancel: 'true' }, ['cancel']],
  ['Benefit', { requestStatusCode: 'A', canCancel: 'false' }, []],
  ['PTO', { requestStatusCode: 'A', canCancel: true }, []],
  ['Gig', { requestStatusCode: 'A', canCancel: 1 }, ['cancel']],
])('an existing %s request %j allows %j', (segment, form, expected) => {
  const allowed = Object.entries(allowedActions({ kind: kindOf(segment), form, isNew: false }));
  expect(allowed.filter(([, may]) => may).map(([action]) => action)).toEqual(expected);
});

// The two field names differ by their last letter. Time off goes by `taReasonCodeRequire` and PTO
// by `taReasonCodeRequired`, so merging them would change what is asked. Without `showsReasons`
// the code is not asked for at all.
it.each<[RequestSegment, Form, boolean, boolean]>([
  ['TimeOff', { taReasonCodeRequire: true }, true, true],
  ['TimeOff', { taReasonCodeRequired: true }, true, false],
  ['PTO', { taReasonCodeRequired: true }, true, true],
  ['PTO', { taReasonCodeRequired: true }, false, false],
])('%s with %j and reasons %s asks for a code: %s', (segment, form, showsReasons, isAsked) => {
  const settings = { showsReasons, showsAllDay: true, isAllDay: true };
  const rows = shownRows({ kind: kindOf(segment), form, isNew: true }, settings);
  expect(rows.includes('taReason')).toBe(isAsked);
});

// Either flag is enough: `clearData` shows the box even where `showRemovePrevTimeOff` is false.
it.each<[Form, boolean]>([
  [{ showRemovePrevTimeOff: false }, false],
  [{ showRemovePrevTimeOff: true }, true],
  [{ showRemovePrevTimeOff: false, clearData: true }, true],
])('with %j shows the box that removes earlier time off: %s', (form, isShown) => {
  const settings = { showsReasons: true, showsAllDay: true, isAllDay: true };
  const rows = shownRows({ kind: kindOf('PTO'), form, isNew: true }, settings);
  expect(rows.includes('removePrevious')).toBe(isShown);
});

describe('the period', () => {
  // In es-MX the day comes first, so 03/04/2027 is 3 April. The earliest day is only read; it is
  // not written back to the form.
  it("is read and sent in the user's date format, an open end as null", () => {
    useLocale('es-MX');
    const read = periodOf({ startDate: '03/04/2027', minDate: '01/04/2027' });
    expect(read).toEqual({ start: '2027-04-03', end: null, earliest: '2027-04-01' });
    expect(withPeriod({}, read)).toEqual({ startDate: '03/04/2027', endDate: null });
  });

  // An end on the day of the start is valid. Whether an open end is an error depends on the kind,
  // but an end before the start is one for all kinds tested.
  it.each<[RequestSegment, string | null, string]>([
    ['TimeOff', null, ''],
    ['Benefit', null, 'schedule.alertPleaseSelectEndDate'],
    ['Benefit', '2027-04-02', ''],
    ['Benefit', '2027-04-01', 'schedule.alertStartTimeMustLessThanEndTime'],
    ['AdditionalWork', null, 'schedule.alertPleaseSelectEndDate'],
    ['Gig', '2027-04-01', 'schedule.alertStartTimeMustLessThanEndTime'],
  ])('of %s from 2 April to %s has the error "%s"', (segment, end, error) => {
    expect(endDateError(kindOf(segment), period('2027-04-02', end))).toBe(error);
  });

  // `getDay` counts from Sunday as 0, so Friday to Monday reads 5601. Ten days still give only
  // seven weekdays, and an end before the start gives none.
  it.each([
    ['2027-04-05', '5601'],
    ['2027-04-11', '5601234'],
    ['2027-04-01', ''],
  ])('from a Friday to %s touches the weekdays "%s"', (end, days) => {
    const span = weekdaySpan(period('2027-04-02', end));
    expect(span.map((day) => day.getDay()).join('')).toBe(days);
  });

  // Starting on 8 April passes the old end, so the end moves to keep three days. Starting on 30
  // March does not, so the end stays and the period grows to six days.
  it.each([
    ['past its end', '2027-04-08', '2027-04-10'],
    ['before it', '2027-03-30', '2027-04-04'],
  ])('of three days that begins %s ends on a day from then on', (_, start, end) => {
    expect(withDates(period('2027-04-02', '2027-04-04'), { start })).toMatchObject({ start, end });
  });
});

describe('the hours for other dates', () => {
  // These indexes count from Monday as 0, unlike `getDay` in the test of weekdays above.
  const MONDAY = 0;
  const TUESDAY = 1;
  const THURSDAY = 3;
  const FRIDAY = 4;

  // Hours move with their day as long as the period only shifts. A single remaining day takes over
  // the hours of Thursday. Tuesday stays where it is when Monday is added before it, and so does
  // Thursday in a period of several weeks, which contains every weekday before and after the move.
  it.each<[string, string[], (string | null)[], number[], number[]]>([
    [
      'one day moves',
      ['2027-04-05', '2027-04-05'],
      ['2027-04-09', '2027-04-09'],
      [MONDAY],
      [FRIDAY],
    ],
    ['an open start moves', ['2027-04-05'], ['2027-04-09', null], [MONDAY], [FRIDAY]],
    ['two days move', ['2027-04-05', '2027-04-06'], ['2027-04-08', '2027-04-09'], [0, 1], [3, 4]],
    ['one of some is left', ['2027-04-05', '2027-04-08'], ['2027-04-06', '2027-04-06'], [3], [1]],
    ['days are added', ['2027-04-06', '2027-04-06'], ['2027-04-05', '2027-04-06'], [1], [TUESDAY]],
    ['weeks move', ['2027-04-01', '2027-04-20'], ['2027-04-02', '2027-04-21'], [3], [THURSDAY]],
  ])('go along where %s', (_, before, after, days, expected) => {
    // A row may leave out the end, which then becomes null, an open period.
    const [from, to] = [before, after].map(([start, end]) => period(start ?? '', end ?? null));
    const moved = movedRanges(
      days.map((dayIndex) => ({ dayIndex, dayStr: 'As it was' })),
      from,
      to,
    );
    expect(moved.map(({ dayIndex }) => dayIndex)).toEqual(expected);
    // A moved range must also get the name of its new day, or the old name would be shown with the
    // new index.
    if (expected[0] === FRIDAY) expect(moved[0].dayStr).toBe('Friday');
  });

  // Hours are matched by position, not by name: Monday's 4 go to Thursday and Tuesday's 6 to
  // Friday. If the number of days differs, there is no such match and the new hours are taken as
  // they come.
  it('stay as the user has set them for as many days', () => {
    const hours = (...days: [string, number][]) =>
      days.map(([ptoDayLabel, ptoOffsetHour]) => ({ ptoDayLabel, ptoOffsetHour }));
    const set = hours(['Mon', 4], ['Tue', 6]);
    expect(movedPaidHours(set, hours(['Thu', 8], ['Fri', 8]))).toMatchObject(
      hours(['Thu', 4], ['Fri', 6]),
    );
    expect(movedPaidHours(set, hours(['Thu', 8]))).toEqual(hours(['Thu', 8]));
  });
});

it('saves the ticked days, and a gig without departments with its own', () => {
  // Despite its name, a true `noSelectionOption` marks a ticked day: 6 and 1 are sent, 0 is not.
  // The order of the list is kept.
  const selectableDayList = [6, 0, 1].map((value) => ({
    label: '',
    value,
    noSelectionOption: value !== 0,
  }));
  expect(forSaving(kindOf('Gig'), { selectableDayList, orgIdToAddRole: 4 })).toMatchObject({
    selectedDayIndexArray: [6, 1],
    selectedDeptIdList: [4],
  });
});

describe('the check before a save', () => {
  const benefit = { hasBenefitRequestMessage: true, benefitRequestAlertContent: 'Hours' };
  // The doubled backslashes put a literal backslash and n into the text rather than a line break.
  // Two in a row become a single break in the message.
  const both = { ...benefit, hasOverlapMessage: true, overlapMessageContent: 'One\\n\\nTwo' };

  // A PTO request shows both messages joined, while time off leaves out the one on benefits. With
  // `isRequireEmployeeAck` set, the benefit message raises nothing here. For a gig,
  // `alertMessageType` decides: 2 asks, 1 only tells, and 3 is passed over.
  it.each<[RequestSegment, Form, OverlapCheckReply, string[]]>([
    ['PTO', {}, both, ['acknowledge', 'Hours<br>One<br>Two']],
    ['TimeOff', { requestSubTypeId: 1 }, both, ['acknowledge', 'One<br>Two']],
    ['Benefit', {}, benefit, ['acknowledge', 'Hours']],
    ['Benefit', { isRequireEmployeeAck: 'true' }, benefit, []],
    ['PTO', {}, { message: 'No.', errorMsg: '' }, ['refuse', 'No.']],
    ['Gig', {}, { gigConfirmMessage: 'Sure?', alertMessageType: '2' }, ['confirm', 'Sure?']],
    ['Gig', {}, { gigConfirmMessage: 'Full.', alertMessageType: 1 }, ['tell', 'Full.']],
    ['Gig', {}, { gigConfirmMessage: 'Note', alertMessageType: 3 }, []],
  ])('of %s %j reads reply %#', (segment, form, reply, verdict) => {
    // A missing verdict becomes an empty list, so rows that expect [] mean that the save goes on
    // without a message.
    expect(Object.values(checkVerdict(kindOf(segment), form, reply) ?? {})).toEqual(verdict);
  });
});

describe("a supervisor's setup", () => {
  // Department 2 is not in the new list and is cleared. The employees are emptied as well,
  // although 9 is among them, because they belong to the earlier store.
  it('keeps no choice of the earlier store', () => {
    const reply = { deptList: items(1), selectedDeptId: 2, selectedFocusIndivId: 9 };
    expect(
      afterLookup('selectedStoreId', { ...reply, associateSelectItems: items(9) }),
    ).toMatchObject({
      selectedDeptId: null,
      associateSelectItems: [],
      selectedFocusIndivId: null,
    });
  });

  // Store 1 is in both lists, so the employee survives the change of kind. Store 2 is offered only
  // for gigs; it is cleared with its employee, and the picker is unlocked so that another store
  // can be chosen.
  it("keeps no employee of a gig's other store for another kind", () => {
    const stores = { storeList: items(1), allStoreList: items(1, 2), storeDisabled: true };
    const gig = { ...stores, requestTypeId: 22, selectedFocusIndivId: 9 };
    expect(withType({ ...gig, selectedStoreId: 1 }, 1).selectedFocusIndivId).toBe(9);
    expect(withType({ ...gig, selectedStoreId: 2 }, 1)).toMatchObject({
      selectedStoreId: null,
      selectedFocusIndivId: null,
      storeDisabled: false,
    });
  });

  it('offers all stores for a gig, and locks nothing', () => {
    const setup = { storeList: items(1), allStoreList: items(1, 2), storeDisabled: true };
    const store = (requestTypeId: number) => setupPickers({ ...setup, requestTypeId })[0];
    expect(store(1)).toMatchObject({ options: items(1), isDisabled: true });
    expect(store(22)).toMatchObject({ options: items(1, 2), isDisabled: false });
  });
});

// Text that cannot be read as a time is shown whole in place of the day, so nothing the portal
// sent is lost.
it.each([
  ['04/02/2027 05:07 PM', 'Fri, 04/02/27', '5:07p'],
  ['after lunch', 'after lunch', '-'],
  ['', '-', '-'],
])('shows the punch time "%s"', (punchTimeStr, day, time) => {
  // The type '1' is text but must find the item whose value is the number 1.
  const line = punchLine({ punchTypeItems: items(1) }, { punchType: '1', punchTimeStr });
  expect(line).toEqual({ type: 'Item 1', day, time });
});
