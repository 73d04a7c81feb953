import { exhaustMap, filter, map, Observable, timer } from 'rxjs';
import type { BluetoothCentral } from '@app/device/bluetooth/bluetooth';
import { readBlueTherm, readSSPWhite, readTLCAdHoc } from '@app/domain/probes/frames';
import {
  probe_smartsense_w,
  probe_thermwork,
  probe_tlc,
  ProbeDevice,
  ProbeValue,
} from '@app/domain/probes/probe-device';

export interface ProbeReading {
  celsius: number;
  /** Only TLC probes send it, with each reading. */
  serialNumber?: string;
}

/**
 * What a connected probe measures, for as long as someone is subscribed: a BlueTherm probe is asked once a period, the
 * others send readings by themselves. It fails when the probe disconnects, or answers without a temperature.
 */
export function probeReadings(
  ble: Pick<BluetoothCentral, 'notifications' | 'read'>,
  { id, isTLC, isSSWhite }: ProbeDevice,
  periodMs = 1000,
): Observable<ProbeReading> {
  const notified = ({ service, characteristic }: ProbeValue) =>
    ble.notifications(id, service, characteristic);
  if (isTLC) {
    return notified(probe_tlc.temperature).pipe(
      map(readTLCAdHoc),
      filter((frame) => frame !== null),
      map(({ temperature: celsius, serialNumber }) => ({ celsius, serialNumber })),
    );
  }
  if (isSSWhite) {
    return notified(probe_smartsense_w.temperature).pipe(
      map(readSSPWhite),
      filter((celsius) => celsius !== null),
      map((celsius) => ({ celsius })),
    );
  }
  const { service, characteristic } = probe_thermwork.temperature;
  return timer(periodMs, periodMs).pipe(
    exhaustMap(() => ble.read(id, service, characteristic)),
    map(readBlueTherm),
    map((celsius) => {
      if (celsius === null) throw new Error(`The probe ${id} told no temperature.`);
      return { celsius };
    }),
  );
}
