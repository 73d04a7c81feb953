import type {
  ComposeMessageData,
  MessageEmailItem,
  MessageRecipientItem,
} from '@app/domain/messages/compose';
import type {
  MailAttachment,
  MailBox,
  MailMessage,
  MailMessageDetail,
  MessageListData,
} from '@app/domain/messages/mail';
import type { Credential } from '@app/domain/session/credential';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

/** The name under which an unsent mail is kept on the device. Without a name, it is not kept. */
type DraftName = string;

declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    'message-list': Contract<{ messageData: MessageListData }>;
    /** Answers with the filtered box. Its credential contains the filter. */
    'message-list-filter': Contract<
      { messageBox: MailBox; credential: Credential; unfiltered: Credential },
      MessageListData
    >;
    /** `dl` is the mail's row in its box. */
    'message-detail': Contract<{
      messageBox: MailBox;
      messageItemData: MailMessageDetail;
      dl: MailMessage;
    }>;
    'message-compose': Contract<{
      messageItemData: ComposeMessageData;
      originAttachmentsForForward?: MailAttachment[] | null;
      base64ImgFromTask?: string | null;
      draftName?: DraftName;
    }>;
    /** Answers with all listed contacts, both selected and not. */
    'message-compose-filter': Contract<{ messageData: ComposeMessageData }, MessageRecipientItem[]>;
    'message-contact': Contract<{ messageData: ComposeMessageData }, MessageRecipientItem[]>;
    'email-list-filter': Contract<{ addresses: MessageEmailItem[] }, MessageEmailItem[]>;
    'message-reply': Contract<{
      messageItemData: ComposeMessageData;
      /** The original mail or post. */
      messageItemDataOld: { subject?: string | null; body?: string | null };
      isNewsFeedback?: boolean;
      draftName: DraftName;
    }>;
  }
}

export const messageRoutes = pageRoutes({
  'message-list': () => import('./message-list/message-list.page'),
  'message-list-filter': () => import('./message-list-filter/message-list-filter.page'),
  'message-detail': () => import('./message-detail/message-detail.page'),
  'message-compose': () => import('./message-compose/message-compose.page'),
  'message-compose-filter': () => import('./message-compose-filter/message-compose-filter.page'),
  'message-contact': () => import('./message-contact/message-contact.page'),
  'email-list-filter': () => import('./email-list-filter/email-list-filter.page'),
  'message-reply': () => import('./message-reply/message-reply.page'),
});
