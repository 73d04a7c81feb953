import { isNullOrEmpty } from '@app/common/records';
import { countOf, type StatusCounts, type TodayCounts } from './monitor-entry';

export interface StatusLook {
  labelKey: string;
  color: string;
}

/** A piece of a status or compliance bar, with its line of the legend. */
export interface StatusSegment extends StatusLook {
  value: number;
}

/** The looks of the segments. Unlike in the chips of a list, every status needs a color of its own. */
export const SEGMENTS = {
  Overdue: { labelKey: 'additionalTranslation.Overdue', color: 'var(--red)' },
  Open: { labelKey: 'additionalTranslation.Open', color: 'var(--teal)' },
  Expired: { labelKey: 'additionalTranslation.Expired', color: 'var(--orange)' },
  Completed: { labelKey: 'additionalTranslation.Completed', color: 'var(--green)' },
  Future: { labelKey: 'additionalTranslation.Future', color: 'var(--grey)' },
  Abandoned: { labelKey: 'additionalTranslation.Abandoned', color: 'var(--ion-text-color)' },
  NonCompliant: { labelKey: 'additionalTranslation.NonCompliant', color: 'var(--red)' },
  Compliant: { labelKey: 'task.taskQuestionList.Compliant', color: 'var(--green)' },
} as const;

type Name = keyof typeof SEGMENTS;

const STATUSES: Name[] = ['Overdue', 'Open', 'Expired', 'Completed', 'Future', 'Abandoned'];
const COMPLIANCE: Name[] = ['NonCompliant', 'Compliant'];

/** Today's segments, including those with 0, so that the legend keeps its order. */
export function entryStatusList(counts: TodayCounts): StatusSegment[] {
  return today(STATUSES, counts);
}

export function entryComplianceList(counts: TodayCounts): StatusSegment[] {
  return today(COMPLIANCE, counts);
}

/** The segments above 0 of a row or a tree node; undefined if the portal has sent no counts at all. */
export function nodeStatusList(counts: StatusCounts): StatusSegment[] | undefined {
  return allDays(STATUSES, counts);
}

export function nodeComplianceList(counts: StatusCounts): StatusSegment[] | undefined {
  return allDays(COMPLIANCE, counts);
}

export function isPresent({ value }: StatusSegment): boolean {
  return value > 0;
}

function today(names: Name[], counts: TodayCounts): StatusSegment[] {
  return names.map((name) => ({ ...SEGMENTS[name], value: countOf(counts[`count${name}Today`]) }));
}

function allDays(names: Name[], counts: StatusCounts): StatusSegment[] | undefined {
  if (names.every((name) => isNullOrEmpty(counts[`count${name}`]))) return undefined;
  return names
    .map((name) => ({ ...SEGMENTS[name], value: countOf(counts[`count${name}`]) }))
    .filter(isPresent);
}
