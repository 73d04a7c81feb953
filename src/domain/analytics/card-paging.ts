const CARDS_A_PAGE = 2;
/** Within this many pixels of an end, the strip counts as scrolled to that end. */
const END_SLACK = 8;

export interface Strip {
  cards: number;
  /** The distance from one card's edge to the next one's. */
  stride: number;
  /** How far the strip can scroll. */
  range: number;
}

export function pageCount(cards: number): number {
  return Math.ceil(cards / CARDS_A_PAGE);
}

export function offsetOfPage({ cards, stride, range }: Strip, page: number): number {
  return page >= pageCount(cards) - 1 ? range : Math.min(range, CARDS_A_PAGE * page * stride);
}

export function pageAtOffset({ cards, stride, range }: Strip, offset: number): number {
  const last = pageCount(cards) - 1;
  if (last < 1 || range <= 1 || offset <= END_SLACK) return 0;
  if (offset >= range - END_SLACK) return last;
  return Math.min(last, Math.floor(Math.round(offset / stride) / CARDS_A_PAGE));
}
