import type { CameraScan } from './camera-scanner';
import type { Stop } from '../plug-ins';
import type { ScanListener } from './scan-listener';

const MIN_PAUSE_MS = 1000;
const MAX_READ_MS = 5000;

const loadPlugIn = async () => ({ scanner: (await import('./plug-ins')).DatalogicScanner });
type PlugIn = Awaited<ReturnType<typeof loadPlugIn>>;

interface Properties {
  code128?: { length2?: number };
}

/** The scan engine of a Datalogic handheld, which reads for as long as its trigger is pressed. */
export class DatalogicReader {
  /** When the trigger was last pressed or a code last read. */
  private lastRun = Date.now();
  private listening?: Promise<unknown>;
  private readonly listeners = new Set<ScanListener<CameraScan>>();
  private finish: (scan: CameraScan | null) => void = () => undefined;
  /** Runs while the app keeps the trigger pressed. */
  private releaseTimer?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly onError: (error: unknown) => void,
    private readonly load: () => Promise<PlugIn> = loadPlugIn,
  ) {}

  /**
   * Presses the trigger and resolves with the next code; null when none comes in time or a newer read replaces this
   * one. Right after a scan, only the user can pull the trigger.
   */
  read(): Promise<CameraScan | null> {
    const isPressed = this.releaseTimer !== undefined;
    this.end(null);
    this.startListening().catch(this.onError);
    return new Promise((resolve, reject) => {
      this.finish = resolve;
      const isSettled = Date.now() - this.lastRun >= MIN_PAUSE_MS;
      if (isSettled) {
        this.lastRun = Date.now();
        this.load()
          .then(({ scanner }) => scanner.pressTrigger())
          .catch(reject);
      }
      if (isSettled || isPressed)
        this.releaseTimer = setTimeout(() => this.releaseTrigger(null), MAX_READ_MS);
    });
  }

  /** Reports every code, whether the app or the user pulled the trigger. */
  listen(listener: ScanListener<CameraScan>): Stop {
    this.listeners.add(listener);
    this.startListening().catch((error: unknown) => listener.error(error));
    return () => void this.listeners.delete(listener);
  }

  /** Changes the scanner's own settings. A failure is only logged. */
  async setMaxCode128Length(length2: number): Promise<void> {
    try {
      const { scanner } = await this.load();
      const properties = JSON.parse((await scanner.getProperties()).properties) as Properties;
      if (!properties.code128 || properties.code128.length2 === length2) return;
      properties.code128.length2 = length2;
      await scanner.setProperties({ properties: JSON.stringify(properties) });
      console.log('save properties successfully');
    } catch (error) {
      console.log('save properties failed,', error);
    }
  }

  private onRead(data = ''): void {
    this.lastRun = Date.now();
    const scan = data ? codeIn(data) : null;
    this.releaseTrigger(scan);
    if (scan) for (const listener of this.listeners) listener.next(scan);
  }

  private releaseTrigger(scan: CameraScan | null): void {
    this.load()
      .then(({ scanner }) => scanner.releaseTrigger())
      .catch((error: unknown) => console.warn('The trigger was not released:', error));
    this.end(scan);
  }

  private end(scan: CameraScan | null): void {
    clearTimeout(this.releaseTimer);
    this.releaseTimer = undefined;
    this.finish(scan);
  }

  /** Adds the one listener to the scanner. After a failure, the next call tries again. */
  private startListening(): Promise<unknown> {
    this.listening ??= this.load()
      .then(({ scanner }) => scanner.addListener('read', ({ data }) => this.onRead(data)))
      .catch((error: unknown) => {
        this.listening = undefined;
        throw error;
      });
    return this.listening;
  }
}

function codeIn(data: string): CameraScan | null {
  try {
    const { barcodeData = '', barcodeType = '' } = JSON.parse(data) as Partial<
      Record<string, string>
    >;
    return { text: barcodeData.trim(), format: barcodeType };
  } catch (error) {
    console.warn('The scanner sent something else than a code:', error);
    return null;
  }
}
