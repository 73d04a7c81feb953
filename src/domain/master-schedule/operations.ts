/*
 * Maps the name of each schedule operation to the type of the record sent and the type of the
 * reply. It holds types only and does nothing at run time. A Credential opens a page, and the
 * record that comes back is sent again, with its changes, to the operations that follow. Some of
 * these reply with the same type, some with the record of a next step, and others with a plain
 * PortalReply.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';
import type { Credential } from '@app/domain/session/credential';
import type { EmptyShiftData } from './empty-shift';
import type { MasterShiftDetail } from './master-shift';
import type { ReplacerData } from './replacement';
import type { SwapData } from './shift-swap';
import type {
  VirtualAssignment,
  VirtualBids,
  VirtualDeletion,
  VirtualPost,
  VirtualPosts,
} from './virtual-offers';
import type { VirtualShift, VirtualWeek } from './virtual-schedule';
import type { WeekSchedule } from './week-schedule';

/** The operations of master and virtual schedules. */
export interface MasterScheduleOperations {
  // The master schedule
  enterScheduleEdit: Call<Credential, WeekSchedule>;
  viewMasterScheduleForEdit: Call<Credential, MasterShiftDetail>;
  /**
   * The new shift that this returns is filled in and passed to saveEmptySchedule, whose reply has
   * the same type and so can carry violations.
   */
  addEmptySchedule: Call<Credential, EmptyShiftData>;
  findWeeklySchedules: Call<WeekSchedule, WeekSchedule>;
  saveEmptySchedule: Call<EmptyShiftData, EmptyShiftData>;
  /**
   * The reply is a whole shift because a change can come back with violations instead of being
   * accepted; hasViolations tells the two apart.
   */
  saveEditMasterSchedule: Call<MasterShiftDetail, MasterShiftDetail>;
  saveMasterScheduleEdit: Call<MasterShiftDetail, MasterShiftDetail>;
  laborTaskChangedRefreshData: Call<MasterShiftDetail, MasterShiftDetail>;
  payTypeChangedRefreshData: Call<MasterShiftDetail, MasterShiftDetail>;
  lockMasterSchedule: Call<MasterShiftDetail, PortalReply>;
  /**
   * The part is not a separate argument: it is marked by transientIsSelected within the record. A
   * shift of several parts therefore needs withTick first.
   */
  lockTransitionSchedule: Call<MasterShiftDetail, PortalReply>;
  unlockTransitionSchedule: Call<MasterShiftDetail, PortalReply>;
  editTransitionScheduleTimeRange: Call<MasterShiftDetail, PortalReply>;
  saveReplaceMasterSchedule: Call<ReplacerData, PortalReply>;
  saveReplaceTransitionSchedule: Call<ReplacerData, PortalReply>;
  saveSwapMasterSchedule: Call<SwapData, PortalReply>;
  unlockMasterSchedule: Call<MasterShiftDetail, MasterShiftDetail>;
  deleteMasterSchedule: Call<MasterShiftDetail, MasterShiftDetail>;
  deleteTransitionSchedule: Call<MasterShiftDetail, MasterShiftDetail>;
  unassignMasterSchedule: Call<MasterShiftDetail, MasterShiftDetail>;
  unassignTransitionSchedule: Call<MasterShiftDetail, MasterShiftDetail>;
  editMasterScheduleTimeRange: Call<MasterShiftDetail, MasterShiftDetail>;
  /**
   * The reply is not the shift but the ReplacerData that saveReplaceMasterSchedule takes.
   */
  replaceMasterScheduleTimeRange: Call<MasterShiftDetail, ReplacerData>;
  replaceTransitionScheduleTimeRange: Call<MasterShiftDetail, ReplacerData>;
  swapMasterScheduleTimeRange: Call<MasterShiftDetail, SwapData>;
  /**
   * Takes and returns SwapData, so it fits between swapMasterScheduleTimeRange and
   * saveSwapMasterSchedule.
   */
  getMasterSwapViolation: Call<SwapData, SwapData>;
  selectTransitionSchedule: Call<MasterShiftDetail, MasterShiftDetail>;

  // Virtual schedules
  enterVirtualScheduleList: Call<Credential, VirtualWeek>;
  enterAssignVirtualForSub: Call<Credential, VirtualAssignment>;
  enterVirtualSchBidDetail: Call<Credential, VirtualBids>;
  findVirtualScheduleListForSubNew: Call<VirtualWeek, VirtualWeek>;
  viewVirtualScheduleDetailForSubNew: Call<VirtualWeek, VirtualShift>;
  checkCanPostLaborTaskChanged: Call<VirtualShift, VirtualShift>;
  sortTypeChangedForAssign: Call<VirtualAssignment, VirtualAssignment>;
  sortTypeChangedForBid: Call<VirtualBids, VirtualBids>;
  /**
   * First of two steps: the VirtualPost in the reply is what saveAndPostForSubNew takes. The Multi
   * pair works alike, but starts from the whole week.
   */
  enterSaveAndPostForSubNew: Call<VirtualShift, VirtualPost>;
  enterSaveAndPostForSubNewMulti: Call<VirtualWeek, VirtualPosts>;
  saveVirtualScheduleForSubNew: Call<VirtualShift, PortalReply>;
  deleteVirtualForSub: Call<VirtualDeletion, PortalReply>;
  deleteVirtualForSubMulti: Call<VirtualWeek, PortalReply>;
  saveAssignVirtualForSub: Call<VirtualAssignment, PortalReply>;
  saveAndPostForSubNew: Call<VirtualPost, PortalReply>;
  saveAndPostForSubNewMulti: Call<VirtualPosts, PortalReply>;
}
