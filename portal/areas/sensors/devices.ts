import { type SensorRecord, SensorStatus } from '@app/domain/sensors/sensor';
import { dateTimeText, DAY_MS, HOUR_MS, MINUTE_MS, toZonedTime } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Sensor, Store } from '../../store';

/** A sensor of the company with its settings. */
export interface Device extends Sensor {
  serialNumber: string;
  isActive: boolean;
  isTestMode: boolean;
  battery: number;
  map: number | null;
  alertProfile: number | null;
  alertSchedule: number | null;
  /** Paths are relative to the portal's address; the primary photo is marked. */
  files: { fileName: string; path: string; isPrimary: boolean }[];
  /** In milliseconds, like the other times. */
  installed: number;
  /** When its current excursion or silence began, if there is one. */
  troubleSince: number;
  mutedUntil: number;
}

export const UNKNOWN_SENSOR = 'This sensor is not in your stores.';
export const ALWAYS = 1;
export const STORE_HOURS = 2;

const COOLER_FILES = [
  { fileName: 'Cold room.jpg', path: 'documents/cooler.jpg', isPrimary: true },
  { fileName: 'Cleaning plan.pdf', path: 'documents/cleaning-plan.pdf', isPrimary: false },
];
const SPECIAL: Partial<Record<number, Partial<Device>>> = {
  701: { map: 1, files: COOLER_FILES },
  702: { map: 1 },
  703: { battery: 5 },
  704: { alertSchedule: STORE_HOURS, battery: 18 },
  706: { isActive: false },
};

export const devices = ({ company }: Store): Device[] =>
  company.sensors.map((sensor) => ({
    ...sensor,
    serialNumber: `KS-${sensor.id}`,
    isActive: true,
    isTestMode: false,
    battery: 60 + (sensor.id % 5) * 8,
    map: null,
    alertProfile: 1,
    alertSchedule: ALWAYS,
    files: [],
    installed: Date.now() - 200 * DAY_MS,
    troubleSince: Date.now() - (sensor.reading === null ? 5 * HOUR_MS : 110 * MINUTE_MS),
    mutedUntil: 0,
    ...structuredClone(SPECIAL[sensor.id]),
  }));

export function devicesInReach({ store, session }: LoggedInContext): Device[] {
  const stores = store.storesOf(session.focus.org).map(({ id }) => id);
  return store.records(devices).filter((device) => stores.includes(device.store));
}

export function findDevice(id: unknown, context: LoggedInContext): Device | undefined {
  return devicesInReach(context).find((device) => device.id === Number(id));
}

export function statusOf({ isActive, reading, range: [low, high] }: Device): number {
  if (!isActive) return SensorStatus.Inactive;
  if (reading === null) return SensorStatus.Offline;
  return reading < low || reading > high ? SensorStatus.Excursion : SensorStatus.Active;
}

/** The time of the last reading. An offline or inactive sensor has sent none since `troubleSince`. */
export function lastHeard(device: Device): number {
  return device.isActive && device.reading !== null ? Date.now() : device.troubleSince;
}

/** Milliseconds by which the clocks of the user's store are ahead of this machine's. */
export function clockOffset({ session }: LoggedInContext): number {
  const now = new Date(Math.floor(Date.now() / MINUTE_MS) * MINUTE_MS);
  return toZonedTime(session.focus.org.timeZone, now).getTime() - now.getTime();
}

/**
 * Formats times in the zone of the store. One offset serves all: looking up the zone for each reading of a month is
 * slow.
 */
export function timeWriter(context: LoggedInContext): (moment: number) => string {
  const offset = clockOffset(context);
  return (moment) => dateTimeText(new Date(moment + offset), context.session.person);
}

export function departmentName({ department }: Device, { company }: Store): string | undefined {
  return company.departments.find(({ id }) => id === department)?.name;
}

export function sensorRecord(device: Device, context: LoggedInContext): SensorRecord {
  return {
    deviceId: device.id,
    label: device.name,
    serialNumber: device.serialNumber,
    orgName: departmentName(device, context.store),
    status: statusOf(device),
    isMute: device.mutedUntil > Date.now(),
    isTestMode: device.isTestMode,
    latestTemperature: device.isActive ? device.reading : null,
    tempRangeMin: device.range[0],
    tempRangeMax: device.range[1],
    lastReading: timeWriter(context)(lastHeard(device)),
    latestBattery: device.battery,
    showPhoto: device.files.some(({ isPrimary }) => isPrimary),
  };
}

export function attachmentsOf({ files }: Device, { address }: LoggedInContext) {
  return files.map(({ path, ...file }) => ({ ...file, fileUrl: address + path }));
}
