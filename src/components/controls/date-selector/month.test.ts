/*
 * Checks the date arithmetic behind the calendar with fixed control texts: the grid of weeks, the
 * limits, month steps, year lists and range picks. Limits are tried through the grid, by the day
 * labels that stay enabled, and directly through clamp and isWithin. Each cell carries a name
 * formatted as a full date, so a locale is set before every test.
 */
import { useLocale } from '@app/common/locale.fixture';
import {
  addMonths,
  clamp,
  dateLimits,
  isWithin,
  monthWeeks,
  pickRange,
  yearChoices,
} from './month';

beforeEach(() => useLocale('en-US'));

// February 1, 2026 is a Sunday: in weeks from Monday six January days come first, and 6 + 28 cells
// need 5 rows; in weeks from Sunday none do, and 28 cells fill exactly 4.
it.each([
  ['a month that begins on the last day of the week', '2026-02-10', 1, '2026-01-26', 5],
  ['a month that fills its weeks', '2026-02-10', 0, '2026-02-01', 4],
  ['a month of six weeks', '2024-06-30', 0, '2024-05-26', 6],
  ['a week that begins on Saturday', '2024-03-01', 6, '2024-02-24', 6],
])('%s', (_, month, weekStartDay, firstCell, rows) => {
  const weeks = monthWeeks(month, weekStartDay, {});
  expect(weeks[0][0].iso).toBe(firstCell);
  expect(weeks).toHaveLength(rows);
  // Without limits a cell is disabled exactly when it lies outside the month, so equal flags mark
  // a wrong cell.
  expect(weeks.flat().filter(({ inMonth, disabled }) => inMonth === disabled)).toEqual([]);
});

describe('limits', () => {
  const open = (month: string, texts: Parameters<typeof dateLimits>[0]) =>
    monthWeeks(month, 1, dateLimits(texts))
      .flat()
      .filter(({ disabled }) => !disabled)
      .map(({ label }) => label);

  it.each([
    [{ minDate: '2024-03-28' }, [28, 29, 30, 31]],
    [{ maxDate: '2024-03-02T10:00' }, [1, 2]],
    [{ minDate: '2024-03-05', maxDate: '2024-03-06' }, [5, 6]],
    [{ minDate: 'soon', maxDate: '2024-03-01' }, [1]],
    [{ isWeekStartOnly: true }, [3, 10, 17, 24, 31]],
    [{ isWeekEndOnly: true, minDate: '2024-03-10' }, [16, 23, 30]],
  ])('%o leaves the days %o of March 2024', (texts, days) => {
    expect(open('2024-03-01', texts)).toEqual(days);
  });

  it('end ten years after an earliest date that stands alone', () => {
    // Ten years after February 29 is no leap year, so the date rolls over to March 1, 2034.
    const limits = dateLimits({ minDate: '2024-02-29' });
    expect(isWithin('2034-03-01', limits)).toBe(true);
    expect(isWithin('2034-03-02', limits)).toBe(false);
    expect(yearChoices('2024-03-01', limits)).toHaveLength(11);
  });

  // Bounds are cut to the length of the text before comparing: the plain day 2024-03-05 passes
  // although the earliest time is 09:30.
  it.each([
    ['2024', '2024'],
    ['2023', '2024'],
    ['2024-02', '2024-03'],
    ['2024-03-05', '2024-03-05'],
    ['2024-03-05T08:00', '2024-03-05T09:30'],
    ['2024-04-10T23:00', '2024-04-10T23:00'],
    ['2024-04-11', '2024-04-10'],
  ])('bring %s to %s', (text, within) => {
    const limits = dateLimits({ minDate: '2024-03-05T09:30', maxDate: '2024-04-10' });
    expect(clamp(text, limits)).toBe(within);
  });
});

it('steps from the last day of a month into the next, and over the year', () => {
  expect(addMonths('2024-01-31', 1)).toBe('2024-02-01');
  expect(addMonths('2024-12-31', 1)).toBe('2025-01-01');
  expect(addMonths('2024-02-29', -12)).toBe('2023-02-01');
});

it('offers the ten years on either side where nothing limits them', () => {
  const years = yearChoices('2024-03-09', {});
  expect([years[0], years[10], years.at(-1)]).toEqual(['2014-03-01', '2024-03-01', '2034-03-01']);
});

it('builds a range of two picks in either order, and begins anew with a third', () => {
  const first = pickRange([], '2024-03-10');
  const both = pickRange(first, '2024-03-03');
  expect(both).toEqual(['2024-03-03', '2024-03-10']);
  expect(pickRange(both, '2024-03-20')).toEqual(['2024-03-20']);
  // The same day twice is a range of one day.
  expect(pickRange(first, '2024-03-10')).toEqual(['2024-03-10', '2024-03-10']);
});
