import { stringToBytes } from '@app/domain/probes/frames';
import {
  probe_smartsense_w,
  probe_thermwork,
  probe_tlc,
  ProbeValue,
} from '@app/domain/probes/probe-device';
import { longId } from '@app/device/bluetooth/bluetooth-ids';

const TABLES: Record<'BlueTherm' | 'SmartSense' | 'TLC', Record<string, ProbeValue>> = {
  BlueTherm: probe_thermwork,
  SmartSense: probe_smartsense_w,
  TLC: probe_tlc,
};

/** A simulated thermometer. Its fields can be changed at any time: `probe.celsius = 3.4`. */
export class SimulatedProbe {
  celsius = 21;
  battery = 80;
  /** Delays its answers. */
  delayMs = 0;
  /** Whether it is switched on and in range. */
  isOn = true;
  /** What the app has set the light of a SmartSense probe to: 1 not compliant, 2 compliant. */
  light = '0';

  constructor(
    readonly id: string,
    readonly name: string,
    readonly family: keyof typeof TABLES,
    private readonly serialNumber: string,
  ) {}

  get services(): string[] {
    return Object.values(TABLES[this.family]).map(({ service }) => longId(service));
  }

  placeOf(value: string): { service: string; characteristic: string } {
    const { service, characteristic } = TABLES[this.family][value];
    return { service: longId(service), characteristic: longId(characteristic) };
  }

  /** The value of the characteristic with this id. */
  read(id: string): Uint8Array {
    const [value] =
      Object.entries(TABLES[this.family]).find(
        ([, { characteristic }]) => longId(characteristic) === id,
      ) ?? [];
    if (!value) throw new Error('Characteristic not found.');
    if (value === 'temperature') return this.temperature();
    if (value === 'battery') return Uint8Array.of(this.battery);
    if (value === 'buttonPress') return Uint8Array.of(1);
    return stringToBytes(this.serialNumber);
  }

  private temperature(): Uint8Array {
    const tenths = Math.round(this.celsius * 10);
    const frame = new DataView(new ArrayBuffer(20));
    if (this.family === 'BlueTherm') {
      frame.setFloat32(0, this.celsius, true);
      return new Uint8Array(frame.buffer, 0, 4);
    }
    if (this.family === 'SmartSense') {
      frame.setInt16(1, tenths, true);
      frame.setInt8(4, -1);
    } else {
      frame.setUint32(3, Number(this.serialNumber), true);
      frame.setInt16(14, tenths, true);
    }
    return new Uint8Array(frame.buffer);
  }
}
