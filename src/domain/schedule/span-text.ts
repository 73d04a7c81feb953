/*
 * Turns counts of quarter hours since midnight into clock text, singly or as a range.
 */
import { shortTime } from '@app/common/dates/display';
import type { Span } from './day-time-range';
import { QUARTERS_A_DAY } from './quarter-hours';

/** "5:15p" or "17:15", by the user's clock. */
export function quartersText(quarters: number): string {
  // The remainder keeps a span that ends at midnight, a full day of quarters, at hour 0.
  return shortTime(new Date(2000, 0, 1, 0, (quarters % QUARTERS_A_DAY) * 15));
}

export function spanText({ start, end }: Span): string {
  return `${quartersText(start)} - ${quartersText(end)}`;
}
