import { Injectable } from '@angular/core';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

/** The page uses the record even when a message comes with it. */
const KEEPS_REFUSAL = { errorField: null } as const;

/** The client of master and virtual schedules. */
@Injectable({ providedIn: 'root' })
export class MasterScheduleService {
  private readonly service = new PortalService('/mobileSchedulingServer', { server: 'scheduling' });

  // The master schedule
  readonly enterScheduleEdit = this.service.post('enterScheduleEdit');
  readonly viewMasterScheduleForEdit = this.service.post('viewMasterScheduleForEdit');
  readonly addEmptySchedule = this.service.post('addEmptySchedule');
  readonly findWeeklySchedules = this.service.post('findWeeklySchedules', {
    lists: ['associateSelectItemList'],
  });
  readonly saveEmptySchedule = this.service.post('saveEmptySchedule', KEEPS_REFUSAL);
  readonly saveEditMasterSchedule = this.service.post('saveEditMasterSchedule', KEEPS_REFUSAL);
  readonly saveMasterScheduleEdit = this.service.post('saveMasterScheduleEdit', KEEPS_REFUSAL);
  readonly laborTaskChangedRefreshData = this.service.post('laborTaskChangedRefreshData');
  readonly payTypeChangedRefreshData = this.service.post('payTypeChangedRefreshData');
  readonly lockMasterSchedule = this.service.post('lockMasterSchedule', RECEIPT);
  readonly lockTransitionSchedule = this.service.post('lockTransitionSchedule', RECEIPT);
  readonly unlockTransitionSchedule = this.service.post('unlockTransitionSchedule', RECEIPT);
  readonly editTransitionScheduleTimeRange = this.service.post(
    'editTransitionScheduleTimeRange',
    RECEIPT,
  );
  readonly saveReplaceMasterSchedule = this.service.post('saveReplaceMasterSchedule', RECEIPT);
  readonly saveReplaceTransitionSchedule = this.service.post(
    'saveReplaceTransitionSchedule',
    RECEIPT,
  );
  readonly saveSwapMasterSchedule = this.service.post('saveSwapMasterSchedule', RECEIPT);
  readonly unlockMasterSchedule = this.service.post('unlockMasterSchedule');
  readonly deleteMasterSchedule = this.service.post('deleteMasterSchedule');
  readonly deleteTransitionSchedule = this.service.post('deleteTransitionSchedule');
  readonly unassignMasterSchedule = this.service.post('unassignMasterSchedule');
  readonly unassignTransitionSchedule = this.service.post('unassignTransitionSchedule');
  readonly editMasterScheduleTimeRange = this.service.post('editMasterScheduleTimeRange');
  readonly replaceMasterScheduleTimeRange = this.service.post('replaceMasterScheduleTimeRange');
  readonly replaceTransitionScheduleTimeRange = this.service.post(
    'replaceTransitionScheduleTimeRange',
  );
  readonly swapMasterScheduleTimeRange = this.service.post('swapMasterScheduleTimeRange');
  readonly getMasterSwapViolation = this.service.post('getMasterSwapViolation');
  readonly selectTransitionSchedule = this.service.post('selectTransitionSchedule');

  // Virtual schedules
  readonly enterVirtualScheduleList = this.service.post('enterVirtualScheduleList');
  readonly enterAssignVirtualForSub = this.service.post('enterAssignVirtualForSub');
  readonly enterVirtualSchBidDetail = this.service.post('enterVirtualSchBidDetail');
  readonly findVirtualScheduleListForSubNew = this.service.post('findVirtualScheduleListForSubNew');
  readonly viewVirtualScheduleDetailForSubNew = this.service.post(
    'viewVirtualScheduleDetailForSubNew',
  );
  readonly checkCanPostLaborTaskChanged = this.service.post('checkCanPostLaborTaskChanged');
  readonly sortTypeChangedForAssign = this.service.post('sortTypeChangedForAssign');
  readonly sortTypeChangedForBid = this.service.post('sortTypeChangedForBid');
  readonly enterSaveAndPostForSubNew = this.service.post('enterSaveAndPostForSubNew');
  readonly enterSaveAndPostForSubNewMulti = this.service.post('enterSaveAndPostForSubNewMulti');
  readonly saveVirtualScheduleForSubNew = this.service.post(
    'saveVirtualScheduleForSubNew',
    RECEIPT,
  );
  readonly deleteVirtualForSub = this.service.post('deleteVirtualForSub', RECEIPT);
  readonly deleteVirtualForSubMulti = this.service.post('deleteVirtualForSubMulti', RECEIPT);
  readonly saveAssignVirtualForSub = this.service.post('saveAssignVirtualForSub', RECEIPT);
  readonly saveAndPostForSubNew = this.service.post('saveAndPostForSubNew', RECEIPT);
  readonly saveAndPostForSubNewMulti = this.service.post('saveAndPostForSubNewMulti', RECEIPT);
}
