import { Injectable } from '@angular/core';
import { PortalService } from '@app/providers/portal/portal-service';

/** The client of schedules and bids. */
@Injectable({ providedIn: 'root' })
export class SchedulingService {
  private readonly service = new PortalService('/mobileSchedulingServer', { server: 'scheduling' });

  readonly findScheduleDataMultipleWeeks = this.service.post('findScheduleDataMultipleWeeks', {
    lists: ['multiWeeklyIntegratedList', 'multiWeeklyEasBbBidPost', 'sharedItems', 'sharedToItems'],
  });
  readonly enterShowBidPostDetail = this.service.post('enterShowBidPostDetail');
}
