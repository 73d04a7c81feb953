import { pause } from '@app/common/pause';
import { availabilityFrom } from '@app/domain/labels/printer-status';

/** A simulated label printer. Its fields can be changed at any time: `printer.status = 'Paper Out'`. */
export interface SimulatedPrinter {
  readonly macAddress: string;
  /** Empty for a printer that reports no name. */
  readonly name: string;
  status: string;
  /** Delays its answers. */
  delayMs: number;
  isOn: boolean;
  /** What it has printed, newest last. */
  readonly labels: string[];
}

interface Options {
  macAddress: string;
  zpl: string;
}

/** Simulates the phone's printer plug-in, with two printers in range. */
export class SimulatedPrinters {
  readonly list = [
    simulatedPrinter('AC:3F:A4:00:00:01', 'ZQ620 Deli'),
    simulatedPrinter('AC:3F:A4:00:00:02', ''),
  ];

  constructor(private readonly emit: (event: string, detail?: unknown) => void) {}

  /** What the phone answers to the app's printer plug-in. */
  readonly answers = {
    discoverPrinters: () => {
      for (const { macAddress } of this.list.filter(({ isOn }) => isOn)) {
        this.emit('printerFound', { macAddress });
      }
    },
    getPrinterName: async (options: Options) => ({ name: (await this.ask(options)).name }),
    getStatus: async (options: Options) => ({ status: (await this.ask(options)).status }),
    print: async (options: Options) => {
      const { status, labels } = await this.ask(options);
      if (!availabilityFrom(status).available) throw new Error(status);
      labels.push(options.zpl);
    },
  };

  private async ask({ macAddress }: Options): Promise<SimulatedPrinter> {
    const printer = this.list.find((one) => one.macAddress === macAddress);
    if (printer?.delayMs) await pause(printer.delayMs);
    if (!printer?.isOn) throw new Error('Could not connect to device');
    return printer;
  }
}

function simulatedPrinter(macAddress: string, name: string): SimulatedPrinter {
  return { macAddress, name, status: 'Ready To Print', delayMs: 0, isOn: true, labels: [] };
}
