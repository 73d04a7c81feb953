/*
 * Follows requests through `requestPeriod` into weeks, headers and rows. Most expectations are
 * reduced to the marked cells, so that a day marked by mistake fails a test as much as a missing
 * one. The cases cover time off, paid time off and availability, which place their days by
 * different rules.
 */
import { formatIonDate } from '@app/common/dates/control-texts';
import { useLocale } from '@app/common/locale.fixture';
import type { EasRequest, RequestedDay } from '@app/domain/management/request-detail';
import {
  availabilityRows,
  availabilityWeek,
  type CalendarCell,
  calendarWeeks,
  monthHeader,
  requestPeriod,
  submittedHours,
  timeOffRows,
} from './request-calendar';

// Labels follow the user's date format, so the locale is fixed before each test.
beforeEach(() => useLocale('en-US'));

const from = (start: string, end?: string): EasRequest => ({
  startCalendarStartDateStr: start,
  endCalendarStartDateStr: end,
});
/**
 * Keeps the marked cells as "MM-dd" and their lines; `slice(5)` cuts the year from "2025-03-03".
 */
const marked = (weeks: CalendarCell[][]) =>
  weeks
    .flat()
    .filter(({ isMarked }) => isMarked)
    .map(({ date, lines }) => [formatIonDate(date).slice(5), ...lines].join(' '));

// A total of 0 counts as no number and gives way to the text, which keeps its own unit.
it.each([
  [{ totalRequestHours: 7.5 }, '7.5 h'],
  [{ totalRequestHours: 0, totalRequestHoursShowStr: ' 8 hrs ' }, '8 hrs'],
  [{ totalRequestHours: 0 }, ''],
])('the hours of %j read "%s"', (request, expected) => {
  expect(submittedHours(request)).toBe(expected);
});

describe('the calendar of time off', () => {
  const monday = { dayName: 'Mon', detailList: ['9:00 AM - 5:00 PM'] };

  // The period ends on Saturday 03/15, but its last week runs to Sunday 03/16, so the dated Sunday
  // is still visible. Of the two entries for that Sunday the first wins, which makes it a whole
  // day.
  it('marks a weekday in the whole period, and a dated day wherever it lies', () => {
    const sunday = { dayDateStr: '03/16/2025', detailList: ['12:00 AM-11:59 PM'] };
    const request = {
      ...from('03/01/2025', '03/15/2025'),
      requestTimeDetailList: [monday, sunday, { ...sunday, detailList: ['1:00 PM - 2:00 PM'] }],
    };
    const period = requestPeriod(request, 'timeOff');
    const weeks = calendarWeeks(request, 'timeOff', period);
    expect(marked(weeks)).toEqual([
      '03-03 9:00a 5:00p',
      '03-10 9:00a 5:00p',
      '03-16 supervisor.calendarView.AllDayColumn',
    ]);
    // The week begins on 02/24; the second label stands on Saturday, 03/01.
    expect(weeks[0].map(({ monthLabel }) => monthLabel).join()).toBe('Feb,,,,,Mar,');
    expect(monthHeader(weeks)).toBe('Feb - Mar 2025');
    expect(timeOffRows(request, period)).toEqual([
      { dayLabel: 'Mon, 3/3/25', timeRange: '9:00a - 5:00p', isAllDay: false },
      { dayLabel: 'Mon, 3/10/25', timeRange: '9:00a - 5:00p', isAllDay: false },
      { dayLabel: 'Sun, 3/16/25', timeRange: '12:00a - 11:59p', isAllDay: true },
    ]);
  });

  // An end before the start leaves the week of the start. The end in 9999 is cut to 371 days,
  // which are 53 weeks up to 03/08/2026; both ends then read "Mar", so the name appears once.
  // Without a start there are no weeks.
  it.each([
    ['12/30/2025', '01/02/2026', 'Dec - Jan 2026', 1],
    ['03/03/2025', '02/01/2025', 'Mar 2025', 1],
    ['03/03/2025', '12/31/9999', 'Mar 2026', 53],
    [undefined, '03/03/2025', '', 0],
  ])('from %s to %s is headed "%s"', (start = '', end, header, count) => {
    const request = from(start, end);
    const weeks = calendarWeeks(request, 'timeOff', requestPeriod(request, 'timeOff'));
    expect([monthHeader(weeks), weeks.length]).toEqual([header, count]);
  });
});

describe('the calendar of paid time off', () => {
  // Gives each day 8 hours unless the case names its own.
  const hours = (...days: RequestedDay[]) => days.map((day) => ({ ptoHours: 8, ...day }));

  // In the third case the period has ten days and the two days name different weekdays, so they
  // repeat weekly; the Tuesday with 0 hours is left out. In the last case the period is short and
  // the dates are given, so a day with 0 hours is marked "0h", while one that has only the text "0
  // hrs" stays unmarked.
  it.each<[string, EasRequest, string[]]>([
    [
      'its days one after the other, where they have no dates',
      { ...from('03/03/2025'), requestDayList: hours({}, {}, {}) },
      ['03-03 8h', '03-04 8h', '03-05 8h'],
    ],
    [
      'a second day of the same date on the next free one',
      {
        ...from('03/03/2025', '03/05/2025'),
        requestDayList: hours(
          { dayDateStr: '03/03/2025' },
          { dayDateStr: '03/03/2025', ptoHours: 4 },
        ),
      },
      ['03-03 8h', '03-04 4h'],
    ],
    [
      'each weekday in all weeks of a longer period',
      {
        ...from('03/03/2025', '03/12/2025'),
        requestDayList: hours({ dayIndex: 1 }, { dayName: 'Tuesday', ptoHours: 0 }),
      },
      ['03-03 8h', '03-10 8h'],
    ],
    [
      'hours from one list with dates from the other',
      {
        ...from('03/03/2025', '03/04/2025'),
        mTransientRequestTimeOffList: [{ ptoHours: 7.5 }, { ptoHours: '' }],
        requestDayList: [{ dayDateStr: '03/03/2025' }, { dayDateStr: '03/04/2025', dayHours: '4' }],
      },
      ['03-03 7h 30m', '03-04 4h'],
    ],
    [
      'no day without hours, but one with none',
      {
        ...from('03/03/2025', '03/04/2025'),
        requestDayList: [
          { dayDateStr: '03/03/2025', transientDurationStr: '0 hrs' },
          { dayDateStr: '03/04/2025', ptoHours: 0 },
        ],
      },
      ['03-04 0h'],
    ],
  ])('shows %s', (_name, request, expected) => {
    expect(marked(calendarWeeks(request, 'paid', requestPeriod(request, 'paid')))).toEqual(
      expected,
    );
  });
});

// 03/09/2025 is a Sunday, so the first whole week runs from 03/10 to 03/16 and the requested
// Sunday falls on its last day. The cell shows the first range alone; the rows hold both.
it('shows the first whole week of an availability by its kind of hours', () => {
  const request = {
    ...from('03/09/2025'),
    requestTimeDetailList: [
      { dayIndex: 0, detailList: ['9:00 AM - 5:00 PM', '6:00 PM - 8:00 PM'] },
      { dayName: 'Mon', preferDetailList: ['7:00 AM - 9:00 AM'] },
    ],
  };
  const period = requestPeriod(request, 'availability');
  expect(marked([availabilityWeek(request, period, 'available')])).toEqual(['03-16 9:00a 5:00p']);
  expect(marked([availabilityWeek(request, period, 'preferred')])).toEqual(['03-10 7:00a 9:00a']);
  expect(availabilityRows(request, period)).toEqual([
    { dayLabel: 'Mon, 3/10/25', available: [], preferred: ['7:00a - 9:00a'] },
    { dayLabel: 'Sun, 3/16/25', available: ['9:00a - 5:00p', '6:00p - 8:00p'], preferred: [] },
  ]);
});

// From Tuesday 03/11 the first whole week starts on 03/17. An end on 03/14 comes before that, so
// the week of the start is shown instead.
it.each([
  ['03/10/2025', undefined, '2025-03-10'],
  ['03/11/2025', '12/31/2025', '2025-03-17'],
  ['03/11/2025', '03/14/2025', '2025-03-10'],
])('shows an availability from %s to %s in the week of %s', (start, end, monday) => {
  const period = requestPeriod(from(start, end), 'availability');
  // An empty request still yields the cells of the week, just unmarked.
  expect(formatIonDate(availabilityWeek({}, period, 'available')[0].date)).toBe(monday);
});
