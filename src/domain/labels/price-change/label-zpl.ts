import { readNumber, type Typed } from '../numbers';
import { orientationCommand, zplCommand, zplField, zplHexField } from '../zpl';
import { hasCardPrice, type PriceChangeItem } from './item';
import type { PriceChangePrintConfig } from './print-config';

/** The values on a price label, as the server sent them. */
export interface PriceLabelValues {
  showRetailPrice?: Typed | null;
  regularPrice?: Typed | null;
  showRetailUom?: string;
  showScalePrice?: Typed | null;
  scalePrice?: Typed | null;
  totalPrice?: Typed | null;
  printUpc?: string | null;
}

const DOTS_PER_INCH = 203;
const RULE_WIDTH = 390;
/** Starts a Code 128 barcode in code set C, which encodes pairs of digits. It can switch to code set B. */
const START_C = '>;';
const SWITCH_TO_B = '>6';

export function priceLabelZpl(config: PriceChangePrintConfig, item: PriceLabelValues): string {
  const prices = hasCardPrice(item) ? twoPrices(config, item) : singlePrice(config, item);
  return [
    '^XA',
    `^PW${Math.round(config.labelWidth * DOTS_PER_INCH)}`,
    `^LL${Math.round(config.labelHeight * DOTS_PER_INCH)}`,
    '^LS0',
    '',
    orientationCommand(config.printOrientation),
    '',
    box(config.TitleLineX, config.TitleLineY, RULE_WIDTH, 2),
    '',
    ...prices,
    '',
    ...barcode(config, String(item.printUpc ?? '')),
    '',
    '^XZ',
  ].join('\n');
}

/** What the label of an item says. A piece may have no total, and is sold at its regular price. */
export function printedValues(item: PriceChangeItem): PriceLabelValues {
  return {
    ...item,
    totalPrice: readNumber(item.totalPrice) ? item.totalPrice : item.showRetailPrice,
  };
}

/** Fills in sample values for whatever the item lacks, so that the layout can be set up with a complete label. */
export function withPlaceholders(item?: PriceLabelValues): PriceLabelValues {
  const hasTwoPrices = !item || hasCardPrice(item);
  return {
    showRetailPrice: item?.showRetailPrice ?? '21.61',
    regularPrice: item?.regularPrice ?? (hasTwoPrices ? '6.49' : '4.98'),
    showRetailUom: item?.showRetailUom || 'LB',
    showScalePrice: item?.showScalePrice ?? '18.28',
    scalePrice: item ? item.scalePrice : '5.49',
    totalPrice: item?.totalPrice ?? '7.57',
    printUpc: item?.printUpc || '282454023006',
  };
}

function twoPrices(config: PriceChangePrintConfig, item: PriceLabelValues): string[] {
  const top = config.PriceCardAreaTop;
  const column = (left: number, title: string, price: string, perUnit: string) => [
    text(left, top, config.contentTitleFontSize, title),
    text(left, top + 30, config.contentMainFontSize, price),
    text(left, top + 60, config.contentunitPriceFontSize, `${perUnit}/${item.showRetailUom}`),
  ];
  const { PriceAreaLeft, CardAreaLeft } = config;
  return [
    ...column(
      PriceAreaLeft,
      'Total - Price',
      money(item.showRetailPrice),
      money(item.regularPrice),
    ),
    '',
    box(config.PriceCardVerticalLineX, config.PriceCardVerticalLineY, 2, 100),
    '',
    // Only the units "a" and "b" have a price with the customer card; others show their unit price.
    ...column(
      CardAreaLeft,
      'Sales - Price',
      money(item.showScalePrice ?? item.scalePrice),
      money(item.scalePrice),
    ),
    box(config.PriceCardHorizontalLineX, config.PriceCardHorizontalLineY, RULE_WIDTH, 2),
  ];
}

function singlePrice(config: PriceChangePrintConfig, item: PriceLabelValues): string[] {
  const top = config.SamplePriceAreaTop;
  const column = (left: number, first: string, second: string) => [
    text(left, top, config.SampleContentH1MsgFontSize, first),
    text(left, top + 40, config.SampleContentH2MsgFontSize, second),
  ];
  const perUnit = `${money(item.regularPrice)}/${item.showRetailUom}`;
  return [
    ...column(config.SampleInfoAreaLeft, 'You--Pay', 'Unit Price'),
    '',
    box(config.SamplePriceVerticalLineX, config.SamplePriceVerticalLineY, 2, 90),
    '',
    ...column(config.SamplePriceAreaLeft, money(item.totalPrice ?? item.showRetailPrice), perUnit),
    '',
    box(config.SamplePriceHorizontalLineX, config.SamplePriceHorizontalLineY, RULE_WIDTH, 2),
  ];
}

function barcode(config: PriceChangePrintConfig, upc: string): string[] {
  const { barcodeHeight: height, barcodeTextFontSize: size, barcodeFontType: font } = config;
  return [
    `^BY${config.barcodeNarrowBarWidth},${config.barcodeWNRatio},${height}`,
    `^FT${config.barcodeLeft},${config.barcodeTop}^BCN,${height},N,N,Y,N`,
    zplField('', code128(upc)),
    zplField(
      zplCommand`^FO${config.barcodeTextLeft}, ${config.barcodeTextTop}^A${font},${size},${size}`,
      upc,
    ),
  ];
}

/**
 * Code set C needs an even number of digits. The last three digits of an odd number use set B, since renderers drop a
 * single digit after a switch.
 */
function code128(upc: string): string {
  const isOdd = /^(\d\d)+\d$/.test(upc);
  return START_C + (isOdd ? upc.slice(0, -3) + SWITCH_TO_B + upc.slice(-3) : upc);
}

function money(price: Typed | null | undefined): string {
  return `$${price ?? ''}`;
}

function text(x: number, baseline: number, size: number, data: string): string {
  return zplHexField(`^FT${x},${baseline}^A0N,${size},${size}`, data);
}

function box(x: number, y: number, width: number, height: number): string {
  return `^FO${x},${y}^GB${width},${height},2^FS`;
}
