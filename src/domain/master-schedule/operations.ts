import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';
import type { PageRecord } from '@app/domain/schedule/page-record';
import type { Credential } from '@app/domain/session/credential';

/** The operations of master and virtual schedules. */
export interface MasterScheduleOperations {
  // The master schedule
  enterScheduleEdit: Call<Credential, PageRecord>;
  viewMasterScheduleForEdit: Call<Credential, PageRecord>;
  addEmptySchedule: Call<Credential, PageRecord>;
  findWeeklySchedules: Call<PageRecord, PageRecord>;
  saveEmptySchedule: Call<PageRecord, PageRecord>;
  saveEditMasterSchedule: Call<PageRecord, PageRecord>;
  saveMasterScheduleEdit: Call<PageRecord, PageRecord>;
  laborTaskChangedRefreshData: Call<PageRecord, PageRecord>;
  payTypeChangedRefreshData: Call<PageRecord, PageRecord>;
  lockMasterSchedule: Call<PageRecord, PortalReply>;
  lockTransitionSchedule: Call<PageRecord, PortalReply>;
  unlockTransitionSchedule: Call<PageRecord, PortalReply>;
  editTransitionScheduleTimeRange: Call<PageRecord, PortalReply>;
  saveReplaceMasterSchedule: Call<PageRecord, PortalReply>;
  saveReplaceTransitionSchedule: Call<PageRecord, PortalReply>;
  saveSwapMasterSchedule: Call<PageRecord, PortalReply>;
  unlockMasterSchedule: Call<PageRecord, PageRecord>;
  deleteMasterSchedule: Call<PageRecord, PageRecord>;
  deleteTransitionSchedule: Call<PageRecord, PageRecord>;
  unassignMasterSchedule: Call<PageRecord, PageRecord>;
  unassignTransitionSchedule: Call<PageRecord, PageRecord>;
  editMasterScheduleTimeRange: Call<PageRecord, PageRecord>;
  replaceMasterScheduleTimeRange: Call<PageRecord, PageRecord>;
  replaceTransitionScheduleTimeRange: Call<PageRecord, PageRecord>;
  swapMasterScheduleTimeRange: Call<PageRecord, PageRecord>;
  getMasterSwapViolation: Call<PageRecord, PageRecord>;
  selectTransitionSchedule: Call<PageRecord, PageRecord>;

  // Virtual schedules
  enterVirtualScheduleList: Call<Credential, PageRecord>;
  enterAssignVirtualForSub: Call<Credential, PageRecord>;
  enterVirtualSchBidDetail: Call<Credential, PageRecord>;
  findVirtualScheduleListForSubNew: Call<PageRecord, PageRecord>;
  viewVirtualScheduleDetailForSubNew: Call<PageRecord, PageRecord>;
  checkCanPostLaborTaskChanged: Call<PageRecord, PageRecord>;
  sortTypeChangedForAssign: Call<PageRecord, PageRecord>;
  sortTypeChangedForBid: Call<PageRecord, PageRecord>;
  enterSaveAndPostForSubNew: Call<PageRecord, PageRecord>;
  enterSaveAndPostForSubNewMulti: Call<PageRecord, PageRecord>;
  saveVirtualScheduleForSubNew: Call<PageRecord, PortalReply>;
  deleteVirtualForSub: Call<PageRecord, PortalReply>;
  deleteVirtualForSubMulti: Call<PageRecord, PortalReply>;
  saveAssignVirtualForSub: Call<PageRecord, PortalReply>;
  saveAndPostForSubNew: Call<PageRecord, PortalReply>;
  saveAndPostForSubNewMulti: Call<PageRecord, PortalReply>;
}
