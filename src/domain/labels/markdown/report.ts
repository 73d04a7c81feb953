/*
 * Carries one markdown from the looked-up item to its two reports, the activity for the markdown
 * server and the production record. The timestamp taken when the markdown begins stays on the item
 * and later becomes the start time of the activity, whose end time is the moment the activity is
 * built. The record is made without a reference, and a copy of it takes the one that the server
 * gave.
 */
import { formatDateWithFormat } from '@app/common/dates/display';
import { envelope, ImsSurveyType, type ImsTaskRecord } from '@app/domain/production/envelope';
import { readNumber } from '../numbers';
import { isSoldByWeight, type MarkdownInfo, type MarkdownItem } from './item';

/** Stands in place of the markdown server's reference if that server did not accept the print. */
export const NO_REFERENCE = -1;

interface MarkdownActivityItem {
  itemId: number | null;
  itemDesc: string;
  upc: number | null;
  unitCost: number | null;
  currentPrice: number | null;
  mdPercentage: number | null;
  mdPrice: number | null;
  printCount: number | null;
}

/** One print, as the markdown server is told of it. */
export interface MarkdownActivity {
  storeId: number | null;
  departmentId: number | null;
  recordedBy: string;
  mdTransactionType: 'Mobile';
  startTime: string;
  endTime: string;
  printerId: string | null;
  markdownItems: MarkdownActivityItem[];
}

/** Starts a markdown from the looked-up item. */
export function beginMarkdown(info: MarkdownInfo): MarkdownItem {
  // One reading of the clock serves both `timestamp` and `startTime`, so the two name the same
  // instant.
  const timestamp = Date.now();
  return {
    ...info,
    timestamp,
    printCounts: 1,
    showRetailPrice: (isSoldByWeight(info) ? info.totalPrice : info.retail) || 0,
    showBarcodeUpc: info.printUpc,
    startTime: formatDateWithFormat(timestamp, 'yyyy-MM-dd HH:mm:ss.SSS Z'),
  };
}

export function markdownActivity(
  item: MarkdownItem,
  print: { orgId: number; recordedBy?: string | null; printerId?: string },
): MarkdownActivity {
  // A blank or unreadable value is sent as null, so that it can't pass for a real 0; the text
  // "4.50" becomes 4.5.
  const number = (value: unknown) => readNumber(value) ?? null;
  return {
    storeId: number(print.orgId),
    departmentId: number(item.orgTypeId),
    recordedBy: print.recordedBy || '-',
    mdTransactionType: 'Mobile',
    startTime: new Date(item.timestamp).toISOString(),
    endTime: new Date().toISOString(),
    printerId: print.printerId ?? null,
    markdownItems: [
      {
        itemId: number(item.itemId),
        itemDesc: item.itemName ?? '',
        upc: number(item.upc),
        unitCost: number(item.retail),
        currentPrice: number(item.showRetailPrice),
        mdPercentage: number(item.markdownPercent),
        mdPrice: number(item.markdownPrice),
        printCount: number(item.printCounts),
      },
    ],
  };
}

/**
 * The production record of a markdown. `withReference` adds the markdown server's reference, since that server gets its
 * report first.
 */
export function markdownRecord(orgId: number, item: MarkdownItem): ImsTaskRecord {
  const { retail, markdownPrice } = item;
  // Text such as "3" becomes the number 3, and the entry and its `extra` get the same value.
  const printCounts = Number(item.printCounts);
  const extra = { retail, markdownPrice, printCounts, mdReferenceId: NO_REFERENCE };
  const recordList = [{ ...item, printCounts, extra }];
  return envelope(ImsSurveyType.markdown, orgId, { action: 'finalize' as const, recordList });
}

/**
 * Copies the record, its list and each `extra`, so the record passed in keeps the reference it
 * had. An `extra` of { printCounts: 2, mdReferenceId: -1 } with reference 77 becomes {
 * printCounts: 2, mdReferenceId: 77 }.
 */
export function withReference(
  record: ImsTaskRecord,
  mdReferenceId: number | string,
): ImsTaskRecord {
  const recordList = (record.recordList as { extra: object }[] | undefined)?.map((item) => ({
    ...item,
    extra: { ...item.extra, mdReferenceId },
  }));
  return { ...record, recordList };
}
