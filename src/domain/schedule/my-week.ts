import { getWeekStart, sevenDaysFrom } from '@app/common/dates/calendar';
import { calculateNetWorkMinutes, type MergedShift, mergeScheduleData } from './merged-shifts';
import type { BidPost, EssScheduleData } from './schedule';
import { isBreakRow } from './shift-lines';

export interface ScheduleFilterConditions {
  showScheduleList: boolean;
  showBulletinList: boolean;
  showSharedList: boolean;
  /** Any day of the week, as text of the date control. */
  selectedDate: string;
}

export interface ScheduleDay {
  date: Date;
  /** The shifts of the user and of the selected colleagues. */
  shifts: MergedShift[];
  openShifts: BidPost[];
}

/** The days of the record's first week, filtered by the conditions. `date` is one of these days. */
export function scheduleDays(
  schedule: EssScheduleData,
  date: Date,
  shown: Omit<ScheduleFilterConditions, 'selectedDate'>,
): ScheduleDay[] {
  const merged = mergeScheduleData(schedule);
  const isShown = ({ isShared }: MergedShift) =>
    isShared ? shown.showSharedList : shown.showScheduleList;
  return sevenDaysFrom(getWeekStart(date)).map((date, day) => ({
    date,
    shifts: (merged[day] ?? []).filter(isShown),
    openShifts: (shown.showBulletinList && schedule.multiWeeklyEasBbBidPost?.[0]?.[day]) || [],
  }));
}

/** The user's hours of work in the record's first week. Portals that send no net time leave those of the rows. */
export function ownHours({ multiWeeklyIntegratedList }: EssScheduleData): number {
  const week = (multiWeeklyIntegratedList?.[0] ?? []).map((day) =>
    (day ?? []).filter((one) => !one.isShared && !one.isBenefit),
  );
  const work = week.flat().filter((one) => !isBreakRow(one));
  const minutes =
    calculateNetWorkMinutes(work) || rowMinutes({ multiWeeklyIntegratedList: [week] });
  return Math.round((minutes / 60) * 100) / 100;
}

function rowMinutes(schedule: EssScheduleData): number {
  const rows = mergeScheduleData(schedule).flat();
  return rows.reduce((sum, row) => sum + (isBreakRow(row) ? 0 : row.duration), 0);
}

/** The ids of the selected colleagues. An empty text means none; undefined means that the record does not say. */
export function chosenColleagues({
  selectedSharedHrIds: ids,
}: EssScheduleData): (number | string)[] | undefined {
  return ids === '' ? [] : (ids ?? undefined);
}
