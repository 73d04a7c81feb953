import { stringToBytes } from '@app/domain/probes/frames';
import {
  probe_smartsense_w,
  probe_thermwork,
  probe_tlc,
  ProbeValue,
} from '@app/domain/probes/probe-device';

const TABLES = { BlueTherm: probe_thermwork, SmartSense: probe_smartsense_w, TLC: probe_tlc };

/** A thermometer that is not there. Its fields may be changed at any time: `probe.celsius = 3.4`. */
export class SimulatedProbe {
  celsius = 21;
  battery = 80;
  /** Its answers come this much later. */
  delayMs = 0;
  /** It is switched on and in reach. */
  isOn = true;
  /** The light of a SmartSense probe: 1 not compliant, 2 compliant. */
  light = '0';

  constructor(
    readonly id: string,
    readonly name: string,
    readonly family: keyof typeof TABLES,
    private readonly serialNumber: string,
  ) {}

  get services(): string[] {
    return this.values().map(([, { service }]) => service);
  }

  /** The name of the value that it keeps in this place. */
  valueAt(service: string, characteristic: string): string {
    const value = this.values().find(
      ([, place]) => place.service === service && place.characteristic === characteristic,
    );
    if (!value) throw new Error('Characteristic not found.');
    return value[0];
  }

  placeOf(name: string): ProbeValue | undefined {
    return this.values().find(([value]) => value === name)?.[1];
  }

  read(name: string): Uint8Array {
    if (name === 'temperature') return this.temperature();
    if (name === 'battery') return Uint8Array.of(this.battery);
    if (name === 'buttonPress') return Uint8Array.of(1);
    return stringToBytes(this.serialNumber);
  }

  private values(): [string, ProbeValue][] {
    return Object.entries<ProbeValue>(TABLES[this.family]);
  }

  private temperature(): Uint8Array {
    const tenths = Math.round(this.celsius * 10);
    const frame = new DataView(new ArrayBuffer({ BlueTherm: 4, SmartSense: 5, TLC: 20 }[this.family]));
    if (this.family === 'BlueTherm') frame.setFloat32(0, this.celsius, true);
    if (this.family === 'SmartSense') {
      frame.setInt16(1, tenths, true);
      frame.setInt8(4, -1);
    }
    if (this.family === 'TLC') {
      frame.setUint32(3, Number(this.serialNumber), true);
      frame.setInt16(14, tenths, true);
    }
    return new Uint8Array(frame.buffer);
  }
}
