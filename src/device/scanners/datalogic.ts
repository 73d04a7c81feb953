import type { CameraScan } from '../camera-scanner';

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
  private starting?: Promise<PlugIn>;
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
    return new Promise((resolve, reject) => {
      this.finish = resolve;
      const plugIn = this.plugIn();
      const isSettled = Date.now() - this.lastRun >= SHORTEST_PAUSE_MS;
      if (isSettled) {
        this.lastRun = Date.now();
        plugIn.then(({ scanner }) => scanner.pressTrigger()).catch(reject);
      }
      if (isSettled || isPressed)
        this.release = setTimeout(() => this.letGo(null), LONGEST_READ_MS);
    });
  }

  /** Changes the scanner's own settings; what comes of it is only logged. */
  async setLongestCode128(length2: number): Promise<void> {
    try {
      const { scanner } = await this.plugIn();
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
    this.letGo(data ? codeIn(data) : null);
  }

  private letGo(scan: CameraScan | null): void {
    this.plugIn()
      .then(({ scanner }) => scanner.releaseTrigger())
      .catch((error: unknown) => console.warn('The trigger was not released:', error));
    this.end(scan);
  }

  private end(scan: CameraScan | null): void {
    clearTimeout(this.release);
    this.release = undefined;
    this.finish(scan);
  }

  private plugIn(): Promise<PlugIn> {
    return (this.starting ??= this.start());
  }

  private async start(): Promise<PlugIn> {
    const plugIn = await this.load();
    await plugIn.scanner.addListener('read', ({ data }) => this.onRead(data)).catch(this.onError);
    return plugIn;
  }
}

function codeIn(data: string): CameraScan {
  const { barcodeData = '', barcodeType = '' } = JSON.parse(data) as Partial<
    Record<string, string>
  >;
  return { text: barcodeData.trim(), format: barcodeType };
}
