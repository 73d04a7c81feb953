import { inject, Injectable, Injector } from '@angular/core';
import { Observable, share } from 'rxjs';
import { CameraScan, scanWithCamera } from '@app/device/scanners/camera-scanner';
import { deviceDetails } from '@app/device/device-info';
import { platform } from '@app/device/platform';
import type { Stop } from '@app/device/plug-ins';
import { dataWedge } from '@app/device/scanners/data-wedge';
import { DatalogicReader } from '@app/device/scanners/datalogic';
import { honeywellScanner } from '@app/device/scanners/honeywell';
import { onKeyboardScan } from '@app/device/scanners/keyboard-wedge';
import type { ScanListener } from '@app/device/scanners/scan-listener';
import {
  asPrinted,
  BarcodeEvent,
  CODE_128,
  honeywellCodeIdToFormat,
  isGS1Code128,
  ScanResult,
} from '@app/domain/barcodes/barcode-event';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/**
 * Reads barcodes for every screen, with the camera or the handheld's own scan engine. A hardware scanner's codes reach
 * the subscribers of `startListen`, which ignore the result of `read` on such a device.
 */
@Injectable({ providedIn: 'root' })
export class BarcodeReaderService {
  readonly TYPE_DATALOGIC = 'Datalogic';
  readonly CODE_128 = CODE_128;
  readonly isGS1Code128 = isGS1Code128;

  /** Set shortly after the start of the app. */
  deviceInfoManufacturer?: string;
  isDatalogic = false;
  isHoneywell = false;
  dataWedgeEnabled = false;

  private readonly appData = inject(AppDataService);
  private readonly injector = inject(Injector);
  private readonly datalogic = new DatalogicReader((error) => window.alert(String(error)));
  private isCameraOpen = false;
  private endScans?: () => void;
  /** Shared, since a screen begins to listen before the one that it covers has stopped. */
  private readonly scans = new Observable<BarcodeEvent>((screen) => {
    this.recognizeMaker();
    const stop = this.listen(screen);
    const end = (this.endScans = () => screen.complete());
    return () => {
      stop();
      // `stopListen` stops DataWedge itself, and reports its errors to the caller.
      if (this.endScans !== end) return;
      dataWedge.stopListening().catch((error: unknown) => console.log('Nothing to stop:', error));
    };
  }).pipe(share());

  constructor() {
    deviceDetails().then(
      ({ manufacturer }) => (this.deviceInfoManufacturer = manufacturer),
      (error: unknown) => console.warn('The maker of the device is not known:', error),
    );
  }

  /** The next code; null when none was read. A Honeywell scanner's code comes through `startListen` instead. */
  read(useCamera: true): Promise<ScanResult | null>;
  read(useCamera?: boolean): Promise<Partial<ScanResult & BarcodeEvent> | null>;
  async read(useCamera = false): Promise<Partial<ScanResult & BarcodeEvent> | null> {
    this.recognizeMaker();
    if (useCamera) return asResult(await this.scanWithCamera());
    if (this.isDatalogic) return asResult(await this.datalogic.read());
    if (this.usesHoneywell()) {
      await honeywellScanner.startScan();
      return new Promise(() => undefined);
    }
    return this.dataWedgeEnabled ? asResult(await dataWedge.scan()) : this.scanWithCamera();
  }

  /** Whether the device has a hardware scanner, whose codes reach the subscribers of `startListen`. */
  hasScanEngine(): boolean {
    this.recognizeMaker();
    return this.isDatalogic || this.usesHoneywell() || this.dataWedgeEnabled;
  }

  /** The codes that a hardware scanner reads, for as long as the screen is subscribed. */
  startListen(): Observable<BarcodeEvent> {
    return this.scans;
  }

  /** Ends the scans of all subscribers. Rejects where there is no DataWedge. */
  async stopListen(): Promise<void> {
    const end = this.endScans;
    this.endScans = undefined;
    end?.();
    await dataWedge.stopListening();
  }

  /** Asked once at the start, since DataWedge takes its time to answer. */
  async checkDataWedge(): Promise<void> {
    this.dataWedgeEnabled = false;
    if (platform.name !== 'android' || !dataWedge.isAvailable()) return;
    try {
      console.log(`Data Wedge Version: ${await dataWedge.version()}`);
      this.dataWedgeEnabled = true;
    } catch (error) {
      console.log('Data Wedge is not ready', error);
    }
  }

  /** Lets a Datalogic scanner read Code 128 labels as long as the portal wants them. */
  async setLength2ForCode128(): Promise<void> {
    this.recognizeMaker();
    if (!this.isDatalogic) return;
    await this.datalogic.setMaxCode128Length(this.appData.getNumber('CODE128_LENGTH', 50));
  }

  private recognizeMaker(): void {
    const maker = this.deviceInfoManufacturer ?? '';
    this.isDatalogic ||= maker === this.TYPE_DATALOGIC;
    this.isHoneywell = maker.toLowerCase().includes('honeywell');
  }

  private usesHoneywell(): boolean {
    return this.isHoneywell && honeywellScanner.isAvailable();
  }

  private listen(screen: ScanListener<BarcodeEvent>): Stop {
    if (this.usesHoneywell()) {
      return honeywellScanner.listen({
        next: ({ data: text, code = '' }) =>
          screen.next({ text, format: honeywellCodeIdToFormat[code] ?? code }),
        error: (error) => screen.error(error),
      });
    }
    if (this.isDatalogic) return this.datalogic.listen(screen);
    if (this.dataWedgeEnabled) return dataWedge.listen(screen);
    return platform.isNative ? () => undefined : onKeyboardScan((scan) => screen.next(scan));
  }

  /** A second tap, before the camera covers the button, reads nothing: it would start the same task twice. */
  private async scanWithCamera(): Promise<BarcodeEvent | null> {
    if (this.isCameraOpen) return null;
    this.isCameraOpen = true;
    const scan = await UiTool.fromOtherApp(
      platform.isNative ? scanWithCamera() : this.scanInBrowser(),
    ).finally(() => (this.isCameraOpen = false));
    if (!scan?.text) return null;
    return asPrinted({ ...scan, format: scan.format.replace('-', '').toUpperCase() });
  }

  private async scanInBrowser(): Promise<CameraScan | undefined> {
    const [{ Sheets }, { CameraScanSheet }] = await Promise.all([
      import('@app/providers/ui/sheets'),
      import('./camera-scan.sheet'),
    ]);
    const duration = this.appData.getNumber('SCAN_BARCODE_DURATION', 0);
    return this.injector.get(Sheets).open(CameraScanSheet, { duration });
  }
}

function asResult(scan: BarcodeEvent | null): ScanResult | null {
  return scan && { codeText: scan.text, codeType: scan.format };
}
