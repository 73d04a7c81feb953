import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { reasonOf } from '@app/common/error-text';
import { pause } from '@app/common/pause';
import { platform } from '@app/device/platform';
import type { PrinterDevice } from '@app/domain/labels/printer-status';
import { generateMultiCopyZPL } from '@app/domain/labels/zpl';
import { PrinterService } from '@app/providers/devices/printer.service';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Printing lasts at least this long, so that the second tap of a double tap does not print again. */
const DOUBLE_TAP_MS = 700;

/** The printers of one label page, which provides it: the known ones and the one that labels go to. */
@Injectable()
export class LabelPrinters {
  private readonly page = inject(DestroyRef);
  private readonly portal = inject(Portal);
  private readonly printer = inject(PrinterService);
  private readonly uiTool = inject(UiTool);
  private readonly known = signal<readonly PrinterDevice[]>([]);

  readonly connected = signal<PrinterDevice | undefined>(undefined);
  readonly others = computed(() =>
    this.known().filter(({ macAddress }) => macAddress !== this.connected()?.macAddress),
  );

  /** On Android, asks the saved printers, and connects the first that is ready unless one is connected. */
  async restore(): Promise<void> {
    if (platform.name !== 'android') return;
    await this.wait('ImsTask.Printer.Loading', async () => {
      const devices = await this.printer.getConnectedDevice();
      for (const device of devices) {
        device.status = (await this.printer.checkPrinterAvailability(device.macAddress)).available;
        await this.printer.updateDeviceConnectionStatus(device.macAddress, device.status);
      }
      this.known.set(devices);
      this.connected.update((connected) => connected ?? devices.find(({ status }) => status));
    });
  }

  /** The printers nearby; undefined when the search failed, or the page was left meanwhile. */
  async search(): Promise<PrinterDevice[] | undefined> {
    if (!this.printer.isPluginAvailable()) return void this.uiTool.warn('ImsTask.Printer.NoPlugIn');
    const search = () => this.printer.discoverPrintersSample();
    const { reply } = await this.wait('ImsTask.Printer.Searching', search);
    return this.page.destroyed ? undefined : reply;
  }

  async connect(device: PrinterDevice): Promise<boolean> {
    const connect = () => this.printer.connectToDevice(device);
    const { ok, error } = await this.wait('ImsTask.Printer.Connecting', connect);
    const connected = ok && this.printer.getConnectedDeviceInfo();
    if (!connected) {
      if (error) this.uiTool.warn('ImsTask.Printer.ConnectionFailed', { reason: reasonOf(error) });
      else if (ok) this.uiTool.warn('ImsTask.Printer.NotConnected');
      return false;
    }
    this.connected.set(connected);
    this.known.update((known) => [
      ...known.filter(({ macAddress }) => macAddress !== connected.macAddress),
      connected,
    ]);
    this.uiTool.toast('ImsTask.Printer.Connected', { name: connected.name });
    return true;
  }

  /**
   * Tells how many labels were printed, or why the printer did not take them. True if they were printed, even if the
   * session has ended meanwhile.
   */
  async print({ macAddress }: PrinterDevice, label: string, count: number): Promise<boolean> {
    const print = () => this.printer.printZPL(macAddress, generateMultiCopyZPL(label, count));
    let isPrinted = false;
    const { ok, error } = await this.wait('ImsTask.Printer.Printing', async () => {
      [isPrinted] = await Promise.all([print(), pause(DOUBLE_TAP_MS)]);
    });
    if (ok) this.uiTool.toast('ImsTask.Printer.Printed', { count });
    if (error) this.uiTool.warn('ImsTask.Printer.PrintFailed', { reason: reasonOf(error) });
    return isPrinted;
  }

  async disconnect({ macAddress }: PrinterDevice): Promise<void> {
    if (await this.printer.updateDeviceConnectionStatus(macAddress, false))
      this.connected.set(undefined);
  }

  /** A printer's error has nothing to do with the network, so the caller shows it. */
  private wait<T>(overlay: string, step: () => Promise<T>) {
    return this.portal.call(step, { overlay, silent: true });
  }
}
