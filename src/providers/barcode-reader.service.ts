import { Injectable } from '@angular/core';
import { scanWithCamera } from '@app/device/camera-scanner';
import { UiTool } from './ui-tool';

export interface ScanResult {
  codeText: string;
  /** The scanner's format name in capitals, such as "CODE_128" or "QR_CODE". */
  codeType: string;
}

/** Reads barcodes for every screen. */
@Injectable({ providedIn: 'root' })
export class BarcodeReaderService {
  /** Opens the camera's scanner; nothing comes when it returns nothing. */
  async read(): Promise<ScanResult | null> {
    try {
      const scan = await scanWithCamera();
      return scan && { codeText: scan.text, codeType: scan.format.toUpperCase().replace('-', '') };
    } finally {
      // The camera paused the app.
      UiTool.inBackgroundMode = false;
    }
  }
}
