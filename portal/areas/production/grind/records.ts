/*
 * Builds the starting records of grinding: the pending, ground and submitted lists, and the trim
 * bins of each store. The ground cases and bin dates are counted back from the store's own
 * calendar, so recent days have data whenever the records are built. `dayText` gives the day
 * format that the records and the requests share.
 */
import { SAMPLE_GTINS } from '@app/device/simulated/sample-labels';
import type { ImsTaskRecord } from '@app/domain/production/envelope';
import type { GrindLogEntry } from '@app/domain/production/grind/entry';
import type { TrimBin } from '@app/domain/production/grind/envelopes';
import type { GrindPrimalRecord } from '@app/domain/production/grind/requests';
import type { Store } from '../../../store';
import { caseProducts } from '../case-labels';

/** A case that was ground, as a recall would trace it. */
export interface GroundCase extends GrindPrimalRecord {
  orgId: number;
  /**
   * In milliseconds, unlike `packDate`, which is day text.
   */
  groundAt: number;
}

export interface StoreBin extends TrimBin {
  orgId: number;
  /** Pounds of trim in it. */
  weight: number;
}

const SAMPLE_STORE = 118;
/**
 * Counts today, so the oldest cases are from six days ago.
 */
const SAMPLE_DAYS = 7;

/** For `store.records`. */
export function grindRecords(store: Store) {
  return {
    /** By store, kind of record and the case's timestamp. */
    pending: [] as { orgId: number; type: number; entry: GrindLogEntry }[],
    ground: morningGrinds(store),
    submitted: [] as ImsTaskRecord[],
  };
}

/** For `store.records`. */
export function trimBins(store: Store): StoreBin[] {
  // The position sets the id and the date: "Beef trim B" at index 1 gets id 302 and yesterday's
  // date. "Pork trim" starts empty.
  const bins = [
    [118, 'Beef trim A', 38.5],
    [118, 'Beef trim B', 22],
    [118, 'Pork trim', 0],
    [121, 'Cutting room trim', 17.25],
  ] as const;
  return bins.map(([orgId, name, weight], index) => ({
    id: 301 + index,
    orgId,
    name,
    weight,
    createDate: dayText(store.day(-(index % 2))),
  }));
}

/**
 * Writes two-digit months and days in the local time zone. Ground cases are found by comparing
 * this text, so a change of format must also reach the dates that requests send.
 */
export function dayText(date: Date | number): string {
  return new Date(date).toLocaleDateString('en-US', {
    month: '2-digit',
    day: '2-digit',
    year: 'numeric',
  });
}

/** Two cases of chuck on each of the last days. */
function morningGrinds(store: Store): GroundCase[] {
  const chuck = store.records(caseProducts).find(({ gtin }) => gtin === SAMPLE_GTINS.chuck);
  // Two indexes share a day. Index 5 is two days ago, with serial 40770885 and a pack date four
  // days before the grind.
  return Array.from({ length: SAMPLE_DAYS * 2 }, (_case, index) => {
    const daysAgo = Math.floor(index / 2);
    return {
      orgId: SAMPLE_STORE,
      groundAt: store.day(-daysAgo).getTime(),
      primalItemName: chuck?.name ?? '',
      gtin: SAMPLE_GTINS.chuck,
      est: chuck?.establishment ?? '',
      serial: String(40_770_950 - index * 13),
      packDate: dayText(store.day(-daysAgo - 4)),
    };
  });
}
