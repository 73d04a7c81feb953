/*
 * Checks that a choice shows at once, is confirmed only by its data, and falls back when loading
 * fails or is overtaken.
 */
import { LoadedChoice } from './loaded-choice';

describe('a choice that loads', () => {
  it('stands only once its data has come, and can be tapped again after a failure', async () => {
    const period = new LoadedChoice('week');
    const failing = period.choose('year', async () => false);
    // Read before the await: the control already shows the new choice while labels still name the
    // old one.
    expect([period.value(), period.loaded()]).toEqual(['year', 'week']);
    expect(await failing).toBe(false);
    expect([period.value(), period.loaded()]).toEqual(['week', 'week']);
    expect(await period.choose('year', async () => true)).toBe(true);
    expect([period.value(), period.loaded()]).toEqual(['year', 'year']);
  });

  it('goes back to the last choice with data when a newer one fails', async () => {
    const period = new LoadedChoice('week');
    let answer = (_: boolean): void => undefined;
    const slow = period.choose('month', () => new Promise((resolve) => (answer = resolve)));
    await period.choose('year', () => Promise.reject(new Error('offline')));
    // The older request succeeds last, yet changes nothing, because the failed newer choice had
    // overtaken it.
    answer(true);
    expect(await slow).toBe(false);
    expect([period.value(), period.loaded()]).toEqual(['week', 'week']);
  });
});
