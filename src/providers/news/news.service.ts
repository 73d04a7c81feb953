import { Injectable } from '@angular/core';
import type { NewsPost } from '@app/domain/news/message-board';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

const LISTS = ['newCmsMessageList', 'newCmsMessageTopList'] as const;
const POST = {
  lists: ['attachments', 'pollAnswerList', 'responseList', 'targetMessageIdList'],
  isValid: (post: NewsPost) => 'messageId' in post,
} as const;

/** The client of the news. */
@Injectable({ providedIn: 'root' })
export class NewsService {
  private readonly service = new PortalService('/mobileMessageServer');

  readonly loadMessageBoard = this.service.post('loadMessageBoard', {
    lists: [...LISTS, 'categorys'],
  });
  readonly loadMessageFromMessageBoard = this.service.post('loadMessageFromMessageBoard', POST);
  readonly answerPollQuestion = this.service.post('answerPollQuestion', {
    ...RECEIPT,
    errorField: null,
  });
  readonly changeReactionType = this.service.post('changeReactionType', POST);
  readonly loadTargetMessage = this.service.post('loadTargetMessage', RECEIPT);

  readonly enterMessageBoard = this.service.post('enterMessageBoard', {
    lists: ['statusItems', 'dateRangeMeanItems'],
  });
  readonly findAllMessageList = this.service.post('findAllMessageList', { lists: LISTS });
  readonly loadMessageForMessageBoard = this.service.post('loadMessageForMessageBoard', POST);
  readonly approveMessage = this.service.post('approveMessage', RECEIPT);
  readonly denyMessage = this.service.post('denyMessage', RECEIPT);
  readonly retractMessage = this.service.post('retractMessage', RECEIPT);
  readonly postMessage = this.service.post('postMessage', RECEIPT);
  readonly loadRecipients = this.service.post('loadRecipients', {
    lists: ['mobileMessageRecipientList'],
  });
  readonly saveMessageForEdit = this.service.post('saveMessageForEdit', POST);
}
