import { PluginListenerHandle, registerPlugin } from '@capacitor/core';
import type { CameraScan } from './camera-scanner';

// The plug-ins that the native shell has for the scan engines of handhelds. A device has that of its maker.
// No promise may resolve with a plug-in itself: Capacitor takes the promise's look at `then` for a call.

interface DatalogicPlugIn {
  pressTrigger(): Promise<void>;
  releaseTrigger(): Promise<void>;
  /** The settings as a JSON text. */
  getProperties(): Promise<{ properties: string }>;
  setProperties(options: { properties: string }): Promise<void>;
  /** The data is a JSON text with `barcodeData` and `barcodeType`. */
  addListener(
    event: 'read',
    listener: (scan: { data?: string }) => void,
  ): Promise<PluginListenerHandle>;
}

/** A plug-in that tells of every scan, whoever has pulled the trigger. */
export interface ScanningPlugIn<S> {
  addListener(event: 'scan', listener: (scan: S) => void): Promise<PluginListenerHandle>;
  addListener(
    event: 'error',
    listener: (error: { message: string }) => void,
  ): Promise<PluginListenerHandle>;
}

interface HoneywellPlugIn extends ScanningPlugIn<{ data: string; code?: string }> {
  startScan(): Promise<void>;
}

interface DataWedgePlugIn extends ScanningPlugIn<CameraScan> {
  /** Rejects when DataWedge is not there or switched off. */
  isDataWedgeEnabled(): Promise<{ version: string }>;
  /** Nothing when no code was read. */
  startScan(): Promise<Partial<CameraScan> | undefined>;
  startListen(): Promise<void>;
  stopListen(): Promise<void>;
}

export const DatalogicScanner = registerPlugin<DatalogicPlugIn>('DatalogicScanner');
export const HoneywellScanner = registerPlugin<HoneywellPlugIn>('HoneywellScanner');
export const KerovaZebraPlugin = registerPlugin<DataWedgePlugIn>('KerovaZebraPlugin');
