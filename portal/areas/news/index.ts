import type { NewsOperations } from '@app/domain/news/operations';
import type { Operations } from '../../operations';
import { loadMessageBoard } from './news';

export const news: Operations<NewsOperations> = {
  loadMessageBoard,
};
