import { formatIonDateString } from '@app/common/dates/control-texts';
import { text } from '@app/common/text';
import {
  CASE_FIELDS,
  type CaseField,
  type CaseForm,
  finishedText,
  GTIN_LENGTH,
} from '../case-labels/case-fields';
import { type Gs1Extra, gs1Value, ITF } from '../case-labels/label-data';
import { formatLabelDate } from '../case-labels/pack-date';
import type { GrindDateTime, GrindTime } from './grind-time';

interface LabelField {
  value?: string | number | null;
  attributeId?: number;
  /** Whether the user has changed the label's value. */
  edited: boolean;
}

/** One field of the form's layout, which the server sends. */
export interface GrindLogAttribute {
  row: number;
  column: number;
  name: string;
  attributeId: number;
}

export const GrindDataAction = { CREATE: 0, EDIT: 1 } as const;

/** One ground case. */
export interface GrindLogEntry extends Record<CaseField, LabelField> {
  weight: LabelField & { unit: string; unitName: string };
  itemId: number | string;
  text: string;
  format: string;
  /** The id of the case within its grind, also on the server. */
  timestamp: number;
  manual: boolean;
  /** 0 for a deleted case. */
  status: 0 | 1;
  ifModifyGtin: boolean;
  ifModifyEstablishmentNumber: boolean;
  ifModifyLot: boolean;
  ifModifyProductName: boolean;
  ifModifyProductDate: boolean;
  /** The time of saving, or the earlier time set with Catch Up. */
  saveTime: number | '';
  /** The actual time of saving. */
  grindLogTime?: number | '';
  dataAction: 0 | 1;
  snCount?: number;
  noSaveManufacturer: boolean;
  grindTimeObj?: GrindDateTime;
  firstPageDate: string;
  ifActivateCatch: boolean;
  ssid: string | null;
}

/** The data that a new case gets from its grind. */
export interface EntryContext {
  layout: readonly GrindLogAttribute[];
  time: GrindTime;
  timestamp: number;
  ssid: string | null;
}

export interface ReadLabel {
  text: string;
  format: string;
  itemId: number | string;
  extra: Gs1Extra;
}

export const WEIGHT_UNIT = { unit: 'lb', unitName: 'LB' };
const HEAVIEST_CASE = 99;

const FIELDS = {
  gtin: {
    row: 0,
    column: 0,
    flag: 'ifModifyGtin',
    label: 'ImsTask.Grind.Request.Primal.gtin.label',
  },
  lot: { row: 1, column: 0, flag: 'ifModifyLot', label: 'ImsTask.Case.Serial' },
  establishmentNumber: {
    row: 1,
    column: 1,
    flag: 'ifModifyEstablishmentNumber',
    label: 'ImsTask.Grind.Request.Primal.est.label',
  },
  prodName: { row: 2, column: 0, flag: 'ifModifyProductName', label: 'ImsTask.Case.ProductName' },
  date: {
    row: 3,
    column: 0,
    flag: 'ifModifyProductDate',
    label: 'ImsTask.Grind.Request.Primal.packDate.label',
  },
  weight: {
    row: 3,
    column: 1,
    flag: undefined,
    label: 'ImsTask.Grind.Request.Primal.weight.label',
  },
} as const;

export function entryFromLabel(
  { text, format, itemId, extra }: ReadLabel,
  context: EntryContext,
): GrindLogEntry {
  const { layout, time, timestamp, ssid } = context;
  const field = (name: CaseField, value: LabelField['value'], edited = false): LabelField => ({
    value: gs1Value(value) ? value : '',
    attributeId: attributeOf(layout, name)?.attributeId,
    edited,
  });
  const labelDate = formatLabelDate(extra.prodDate);
  return {
    gtin: field('gtin', extra.gtin),
    lot: field('lot', extra.serial),
    itemId,
    text,
    establishmentNumber: field('establishmentNumber', extra.establishment),
    prodName: field('prodName', extra.prodName),
    date: field('date', labelDate || formatIonDateString(time.dateTime.date), !labelDate),
    weight: { ...field('weight', extra.weight), ...WEIGHT_UNIT },
    format,
    timestamp,
    manual: false,
    status: 1,
    ifModifyGtin: !gs1Value(extra.gtin),
    ifModifyEstablishmentNumber: !gs1Value(extra.establishment),
    ifModifyLot: !gs1Value(extra.serial),
    ifModifyProductName: !gs1Value(extra.prodName),
    ifModifyProductDate: !labelDate,
    saveTime: '',
    grindLogTime: '',
    dataAction: GrindDataAction.CREATE,
    snCount: extra.ManufacturerSNCount,
    noSaveManufacturer: extra.noSaveManufacturer === true,
    grindTimeObj: time.dateTime,
    firstPageDate: time.firstPageDate,
    ifActivateCatch: time.ifActivateCatch,
    ssid,
  };
}

export function manualEntry(context: EntryContext): GrindLogEntry {
  const blank = {
    ...entryFromLabel({ text: '', format: '', itemId: '', extra: {} }, context),
    manual: true,
  };
  for (const field of CASE_FIELDS) blank[field].edited = true;
  return blank;
}

/** `shown` is the case as the form first had it: a scanner may type over a field, which then gets its value back. */
export function withValue(
  entry: GrindLogEntry,
  field: CaseField,
  value: string,
  shown = entry,
): GrindLogEntry {
  const isAsShown = value === gs1Value(shown[field].value);
  return { ...entry, [field]: isAsShown ? shown[field] : { ...entry[field], value, edited: true } };
}

/** The case of a further label. What the labels lack stays as the user has typed it into `open`. */
export function withTypedOf(open: GrindLogEntry, entry: GrindLogEntry): GrindLogEntry {
  const typed = CASE_FIELDS.filter((field) => {
    const { flag } = FIELDS[field];
    return (!flag || entry[flag]) && open[field].edited && gs1Value(open[field].value);
  });
  return { ...entry, ...Object.fromEntries(typed.map((field) => [field, open[field]])) };
}

/**
 * Cleans the typed texts. This is needed before saving, since a scan saves the case while the cursor is still in a
 * field.
 */
export function finished(entry: GrindLogEntry): GrindLogEntry {
  const typed = (['establishmentNumber', 'prodName'] as const).filter(
    (field) => entry[field].edited,
  );
  return typed.reduce(
    (result, field) => ({
      ...result,
      [field]: { ...result[field], value: finishedText(field, gs1Value(result[field].value)) },
    }),
    entry,
  );
}

export function hasSameValues(one: GrindLogEntry, other: GrindLogEntry): boolean {
  return CASE_FIELDS.every((field) => gs1Value(one[field].value) === gs1Value(other[field].value));
}

export function entryForm(entry: GrindLogEntry, layout: readonly GrindLogAttribute[]): CaseForm {
  const fields = CASE_FIELDS.map((field) => {
    const { flag } = FIELDS[field];
    const label =
      field === 'gtin' && entry.format === ITF
        ? text('ImsTask.Label.ItemCode')
        : nameOf(layout, field);
    return [
      field,
      { label, value: String(entry[field].value ?? ''), isEditable: !flag || entry[flag] },
    ];
  });
  return Object.fromEntries(fields) as CaseForm;
}

/** The names of the missing or invalid fields. */
export function entryProblems(
  entry: GrindLogEntry,
  layout: readonly GrindLogAttribute[],
): string[] {
  const value = (field: CaseField) => gs1Value(entry[field].value);
  const missing = (field: CaseField, name = nameOf(layout, field)) => !value(field) && name;
  const weight = Number(value('weight'));
  return [
    missing('gtin') || (value('gtin').length < GTIN_LENGTH && text('ImsTask.Case.Check.Gtin')),
    missing('lot'),
    missing('establishmentNumber', text('ImsTask.Case.Check.Establishment')),
    missing('prodName'),
    missing('date'),
    !(weight > 0) && text('ImsTask.Case.Check.Weight'),
    weight > HEAVIEST_CASE && text('ImsTask.Case.Check.MaxWeight'),
  ].filter((problem) => problem !== false);
}

export function invalidText(problems: readonly string[]): string {
  return `${text('ImsTask.Case.Check.Invalid')} ${problems.map((problem) => ` ${problem} <br />`).join('')}`;
}

/** Whether the user has typed product data that the label lacks. The server can then save it for all stores. */
export function offersManufacturer(entry: GrindLogEntry): boolean {
  if (entry.manual || entry.noSaveManufacturer) return false;
  return (
    entry.ifModifyProductName || (entry.ifModifyEstablishmentNumber && (entry.snCount ?? 0) > 0)
  );
}

function attributeOf(
  layout: readonly GrindLogAttribute[],
  field: CaseField,
): GrindLogAttribute | undefined {
  return layout.find(
    ({ row, column }) =>
      Number(row) === FIELDS[field].row && Number(column) === FIELDS[field].column,
  );
}

function nameOf(layout: readonly GrindLogAttribute[], field: CaseField): string {
  return attributeOf(layout, field)?.name || text(FIELDS[field].label);
}
