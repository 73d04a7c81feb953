import { Injectable } from '@angular/core';
import { MessageListData } from '@app/domain/messages/mail';
import { MessageBoardData } from '@app/domain/news/message-board';
import { NotifyInfo } from '@app/domain/messages/notify-info';
import { Credential } from '@app/domain/session/credential';
import { PortalClient } from '@app/providers/portal/portal-client';

/** The portal client of mails, news and unread counters. */
@Injectable({ providedIn: 'root' })
export class MessageService extends PortalClient<'/mobileMessageServer'> {
  protected readonly path = '/mobileMessageServer';

  /** How much is unread; with `allRole` over all the user's roles. */
  queryNotifyInfo(credential: Credential): Promise<NotifyInfo> {
    return this.post('queryNotifyInfo', credential);
  }

  /** The inbox. */
  enterMessageListUI15(credential: Credential): Promise<MessageListData> {
    return this.post('enterMessageListUI15', credential);
  }

  /** The news. */
  loadMessageBoard(credential: Credential): Promise<MessageBoardData> {
    return this.post('loadMessageBoard', credential);
  }
}
