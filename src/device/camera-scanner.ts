import { platform } from './platform';

/** A code as the scanner read it, with the scanner's own name of its format. */
export interface CameraScan {
  text: string;
  format: string;
}

/** Opens the camera until it has read a code; nothing comes when the user closes it. */
export async function scanWithCamera(): Promise<CameraScan | null> {
  if (!platform.isNative) return null;
  const { CapacitorBarcodeScanner, CapacitorBarcodeScannerTypeHint: Hint } =
    await import('@capacitor/barcode-scanner');
  const { ScanResult, format } = await CapacitorBarcodeScanner.scanBarcode({ hint: Hint.ALL });
  return ScanResult ? { text: ScanResult, format: Hint[format] ?? '' } : null;
}
