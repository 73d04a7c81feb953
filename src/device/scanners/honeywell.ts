import { hasPlugIn } from '../platform';
import type { Stop } from '../plug-ins';
import { listenToScans, ScanListener } from './scan-listener';

const load = async () => ({ scanner: (await import('./plug-ins')).HoneywellScanner });

/** The scan engine of a Honeywell handheld. Its codes come with one letter for their symbology. */
export const honeywellScanner = {
  isAvailable(): boolean {
    return hasPlugIn('HoneywellScanner');
  },

  /** Starts a scan; its code goes to the listeners. */
  async startScan(): Promise<void> {
    const { scanner } = await load();
    await scanner.startScan();
  },

  listen(listener: ScanListener<{ data: string; code?: string }>): Stop {
    return listenToScans(load, listener);
  },
};
