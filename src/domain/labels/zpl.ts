/** What is on a product's shelf label. */
export interface ProductLabel {
  name: string;
  price: number;
  sku: string;
  barcode: string;
}

const BARCODE = '^BY2^BCN';
const EMPTY_LABEL = '^XA^FO50,50^A0N,50,50^FDEMPTY^FS^XZ';

/** The commands as one whole label, with the marks that begin and end it. */
export function formatZPLCommand(zpl: string): string {
  const label = zpl.trim();
  const begin = label.startsWith('^XA') ? '' : '^XA\n';
  const end = label.endsWith('^XZ') ? '' : '\n^XZ';
  return begin + label + end;
}

/** The label as it is sent to be drawn; without any commands it is one that reads EMPTY. */
export function formatZpl(zpl: string | null | undefined): string {
  return zpl?.trim() ? formatZPLCommand(zpl).replaceAll('\r\n', '\n') : EMPTY_LABEL;
}

export function generateTextLabelZPL(title: string, subtitle: string, barcode?: string): string {
  return [
    '^XA',
    field('^FO20,20^A0N,25,25', title),
    field('^FO20,60^A0N,20,20', subtitle),
    barcode ? field(`^FO20,100${BARCODE},60,Y,N,N`, barcode) : '',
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
      field(`^FO20,${20 + 40 * row}^A0N,25,25`, caption),
      field(`^FO120,${20 + 40 * row}^A0N,25,25`, value),
    ]),
    field(`^FO20,140${BARCODE},80,Y,N,N`, barcode),
    '^XZ',
  ].join('\n');
}

/** A field with its text. The characters that begin a command are written as hexadecimal codes. */
function field(layout: string, text: string): string {
  const safe = text.replace(
    /[_^~]/g,
    (mark) => `_${mark.charCodeAt(0).toString(16).toUpperCase()}`,
  );
  const isCoded = /[\^~]/.test(text);
  return `${layout}${isCoded ? `^FH^FD${safe}` : `^FD${text}`}^FS`;
}
