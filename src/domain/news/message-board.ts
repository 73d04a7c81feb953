import type { Choice } from '@app/domain/session/choice';
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** The company's news. */
export interface MessageBoardData extends PortalReply {
  newCmsMessageList?: NewsPost[];
  newCmsMessageTopList?: NewsPost[];
  categorys?: Choice[];
}

export interface NewsPost {
  messageId: number;
  subject: string;
  /** HTML. */
  body: string;
  sendDate: string;
  senderName?: string;
  isTop?: boolean | number;
  read?: boolean;
  msgDspSectionTypeId?: number;
  msgDspSectionTypeName?: string;
}
