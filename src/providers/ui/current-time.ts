import { computed, signal, type Signal } from '@angular/core';
import { interval } from 'rxjs';
import { clientNowForClipboard } from '@app/common/dates/task-times';
import { onEvent } from '@app/providers/navigation/events.service';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { UiTool } from './ui-tool';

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

/**
 * The store's clock, as a local date with the day and time that it shows: shifts and punches name times of the store,
 * and the phone can be in another time zone. Call it in a field initializer.
 */
export function storeTime(): Signal<Date> {
  const now = currentTime();
  return computed(() => now() && clientNowForClipboard().local(true).toDate());
}

/**
 * Loads a shown page again when a new day has begun, on this device or in the store: what it calls today's is
 * yesterday's by then. Without a network it waits for one. Call it in the constructor of a page that has `onReturn` too.
 */
export function onNewDay(load: () => unknown): void {
  const today = () => `${new Date().getDate()} ${clientNowForClipboard().date()}`;
  let loadedOn = today();
  // After a night in the background, `onReturn` loads the page at this event. No tick comes before it.
  onEvent('userReturned', () => (loadedOn = today()));
  whileShown(() =>
    interval(TICK_MS).subscribe(() => {
      if (loadedOn === today() || !UiTool.connected || UiTool.inBackgroundMode) return;
      loadedOn = today();
      load();
    }),
  );
}
