import type { PageRecord } from '@app/domain/schedule/page-record';
import type { OffsetTool } from '@app/domain/schedule/quarter-hours';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { Candidate } from './candidates';
import type { ScheduleViolation } from './violation';

/** The slots that identify a shift in a request: its group, its day and its department. */
export type ShiftSlots = Pick<Credential, 'paramLong1' | 'paramLong2' | 'paramString1'>;

/** One shift as a supervisor edits it. It is sent back whole with each action. Misspelt names are the portal's. */
export interface MasterShiftDetail extends PageRecord {
  ddsScheduleMasterSchedule?: MasterShift | null;
  showLockMsg?: boolean;
  canDeleteMaster?: boolean;
  canLockMaster?: boolean;
  canUnlockMaster?: boolean;
  /** To replace the associate, and to swap. */
  canSwapMaster?: boolean;
  canUnassignMaster?: boolean;
  canMoveMaster?: boolean;
  canStretchMaster?: boolean;
  hasViolation?: boolean;
  mViolationList?: readonly ScheduleViolation[] | null;

  // Only for the pages that edit a shift
  masterScheduleId?: ShiftSlots['paramLong1'];
  startOffsetTool?: OffsetTool | null;
  endOffsetTool?: OffsetTool | null;
  originalStartTimeStr?: string;
  originalEndTimeStr?: string;
  schDurationStr?: string;
  virtaulSchedule?: { posted?: boolean } | null;
  scheduleLaborTaskList?: ShiftEntry[] | null;
  selectedScheduleShift?: ShiftEntry;
}

export interface MasterShift {
  masterScheduleGroupId?: number;
  /** A word, the date and the time range. */
  showName?: string;
  schDurationStr?: string;
  /** Set if the shift is edited as a whole, not part by part through its transition schedules. */
  manuallyEditMasterSchedule?: boolean;
  transientTransitionScheduleList?: TransitionSchedule[] | null;
}

/** A part of a shift. The parts follow each other without a gap. */
export interface TransitionSchedule {
  transitionScheduleId?: number;
  /** Date and time. */
  transitionStartTime?: string;
  transitionEndTime?: string;
  /** "9:00 AM-5:30 PM" */
  startEndOffset?: string;
  schDurationStr?: string;
  costDollarStr?: string;
  orgName?: string;
  storeName?: string;
  storeNameOnly?: string;
  orgTypeName?: string;
  mDdsScheduleIndivScheduleList?: { easJobCodeName?: string }[] | null;
  mDdsScheduleIndivScheduleEjcList?: ShiftSegment[] | null;
  mDdsScheduleIndivBreakSchedule?: ShiftSegment[] | null;
  transientIsSelected?: boolean;
  isTransientCanManuallyEdit?: boolean;

  // Only for the page that replaces an associate
  mAssociateSelectorList?: Candidate[] | null;
  mViolationListForAll?: (ScheduleViolation[] | null)[] | null;
}

/** A task or a break. */
export interface ShiftSegment {
  /** Times of day. */
  startDate: string;
  endDate: string;
  schDurationStr?: string;
  ejcName?: string;
  breakTypeString?: string;
}

/** A task, a break or a meal of a shift, with its choices of pay type and labor task. */
export interface ShiftEntry {
  /** 0 and 1 are work; all others are breaks and meals. */
  type: number | string;
  displayStartEndTimeStr?: string;
  /** The times as the supervisor typed them. */
  inputStartEndTimeStr?: string;
  selectedOrgOnViewLevelFromGUI?: { name?: string } | null;
  canChangeTask?: boolean;
  payTypeItemList?: Choice[] | null;
  jobCodeItemList?: Choice[] | null;
  ejcItemList?: Choice[] | null;
  selectedPayTypeIdOnGUI?: Choice['value'] | null;
  selectedJobCodeIdOnGUI?: Choice['value'] | null;
  selectedEjcIdOnGUI?: Choice['value'] | null;
  originalPayTypeId?: Choice['value'] | null;
  originalJobCodeId?: Choice['value'] | null;
  originalEjcId?: Choice['value'] | null;
}

export function partsOf(shift: MasterShift | null | undefined): TransitionSchedule[] {
  const parts = shift?.transientTransitionScheduleList;
  return Array.isArray(parts) ? parts : [];
}

/** A copy in which only this part is selected, or none. */
export function withTick<Record extends { ddsScheduleMasterSchedule?: MasterShift | null }>(
  record: Record,
  part: TransitionSchedule,
  transientIsSelected: boolean,
): Record {
  const shift = record.ddsScheduleMasterSchedule;
  const transientTransitionScheduleList = partsOf(shift).map((one) => ({
    ...one,
    transientIsSelected: one === part && transientIsSelected,
  }));
  return {
    ...record,
    ddsScheduleMasterSchedule: { ...shift, transientTransitionScheduleList },
  };
}

/** Whether a part can be selected. A single part needs no selection, and the portal excludes some parts. */
export function canChoose(
  shift: MasterShift | null | undefined,
  part: TransitionSchedule,
): boolean {
  return !!part.isTransientCanManuallyEdit && partsOf(shift).length > 1;
}

/** The part that an action applies to: the selected one, or the only one. */
export function chosenPart(shift: MasterShift | null | undefined): TransitionSchedule | undefined {
  const parts = partsOf(shift);
  const chosen = parts.findLast(({ transientIsSelected }) => transientIsSelected);
  return chosen ?? (parts.length > 1 ? undefined : parts.at(0));
}

/** Whether the user has to select a part before acting on the shift. */
export function lacksPart(shift: MasterShift | null | undefined): boolean {
  return !chosenPart(shift) && partsOf(shift).some((part) => canChoose(shift, part));
}

/** Whether the portal has rejected the change until these violations are allowed. */
export function hasViolations({ hasViolation, mViolationList }: MasterShiftDetail): boolean {
  return !!hasViolation && !!mViolationList?.length;
}
