/*
 * Describes the settings form of the markdown label as sections of rows, with each field tied to
 * the object in the print configuration that holds its value. One set of sections serves a layout
 * made of blocks, another a layout whose positions are fields of the configuration itself. Which
 * rows appear depends on switches such as `showTitle` at the time of the call, so the sections
 * have to be built again after a switch changes.
 */
import {
  orientationSection,
  row,
  type Setting,
  setting,
  type SettingBlock,
  type SettingRow,
  type SettingSection,
} from '../layout-settings';
import { readNumber } from '../numbers';
import {
  describeBarcode,
  type Symbology,
  symbologyTable,
  usesOrderedBarcodeFormat,
} from './barcode-layout';
import {
  labelSize,
  type MarkdownPrintConfig,
  type PrintBarcode,
  type PrintPoint,
  type PrintTextPosition,
  type PrintTextWrap,
  TITLED_BLOCKS,
  type TitledBlockKey,
} from './print-config';

const BLOCK_LABELS: Record<TitledBlockKey, string> = {
  originalPrice: 'ImsTask.Markdown.PrintConfig.originalPrice',
  reducedPrice: 'ImsTask.Markdown.PrintConfig.reducedPrice',
  youSave: 'ImsTask.Markdown.PrintConfig.youSave',
  regularPricePerPound: 'ImsTask.Markdown.PrintConfig.regularPricePerPound',
  reducedPricePerPound: 'ImsTask.Markdown.PrintConfig.reducedPricePerPound',
};

/**
 * The first label names the switch for the whole barcode, the second heads the row with its
 * position.
 */
const BARCODE_LABELS: Record<Symbology, [block: string, graphic: string]> = {
  Code128: [
    'ImsTask.Markdown.PrintConfig.code128Barcode',
    'ImsTask.Markdown.PrintConfig.code128Graphic',
  ],
  QR: ['ImsTask.Markdown.PrintConfig.qrBarcode', 'ImsTask.Markdown.PrintConfig.qrGraphic'],
  PDF417: [
    'ImsTask.Markdown.PrintConfig.pdf417Barcode',
    'ImsTask.Markdown.PrintConfig.pdf417Graphic',
  ],
};

/**
 * `buildWrappedTextZpl` puts L and R into the text block command as they are and centers anything
 * else.
 */
const ALIGNMENTS = [
  { value: 'L', label: 'ImsTask.Markdown.PrintConfig.alignLeft' },
  { value: 'C', label: 'ImsTask.Markdown.PrintConfig.alignCenter' },
  { value: 'R', label: 'ImsTask.Markdown.PrintConfig.alignRight' },
];

const CHECK = { kind: 'check' } as const;

/**
 * Offers the barcode fields of the given symbology alone; the values of the others stay in the
 * configuration untouched. The print area gets no rows beyond the label size, since each block
 * brings its own position.
 */
export function configurableSections(
  config: MarkdownPrintConfig,
  symbology: Symbology,
): SettingSection[] {
  const blocks = [
    itemNameBlock(config),
    ...TITLED_BLOCKS.map((key) => titledBlock(config, key)),
    barcodeBlock(config.printInformation.barcode, symbology),
  ];
  return [
    orientationSection(config),
    printAreaSection(config, []),
    { name: 'printInformation', title: 'ImsTask.Markdown.PrintConfig.printInformation', blocks },
  ];
}

export function legacySections(config: MarkdownPrintConfig): SettingSection[] {
  // `keyof` lets the compiler reject a field that the configuration doesn't have, so the names
  // below have to match its spelling exactly.
  const field = (name: keyof MarkdownPrintConfig, label: string) => setting(config, name, label);
  return [
    orientationSection(config),
    printAreaSection(config, [
      row(
        field('printAreaTop', 'ImsTask.Markdown.PrintConfig.printAreaTop'),
        field('printValueAreaTop', 'ImsTask.Markdown.PrintConfig.printValueAreaTop'),
      ),
      row(
        field('barcodeAreaTop', 'ImsTask.Markdown.PrintConfig.barcodeAreaTop'),
        field('barcodeTextTop', 'ImsTask.Markdown.PrintConfig.barcodeTextAreaTop'),
      ),
    ]),
    {
      name: 'price',
      title: 'ImsTask.Markdown.PrintConfig.priceSettings',
      rows: [
        row(
          field('originalPriceValuelLeft', 'ImsTask.Markdown.PrintConfig.originalPriceValuelLeft'),
          field('markdownPriceValueLeft', 'ImsTask.Markdown.PrintConfig.markdownPriceValueLeft'),
        ),
        row(field('priceValueFontSize', 'ImsTask.Markdown.PrintConfig.priceValueFontSize')),
      ],
    },
    {
      name: 'barcode',
      title: 'ImsTask.Markdown.PrintConfig.barcodeSettings',
      rows: [
        row(
          field('barcodeLeft', 'ImsTask.Markdown.PrintConfig.barcodeLeft'),
          field('barcodeTextLeft', 'ImsTask.Markdown.PrintConfig.barcodeTextLeft'),
        ),
        row(
          field('barcodeHeight', 'ImsTask.Markdown.PrintConfig.barcodeHeight'),
          field('barcodeTextFontSize', 'ImsTask.Markdown.PrintConfig.barcodeTextFontSize'),
        ),
      ],
    },
  ];
}

function printAreaSection(config: MarkdownPrintConfig, more: SettingRow[]): SettingSection {
  const size = row(
    setting(config, 'labelWidth', 'ImsTask.Markdown.PrintConfig.labelWidth'),
    setting(config, 'labelHeight', 'ImsTask.Markdown.PrintConfig.labelHeight'),
  );
  return {
    name: 'printArea',
    title: 'ImsTask.Markdown.PrintConfig.printAreaSettings',
    rows: [size, ...more],
  };
}

/**
 * `itemName` itself is passed as the wrap: its width, lines, alignment and least font size lie
 * beside `position`, not in a nested object as they do for a title.
 */
function itemNameBlock(config: MarkdownPrintConfig): SettingBlock {
  const { itemName } = config.printInformation;
  return {
    key: 'itemName',
    show: setting(itemName, 'show', 'ImsTask.Markdown.PrintConfig.itemName', CHECK),
    rows: [...textRows(itemName.position, itemName), ...wrapRows(itemName, config)],
  };
}

/**
 * The rows of the title appear only while `showTitle` is on; those of the value are always there.
 * A title with a `titleWrap` gets a least font size, but width, lines and alignment are offered
 * for `youSave` alone.
 */
function titledBlock(config: MarkdownPrintConfig, key: TitledBlockKey): SettingBlock {
  const block = config.printInformation[key];
  const { titleWrap } = block;
  const titleRows = [
    row(
      setting(block, 'title', 'ImsTask.Markdown.PrintConfig.titleSettings', {
        kind: 'text',
        placeholder: 'ImsTask.Markdown.PrintConfig.titleName',
      }),
    ),
    ...textRows(block.titlePosition, titleWrap),
    ...(titleWrap && key === 'youSave' ? wrapRows(titleWrap, config) : []),
  ];
  // `textRows` returns the position row first, which is taken off here to carry the heading of the
  // value. Another order there would put the heading on the wrong row.
  const [valuePoint, ...valueFont] = textRows(block.valuePosition);
  return {
    key,
    show: setting(block, 'show', BLOCK_LABELS[key], CHECK),
    rows: [
      row(setting(block, 'showTitle', 'ImsTask.Markdown.PrintConfig.showTitle', CHECK)),
      ...(block.showTitle ? titleRows : []),
      { ...valuePoint, heading: 'ImsTask.Markdown.PrintConfig.valueSettings' },
      ...valueFont,
    ],
  };
}

/**
 * One `show` switches the barcode for all symbologies, while the position and the text line are
 * kept for each, so a move made for QR leaves Code128 where it was.
 */
function barcodeBlock(barcode: PrintBarcode, symbology: Symbology): SettingBlock {
  const [label, heading] = BARCODE_LABELS[symbology];
  const line = barcode.text[symbology];
  const sizes: Record<Symbology, Setting[]> = {
    Code128: [setting(barcode.code128, 'height', 'ImsTask.Markdown.PrintConfig.code128Height')],
    QR: [setting(barcode.qr, 'magnification', 'ImsTask.Markdown.PrintConfig.qrMagnification')],
    PDF417: [
      setting(barcode.pdf417, 'rowHeight', 'ImsTask.Markdown.PrintConfig.pdf417RowHeight'),
      setting(barcode.pdf417, 'securityLevel', 'ImsTask.Markdown.PrintConfig.pdf417SecurityLevel'),
    ],
  };
  const note = usesOrderedBarcodeFormat(symbology)
    ? ''
    : describeBarcode(symbologyTable[symbology]);
  return {
    key: 'barcode',
    show: setting(barcode, 'show', label, CHECK),
    rows: [
      { ...pointRow(barcode.position[symbology]), heading, note },
      row(...sizes[symbology]),
      row(
        setting(line, 'show', 'ImsTask.Markdown.PrintConfig.barcodeTextForType', {
          ...CHECK,
          labelParams: { type: symbology },
        }),
      ),
      ...(line.show ? textRows(line.position) : []),
    ],
  };
}

function pointRow(point: PrintPoint): SettingRow {
  return row(
    setting(point, 'x', 'ImsTask.Markdown.PrintConfig.positionX'),
    setting(point, 'y', 'ImsTask.Markdown.PrintConfig.positionY'),
  );
}

/**
 * Gives three rows in a fixed order: position, switch, sizes. With the switch off, `fontSize`
 * stands for both height and width, as in `printFontWidth`, hence the single field. A wrap adds
 * the least size to which `fitWrappedText` may shrink the text.
 */
function textRows(position: PrintTextPosition, wrap?: PrintTextWrap): SettingRow[] {
  const separate = setting(
    position,
    'separateFontDimensions',
    'ImsTask.Markdown.PrintConfig.separateFontDimensions',
    {
      ...CHECK,
      set: (isOn) => setSeparateFontDimensions(position, !!isOn),
    },
  );
  const sizes = position.separateFontDimensions
    ? [
        setting(position, 'fontSize', 'ImsTask.Markdown.PrintConfig.fontHeight'),
        setting(position, 'fontWidth', 'ImsTask.Markdown.PrintConfig.fontWidth'),
      ]
    : [setting(position, 'fontSize', 'ImsTask.Markdown.PrintConfig.fontSize')];
  if (wrap) sizes.push(setting(wrap, 'minFontSize', 'ImsTask.Markdown.PrintConfig.minFontSize'));
  return [pointRow(position), row(separate), row(...sizes)];
}

function wrapRows(wrap: PrintTextWrap, config: MarkdownPrintConfig): SettingRow[] {
  // Reads the label width when it runs and not when the rows are built, so a label width edited in
  // between counts.
  const settle = () => normalizeMaximumWidth(wrap, labelSize(config, 'labelWidth'));
  return [
    row(
      setting(wrap, 'maxWidth', 'ImsTask.Markdown.PrintConfig.maxWidth', { settle }),
      setting(wrap, 'maxLines', 'ImsTask.Markdown.PrintConfig.maxLines'),
    ),
    row(
      setting(wrap, 'alignment', 'ImsTask.Markdown.PrintConfig.textAlignment', {
        kind: 'choice',
        choices: ALIGNMENTS,
      }),
    ),
  ];
}

/**
 * The width starts out equal to the height, so turning the switch on doesn't change the print:
 * size 30 with no width gives 30 by 30. A width that is already set, say 24, is kept, also when
 * the switch is turned off.
 */
function setSeparateFontDimensions(position: PrintTextPosition, isOn: boolean): void {
  position.separateFontDimensions = isOn;
  if (isOn && !readNumber(position.fontWidth)) position.fontWidth = position.fontSize;
}

/** Sets a block's width to that of the label if it is unusable or wider than the label. */
function normalizeMaximumWidth(wrap: PrintTextWrap, labelWidth: number): void {
  // Blank, unreadable, zero and negative widths all end as the label's. On a label 6 wide, 8
  // becomes 6, 0 becomes 6, and the text "4" becomes the number 4.
  const width = readNumber(wrap.maxWidth) ?? 0;
  wrap.maxWidth = width > 0 ? Math.min(width, labelWidth) : labelWidth;
}
