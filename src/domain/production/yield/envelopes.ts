/*
 * Wraps a cutting test in the request that stores it, and turns stored unfinished tests back into
 * records. The pending request is the final one plus the test's own JSON text. That text comes
 * back inside a second layer of JSON, so reading parses twice, and a restored test reopens at the
 * step for scanned primals.
 */
import { isRecord } from '@app/domain/portal/reply-check';
import { envelope, ImsSurveyType, recordName } from '../envelope';
import type { YieldSelection } from './checks';
import type { PendingEntry, PendingYieldRecord, YieldTaskRecord } from './operations';
import { type YieldRecord, YieldStep } from './record';

export function finalEnvelope(record: YieldRecord, selection: YieldSelection): YieldTaskRecord {
  const { orgId = 0, departmentId = 0, species = null, subprimalId = 0 } = selection;
  // The cuts travel twice, in `taskCutDatas` and in `cuttingList`, and `qty` carries the id of the
  // test.
  const sent = { ...record, qty: record.timestamp, extra: { cuttingList: record.taskCutDatas } };
  return envelope(ImsSurveyType.yield, Number(orgId), {
    departmentId: Number(departmentId),
    species,
    subprimalId: Number(subprimalId),
    action: 'submit',
    recordList: [sent],
  });
}

/** For saving an unfinished test, and for deleting it. */
export function pendingEnvelope(
  record: YieldRecord,
  selection: YieldSelection,
): PendingYieldRecord {
  const final = finalEnvelope(record, selection);
  const name = recordName('Create Cutting Test Sample Ephemeral Task');
  return { ...final, name, recordJson: JSON.stringify(final.recordList[0]) };
}

/** The unfinished tests without repeats. Unreadable entries are skipped. */
export function readPending(entries: readonly PendingEntry[]): YieldRecord[] {
  const records = entries.flatMap((entry) => storedRecord(entry) ?? []);
  // `find` returns the first record with a given timestamp, so of two entries for one test the
  // earlier stays.
  return records.filter(
    (record) => record === records.find(({ timestamp }) => timestamp === record.timestamp),
  );
}

function storedRecord({ extra }: PendingEntry): YieldRecord | undefined {
  // An entry of "{}" has no `records`, so the second parse throws and the entry is dropped.
  try {
    const { records } = JSON.parse(extra?.value ?? '') as { records: string };
    const record = JSON.parse(records) as YieldRecord;
    if (!isRecord(record) || !record.upc) return undefined;
    record.taskCutDatas?.sort((one, other) => other.timestamp - one.timestamp);
    return { ...record, sourcePage: YieldStep.SECOND };
  } catch {
    return undefined;
  }
}
