import { addDayToDate } from '@app/common/dates/calendar';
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
        return { title: easJobCodeName ?? orgTypeName ?? '', start, end };
      }),
  );
}
