/*
 * Builds and checks the data of two grind requests: one for primals, the source cuts, and one for
 * a product that a customer bought. A primal starts in `manualPrimal` or `scannedPrimal`; a typed
 * GTIN is completed by `foundPrimal`, and later input goes through `withPrimalValue`. The
 * `ifModify` flags set along the way decide both what `primalForm` lets the user edit and what
 * `primalProblems` checks. Finally `primalEnvelope` or `customerEnvelope` wraps the data for
 * sending. Functions here return new objects and leave the given items unchanged.
 */
import { formatIonDateString, parseIonDateTime } from '@app/common/dates/control-texts';
import {
  formatDate,
  formatDateWithFormat,
  getCurrentDateFormatString,
} from '@app/common/dates/display';
import { text } from '@app/common/text';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import {
  CASE_FIELDS,
  type CaseField,
  type CaseForm,
  finishedText,
  GTIN_LENGTH,
} from '../case-labels/case-fields';
import { hasSerialNumber } from '../case-labels/case-identity';
import { gs1Value, type ImsGs1ItemInfo, labelWeight } from '../case-labels/label-data';
import { formatLabelDate, SERVER_DAY } from '../case-labels/pack-date';
import { envelope, ImsSurveyType } from '../envelope';
import type { ImsUpcInfo, Quantity } from '../item';
import type { Fact } from '../summary';
import type { GrindDateTime } from './grind-time';
import { sumWeights } from './log';

/** What the start page fixes for both kinds of request. */
export interface GrindRequestBaseInfo {
  storeSelected: number;
  storeSelectedName: string;
  /** The time in the user's format. */
  primalRequestDateTime: string;
  /**
   * Its `date` becomes the cut date of a primal request; its `time` is what `requestTimeText`
   * writes out.
   */
  dateTime: GrindDateTime;
}

/** The ground product that a customer bought. */
export interface GrindCustomerItem {
  orgId: number;
  upc: string;
  format: string;
  itemId: number;
  itemName: string;
  weight: Quantity;
  timestamp: number;
  sellDate: string;
}

/** A case that was ground for that product on its day of sale. */
export interface GrindPrimalRecord {
  primalItemName: string;
  gtin: string;
  est: string;
  serial: string;
  packDate: string | number;
}

export interface GrindCustomerRequestData {
  primalList: GrindPrimalRecord[];
  item: GrindCustomerItem | null;
  timestamp: number;
}

/** A source cut of a primal request. */
export interface GrindPrimalItem {
  gtin: string;
  itemName: string;
  serialNo: string;
  /**
   * Null until a scan or a lookup of the typed GTIN has found the product.
   */
  itemId: number | null;
  /**
   * The scanned text, or the typed GTIN after a lookup. `isListed` needs it to judge the serial
   * number.
   */
  text: string | null;
  est: string;
  /**
   * In the day format of the server; the picker's own text is kept in `iocSelectedDate`.
   */
  packDate: string;
  weight: Quantity;
  format: string | null;
  timestamp: number;
  /**
   * A true `ifModify` flag means that neither label nor lookup has settled the field, so the user
   * may edit it and it is checked. `ifModifyWeight` stays true in every item built here.
   */
  ifModifyGtin: boolean;
  ifModifyItemName: boolean;
  ifModifyEst: boolean;
  ifModifySerialNo: boolean;
  ifModifyPackDate: boolean;
  ifModifyWeight: boolean;
  /**
   * Stays true after a lookup, so a primal still waiting for its GTIN is recognised by this
   * together with `ifModifyGtin`.
   */
  isManually: boolean;
  /** The date-picker text of a pack date that was picked. */
  iocSelectedDate: string | null;
  gtinError: boolean;
}

/**
 * Translates the field names of case labels into the property, flag and label of a primal, so that
 * form, input and checks can share one loop. A new case field needs a row here.
 */
const FIELDS = {
  gtin: { key: 'gtin', flag: 'ifModifyGtin', label: 'ImsTask.Grind.Request.Primal.gtin.label' },
  lot: {
    key: 'serialNo',
    flag: 'ifModifySerialNo',
    label: 'ImsTask.Grind.Request.Primal.lot.label',
  },
  establishmentNumber: {
    key: 'est',
    flag: 'ifModifyEst',
    label: 'ImsTask.Grind.Request.Primal.est.label',
  },
  prodName: { key: 'itemName', flag: 'ifModifyItemName', label: 'ImsTask.Case.ProductName' },
  date: {
    key: 'packDate',
    flag: 'ifModifyPackDate',
    label: 'ImsTask.Grind.Request.Primal.packDate.label',
  },
  weight: {
    key: 'weight',
    flag: 'ifModifyWeight',
    label: 'ImsTask.Grind.Request.Primal.weight.label',
  },
} as const;

/**
 * The order here is the order of the messages. A row without a test only asks for a text that is
 * not empty. The weight test turns down 0 as well as text that is no number.
 */
const CHECKS: [CaseField, message: string, passes?: (value: string) => boolean][] = [
  ['gtin', 'ImsTask.Primal.Check.Gtin', isWholeGtin],
  ['prodName', 'ImsTask.Primal.Check.ProductName'],
  ['lot', 'ImsTask.Primal.Check.Lot'],
  ['establishmentNumber', 'ImsTask.Primal.Check.Establishment'],
  ['date', 'ImsTask.Primal.Check.PackDate'],
  ['weight', 'ImsTask.Primal.Check.Weight', (value) => Number(value) > 0],
];

/** The time of a back-dated request is written the same in every language. */
export function requestTimeText({ time }: GrindDateTime): string {
  const moment = parseIonDateTime(time);
  // The pattern has no half of the day, so it is added by hand: hours 0 to 11 are am, noon is pm,
  // and 14:30 ends as "2:30 pm".
  return `${formatDate(moment)} ${formatDateWithFormat(moment, 'h:mm')} ${moment.getHours() < 12 ? 'am' : 'pm'}`;
}

export function serverDay(pickerText: string): string {
  return formatDateWithFormat(parseIonDateTime(pickerText), SERVER_DAY);
}

export function customerItem(
  orgId: number,
  { text: upc, format }: BarcodeEvent,
  { itemId, itemName, extra }: ImsUpcInfo,
): GrindCustomerItem {
  // A product without a weight gets 0, and the day of sale is the day of the scan by the device's
  // clock.
  return {
    orgId,
    upc,
    format,
    itemId,
    itemName,
    weight: extra?.weight || 0,
    timestamp: Date.now(),
    sellDate: getCurrentDateFormatString(SERVER_DAY),
  };
}

/**
 * Everything is open and the pack date starts as today. `scannedPrimal` also builds on this, so a
 * changed default reaches scanned items too.
 */
export function manualPrimal(): GrindPrimalItem {
  return {
    gtin: '',
    itemName: '',
    serialNo: '',
    itemId: null,
    text: null,
    est: '',
    packDate: getCurrentDateFormatString(SERVER_DAY),
    weight: 0,
    format: null,
    timestamp: Date.now(),
    ifModifyGtin: true,
    ifModifyItemName: true,
    ifModifyEst: true,
    ifModifySerialNo: true,
    ifModifyPackDate: true,
    ifModifyWeight: true,
    isManually: true,
    iocSelectedDate: null,
    gtinError: false,
  };
}

/** The primal of a scanned label; undefined if the label has no GTIN. */
export function scannedPrimal(
  code: BarcodeEvent,
  info: ImsGs1ItemInfo,
): GrindPrimalItem | undefined {
  const { itemId, extra } = info;
  if (!extra || !gs1Value(extra.gtin)) return undefined;
  // Missing values become empty texts here, which the flags below rely on. The names and the list
  // must stay in the same order.
  const [gtin, itemName, serialNo, est] = [
    extra.gtin,
    extra.prodName,
    extra.serial,
    extra.establishment,
  ].map(gs1Value);
  const blank = manualPrimal();
  // Without a readable date on the label, today's date from `blank` stands in and the field stays
  // open for correction.
  const labelDate = formatLabelDate(extra.prodDate);
  return {
    ...blank,
    gtin,
    itemName,
    serialNo,
    itemId,
    est,
    text: code.text,
    format: code.format,
    packDate: labelDate || blank.packDate,
    weight: labelWeight(info),
    ifModifyGtin: false,
    ifModifyItemName: !itemName,
    ifModifyEst: !est,
    ifModifySerialNo: !serialNo,
    ifModifyPackDate: !labelDate,
    isManually: false,
  };
}

/** The primal with the product of its typed GTIN. What is typed of the case already stays. */
export function foundPrimal(
  typed: GrindPrimalItem,
  format: string,
  info: ImsGs1ItemInfo,
): GrindPrimalItem {
  const itemName = gs1Value(info.extra?.prodName);
  // Lot, establishment and pack date are left as typed even if the lookup returns some, since a
  // GTIN stands for a product and not for one case. A typed weight such as 33.5 stays; an empty,
  // zero or unreadable one is replaced by that of the lookup.
  return {
    ...typed,
    itemName: itemName || typed.itemName,
    itemId: info.itemId,
    text: typed.gtin,
    weight: Number(typed.weight) ? typed.weight : labelWeight(info),
    format,
    ifModifyGtin: false,
    ifModifyItemName: !itemName,
  };
}

export function withPrimalValue(
  item: GrindPrimalItem,
  field: CaseField,
  value: string,
): GrindPrimalItem {
  // A date is stored twice, converted for the server and raw for the picker. Other values are
  // stored just as typed; `primalProblems` tidies a copy for its checks only.
  if (field === 'date') return { ...item, packDate: serverDay(value), iocSelectedDate: value };
  return { ...item, [FIELDS[field].key]: value };
}

export function primalForm(item: GrindPrimalItem): CaseForm {
  const fields = CASE_FIELDS.map((field) => {
    const { key, flag, label } = FIELDS[field];
    return [field, { label: text(label), value: String(item[key]), isEditable: item[flag] }];
  });
  return Object.fromEntries(fields) as CaseForm;
}

/** The list has this very case already, as far as its label identifies it. */
export function isListed(
  items: readonly GrindPrimalItem[],
  { gtin, serialNo, text: label }: GrindPrimalItem,
): boolean {
  const isSame = (item: GrindPrimalItem) => item.gtin === gtin && item.serialNo === serialNo;
  // Equal values prove nothing if the label gives no usable serial number, so such cases may be
  // listed more than once.
  return hasSerialNumber(label ?? '', serialNo) && items.some(isSame);
}

/** Whether the primal has any scanned or typed data. */
export function isBegun({ gtin, itemName, serialNo, est, weight }: GrindPrimalItem): boolean {
  // The pack date is left out because a blank primal already has one; counting it would make every
  // item look begun.
  return [gtin, itemName, serialNo, est].some(Boolean) || Number(weight) > 0;
}

/**
 * Compares the length only, without surrounding blanks; digits are not examined.
 */
export function isWholeGtin(gtin: string): boolean {
  return gtin.trim().length === GTIN_LENGTH;
}

/** One message for each editable field that is missing or invalid. */
export function primalProblems(item: GrindPrimalItem, position: number): string[] {
  return CHECKS.filter(([field, , passes = Boolean]) => {
    const { key, flag } = FIELDS[field];
    // Closed fields are skipped even when empty, as the user could not correct them. `position`
    // counts from zero, the number in the message from one.
    return item[flag] && !passes(finishedText(field, String(item[key])));
  }).map(([, message]) => text(message, { number: position + 1 }));
}

/**
 * The index of the item to select after a deletion: the nearest one that still needs a GTIN, searching downward first.
 */
export function nearestOpenGtin(items: readonly GrindPrimalItem[], position: number): number {
  // After a deletion, `position` holds the item that moved up. With five items left and position
  // 2, the search order is 2, 3, 4, 1, 0. `slice` makes copies, so `reverse` does not disturb the
  // list.
  const nearest = [...items.slice(position), ...items.slice(0, position).reverse()].find(
    (item) => item.isManually && item.ifModifyGtin,
  );
  // Gives -1 if no item is waiting for a GTIN.
  return nearest ? items.indexOf(nearest) : -1;
}

export function primalEnvelope(
  { storeSelected, dateTime }: GrindRequestBaseInfo,
  items: readonly GrindPrimalItem[],
) {
  // Each record carries the fields of its item twice, directly and again under `extra`.
  return envelope(ImsSurveyType.grindRequestPrimal, storeSelected, {
    extra: { cutDate: formatIonDateString(dateTime.date) },
    recordList: items.map((item) => ({ ...item, extra: item })),
  });
}

export function customerEnvelope(
  { storeSelected }: GrindRequestBaseInfo,
  extra: GrindCustomerRequestData,
) {
  return envelope(ImsSurveyType.grindCustomerRequest, storeSelected, { extra });
}

/**
 * The sum is rounded to two decimals: 10.333 and 5.111 give "15.44lbs".
 */
export function requestTotals(items: readonly { weight: Quantity }[]): [Fact, Fact] {
  return [
    ['ImsTask.label.Total.Items', items.length],
    [
      'ImsTask.Grind.Request.Primal.weight.label',
      `${sumWeights(items.map(({ weight }) => weight))}lbs`,
    ],
  ];
}
