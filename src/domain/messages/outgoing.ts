import { isBlank } from '@app/common/blank';
import type { ComposeMessageData } from './compose';

const JPEG_PREFIX = 'data:image/jpeg;base64,';

/** The content that the user has written, without the recipients. */
export interface MailContent {
  subject: string;
  body: string;
  photos: string[];
}

/** A copy of the draft in the format that the portal expects for sending. */
export function outgoingMail(
  draft: ComposeMessageData,
  { subject, body, photos }: MailContent,
  addresses: readonly string[] = [],
): ComposeMessageData {
  return {
    ...draft,
    ...(draft.base64Image && { base64Image: draft.base64Image.replace(JPEG_PREFIX, '') }),
    subject,
    body,
    base64ImageList: photos,
    toExternalAddress: addresses.map((address) => `${address},`).join(''),
  };
}

/** Starts a reply with "Re:" and a quotation, unless the portal has filled in the subject or the body. */
export function withQuotation(
  draft: ComposeMessageData,
  answered: Pick<ComposeMessageData, 'subject' | 'body'>,
): ComposeMessageData {
  const quotation = `<br><div><br><hr></div><div><br></div><div style="color: rgb(153, 153, 153)">${answered.body ?? ''}</div>`;
  return {
    ...draft,
    subject: isBlank(draft.subject) ? `Re: ${answered.subject ?? ''}` : draft.subject,
    body: isBlank(draft.body) ? quotation : draft.body,
  };
}
