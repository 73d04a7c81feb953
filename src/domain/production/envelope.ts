/** The kinds of production records, by the codes that the server has for them. */
export const ImsSurveyType = {
  shrink: 0,
  production: 1,
  inventory: 2,
  cycleCounts: 3,
  shelfLocation: 4,
  yield: 10,
  grindLog: 11,
  conversion: 12,
  markdown: 13,
  trimBins: 14,
  grindTrimEntries: 15,
  grindTrimBin: 16,
  orderReview: 17,
  grindRequestPrimal: 18,
  grindCustomerRequest: 19,
  overPrintedLabels: 20,
  priceChange: 21,
} as const;
export type ImsSurveyType = (typeof ImsSurveyType)[keyof typeof ImsSurveyType];

/** Submitted records stay open on the server and come back as saved records; finalized ones are closed. */
export type ImsAction = 'submit' | 'finalize';

/** An entry of production, shrink, inventory or cycle counts. The other kinds send their own records whole. */
export interface ImsRecordItem {
  itemId: number;
  upc: string;
  qty?: number | string | null;
  timestamp?: number;
  reasonId: number | string | null;
  retail?: number | null;
  extra?: object | null;
}

/** The common format in which all kinds of records are sent. */
export interface ImsTaskRecord<Entry = object> {
  name: string;
  type: ImsSurveyType;
  orgId: number;
  action?: ImsAction;
  recordList?: Entry[];
  extra?: object | null;
}

const TITLES: Record<ImsSurveyType, string> = {
  // The server knows shrink under the title of production.
  0: 'Record Production Task',
  1: 'Record Production Task',
  2: 'Record On Hand Inventory Task',
  3: 'Perform Cycle Counts Task',
  4: 'Survey Shelf Location Task',
  10: 'Create Cutting Test Sample Task',
  11: 'Create Grind Log Task',
  12: 'Record Conversion Task',
  13: 'Record Markdown Task',
  14: 'Manage Trim Bins',
  15: 'Create Grind Log Task',
  16: 'Record Grind/Trim Bin',
  17: 'Order Review',
  18: 'Grind request Primal',
  19: 'Grind request customer request',
  20: 'Record Over printed Labels Task',
  21: 'Price Change Task',
};

/**
 * A timestamp that no record in the list has, since an equal one would replace that record. The clocks of devices
 * differ.
 */
export function nextTimestamp(
  records: readonly { timestamp: unknown }[],
  now = Date.now(),
): number {
  return Math.max(now, ...records.map(({ timestamp }) => Number(timestamp) + 1));
}

/** The `name` of an envelope, with the time of sending. */
export function recordName(title: string): string {
  return `${title}, Created on: ${new Date().toUTCString()}`;
}

/** Creates the envelope for a list of records. Call it just before sending, because it includes the current time. */
export function envelope<OrgId extends number | string, Fields extends object>(
  type: ImsSurveyType,
  orgId: OrgId,
  fields: Fields,
): Pick<ImsTaskRecord, 'name' | 'type'> & { orgId: OrgId } & Fields {
  return { name: recordName(TITLES[type]), type, orgId, ...fields };
}
