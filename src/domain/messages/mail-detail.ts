import { isSameValue, textOf } from '@app/common/records';
import type { MailBox, MailMessage, MailMessageDetail } from './mail';

const NAMES_SHOWN = 2;

/** The actions that an open mail allows. Retracting also needs a permission. */
export function allowedActions(
  { messageBoxStatus, messageStatus }: MailMessageDetail,
  box: MailBox,
) {
  const isKept = box !== 'deleted';
  const isActive = isKept && isSameValue(messageStatus, 1);
  return {
    reply: isActive && isSameValue(messageBoxStatus, 0),
    delete: isActive,
    email: isActive,
    archive: isKept && box !== 'archived',
    retract: isActive && box === 'sent',
  };
}

export function senderName({ from1, from }: MailMessage): string {
  return textOf(from1).trim() || textOf(from).trim();
}

/** The recipients inside the company, followed by the external addresses. */
export function recipientNames({ sendTo, toExternalAddress }: MailMessage): string[] {
  const names = [sendTo, toExternalAddress].flatMap((list) => textOf(list).split(';'));
  return names.map((name) => name.trim()).filter(Boolean);
}

/** "Ortiz, Maya, Nair, Priya +3" */
export function recipientLine(mail: MailMessage): string {
  const names = recipientNames(mail);
  const others = names.length > NAMES_SHOWN ? ` +${names.length - NAMES_SHOWN}` : '';
  return names.slice(0, NAMES_SHOWN).join(', ') + others;
}
