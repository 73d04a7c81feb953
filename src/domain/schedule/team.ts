import { isValidDate, readDate } from '@app/common/dates/reading';
import { getItemsByIds } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import { currentWeekName, namedWeek } from './named-week';

type Id = Choice['value'];

/** The team's schedule for a week, with the filter for it. The record is sent back as the next request. */
export interface TeamScheduleData extends PortalReply {
  credential?: Credential;
  selectWeekFirstDayStr?: string | null;
  selectedStoreIdList?: (Id | Choice)[] | null;
  /** The selected departments. */
  selectedOrgTypeIdList?: Id[] | null;
  storeList?: TeamStore[] | null;
  reportsRangeItemList?: Choice[] | null;
  selectedReportsRange?: Id | null;
  teamScheduleList?: TeamScheduleShift[] | null;
  /** The same shifts by day. */
  weeklyTeamScheduleList?: (TeamScheduleShift[] | null)[] | null;
}

export interface TeamStore extends Choice {
  orgTypeItemList?: Choice[] | null;
}

export interface TeamScheduleShift {
  associateId?: Id | null;
  hrId?: Id | null;
  associateName?: string | null;
  displayName?: string | null;
  employeeName?: string | null;
  /** Dates with their time. */
  startTimeStr?: string;
  endTimeStr?: string;
  storeName?: string | null;
  indivEjcList?: { ejcName?: string | null }[] | null;
  ejcName?: string | null;
}

export function chosenStoreIds({ selectedStoreIdList }: TeamScheduleData): Id[] {
  return (selectedStoreIdList ?? []).map((entry) =>
    typeof entry === 'object' ? entry.value : entry,
  );
}

export function chosenStores(data: TeamScheduleData): TeamStore[] {
  return getItemsByIds(data.storeList, chosenStoreIds(data));
}

/** The departments of the selected stores, without repeats. */
export function offeredDepartments(data: TeamScheduleData): Choice[] {
  const all = chosenStores(data).flatMap(({ orgTypeItemList }) => orgTypeItemList ?? []);
  return all.filter(
    ({ value }, index) => value != null && all.findIndex((one) => one.value === value) === index,
  );
}

/** The day that identifies the week of the record, by default the current week. */
export function teamAnchor(
  { selectWeekFirstDayStr }: TeamScheduleData,
  weekOption: string | undefined,
): Date {
  const date = readDate(selectWeekFirstDayStr ?? '');
  return isValidDate(date) ? date : currentWeekName(weekOption);
}

export function teamDays(data: TeamScheduleData, weekOption: string | undefined): Date[] {
  return namedWeek(teamAnchor(data, weekOption), weekOption);
}
