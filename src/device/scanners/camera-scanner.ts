/** A code as a scanner read it, with the scanner's own name of its format. */
export interface CameraScan {
  text: string;
  format: string;
}

/** The plug-in fails with this number when the user closes the camera. */
const CANCELLED = /0006$/;

/** Opens the phone's camera until it has read a code; null when the user closes it. */
export async function scanWithCamera(): Promise<CameraScan | null> {
  const { CapacitorBarcodeScanner, CapacitorBarcodeScannerTypeHint: Hint } =
    await import('@capacitor/barcode-scanner');
  try {
    const { ScanResult, format } = await CapacitorBarcodeScanner.scanBarcode({ hint: Hint.ALL });
    return ScanResult ? { text: ScanResult, format: Hint[format] ?? '' } : null;
  } catch (error) {
    if (CANCELLED.test(String((error as { code?: unknown }).code))) return null;
    throw error;
  }
}
