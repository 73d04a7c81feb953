import { Injectable } from '@angular/core';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

const BOX = { lists: ['mMessagepagingDataList'] } as const;
const DRAFT = { lists: ['associateSelection', 'base64ImageList', 'orgList'] } as const;

/** The client of mails and unread counters. */
@Injectable({ providedIn: 'root' })
export class MessageService {
  private readonly service = new PortalService('/mobileMessageServer');

  /** How much is unread; with `allRole` over all the user's roles. */
  readonly queryNotifyInfo = this.service.read('queryNotifyInfo');

  readonly loadLoginPopupMessageListUI15 = this.service.read('loadLoginPopupMessageListUI15', {
    ...RECEIPT,
    lists: ['messageListAllUI15'],
  });

  readonly enterMessageListUI15 = this.service.read('enterMessageListUI15', BOX);
  /** The operation that lists each box. */
  readonly boxes = {
    inbox: this.enterMessageListUI15,
    sent: this.service.read('enterSendMessageListUI15', BOX),
    deleted: this.service.read('enterDeletedMessageListUI15', BOX),
    archived: this.service.read('enterArchivedMessageListUI15', BOX),
  };
  /** Deleting moves only the user's own copy: what they have sent has still arrived. */
  readonly deleteMessagesReceive = this.service.set('deleteMessagesReceive', RECEIPT);
  readonly archiveMessagesReceive = this.service.set('archiveMessagesReceive', RECEIPT);

  readonly loadMessage = this.service.read('loadMessage', { lists: ['attachments'] });
  readonly updateStarStatus = this.service.set('updateStarStatus', RECEIPT);
  readonly deleteMessageSingle = this.service.set('deleteMessageSingle', RECEIPT);
  readonly archiveMessageSingle = this.service.set('archiveMessageSingle', RECEIPT);
  readonly retractMessageNewUI = this.service.takeBack('retractMessageNewUI', RECEIPT);
  readonly forwardMessageSingle = this.service.change('forwardMessageSingle', RECEIPT);

  readonly enterComposeMessage = this.service.read('enterComposeMessage', DRAFT);
  readonly createReplyMessage = this.service.read('createReplyMessage', DRAFT);
  readonly createForwardMessage = this.service.read('createForwardMessage', DRAFT);
  readonly createFeedbackMessage = this.service.read('createFeedbackMessage', DRAFT);
  readonly getSearchingItemsForUI15 = this.service.read('getSearchingItemsForUI15', DRAFT);
  readonly changeOrgLevelForOrg = this.service.read('changeOrgLevelForOrg', DRAFT);
  readonly changeOrgForUI15 = this.service.read('changeOrgForUI15', DRAFT);
  readonly goContactFromFilter = this.service.read('goContactFromFilter', DRAFT);
  readonly sendmessageUI15 = this.service.change('sendmessageUI15', RECEIPT);
  readonly sendReplyMessage = this.service.change('sendReplyMessage', RECEIPT);
  readonly sendFeedBackMessage = this.service.change('sendFeedBackMessage', RECEIPT);
}
