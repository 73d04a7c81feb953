import type { BidDetail, EssScheduleData } from './schedule';
import type { Credential } from '@app/domain/session/credential';
import type { Call } from '@app/domain/portal/services';

/** An associate's schedule and the open shifts. */
export interface SchedulingOperations {
  findScheduleDataMultipleWeeks: Call<Credential, EssScheduleData>;
  /** `paramLong1` the open shift. */
  enterShowBidPostDetail: Call<Credential, BidDetail>;
}
