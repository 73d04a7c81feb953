import { envelope, ImsSurveyType, type ImsTaskRecord } from '../envelope';
import { readRecord, type StoredExtra } from '../stored-extra';
import type { ShelfLocationItem } from './shelf-item';

export interface ShelfRecord extends ImsTaskRecord {
  recordList: (ShelfLocationItem & { extra: { data: string }; upcStr?: string })[];
  /** Of a paused item: saving it again replaces its entry. */
  timestamp?: number;
}

/** The server keeps only `extra`, so the item travels in there once more. */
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

/** An entry may hold its earlier versions inside each other. Sent again as it is, it would double with every visit. */
function lookupExtra({ extra }: ShelfLocationItem): ShelfLocationItem['extra'] {
  const earlier = unpacked(extra);
  return earlier ? lookupExtra(earlier) : extra;
}
