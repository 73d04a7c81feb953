/** What is on a product's shelf label. */
export interface ProductLabel {
  name: string;
  price: number;
  sku: string;
  barcode: string;
}

export const PrintOrientation = { Normal: 'Normal', Inverted: 'Inverted' } as const;
export type PrintOrientation = keyof typeof PrintOrientation;

const BARCODE = '^BY2^BCN';
const EMPTY_LABEL = '^XA^FO50,50^A0N,50,50^FDEMPTY^FS^XZ';

/** Wraps commands into one complete label. */
export function formatZPLCommand(zpl: string): string {
  const label = zpl.trim();
  const begin = label.startsWith('^XA') ? '' : '^XA\n';
  const end = label.endsWith('^XZ') ? '' : '\n^XZ';
  return begin + label + end;
}

/** The label to send to the renderer. Without commands it reads EMPTY. */
export function formatZpl(zpl: string | null | undefined): string {
  return zpl?.trim() ? formatZPLCommand(zpl).replaceAll('\r\n', '\n') : EMPTY_LABEL;
}

export function generateTextLabelZPL(title: string, subtitle: string, barcode?: string): string {
  return [
    '^XA',
    zplField('^FO20,20^A0N,25,25', title),
    zplField('^FO20,60^A0N,20,20', subtitle),
    barcode ? zplField(`^FO20,100${BARCODE},60,Y,N,N`, barcode) : '',
    '^XZ',
  ].join('\n');
}

export function generateProductLabelZPL({ name, price, sku, barcode }: ProductLabel): string {
  const rows = [
    ['Product:', name],
    ['Price:', `$${price.toFixed(2)}`],
    ['SKU:', sku],
  ];
  return [
    '^XA',
    ...rows.flatMap(([caption, value], row) => [
      zplField(`^FO20,${20 + 40 * row}^A0N,25,25`, caption),
      zplField(`^FO120,${20 + 40 * row}^A0N,25,25`, value),
    ]),
    zplField(`^FO20,140${BARCODE},80,Y,N,N`, barcode),
    '^XZ',
  ].join('\n');
}

/** A field with its text. The characters that begin a command are written as hexadecimal codes. */
export function zplField(layout: string, text: string): string {
  return /[\^~]/.test(text) ? zplHexField(layout, text) : `${layout}^FD${text}^FS`;
}

/** A field that always allows hexadecimal codes, so the underscore that begins one is encoded too. */
export function zplHexField(layout: string, text: string): string {
  const safe = text.replace(
    /[_^~]/g,
    (mark) => `_${mark.charCodeAt(0).toString(16).toUpperCase()}`,
  );
  return `${layout}^FH^FD${safe}^FS`;
}

/** A template tag that removes command characters from all parameters, so that none can start a command. */
export function zplCommand(parts: TemplateStringsArray, ...parameters: unknown[]): string {
  return String.raw(parts, ...parameters.map((value) => String(value ?? '').replace(/[\^~]/g, '')));
}

export function orientationCommand(orientation: PrintOrientation): string {
  return orientation === PrintOrientation.Inverted ? '^POI' : '^PON';
}

/** The label with the number of copies, which the printer repeats by itself. */
export function generateMultiCopyZPL(zpl: string, copies: number): string {
  return copies > 1 ? zpl.replace('^XA', `^XA\n^PQ${copies}`) : zpl;
}
