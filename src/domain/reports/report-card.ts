/** One figure of the report cards. */
export interface ReportCard {
  cardCalName?: string | null;
  /** Hex digits without "#". */
  cardColor?: string | null;
  cardValue?: string | number | null;
  cardLable?: string | null;
}

/** The card's color. It becomes part of a style, so anything but hex digits is rejected. */
export function cardColorOf({ cardColor }: ReportCard): string {
  return /^[\da-f]{3,8}$/i.test(cardColor ?? '') ? `#${cardColor}` : 'var(--grey)';
}
