import type { ScheduleDay } from '@app/domain/schedule/my-week';
import { SHIFT_KINDS } from './shift-row';
import { dateCell, type StripCell } from './week-strip';

/** A day in the week strip, with a mark for each kind of shift that it has. */
export function dayCell({ date, shifts, openShifts }: ScheduleDay, now: Date): StripCell {
  const marks = {
    own: shifts.some(({ isShared }) => !isShared),
    open: openShifts.length > 0,
    shared: shifts.some(({ isShared }) => isShared),
  };
  const kinds = (['own', 'open', 'shared'] as const).filter((kind) => marks[kind]);
  return { ...dateCell(date, now), markers: kinds.map((kind) => SHIFT_KINDS[kind]) };
}
