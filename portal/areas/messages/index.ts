import type { MessageOperations } from '@app/common/portal-paths';
import type { Operations } from '../../operations';
import { enterInbox } from './mails';
import { loadMessageBoard } from './news';
import { notifyInfo } from './unread';

export const messages: Operations<MessageOperations> = {
  queryNotifyInfo: (_credential, { store, session }) => notifyInfo(store, session.person),
  enterMessageListUI15: enterInbox,
  loadMessageBoard,
};
