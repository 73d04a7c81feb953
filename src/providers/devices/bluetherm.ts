import { AppDataKeys } from '@app/common/app-data-keys';
import { bluetooth, BluetoothCentral, Peripheral } from '@app/device/bluetooth/bluetooth';
import * as commands from '@app/domain/probes/bluetherm-commands';
import * as frames from '@app/domain/probes/frames';
import * as tables from '@app/domain/probes/probe-device';
import type { ProbeDevice } from '@app/domain/probes/probe-device';
import type { AppDataService } from '@app/providers/storage/app-data.service';

type Central = Pick<
  BluetoothCentral,
  'autoConnect' | 'disconnect' | 'isAutoConnecting' | 'isConnected'
>;

interface ProbeState {
  /** The probe that the app is connected to. */
  device: ProbeDevice | null;
  connected: boolean;
  /** The probe that is connected whenever it is in reach. */
  autoConnectDevice?: ProbeDevice;
  /** Called each time that probe becomes connected; an open temperature page sets it. */
  autoConnectCallBack?: (connection: Peripheral) => void;
}

/** The pause between disconnecting one probe and connecting the next. */
const SWITCH_MS = 2000;

let switching: ReturnType<typeof setTimeout> | undefined;

const state: ProbeState = { device: null, connected: false };

/** The driver of the food thermometers: the one probe in use, the probes' tables, frames and commands. */
export const Bluetherm = Object.assign(state, {
  ...tables,
  ...frames,
  ...commands,
  ...commands.BLUETHERM_NUMBERS,
  isBle: tables.inAllowedList,
  autoConnect,
  updateConnection,
});

/** Keeps a probe connected from now on; with the app data it is also remembered for the next start. */
function autoConnect(
  ble: Central,
  device: ProbeDevice | null | undefined,
  appData?: AppDataService,
): void {
  if (!device) return;
  clearTimeout(switching);
  const current = state.autoConnectDevice;
  const isSame = current?.id === device.id;
  if (isSame && ble.isAutoConnecting(device.id)) {
    console.log(`already in auto connect mode.${device.name}`);
    return;
  }
  appData?.set(AppDataKeys.AUTO_CONNECT_BLE_DEVICE, JSON.stringify(device));
  if (current && !isSame) {
    disconnect(ble, current);
    switching = setTimeout(() => {
      state.autoConnectDevice = undefined;
      autoConnect(ble, device);
    }, SWITCH_MS);
    return;
  }
  state.autoConnectDevice = device;
  ble.autoConnect(
    device.id,
    (connection) => {
      tables.markKind(device, connection.services);
      state.device = device;
      state.connected = true;
      state.autoConnectCallBack?.(connection);
    },
    () => {
      // The user may have connected another probe meanwhile.
      if (state.device?.id === device.id) forget();
    },
  );
}

function disconnect(ble: Central, { id, name }: ProbeDevice): void {
  ble.disconnect(id).then(
    () => console.log(`auto connect disconnect ${name}`),
    (error: unknown) => console.log(`auto connect devices failed ${name}`, error),
  );
}

/** Asks whether the probe in use is still connected. */
function updateConnection(ble: Central): void {
  state.connected = !!state.device && ble.isConnected(state.device.id);
  if (!state.connected) forget();
}

function forget(): void {
  state.device = null;
  state.connected = false;
}

/** Connects the probe that was remembered when the app last ran. */
export function reconnectStoredProbe(stored: string): void {
  try {
    const device = JSON.parse(stored) as ProbeDevice | null;
    if (device?.id) autoConnect(bluetooth, device);
  } catch (error) {
    console.log('The stored probe cannot be read:', error);
  }
}
