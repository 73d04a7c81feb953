/*
 * Lists a person's mail boxes and changes the copies in them. Sender and recipients have a copy
 * each, but all copies of a mail share one mail object: reading, starring and moving touch the
 * person's own copy, while retracting finds the recipients' copies through the shared mail. Copies
 * are looked up by id and person together, so the id of somebody else's mail is answered as if the
 * mail were gone. When a box is listed, the sending time is converted to the device's zone once,
 * before filtering, grouping and printing, so that all three agree on the day.
 */
import { paging } from '@app/common/records';
import {
  type MailAttachment,
  type MailBox,
  type MailMessage,
  type MailMessageDetail,
  MailStatus,
  type MessageListData,
} from '@app/domain/messages/mail';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Credential } from '@app/domain/session/credential';
import { dateTimeText, DAY_MS, readDateText, toZonedTime } from '../../dates';
import { DONE, type LoggedInContext, refuse } from '../../operations';
import type { Person } from '../../store';
import { permissionsOf } from '../session/permissions';
import { copiesIn, findCopy, type Mail, type MailCopy, mailCopies } from './mails';
import { MAIL_TYPES } from './samples';

export const GONE = 'This mail is no longer there.';
const PAGE_SIZE = 20;
const PREVIEW_LENGTH = 120;
/**
 * Friday and Saturday are not needed: a weekday is shown only for mails at least two days old
 * within the current week, so on a Saturday the latest one is Thursday.
 */
const WEEKDAYS = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday'];

type Destination = 'deleted' | 'archived';

export function listBox(
  box: MailBox,
  credential: Credential,
  context: LoggedInContext,
): MessageListData {
  const { person } = context.session;
  const onDevice = (date: Date) => toZonedTime(zoneOf(credential), date);
  const now = onDevice(new Date());
  // The converted time goes into a new object for the filter. The shared mail keeps its real
  // sending time, which sorting relies on.
  const listed = copiesIn(context.store, person, box)
    .map((copy) => ({ copy, sent: onDevice(copy.mail.sent) }))
    .filter(({ copy, sent }) => passes(credential, { ...copy.mail, sent }, person))
    .map(({ copy, sent }) => ({ day: dayLabel(sent, now), row: rowOf(copy, sent, context) }));
  // Rows arrive newest first and an object keeps the order in which its keys were added, so the
  // groups run from today backwards.
  const groups: Record<string, MailMessage[]> = {};
  for (const { day, row } of listed) (groups[day] ??= []).push(row);
  const booleanItems = Object.values(MAIL_TYPES).map(({ itemId, itemName }) => ({
    itemId,
    itemName,
    isSelected: chosenTypes(credential).includes(itemId),
  }));
  return {
    message: '',
    messageListMapUI15: groups,
    mMessagepagingDataList: paging(
      listed.map(({ row }) => row),
      PAGE_SIZE,
    ),
    credential: { ...credential, booleanItems },
    showCompseButton: permissionsOf(person).includes('EEM_COMPOSE_MESSAGE_BUTTON'),
    showMessageBoardButton: true,
    size: listed.length,
  };
}

/** The device's time zone; undefined if it is the portal's own, since converting dates is slow. */
function zoneOf({ paramString2 }: Credential): string | undefined {
  const own = Intl.DateTimeFormat().resolvedOptions().timeZone;
  return paramString2 && paramString2 !== own ? paramString2 : undefined;
}

function chosenTypes({ booleanItems = [] }: Credential): number[] {
  return booleanItems.filter(({ isSelected }) => isSelected).map(({ itemId }) => itemId);
}

/**
 * A filter that is not set lets every mail through; an empty search does so because every text
 * includes the empty string. Both dates are inclusive and compared by calendar day, so a mail sent
 * at 23:50 on the last day still passes.
 */
function passes(credential: Credential, mail: Mail, reader: Person): boolean {
  const { paramString3: search, paramString4: first, paramString5: last } = credential;
  const types = chosenTypes(credential);
  const words = [mail.sender.name, mail.subject, mail.body].join(' ').toLowerCase();
  return (
    (!types.length || types.includes(MAIL_TYPES[mail.type].itemId)) &&
    words.includes((search ?? '').trim().toLowerCase()) &&
    (!first || daysBetween(readDateText(first, reader), mail.sent) >= 0) &&
    (!last || daysBetween(mail.sent, readDateText(last, reader)) >= 0)
  );
}

/**
 * Counts calendar days, not spans of 24 hours: from 23:00 to 01:00 the next morning is one day.
 * Rounding is needed because a day on which the clocks change has 23 or 25 hours. `setHours`
 * changes its date, hence the copy.
 */
function daysBetween(earlier: Date, later: Date): number {
  const midnight = (date: Date) => new Date(date).setHours(0, 0, 0, 0);
  return Math.round((midnight(later) - midnight(earlier)) / DAY_MS);
}

/** Weeks begin on Sunday. */
function dayLabel(sent: Date, now: Date): string {
  // On a Wednesday, `getDay()` is 3: a mail three days old is labelled Sunday, four to ten days
  // give Last Week, and eleven give Older. A negative count, for a time ahead of now, ends up
  // under Today.
  const daysAgo = daysBetween(sent, now);
  if (daysAgo <= 1) return daysAgo === 1 ? 'Yesterday' : 'Today';
  if (daysAgo <= now.getDay()) return WEEKDAYS[sent.getDay()];
  return daysAgo <= now.getDay() + 7 ? 'Last Week' : 'Older';
}

function rowOf(copy: MailCopy, sent: Date, context: LoggedInContext): MailMessage {
  const { mail } = copy;
  const { color, icon } = MAIL_TYPES[mail.type];
  // Script and style blocks go first, together with their content; the second alternative would
  // remove just their tags and leave the code in the preview. A space takes the place of each tag
  // so that words of neighbouring elements don't run together.
  const words = mail.body.replace(/<(script|style)[^]*?<\/\1>|<[^>]*>/g, ' ').replace(/\s+/g, ' ');
  return {
    easMessageId: copy.id,
    statusId: copy.isRead ? MailStatus.READ : MailStatus.UNREAD,
    subject: mail.subject,
    body: words.trim().slice(0, PREVIEW_LENGTH),
    from: mail.sender.name,
    sendTo: mail.to.map(({ name }) => name).join(';'),
    toExternalAddress: mail.addresses.join(';'),
    sendTime: dateTimeText(sent, copy.owner),
    star: copy.star,
    color,
    icon,
    attachments: attachmentsOf(mail, context),
    isSelected: false,
  };
}

/**
 * A relative path is resolved against the portal's address. A whole URL stays as it is, because
 * `URL` then ignores the base.
 */
function attachmentsOf({ files }: Mail, { address }: LoggedInContext): MailAttachment[] {
  return files.map(({ name, path, kilobytes }) => ({
    attachmentName: name,
    attachmentUrl: new URL(path, address).href,
    attachmentSize: kilobytes,
  }));
}

export function loadMessage(
  { paramLong1 }: Credential,
  context: LoggedInContext,
): MailMessageDetail {
  const copy = findCopy(context.store, context.session.person, paramLong1);
  if (!copy) return refuse(GONE);
  // Opening a mail is what marks it as read, and from then on the sender can no longer retract
  // this copy.
  copy.isRead = true;
  const { subject, body, sent, files } = copy.mail;
  return {
    message: '',
    easMessageId: copy.id,
    subject,
    body,
    sendTime: dateTimeText(sent, copy.owner),
    attachments: attachmentsOf(copy.mail, context),
    attachmentSize: files.reduce((sum, { kilobytes }) => sum + kilobytes, 0),
    messageBoxStatus: copy.isOutgoing ? 1 : 0,
    messageStatus: 1,
  };
}

export function updateStarStatus(
  { paramLong1, paramBool3 }: Credential,
  { store, session }: LoggedInContext,
): PortalReply {
  const copy = findCopy(store, session.person, paramLong1);
  if (!copy) return refuse(GONE);
  copy.star = !!paramBool3;
  return DONE;
}

export function moveSelected(
  box: Destination,
  { mMessagepagingDataList }: MessageListData,
  context: LoggedInContext,
): PortalReply {
  // The list comes back in the pages in which it was sent, so they are joined before the selected
  // rows are picked.
  const selected = (mMessagepagingDataList ?? []).flat().filter(({ isSelected }) => isSelected);
  return selected.length ? move(box, selected, context) : refuse('Please select a message.');
}

export function move(
  box: Destination,
  mails: readonly { easMessageId?: number }[],
  { store, session }: LoggedInContext,
): PortalReply {
  // Mails that are not found drop out and the others are still moved. The refusal comes only if
  // none is left.
  const copies = mails.flatMap((mail) => findCopy(store, session.person, mail.easMessageId) ?? []);
  if (!copies.length) return refuse(GONE);
  for (const copy of copies) copy.box = box;
  return DONE;
}

/** Takes a mail back from those who have not read it. */
export function retract(
  { easMessageId }: MailMessageDetail,
  { store, session }: LoggedInContext,
): PortalReply {
  const own = findCopy(store, session.person, easMessageId);
  if (!own?.isOutgoing || !permissionsOf(session.person).includes('EEM_MSG_RTRACT'))
    return refuse('You cannot retract this mail.');
  // Copies of the same mail are recognized by object identity. The sender's own copy is marked
  // read from the start and so never counts, and an empty box means that the copy was retracted
  // before. An unread copy that its owner deleted or archived is still taken back.
  const unread = store
    .records(mailCopies)
    .filter(({ mail, isRead, box }) => mail === own.mail && !isRead && box);
  if (!unread.length) return refuse('Every recipient has read this mail.');
  // A box of null hides the copy from lists and lookups. The record itself must stay, because
  // `findCopy` computes a copy's position from its id, and removing one would shift all that
  // follow.
  for (const copy of unread) copy.box = null;
  own.box = 'deleted';
  return DONE;
}
