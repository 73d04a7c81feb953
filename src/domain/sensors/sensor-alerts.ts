import { parseDateTime } from '@app/common/dates/reading';
import type { SensorAlert } from './sensor';

/** Stands for the alerts of all kinds of organisations. */
export const ALL_ORG_TYPES = '';

/**
 * The alerts to list, the newest first. Of several alerts of one kind that a sensor has, only the portal's first one is
 * listed, until the user chooses an organisation type to see them all.
 */
export function listedAlerts(alerts: readonly SensorAlert[], orgType?: string): SensorAlert[] {
  const listed =
    orgType === undefined
      ? firstOfEachKind(alerts)
      : alerts.filter((alert) => orgType === ALL_ORG_TYPES || alert.orgType === orgType);
  const time = ({ startTime }: SensorAlert) => parseDateTime(startTime).getTime();
  return listed.sort((one, other) => time(other) - time(one));
}

export function orgTypesOf(alerts: readonly SensorAlert[]): string[] {
  return [...new Set(alerts.flatMap(({ orgType }) => orgType || []))];
}

/** Whether the alert has raised a task. */
export function hasTask({ statusAssign }: SensorAlert): boolean {
  return [1, 2].includes(Number(statusAssign));
}

function firstOfEachKind(alerts: readonly SensorAlert[]): SensorAlert[] {
  const kindOf = ({ deviceId, alertType }: SensorAlert) => `${deviceId}_${alertType}`;
  const kinds = alerts.map(kindOf);
  return alerts.filter((alert, index) => kinds.indexOf(kindOf(alert)) === index);
}

export function isOpenAlert({ endTime, resolutionTime }: SensorAlert): boolean {
  return !endTime && !resolutionTime;
}

/** Degrees for a temperature, percent for the battery; other alerts have no deviation. */
export function deviationUnit({ alertType }: SensorAlert, useCelsius = false): string | undefined {
  const degrees = useCelsius ? '°C' : '°F';
  return { 1: degrees, 2: degrees, 3: '%' }[alertType];
}

/** In whole minutes; undefined while the excursion lasts. */
export function alertMinutes({ startTime, endTime }: SensorAlert): number | undefined {
  if (!endTime) return undefined;
  const millis = parseDateTime(endTime).getTime() - parseDateTime(startTime).getTime();
  return millis >= 0 ? Math.round(millis / 60_000) : undefined;
}
