import type { ImsAction, ImsTaskRecord } from './envelope';
import type { Quantity } from './item';

/** The key of a label, and its value. */
export type Fact = readonly [label: string, value: Quantity];

/** An item on the summary. A record has one, or several that belong together. */
export interface SummaryLine {
  /** The key of a word before the name. */
  caption?: string;
  name: string;
  qty: Quantity;
  /** The key of what the quantity is, for screen readers. */
  qtyLabel: string;
  unit: string;
  facts: Fact[];
}

/** What tells one kind of record from another on the common summary page. Texts are keys. */
export interface SummaryProfile<R> {
  title: string;
  /** The first one is the page's figure. */
  totals(records: readonly R[]): [Fact, ...Fact[]];
  lines(record: R): SummaryLine[];
  /** Why the records cannot be sent. */
  problem?(records: readonly R[], action: ImsAction): string | undefined;
  /** Without one there is nothing to send, and nothing to say. */
  envelope(orgId: number, action: ImsAction, records: readonly R[]): ImsTaskRecord | undefined;
  questions?: Partial<Record<ImsAction | 'delete', string>>;
  /** The list is saved when the summary opens, which then has no Save button. */
  savesOnOpening?: boolean;
  /** Without a network the records are kept on the device. */
  keepsOffline?: boolean;
}

/** How the user left the summary: to edit the record at this position, or, without one, to scan more. */
export interface SummaryAnswer {
  edit?: number;
}

/** A text counts by its leading number; whatever has none counts as 0. */
export function toNumber(value: unknown): number {
  return (typeof value === 'string' ? parseFloat(value) : Number(value)) || 0;
}

const UNIT_WORDS: Partial<Record<string, string>> = { Ea: ' ea.', Lb: ' lbs.' };

/** "5 ea. & 1.50 lbs.", the units in the order of their first record. */
export function totalByUnit<R extends { qty?: unknown }>(
  records: readonly R[],
  unitOf: (record: R) => string | undefined,
): string {
  const sums = new Map<string, number>();
  for (const record of records) {
    const unit = unitOf(record) ?? '';
    sums.set(unit, (sums.get(unit) ?? 0) + toNumber(record.qty));
  }
  return [...sums]
    .map(([unit, sum]) => sum.toFixed(unit === 'Ea' ? 0 : 2) + (UNIT_WORDS[unit] ?? ''))
    .join(' & ');
}
