import type { NewNotify } from '@app/domain/messages/new-notify';
import type { NotifyInfo } from '@app/domain/messages/notify-info';
import type { Person, Store } from '../../store';
import { channelIds, membership, unreadChat } from '../chat/channels';
import { permissionsOf } from '../session/permissions';
import { deliverMail, unreadMails } from './mails';

export function notifyInfo(store: Store, person: Person): NotifyInfo {
  const mayChat = permissionsOf(person).includes('MOBILE_COMMUNITY');
  return {
    message: '',
    msgUnreadCount: unreadMails(store, person),
    chatUnreadCount: mayChat ? unreadChat(store, person) : 0,
  };
}

/** Counts a new message as unread for everybody whom it concerns. */
export function deliver(store: Store, notify: NewNotify): void {
  for (const person of store.company.people) {
    const isPerson = (id: unknown) => Number(id) === person.id;
    if (notify.receiverAssociateIdList?.some(isPerson)) deliverMail(store, person);
    const isReader = channelIds(store, person).includes(Number(notify.channelId));
    if (isReader && !isPerson(notify.associateId))
      membership(store, person, Number(notify.channelId)).unread++;
  }
}
