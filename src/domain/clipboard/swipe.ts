const BEGINS_PX = 10;
const COUNTS_PX = 40;

/** Whether a movement is a horizontal swipe already, and not a tap or a scroll. */
export function isSideways(dx: number, dy: number): boolean {
  return Math.abs(dx) > BEGINS_PX && Math.abs(dx) > Math.abs(dy);
}

/** The direction of a finished swipe; undefined if it was too short or too steep. */
export function swipeDirection(dx: number, dy: number): 'left' | 'right' | undefined {
  if (Math.abs(dx) < COUNTS_PX || Math.abs(dy) > Math.abs(dx)) return undefined;
  return dx < 0 ? 'left' : 'right';
}
