import type { BleClient as BleClientObject } from '@capacitor-community/bluetooth-le';
import { Observable } from 'rxjs';
import { pause } from '@app/common/pause';
import { longId } from './bluetooth-ids';
import { deviceDetails } from '@app/device/device-info';
import { platform } from '@app/device/platform';

export interface BluetoothDevice {
  id: string;
  /** Empty when the device does not report one. */
  name: string;
}

/** A connected device with the ids of the services that it offers. */
export interface Peripheral {
  id: string;
  services: string[];
}

export interface Search {
  /** The services that the app will use: a browser gives access to no others. */
  services: readonly string[];
  durationMs: number;
}

export type Client = typeof BleClientObject;
type Listener = () => void;

/** The pause between two attempts to connect a device in auto-connect mode. */
const RETRY_MS = 5000;
/** The last version of Android that finds Bluetooth devices only while its location is on. */
const LAST_WITH_LOCATION = 11;

/**
 * The device's Bluetooth LE: searches, connects, keeps devices connected, and exchanges values with them. Services and
 * characteristics are named by their ids, of which the short ones are the assigned numbers.
 */
export class BluetoothCentral {
  /** The connected devices, each with the listeners for its disconnection. */
  private readonly links = new Map<string, Set<Listener>>();
  private readonly attempts = new Map<string, Promise<void>>();
  /** The devices in auto-connect mode, each with a token of the call that started it. */
  private readonly autoConnects = new Map<string, object>();
  private starting?: Promise<Client>;
  private lastExchange: Promise<unknown> = Promise.resolve();
  private lastSearch = 0;

  constructor(private readonly start: () => Promise<Client>) {}

  /** Whether Bluetooth is on and the app may use it. */
  async isEnabled(): Promise<boolean> {
    const isOn = this.client().then((client) => client.isEnabled());
    return isOn.catch(() => false);
  }

  /** Asks the user to switch Bluetooth on; fails when they refuse. Android only. */
  async enable(): Promise<void> {
    await (await this.client()).requestEnable();
  }

  /** Opens the system's Bluetooth settings. Android only. */
  async openSettings(): Promise<void> {
    await (await this.client()).openBluetoothSettings();
  }

  /** Whether a search would find nothing until the user switches the phone's location on. */
  async needsLocation(): Promise<boolean> {
    if (platform.name !== 'android') return false;
    if (parseInt((await deviceDetails()).osVersion) > LAST_WITH_LOCATION) return false;
    return !(await (await this.client()).isLocationEnabled());
  }

  /** Opens the system's location settings. Android only. */
  async openLocationSettings(): Promise<void> {
    await (await this.client()).openLocationSettings();
  }

  /** The devices that the user has paired with this one. Only Android lists them. */
  async bondedDevices(): Promise<BluetoothDevice[]> {
    if (platform.name !== 'android') return [];
    const devices = await (await this.client()).getBondedDevices();
    return devices.map(({ deviceId: id, name = '' }) => ({ id, name }));
  }

  /** Reports nearby devices until the time is up. A browser lets the user pick one of them instead. */
  async search(
    { services, durationMs }: Search,
    onFound: (device: BluetoothDevice) => void,
  ): Promise<void> {
    const client = await this.client();
    if (!platform.isNative) {
      const picked = await client.requestDevice({ optionalServices: services.map(longId) });
      return onFound({ id: picked.deviceId, name: picked.name ?? '' });
    }
    const search = ++this.lastSearch;
    // An iPhone refuses a search while the last one goes on.
    await client.stopLEScan();
    await client.requestLEScan({}, ({ device, localName }) =>
      onFound({ id: device.deviceId, name: device.name ?? localName ?? '' }),
    );
    await pause(durationMs);
    if (search === this.lastSearch) await client.stopLEScan();
  }

  isConnected(id: string): boolean {
    return this.links.has(id);
  }

  /** Connects a device, or uses its open connection. `onLost` is called once, when the connection ends. */
  async connect(id: string, onLost?: Listener): Promise<Peripheral> {
    const client = await this.client();
    const attempt =
      this.attempts.get(id) ?? this.link(client, id).finally(() => this.attempts.delete(id));
    this.attempts.set(id, attempt);
    await attempt;
    const services = await this.whileConnected(id, () => client.getServices(id));
    if (onLost) this.links.get(id)?.add(onLost);
    return { id, services: services.map(({ uuid }) => uuid) };
  }

  /** Connects a device whenever it is in range, until `disconnect` is called. */
  autoConnect(id: string, onConnected: (device: Peripheral) => void, onLost: Listener): void {
    const call = {};
    this.autoConnects.set(id, call);
    void this.keepConnected(id, () => this.autoConnects.get(id) === call, onConnected, onLost);
  }

  isAutoConnecting(id: string): boolean {
    return this.autoConnects.has(id);
  }

  async disconnect(id: string): Promise<void> {
    this.autoConnects.delete(id);
    if (!this.links.has(id) && !this.attempts.has(id)) return;
    await (await this.client()).disconnect(id);
    this.end(id);
  }

  read(id: string, service: string, characteristic: string): Promise<Uint8Array> {
    return this.exchange(id, async (client) =>
      bytesOf(await client.read(id, longId(service), longId(characteristic))),
    );
  }

  writeWithoutResponse(
    id: string,
    service: string,
    characteristic: string,
    bytes: Uint8Array<ArrayBuffer>,
  ): Promise<void> {
    const value = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
    return this.exchange(id, (client) =>
      client.writeWithoutResponse(id, longId(service), longId(characteristic), value),
    );
  }

  /** The values that the device sends by itself, for as long as someone subscribes. Fails when the device is lost. */
  notifications(id: string, service: string, characteristic: string): Observable<Uint8Array> {
    const place = [id, longId(service), longId(characteristic)] as const;
    return new Observable((listener) => {
      const onLost = () => listener.error(lost(id));
      this.links.get(id)?.add(onLost);
      const start = this.exchange(id, (client) =>
        client.startNotifications(...place, (value) => listener.next(bytesOf(value))),
      );
      start.catch((error: unknown) => listener.error(error));
      return () => {
        this.links.get(id)?.delete(onLost);
        const stop = this.exchange(id, (client) => client.stopNotifications(...place));
        stop.catch(() => undefined);
      };
    });
  }

  private client(): Promise<Client> {
    this.starting ??= this.start().catch((error: unknown) => {
      this.starting = undefined;
      throw error;
    });
    return this.starting;
  }

  private async link(client: Client, id: string): Promise<void> {
    if (this.links.has(id)) return;
    // Except on Android, a device must have been found or retrieved since the start before it can be connected.
    if (platform.name !== 'android') await client.getDevices([id]).catch(() => undefined);
    await client.connect(id, () => this.end(id));
    this.links.set(id, new Set());
  }

  private end(id: string): void {
    const listeners = this.links.get(id) ?? [];
    this.links.delete(id);
    for (const listener of listeners) listener();
  }

  private async keepConnected(
    id: string,
    isWanted: () => boolean,
    onConnected: (device: Peripheral) => void,
    onLost: Listener,
  ): Promise<void> {
    // Only once: a user who has refused Bluetooth must not be asked again at each attempt.
    await this.client().catch(() => undefined);
    while (isWanted()) {
      let end: Listener = () => undefined;
      const ended = new Promise<void>((resolve) => (end = resolve));
      const device = this.starting && (await this.connect(id, end).catch(() => null));
      if (!isWanted()) return;
      if (device) {
        onConnected(device);
        await ended;
        onLost();
      } else {
        await pause(RETRY_MS);
      }
    }
  }

  /** Runs calls one after another: phones lose calls that overlap. */
  private exchange<T>(id: string, call: (client: Client) => Promise<T>): Promise<T> {
    const exchange = this.lastExchange.then(async () => {
      const client = await this.client();
      return this.whileConnected(id, () => call(client));
    });
    this.lastExchange = exchange.catch(() => undefined);
    return exchange;
  }

  /** Rejects as soon as the device is lost: some phones leave the call unanswered for seconds. */
  private whileConnected<T>(id: string, call: () => Promise<T>): Promise<T> {
    const listeners = this.links.get(id);
    if (!listeners) return Promise.reject(lost(id));
    return new Promise((resolve, reject) => {
      const onLost = () => reject(lost(id));
      listeners.add(onLost);
      call()
        .then(resolve, reject)
        .finally(() => listeners.delete(onLost));
    });
  }
}

export const bluetooth = new BluetoothCentral(async () => {
  const { BleClient } = await import('@capacitor-community/bluetooth-le');
  // The plug-in's own queue would block all calls while it tries to reach a device that is switched off.
  BleClient.disableQueue();
  // Otherwise Android would refuse Bluetooth to whoever keeps their precise location to themselves.
  await BleClient.initialize({ androidNeverForLocation: true });
  return BleClient;
});

function bytesOf({ buffer, byteOffset, byteLength }: DataView): Uint8Array {
  return new Uint8Array(buffer, byteOffset, byteLength);
}

function lost(id: string): Error {
  return new Error(`The Bluetooth device ${id} is not connected.`);
}
