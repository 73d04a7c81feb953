import { signal, type Signal } from '@angular/core';
import { interval } from 'rxjs';
import { whileShown } from '@app/providers/navigation/page-lifecycle';

const TICK_MS = 20_000;

/** The time, kept up to date while the page is shown: for "Today" and for countdowns. Call it in a field initializer. */
export function currentTime(): Signal<Date> {
  const now = signal(new Date());
  whileShown(() => {
    now.set(new Date());
    return interval(TICK_MS).subscribe(() => now.set(new Date()));
  });
  return now;
}
