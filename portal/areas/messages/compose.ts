/*
 * Prepares drafts for new mails, forwards, replies and feedback, and sends the drafts that come
 * back. Each kind starts from the same blank draft and overrides a few fields. Recipients arrive
 * in two ways, as picked contacts with a separate list of addresses or as names in the `to` text,
 * and both ways meet in one sending step. That step checks recipients and permission, collects the
 * files, stores the mail and then announces it.
 */
import { fileNameOf } from '@app/domain/attachments/file-kinds';
import type { ComposeMessageData } from '@app/domain/messages/compose';
import type { MailMessageDetail } from '@app/domain/messages/mail';
import type { NewsPost } from '@app/domain/news/message-board';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Credential } from '@app/domain/session/credential';
import { announce } from '../../announcements';
import { DONE, type LoggedInContext, refuse } from '../../operations';
import type { Person } from '../../store';
import { keepUpload } from '../../uploads';
import { permissionsOf } from '../session/permissions';
import { GONE } from './boxes';
import { findCopy, type MailFile, postMail } from './mails';
import { distributionsOf, KNOWN_ADDRESSES, peopleOf } from './recipients';

const INTERNAL_MESSAGE = '2';
/**
 * Replies join their recipients with this text and `sendAnswer` splits by it, so both must use the
 * same one.
 */
const BETWEEN_RECIPIENTS = '; ';
const ADDRESS = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

/** This portal's own field: a file that was shared from a task travels in the draft. */
type Draft = ComposeMessageData & { sharedFileUrl?: string | null };

function newDraft({ session: { person } }: LoggedInContext): ComposeMessageData {
  const lists = distributionsOf(person);
  return {
    message: '',
    from: person.name,
    subject: '',
    body: '',
    associateSelection: [],
    base64ImageList: [],
    dto: {
      emailListSelection: maySendOutside(person) ? KNOWN_ADDRESSES : [],
      mobiDistList: lists,
      noMobiDistList: lists,
    },
  };
}

function maySendOutside(person: Person): boolean {
  return permissionsOf(person).includes('EEM_MSG_SEND_EMAIL');
}

export function enterCompose({ paramString1 }: Credential, context: LoggedInContext): Draft {
  const draft = newDraft(context);
  if (!paramString1) return draft;
  // This portal keeps the photos of tasks as data URLs.
  if (paramString1.startsWith('data:')) return { ...draft, base64ImageList: [paramString1] };
  // Any other value is taken as the address of a file. The file's name becomes the subject, and
  // the address stays in the draft until `filesOf` attaches it.
  return { ...draft, subject: fileNameOf(paramString1), sharedFileUrl: paramString1 };
}

export function createForward(
  { easMessageId }: MailMessageDetail,
  context: LoggedInContext,
): ComposeMessageData {
  const mail = findCopy(context.store, context.session.person, easMessageId)?.mail;
  if (!mail) return refuse(GONE);
  const body = `<div><br></div><hr><div>From: ${mail.sender.name}</div>${mail.body}`;
  // The files of the original are not added here; `filesOf` reads them from the attachments that
  // the returned draft lists.
  return { ...newDraft(context), subject: `Fw: ${mail.subject}`, body };
}

/** The app fills in subject and quotation. */
export function createReply(
  { easMessageId, replyAll }: MailMessageDetail,
  context: LoggedInContext,
): ComposeMessageData {
  const { person } = context.session;
  const mail = findCopy(context.store, person, easMessageId)?.mail;
  if (!mail) return refuse(GONE);
  // Outside addresses are offered only to those who may write to them, because `send` would
  // otherwise refuse the whole reply.
  const others = [
    ...mail.to.filter(({ id }) => id !== person.id).map(({ name }) => name),
    ...(maySendOutside(person) ? mail.addresses : []),
  ];
  // The set keeps a sender who is also among the recipients from being named twice: a mail from A
  // to A, B and the reader gives "A; B".
  const recipients = new Set([mail.sender.name, ...(replyAll ? others : [])]);
  return { ...newDraft(context), to: [...recipients].join(BETWEEN_RECIPIENTS) };
}

export function createFeedback(post: NewsPost, context: LoggedInContext): ComposeMessageData {
  return { ...newDraft(context), to: post.senderName, subject: `Feedback: ${post.subject}` };
}

export function sendMail(draft: Draft, context: LoggedInContext): PortalReply {
  // `filter(Boolean)` drops the empty pieces that an empty field or a trailing comma leaves
  // behind.
  const addresses = (draft.toExternalAddress ?? '').split(',').filter(Boolean);
  const wrong = addresses.find((address) => !ADDRESS.test(address));
  if (wrong) return refuse(`"${wrong}" is not an e-mail address.`);
  return send(draft, { to: peopleOf(draft, context), addresses }, context);
}

/** Sends a reply or feedback to the recipients that its draft names. */
export function sendAnswer(draft: ComposeMessageData, context: LoggedInContext): PortalReply {
  // Each piece is tried both as a person's full name and as an address. A piece that is neither
  // drops out, and `send` refuses if nothing remains.
  const named = (draft.to ?? '').split(BETWEEN_RECIPIENTS);
  const to = context.store.company.people.filter(({ name }) => named.includes(name));
  const addresses = named.filter((name) => ADDRESS.test(name));
  return send(draft, { to, addresses }, context);
}

function send(
  draft: Draft,
  { to, addresses }: { to: Person[]; addresses: string[] },
  context: LoggedInContext,
): PortalReply {
  // All checks come before `filesOf`, which stores the photos as uploads, so a refused mail leaves
  // none behind.
  if (!to.length && !addresses.length) return refuse('The mail has no recipient.');
  const { store, session } = context;
  if (addresses.length && !maySendOutside(session.person))
    return refuse('You may not send e-mail.');
  const subject = draft.subject ?? '';
  const body = draft.body ?? '';
  const files = filesOf(draft, context);
  postMail(store, { sender: session.person, to, addresses, subject, body, files });
  const receiverAssociateIdList = to.map(({ id }) => id);
  announce(store, { notifyType: INTERNAL_MESSAGE, receiverAssociateIdList });
  return DONE;
}

function filesOf(draft: Draft, { store }: LoggedInContext): MailFile[] {
  // A size that is missing or not a number counts as 0, so that it can't turn the sum of sizes in
  // the opened mail into NaN.
  const forwarded = (draft.originAttachmentsForForward ?? []).map((file) => ({
    name: file.attachmentName,
    path: file.attachmentUrl ?? '',
    kilobytes: Number(file.attachmentSize) || 0,
  }));
  const { sharedFileUrl: path } = draft;
  const shared = path ? [{ name: fileNameOf(path), path, kilobytes: 0 }] : [];
  const photos = (draft.base64ImageList ?? []).map((photo, index) => {
    const name = `photo-${index + 1}.jpg`;
    // Base64 holds three bytes in four characters: 40,960 characters are 30,720 bytes, or 30
    // kilobytes. The short prefix of the data URL is counted too.
    const kilobytes = Math.round((photo.length * 3) / 4 / 1024);
    return { name, path: keepUpload(store, photo, name), kilobytes };
  });
  return [...forwarded, ...shared, ...photos];
}
