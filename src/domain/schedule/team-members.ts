import { isToday } from '@app/common/dates/calendar';
import { shortTime } from '@app/common/dates/display';
import { parseDateTime } from '@app/common/dates/reading';
import { isNoId, textOf } from '@app/common/records';
import { searchTest } from '@app/common/search';
import { text } from '@app/common/text';
import type { TeamScheduleShift } from './team';

const several = () => text('additionalTranslation.Multiple');
const names = new Intl.Collator(undefined, { sensitivity: 'base' });

/** A shift with its times read once: a large team has thousands, and each is compared many times. */
export interface TeamShift extends TeamScheduleShift {
  /** In milliseconds; NaN for an unreadable time. */
  start: number;
  end: number;
}

export interface TeamScheduleMember {
  associateId: TeamScheduleShift['associateId'];
  associateName: string;
  hrId: TeamScheduleShift['hrId'];
  schedules: TeamShift[];
}

export interface TeamMemberSummary {
  name: string;
  /** The name with the employee number. */
  displayLabel: string;
  /** The member's shift on the chosen day, or else the member's first shift. */
  shift?: TeamShift;
}

export function groupShiftsByAssociate(
  shifts?: readonly TeamScheduleShift[] | null,
): TeamScheduleMember[] {
  const groups = new Map<TeamScheduleShift['associateId'], TeamShift[]>();
  for (const shift of withTimes(shifts)) {
    const key = personOf(shift);
    groups.set(key, [...(groups.get(key) ?? []), shift]);
  }
  return [...groups]
    .map(([associateId, own]) => ({
      associateId,
      associateName: nameOf(own[0]),
      hrId: own.find(({ hrId }) => !isNoId(hrId))?.hrId,
      schedules: merge(own),
    }))
    .sort((one, other) => names.compare(one.associateName, other.associateName));
}

/** Merges consecutive shifts of the same person, and sorts all of them by start and name. */
export function mergeContiguousShifts(shifts?: readonly TeamScheduleShift[] | null): TeamShift[] {
  return merge(withTimes(shifts));
}

function merge(shifts: readonly TeamShift[]): TeamShift[] {
  const lines: TeamShift[] = [];
  const lastOf = new Map<string, TeamShift>();
  for (const shift of [...shifts].sort(byStartAndName)) {
    const person = String(personOf(shift));
    const last = lastOf.get(person);
    if (last?.end === shift.start) {
      Object.assign(last, joined(last, shift));
      continue;
    }
    lastOf.set(person, shift);
    lines.push(shift);
  }
  return lines;
}

/** The name serves where the portal gives no id. */
function personOf(shift: TeamShift): TeamScheduleShift['associateId'] {
  return [shift.associateId, shift.hrId].find((id) => !isNoId(id)) ?? nameOf(shift);
}

export function nameOf({ associateName, displayName, employeeName }: TeamScheduleShift): string {
  return associateName ?? displayName ?? employeeName ?? '';
}

/** The time range of a shift; empty if the start or the end is unknown. */
export function teamShiftTime({ start, end }: TeamShift): string {
  return start && end ? `${shortTime(start)} - ${shortTime(end)}` : '';
}

export function storeLabel({ storeName }: TeamScheduleShift): string {
  return String(storeName ?? '').trim();
}

/** The store and the job, which managers see. Others see only the store. */
export function storeAndJobLabel(shift: TeamScheduleShift): string {
  const listed = jobsOf(shift).flatMap((job) => String(job?.ejcName ?? '').trim() || []);
  const jobs = [...new Set(listed)];
  const job = jobs.length > 1 ? several() : (jobs[0] ?? textOf(shift.ejcName).trim());
  return [storeLabel(shift), job].filter(Boolean).join(' - ');
}

export function searchMembers(
  members: readonly TeamScheduleMember[],
  search: string,
): TeamScheduleMember[] {
  const isFound = searchTest(search);
  return members.filter(({ associateName }) => isFound(associateName));
}

export function buildMemberSummaries(
  members: readonly TeamScheduleMember[],
  date: Date,
): TeamMemberSummary[] {
  return members.map(({ associateName, hrId, schedules }) => {
    const shift = schedules.find(({ start }) => isToday(new Date(start), date)) ?? schedules.at(0);
    const fullName = textOf(associateName).trim();
    const name = fullName.replace(/\s*\([^)]*\)$/, '') || fullName;
    const number = String(shift?.hrId ?? hrId ?? '').trim();
    const numbered = number ? `${name} (${number})` : name;
    return { name, displayLabel: /\([^)]+\)$/.test(fullName) ? fullName : numbered, shift };
  });
}

export function memberInitials(name: string): string {
  const words = name.split(/\s+/).filter(Boolean);
  const letters =
    words.length > 1 ? words[0][0] + words[words.length - 1][0] : words[0]?.slice(0, 2);
  return (letters ?? '?').toUpperCase();
}

function withTimes(shifts?: readonly TeamScheduleShift[] | null): TeamShift[] {
  // Parsing a time is slow, and a large team has thousands of shifts that begin and end at the same few times.
  const parsed = new Map<string, number>();
  const millis = (text = ''): number => {
    const known = parsed.get(text) ?? (text ? parseDateTime(text).getTime() : NaN);
    parsed.set(text, known);
    return known;
  };
  // Not a spread: the build turns that into slow calls, and a large team has thousands of shifts.
  return (shifts ?? []).map((shift) =>
    Object.assign({}, shift, {
      start: millis(shift.startTimeStr),
      end: millis(shift.endTimeStr),
    }),
  );
}

function byStartAndName(one: TeamShift, other: TeamShift): number {
  return (one.start || 0) - (other.start || 0) || names.compare(nameOf(one), nameOf(other));
}

function joined(line: TeamShift, next: TeamShift): Partial<TeamShift> {
  const store = line.storeName || next.storeName;
  const isElsewhere =
    !!next.storeName && next.storeName !== store && !store?.includes(`, ${several()}`);
  return {
    end: next.end,
    endTimeStr: next.endTimeStr,
    storeName: isElsewhere ? `${store}, ${several()}` : store,
    indivEjcList: [...jobsOf(line), ...jobsOf(next)],
  };
}

function jobsOf({ indivEjcList }: TeamScheduleShift) {
  return Array.isArray(indivEjcList) ? indivEjcList : [];
}
