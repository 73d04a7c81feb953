import type { MessageOperations } from '@app/domain/messages/operations';
import type { Operations } from '../../operations';
import { enterInbox } from './mails';
import { notifyInfo } from './unread';

export const messages: Operations<MessageOperations> = {
  queryNotifyInfo: (_credential, { store, session }) => notifyInfo(store, session.person),
  enterMessageListUI15: enterInbox,
};
