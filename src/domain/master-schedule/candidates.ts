import { isSameValue } from '@app/common/records';
import type { PickerPerson } from '@app/components/master-schedule/person-picker';
import type { Choice } from '@app/domain/session/choice';
import type { ScheduleViolation } from './violation';

type Id = Choice['value'];

/** Somebody who could take a shift. */
export interface Candidate {
  associateId: Id;
  /** Family name first. */
  hrName: string;
  isSelected?: boolean;
  /** 7 and 8 mark candidates who get a badge with the text of `flagByIndivType`. */
  indivType?: number | string;
  flagByIndivType?: string;
  /** The rules that they would break. */
  violationList?: ScheduleViolation[] | null;
}

/** Badge colors by `indivType`: 7 is borrowed from another store, 8 is booked from outside. */
const BADGE_COLORS: Partial<Record<string, string>> = { 7: 'var(--orange)', 8: 'var(--teal)' };

export function personOf(candidate: Candidate): PickerPerson {
  const { associateId, hrName, indivType, flagByIndivType, violationList } = candidate;
  const hasWarning = !!violationList?.length;
  const color = BADGE_COLORS[String(indivType)];
  const badge = !hasWarning && color ? { color, label: flagByIndivType ?? '' } : undefined;
  return { value: associateId, label: hrName, badge, hasWarning };
}

/** One candidate's violations from the list of all candidates'. */
export function violationsOf(
  all: readonly ScheduleViolation[] | null | undefined,
  associateId: unknown,
): ScheduleViolation[] {
  return (all ?? []).filter((one) => isSameValue(one.associateId, associateId));
}

/** The list with one candidate's violations replaced. The order stays the same. */
export function withViolationsOf(
  all: readonly ScheduleViolation[] | null | undefined,
  associateId: unknown,
  changed: readonly ScheduleViolation[],
): ScheduleViolation[] {
  const rest = [...changed];
  return (all ?? []).map((one) =>
    isSameValue(one.associateId, associateId) ? (rest.shift() ?? one) : one,
  );
}
