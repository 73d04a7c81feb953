import type { PageRecord } from '@app/domain/schedule/page-record';
import type { Choice } from '@app/domain/session/choice';
import type { MasterShift } from './master-shift';
import { type OwnedShift, type SwapShift, withMark } from './shift-swap';

/** One shift as its associate sees it. */
export interface OwnShiftDetail extends PageRecord {
  ddsScheduleMasterSchedule?: MasterShift | null;
  canSwapMasterBySelf?: boolean;
  canReplaceMasterBySelf?: boolean;
  canSurrenderMasterSelf?: boolean;
  associateName?: string;
}

interface SwapCandidate {
  associateId: number;
  employName: string;
  mDdsScheduleMasterScheduleList?: SwapShift[] | null;
}

/** An associate's request to swap shifts with a colleague. */
export interface SwapRequestData extends PageRecord {
  /** The shift to give away: "Tue 01/05/2027 09:00 AM - 05:30 PM". */
  startEndStr?: string;
  mEasSwapRequestList?: SwapCandidate[] | null;
  hrId?: number | null;
  selectMasterScheduleId?: number | null;
}

/** An associate asks a colleague to take a shift, or a part of it. */
export interface ReplaceRequestData extends PageRecord {
  associateItems?: Choice[] | null;
  hrId?: Choice['value'] | null;
  /** Date and time. */
  startStr?: string;
  endStr?: string;
}

/** The request for this shift, with only that one selected. */
export function swapRequestFor(
  request: SwapRequestData,
  { owner, shift }: OwnedShift,
): SwapRequestData {
  const id = shift.masterScheduleGroupId;
  return {
    ...request,
    hrId: Number(owner.id),
    selectMasterScheduleId: id,
    mEasSwapRequestList: (request.mEasSwapRequestList ?? []).map((one) => ({
      ...one,
      mDdsScheduleMasterScheduleList: withMark(one.mDdsScheduleMasterScheduleList, id),
    })),
  };
}
