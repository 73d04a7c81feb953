import type { BluetoothCentral } from '@app/device/bluetooth/bluetooth';
import { markKind, type ProbeDevice } from '@app/domain/probes/probe-device';
import { Bluetherm } from '@app/providers/devices/bluetherm';
import type { AppDataService } from '@app/providers/storage/app-data.service';

/** Connects a probe. It is the one in use until it drops out, which can be long after its screen has closed. */
export async function connectProbe(
  ble: BluetoothCentral,
  appData: AppDataService,
  probe: ProbeDevice,
  onDropOut?: () => void,
): Promise<void> {
  const { services } = await ble.connect(probe.id, () => {
    forgetProbe(probe);
    onDropOut?.();
  });
  markKind(probe, services);
  Object.assign(Bluetherm, { device: probe, connected: true });
  if (!appData.getBoolean('TEMPERATURE_PROBE_AUTO_CONNECT')) return;
  Bluetherm.autoConnectCallBack = undefined;
  Bluetherm.autoConnect(ble, probe, appData);
}

/** Another probe may be in use by then. */
export function forgetProbe({ id }: ProbeDevice): void {
  if (Bluetherm.device?.id === id) Object.assign(Bluetherm, { device: null, connected: false });
}
