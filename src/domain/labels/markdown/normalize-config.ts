/*
 * Brings a print configuration of any earlier shape to the current one, with positions in
 * centimeters and fonts in dots. The defaults are first put into the record's unit, then the
 * stored fields are merged over them, and then the result is converted as a whole. A record
 * without `printInformation` has its flat switches translated into the nested shape before the
 * merge. The conversions write into the merged object, whose positions are new objects, so the
 * record itself is not changed.
 */
import { clone } from '@app/common/records';
import { readNumber } from '../numbers';
import { SYMBOLOGIES } from './barcode-layout';
import {
  cmToDots,
  defaultPrintConfig,
  DOTS_PER_CM,
  dotsToCm,
  type MarkdownPrintConfig,
  type PrintBarcode,
  type PrintInformation,
  type PrintPoint,
  type PrintTextPosition,
  type PrintTextWrap,
  type PrintTitledBlock,
  TITLED_BLOCKS,
} from './print-config';

/**
 * Makes fields optional at every depth. It checks nothing at run time, so values are still tested
 * with `typeof` or `readNumber` below.
 */
type Stored<T> = {
  [Field in keyof T]?: T[Field] extends object | undefined ? Stored<T[Field]> : T[Field];
};

/** Older records have one position and one line of text for all barcode kinds. */
type StoredBarcode = Stored<
  PrintBarcode & PrintPoint & { showText: boolean; textPosition: PrintTextPosition }
>;

/** A font size up to this value must be in centimeters: no font is so small in dots. */
const MAX_FONT_CM = 5;

/**
 * Converts a stored or received record of any earlier format to the current one, with defaults for missing fields.
 * Unknown fields are kept.
 */
export function normalizePrintConfig(record: object): MarkdownPrintConfig {
  const defaults = defaultPrintConfig();
  const stored = record as Stored<MarkdownPrintConfig>;
  const isInCm = stored.printInformationPositionUnit === 'cm';
  // A nested layout without the "cm" mark counts as dots. A record with flat switches alone has no
  // positions, so the defaults stay in centimeters.
  const isInDots = !!stored.printInformation && !isInCm;
  const base = clone(defaults.printInformation);
  // The defaults fill the gaps of the record, so they must be in its unit before the conversion.
  if (isInDots) convertPositions(base, (cm) => Number(cm) * DOTS_PER_CM);
  const info = merged(base, stored.printInformation ?? migrateLegacyPrintInformation(record));
  // A stored x of 40 becomes 0.5, and a default of 0.56, raised to 44.8 before the merge, returns
  // to 0.56.
  if (isInDots) convertPositions(info, dotsToCm);
  // The sizes are judged after the merge, so one default such as 28 that filled a gap prevents the
  // conversion. The "dots" mark set below keeps a second pass from converting again.
  if (isInCm && stored.printInformationFontSizeUnit !== 'dots' && hasCentimeterFontSizes(info))
    convertFontSizesToDots(info);
  // The order matters: the record overrides the defaults, and the converted layout and its units
  // override the record.
  return {
    ...defaults,
    ...record,
    printInformationPositionUnit: 'cm',
    printInformationFontSizeUnit: 'dots',
    printInformation: info,
  };
}

/** The oldest records have only flat switches and titles. */
function migrateLegacyPrintInformation(record: object): Stored<PrintInformation> {
  // Gives an empty object for a missing value or one of the wrong type. A field set to undefined
  // would overwrite the default in the merge.
  const taken = (field: string, flatField: string, kind = 'boolean') => {
    const value = (record as Record<string, unknown>)[flatField];
    return typeof value === kind ? { [field]: value } : {};
  };
  return {
    itemName: taken('show', 'showItemName'),
    barcode: taken('show', 'showDataBarBarcode'),
    ...byKey(TITLED_BLOCKS, (key) => {
      // For `youSave` the fields read are `showYouSave`, `showYouSaveTitle` and `youSaveTitle`.
      const flag = `show${key[0].toUpperCase()}${key.slice(1)}`;
      return {
        ...taken('show', flag),
        ...taken('showTitle', `${flag}Title`),
        ...taken('title', `${key}Title`, 'string'),
      };
    }),
  };
}

/**
 * Positions are merged measure by measure, because a plain spread would replace a whole position
 * and lose the defaults for what it lacks.
 */
function merged(base: PrintInformation, stored: Stored<PrintInformation>): PrintInformation {
  return {
    itemName: withoutOverflowMode({
      ...base.itemName,
      ...stored.itemName,
      position: mergedPosition(base.itemName.position, stored.itemName?.position),
    }),
    ...byKey(TITLED_BLOCKS, (key) => mergedTitledBlock(base[key], stored[key] ?? {})),
    barcode: mergedBarcode(base.barcode, stored.barcode ?? {}),
  };
}

function mergedTitledBlock(
  base: PrintTitledBlock,
  { titleWrap, ...stored }: Stored<PrintTitledBlock>,
): PrintTitledBlock {
  // Stays undefined if neither side has a wrap, and the title is then printed on one line.
  const wrap = (base.titleWrap ?? titleWrap) && { ...base.titleWrap, ...titleWrap };
  return {
    ...base,
    ...stored,
    titlePosition: mergedPosition(base.titlePosition, stored.titlePosition),
    valuePosition: mergedPosition(base.valuePosition, stored.valuePosition),
    ...(wrap && { titleWrap: withoutOverflowMode(wrap as PrintTextWrap) }),
  };
}

function mergedBarcode(base: PrintBarcode, stored: StoredBarcode): PrintBarcode {
  const x = readNumber(stored.x);
  const y = readNumber(stored.y);
  // Usable only as a pair: an x without a y is ignored.
  const single = x === undefined || y === undefined ? undefined : { x, y };
  // Takes the first real boolean, so a stored false wins over a default of true.
  const flag = (...values: unknown[]) =>
    values.find((value) => typeof value === 'boolean') === true;
  return {
    show: flag(stored.show, base.show),
    position: byKey(SYMBOLOGIES, (kind) => {
      // A position stored for the kind replaces the single one entirely, and what it lacks comes
      // from the default.
      const { x, y } = mergedPosition(base.position[kind], stored.position?.[kind] ?? single);
      return { x, y };
    }),
    code128: { ...base.code128, ...stored.code128 },
    qr: { ...base.qr, ...stored.qr },
    pdf417: { ...base.pdf417, ...stored.pdf417 },
    text: byKey(SYMBOLOGIES, (kind) => {
      const line = base.text[kind];
      const storedLine = stored.text?.[kind];
      return {
        ...line,
        ...storedLine,
        show: flag(storedLine?.show, stored.showText, line.show),
        position: mergedPosition(line.position, storedLine?.position ?? stored.textPosition),
      };
    }),
  };
}

/** The stored position over the default one. A stored measure that is not a number is ignored. */
function mergedPosition<P extends PrintPoint>(base: P, stored?: Stored<PrintTextPosition>): P {
  // `separateFontDimensions` is a switch and would fail the number test.
  const usable = Object.entries(stored ?? {}).filter(
    ([field, value]) => field === 'separateFontDimensions' || readNumber(value) !== undefined,
  );
  return { ...base, ...Object.fromEntries(usable) };
}

function withoutOverflowMode<W extends PrintTextWrap>(wrap: W): W {
  const copy: W & { overflowMode?: unknown } = { ...wrap };
  delete copy.overflowMode;
  return copy;
}

/**
 * Returns the position objects themselves, not copies, because the converters write through them.
 */
function textPositions(info: PrintInformation): PrintTextPosition[] {
  return [
    info.itemName.position,
    ...TITLED_BLOCKS.flatMap((key) => [info[key].titlePosition, info[key].valuePosition]),
    ...SYMBOLOGIES.map((kind) => info.barcode.text[kind].position),
  ];
}

/**
 * Changes the points in place. No two kinds may share a position object, or it would be converted
 * twice.
 */
function convertPositions(info: PrintInformation, convert: (value: unknown) => number): void {
  for (const point of [...textPositions(info), ...Object.values(info.barcode.position)])
    Object.assign(point, { x: convert(point.x), y: convert(point.y) });
}

function hasCentimeterFontSizes(info: PrintInformation): boolean {
  // A font width counts only if it is in use. Sizes that are zero or unreadable are left out.
  const sizes = textPositions(info)
    .flatMap((text) => [text.fontSize, text.separateFontDimensions && text.fontWidth])
    .map((size) => readNumber(size) ?? 0)
    .filter((size) => size > 0);
  // `every` is true for an empty list, hence the check of the length.
  return sizes.length > 0 && sizes.every((size) => size <= MAX_FONT_CM);
}

function convertFontSizesToDots(info: PrintInformation): void {
  for (const text of textPositions(info)) {
    // 0.25 cm becomes 20 dots; a size that rounds to 0 is raised to 1.
    text.fontSize = Math.max(1, cmToDots(text.fontSize));
    if (text.fontWidth !== undefined) text.fontWidth = Math.max(1, cmToDots(text.fontWidth));
  }
}

function byKey<K extends string, V>(keys: readonly K[], valueOf: (key: K) => V): Record<K, V> {
  return Object.fromEntries(keys.map((key) => [key, valueOf(key)])) as Record<K, V>;
}
