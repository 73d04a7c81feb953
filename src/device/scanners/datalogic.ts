import type { CameraScan } from './camera-scanner';
import type { Stop } from '../plug-ins';
import type { ScanListener } from './scan-listener';

const SHORTEST_PAUSE_MS = 1000;
const LONGEST_READ_MS = 5000;

const loadPlugIn = async () => ({ scanner: (await import('./plug-ins')).DatalogicScanner });
type PlugIn = Awaited<ReturnType<typeof loadPlugIn>>;

interface Properties {
  code128?: { length2?: number };
}

/** The scan engine of a Datalogic handheld, which reads for as long as its trigger is pressed. */
export class DatalogicReader {
  /** When the trigger was last pressed or a code last read. */
  private lastRun = Date.now();
  private hearing?: Promise<unknown>;
  private readonly listeners = new Set<ScanListener<CameraScan>>();
  private finish: (scan: CameraScan | null) => void = () => undefined;
  /** Runs while the app holds the trigger. */
  private release?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly onError: (error: unknown) => void,
    private readonly load: () => Promise<PlugIn> = loadPlugIn,
  ) {}

  /**
   * Presses the trigger and gives the next code; nothing when none comes in time or a newer read takes over. Right
   * after the last scan the trigger is left to the user's own finger.
   */
  read(): Promise<CameraScan | null> {
    const isPressed = this.release !== undefined;
    this.end(null);
    this.hear().catch(this.onError);
    return new Promise((resolve, reject) => {
      this.finish = resolve;
      const isSettled = Date.now() - this.lastRun >= SHORTEST_PAUSE_MS;
      if (isSettled) {
        this.lastRun = Date.now();
        this.load()
          .then(({ scanner }) => scanner.pressTrigger())
          .catch(reject);
      }
      if (isSettled || isPressed)
        this.release = setTimeout(() => this.letGo(null), LONGEST_READ_MS);
    });
  }

  /** Tells of every code, whoever has pulled the trigger. */
  listen(listener: ScanListener<CameraScan>): Stop {
    this.listeners.add(listener);
    this.hear().catch((error: unknown) => listener.error(error));
    return () => void this.listeners.delete(listener);
  }

  /** Changes the scanner's own settings; what comes of it is only logged. */
  async setLongestCode128(length2: number): Promise<void> {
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
    this.letGo(scan);
    if (scan) for (const listener of this.listeners) listener.next(scan);
  }

  private letGo(scan: CameraScan | null): void {
    this.load()
      .then(({ scanner }) => scanner.releaseTrigger())
      .catch((error: unknown) => console.warn('The trigger was not released:', error));
    this.end(scan);
  }

  private end(scan: CameraScan | null): void {
    clearTimeout(this.release);
    this.release = undefined;
    this.finish(scan);
  }

  /** Listens to the scanner from the first time on; where that fails, the next time tries again. */
  private hear(): Promise<unknown> {
    this.hearing ??= this.load()
      .then(({ scanner }) => scanner.addListener('read', ({ data }) => this.onRead(data)))
      .catch((error: unknown) => {
        this.hearing = undefined;
        throw error;
      });
    return this.hearing;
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
