/*
 * Binds the portal's scheduling operations for master and virtual schedules to callable fields.
 * The class holds no schedule data; callers send a record or credential and keep the reply.
 * Lookups go through read, while writes are split between set, change and takeBack, and an options
 * argument adjusts single operations. The week lookup exists twice, once for callers that keep the
 * record despite a message.
 */
import { Injectable } from '@angular/core';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

/** The page uses the record even when a message comes with it. */
const KEEPS_REFUSAL = { errorField: null } as const;
/**
 * Shared by both week lookups, so that they name the same list.
 */
const WEEK = { lists: ['associateSelectItemList'] } as const;

/** The client of master and virtual schedules. */
@Injectable({ providedIn: 'root' })
export class MasterScheduleService {
  /**
   * Must be initialized before the operations below, whose initializers call it in order of
   * declaration.
   */
  private readonly service = new PortalService('/mobileSchedulingServer', { server: 'scheduling' });

  // The master schedule
  readonly enterScheduleEdit = this.service.read('enterScheduleEdit');
  readonly viewMasterScheduleForEdit = this.service.read('viewMasterScheduleForEdit');
  readonly addEmptySchedule = this.service.read('addEmptySchedule');
  readonly findWeeklySchedules = this.service.read('findWeeklySchedules', WEEK);
  /**
   * Asks the same portal operation as findWeeklySchedules. The merged options are the week's lists
   * plus errorField null, so a caller that needs the record alongside a message takes this one.
   */
  readonly findWeekWithMessage = this.service.read('findWeeklySchedules', {
    ...WEEK,
    ...KEEPS_REFUSAL,
  });
  /**
   * Like the two edit saves below, keeps the record that comes with a message, though it goes
   * through change and they through set.
   */
  readonly saveEmptySchedule = this.service.change('saveEmptySchedule', KEEPS_REFUSAL);
  readonly saveEditMasterSchedule = this.service.set('saveEditMasterSchedule', KEEPS_REFUSAL);
  readonly saveMasterScheduleEdit = this.service.set('saveMasterScheduleEdit', KEEPS_REFUSAL);
  readonly laborTaskChangedRefreshData = this.service.read('laborTaskChangedRefreshData');
  readonly payTypeChangedRefreshData = this.service.read('payTypeChangedRefreshData');
  readonly lockMasterSchedule = this.service.set('lockMasterSchedule', RECEIPT);
  readonly lockTransitionSchedule = this.service.set('lockTransitionSchedule', RECEIPT);
  readonly unlockTransitionSchedule = this.service.takeBack('unlockTransitionSchedule', RECEIPT);
  /**
   * The only read here with RECEIPT; its master counterpart, editMasterScheduleTimeRange, passes
   * no options.
   */
  readonly editTransitionScheduleTimeRange = this.service.read(
    'editTransitionScheduleTimeRange',
    RECEIPT,
  );
  readonly saveReplaceMasterSchedule = this.service.set('saveReplaceMasterSchedule', RECEIPT);
  readonly saveReplaceTransitionSchedule = this.service.set(
    'saveReplaceTransitionSchedule',
    RECEIPT,
  );
  readonly saveSwapMasterSchedule = this.service.change('saveSwapMasterSchedule', RECEIPT);
  /**
   * No options here or in the four removals that follow, unlike unlockTransitionSchedule, which
   * takes RECEIPT.
   */
  readonly unlockMasterSchedule = this.service.takeBack('unlockMasterSchedule');
  readonly deleteMasterSchedule = this.service.takeBack('deleteMasterSchedule');
  readonly deleteTransitionSchedule = this.service.takeBack('deleteTransitionSchedule');
  readonly unassignMasterSchedule = this.service.takeBack('unassignMasterSchedule');
  readonly unassignTransitionSchedule = this.service.takeBack('unassignTransitionSchedule');
  readonly editMasterScheduleTimeRange = this.service.read('editMasterScheduleTimeRange');
  readonly replaceMasterScheduleTimeRange = this.service.read('replaceMasterScheduleTimeRange');
  readonly replaceTransitionScheduleTimeRange = this.service.read(
    'replaceTransitionScheduleTimeRange',
  );
  readonly swapMasterScheduleTimeRange = this.service.read('swapMasterScheduleTimeRange');
  readonly getMasterSwapViolation = this.service.read('getMasterSwapViolation');
  readonly selectTransitionSchedule = this.service.read('selectTransitionSchedule');

  // Virtual schedules
  readonly enterVirtualScheduleList = this.service.read('enterVirtualScheduleList');
  /**
   * OpenShiftRequests.assign sends the shift id as paramLong1 and the day as paramString1, then
   * lays the values already shown over the reply.
   */
  readonly enterAssignVirtualForSub = this.service.read('enterAssignVirtualForSub');
  readonly enterVirtualSchBidDetail = this.service.read('enterVirtualSchBidDetail');
  /**
   * Receives what weekQuery builds, plus a new credential. On opening, openVirtualWeek empties
   * selectedSubDeptIdList first, so that the result is not narrowed by a filter that its page
   * lacks.
   */
  readonly findVirtualScheduleListForSubNew = this.service.read('findVirtualScheduleListForSubNew');
  readonly viewVirtualScheduleDetailForSubNew = this.service.read(
    'viewVirtualScheduleDetailForSubNew',
  );
  readonly checkCanPostLaborTaskChanged = this.service.read('checkCanPostLaborTaskChanged');
  readonly sortTypeChangedForAssign = this.service.read('sortTypeChangedForAssign');
  readonly sortTypeChangedForBid = this.service.read('sortTypeChangedForBid');
  readonly enterSaveAndPostForSubNew = this.service.read('enterSaveAndPostForSubNew');
  readonly enterSaveAndPostForSubNewMulti = this.service.read('enterSaveAndPostForSubNewMulti');
  /**
   * From here on the operations write, and they all take RECEIPT.
   */
  readonly saveVirtualScheduleForSubNew = this.service.change(
    'saveVirtualScheduleForSubNew',
    RECEIPT,
  );
  readonly deleteVirtualForSub = this.service.takeBack('deleteVirtualForSub', RECEIPT);
  readonly deleteVirtualForSubMulti = this.service.takeBack('deleteVirtualForSubMulti', RECEIPT);
  readonly saveAssignVirtualForSub = this.service.change('saveAssignVirtualForSub', RECEIPT);
  readonly saveAndPostForSubNew = this.service.change('saveAndPostForSubNew', RECEIPT);
  readonly saveAndPostForSubNewMulti = this.service.change('saveAndPostForSubNewMulti', RECEIPT);
}
