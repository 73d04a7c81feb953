import { isNullOrEmpty } from '@app/common/records';
import { CASE_FIELDS } from '../case-labels/case-fields';
import { gs1Value } from '../case-labels/label-data';
import { toNumber } from '../summary';
import type { GrindLogEntry } from './entry';
import type { PendingRecord } from './operations';

/** The cases without the deleted ones, which stay in the log because they are submitted too. */
export function liveEntries(log: readonly GrindLogEntry[]): GrindLogEntry[] {
  return log.filter(({ status }) => Number(status) === 1);
}

/** Another entry for the same case, with the same GTIN and serial number. */
export function twinOf(
  log: readonly GrindLogEntry[],
  entry: GrindLogEntry,
): GrindLogEntry | undefined {
  const [gtin, serial] = [entry.gtin, entry.lot].map(({ value }) => gs1Value(value));
  if (!gtin || !serial) return undefined;
  return liveEntries(log).find(
    (other) =>
      other.timestamp !== entry.timestamp &&
      gs1Value(other.gtin.value) === gtin &&
      gs1Value(other.lot.value) === serial,
  );
}

/** Adds a case, or replaces its earlier version. The newest comes first. */
export function withEntry(log: readonly GrindLogEntry[], entry: GrindLogEntry): GrindLogEntry[] {
  return [...log.filter(({ timestamp }) => timestamp !== entry.timestamp), entry].sort(
    (one, other) => other.timestamp - one.timestamp,
  );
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
