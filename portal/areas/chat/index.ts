import type { ChatOperations } from '@app/domain/chat/operations';
import { isSameValue } from '@app/common/records';
import { ILVO_CHANNEL_ID } from '@app/domain/chat/assistant';
import { DONE, type Operations } from '../../operations';
import { AGENTS } from './assistant';
import { conversation } from './conversations';

const PAGE_SIZE = 20;

/** What the company wants in no chat. */
export const blacklist = () => [
  { id: 1, type: 1, content: '🍺' },
  { id: 2, type: 2, content: 'slacker' },
];

export const chat: Operations<ChatOperations> = {
  pullChatHistory: ({ paramLong1, paramLong2 }, { store, session }) => {
    const before = Number(paramLong2);
    const messages = isSameValue(paramLong1, ILVO_CHANNEL_ID)
      ? conversation(store, session.person)
      : [];
    const older = messages.filter(
      ({ chatHistoryId }) => before < 0 || Number(chatHistoryId) < before,
    );
    return { message: '', historyList: older.slice(-PAGE_SIZE) };
  },
  clearChatHistoryByChannelId: (_credential, { store, session }) => {
    conversation(store, session.person).length = 0;
    return DONE;
  },
  getChatContentBlacklist: ({ paramInt1 }, { store }) => ({
    message: '',
    chatContentBlacklist: store
      .records(blacklist)
      .filter(({ type }) => !paramInt1 || isSameValue(type, paramInt1)),
  }),
  getAiAgentList: () => ({ message: '', aiAgentList: AGENTS }),
};
