import { readNumber, type Typed } from '../numbers';
import { PrintOrientation } from '../zpl';
import type { Symbology } from './barcode-layout';

/** A printer of 203 dpi. */
export const DOTS_PER_CM = 80;

/** The distances from the top left corner, in centimeters. */
export interface PrintPoint {
  x: Typed;
  y: Typed;
}

/** Font sizes are in dots. */
export interface PrintTextPosition extends PrintPoint {
  fontSize: Typed;
  separateFontDimensions?: boolean;
  /** Ignored unless `separateFontDimensions` is set. */
  fontWidth?: Typed;
}

export interface PrintTextWrap {
  /** The width in centimeters. */
  maxWidth: Typed;
  maxLines: Typed;
  /** "L", "C" or "R". */
  alignment: string;
  minFontSize: Typed;
}

interface PrintItemName extends PrintTextWrap {
  show: boolean;
  position: PrintTextPosition;
}

export interface PrintTitledBlock {
  show: boolean;
  showTitle: boolean;
  title: string;
  titlePosition: PrintTextPosition;
  valuePosition: PrintTextPosition;
  /** Without it the title is printed on one line. */
  titleWrap?: PrintTextWrap;
}

export interface PrintBarcode {
  show: boolean;
  position: Record<Symbology, PrintPoint>;
  code128: { height: Typed };
  qr: { magnification: Typed };
  pdf417: { rowHeight: Typed; securityLevel: Typed };
  /** The barcode's data as a line of text. */
  text: Record<Symbology, { show: boolean; position: PrintTextPosition }>;
}

/** In the order in which they are printed and edited. */
export const TITLED_BLOCKS = [
  'originalPrice',
  'reducedPrice',
  'youSave',
  'regularPricePerPound',
  'reducedPricePerPound',
] as const;
export type TitledBlockKey = (typeof TITLED_BLOCKS)[number];

export interface PrintInformation extends Record<TitledBlockKey, PrintTitledBlock> {
  itemName: PrintItemName;
  barcode: PrintBarcode;
}

/** Width and height in centimeters. */
const LABEL_SIZE = { labelWidth: 5, labelHeight: 5.3 };

/** Positions and sizes of the legacy layout: `…Top` of an area or text in centimeters, all others in dots. */
const LEGACY_OFFSETS = {
  printAreaTop: 1.5,
  printValueAreaTop: 2.1,
  barcodeAreaTop: 3,
  barcodeTextTop: 4.5,
  originalPriceLabelLeft: 60,
  markdownPriceLabelLeft: 220,
  // The misspelt name is that of stored records.
  originalPriceValuelLeft: 70,
  markdownPriceValueLeft: 230,
  priceValueLabelSize: 20,
  priceValueFontSize: 36,
  barcodeNarrowBarWidth: 1,
  barcodeLeft: 45,
  barcodeTextLeft: 115,
  barcodeHeight: 100,
  barcodeTextFontSize: 16,
  barcodeTextTopMargin: 10,
  barcodeWNRatio: 1,
};

type Measures = Record<keyof typeof LABEL_SIZE | keyof typeof LEGACY_OFFSETS, Typed>;

/** The layout of markdown labels. Each device has one. */
export interface MarkdownPrintConfig extends Measures {
  printOrientation: PrintOrientation;
  printInformationPositionUnit: string;
  printInformationFontSizeUnit: string;
  /** The configurable layout. */
  printInformation: PrintInformation;
  barcodeFontType: string;
}

export function defaultPrintConfig(): MarkdownPrintConfig {
  return {
    ...LABEL_SIZE,
    ...LEGACY_OFFSETS,
    barcodeFontType: '0',
    printOrientation: PrintOrientation.Normal,
    printInformationPositionUnit: 'cm',
    printInformationFontSizeUnit: 'dots',
    printInformation: defaultPrintInformation(),
  };
}

function defaultPrintInformation(): PrintInformation {
  const at = (x: number, y: number, fontSize: number) => ({ x, y, fontSize });
  const block = (
    title: string,
    titlePosition: PrintTextPosition,
    valuePosition: PrintTextPosition,
  ) => ({ show: false, showTitle: true, title, titlePosition, valuePosition });
  return {
    itemName: {
      show: false,
      position: at(0.5, 0.44, 28),
      maxWidth: 4,
      maxLines: 3,
      alignment: 'C',
      minFontSize: 24,
    },
    originalPrice: {
      ...block('Original Price', at(0.75, 1.75, 20), at(0.88, 2.1, 36)),
      show: true,
    },
    reducedPrice: { ...block('Reduced Price', at(2.75, 1.75, 20), at(2.88, 2.1, 36)), show: true },
    youSave: {
      ...block('YOU SAVE', at(0.63, 2.19, 22), at(3.13, 2.19, 24)),
      titleWrap: { maxWidth: 2.2, maxLines: 2, alignment: 'L', minFontSize: 18 },
    },
    regularPricePerPound: block('Regular Price Per Pound', at(0.63, 2.81, 16), at(0.63, 3.13, 28)),
    reducedPricePerPound: block('Reduced Price Per Pound', at(2.75, 2.81, 16), at(2.75, 3.13, 28)),
    barcode: {
      show: true,
      position: { Code128: { x: 0.56, y: 3 }, QR: { x: 1.63, y: 2.75 }, PDF417: { x: 0.88, y: 3 } },
      code128: { height: 100 },
      qr: { magnification: 4 },
      pdf417: { rowHeight: 3, securityLevel: 5 },
      text: {
        Code128: { show: true, position: at(1.44, 4.5, 16) },
        QR: { show: false, position: at(0.88, 5.1, 16) },
        PDF417: { show: false, position: at(0.88, 5.1, 16) },
      },
    },
  };
}

/** Converts centimeters to dots. Anything but a number counts as 0. */
export function cmToDots(value: unknown): number {
  return Math.round((readNumber(value) ?? 0) * DOTS_PER_CM);
}

/** Keeps four decimals, which is enough to get the same number of dots back. */
export function dotsToCm(value: unknown): number {
  return Number(((readNumber(value) ?? 0) / DOTS_PER_CM).toFixed(4));
}

/** The width or height in centimeters, or the default if the configured one is unusable. */
export function labelSize(config: MarkdownPrintConfig, side: keyof typeof LABEL_SIZE): number {
  const size = readNumber(config[side]) ?? 0;
  return size > 0 ? size : LABEL_SIZE[side];
}
