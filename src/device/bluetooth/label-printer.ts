import { hasPlugIn } from '@app/device/platform';
import { listen, Stop } from '@app/device/plug-ins';

/** The Bluetooth label printers in range. They are identified by MAC address and print ZPL. */
export const labelPrinter = {
  isAvailable(): boolean {
    return hasPlugIn('ZbtPrinter');
  },

  /** Reports each printer found, some more than once, until it is stopped. */
  discover(onFound: (macAddress: string) => void, onError: (error: unknown) => void): Stop {
    return listen(async () => {
      const { ZbtPrinter } = await import('./zbt-printer');
      const handle = await ZbtPrinter.addListener('printerFound', ({ macAddress }) =>
        onFound(macAddress),
      );
      ZbtPrinter.discoverPrinters().catch(onError);
      return handle;
    }, onError);
  },

  /** The printer's own name; empty when it has none. */
  async nameOf(macAddress: string): Promise<string> {
    const { ZbtPrinter } = await import('./zbt-printer');
    return (await ZbtPrinter.getPrinterName({ macAddress })).name ?? '';
  },

  /** The status that the printer reports, such as "Ready To Print" or "Paper Out". */
  async statusOf(macAddress: string): Promise<string> {
    const { ZbtPrinter } = await import('./zbt-printer');
    return (await ZbtPrinter.getStatus({ macAddress })).status;
  },

  async print(macAddress: string, zpl: string): Promise<void> {
    const { ZbtPrinter } = await import('./zbt-printer');
    await ZbtPrinter.print({ macAddress, zpl });
  },
};
