import type { Conflict, ItemRules, ShownConflict } from '@app/domain/portal/merge';
import { envelope, type ImsAction, type ImsSurveyType, type ImsTaskRecord } from './envelope';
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

/** How the records of a list are merged with a colleague's, and shown. A list has only one record for each thing. */
export interface ListRules<R> extends ItemRules<R> {
  lines(record: R): SummaryLine[];
}

/** The rules of one kind of record for the common summary page. Texts are keys. */
export interface SummaryProfile<R> extends ListRules<R> {
  type: ImsSurveyType;
  title: string;
  /** The totals of the list. The first one is shown large at the top. */
  totals(records: readonly R[]): [Fact, ...Fact[]];
  /** The message that says why the records can't be sent. */
  problem?(records: readonly R[], action: ImsAction): string | undefined;
  /** Whether an empty list is silently not sent. */
  ignoresEmptyList?: boolean;
  /** Converts a record for the server; `restore` converts it back. */
  entry(record: R): object;
  restore(saved: object): R;
  /** Sent with every list. */
  extra?: object;
  questions?: Partial<Record<ImsAction | 'delete', string>>;
  /** In the menu of a record, where they are not the usual ones. */
  actionLabels?: { edit?: string; remove?: string };
  /** The list is saved when the summary opens, which then has no Save button. */
  savesOnOpening?: boolean;
  /** Whether records are stored on the device while there is no network. */
  keepsOffline?: boolean;
}

/** The envelope for the records of a store. */
export function listEnvelope<R>(
  { type, extra, entry }: SummaryProfile<R>,
  orgId: number,
  action: ImsAction,
  records: readonly R[],
): ImsTaskRecord {
  const recordList = records.map(entry);
  return envelope(type, orgId, { action, ...(extra && { extra }), recordList });
}

/** What the user reads of a record that a colleague has changed too. */
export function shownConflict<R>(
  { lines }: Pick<ListRules<R>, 'lines'>,
  { mine, present }: Conflict<R>,
): ShownConflict {
  const [own, theirs] = [mine, present].map((record) => record && lines(record));
  const words = (shown?: SummaryLine[], other?: SummaryLine[]) =>
    shown
      ?.map(({ qty, unit, facts }, at) => {
        const others = other?.[at]?.facts.map(([, value]) => value);
        const different = facts
          .map(([, value]) => value)
          .filter((value) => others && !others.includes(value));
        return [`${qty} ${unit}`.trim(), ...different].join(', ');
      })
      .join(' → ');
  const label = (own ?? theirs ?? []).map(({ name }) => name).join(' → ');
  return { label, mine: words(own, theirs), present: words(theirs, own) };
}

/** How the user left the summary: to edit the record at this index, or to continue scanning if there is none. */
export interface SummaryAnswer {
  edit?: number;
}

/** The number at the beginning of a text, or 0. */
export function toNumber(value: unknown): number {
  return (typeof value === 'string' ? parseFloat(value) : Number(value)) || 0;
}

/** Adds quantities without floating-point errors: 0.1 and 0.2 is 0.3. */
export function sumOf(quantities: readonly unknown[]): number {
  return Number(quantities.reduce<number>((sum, qty) => sum + toNumber(qty), 0).toFixed(6));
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
