import { shortTime } from '@app/common/dates/display';

export type HourCycle = 'h12' | 'h23';

export interface ClockTime {
  hour: number;
  minute: number;
}

/** The time that a control text holds after its date, or is; else the time now. */
export function readClockTime(text: string | null | undefined): ClockTime {
  const [, hour, minute] = /(?:^|T|\s)(\d{1,2}):(\d{2})/.exec(text ?? '') ?? [];
  if (!hour) return { hour: new Date().getHours(), minute: new Date().getMinutes() };
  return { hour: Math.min(Number(hour), 23), minute: Math.min(Number(minute), 59) };
}

/** The control text of a day at a time. */
export function joinDateTime(day: string, { hour, minute }: ClockTime): string {
  const [hh, mm] = [hour, minute].map((part) => String(part).padStart(2, '0'));
  return `${day}T${hh}:${mm}`;
}

/** 2:30p, or 14:30. */
export function showClockTime({ hour, minute }: ClockTime, cycle: HourCycle): string {
  return shortTime(new Date(2000, 0, 1, hour, minute), cycle === 'h23' ? 'HH:mm' : 'h:mm a');
}

/** The hours of a dial, as its wheel shows them. */
export function hourLabels(cycle: HourCycle): string[] {
  return cycle === 'h12' ? numbers(1, 12) : numbers(0, 23);
}

export function minuteLabels(): string[] {
  return numbers(0, 59);
}

/** The position of an hour on the wheel. On a 12-hour clock, midnight and noon are both the 12, which comes last. */
export function hourIndex(hour: number, cycle: HourCycle): number {
  return cycle === 'h12' ? (hour + 11) % 12 : hour;
}

/** The hour at a place of the dial, in the half of the day that the former hour was in. */
export function hourAt(index: number, cycle: HourCycle, former: number): number {
  return cycle === 'h12' ? inHalf(index + 1, isAfternoon(former)) : index;
}

export function isAfternoon(hour: number): boolean {
  return hour >= 12;
}

/** The same hour on the dial, before noon or after it. */
export function inHalf(hour: number, afternoon: boolean): number {
  return (hour % 12) + (afternoon ? 12 : 0);
}

export function numbers(first: number, last: number): string[] {
  return Array.from({ length: last - first + 1 }, (_, index) => String(first + index));
}
