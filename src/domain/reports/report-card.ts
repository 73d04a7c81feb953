/** One figure of the report cards. */
export interface ReportCard {
  cardCalName?: string | null;
  /** Hex digits without "#". */
  cardColor?: string | null;
  cardValue?: string | number | null;
  cardLable?: string | null;
}

/** The colour goes into a style, so nothing but hex digits is taken. */
export function cardColorOf({ cardColor }: ReportCard): string {
  return /^[\da-f]{3,8}$/i.test(cardColor ?? '') ? `#${cardColor}` : 'var(--grey)';
}
