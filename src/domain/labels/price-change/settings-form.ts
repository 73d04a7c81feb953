/*
 * Builds the sections of the form that edits a price label's layout: the orientation first, then
 * those of a fixed table. Each inner list of the table is one row of the form, and each field name
 * becomes a setting made from the given config. Measures that the table leaves out, such as those
 * of the layout with a single price, get no input here.
 */
import { orientationSection, row, setting, type SettingSection } from '../layout-settings';
import type { PriceChangePrintConfig } from './print-config';

type Field = keyof PriceChangePrintConfig;

/**
 * The Field type ties these names to the config, so renaming a measure there fails to compile
 * here.
 */
const SECTIONS: [name: string, title: string, rows: Field[][]][] = [
  [
    'printArea',
    'ImsTask.PriceChange.PrintConfig.printAreaSettings',
    [['labelWidth', 'labelHeight'], ['printAreaTop'], ['barcodeTop', 'barcodeTextTop']],
  ],
  [
    'price',
    'ImsTask.PriceChange.PrintConfig.priceSettings',
    [
      ['Title1Left', 'Title2Left'],
      ['TitleLineX', 'TitleLineY'],
      ['PriceAreaLeft', 'CardAreaLeft'],
      ['PriceCardVerticalLineX', 'PriceCardVerticalLineY'],
      ['PriceCardHorizontalLineX', 'PriceCardHorizontalLineY'],
    ],
  ],
  [
    'barcode',
    'ImsTask.PriceChange.PrintConfig.barcodeSettings',
    [['barcodeLeft', 'barcodeTextLeft'], ['barcodeHeight']],
  ],
  [
    'fontSize',
    'ImsTask.PriceChange.PrintConfig.fontSizeSettings',
    [
      ['titleFontSize', 'contentTitleFontSize'],
      ['contentMainFontSize', 'contentunitPriceFontSize'],
      ['barcodeTextFontSize'],
    ],
  ],
];

/** Fields whose caption has a different key. */
const CAPTIONS: Partial<Record<Field, string>> = {
  barcodeTop: 'barcodeAreaTop',
  barcodeTextTop: 'barcodeTextAreaTop',
};

export function priceLayoutSections(config: PriceChangePrintConfig): SettingSection[] {
  // For example, barcodeTop gets the caption key ending in barcodeAreaTop, while barcodeLeft ends
  // in its own name.
  const settingOf = (field: Field) =>
    setting(config, field, `ImsTask.PriceChange.PrintConfig.${CAPTIONS[field] ?? field}`);
  return [
    orientationSection(config),
    ...SECTIONS.map(([name, title, rows]) => ({
      name,
      title,
      rows: rows.map((fields) => row(...fields.map(settingOf))),
    })),
  ];
}
