/*
 * Gathers the handlers of the news area under their operation names. `management` is spread in
 * whole, so whatever that module exports becomes an entry too.
 */
import type { NewsOperations } from '@app/domain/news/operations';
import type { Operations } from '../../operations';
import * as board from './board';
import * as management from './management';

export const news: Operations<NewsOperations> = {
  loadMessageBoard: board.loadMessageBoard,
  loadMessageFromMessageBoard: board.loadMessageFromMessageBoard,
  loadTargetMessage: board.loadTargetMessage,
  answerPollQuestion: board.answerPollQuestion,
  changeReactionType: board.changeReactionType,
  ...management,
};
