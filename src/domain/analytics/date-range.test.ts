/*
 * Checks the rules for custom day ranges, the picking and shifting of ranges, and the default days
 * of the report cards. The locale is set to en-US before each test because ranges are held as
 * display texts, so the same text is read as another day under another locale.
 */
import { useLocale } from '@app/common/locale.fixture';
import { checkCustomRange, pickedRange, shiftedRange } from './date-range';
import { defaultReportCardFilter } from './report-card-filter';

beforeEach(() => useLocale('en-US'));

// The days 4 to 10 March count as seven even when given in reverse, and 2 March is a Sunday, so
// the third row is a week to date. A start on 1 February fails since the month to date must begin
// in the month of the end.
it.each([
  ['03/10/2025', '03/04/2025', undefined],
  ['03/04/2025', '03/04/2025', undefined],
  ['03/02/2025', '03/05/2025', undefined],
  ['03/01/2025', '03/12/2025', undefined],
  ['03/04/2025', '03/08/2025', 'invalid'],
  ['02/01/2025', '03/12/2025', 'invalid'],
  ['', '03/12/2025', 'incomplete'],
])(
  'judges the custom range %s to %s, in weeks from Sunday',
  (dateRangeStart, dateRangeEnd, verdict) => {
    expect(checkCustomRange({ dateRangeStart, dateRangeEnd })).toBe(verdict);
  },
);

it("picks and moves a range in the user's own order of day and month", () => {
  useLocale('es-MX');
  // One day back from 1 March crosses into February, here written day first.
  expect(shiftedRange(pickedRange(['2025-03-01', '2025-03-07']), -1)).toEqual({
    dateRangeStart: '28/02/2025',
    dateRangeEnd: '06/03/2025',
  });
  expect(checkCustomRange(pickedRange(['2025-03-01']))).toBe('incomplete');
});

// With no slots the start lies seven days before the end, which is the given 12 March. A start
// after that day pulls the end up to itself.
it.each([
  [{}, '2025-03-05', '2025-03-12'],
  [{ paramString1: '03/01/2025' }, '2025-03-01', '2025-03-12'],
  [{ paramString1: '04/01/2025' }, '2025-04-01', '2025-04-01'],
  [{ paramString2: '02/10/2025' }, '2025-02-03', '2025-02-10'],
])('never ends the days of the report cards before they start: %j', (slots, startDate, endDate) => {
  expect(defaultReportCardFilter(slots, new Date(2025, 2, 12))).toMatchObject({
    startDate,
    endDate,
  });
});
