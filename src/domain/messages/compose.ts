import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { MailAttachment } from './mail';

/** A mail that is being written: a new one, a forward, a reply, or the feedback on a news post. */
export interface ComposeMessageData extends PortalReply {
  credential?: Credential;
  /** The sender, possibly as HTML. */
  from?: string | null;
  /** The recipients of a reply or a feedback, as the portal has chosen them. */
  to?: string | null;
  subject?: string | null;
  /** The body as HTML. */
  body?: string | null;
  /** Each address is followed by a comma. */
  toExternalAddress?: string | null;
  associateSelection?: MessageRecipientItem[] | null;
  emailSelection?: MessageEmailItem[] | null;

  /** The filters for the contacts; each list of options comes before the selected ones. */
  orgLevelList?: Choice[] | null;
  orgLevelForSelectOrg?: Choice['value'] | null;
  orgList?: Choice[] | null;
  selectedOrgsList?: Choice['value'][] | null;
  orgTypeList?: Choice[] | null;
  selectedOrgTypeList?: Choice['value'][] | null;

  /** Permissions for the two kinds of distribution lists. */
  permMobiDist?: boolean;
  permDist?: boolean;
  /** Photos as JPEG data URLs. */
  base64ImageList?: string[] | null;
  /** A single picture, sent without the beginning of its data URL. */
  base64Image?: string | null;
  originAttachmentsForForward?: MailAttachment[] | null;
  dto?: ComposeLists;
}

interface ComposeLists {
  /** The results of the last search. */
  searchingItems?: MessageRecipientItem[] | null;
  /** Every address that the portal knows for the user. */
  emailListSelection?: MessageEmailItem[] | null;
  /** The contacts in the chosen organizations. The misspelt name is the portal's. */
  catactAssociateSelection?: MessageRecipientItem[] | null;
  mobiDistList?: MessageRecipientItem[] | null;
  noMobiDistList?: MessageRecipientItem[] | null;
}

/** An associate or a distribution list. */
export interface MessageRecipientItem {
  associateId?: number | string | null;
  distributionId?: number | string | null;
  indivId?: number | string | null;
  displayName: string;
  roleName?: string | null;
  selected?: boolean;
}

export interface MessageEmailItem {
  mailAddress: string;
  name?: string | null;
  selected?: boolean;
}
