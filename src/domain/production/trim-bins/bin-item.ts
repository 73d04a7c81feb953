import { formatIonDateTime, parseIonDate } from '@app/common/dates/control-texts';
import { formatDateWithFormat } from '@app/common/dates/display';
import { text } from '@app/common/text';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { type CaseField, type CaseForm, finishedText } from '../case-labels/case-fields';
import { hasSerialNumber } from '../case-labels/case-identity';
import { type Gs1Extra, gs1Value, type ImsGs1ItemInfo, ITF } from '../case-labels/label-data';
import { formatLabelDate, SERVER_DAY } from '../case-labels/pack-date';

/** One case of a trim bin. The server gets every field. */
export interface TrimBinItem {
  /** The item code, for an ITF label. */
  gtin: string;
  itemName: string;
  lot: string;
  establishmentNumber: string;
  /** The pack date. */
  date: string;
  weight?: Gs1Extra['weight'];
  itemId: number | '';
  orgTypeId?: number;
  /** The last barcode that was scanned for the case. */
  text: string;
  format: string;
  /** The id of the case within its bin. */
  timestamp: number;
  ifManually: boolean;
  manual?: boolean;
  /** The date picker's text, where the label has no pack date. */
  iocSelectedDate: string | null;
  /** Whether the field can be edited because the label lacks it. */
  ifModifyGtin: boolean;
  ifModifyLot: boolean;
  ifModifyEstablishmentNumber: boolean;
  ifModifyItemName: boolean;
  ifModifyDate: boolean;
  gs1Extra?: Gs1Extra;
  legacyBarcodeResponse?: boolean;
}

/** A barcode with the reply to its lookup. */
export interface ReadLabel {
  code: BarcodeEvent;
  info: ImsGs1ItemInfo;
  isLegacy: boolean;
}

/** For each field of the form: the case's value, its edit flag, and its label. */
const FIELDS = {
  gtin: ['gtin', 'ifModifyGtin', 'manage.trim.bins.detail.bin.label'],
  lot: ['lot', 'ifModifyLot', 'manage.trim.bins.detail.lot.label'],
  establishmentNumber: [
    'establishmentNumber',
    'ifModifyEstablishmentNumber',
    'manage.trim.bins.detail.est.label',
  ],
  prodName: ['itemName', 'ifModifyItemName', 'manage.trim.bins.detail.prodctName.label'],
  date: ['date', 'ifModifyDate', 'manage.trim.bins.detail.packDate.label'],
} as const;

export function caseFromLabel(
  { code, info, isLegacy }: ReadLabel,
  extra: Gs1Extra,
  timestamp: number,
): TrimBinItem {
  return {
    ...labelFields(extra),
    text: code.text,
    format: code.format,
    itemId: info.itemId,
    orgTypeId: info.orgTypeId,
    timestamp,
    weight: extra.weight,
    ifManually: false,
    gs1Extra: extra,
    legacyBarcodeResponse: isLegacy,
  };
}

export function manualCase(timestamp: number): TrimBinItem {
  return {
    ...labelFields({}),
    text: '',
    format: '',
    itemId: '',
    iocSelectedDate: null,
    timestamp,
    manual: true,
    ifManually: true,
  };
}

function labelFields(extra: Gs1Extra) {
  const [gtin, lot, establishmentNumber, itemName, prodDate] = [
    extra.gtin,
    extra.serial,
    extra.establishment,
    extra.prodName,
    extra.prodDate,
  ].map(gs1Value);
  const today = new Date();
  return {
    gtin,
    lot,
    establishmentNumber,
    itemName,
    date: prodDate ? formatLabelDate(prodDate) : formatDateWithFormat(today, SERVER_DAY),
    iocSelectedDate: prodDate ? null : formatIonDateTime(today),
    ifModifyGtin: !gtin,
    ifModifyLot: !lot,
    ifModifyEstablishmentNumber: !establishmentNumber,
    ifModifyItemName: !itemName,
    ifModifyDate: !prodDate,
  };
}

export function caseForm(item: TrimBinItem): CaseForm {
  const fields = Object.entries(FIELDS).map(([field, [name, flag, label]]) => {
    const isItemCode = field === 'gtin' && item.format === ITF;
    return [
      field,
      {
        label: text(isItemCode ? 'ImsTask.Label.ItemCode' : label),
        value: item[name],
        isEditable: item[flag],
      },
    ];
  });
  return Object.fromEntries(fields) as CaseForm;
}

/** The case with a typed field. A date is given as text of the date picker. */
export function withTyped(item: TrimBinItem, field: CaseField, value: string): TrimBinItem {
  if (field === 'weight') return item;
  if (field !== 'date') return { ...item, [FIELDS[field][0]]: value };
  const day = parseIonDate(value);
  return {
    ...item,
    date: formatDateWithFormat(day, SERVER_DAY),
    iocSelectedDate: formatIonDateTime(day),
  };
}

/** The case of a further label. What the labels lack stays as the user has typed it into `open`. */
export function withTypedOf(open: TrimBinItem, item: TrimBinItem): TrimBinItem {
  const typed = Object.values(FIELDS).filter(([name, flag]) => item[flag] && open[name]);
  const { iocSelectedDate } = item.ifModifyDate ? open : item;
  return {
    ...item,
    ...Object.fromEntries(typed.map(([name]) => [name, open[name]])),
    iocSelectedDate,
  };
}

/** The listed entry of the same case, if the label identifies it. */
export function twinOf(
  items: readonly TrimBinItem[],
  { gtin, lot, text: label, timestamp }: TrimBinItem,
): TrimBinItem | undefined {
  if (!gtin || !hasSerialNumber(label, lot)) return undefined;
  return items.find(
    (item) => item.timestamp !== timestamp && item.gtin === gtin && item.lot === lot,
  );
}

/** Whether a manual case is still empty. */
export function isBlank(item: TrimBinItem): boolean {
  return item.ifManually && !(item.gtin || item.lot || item.establishmentNumber || item.itemName);
}

/**
 * The case with cleaned texts, ready for the list. This is needed since a scan adds the case while the cursor is still
 * in a field.
 */
export function normalized(item: TrimBinItem): TrimBinItem {
  const values = Object.entries(FIELDS).map(([field, [name, flag]]) => {
    const value = item[flag] ? finishedText(field as CaseField, item[name]) : item[name].trim();
    return [name, value.toLowerCase() === 'null' ? '' : value];
  });
  return { ...item, ...Object.fromEntries(values) };
}

const RULES: readonly [isBroken: (item: TrimBinItem) => boolean, message: string][] = [
  [({ format, gtin }) => format !== ITF && !/^\d{14}$/.test(gtin), 'manage.trim.bins.invalid.gtin'],
  [({ gtin }) => !gtin, 'manage.trim.bins.invalid.itemCode'],
  [({ lot }) => !lot, 'manage.trim.bins.invalid.lot'],
  [({ establishmentNumber }) => !establishmentNumber, 'manage.trim.bins.invalid.establishment'],
  [({ itemName }) => !itemName, 'manage.trim.bins.invalid.productName'],
  [({ date }) => !date, 'manage.trim.bins.invalid.packDate'],
];

/** The key of the first error in the case. */
export function caseProblem(item: TrimBinItem): string | undefined {
  const filed = normalized(item);
  return RULES.find(([isBroken]) => isBroken(filed))?.[1];
}

/** The message that says why the cases can't be submitted. */
export function binProblem(items: readonly TrimBinItem[]): string | undefined {
  if (!items.length) return text('manage.trim.bins.invalid.empty');
  const problems = items.map(caseProblem);
  const position = problems.findIndex(Boolean);
  const problem = problems[position];
  return (
    problem && `${text('manage.trim.bins.invalid.item', { number: position + 1 })} ${text(problem)}`
  );
}
