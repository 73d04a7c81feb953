import type { TeamScheduleData } from '@app/domain/schedule/team';
import {
  mergeContiguousShifts,
  type TeamScheduleMember,
  type TeamShift,
} from '@app/domain/schedule/team-members';

/** A day with its people, or a person with their days. */
export interface TeamGroup {
  key: string;
  /** A day, or a name. */
  title: Date | string;
  shifts: TeamShift[];
}

/** A heading, or one shift under it. */
export interface TeamEntry {
  group: TeamGroup;
  shift?: TeamShift;
}

export function groupsByDay(
  { weeklyTeamScheduleList: lists }: TeamScheduleData,
  days: readonly Date[],
): TeamGroup[] {
  if (!Array.isArray(lists)) return [];
  return days.map((title, day) => {
    const shifts = lists[day];
    return {
      key: `day ${day}`,
      title,
      shifts: mergeContiguousShifts(Array.isArray(shifts) ? shifts : []),
    };
  });
}

export function groupsByMember(members: readonly TeamScheduleMember[]): TeamGroup[] {
  return members.map(({ associateId, associateName, schedules }) => ({
    key: `member ${associateId}`,
    title: associateName,
    shifts: schedules,
  }));
}

/** A flat list, so that a large team can be drawn in portions. */
export function entriesOf(
  groups: readonly TeamGroup[],
  isOpen: (group: TeamGroup) => boolean,
): TeamEntry[] {
  return groups.flatMap((group) => [
    { group },
    ...(isOpen(group) ? group.shifts : []).map((shift) => ({ group, shift })),
  ]);
}
