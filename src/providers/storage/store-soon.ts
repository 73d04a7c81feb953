import { DestroyRef, inject } from '@angular/core';

/** Waits for a pause before it writes: quick changes are stored together, and the screen reacts to a tap first. */
const QUIET_MS = 500;
/** Writing photos holds up typing. After each write, this many times as long passes before the next one. */
const REST_FACTOR = 5;
const RETRY_MS = 10_000;

export interface SoonStored {
  /** Call it after each change. */
  changed(): void;
  /** Whether a reload would lose nothing. */
  isKept(): boolean;
  /** Whether the device could not write at the last attempt. */
  hasFailed(): boolean;
}

/**
 * Runs `store` soon after each change, and when the app leaves the foreground, where the system may end it. `store`
 * gives false where the device could not write, and nothing where it must not write yet: it is tried again. Call it in
 * an injection context.
 */
export function storeSoon(
  store: () => Promise<boolean | undefined>,
  /** Whether a reload before the next write has to be asked about. */
  wouldLose: () => boolean = () => false,
): SoonStored {
  let changes = 0;
  let kept = 0;
  let hasFailed = false;
  let restsUntil = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const schedule = (delay: number): void => {
    clearTimeout(timer);
    timer = setTimeout(() => void storeNow(), delay);
  };
  const storeNow = async (): Promise<void> => {
    if (kept === changes) return;
    const change = changes;
    clearTimeout(timer);
    const begun = Date.now();
    const isStored = await store();
    const tookMs = Date.now() - begun;
    restsUntil = Date.now() + Math.min(REST_FACTOR * tookMs, RETRY_MS);
    hasFailed = isStored === false;
    if (isStored) kept = change;
    else schedule(RETRY_MS);
  };
  const leaveForeground = (): void => {
    if (document.hidden) void storeNow();
  };
  /** The last change may not be stored before the page is gone, so the browser asks. */
  const unload = (event: Event): void => {
    if (kept === changes) return;
    if (wouldLose()) event.preventDefault();
    void storeNow();
  };

  document.addEventListener('visibilitychange', leaveForeground);
  addEventListener('beforeunload', unload);
  inject(DestroyRef).onDestroy(() => {
    document.removeEventListener('visibilitychange', leaveForeground);
    removeEventListener('beforeunload', unload);
    clearTimeout(timer);
    changes = kept;
  });

  return {
    changed() {
      changes++;
      schedule(Math.max(QUIET_MS, restsUntil - Date.now()));
    },
    isKept: () => kept === changes,
    hasFailed: () => hasFailed,
  };
}
