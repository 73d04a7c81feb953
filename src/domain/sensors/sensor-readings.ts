import { isNullOrEmpty } from '@app/common/records';
import type { SensorRecord } from './sensor';

const LOW_BATTERY_PERCENT = 20;

export function degrees(useCelsius: boolean | undefined): string {
  return useCelsius ? '°C' : '°F';
}

/** Whether the temperature is out of range. A missing temperature or limit counts as in range. */
export function isOutOfRange(sensor: SensorRecord): boolean {
  const temperature = numberOf(sensor.latestTemperature);
  return temperature > numberOf(sensor.tempRangeMax) || temperature < numberOf(sensor.tempRangeMin);
}

/** Whether the battery is low. A missing value counts as low. */
export function isBatteryLow({ latestBattery }: SensorRecord): boolean {
  return !(numberOf(latestBattery) > LOW_BATTERY_PERCENT);
}

/** Reads a number that can also be sent as text. A missing one is NaN, since 0 is a valid temperature. */
export function numberOf(value: unknown): number {
  return isNullOrEmpty(value) ? NaN : Number(value);
}
