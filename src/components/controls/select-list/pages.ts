const MAX_GROUP_SIZE = 4;
const STEP = 2;

/** The pages that have buttons at first. */
export function firstGroup(pages: number): number[] {
  return Array.from({ length: Math.min(pages, MAX_GROUP_SIZE) }, (_, index) => index + 1);
}

/** The pages that have buttons once a page is chosen: at either end the group moves on, as far as there are pages. */
export function groupAround(page: number, group: readonly number[], pages: number): number[] {
  const first = group[0];
  const last = group[group.length - 1];
  let shift = 0;
  if (page === first) shift = -Math.min(STEP, first - 1);
  else if (page === last) shift = Math.min(STEP, pages - last);
  return group.map((one) => one + shift);
}
