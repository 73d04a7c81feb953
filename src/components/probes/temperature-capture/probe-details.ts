import { defer, EMPTY, exhaustMap, filter, Observable, takeWhile, timer } from 'rxjs';
import type { BluetoothCentral } from '@app/device/bluetooth/bluetooth';
import { ConvertText } from '@app/domain/probes/frames';
import {
  inAllowedList,
  probe_smartsense_w,
  probe_thermwork,
  ProbeDevice,
  ProbeValue,
} from '@app/domain/probes/probe-device';

type Central = Pick<BluetoothCentral, 'notifications' | 'read'>;

/** Some probes repeat their last press to whoever begins to listen. */
const REPEATED_PRESS_MS = 2000;

/** The last characters of a serial number, which tell probes apart. */
const SERIAL_LENGTH = 5;

/**
 * The battery level of a probe in percent, requested until the probe knows it. This also completes the probe's name.
 */
export function probeDetails(
  ble: Central,
  probe: ProbeDevice,
  periodMs: number,
): Observable<number> {
  if (probe.isTLC) return EMPTY;
  return timer(0, periodMs).pipe(
    exhaustMap(() => readDetails(ble, probe)),
    takeWhile((battery) => !battery, true),
  );
}

/** Tells of each press of a BlueTherm probe's button. */
export function buttonPresses(
  ble: Central,
  { id, isTLC, isSSWhite }: ProbeDevice,
): Observable<unknown> {
  if (isTLC || isSSWhite) return EMPTY;
  const { service, characteristic } = probe_thermwork.buttonPress;
  return defer(() => {
    const begin = Date.now();
    return ble.notifications(id, service, characteristic).pipe(
      filter((_, count) => count > 0 || Date.now() - begin >= REPEATED_PRESS_MS),
      filter(([value]) => value === 1),
    );
  });
}

/** A TLC probe tells its serial number with each reading. */
export function addSerialNumber(probe: ProbeDevice, serialNumber = ''): void {
  if (!probe.name.includes(serialNumber)) probe.name += ` ${serialNumber}`;
}

async function readDetails(ble: Central, probe: ProbeDevice): Promise<number> {
  const read = ({ service, characteristic }: ProbeValue) =>
    ble.read(probe.id, service, characteristic);
  if (probe.isSSWhite) {
    const serialNumber = ConvertText(await read(probe_smartsense_w.sn)).slice(-SERIAL_LENGTH);
    if (!probe.name.includes(serialNumber)) probe.name += serialNumber;
  } else if (isGeneral(probe.name)) {
    const name = ConvertText(await read(probe_thermwork.deviceName));
    if (inAllowedList(name)) probe.name = name;
  }
  const [battery = 0] = await read(probe_thermwork.battery);
  // The byte is signed: one that is too high stands for a level below zero.
  return battery > 127 ? 0 : Math.min(battery, 100);
}

/** Probes of one kind advertise the same name; the one that they keep tells them apart. */
function isGeneral(name: string): boolean {
  return name.replace('Thermapen', '').length < 8;
}
