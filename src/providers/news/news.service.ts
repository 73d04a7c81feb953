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

  readonly loadMessageBoard = this.service.read('loadMessageBoard', {
    lists: [...LISTS, 'categorys'],
  });
  readonly loadMessageFromMessageBoard = this.service.read('loadMessageFromMessageBoard', POST);
  readonly answerPollQuestion = this.service.change('answerPollQuestion', {
    ...RECEIPT,
    errorField: null,
  });
  readonly changeReactionType = this.service.set('changeReactionType', POST);
  readonly loadTargetMessage = this.service.read('loadTargetMessage', RECEIPT);

  readonly enterMessageBoard = this.service.read('enterMessageBoard', {
    lists: ['statusItems', 'dateRangeMeanItems'],
  });
  readonly findAllMessageList = this.service.read('findAllMessageList', { lists: LISTS });
  readonly loadMessageForMessageBoard = this.service.read('loadMessageForMessageBoard', POST);
  readonly approveMessage = this.service.change('approveMessage', RECEIPT);
  readonly denyMessage = this.service.change('denyMessage', RECEIPT);
  readonly retractMessage = this.service.takeBack('retractMessage', RECEIPT);
  readonly postMessage = this.service.change('postMessage', RECEIPT);
  readonly loadRecipients = this.service.read('loadRecipients', {
    lists: ['mobileMessageRecipientList'],
  });
  readonly saveMessageForEdit = this.service.set('saveMessageForEdit', POST);
}
