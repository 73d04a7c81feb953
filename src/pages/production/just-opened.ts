import { type Signal, signal } from '@angular/core';

const DOUBLE_TAP_MS = 500;

/**
 * True while the second tap of the double tap that has opened the page can still come. Without animations it would hit
 * the new page, so what sends without a question is inert until then.
 */
export function justOpened(): Signal<boolean> {
  const hasJustOpened = signal(true);
  setTimeout(() => hasJustOpened.set(false), DOUBLE_TAP_MS);
  return hasJustOpened;
}
