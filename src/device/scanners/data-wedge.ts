import type { CameraScan } from './camera-scanner';
import { hasPlugIn } from '../platform';
import type { Stop } from '../plug-ins';
import { listenToScans, ScanListener } from './scan-listener';

const load = async () => ({ scanner: (await import('./plug-ins')).KerovaZebraPlugin });

/** The scan engine of a Zebra handheld, reached through its DataWedge. */
export const dataWedge = {
  isAvailable(): boolean {
    return hasPlugIn('KerovaZebraPlugin');
  },

  /** Rejects when DataWedge is not ready. */
  async version(): Promise<string> {
    const { scanner } = await load();
    return (await scanner.isDataWedgeEnabled()).version;
  },

  /** Starts a scan; null when no code was read. */
  async scan(): Promise<CameraScan | null> {
    const { scanner } = await load();
    const { text, format = '' } = (await scanner.startScan()) ?? {};
    return text ? { text, format } : null;
  },

  listen(listener: ScanListener<CameraScan>): Stop {
    load()
      .then(({ scanner }) => scanner.startListen())
      .catch((error: unknown) => listener.error(error));
    return listenToScans(load, listener);
  },

  /** Rejects on a device without the plug-in. */
  async stopListening(): Promise<void> {
    const { scanner } = await load();
    await scanner.stopListen();
  },
};
