import { isSameValue } from '@app/common/records';
import type { PageRecord } from '@app/domain/schedule/page-record';
import type { Choice } from '@app/domain/session/choice';
import type { Candidate } from './candidates';
import { chosenPart, type MasterShift, partsOf, type TransitionSchedule } from './master-shift';
import type { ScheduleViolation } from './violation';

type Id = Choice['value'];

/** Gives a shift, or a part of it, to another associate. */
export interface ReplacerData extends PageRecord {
  associateId?: Id | null;
  originalStartTimeStr?: string;
  originalEndTimeStr?: string;
  associateItems?: Choice[] | null;
  mAssociateSelectorList?: Candidate[] | null;
  /** One entry for each candidate, in the order of the candidate list. */
  mViolationListForAll?: (ScheduleViolation[] | null)[] | null;
  mViolationList?: ScheduleViolation[] | null;
  /** Set only for a part of a shift; the selected part then has the candidates. */
  ddsScheduleMasterSchedule?: MasterShift | null;
  startEndOffset?: string | null;
}

/** The candidates for a shift, and the rules that each of them would break. */
export type Offer = Pick<ReplacerData, 'mAssociateSelectorList' | 'mViolationListForAll'>;

/** The part that another associate gets. */
export function replacedPart({
  ddsScheduleMasterSchedule: shift,
}: ReplacerData): TransitionSchedule | undefined {
  return chosenPart(shift) ?? partsOf(shift).at(0);
}

export function positionOf({ mAssociateSelectorList }: Offer, associateId: unknown): number {
  return (mAssociateSelectorList ?? []).findIndex((one) =>
    isSameValue(one.associateId, associateId),
  );
}

export function withViolationsAt(
  offer: Offer,
  position: number,
  violations: readonly ScheduleViolation[],
): Offer {
  const all = (offer.mAssociateSelectorList ?? []).map((_, index) =>
    index === position ? [...violations] : (offer.mViolationListForAll?.[index] ?? null),
  );
  return { ...offer, mViolationListForAll: all };
}

/**
 * The record to send, with only the chosen associate selected. For a part of a shift, the candidates are stored in that
 * part.
 */
export function replacementForSending(
  data: ReplacerData,
  offer: Offer,
  { associateId, isWhole }: { associateId: Id; isWhole: boolean },
): ReplacerData {
  const marked = {
    ...offer,
    mAssociateSelectorList: (offer.mAssociateSelectorList ?? []).map((one) => ({
      ...one,
      isSelected: isSameValue(one.associateId, associateId),
    })),
  };
  if (isWhole) {
    const mViolationList = offer.mViolationListForAll?.[positionOf(offer, associateId)] ?? [];
    return { ...data, ...marked, associateId, mViolationList };
  }
  const part = replacedPart(data);
  const transientTransitionScheduleList = partsOf(data.ddsScheduleMasterSchedule).map((one) =>
    one === part ? { ...one, ...marked } : one,
  );
  const shift = { ...data.ddsScheduleMasterSchedule, transientTransitionScheduleList };
  return { ...data, associateId, ddsScheduleMasterSchedule: shift };
}
