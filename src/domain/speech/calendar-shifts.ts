import { addDayToDate } from '@app/common/dates/calendar';
import { formatIonDateTime } from '@app/common/dates/control-texts';
import { parseMomentInStoreTz } from '@app/common/dates/task-times';
import { getDurationInMinutes, mergeAllWeeks, readTime } from '../schedule/merged-shifts';
import type { EssScheduleData } from '../schedule/schedule';

export interface CalendarShift {
  title: string;
  start: Date;
  end: Date;
}

/** The user's own shifts of all weeks in the record, which begins on the given day. */
export function calendarShifts(schedule: EssScheduleData, firstDay: Date): CalendarShift[] {
  return mergeAllWeeks(schedule).flatMap((shifts, day) =>
    shifts
      .filter(({ isShared }) => !isShared)
      .map(({ startTime, endTime, easJobCodeName, orgTypeName }) => {
        const { hour, minute } = readTime(startTime);
        const start = addDayToDate(firstDay, day);
        start.setHours(hour, minute);
        const end = new Date(start);
        end.setMinutes(minute + getDurationInMinutes(startTime, endTime));
        const title = easJobCodeName ?? orgTypeName ?? '';
        return { title, start: inStoreTime(start), end: inStoreTime(end) };
      }),
  );
}

/** The moment at which the store's clock shows the day and time of this local date. */
export function inStoreTime(date: Date): Date {
  return parseMomentInStoreTz(formatIonDateTime(date)).toDate();
}
