const BEGINS_PX = 10;
const COUNTS_PX = 40;

/** From here on the finger swipes, and does not tap or scroll. */
export function isSideways(dx: number, dy: number): boolean {
  return Math.abs(dx) > BEGINS_PX && Math.abs(dx) > Math.abs(dy);
}

/** Where a finished swipe went; nowhere when it was short or steep. */
export function swipeDirection(dx: number, dy: number): 'left' | 'right' | undefined {
  if (Math.abs(dx) < COUNTS_PX || Math.abs(dy) > Math.abs(dx)) return undefined;
  return dx < 0 ? 'left' : 'right';
}
