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
  readonly findScheduleDataMultipleWeeks = this.service.post(
    'findScheduleDataMultipleWeeks',
    SCHEDULE,
  );
  readonly findScheduleData = this.service.post('findScheduleData');
  readonly findScheduleDataNextDays = this.service.post('findScheduleDataNextDays');
  readonly findMasterScheduleDetail = this.service.post('findMasterScheduleDetail');
  readonly enterMobileEssData = this.service.post('enterMobileEssData');

  // Sharing
  readonly createScheduleShareRequestFromMobile = this.service.post(
    'createScheduleShareRequestFromMobile',
    { lists: ['associateItems'] },
  );
  readonly saveScheduleShareRequest = this.service.post('saveScheduleShareRequest', RECEIPT);
  readonly deleteSharedAssociate = this.service.post('deleteSharedAssociate', SCHEDULE);
  readonly deleteSharedToAssociate = this.service.post('deleteSharedToAssociate', SCHEDULE);

  // The team
  readonly initTeamScheduleData = this.service.post('initTeamScheduleData', TEAM);
  readonly getTeamScheduleOrgTypes = this.service.post('getTeamScheduleOrgTypes', TEAM);
  readonly refreshTeamScheduleData = this.service.post('refreshTeamScheduleData', TEAM);

  // Bids
  readonly enterShowBidPostDetail = this.service.post('enterShowBidPostDetail', BID);
  readonly enterShowBidPostDetailFromMyRequestOnDashboard = this.service.post(
    'enterShowBidPostDetailFromMyRequestOnDashboard',
    BID,
  );
  readonly saveBid = this.service.post('saveBid', RECEIPT);
  readonly deletePendingBidRequest = this.service.post('deletePendingBidRequest', RECEIPT);

  // Ranges of availability and time off
  readonly addTimeRangeNew = this.service.post('addTimeRangeNew', RANGES);
  readonly addPreferTimeRangeNew = this.service.post('addPreferTimeRangeNew', RANGES);
  readonly saveTimeRangeNew = this.service.post('saveTimeRangeNew', RANGES);
  readonly savePreferTimeRangeNew = this.service.post('savePreferTimeRangeNew', RANGES);
  readonly deleteDayTimeRange = this.service.post('deleteDayTimeRange', RANGES);
  readonly deletePreferDayTimeRange = this.service.post('deletePreferDayTimeRange', RANGES);

  // Alerts for supervisors
  readonly getSchedulingAlert = this.service.post('getSchedulingAlert', { lists: ['items'] });
}
