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

/** The user's net hours of work in the record's first week. */
export function ownHours({ multiWeeklyIntegratedList }: EssScheduleData): number {
  const segments = (multiWeeklyIntegratedList?.[0] ?? []).flatMap((day) => day ?? []);
  const work = segments.filter((one) => !one.isShared && !one.isBenefit && !isBreakRow(one));
  return Math.round((calculateNetWorkMinutes(work) / 60) * 100) / 100;
}

/** The ids of the selected colleagues. An empty text means none; undefined means that the record does not say. */
export function chosenColleagues({
  selectedSharedHrIds: ids,
}: EssScheduleData): (number | string)[] | undefined {
  return ids === '' ? [] : (ids ?? undefined);
}
