/*
 * Connects the scheduling operations to their handlers. Both operations for the list of others'
 * requests share one handler, so they cannot drift apart.
 */
import type { SchedulingOperations } from '@app/common/portal-paths';
import type { Operations } from '../../operations';
import { enterRequestList, enterRequestsOfOthers } from './requests';
import { findBid, findSchedule } from './shifts';

export const scheduling: Operations<SchedulingOperations> = {
  findScheduleDataMultipleWeeks: findSchedule,
  enterShowBidPostDetail: findBid,
  enterMobileRequestListFromDashboard: enterRequestList,
  enterSubRequestList: enterRequestsOfOthers,
  enterSubRequestListFromDashboard: enterRequestsOfOthers,
};
