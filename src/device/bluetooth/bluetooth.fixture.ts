/*
 * Builds a `BluetoothCentral` whose client answers from simulated probes, and returns it with the
 * simulated phone so that a test can control both ends. Calls go from the client to the phone's
 * `answers`; events come back through one map of listeners, looked up by event name. Values cross
 * in hexadecimal and are turned into the `DataView` that the central expects.
 */
import { BluetoothCentral, Client } from './bluetooth';
import { SimulatedBluetooth } from '@app/device/simulated/simulated-bluetooth';

type Listener = (event?: unknown) => void;

/** The app's Bluetooth over simulated probes, without the native shell between them. */
export function simulatedCentral(): { ble: BluetoothCentral; phone: SimulatedBluetooth } {
  // One listener for each event name: registering again under the same name replaces the earlier
  // one.
  const listeners = new Map<string, Listener>();
  const phone = new SimulatedBluetooth((event, detail) => listeners.get(event)?.(detail));
  // The method is looked up at each call, so a test can replace an answer by spying on
  // `phone.answers`.
  const call = async (method: keyof typeof phone.answers, ...place: string[]): Promise<unknown> => {
    const [deviceId, service, characteristic] = place;
    return phone.answers[method]({ deviceId, service, characteristic, value: '' });
  };
  const client = {
    isEnabled: async () => phone.isOn,
    getDevices: async () => [],
    requestLEScan: async (_options: object, onFound: Listener) => {
      listeners.set('onScanResult', onFound);
      await call('requestLEScan');
    },
    stopLEScan: () => call('stopLEScan'),
    connect: async (id: string, onLost: Listener) => {
      await call('connect', id);
      // Set only after the connection succeeds, so a failed attempt leaves no listener behind.
      listeners.set(`disconnected|${id}`, onLost);
    },
    disconnect: (id: string) => call('disconnect', id),
    getServices: async (id: string) =>
      ((await call('getServices', id)) as { services: unknown }).services,
    read: async (...place: string[]) => bytesIn(await call('read', ...place)),
    startNotifications: async (
      id: string,
      service: string,
      characteristic: string,
      onValue: Listener,
    ) => {
      const onEvent = (event: unknown) => onValue(bytesIn(event));
      // Registered before the start, so that a value sent at once is not missed.
      listeners.set(`notification|${id}|${service}|${characteristic}`, onEvent);
      await call('startNotifications', id, service, characteristic);
    },
    stopNotifications: (...place: string[]) => call('stopNotifications', ...place),
  };
  const ble = new BluetoothCentral(async () => {
    await call('initialize');
    // The cast covers a partial client: methods not listed above, such as `requestEnable`, would
    // fail when called.
    return client as unknown as Client;
  });
  return { ble, phone };
}

/** The plug-in passes bytes in hexadecimal. */
function bytesIn(event: unknown): DataView {
  const { value } = event as { value: string };
  // Two digits make one byte: "1a2b" becomes 26 and 43. Text without a pair gives an empty view.
  const bytes = value.match(/../g)?.map((byte) => parseInt(byte, 16)) ?? [];
  return new DataView(Uint8Array.from(bytes).buffer);
}
