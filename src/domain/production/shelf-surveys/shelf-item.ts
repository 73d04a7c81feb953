import { formatIonDate, formatIonDateTime, parseIonDate } from '@app/common/dates/control-texts';
import { formatDateWithFormat } from '@app/common/dates/display';
import { parseDateWithFormat } from '@app/common/dates/reading';
import { isNullOrEmpty } from '@app/common/records';
import { SERVER_DAY } from '../case-labels/pack-date';
import type { ImsUpcInfo } from '../item';

/** The fields that the user fills in, in the order in which Enter moves through them. */
export const SHELF_FIELDS = [
  'aisle',
  'side',
  'shelf',
  'position',
  'section',
  'restockingLimit',
  'facings',
  'depth',
  'height',
] as const;
export type ShelfField = (typeof SHELF_FIELDS)[number];

const FACTORS: readonly ShelfField[] = ['facings', 'depth', 'height'];
/** The capacity if facings, depth and height are all missing. */
export const NO_CAPACITY = -1;

type ShelfValues = Partial<Record<ShelfField | 'shelfCapacity', string | number | null>>;

/** The source of the location data, which the server gets back unchanged. */
interface LocationSource {
  sourceType?: unknown;
  sourcePlanogramId?: unknown;
  planogramId?: unknown;
  tag?: unknown;
  sourceEffStartCalId?: unknown;
}

export interface ImsShelfLocation extends ShelfValues, LocationSource {
  shelfLocationId?: number;
  /** "MM/DD/YYYY HH:mm:ss". */
  effStartDate?: string | null;
  effEndDate?: string | null;
}

/** The item of a UPC lookup for a survey. */
export interface ShelfUpcInfo extends Omit<ImsUpcInfo, 'extra' | 'shelfCapacity'> {
  extra?: object | null;
  shelfLocation?: ImsShelfLocation | null;
  isEditShelfLocation?: boolean;
}

/** One surveyed item. Its `extra` is that of its lookup, except in an envelope. */
export interface ShelfLocationItem extends ShelfUpcInfo, ShelfValues, LocationSource {
  /** The time of the lookup, which identifies the item in the pending list and among the saved ones. */
  timestamp: number;
  userName?: string | null;
  /** The name of the store. */
  deptName?: string;
  startTime: string;
  pauseTime?: string;
  locationId?: number;
  /** "MM/DD/YYYY". */
  startDate: string;
  endDate: string;
  /** The same days as texts of the date fields. */
  sourceStartDate: string;
  sourceEndDate: string;
}

type Survey = Pick<ShelfLocationItem, 'upc' | 'timestamp' | 'userName' | 'deptName'>;

export function surveyedItem(info: ShelfUpcInfo, survey: Survey): ShelfLocationItem {
  const location = info.shelfLocation;
  const [startDate, sourceStartDate] = effectiveDay(location?.effStartDate);
  const [endDate, sourceEndDate] = effectiveDay(location?.effEndDate);
  return {
    ...info,
    ...survey,
    ...(location && fromLocation(location)),
    startDate,
    endDate,
    sourceStartDate,
    sourceEndDate,
    startTime: surveyTime(new Date()),
  };
}

function fromLocation(location: ImsShelfLocation): Partial<ShelfLocationItem> {
  const { sourceType, sourcePlanogramId, planogramId, tag, sourceEffStartCalId } = location;
  const values = [...SHELF_FIELDS, 'shelfCapacity' as const].map((field) => [
    field,
    location[field] || '',
  ]);
  return {
    sourceType,
    sourcePlanogramId,
    planogramId,
    tag,
    sourceEffStartCalId,
    ...Object.fromEntries(values),
    locationId: location.shelfLocationId,
  };
}

/**
 * The day from the server, or today if there is none. An unreadable day stays empty, and its date field opens on today.
 */
function effectiveDay(given?: string | null): [day: string, fieldText: string] {
  const date = given ? parseDateWithFormat(given, 'MM/DD/YYYY HH:mm:ss') : new Date();
  return [
    formatDateWithFormat(date, SERVER_DAY),
    formatIonDate(date) || formatIonDateTime(new Date()),
  ];
}

/** "12/19/2026 03:05PM" in every language: other devices read it back. */
export function surveyTime(date: Date): string {
  return formatDateWithFormat(date, `${SERVER_DAY} hh:mm`) + (date.getHours() < 12 ? 'AM' : 'PM');
}

export function isReadOnly({ shelfLocation, isEditShelfLocation }: ShelfUpcInfo): boolean {
  return !!shelfLocation && isEditShelfLocation === false;
}

/**
 * The item with a changed field. The server's capacity is kept until the user edits facings, depth or height; then it
 * is the product of those that are filled in.
 */
export function withShelfValue(
  item: ShelfLocationItem,
  field: ShelfField,
  value: ShelfValues[ShelfField],
): ShelfLocationItem {
  const changed = { ...item, [field]: value };
  if (!FACTORS.includes(field)) return changed;
  const filled = FACTORS.map((factor) => changed[factor]).filter(
    (factor) => !isNullOrEmpty(factor),
  );
  const product = filled.reduce<number>((result, factor) => result * Number(factor), 1);
  return {
    ...changed,
    shelfCapacity: filled.length && Number.isFinite(product) ? product : NO_CAPACITY,
  };
}

export function withStartDate(item: ShelfLocationItem, sourceStartDate: string): ShelfLocationItem {
  return { ...item, sourceStartDate, startDate: dayOf(sourceStartDate) };
}

export function withEndDate(item: ShelfLocationItem, sourceEndDate: string): ShelfLocationItem {
  return { ...item, sourceEndDate, endDate: dayOf(sourceEndDate) };
}

function dayOf(fieldText: string): string {
  return formatDateWithFormat(parseIonDate(fieldText), SERVER_DAY);
}
