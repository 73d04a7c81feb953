import { addDayToDate, getWeekStart } from '@app/common/dates/calendar';
import { formatDate } from '@app/common/dates/display';
import { isValidDate, parseDateWithFormat, readDate } from '@app/common/dates/reading';
import type { BidPost, EssScheduleData, Weeks } from './schedule';

/** The open shifts of one day, which has at least one. */
export interface AvailableShiftDay {
  /** The day as the portal wrote it, or as the user reads dates. */
  dayKey: string;
  weekDate: Date;
  dayShifts: BidPost[];
}

const KEY_PATTERNS = ['ddd MM/DD/YYYY', 'ddd DD/MM/YYYY', 'MM/DD/YYYY', 'DD/MM/YYYY'];

/**
 * The open shifts by day, earliest first. `weekGrids` has the dates of the record's weeks, if they don't start with the
 * current one.
 */
export function groupBidPostShiftsByDay(
  schedule: EssScheduleData | null | undefined,
  weekGrids?: Date[][],
): AvailableShiftDay[] {
  const byKey = daysByKey(schedule?.allEasBbBidPostList);
  const days = byKey.length
    ? byKey
    : daysByWeek(schedule?.multiWeeklyEasBbBidPost ?? [], weekGrids);
  return days.sort((one, other) => one.weekDate.getTime() - other.weekDate.getTime());
}

/** The index of the first week with an open shift; 0 if there is none. */
export function weeksToOpenShift({ multiWeeklyEasBbBidPost: weeks }: EssScheduleData): number {
  const found = (weeks ?? []).findIndex((week) => week?.some((day) => day?.length));
  return Math.max(found, 0);
}

/** The record without the weeks before this one. */
export function fromWeek(schedule: EssScheduleData, week: number): EssScheduleData {
  const { multiWeeklyIntegratedList: shifts, multiWeeklyEasBbBidPost: posts } = schedule;
  return {
    ...schedule,
    multiWeeklyIntegratedList: shifts?.slice(week),
    multiWeeklyEasBbBidPost: posts?.slice(week),
  };
}

function daysByKey(list: EssScheduleData['allEasBbBidPostList']): AvailableShiftDay[] {
  if (!list || Array.isArray(list)) return [];
  return Object.entries(list).flatMap(([dayKey, shifts]) => {
    const weekDate = Array.isArray(shifts) && shifts.length ? parseDayKey(dayKey) : undefined;
    return weekDate ? [{ dayKey, weekDate, dayShifts: [...(shifts ?? [])] }] : [];
  });
}

function daysByWeek(weeks: Weeks<BidPost>, weekGrids: Date[][] = []): AvailableShiftDay[] {
  const grids = weekGrids.length ? weekGrids : weeksFromNow(weeks.length);
  return grids.flatMap((dates, week) =>
    dates.flatMap((weekDate, day) => {
      const shifts = weeks[week]?.[day] ?? [];
      return shifts.length
        ? [{ dayKey: formatDate(weekDate), weekDate, dayShifts: [...shifts] }]
        : [];
    }),
  );
}

/** The dates of this many weeks, starting with the current one. */
export function weeksFromNow(count: number): Date[][] {
  const start = getWeekStart();
  return Array.from({ length: count }, (_, week) =>
    Array.from({ length: 7 }, (_, day) => addDayToDate(start, week * 7 + day)),
  );
}

/** The date in a text such as "Mon 05/20/2024". */
function parseDayKey(key: string): Date | undefined {
  const text = key.trim();
  if (!text) return undefined;
  const ownWay = readDate(text.replace(/^[A-Za-z]{3,9}\s+/, ''));
  const candidates = [ownWay, ...KEY_PATTERNS.map((pattern) => parseDateWithFormat(text, pattern))];
  return candidates.find(isValidDate);
}
