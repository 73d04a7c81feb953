import type { SchedulingOperations } from '@app/domain/schedule/operations';
import type { Operations } from '../../operations';
import { findBid, findSchedule } from './shifts';

export const scheduling: Operations<SchedulingOperations> = {
  findScheduleDataMultipleWeeks: findSchedule,
  enterShowBidPostDetail: findBid,
};
