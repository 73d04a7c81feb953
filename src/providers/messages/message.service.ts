import { Injectable } from '@angular/core';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

const BOX = { lists: ['mMessagepagingDataList'] } as const;
const DRAFT = { lists: ['associateSelection', 'base64ImageList', 'orgList'] } as const;

/** The client of mails and unread counters. */
@Injectable({ providedIn: 'root' })
export class MessageService {
  private readonly service = new PortalService('/mobileMessageServer');

  /** How much is unread; with `allRole` over all the user's roles. */
  readonly queryNotifyInfo = this.service.post('queryNotifyInfo');

  readonly loadLoginPopupMessageListUI15 = this.service.post('loadLoginPopupMessageListUI15', {
    ...RECEIPT,
    lists: ['messageListAllUI15'],
  });

  readonly enterMessageListUI15 = this.service.post('enterMessageListUI15', BOX);
  /** The operation that lists each box. */
  readonly boxes = {
    inbox: this.enterMessageListUI15,
    sent: this.service.post('enterSendMessageListUI15', BOX),
    deleted: this.service.post('enterDeletedMessageListUI15', BOX),
    archived: this.service.post('enterArchivedMessageListUI15', BOX),
  };
  readonly deleteMessagesReceive = this.service.post('deleteMessagesReceive', RECEIPT);
  readonly archiveMessagesReceive = this.service.post('archiveMessagesReceive', RECEIPT);

  readonly loadMessage = this.service.post('loadMessage', { lists: ['attachments'] });
  readonly updateStarStatus = this.service.post('updateStarStatus', RECEIPT);
  readonly deleteMessageSingle = this.service.post('deleteMessageSingle', RECEIPT);
  readonly archiveMessageSingle = this.service.post('archiveMessageSingle', RECEIPT);
  readonly retractMessageNewUI = this.service.post('retractMessageNewUI', RECEIPT);
  readonly forwardMessageSingle = this.service.post('forwardMessageSingle', RECEIPT);

  readonly enterComposeMessage = this.service.post('enterComposeMessage', DRAFT);
  readonly createReplyMessage = this.service.post('createReplyMessage', DRAFT);
  readonly createForwardMessage = this.service.post('createForwardMessage', DRAFT);
  readonly createFeedbackMessage = this.service.post('createFeedbackMessage', DRAFT);
  readonly getSearchingItemsForUI15 = this.service.post('getSearchingItemsForUI15', DRAFT);
  readonly changeOrgLevelForOrg = this.service.post('changeOrgLevelForOrg', DRAFT);
  readonly changeOrgForUI15 = this.service.post('changeOrgForUI15', DRAFT);
  readonly goContactFromFilter = this.service.post('goContactFromFilter', DRAFT);
  readonly sendmessageUI15 = this.service.post('sendmessageUI15', RECEIPT);
  readonly sendReplyMessage = this.service.post('sendReplyMessage', RECEIPT);
  readonly sendFeedBackMessage = this.service.post('sendFeedBackMessage', RECEIPT);
}
