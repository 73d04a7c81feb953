import { Injectable } from '@angular/core';
import { PortalService } from '@app/providers/portal/portal-service';

/** The client of mails and unread counters. */
@Injectable({ providedIn: 'root' })
export class MessageService {
  private readonly service = new PortalService('/mobileMessageServer');

  /** How much is unread; with `allRole` over all the user's roles. */
  readonly queryNotifyInfo = this.service.post('queryNotifyInfo');
  /** The inbox. */
  readonly enterMessageListUI15 = this.service.post('enterMessageListUI15', {
    lists: ['mMessagepagingDataList'],
  });
}
