/*
 * Checks that a date answer survives the way from the date field to the stored display text and
 * back, with and without a time.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { useLocale } from '@app/common/locale.fixture';
import { dateAnswerOf, pickerTextOf } from './date-answers';

describe('date answers', () => {
  // The stored text depends on the display format, so the locale is fixed before each case.
  beforeEach(() => useLocale('en'));

  it.each([
    [true, '2026-03-05', '03/05/2026'],
    [false, '2026-03-05T15:07', '03/05/2026 3:07 PM'],
  ])('are stored as display texts (date only: %s)', (dateOnlyBoolean, picked, stored) => {
    expect(dateAnswerOf({ dateOnlyBoolean }, picked)).toBe(stored);
    expect(pickerTextOf({ dateOnlyBoolean, dateForInputType: stored })).toBe(picked);
  });

  it.each([true, false])(
    'show as unset when they cannot be read (date only: %s)',
    (dateOnlyBoolean) => {
      expect(pickerTextOf({ dateOnlyBoolean, dateForInputType: 'soon' })).toBe('');
    },
  );
});
