import { textOf } from '@app/common/records';
import { getDurationInMinutes, MergedShift, readTime } from '@app/domain/schedule/merged-shifts';
import type { ScheduleSlice } from './dashboard-state';

const NOON = 12;
const EVENING = 18;
const MINUTES_A_DAY = 24 * 60;

/** The text key of the greeting for this time of day. */
export function greetingKey(now: Date): string {
  if (now.getHours() < NOON) return 'sollant.dashboard.greetingMorning';
  return now.getHours() < EVENING
    ? 'sollant.dashboard.greetingAfternoon'
    : 'sollant.dashboard.greetingEvening';
}

/** Maya, of "Ortiz, Maya (Store 12)" and of "Maya Ortiz". */
export function firstName(associateName: string | null | undefined): string {
  const [familyName, givenNames] = textOf(associateName)
    .replace(/\([^)]*\)/g, '')
    .split(',');
  return (givenNames ?? familyName).trim().split(' ')[0];
}

/** The next start or end of a shift, with the text key that says which. */
export interface ShiftFact {
  time: string;
  textKey: string;
}

/** The end of the shift that runs, else the start of the next one, today or tomorrow. */
export function shiftFact(slice: ScheduleSlice | undefined, now: Date): ShiftFact | null {
  const days = (slice?.scheduleDays ?? []).map((day) => day.toDateString());
  const today = days.indexOf(now.toDateString());
  if (today < 0) return null;
  const ownShifts = (day: number) =>
    (slice?.mergedScheduleData[day] ?? []).filter(({ isShared }) => !isShared);

  const minutes = now.getHours() * 60 + now.getMinutes();
  const isRunning = (time: number) => (shift: MergedShift) =>
    time >= startOf(shift) && time < endOf(shift);
  const running =
    ownShifts(today).find(isRunning(minutes)) ??
    ownShifts(today - 1).find(isRunning(minutes + MINUTES_A_DAY));
  if (running) return { time: running.endTime, textKey: 'sollant.dashboard.shiftEnds' };
  const next = ownShifts(today).find((shift) => minutes < startOf(shift));
  if (next) return { time: next.startTime, textKey: 'sollant.dashboard.shiftStarts' };
  const [tomorrow] = ownShifts(today + 1);
  if (!tomorrow) return null;
  return { time: tomorrow.startTime, textKey: 'sollant.dashboard.shiftTomorrow' };
}

function startOf({ startTime }: MergedShift): number {
  const { hour, minute } = readTime(startTime);
  return hour * 60 + minute;
}

/** The end in minutes from the start of the day; above 24 hours for a night shift. */
function endOf(shift: MergedShift): number {
  return startOf(shift) + getDurationInMinutes(shift.startTime, shift.endTime);
}
