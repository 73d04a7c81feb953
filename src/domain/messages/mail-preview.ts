import { widgetTimeLabel } from '@app/common/dates/widget-time-label';
import { textOf } from '@app/common/records';
import type { MailMessage } from './mail';
import { senderName } from './mail-detail';
import { isUnread } from './mail-list';

const KINDS = [
  [/announce|megaphone|bullhorn|messageboard/i, 'announcement'],
  [/alert|warning|compliance|flag|expired|pending/i, 'alert'],
] as const;

const ICONS = {
  announcement: '/assets/svg/sollant30/mail/mail-icon-announcement.svg',
  alert: '/assets/svg/sollant30/mail/mail-icon-alert.svg',
  cart: '/assets/svg/sollant30/mail/mail-icon-cart.svg',
};

/** A mail as a row of the home's card. */
export interface MailPreviewItem {
  message: MailMessage;
  from: string;
  subject: string;
  iconAsset: string;
  unread: boolean;
  /** "Today, 9:10a", "Today" or "Mar 5". */
  time: string;
  /** Whether `time` has a time of day, which only today's mails have. */
  timeToday: boolean;
}

export function mailPreviewItem(message: MailMessage, todayLabel: string): MailPreviewItem {
  const named = `${message.icon ?? ''} ${message.type ?? ''}`;
  const time = widgetTimeLabel(message.sendTime, todayLabel);
  return {
    message,
    from: senderName(message),
    subject: textOf(message.subject).trim(),
    iconAsset: ICONS[KINDS.find(([words]) => words.test(named))?.[1] ?? 'cart'],
    unread: isUnread(message),
    time,
    timeToday: time.includes(','),
  };
}
