import { readNumber } from '../numbers';
import { PrintOrientation } from '../zpl';

/** The label's size is in inches, all else in printer dots. "Sample" is the layout with a single price. */
const DEFAULT_MEASURES = {
  labelWidth: 2.25,
  labelHeight: 2.125,
  Title1Left: 70,
  Title2Left: 90,
  TitleLineX: 30,
  TitleLineY: 170,
  printAreaTop: 100,
  PriceAreaLeft: 70,
  PriceCardAreaTop: 220,
  CardAreaLeft: 250,
  PriceCardVerticalLineX: 230,
  PriceCardVerticalLineY: 190,
  PriceCardHorizontalLineX: 30,
  PriceCardHorizontalLineY: 300,
  SampleInfoAreaLeft: 70,
  SamplePriceAreaTop: 220,
  SamplePriceVerticalLineX: 250,
  SamplePriceVerticalLineY: 190,
  SamplePriceAreaLeft: 300,
  SamplePriceHorizontalLineX: 30,
  SamplePriceHorizontalLineY: 290,
  barcodeNarrowBarWidth: 2,
  barcodeLeft: 130,
  barcodeTop: 380,
  barcodeTextLeft: 180,
  barcodeTextTop: 390,
  barcodeHeight: 60,
  barcodeTextFontSize: 16,
  barcodeTextTopMargin: 10,
  barcodeWNRatio: 2.5,
  titleFontSize: 45,
  contentTitleFontSize: 20,
  contentMainFontSize: 26,
  contentunitPriceFontSize: 20,
  SampleContentH1MsgFontSize: 30,
  SampleContentH2MsgFontSize: 20,
};

/** The layout of price labels. Each device has one. */
export type PriceChangePrintConfig = typeof DEFAULT_MEASURES & {
  barcodeFontType: string;
  printOrientation: PrintOrientation;
};

/**
 * Completes a stored or edited record with the defaults, also for measures that are not numbers. Unknown fields are
 * kept.
 */
export function completePrintConfig(record: object = {}): PriceChangePrintConfig {
  const measures = Object.entries(DEFAULT_MEASURES).map(([name, usual]) => [
    name,
    readNumber((record as Record<string, unknown>)[name]) ?? usual,
  ]);
  return {
    barcodeFontType: '0',
    printOrientation: PrintOrientation.Normal,
    ...record,
    ...(Object.fromEntries(measures) as typeof DEFAULT_MEASURES),
  };
}
