/*
 * Checks on a fake clock that `storeSoon` rests after a slow write before it writes again.
 */
import { TestBed } from '@angular/core/testing';
import { pause } from '@app/common/pause';
import { storeSoon } from './store-soon';

afterEach(() => vi.useRealTimers());

it('writes less often where writing takes long, so that it does not hold up typing', async () => {
  vi.useFakeTimers();
  const store = vi.fn(() => pause(400).then(() => true));
  const stored = TestBed.runInInjectionContext(() => storeSoon(store));
  stored.changed();
  await vi.advanceTimersByTimeAsync(1000);
  stored.changed();
  // The write ran from 500 to 900 ms, so the rest lasts 5 × 400 ms, until 2900. The clock now
  // stands at 2500: still one write. At 4000 the second is done.
  await vi.advanceTimersByTimeAsync(1500);
  expect(store).toHaveBeenCalledTimes(1);
  await vi.advanceTimersByTimeAsync(1500);
  expect(store).toHaveBeenCalledTimes(2);
  expect(stored.isKept()).toBe(true);
});
