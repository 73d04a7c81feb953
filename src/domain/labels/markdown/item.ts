import type { ImsUpcInfo } from '@app/domain/production/item';
import { readNumber, type Typed } from '../numbers';

/** The item of a markdown lookup. */
export interface MarkdownInfo extends ImsUpcInfo {
  /** The code for the barcode; `digit` completes a short one. */
  printUpc?: string | null;
  digit?: Typed | null;
  markdownPrice?: Typed | null;
  markdownPercent?: Typed | null;
  newQuantity?: Typed | null;
  expirationDate?: Typed | null;
  markdownReasonCode?: Typed | null;
  reasonCode?: Typed | null;
  markdownId?: Typed | null;
  markdownDateGeneration?: Typed | null;
}

/** The item that is being labeled. It goes into the production record whole. */
export interface MarkdownItem extends MarkdownInfo {
  timestamp: number;
  printCounts: Typed;
  /** The regular price; of a package that is sold by weight, its total. */
  showRetailPrice: Typed;
  showBarcodeUpc?: string | null;
  /** The time of the lookup, as local text. */
  startTime: string;
  /** What the associate entered for the ordered data format, by field name. */
  barcodeFieldInputs?: Record<string, string>;
}

export function isSoldByWeight({ retailUom }: { retailUom?: string }): boolean {
  return retailUom === 'b';
}

export function barcodeUpc({ showBarcodeUpc, printUpc }: MarkdownItem): string {
  return String(showBarcodeUpc || printUpc || '').trim();
}

export function markdownCents({ markdownPrice }: MarkdownItem): string {
  return String(Math.round((readNumber(markdownPrice) ?? 0) * 100));
}
