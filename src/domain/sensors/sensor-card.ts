/*
 * Prepares sensors and alerts for the home card: the status chips and their filter, a lookup from
 * a sensor to its newest alert, and the title to show. Statuses and ids can arrive as numbers or
 * as text, so statuses go through isSameValue and ids become text before they serve as keys.
 */
import { parseDateTime } from '@app/common/dates/reading';
import { isNullOrEmpty, isSameValue, textOf } from '@app/common/records';
import { type SensorAlert, type SensorRecord, SensorStatus } from './sensor';
import type { SensorStatusFilter } from './sensor-status';

export type ChipId = SensorStatusFilter['id'];

/** The chips of the home card. */
export const CHIPS: Record<ChipId, { label: string; status?: number }> = {
  all: { label: 'sollant.widget.sensor.all' },
  active: { label: 'additionalTranslation.Active', status: SensorStatus.Active },
  exception: { label: 'sollant.widget.sensor.exceptions', status: SensorStatus.Excursion },
  offline: { label: 'additionalTranslation.Offline', status: SensorStatus.Offline },
  inactive: { label: 'additionalTranslation.Inactive', status: SensorStatus.Inactive },
};

export function filterSensorsByStatus(sensors: SensorRecord[], id: ChipId): SensorRecord[] {
  const { status } = CHIPS[id];
  // The "all" chip has no status and returns the given array itself, not a copy.
  return status ? sensors.filter((sensor) => isSameValue(sensor.status, status)) : sensors;
}

/** The newest alert of each sensor, by the sensor's id as text. */
export function indexAlertsByDevice(alerts: readonly SensorAlert[]): Map<string, SensorAlert> {
  const time = ({ startTime }: SensorAlert) => parseDateTime(startTime).getTime();
  const newest = new Map<string, SensorAlert>();
  // Without this filter, alerts that have no sensor id would share one key such as "undefined".
  for (const alert of alerts.filter(({ deviceId }) => !isNullOrEmpty(deviceId))) {
    const known = newest.get(String(alert.deviceId));
    // The comparison is strict, so of two alerts with the same start the earlier one in the list
    // stays.
    if (!known || time(alert) > time(known)) newest.set(String(alert.deviceId), alert);
  }
  return newest;
}

export function sensorTitle({ label, serialNumber }: SensorRecord): string {
  // A label of blanks counts as missing, and so does an empty serial number.
  return textOf(label).trim() || String(serialNumber || '—');
}

export function isDeletedSensor({ status }: SensorRecord): boolean {
  return isSameValue(status, SensorStatus.Deleted);
}
