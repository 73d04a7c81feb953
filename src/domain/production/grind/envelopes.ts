/*
 * Builds the records that save, delete and submit ground cases and trim bins, but sends nothing
 * itself. Most go through the common envelope, with the cases nested in the extra data of a single
 * list entry. Names and end times are taken from the clock during the call, so build a record just
 * before sending it.
 */
import { envelope, ImsSurveyType, recordName } from '../envelope';
import type { GrindLogEntry } from './entry';

export type GrindType = typeof ImsSurveyType.grindLog | typeof ImsSurveyType.grindTrimEntries;

/** The store and the kind of a grind. */
export interface GrindTarget {
  type: GrindType;
  orgId: number;
  grinderId: number | string;
}

export interface TrimBin {
  id: number;
  name: string;
  createDate?: string;
}

const action = 'submit' as const;

/**
 * Carries one case, not an array, under grindLogList. The timestamp that identifies the case goes
 * along as upc.
 */
export function pendingEnvelope({ type, orgId, grinderId }: GrindTarget, entry: GrindLogEntry) {
  return envelope(type, Number(orgId), {
    grinderId,
    action,
    recordList: [{ extra: { grindLogList: entry }, upc: entry.timestamp }],
  });
}

export function deletionEnvelope(
  { type, orgId }: GrindTarget,
  grindLogList: readonly GrindLogEntry[],
) {
  // This name replaces the usual title, because envelope() spreads the given fields after its own.
  return envelope(type, Number(orgId), {
    name: recordName('Delete Grind Log Task'),
    action,
    recordList: [{ extra: { grindLogList } }],
  });
}

export function logEnvelope(
  { type, orgId, grinderId }: GrindTarget,
  grindLogList: readonly GrindLogEntry[],
  startTime: number,
) {
  return envelope(type, Number(orgId), {
    grinderId,
    action,
    recordList: [{ extra: { grindLogList } }],
    startTime,
    endTime: Date.now(),
  });
}

/**
 * The record that saves a product's data for all stores, so it names no store. The server expects the double spaces.
 */
export function manufacturerRecord(type: GrindType, entry: GrindLogEntry) {
  // Built by hand, since envelope() would add an orgId.
  return {
    name: `Create Grind Log Task, Save location  manufacturer,  Created on: ${new Date().toUTCString()}`,
    type,
    action,
    gtin: entry.gtin.value,
    serial: entry.lot.value,
    est: entry.establishmentNumber.value,
    prodName: entry.prodName.value,
    date: entry.date.value,
    weight: entry.weight.value,
    endTime: Date.now(),
    ifModifyEstablishmentNumber: entry.ifModifyEstablishmentNumber,
    ifModifyProductName: entry.ifModifyProductName,
  };
}

/**
 * Ids and names stay parallel, duplicates included; only the text for display drops repeats. Bins
 * named A, B and A give "A,B".
 */
export function binRecord(bins: readonly TrimBin[], weight: string) {
  const binNames = bins.map(({ name }) => name);
  return {
    bins: bins.map(({ id }) => id),
    binNames,
    showBinsName: [...new Set(binNames)].join(','),
    weight,
  };
}

export type GrindTrimBinRecord = ReturnType<typeof binRecord>;

export function binEnvelope(orgId: number, extra: GrindTrimBinRecord) {
  // The bins travel in the envelope's own extra data, so the list stays empty.
  return envelope(ImsSurveyType.grindTrimBin, orgId, { extra, recordList: [] });
}
