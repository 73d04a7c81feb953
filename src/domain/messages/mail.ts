import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Credential } from '@app/domain/session/credential';

export const MailStatus = { UNREAD: 1, READ: 2 } as const;

/** The boxes, with the numbers by which a filtered request names them. */
export const BOX_NUMBERS = { inbox: 1, sent: 2, deleted: 3, archived: 4 } as const;
export type MailBox = keyof typeof BOX_NUMBERS;

/** One of the user's mail boxes as the portal lists it. */
export interface MessageListData extends PortalReply {
  /** The mails by the time at which they were sent: "Today", "Yesterday", "Last Week" and so on. */
  messageListMapUI15?: Record<string, MailMessage[]> | null;
  /** The same mails in pages. Those that are to be deleted or archived go back selected. */
  mMessagepagingDataList?: MailMessage[][] | null;
  /** The request with the kinds of message to choose from. */
  credential?: Credential;
  /** The user may write mails. */
  showCompseButton?: boolean;
  showMessageBoardButton?: boolean;
  size?: number;
}

/** The mails that are put before the user after the login. */
export interface SignInMails extends PortalReply {
  messageListAllUI15?: MailMessage[] | null;
  /** The one to begin with. */
  messageId?: number | null;
}

export interface MailMessage {
  easMessageId: number;
  /** Stands in where the first id is missing. */
  messageId?: number;
  statusId: number | string;
  subject?: string | null;
  body?: string | null;
  from?: string | null;
  /** The sender's display name, where it differs. */
  from1?: string | null;
  /** Names separated by ";". */
  sendTo?: string | null;
  toExternalAddress?: string | null;
  sendTime?: string | null;
  star?: boolean;
  /** These three tell the kind of message. */
  color?: string | null;
  icon?: string | null;
  type?: string | null;
  attachments?: MailAttachment[] | null;
  isSelected?: boolean;
}

export interface MailAttachment {
  attachmentName: string;
  attachmentUrl?: string | null;
  /** Kilobytes; a text may hold thousands separators. */
  attachmentSize?: number | string | null;
}

/** An open mail. */
export interface MailMessageDetail extends PortalReply {
  easMessageId?: number;
  subject?: string | null;
  /** HTML. */
  body?: string | null;
  sendTime?: string | null;
  attachments?: MailAttachment[] | null;
  /** Kilobytes, of all attachments together. */
  attachmentSize?: number | string | null;
  /** 0: the mail was received. */
  messageBoxStatus?: number | string;
  /** 1: it can be answered, deleted and retracted. */
  messageStatus?: number | string;
  /** In the request for a reply: the portal is to address it to the other recipients too. */
  replyAll?: boolean;
  credential?: Credential;
}
