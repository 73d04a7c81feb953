/*
 * Writes the ZPL of one markdown label in either of two layouts. The configurable one reads
 * `printInformation`, where a block can be hidden, titled or wrapped, and computes the saving and
 * unit prices; the legacy one reads the flat measures of the same configuration and has a fixed
 * set of lines. Both begin with `opening`, end with ^XZ and write the barcode data through
 * `zplField`.
 */
import { readNumber } from '../numbers';
import { orientationCommand, zplCommand, zplField } from '../zpl';
import { type Symbology, symbologyTable } from './barcode-layout';
import { isSoldByWeight, type MarkdownItem } from './item';
import {
  cmToDots,
  labelSize,
  type MarkdownPrintConfig,
  type PrintBarcode,
  type PrintTitledBlock,
  TITLED_BLOCKS,
  type TitledBlockKey,
} from './print-config';
import {
  buildPositionedTextZpl,
  buildWrappedTextZpl,
  MAX_DOTS,
  origin,
  zplInteger,
} from './text-zpl';

/** The contents of one label. */
export interface MarkdownLabel {
  item: MarkdownItem;
  /**
   * Selects the barcode command, and in the configurable layout also which stored position and
   * text line apply.
   */
  symbology: Symbology;
  /** The data of the barcode. */
  data: string;
}

/**
 * In dots. The legacy layout takes its width from `barcodeNarrowBarWidth` instead.
 */
const CODE128_MODULE_WIDTH = 1;
/** Before the data of a QR code: the lowest error correction, automatic input mode. */
const QR_MODE = 'LA,';

export function generateConfigurableLabelZPL(
  config: MarkdownPrintConfig,
  label: MarkdownLabel,
): string {
  const info = config.printInformation;
  const { itemName } = info;
  const values = configuredPrintValues(label.item);
  return [
    ...opening(config),
    orientationCommand(config.printOrientation),
    ...(itemName.show
      ? [buildWrappedTextZpl(label.item.itemName, itemName.position, itemName)]
      : []),
    ...TITLED_BLOCKS.flatMap((key) => titledBlockLines(info[key], values[key])),
    ...barcodeLines(info.barcode, label),
    '^XZ',
  ].join('\n');
}

function configuredPrintValues(item: MarkdownItem): Record<TitledBlockKey, string> {
  const regular = readNumber(item.showRetailPrice) ?? 0;
  const reduced = readNumber(item.markdownPrice) ?? 0;
  // A `retail` of 0 counts as missing, hence `||` and not `??`.
  const unitRegular = readNumber(item.retail) || regular;
  const unit = isSoldByWeight(item) ? 'LB' : 'EA';
  // The share of the regular price that is still paid; the unit price is reduced by the same
  // share. Without a regular price it is 1, which avoids a division by zero and prints 0% saved. A
  // markdown price above the regular one gives more than 1: the saving stays at 0%, but the
  // reduced unit price goes up.
  const ratio = regular > 0 ? Math.max(0, reduced / regular) : 1;
  // Rounds off floating-point errors, which would turn an exact half into slightly less.
  const saved = Number(Math.max(0, 100 * (1 - ratio)).toFixed(6));
  // For 1.85 instead of 2.00 the saving comes out just below 7.5, is restored to 7.5 by `toFixed`,
  // and prints as 8%.
  return {
    originalPrice: formatPrintPrice(regular),
    reducedPrice: formatPrintPrice(reduced),
    youSave: `${Math.round(saved)}%`,
    regularPricePerPound: `${formatPrintPrice(unitRegular)}/${unit}`,
    reducedPricePerPound: `${formatPrintPrice(unitRegular * ratio)}/${unit}`,
  };
}

function formatPrintPrice(price: number): string {
  return `$${price.toFixed(2)}`;
}

/**
 * The value has a position of its own, so hiding the title does not move it.
 */
function titledBlockLines(block: PrintTitledBlock, value: string): string[] {
  if (!block.show) return [];
  const { title, titlePosition, titleWrap } = block;
  const valueLine = buildPositionedTextZpl(value, block.valuePosition);
  if (!block.showTitle) return [valueLine];
  return [
    titleWrap
      ? buildWrappedTextZpl(title, titlePosition, titleWrap)
      : buildPositionedTextZpl(title, titlePosition),
    valueLine,
  ];
}

/**
 * The barcode commands switch off the printer's own text line, so the data appears as text just
 * when `show` adds a separate field. Empty data drops both.
 */
function barcodeLines(barcode: PrintBarcode, label: MarkdownLabel): string[] {
  if (!barcode.show || !label.data) return [];
  const { show, position } = barcode.text[label.symbology];
  const graphic = buildConfigurableBarcodeZpl(barcode, label);
  return show ? [graphic, buildPositionedTextZpl(label.data, position)] : [graphic];
}

function buildConfigurableBarcodeZpl(
  { position, qr, pdf417, code128 }: PrintBarcode,
  { symbology, data }: MarkdownLabel,
): string {
  // The last argument of `zplInteger` replaces an unreadable value, and the two before it are the
  // limits: a magnification of "x" becomes 6, and a height beyond `MAX_DOTS` is cut to it.
  const at = origin(position[symbology]);
  if (symbology === 'QR')
    return zplField(`${at}^BQN,2,${zplInteger(qr.magnification, 1, 10, 6)}`, QR_MODE + data);
  if (symbology === 'PDF417') {
    const rowHeight = zplInteger(pdf417.rowHeight, 1, 30, 3);
    return zplField(
      `${at}^B7N,${rowHeight},${zplInteger(pdf417.securityLevel, 0, 8, 5)},,,N`,
      data,
    );
  }
  const height = zplInteger(code128.height, 1, MAX_DOTS, 100);
  return zplField(`${at}^BY${CODE128_MODULE_WIDTH},2,${height}^BCN,${height},N,N,N`, data);
}

/** For servers without the configurable layout. The printer skips the lines that begin with "!". */
export function generateLegacyLabelZPL(config: MarkdownPrintConfig, label: MarkdownLabel): string {
  const { showRetailPrice, markdownPrice } = label.item;
  // The tops are stored in centimeters and converted, while the lefts and font sizes are already
  // in dots. By default titles are at 1.5 * 80 + 20 = 140 and values at 2.1 * 80 = 168.
  const titleTop = cmToDots(config.printAreaTop) + 20;
  const valueTop = cmToDots(config.printValueAreaTop);
  // `zplCommand` is a template tag and receives the configured values apart from the fixed text. A
  // plain template string would let a caret in a stored value start a command.
  const text = (left: unknown, top: number, font: string, size: unknown) =>
    zplCommand`^FO${left}, ${top}^A${font},${size},${size}`;
  const price = (left: unknown) => text(left, valueTop, '0', config.priceValueFontSize);
  const { barcodeTextLeft, barcodeTextTop, barcodeFontType, barcodeTextFontSize } = config;
  return [
    ...opening(config),
    '^CF0,20',
    orientationCommand(config.printOrientation),
    '! ================= PRICE AREA =================',
    '! Position 1 - Original Price Label',
    zplField(text(config.originalPriceLabelLeft, titleTop, '0', 20), 'Original Price'),
    '! Position 2 - Original Price Value',
    zplField(price(config.originalPriceValuelLeft), `$${showRetailPrice}`),
    '',
    '! Position 3 - Markdown Price Label',
    zplField(text(config.markdownPriceLabelLeft, titleTop, '0', 20), 'Markdown Price'),
    '! Position 4 - Markdown Price Value',
    `${zplField(`${price(config.markdownPriceValueLeft)}^CI0`, `$${markdownPrice}`)}^CI`,
    '',
    '! ================= BARCODE AREA =================',
    buildBarcodeZpl(config, label),
    zplField(
      text(barcodeTextLeft, cmToDots(barcodeTextTop), barcodeFontType, barcodeTextFontSize),
      label.data,
    ),
    '^XZ',
  ].join('\n');
}

function buildBarcodeZpl(config: MarkdownPrintConfig, { symbology, data }: MarkdownLabel): string {
  const { barcodeNarrowBarWidth: narrow, barcodeWNRatio: ratio, barcodeHeight: height } = config;
  const at = zplCommand`^FO${config.barcodeLeft}, ${cmToDots(config.barcodeAreaTop)}`;
  // A QR code has a fixed magnification here and ignores the configured height. Any command not
  // listed is printed as Code 128.
  switch (symbologyTable[symbology].zplCommand) {
    case '^BQN':
      return zplField(`${at}^BQN,2,6`, QR_MODE + data);
    case '^B7':
      return zplField(at + zplCommand`^B7N,${height},5,,,N`, data);
    default:
      return zplField(at + zplCommand`^BY${narrow},${ratio},${height}^BCN,${height},N,N,N`, data);
  }
}

/**
 * The default 5 by 5.3 cm gives ^PW400 and ^LL424. `labelSize` replaces a side that is zero,
 * negative or unreadable.
 */
function opening(config: MarkdownPrintConfig): string[] {
  return [
    '^XA',
    `^PW${cmToDots(labelSize(config, 'labelWidth'))}`,
    `^LL${cmToDots(labelSize(config, 'labelHeight'))}`,
  ];
}
