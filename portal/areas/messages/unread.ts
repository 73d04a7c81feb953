import type { NewNotify } from '@app/domain/messages/new-notify';
import type { NotifyInfo } from '@app/domain/messages/notify-info';
import type { Person, Store } from '../../store';
import { deliverMail, unreadMails } from './mails';

const FIRST_UNREAD = 2;

/** Unread messages of the store chat, by the person's id. */
export const unreadChat = () => new Map<number, number>();

/** The store chat's channels of a person: that of their store. */
export function channelIds({ store }: Person): number[] {
  return store === null ? [] : [store];
}

export function notifyInfo(store: Store, person: Person): NotifyInfo {
  return {
    message: '',
    msgUnreadCount: unreadMails(store, person),
    chatUnreadCount: chatCount(store, person),
  };
}

/** Somebody has written: those whom it concerns have one more unread. */
export function deliver(store: Store, notify: NewNotify): void {
  for (const person of store.company.people) {
    const isPerson = (id: unknown) => Number(id) === person.id;
    if (notify.receiverAssociateIdList?.some(isPerson)) deliverMail(store, person);
    const isReader = channelIds(person).some((id) => id === Number(notify.channelId));
    if (isReader && !isPerson(notify.associateId))
      store.records(unreadChat).set(person.id, chatCount(store, person) + 1);
  }
}

function chatCount(store: Store, { id, store: home }: Person): number {
  return store.records(unreadChat).get(id) ?? (home === null ? 0 : FIRST_UNREAD);
}
