import { parseDateTime } from '@app/common/dates/reading';
import type { SensorAlert } from './sensor';
import { degrees } from './sensor-readings';

/** The filter value for all types of organizations. */
export const ALL_ORG_TYPES = '';

/**
 * The alerts to list, newest first. If a sensor has several alerts of one kind, only the portal's first one is listed,
 * unless the user has filtered by organization type.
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

/** Whether a task was created for the alert. */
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
  return { 1: degrees(useCelsius), 2: degrees(useCelsius), 3: '%' }[alertType];
}

export interface DurationPart {
  unit: 'days' | 'hours' | 'minutes' | 'seconds';
  value: number;
}

/** The duration of an alert, from the largest unit down to seconds; empty while it is still active. */
export function alertDuration({ startTime, endTime }: SensorAlert): DurationPart[] {
  if (!startTime || !endTime) return [];
  const total = secondsOf(endTime) - secondsOf(startTime);
  if (!(total > 0)) return [];
  const parts: DurationPart[] = [
    { unit: 'days', value: Math.floor(total / 86_400) },
    { unit: 'hours', value: Math.floor(total / 3600) % 24 },
    { unit: 'minutes', value: Math.floor(total / 60) % 60 },
    { unit: 'seconds', value: total % 60 },
  ];
  return parts.slice(parts.findIndex(({ value }) => value > 0));
}

/** The seconds of a time. The display pattern ends with the minutes, but alerts can include seconds. */
function secondsOf(dateTime: string): number {
  const seconds = /:\d\d:(\d\d)/.exec(dateTime)?.[1] ?? 0;
  return parseDateTime(dateTime).setSeconds(Number(seconds), 0) / 1000;
}
