import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';

const SEPARATOR = '\u001d';
const DOUBLE_PULL_MS = 2000;

/**
 * Whether the label gives its case a serial number, in element 21. Servers name the lot of any other label in its place,
 * and all cases of a delivery can share that.
 */
export function hasSerialNumber(label: string, serial: string): boolean {
  const elements = label.trim().replaceAll('(', SEPARATOR).replaceAll(')', '') + SEPARATOR;
  return !!serial && elements.includes(`21${serial}${SEPARATOR}`);
}

/** Whether the label of the last case was read again by a double pull of the trigger. Later it is another case. */
export function isReadTwice(
  { text }: BarcodeEvent,
  cases: readonly { text: string | null; timestamp: number }[],
  now = Date.now(),
): boolean {
  const [last] = cases.toSorted((one, other) => other.timestamp - one.timestamp);
  return last?.text === text && Math.abs(now - last.timestamp) < DOUBLE_PULL_MS;
}
