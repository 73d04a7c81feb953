import { honeywellCodeIdToFormat } from '@app/domain/barcodes/barcode-event';
import type { CameraScan } from '@app/device/scanners/camera-scanner';

/** The shell's plug-in for the scan engine, by the manufacturer of the handheld. */
const PLUG_INS: Record<string, string> = {
  Datalogic: 'DatalogicScanner',
  Honeywell: 'HoneywellScanner',
  Zebra: 'KerovaZebraPlugin',
};

/** Simulates the scan engine of a handheld, which follows from the manufacturer of the simulated device. */
export class SimulatedScanner {
  /** The app has pressed the trigger: the aiming light is on. */
  isAiming = false;
  /** A Datalogic scanner's settings. */
  properties = JSON.stringify({ code128: { enable: true, length1: 1, length2: 30 } });
  private onTrigger?: (scan: CameraScan) => void;

  constructor(private readonly emit: (event: string, detail: unknown) => void) {}

  /** What the phone answers to the app's scanner plug-ins. */
  readonly answers = {
    DatalogicScanner: {
      pressTrigger: () => void (this.isAiming = true),
      releaseTrigger: () => void (this.isAiming = false),
      getProperties: () => ({ properties: this.properties }),
      setProperties: (options: { properties: string }) =>
        void (this.properties = options.properties),
    },
    HoneywellScanner: { startScan: () => void (this.isAiming = true) },
    KerovaZebraPlugin: {
      isDataWedgeEnabled: () => ({ version: '13.0' }),
      startScan: () => {
        this.isAiming = true;
        return new Promise<CameraScan>((resolve) => (this.onTrigger = resolve));
      },
      startListen: () => undefined,
      stopListen: () => undefined,
    },
  };

  /** The plug-ins that the shell lacks on a device of this manufacturer. */
  missing(manufacturer: string): string[] {
    return Object.values(PLUG_INS).filter((plugIn) => plugIn !== PLUG_INS[manufacturer]);
  }

  /** Scans a code as if somebody had pulled the trigger. */
  scan(code: CameraScan): void {
    const { text, format } = code;
    this.isAiming = false;
    const data = JSON.stringify({ barcodeData: text, barcodeType: format });
    this.emit('DatalogicScanner.read', { data });
    this.emit('HoneywellScanner.scan', { data: text, code: honeywellCodeId(format) });
    this.emit('KerovaZebraPlugin.scan', code);
    this.onTrigger?.(code);
  }
}

function honeywellCodeId(format: string): string {
  const plain = (name?: string) => name?.replaceAll('_', '');
  const ids = Object.keys(honeywellCodeIdToFormat);
  return ids.find((id) => plain(honeywellCodeIdToFormat[id]) === plain(format)) ?? format;
}
