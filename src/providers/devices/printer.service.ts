/*
 * Finds Bluetooth label printers, connects to one and prints ZPL labels on it. Calls that ask a
 * printer or print go to `labelPrinter` through `inTime`, so a silent printer ends in an error
 * instead of an endless wait. The connected printer lives in memory, while the list of known
 * printers lives in the key-value store and is changed through one queue, `changeSaved`.
 * `printWithConnectedDevice` needs a successful `connectToDevice` first; `printZPL` needs only an
 * address.
 */
import { Injectable } from '@angular/core';
import { reasonOf } from '@app/common/error-text';
import { pause } from '@app/common/pause';
import { storeGet, storeSet } from '@app/device/storage/key-value-store';
import { labelPrinter } from '@app/device/bluetooth/label-printer';
import { platform } from '@app/device/platform';
import type { Stop } from '@app/device/plug-ins';
import {
  availabilityFrom,
  PrinterAvailability,
  PrinterDevice,
  unavailable,
} from '@app/domain/labels/printer-status';
import {
  formatZPLCommand,
  generateProductLabelZPL,
  generateTextLabelZPL,
} from '@app/domain/labels/zpl';

const SEARCH_MS = 10_000;
/** The screen is blocked while a printer is asked. One that is lost in the middle may never answer. */
const MAX_ANSWER_MS = 30_000;
/** Longer than many labels take over a slow connection: the user would print them again. */
const MAX_PRINT_MS = 90_000;

/** The Bluetooth label printers: found, connected, remembered and printed on. Failures carry the text to show. */
@Injectable({ providedIn: 'root' })
export class PrinterService {
  /**
   * The known printers are stored under this key, so changing it would leave behind those already
   * saved.
   */
  readonly DEVICE_STORAGE_KEY = 'price_change_ble_connected_device';
  readonly formatZPLCommand = formatZPLCommand;
  readonly generateTextLabelZPL = generateTextLabelZPL;
  readonly generateProductLabelZPL = generateProductLabelZPL;

  private connectedDevice: PrinterDevice | null = null;
  /**
   * Number of the latest connection attempt or disconnect; an attempt that holds an older number
   * may no longer touch `connectedDevice`.
   */
  private lastConnecting = 0;
  /**
   * Tail of the queue of storage changes. It never rejects, because `changeSaved` catches errors
   * inside each step.
   */
  private lastChange: Promise<unknown> = Promise.resolve();

  async ensurePlatformReady(): Promise<void> {
    if (!platform.isNative) throw new Error('This feature is only available on mobile devices');
    await platform.ready();
  }

  isPluginAvailable(): boolean {
    return labelPrinter.isAvailable();
  }

  /** Resolves with the printers nearby when the time is up. A printer's name can be filled in later. */
  async discoverPrintersSample(timeoutMs = SEARCH_MS): Promise<PrinterDevice[]> {
    if (!this.isPluginAvailable()) throw new Error('ZBT Printer plugin is not available');
    const printers: PrinterDevice[] = [];
    const add = (macAddress: string): void => {
      // A printer may be reported repeatedly during one search; only its first report makes an
      // entry and asks for its name.
      if (printers.some((printer) => printer.macAddress === macAddress)) return;
      const printer = { macAddress, name: '', status: false };
      // `push` returns the new length, so the first printer whose name cannot be read becomes
      // "Printer 1", the second "Printer 2".
      const number = printers.push(printer);
      this.getPrinterName(macAddress).then(
        (name) => (printer.name = name),
        () => (printer.name = `Printer ${number}`),
      );
    };
    // A no-op at first, so that `finally` can call it even when `discover` throws before returning
    // its own stop function.
    let stop: Stop = () => undefined;
    try {
      await new Promise((resolve, reject) => {
        stop = labelPrinter.discover(add, reject);
        setTimeout(resolve, timeoutMs);
      });
    } catch (error) {
      throw new Error(`Printer discovery failed: ${reasonOf(error)}`);
    } finally {
      stop();
    }
    return printers;
  }

  async getPrinterName(macAddress: string): Promise<string> {
    try {
      // An empty name falls back to the address; only a failure or a timeout rejects.
      return (await inTime(labelPrinter.nameOf(macAddress))) || `Printer ${macAddress}`;
    } catch (error) {
      throw new Error(`Failed to get printer name: ${reasonOf(error)}`);
    }
  }

  async getPrinterStatus(macAddress: string): Promise<string> {
    try {
      return await inTime(labelPrinter.statusOf(macAddress));
    } catch (error) {
      throw new Error(`Failed to get status: ${reasonOf(error)}`);
    }
  }

  /**
   * Turns a failed or timed-out question into an unavailable result, so callers test `available`
   * instead of catching.
   */
  async checkPrinterAvailability(macAddress: string): Promise<PrinterAvailability> {
    try {
      return availabilityFrom(await this.getPrinterStatus(macAddress));
    } catch (error) {
      return unavailable(reasonOf(error));
    }
  }

  /** Remembers the printer and makes it the connected one, unless another one was chosen while it took its time. */
  async connectToDevice({ macAddress, name }: PrinterDevice): Promise<true> {
    // If printer A takes number 1 and B then takes 2, A's late answer finds 1 !== 2 and leaves B
    // connected.
    const connecting = ++this.lastConnecting;
    const take = (device: PrinterDevice | null): void => {
      if (connecting === this.lastConnecting) this.connectedDevice = device;
    };
    try {
      const { available, status } = await this.checkPrinterAvailability(macAddress);
      if (!available) throw new Error(`Printer is not available. Status: ${status}`);
      const device = {
        macAddress,
        name: name || (await this.getPrinterName(macAddress)),
        status: true,
      };
      // Not guarded by the number: a printer that was overtaken is still remembered. A failed save
      // resolves to false and does not stop the connection.
      await this.saveConnectedDevice(device);
      take(device);
      return true;
    } catch (error) {
      // A printer that could not be connected is remembered too, and the caller still gets the
      // original error.
      await this.saveConnectedDevice({
        macAddress,
        name: name || 'Unknown Printer',
        status: false,
      });
      take(null);
      throw error;
    }
  }

  getConnectedDeviceInfo(): PrinterDevice | null {
    return this.connectedDevice;
  }

  disconnectDevice(): void {
    // Makes a connection attempt still under way outdated, so it cannot set the printer again
    // after the disconnect.
    this.lastConnecting++;
    this.connectedDevice = null;
  }

  /** The printers that were ever connected. */
  async getConnectedDevice(): Promise<PrinterDevice[]> {
    try {
      // Nothing stored, unreadable text and anything but an array all give an empty list; the
      // entries themselves are not checked.
      const saved: unknown = JSON.parse((await storeGet(this.DEVICE_STORAGE_KEY)) ?? '[]');
      return Array.isArray(saved) ? (saved as PrinterDevice[]) : [];
    } catch (error) {
      console.log('The saved printers cannot be read:', error);
      return [];
    }
  }

  /** A printer is saved as not available: the next start asks it again. */
  saveConnectedDevice(device: PrinterDevice): Promise<boolean> {
    const saved = { ...device, status: false };
    return this.changeSaved((devices) => {
      const isKnown = devices.some(({ macAddress }) => macAddress === saved.macAddress);
      if (!isKnown) return [...devices, saved];
      return devices.map((one) => (one.macAddress === saved.macAddress ? saved : one));
    });
  }

  updateDeviceConnectionStatus(macAddress: string, status: boolean): Promise<boolean> {
    return this.changeSaved((devices) => {
      const device = devices.find((one) => one.macAddress === macAddress);
      // Does not reach the caller: `changeSaved` logs it, writes nothing and resolves to false.
      if (!device) throw new Error(`Device with MAC ${macAddress} not found in storage`);
      device.status = status;
      return devices;
    });
  }

  /**
   * Rejects when the name cannot be read, whereas a failed status question only gives `status:
   * false`.
   */
  async updateDeviceStatus(macAddress: string): Promise<PrinterDevice> {
    const name = await this.getPrinterName(macAddress);
    const { available: status } = await this.checkPrinterAvailability(macAddress);
    return { macAddress, name, status };
  }

  async printZPL(macAddress: string, zpl: string): Promise<true> {
    // Outside the `try`, so its message reaches the user without the "Print failed" prefix.
    await this.ensurePlatformReady();
    try {
      await inTime(labelPrinter.print(macAddress, formatZPLCommand(zpl)), MAX_PRINT_MS);
      return true;
    } catch (error) {
      throw new Error(`Print failed: ${reasonOf(error)}`);
    }
  }

  async printWithConnectedDevice(zpl: string): Promise<true> {
    if (!this.connectedDevice) throw new Error('No device connected');
    let device = this.connectedDevice;
    // A printer marked as not available is asked again, and is printed on only if it now answers
    // as available.
    if (!device.status) {
      device = await this.updateDeviceStatus(device.macAddress);
      if (!device.status) throw new Error('Connected device is not available');
      this.connectedDevice = device;
    }
    return this.printZPL(device.macAddress, zpl);
  }

  /** Changes wait for each other, or one would write back what another has just replaced. */
  private changeSaved(change: (devices: PrinterDevice[]) => PrinterDevice[]): Promise<boolean> {
    // Reading, changing and writing form one step of the queue: of two saves started together, the
    // second reads the list only after the first has written it.
    const changed = this.lastChange.then(async () => {
      try {
        const devices = change(await this.getConnectedDevice());
        await storeSet(this.DEVICE_STORAGE_KEY, JSON.stringify(devices));
        return true;
      } catch (error) {
        console.log(reasonOf(error));
        return false;
      }
    });
    this.lastChange = changed;
    return changed;
  }
}

/**
 * Only the waiting ends at the limit; the request to the printer is not cancelled. When the answer
 * wins, `race` has already handled the later rejection of the timeout.
 */
function inTime<T>(answer: Promise<T>, limitMs = MAX_ANSWER_MS): Promise<T> {
  const timeout = pause(limitMs).then(() => {
    throw new Error('The printer does not answer');
  });
  return Promise.race([answer, timeout]);
}
