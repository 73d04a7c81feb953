/** A scanned or typed code with the name of its symbology. */
export interface BarcodeEvent {
  text: string;
  /** As the scanner calls it, such as "CODE_128"; "ManualInput" for a typed code. */
  format: string;
}

/**
 * A UPC-A code is an EAN-13 code that begins with 0, and has 12 digits in print. Some cameras add that 0; iPhones then
 * call a code of either kind "EAN_13" or "UPC_A" by chance.
 */
export function asPrinted({ text, format }: BarcodeEvent): BarcodeEvent {
  if (!/^\d{13}$/.test(text) || !['EAN_13', 'UPC_A'].includes(format)) return { text, format };
  return text.startsWith('0')
    ? { text: text.slice(1), format: 'UPC_A' }
    : { text, format: 'EAN_13' };
}

/** A scanned code as the camera and the handhelds' triggers report it. */
export interface ScanResult {
  codeText: string;
  codeType: string;
}

/** The symbologies that carry GS1 case labels, by the names that the scanners have for them. */
export const CODE_128 = '|GS1_128|CODE_128|CODE128|EAN128|LABEL-TYPE-EAN128|';

/** A case label says more than 40 characters can hold; a shorter code of the same kind is something else. */
const MAX_OTHER_CODE_LENGTH = 40;

export function isGS1Code128({ codeText, codeType }: ScanResult): boolean {
  return CODE_128.includes(`|${codeType}|`) && codeText.length > MAX_OTHER_CODE_LENGTH;
}

/** Honeywell's scan engines name the symbology with one letter. */
export const honeywellCodeIdToFormat: Partial<Record<string, string>> = {
  d: 'EAN13',
  j: 'CODE128',
  Q: 'QR_CODE',
  m: 'CODE39',
  r: 'PDF417',
  L: 'DATAMATRIX',
  z: 'AZTEC',
  h: 'UPC_A',
  k: 'EAN8',
  i: 'UPC_E',
};
