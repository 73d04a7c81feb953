import type { MessageListData } from '@app/domain/messages/mail';
import type { Contract } from '@app/providers/navigation/pages';

declare module '@app/providers/navigation/pages' {
  interface PageContracts {
    'message-list': Contract<{ messageData: MessageListData }>;
  }
}
