import { PluginListenerHandle, registerPlugin } from '@capacitor/core';
import type { CameraScan } from './camera-scanner';

// The native shell's plug-ins for the scan engines of handhelds. Each device has only that of its manufacturer. Never
// resolve a promise with a plug-in itself: the promise reads its `then`, which Capacitor takes for a call.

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

/** A plug-in that reports every scan, whether the app or the user pulled the trigger. */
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
  /** Undefined when no code was read. */
  startScan(): Promise<Partial<CameraScan> | undefined>;
  startListen(): Promise<void>;
  stopListen(): Promise<void>;
}

export const DatalogicScanner = registerPlugin<DatalogicPlugIn>('DatalogicScanner');
export const HoneywellScanner = registerPlugin<HoneywellPlugIn>('HoneywellScanner');
export const KerovaZebraPlugin = registerPlugin<DataWedgePlugIn>('KerovaZebraPlugin');
