import { envelope, ImsSurveyType, type ImsTaskRecord } from '../envelope';
import { readRecord, type StoredExtra } from '../stored-extra';
import type { ShelfLocationItem } from './shelf-item';

export interface ShelfRecord extends ImsTaskRecord {
  recordList: (ShelfLocationItem & { extra: { data: string }; upcStr?: string })[];
  /** Set for a paused item. Saving it again replaces the entry with the same timestamp. */
  timestamp?: number;
}

/** Repeats the item in `extra`, the only part that the server stores. */
function packed(item: ShelfLocationItem) {
  return { ...item, extra: { data: JSON.stringify(item) } };
}

export function pauseEnvelope(orgId: number, item: ShelfLocationItem): ShelfRecord {
  return envelope(ImsSurveyType.shelfLocation, orgId, {
    action: 'finalize' as const,
    timestamp: item.timestamp,
    recordList: [packed(item)],
  });
}

export function surveyEnvelope(orgId: number, items: readonly ShelfLocationItem[]): ShelfRecord {
  return envelope(ImsSurveyType.shelfLocation, orgId, {
    action: 'finalize' as const,
    recordList: items.map((item) => ({ ...packed(item), upcStr: `(${item.upc})` })),
  });
}

/** The store's paused items, in the order of the reply. */
export function pausedItems(entries: readonly StoredExtra[]): ShelfLocationItem[] {
  return entries.flatMap(({ extra }) => {
    const item = unpacked(readRecord(extra?.value));
    return item ? { ...item, extra: lookupExtra(item) } : [];
  });
}

function unpacked(extra?: { data?: unknown } | null): ShelfLocationItem | undefined {
  return readRecord(extra?.data);
}

/**
 * The `extra` of the original lookup. Stored entries can contain their earlier versions; if those were sent again, the
 * entry would double in size each time.
 */
function lookupExtra({ extra }: ShelfLocationItem): ShelfLocationItem['extra'] {
  const earlier = unpacked(extra);
  return earlier ? lookupExtra(earlier) : extra;
}
