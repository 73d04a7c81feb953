import { type Signal, signal } from '@angular/core';

const DOUBLE_TAP_MS = 500;

/**
 * True for a moment after the page has opened. Without animations, the second tap of a double tap would hit the new
 * page, so whatever sends without asking is inert until then.
 */
export function justOpened(): Signal<boolean> {
  const hasJustOpened = signal(true);
  setTimeout(() => hasJustOpened.set(false), DOUBLE_TAP_MS);
  return hasJustOpened;
}
