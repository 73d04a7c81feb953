import type { ReadOptions, WriteOptions } from '@capacitor-community/bluetooth-le';
import { SimulatedProbe } from './simulated-probe';

type Emit = (event: string, detail?: unknown) => void;

const NOTIFY_MS = 1000;
const SHORT_ID = /^0000(....)-0000-1000-8000-00805f9b34fb$/;

/** Plays the phone's Bluetooth with a probe of each family in reach. */
export class SimulatedBluetooth {
  isOn = true;
  readonly probes = [
    new SimulatedProbe('SIM:THERM', 'Thermapen', 'BlueTherm', '17041234 Thermapen'),
    new SimulatedProbe('SIM:SMART', 'Temp Probe ', 'SmartSense', 'SSW0012345'),
    new SimulatedProbe('SIM:TLC', 'TLC', 'TLC', '200412345'),
  ];

  /** The connected probes, each with the values that it notifies. */
  private readonly links = new Map<SimulatedProbe, Set<string>>();

  constructor(private readonly emit: Emit) {}

  /** What the phone answers to the Bluetooth plug-in. */
  readonly answers: Record<string, (options: never) => unknown> = {
    initialize: () => undefined,
    isEnabled: () => ({ value: this.isOn }),
    requestEnable: () => void (this.isOn = true),
    openBluetoothSettings: () => undefined,
    getBondedDevices: () => ({ devices: this.probes.slice(0, 1).map(asDevice) }),
    getDevices: () => ({ devices: this.probes.map(asDevice) }),
    requestLEScan: () => this.advertise(),
    stopLEScan: () => undefined,
    connect: (options: ReadOptions) => this.connect(options),
    disconnect: (options: ReadOptions) => this.end(this.find(options)),
    getServices: (options: ReadOptions) => ({
      services: this.find(options).services.map((service) => ({ uuid: longId(service) })),
    }),
    read: (options: ReadOptions) => this.read(options),
    writeWithoutResponse: (options: WriteOptions) => this.write(options),
    startNotifications: (options: ReadOptions) => this.listen(options),
    stopNotifications: (options: ReadOptions) => this.stopListening(options),
  };

  /** The probe is switched off or out of reach, in the middle of whatever it was doing. */
  dropOut(probe: SimulatedProbe): void {
    probe.isOn = false;
    this.end(probe);
  }

  /** A BlueTherm probe submits the reading with its button; a TLC probe measures only then. */
  pressButton(probe: SimulatedProbe): void {
    this.notify(probe, probe.family === 'TLC' ? 'temperature' : 'buttonPress');
  }
}
