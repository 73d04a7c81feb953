import type { Call } from '@app/domain/portal/services';
import type { Credential } from '@app/domain/session/credential';
import type { MessageBoardData } from './message-board';

/** The news board. */
export interface NewsOperations {
  loadMessageBoard: Call<Credential, MessageBoardData>;
}
