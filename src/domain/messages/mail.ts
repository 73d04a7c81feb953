import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Credential } from '@app/domain/session/credential';

export const MailStatus = { UNREAD: 1, READ: 2 } as const;

/** The boxes, with the numbers by which a filtered request names them. */
export const BOX_NUMBERS = { inbox: 1, sent: 2, deleted: 3, archived: 4 } as const;
export type MailBox = keyof typeof BOX_NUMBERS;

/** The contents of one mail box. */
export interface MessageListData extends PortalReply {
  /** The mails by day group: "Today", "Yesterday", "Last Week" and so on. */
  messageListMapUI15?: Record<string, MailMessage[]> | null;
  /** The same mails in pages. To delete or archive mails, the record is sent back with those selected. */
  mMessagepagingDataList?: MailMessage[][] | null;
  /** The request for this box, with the message types to filter by. */
  credential?: Credential;
  /** The user may write mails. */
  showCompseButton?: boolean;
  showMessageBoardButton?: boolean;
  size?: number;
}

/** The mails that are shown after the login. */
export interface SignInMails extends PortalReply {
  messageListAllUI15?: MailMessage[] | null;
  /** The mail to show first. */
  messageId?: number | null;
}

export interface MailMessage {
  easMessageId: number;
  /** Used if `easMessageId` is missing. */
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
  /** Color, icon and name of the message type. */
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

/** A mail with its body, as its page shows it. */
export interface MailMessageDetail extends PortalReply {
  easMessageId?: number;
  subject?: string | null;
  /** The body as HTML. */
  body?: string | null;
  sendTime?: string | null;
  attachments?: MailAttachment[] | null;
  /** The total size of all attachments in kilobytes. */
  attachmentSize?: number | string | null;
  /** 0: the mail was received. */
  messageBoxStatus?: number | string;
  /** 1: it can be answered, deleted and retracted. */
  messageStatus?: number | string;
  /** Set in the request for a reply that goes to the other recipients too. */
  replyAll?: boolean;
  credential?: Credential;
}
