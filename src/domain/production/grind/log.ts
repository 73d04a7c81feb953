import { isNullOrEmpty } from '@app/common/records';
import { text } from '@app/common/text';
import type { Conflict, Decide, ItemRules, ShownConflict } from '@app/domain/portal/merge';
import { CASE_FIELDS } from '../case-labels/case-fields';
import { hasSerialNumber } from '../case-labels/case-identity';
import { gs1Value } from '../case-labels/label-data';
import { formatPackDate } from '../case-labels/pack-date';
import { type MadeRecords, mergedRecords } from '../merged-records';
import { toNumber } from '../summary';
import { type GrindLogEntry, hasSameValues } from './entry';
import type { PendingRecord } from './operations';

/** The cases without the deleted ones, which stay in the log because they are submitted too. */
export function liveEntries(log: readonly GrindLogEntry[]): GrindLogEntry[] {
  return log.filter(({ status }) => Number(status) === 1);
}

/** The listed entry of the same case, if the label identifies it. */
export function twinOf(
  log: readonly GrindLogEntry[],
  entry: GrindLogEntry,
): GrindLogEntry | undefined {
  const [gtin, serial] = [entry.gtin, entry.lot].map(({ value }) => gs1Value(value));
  if (!gtin || !hasSerialNumber(entry.text, serial)) return undefined;
  return liveEntries(log).find(
    (other) =>
      other.timestamp !== entry.timestamp &&
      gs1Value(other.gtin.value) === gtin &&
      gs1Value(other.lot.value) === serial,
  );
}

/** Adds a case, or replaces its earlier version. The newest comes first. */
export function withEntry(log: readonly GrindLogEntry[], entry: GrindLogEntry): GrindLogEntry[] {
  return [...log.filter((other) => !isSameCase(other, entry)), entry].sort(newestFirst);
}

function isSameCase(one: GrindLogEntry, other: GrindLogEntry): boolean {
  return one.timestamp === other.timestamp;
}

function newestFirst(one: GrindLogEntry, other: GrindLogEntry): number {
  return other.timestamp - one.timestamp;
}

/** Restores a case to its version in `agreed`, or removes it if there is none. */
export function reverted(
  log: readonly GrindLogEntry[],
  timestamp: number,
  serverEntries: readonly GrindLogEntry[],
): GrindLogEntry[] {
  const earlier = serverEntries.find((entry) => entry.timestamp === timestamp);
  return earlier ? withEntry(log, earlier) : log.filter((entry) => entry.timestamp !== timestamp);
}

export function asDeleted(entry: GrindLogEntry): GrindLogEntry {
  const { weight } = entry;
  return {
    ...entry,
    status: 0,
    weight: isNullOrEmpty(weight.value) ? { ...weight, value: 0 } : weight,
  };
}

export function sumWeights(weights: readonly unknown[]): number {
  return Number(weights.reduce<number>((sum, weight) => sum + toNumber(weight), 0).toFixed(2));
}

export function sumTotalWeight(log: readonly GrindLogEntry[]): number {
  return sumWeights(liveEntries(log).map(({ weight }) => weight.value));
}

/** Whether both are the same version of a case. The server does not return the time of saving. */
export function isSameVersion(one: GrindLogEntry, other: GrindLogEntry): boolean {
  return isSameCase(one, other) && one.status === other.status && hasSameValues(one, other);
}

const CASE_RULES: ItemRules<GrindLogEntry> = {
  isSame: isSameCase,
  content: (entry) => [entry.status, ...CASE_FIELDS.map((field) => gs1Value(entry[field].value))],
};

/**
 * The log with what colleagues have corrected, submitted or deleted meanwhile. Cases that they have added are left out:
 * they can belong to another grind.
 */
export function mergedLog(
  changes: MadeRecords<GrindLogEntry>,
  pending: readonly GrindLogEntry[],
  decide?: Decide<GrindLogEntry>,
): GrindLogEntry[] {
  const listed = pending.filter((entry) => changes.made.some((own) => isSameCase(own, entry)));
  return mergedRecords(CASE_RULES, changes, listed, decide)
    .map((entry) => changes.made.find((own) => isSameVersion(own, entry)) ?? entry)
    .sort(newestFirst);
}

/** What the user reads of a case that a colleague has changed too. */
export function shownCase({ mine, present }: Conflict<GrindLogEntry>): ShownConflict {
  const different = CASE_FIELDS.filter(
    (field) =>
      mine?.status && present && gs1Value(mine[field].value) !== gs1Value(present[field].value),
  );
  const words = (entry: GrindLogEntry) =>
    (different.length ? different : (['weight'] as const))
      .map((field) => {
        const value = gs1Value(entry[field].value);
        if (field === 'weight') return `${value} ${entry.weight.unitName}`;
        return field === 'date' ? formatPackDate(value) : value;
      })
      .join(', ');
  const named = mine ?? present;
  return {
    label: named ? `${named.prodName.value} (${named.lot.value})` : '',
    mine: mine?.status ? words(mine) : undefined,
    present: present ? words(present) : text('ImsTask.Grind.Ended'),
  };
}

/** The cases that the server has stored, and the number of unreadable records. */
export function restoreLog(records: readonly PendingRecord[]): {
  log: GrindLogEntry[];
  unreadable: number;
} {
  let log: GrindLogEntry[] = [];
  let unreadable = 0;
  for (const { extra } of records) {
    try {
      const { grindLogList } = JSON.parse(extra?.value ?? '{}') as {
        grindLogList?: GrindLogEntry | GrindLogEntry[];
      };
      const stored = [grindLogList].flat()[0];
      if (!stored) continue;
      if (CASE_FIELDS.some((field) => !stored[field])) unreadable++;
      else
        log = withEntry(log, {
          ...stored,
          grindLogTime: undefined,
          noSaveManufacturer: stored.noSaveManufacturer === true,
        });
    } catch {
      unreadable++;
    }
  }
  return { log, unreadable };
}
