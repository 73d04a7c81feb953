/*
 * Lets the user find, choose and connect a probe, and closes with that probe as its answer. On
 * opening it checks Bluetooth, loads the paired probes and, unless a probe is in use, searches for
 * those nearby. Choosing one waits for the search to end, disconnects the old probe and connects
 * the new one, which connectProbe records in the shared Bluetherm. The signal inUse follows these
 * steps within the sheet, and a failure leaves the sheet open for another try.
 */
import {
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  linkedSignal,
  OnInit,
  signal,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { arrowBack, thermometerOutline } from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { platform } from '@app/device/platform';
import { inAllowedList, PROBE_SERVICES, ProbeDevice } from '@app/domain/probes/probe-device';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Bluetherm } from '@app/providers/devices/bluetherm';
import { Sheet } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { BLUETOOTH } from './bluetooth-central';
import { connectProbe, forgetProbe } from './connect-probe';

const SEARCH_MS = 5000;

const TITLES = {
  main: 'task.temperature.Settings',
  search: 'task.temperatureSetting.SearchDevices',
  help: 'task.temperatureSetting.Mydeviceisnotshown',
};

/** Connects a temperature probe, which then is the one in use. */
@Component({
  selector: 'app-temperature-setting',
  imports: [IonIcon, TranslatePipe],
  templateUrl: './temperature-setting.sheet.html',
  styles: `
    .head > .icon {
      margin-inline-start: -12px;
    }
    /* Rows that come and go would move the others from under the finger. */
    .found {
      min-height: 280px;
    }
  `,
})
export class TemperatureSettingSheet extends Sheet<ProbeDevice> implements OnInit {
  private readonly appData = inject(AppDataService);
  private readonly ble = inject(BLUETOOTH);
  private readonly destroyed = inject(DestroyRef);
  private readonly uiTool = inject(UiTool);

  readonly currentDevice = input<ProbeDevice | null>(null);

  protected readonly titles = TITLES;
  /**
   * Begins with the view that suits the given probe, and can still be set as the user moves about.
   */
  protected readonly view = linkedSignal<keyof typeof TITLES>(() =>
    this.currentDevice() ? 'main' : 'search',
  );
  protected readonly isAndroid = appState.isAndroid;
  protected readonly bluetoothEnabled = signal(false);
  protected readonly isLocationOff = signal(false);
  /**
   * A writable copy of the input: it is cleared when the probe is let go or drops out, which the
   * input itself cannot show.
   */
  protected readonly inUse = linkedSignal(this.currentDevice);
  private readonly bonded = signal<readonly ProbeDevice[]>([]);
  protected readonly bondedDevices = computed(() =>
    this.bonded().filter(({ id }) => id !== this.inUse()?.id),
  );
  protected readonly deviceList = signal<readonly ProbeDevice[]>([]);
  protected readonly isSearching = signal(true);
  /**
   * The latest search, which connectDevice waits for. Its errors are caught where it starts, so
   * waiting for it does not fail.
   */
  private search = Promise.resolve();

  constructor() {
    super();
    addIcons({ arrowBack, thermometerOutline });
  }

  async ngOnInit(): Promise<void> {
    // With Bluetooth off no search can run, so the main view comes up even when no probe is in
    // use.
    if (await this.ble.isEnabled()) this.findProbes();
    else this.view.set('main');
  }

  protected async enableBluetooth(toggle: HTMLInputElement): Promise<void> {
    try {
      await this.ble.enable();
      this.findProbes();
    } catch (error) {
      // The toggle has already switched itself on with the click, so a refusal has to switch it
      // back.
      toggle.checked = false;
      this.uiTool.showError(error, false);
    }
  }

  protected openBluetoothSetting(): void {
    this.ble.openSettings().catch((error: unknown) => this.uiTool.showError(error, false));
  }

  protected openLocationSetting(): void {
    this.ble.openLocationSettings().catch((error: unknown) => this.uiTool.showError(error, false));
  }

  /** Shows the probes nearby as they are found. */
  protected async searchDevices(): Promise<void> {
    // If the phone cannot tell whether it needs location, the search is tried all the same.
    this.isLocationOff.set(await this.ble.needsLocation().catch(() => false));
    if (this.isLocationOff()) return this.view.set('main');
    this.view.set('search');
    this.isSearching.set(true);
    // These are listed before anything is found, as a connected probe may no longer advertise
    // itself. If both are the same probe, withProbe keeps one row.
    const known = [this.inUse(), Bluetherm.autoConnectDevice];
    this.deviceList.set(known.reduce(withProbe, []));
    const search = this.ble
      .search({ services: PROBE_SERVICES, durationMs: SEARCH_MS }, (device) =>
        this.deviceList.update((list) => withProbe(list, device)),
      )
      .catch((error: unknown) => {
        console.log('The search for probes failed:', error);
        // In a browser, the user has only closed the list of devices.
        if (platform.isNative) this.uiTool.showError(error, false);
      });
    this.search = search;
    await search;
    // A newer search may have started in the meantime; the end of the older one must not hide that
    // it is still running.
    if (this.search === search) this.isSearching.set(false);
  }

  protected async connectDevice(probe: ProbeDevice): Promise<void> {
    // A probe that is in use but has lost its connection does not stop here and is connected anew.
    if (probe.id === this.inUse()?.id && this.ble.isConnected(probe.id)) return this.confirm(probe);
    const loading = this.uiTool.showLoading();
    try {
      // Phones often fail to connect while they search.
      await this.search;
      // The order decides what a failure leaves behind: if the old probe cannot be disconnected,
      // it stays in use; if the new one cannot be connected, none is.
      await this.disconnect(this.inUse());
      await this.use(probe);
    } catch (error) {
      console.log(`The probe ${probe.name} was not connected:`, error);
      // Returns without confirming, so the sheet stays open; the loading indicator is still hidden
      // by the finally block.
      return this.uiTool.warn('task.temperatureSetting.movecloserMsg');
    } finally {
      this.uiTool.hideLoadingOf(loading);
    }
    // A scan closes all sheets, also while a probe is on its way.
    if (!this.destroyed.destroyed) this.confirm(probe);
  }

  protected back(): void {
    if (this.view() === 'main') this.cancel();
    else this.view.set('main');
  }

  private findProbes(): void {
    this.bluetoothEnabled.set(true);
    // With a probe in use the search waits until the user asks for it, while the paired probes are
    // loaded either way.
    if (!this.inUse()) void this.searchDevices();
    this.ble.bondedDevices().then(
      (devices) => this.bonded.set(devices.reduce(withProbe, [])),
      (error: unknown) => console.log('The paired probes are not known:', error),
    );
  }

  private async disconnect(probe: ProbeDevice | null): Promise<void> {
    if (!probe) return;
    await this.ble.disconnect(probe.id);
    // Reached only after the disconnection has succeeded, so a probe that is still connected is
    // not forgotten.
    forgetProbe(probe);
    this.inUse.set(null);
  }

  private async use(probe: ProbeDevice): Promise<void> {
    await connectProbe(this.ble, this.appData, probe, () => {
      // The probe may drop out long after another has been chosen, so only its own entry is
      // cleared.
      if (this.inUse()?.id === probe.id) this.inUse.set(null);
    });
    this.inUse.set(probe);
  }
}

/** The list with this device, where that is a probe and not yet on it. */
function withProbe(
  list: readonly ProbeDevice[],
  device: ProbeDevice | null | undefined,
): readonly ProbeDevice[] {
  // Returning the same array tells the signal that nothing has changed, so a device that is
  // reported again does not render the list anew. The entry found first is kept.
  if (!device?.name || !inAllowedList(device.name)) return list;
  return list.some(({ id }) => id === device.id) ? list : [...list, device];
}
