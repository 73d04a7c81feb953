import { Injectable } from '@angular/core';
import type { BidDetail } from '@app/domain/schedule/bid';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

const SCHEDULE = {
  lists: [
    'multiWeeklyIntegratedList',
    'multiWeeklyEasBbBidPost',
    'sharedItems',
    'sharedHrIds',
    'sharedToItems',
  ],
} as const;
const TEAM = {
  lists: [
    'storeList',
    'selectedStoreIdList',
    'selectedOrgTypeIdList',
    'reportsRangeItemList',
    'teamScheduleList',
  ],
} as const;
const BID = {
  lists: ['requestLogList'],
  isValid: ({ mcurBidPost }: BidDetail) => !!mcurBidPost,
} as const;
const RANGES = { lists: ['dayTimeRanges', 'preferDayTimeRanges', 'selectableDayList'] } as const;

/** The client of an associate's schedule, the team, bids and availability. */
@Injectable({ providedIn: 'root' })
export class SchedulingService {
  private readonly service = new PortalService('/mobileSchedulingServer', { server: 'scheduling' });

  // Schedule views
  readonly findScheduleDataMultipleWeeks = this.service.read(
    'findScheduleDataMultipleWeeks',
    SCHEDULE,
  );
  readonly findScheduleData = this.service.read('findScheduleData');
  readonly findScheduleDataNextDays = this.service.read('findScheduleDataNextDays');
  readonly findMasterScheduleDetail = this.service.read('findMasterScheduleDetail');
  readonly enterMobileEssData = this.service.read('enterMobileEssData');

  // Sharing
  readonly createScheduleShareRequestFromMobile = this.service.read(
    'createScheduleShareRequestFromMobile',
    { lists: ['associateItems'] },
  );
  readonly saveScheduleShareRequest = this.service.change('saveScheduleShareRequest', RECEIPT);
  readonly deleteSharedAssociate = this.service.takeBack('deleteSharedAssociate', SCHEDULE);
  readonly deleteSharedToAssociate = this.service.takeBack('deleteSharedToAssociate', SCHEDULE);

  // The team
  readonly initTeamScheduleData = this.service.read('initTeamScheduleData', TEAM);
  readonly getTeamScheduleOrgTypes = this.service.read('getTeamScheduleOrgTypes', TEAM);
  readonly refreshTeamScheduleData = this.service.read('refreshTeamScheduleData', TEAM);

  // Bids
  readonly enterShowBidPostDetail = this.service.read('enterShowBidPostDetail', BID);
  readonly enterShowBidPostDetailFromMyRequestOnDashboard = this.service.read(
    'enterShowBidPostDetailFromMyRequestOnDashboard',
    BID,
  );
  readonly saveBid = this.service.change('saveBid', RECEIPT);
  readonly deletePendingBidRequest = this.service.takeBack('deletePendingBidRequest', RECEIPT);

  // Ranges of availability and time off
  readonly addTimeRangeNew = this.service.read('addTimeRangeNew', RANGES);
  readonly addPreferTimeRangeNew = this.service.read('addPreferTimeRangeNew', RANGES);
  readonly saveTimeRangeNew = this.service.read('saveTimeRangeNew', RANGES);
  readonly savePreferTimeRangeNew = this.service.read('savePreferTimeRangeNew', RANGES);
  readonly deleteDayTimeRange = this.service.read('deleteDayTimeRange', RANGES);
  readonly deletePreferDayTimeRange = this.service.read('deletePreferDayTimeRange', RANGES);

  // Alerts for supervisors
  readonly getSchedulingAlert = this.service.read('getSchedulingAlert', { lists: ['items'] });
}
