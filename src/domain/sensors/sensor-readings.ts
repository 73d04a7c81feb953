import { isNullOrEmpty } from '@app/common/records';
import type { SensorRecord } from './sensor';

const LOW_BATTERY_PERCENT = 20;

export function degrees(useCelsius: boolean | undefined): string {
  return useCelsius ? '°C' : '°F';
}

/** A missing temperature or bound is not violated. */
export function isOutOfRange(sensor: SensorRecord): boolean {
  const temperature = numberOf(sensor.latestTemperature);
  return temperature > numberOf(sensor.tempRangeMax) || temperature < numberOf(sensor.tempRangeMin);
}

/** A battery that reports nothing counts as low. */
export function isBatteryLow({ latestBattery }: SensorRecord): boolean {
  return !(numberOf(latestBattery) > LOW_BATTERY_PERCENT);
}

/** Numbers may arrive as text. A missing one is NaN, since 0 is a temperature too. */
export function numberOf(value: unknown): number {
  return isNullOrEmpty(value) ? NaN : Number(value);
}
