import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** One of the user's mail boxes as the portal lists it. */
export interface MessageListData extends PortalReply {
  /** The mails by the time at which they were sent: "Today", "Yesterday", "Last Week" and so on. */
  messageListMapUI15?: Record<string, MailMessage[]>;
  /** The same mails in pages. */
  mMessagepagingDataList?: MailMessage[][];
  /** The request with the kinds of message to choose from. */
  credential?: Credential;
  /** The user may write mails. */
  showCompseButton?: boolean;
  showMessageBoardButton?: boolean;
  size?: number;
}

export interface MailMessage {
  easMessageId: number;
  /** 1 unread, 2 read. */
  statusId: number;
  subject: string;
  body: string;
  from: string;
  /** The sender's display name, where it differs. */
  from1?: string | null;
  /** Names separated by ";". */
  sendTo?: string | null;
  toExternalAddress?: string | null;
  sendTime: string;
  star?: boolean;
  color?: string | null;
  attachments?: { attachmentName: string; attachmentUrl: string }[] | null;
  isSelected?: boolean;
}
