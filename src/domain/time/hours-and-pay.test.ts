/*
 * Checks how raw hours and amounts turn into what a timesheet displays: whether money appears, how
 * a decimal amount splits into hours and minutes, and which breaks and job codes are shown. The
 * cases call pure functions with partial records, so they share no state.
 */
import {
  buildActualHoursSlice,
  dollars,
  payTypeTime,
  showsJobCodes,
  visibleBreaks,
} from './hours-and-pay';

describe('hours and pay', () => {
  it.each([
    [true, true, true],
    [true, undefined, false],
    [false, true, false],
  ])('company %s and user %s: money is shown: %s', (showDollars, viewRatesAndDollars, isShown) => {
    expect(buildActualHoursSlice({ viewRatesAndDollars }, showDollars).showCost).toBe(isShown);
  });

  // 7.999 hours are 479.94 minutes, which round to 480 before the split, so the result is 8:00 and
  // not 7:60.
  it.each([
    ['Regular', 7.5, { sign: '', hours: 7, minutes: 30 }],
    ['Regular', 7.999, { sign: '', hours: 8, minutes: 0 }],
    ['Regular', '-0.5', { sign: '-', hours: 0, minutes: 30 }],
    ['Leave (Day)', 2, { days: 2 }],
    ['Regular', 0, undefined],
  ])('%s: %s hours', (payTypeShowName, hours, time) => {
    expect(payTypeTime({ payTypeShowName }, hours)).toEqual(time);
  });

  it('follows the filter and the switches of the reply', () => {
    const breaks = ['Meal', 'Break', 'Training'].map((breakTypeName) => ({ breakTypeName }));
    expect(visibleBreaks({ breaks }, { showMeals: false, showBreaks: true })).toEqual([breaks[1]]);
    expect([{}, { JobCodeEnabled: 'false' }, { jobCodeEnabled: 0 }].map(showsJobCodes)).toEqual([
      true,
      false,
      false,
    ]);
    expect([dollars(-12.5), dollars(null)]).toEqual(['-$12.50', '']);
  });
});
