const EDGE = 4;
const GAP = 12;
/** The arrow keeps clear of the rounded corners. */
const CORNER = 18;

export interface CalloutPlace {
  left: number;
  top: number;
  /** The arrow's distance from the center of the callout. */
  arrow: number;
  isBelow: boolean;
}

/**
 * Above its point, or below it where the page's header would cover it. All in pixels of the chart's block, in which
 * the header ends at `ceiling`.
 */
export function calloutPlace(
  point: { x: number; y: number },
  callout: { width: number; height: number },
  block: { width: number; ceiling: number },
): CalloutPlace {
  const half = callout.width / 2;
  const centre = clamp(point.x, half + EDGE, block.width - half - EDGE);
  const reach = Math.max(0, half - CORNER);
  const above = point.y - GAP - callout.height;
  const isBelow = above < block.ceiling + EDGE;
  return {
    left: centre - half,
    top: isBelow ? point.y + GAP : above,
    arrow: clamp(point.x - centre, -reach, reach),
    isBelow,
  };
}

function clamp(value: number, least: number, most: number): number {
  return Math.max(least, Math.min(value, most));
}
