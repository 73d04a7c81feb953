import { PluginListenerHandle, registerPlugin } from '@capacitor/core';

/** The native shell's plug-in for Zebra label printers. */
interface ZbtPrinterPlugIn {
  /** Resolves when the search is over. */
  discoverPrinters(): Promise<void>;
  addListener(
    event: 'printerFound',
    listener: (printer: { macAddress: string }) => void,
  ): Promise<PluginListenerHandle>;
  getPrinterName(printer: { macAddress: string }): Promise<{ name?: string }>;
  getStatus(printer: { macAddress: string }): Promise<{ status: string }>;
  print(label: { macAddress: string; zpl: string }): Promise<void>;
}

export const ZbtPrinter = registerPlugin<ZbtPrinterPlugIn>('ZbtPrinter');
