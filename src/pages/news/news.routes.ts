import type { MessageBoardData } from '@app/domain/news/message-board';
import type { Contract } from '@app/providers/navigation/pages';

declare module '@app/providers/navigation/pages' {
  interface PageContracts {
    'news-list': Contract<{ messageItemData: MessageBoardData }>;
    'report-card-list': Contract;
  }
}
