import type { SchedulingOperations } from '@app/domain/schedule/operations';
import type { Operations } from '../../operations';
import { enterRequestList, enterRequestsOfOthers } from '../requests/requests';
import { findBid, findSchedule } from './shifts';

export const scheduling: Operations<SchedulingOperations> = {
  findScheduleDataMultipleWeeks: findSchedule,
  enterShowBidPostDetail: findBid,
  enterMobileRequestListFromDashboard: enterRequestList,
  enterSubRequestList: enterRequestsOfOthers,
  enterSubRequestListFromDashboard: enterRequestsOfOthers,
};
