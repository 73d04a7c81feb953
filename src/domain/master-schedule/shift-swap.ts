import { isSameValue } from '@app/common/records';
import { searchTest } from '@app/common/search';
import type { ExchangeParty } from '@app/components/requests/shift-exchange.sheet';
import { datePart } from '@app/domain/schedule/bid';
import type { PageRecord } from '@app/domain/schedule/page-record';
import type { Choice } from '@app/domain/session/choice';
import type { Candidate } from './candidates';
import type { ScheduleViolation } from './violation';

/** A shift that is offered for a swap. */
export interface SwapShift {
  masterScheduleGroupId: number;
  /** "Tue 01/05/2027" */
  weekDay: string;
  startTime: string;
  endTime: string;
  scheduleEjcList?: { deptName?: string; ejcName?: string }[] | null;
  isSelected?: boolean;
}

/** Exchanges the shifts of two associates. */
export interface SwapData extends PageRecord {
  /** Whose shift it is. */
  associateName?: string;
  /** "Tue 01/05/2027 09:00 AM" */
  originalStartTimeStr?: string;
  originalEndTimeStr?: string;
  mAssociateSelectorList?: Candidate[] | null;
  /** One entry for each candidate, in the order of the candidate list. */
  mMasterScheduleListForAll?: (SwapShift[] | null)[] | null;
  swapMasterScheduleId?: number | null;
  mViolationListFrom?: ScheduleViolation[] | null;
  mViolationListTo?: ScheduleViolation[] | null;
}

/** An associate with the shifts on offer for a swap. */
export interface ShiftOwner {
  id: Choice['value'];
  name: string;
  shifts: SwapShift[];
}

export function ownersOf(data: SwapData): ShiftOwner[] {
  return (data.mAssociateSelectorList ?? []).map(({ associateId, hrName }, index) => ({
    id: associateId,
    name: hrName,
    shifts: data.mMasterScheduleListForAll?.[index] ?? [],
  }));
}

/** As the portal writes them in `weekDay`, in every language. */
const WEEKDAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];

/**
 * The associates whose name contains the typed text and who have a shift on one of these weekdays (0 is Sunday). All
 * their shifts are kept, so that a chosen shift stays visible.
 */
export function matchingOwners(
  owners: readonly ShiftOwner[],
  typed: string,
  weekdays: readonly number[],
): ShiftOwner[] {
  const isFound = searchTest(typed);
  const isOnDay = ({ weekDay }: SwapShift) =>
    weekdays.some((weekday) => weekDay.includes(WEEKDAYS[weekday]));
  return owners
    .filter(({ name }) => isFound(name))
    .filter(({ shifts }) => !weekdays.length || shifts.some(isOnDay));
}

export interface OwnedShift {
  owner: ShiftOwner;
  shift: SwapShift;
}

export function findOwned(owners: readonly ShiftOwner[], id: unknown): OwnedShift | undefined {
  return owners
    .flatMap((owner) => owner.shifts.map((shift) => ({ owner, shift })))
    .find(({ shift }) => isSameValue(shift.masterScheduleGroupId, id));
}

/** The owner and the shift, for the confirmation of a swap. */
export function partyOf({ owner, shift }: OwnedShift): ExchangeParty {
  const times = `${shift.startTime} - ${shift.endTime}`;
  return { name: owner.name, day: datePart(shift.weekDay), times };
}

/** The record to send for the chosen shift, with only that shift and its owner selected. */
export function withSwapShift(data: SwapData, swapMasterScheduleId: number): SwapData {
  const lists = (data.mMasterScheduleListForAll ?? []).map((shifts) =>
    withMark(shifts, swapMasterScheduleId),
  );
  return {
    ...data,
    swapMasterScheduleId,
    mMasterScheduleListForAll: lists,
    mAssociateSelectorList: (data.mAssociateSelectorList ?? []).map((one, index) => ({
      ...one,
      isSelected: lists[index]?.some(({ isSelected }) => isSelected) ?? false,
    })),
  };
}

/** The shifts with only this one selected. */
export function withMark(shifts: readonly SwapShift[] | null | undefined, id: number): SwapShift[] {
  return (shifts ?? []).map((shift) => ({
    ...shift,
    isSelected: isSameValue(shift.masterScheduleGroupId, id),
  }));
}
