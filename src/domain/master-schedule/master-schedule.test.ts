/*
 * Pins down how weeks, shifts and their parts become dates, rows and texts, and how a reply is
 * merged with what the supervisor typed. The cases call the functions directly with small literal
 * records, without a portal or a screen. Where a case needs other data, it spreads a shared record
 * into a changed copy, so the fixtures stay the same for the next case. In two fixtures the stated
 * duration differs from the span of the times, which shows where a result comes from.
 */
import { useLocale } from '@app/common/locale.fixture';
import { formatIonDate } from '@app/common/dates/control-texts';
import { weekName } from '@app/domain/schedule/named-week';
import { chosenPart, lacksPart, partsOf, type TransitionSchedule, withTick } from './master-shift';
import { rangeOfParts, workedRows } from './part-rows';
import { withTimes, withTyped } from './shift-entry';
import { inStore, rowLine, shownDays, weekHours, type WeekSchedule } from './week-schedule';

// The expected times and dates are written for this locale, so it is set anew before each test.
beforeEach(() => useLocale('en-US'));

const own = { masterScheduleGroupId: 1, timeDistance: 'SCH: 9:00 AM-5:30 PM' };
const shared = { ...own, isShared: true };

describe('the week of an associate', () => {
  const week: WeekSchedule = {
    selectedDateForWallScheduleStr: '01/03/2027',
    weeklyScheduleInfo: [[own], null, [shared]],
  };

  // The same date string is the first day without an option and the last one with '6': six days
  // before 01/03/2027 is 2026-12-28.
  it.each([
    ['from the day that names it', undefined, '2027-01-03', '2027-01-09'],
    ['up to that day', '6', '2026-12-28', '2027-01-03'],
  ])('runs %s', (_name, option, first, last) => {
    const days = shownDays(week, option);
    expect([days[0], days[6]].map(({ date }) => formatIonDate(date))).toEqual([first, last]);
    // Lists are matched to days by position, so the first list belongs to days[0] in both cases. A
    // null list gives a day without rows, and a day with only a shared shift has its row but no
    // mark.
    expect(days.slice(0, 3).map(({ rows, isMarked }) => [rows.length, isMarked])).toEqual([
      [1, true],
      [0, false],
      [1, false],
    ]);
  });

  // With '6' a Monday week is called by its Sunday, six days later. A week that starts on a Sunday
  // keeps that day as its name and doesn't move on to 2027-01-09.
  it.each([
    ['a Monday week', new Date(2026, 11, 28), '2026-12-28', '2027-01-03'],
    ['a Sunday week', new Date(2027, 0, 3), '2027-01-03', '2027-01-03'],
  ])('is called by a day that the portal knows: %s', (_name, first, plain, byLastDay) => {
    const names = [undefined, '6'].map((option) => formatIonDate(weekName(first, option)));
    expect(names).toEqual([plain, byLastDay]);
  });

  it('loses what another store does not have', () => {
    const bakery = { value: '5', label: 'Bakery' };
    const meat = { value: 4, label: 'Meat' };
    const before = { ...week, deptItems: [bakery, meat], selectedDeptId: 5, selectHrId: 7 };
    // Department 5 is kept where the list has it, in the list's own form '5'. It becomes null
    // where two others are on offer, and gives way to 4 where that is the only one. Without a
    // list, the departments of the week before still count.
    const departments = [[bakery, meat], [meat, { value: 1, label: 'Grocery' }], [meat], undefined];
    const chosen = departments.map((list) => inStore(before, 121, list).selectedDeptId);
    expect(chosen).toEqual(['5', null, 4, '5']);
    // The chosen associate is dropped even when no departments are given.
    expect(inStore(before, 121, undefined).selectHrId).toBeNull();
  });

  it('has its hours with two decimals at most', () => {
    // Numeric strings are added as numbers and null counts as 0: 8 + 7.583333 = 15.583333, which
    // rounds to 15.58.
    expect(weekHours({ weeklyDailyTotalHoursList: [8, '7.583333', null] })).toBe(15.58);
  });

  it('shows durations as its portal counts them', () => {
    const row = {
      ...own,
      schDurationStr: '8h',
      startOffset: 0,
      endOffset: 34,
      costDollarStr: '$9',
    };
    // From 9:00 AM to 5:30 PM is 8h 30m, but the portal states 8h. Level 16 shows the span and
    // level 17 the stated text; the cost appears only with showDollars.
    const details = [16, 17].map(
      (level) => rowLine(row, { level, orgType: 1, showDollars: level > 16 }).details,
    );
    expect(details).toEqual([['8h 30m'], ['8h', '$9']]);
  });
});

describe('a shift of several parts', () => {
  const part = (transitionScheduleId: number, from: string, to: string): TransitionSchedule => ({
    transitionScheduleId,
    transitionStartTime: `01/05/2027 ${from}`,
    transitionEndTime: `01/05/2027 ${to}`,
    isTransientCanManuallyEdit: true,
  });
  const parts = [part(10, '07:00 AM', '11:00 AM'), part(11, '11:00 AM', '03:30 PM')];
  const shift = { transientTransitionScheduleList: parts };

  it('is acted on through one part, which has to be chosen', () => {
    const first = withTick({ ddsScheduleMasterSchedule: shift }, parts[0], true);
    // The second part is taken from the new record because withTick copies each part and compares
    // by identity. Passing parts[1] here would match nothing and leave no part selected.
    const [, later] = partsOf(first.ddsScheduleMasterSchedule);
    const { ddsScheduleMasterSchedule: chosen } = withTick(first, later, true);
    expect(partsOf(chosen).map(({ transientIsSelected }) => transientIsSelected)).toEqual([
      false,
      true,
    ]);
    expect(chosenPart(chosen)?.transitionScheduleId).toBe(11);
    // The untouched shift has two editable parts and no selection, so the user still has to
    // choose.
    expect([lacksPart(chosen), lacksPart(shift)]).toEqual([false, true]);

    // A single part is returned by chosenPart without being selected, so nothing is lacking.
    const alone = { transientTransitionScheduleList: [parts[0]] };
    expect([chosenPart(alone), lacksPart(alone)]).toEqual([parts[0], false]);
  });

  it('lasts from the first start to the last end', () => {
    // Only the first part's start and the last part's end are read, so the parts have to be in
    // order.
    expect(rangeOfParts(parts)).toBe('7:00a - 3:30p');
    expect(rangeOfParts([{}])).toBe('');
  });
});

it('keeps what was typed for a shift that the portal sends back with its violations', () => {
  const entry = { type: 0, inputStartEndTimeStr: '9a-5p', selectedEjcIdOnGUI: 4 };
  const typed = { startOffsetTool: { offsetHour: 9 }, scheduleLaborTaskList: [entry] };
  const refused = { hasViolation: true, checkId: 7 };
  expect(withTyped(refused, typed)).toMatchObject({ ...typed, ...refused });
  // The reply clears the typed times and resets the task, but also brings a new ruleId. The typed
  // values 9a-5p and 4 have to win, while ruleId 3 is kept.
  const changed = { ...entry, inputStartEndTimeStr: '', selectedEjcIdOnGUI: 1, ruleId: 3 };
  const reply = { ...refused, startOffsetTool: null, scheduleLaborTaskList: [changed] };
  expect(withTyped(reply, typed)).toMatchObject({
    ...typed,
    checkId: 7,
    scheduleLaborTaskList: [{ ...entry, ruleId: 3 }],
  });
});

it('has a start and an end for a shift that came without one', () => {
  // Only the missing start is filled in, on day 1 with zeros elsewhere. The end that came with the
  // shift is left as it is.
  const endOffsetTool = { offsetDay: 3, offsetHour: 0, offsetMin: 2, offsetAP: 1 };
  expect(withTimes({ startOffsetTool: null, endOffsetTool })).toEqual({
    startOffsetTool: { offsetDay: 1, offsetHour: 0, offsetMin: 0, offsetAP: 0 },
    endOffsetTool,
  });
});

describe('the work of a shift', () => {
  const times = { startDate: '9:00 AM', endDate: '5:30 PM' };
  const part: TransitionSchedule = {
    orgName: 'Maple Dairy',
    storeName: '(118) Maple',
    storeNameOnly: 'Maple',
    orgTypeName: 'Dairy',
    mDdsScheduleIndivScheduleList: [{ easJobCodeName: 'Clerk' }],
    mDdsScheduleIndivScheduleEjcList: [{ ...times, ejcName: 'Stocking', schDurationStr: '8h' }],
    mDdsScheduleIndivBreakSchedule: [{ ...times, breakTypeString: 'Meal' }],
  };

  // A shared shift leaves out the task, so "Maple Dairy - Stocking" becomes "Maple Dairy". Setting
  // 4 has no store name to show, and its line is dropped instead of staying blank.
  it.each([
    [1, false, ['Maple Dairy - Stocking', 'Clerk']],
    [1, true, ['Maple Dairy', 'Clerk']],
    [2, false, ['(118) Maple', 'Dairy - Stocking', 'Clerk']],
    [3, true, ['Maple', 'Dairy', 'Clerk']],
    [4, false, ['Dairy - Stocking', 'Clerk']],
  ])('names its place by the setting %i, shared: %s', (orgType, isShared, lines) => {
    const rows = workedRows(part, { level: 16, orgType, showDollars: false }, isShared);
    expect(rows).toMatchObject([
      { time: '9:00a - 5:30p', duration: '8h 30m', lines, isBreak: false },
      { lines: ['Meal'], isBreak: true },
    ]);
  });

  it('is told once for each job, and only its breaks without one', () => {
    // Each job is paired with each task: two jobs and one task give two rows of 8h. The break adds
    // a row with an empty duration, since level 17 uses the stated text and the break has none.
    // Without jobs there are no pairs, and just the break is left.
    const rowsWith = (jobs: object[]) =>
      workedRows(
        { ...part, mDdsScheduleIndivScheduleList: jobs },
        { level: 17, orgType: 1, showDollars: false },
        false,
      ).map(({ duration }) => duration);
    expect(rowsWith([{}, {}])).toEqual(['8h', '8h', '']);
    expect(rowsWith([])).toEqual(['']);
  });
});
