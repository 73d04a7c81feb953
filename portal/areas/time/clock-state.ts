import { type ClockPunch, PunchType } from '@app/domain/time/punch';
import { toZonedTime } from '../../dates';
import type { Person, Store } from '../../store';
import { clock, timeOf } from '../schedule/shifts';
import {
  endOf,
  hourOf,
  MAX_SHIFT_MS,
  type Punch,
  startOf,
  workedBy,
  type WorkedShift,
} from './punches';

export const NOT_CLOCKED_IN = 'You have not started a shift.';

export const dayOf = (time: Date) => timeOf({ date: time }, 0);
export const timeText = (punch: Pick<Punch, 'at'>) => clock(hourOf(punch));

/** What the store's clock shows when the person presses the button, wherever the phone is. */
export function pressedAt(store: Store, person: Person, { punchTime }: ClockPunch): Date {
  return toZonedTime(store.homeOrg(person).timeZone, new Date(punchTime || Date.now()));
}

/** The shift that the person is working at this moment. Its first punch names the phone's time, which can be ahead. */
export function openShift(store: Store, person: Person, at: Date): WorkedShift | undefined {
  return [-24, 0, 24]
    .flatMap((hours) => workedBy(store, person, timeOf({ date: at }, hours)))
    .filter((shift) => !endOf(shift) && +at - Number(startOf(shift)?.at) < MAX_SHIFT_MS)
    .at(-1);
}

/** Why a punch of this type cannot follow the last one; empty where it can. */
export function orderFault(type: PunchType, shift: WorkedShift | undefined): string {
  const last = shift?.punches.at(-1);
  if (!shift || !last) return type === PunchType.IN ? '' : NOT_CLOCKED_IN;
  if (type === PunchType.IN)
    return `You are already clocked in since ${timeText(startOf(shift) ?? last)}.`;
  const pauses = [
    { name: 'break', start: PunchType.START_BREAK, end: PunchType.END_BREAK },
    { name: 'lunch', start: PunchType.START_MEAL, end: PunchType.END_MEAL },
  ];
  const running = pauses.find(({ start }) => start === last.type);
  if (running && type !== running.end)
    return `You are on your ${running.name} since ${timeText(last)}. Please end it first.`;
  const ended = pauses.find(({ end }) => end === type);
  return ended && !running ? `You have not started a ${ended.name}.` : '';
}
