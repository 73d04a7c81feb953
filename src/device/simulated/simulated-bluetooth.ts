/*
 * Answers the Bluetooth plug-in's calls from three made-up probes and emits the events that a
 * phone would send. `links` holds the state between calls: `connect` opens an entry,
 * `startNotifications` adds a characteristic to it, and `end` drops it, so notifications have to
 * be started again after each connection. A failing call throws, which the async `answer` of the
 * simulated phone turns into a rejected promise. Readings leave through `notify`, started by a
 * timer or a button.
 */
import { SimulatedProbe } from './simulated-probe';

interface Phone {
  platform: string;
  osVersion: string;
}

interface Options {
  deviceId: string;
  service: string;
  characteristic: string;
  value: string;
}

const MEASURE_MS = 1000;
/** From this version on, Android finds Bluetooth devices also while its location is off. */
const FREE_OF_LOCATION = 12;

/** Simulates the phone's Bluetooth, with a probe of each family in range. */
export class SimulatedBluetooth {
  isOn = true;
  /** Whether the phone's location is switched on. */
  isLocationOn = true;
  /** Whether the user lets the app know the precise location. */
  isLocationPrecise = true;
  readonly probes = [
    new SimulatedProbe('SIM:BLUETHERM', 'Thermapen', 'BlueTherm', '17041234 Thermapen'),
    new SimulatedProbe('SIM:SMARTSENSE', 'Temp Probe ', 'SmartSense', 'SSW0012345'),
    new SimulatedProbe('SIM:TLC', 'TLC', 'TLC', '200412345'),
  ];

  private isScanning = false;
  /** The connected probes, each with the characteristics that it notifies. */
  private readonly links = new Map<SimulatedProbe, Set<string>>();

  /**
   * The phone is asked for anew at each check, because its device is not yet set while this object
   * is being built.
   */
  constructor(
    private readonly emit: (event: string, detail?: unknown) => void,
    private readonly phone = (): Phone => ({ platform: 'ios', osVersion: '18.0' }),
  ) {
    setInterval(() => this.measure(), MEASURE_MS);
  }

  /** What the phone answers to the app's Bluetooth plug-in. */
  readonly answers = {
    // Android 14 with `androidNeverForLocation` passes without the precise location; Android 11
    // needs it even with that flag.
    initialize: ({ androidNeverForLocation }: { androidNeverForLocation?: boolean }) => {
      const isFree = androidNeverForLocation && !this.needsLocation();
      if (this.phone().platform === 'android' && !isFree && !this.isLocationPrecise)
        throw new Error('Permission denied.');
    },
    isEnabled: () => ({ value: this.isOn }),
    isLocationEnabled: () => ({ value: this.isLocationOn }),
    openLocationSettings: () => void (this.isLocationOn = true),
    requestEnable: () => void (this.isOn = true),
    openBluetoothSettings: () => undefined,
    getBondedDevices: () => ({ devices: this.probes.slice(0, 1).map(asDevice) }),
    getDevices: () => ({ devices: this.probes.map(asDevice) }),
    // On iOS a second scan without a stop fails and also ends the first, so a third one succeeds;
    // Android just advertises again.
    requestLEScan: () => {
      const isRefused = this.isScanning && this.phone().platform === 'ios';
      this.isScanning = !isRefused;
      if (isRefused) throw new Error('Already scanning. Stopping now.');
      this.advertise();
    },
    stopLEScan: () => void (this.isScanning = false),
    connect: async (options: Options) => {
      const probe = this.find(options);
      await pause(probe.delayMs);
      // Checked after the pause, so a probe that drops out meanwhile fails the connection.
      if (!probe.isOn) throw new Error('Connection timeout.');
      this.links.set(probe, new Set());
    },
    disconnect: (options: Options) => this.end(this.find(options)),
    getServices: (options: Options) => ({
      services: this.find(options).services.map((uuid) => ({ uuid, characteristics: [] })),
    }),
    read: async (options: Options) => {
      const probe = this.find(options);
      await pause(probe.delayMs);
      // Throws when the connection has ended during the pause.
      this.link(probe);
      return { value: toHex(probe.read(options.characteristic)) };
    },
    writeWithoutResponse: (options: Options) => {
      // The value is one byte in hex: 31 is 49, the character "1".
      this.find(options).light = String.fromCharCode(parseInt(options.value, 16));
    },
    startNotifications: (options: Options) =>
      void this.link(this.find(options)).add(options.characteristic),
    stopNotifications: (options: Options) =>
      void this.links.get(this.find(options))?.delete(options.characteristic),
  };

  /** Switches a probe off, or carries it out of range, even during a call. */
  dropOut(probe: SimulatedProbe): void {
    probe.isOn = false;
    this.end(probe);
  }

  /** The button of a BlueTherm probe submits the reading; a TLC probe measures only when it is pressed. */
  pressButton(probe: SimulatedProbe): void {
    // A SmartSense probe is left out, as `measure` sends its readings each second.
    if (probe.family !== 'SmartSense') {
      this.notify(probe, probe.family === 'TLC' ? 'temperature' : 'buttonPress');
    }
  }

  private measure(): void {
    for (const probe of this.links.keys()) {
      if (probe.family === 'SmartSense') this.notify(probe, 'temperature');
    }
  }

  private notify(probe: SimulatedProbe, value: string): void {
    const { service, characteristic } = probe.placeOf(value);
    // A reading is lost unless the probe is connected and the app has asked for this
    // characteristic.
    if (!this.links.get(probe)?.has(characteristic)) return;
    this.emit(`notification|${probe.id}|${service}|${characteristic}`, {
      value: toHex(probe.read(characteristic)),
    });
  }

  private needsLocation(): boolean {
    const { platform, osVersion } = this.phone();
    // `parseInt` keeps the major version only: 8.1.0 gives 8, which is below 12.
    return platform === 'android' && parseInt(osVersion) < FREE_OF_LOCATION;
  }

  private advertise(): void {
    // The scan still succeeds, but finds nothing.
    if (this.needsLocation() && !this.isLocationOn) return;
    for (const probe of this.probes.filter(({ isOn }) => isOn && this.isOn)) {
      // Even without a delay, the timer lets the scan call return before its first result.
      setTimeout(() => this.emit('onScanResult', { device: asDevice(probe) }), probe.delayMs);
    }
  }

  private end(probe: SimulatedProbe): void {
    // Only an open link is reported, so a second call for the same connection emits nothing.
    if (this.links.delete(probe)) this.emit(`disconnected|${probe.id}`);
  }

  private find({ deviceId }: Options): SimulatedProbe {
    const probe = this.probes.find(({ id }) => id === deviceId);
    if (!probe) throw new Error('Device not found.');
    return probe;
  }

  private link(probe: SimulatedProbe): Set<string> {
    const link = this.links.get(probe);
    if (!link) throw new Error('Not connected to device.');
    return link;
  }
}

function asDevice({ id: deviceId, name }: SimulatedProbe): { deviceId: string; name: string } {
  return { deviceId, name };
}

function toHex(bytes: Uint8Array): string {
  // Padding keeps two digits for each byte: 10 becomes 0a.
  return [...bytes].map((byte) => byte.toString(16).padStart(2, '0')).join('');
}

async function pause(ms: number): Promise<void> {
  if (ms) await new Promise((resolve) => setTimeout(resolve, ms));
}
