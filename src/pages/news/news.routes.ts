/*
 * Declares what the news pages are opened with and what they answer, and maps their names to the
 * code that is loaded for them. The contracts are merged into the shared `PageContracts` type, so
 * `Pages.open` and `currentPage` can be checked by page name. The names in the contracts and in
 * the routes must therefore match.
 */
import type { ManagedPost, ManageNewsListData } from '@app/domain/news/manage-news';
import type { MessageBoardData, NewsPost } from '@app/domain/news/message-board';
import type { NewsFilterConditions } from '@app/domain/news/news-filter';
import type { Choice } from '@app/domain/session/choice';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

/**
 * Shared by the detail page and the edit page of managed news, so the same parameters fit both.
 */
interface OpenedPost {
  requestDetailData: ManagedPost;
  /** The request that opened it, for `loadMessageForMessageBoard`. */
  query: ManageNewsListData;
}

/**
 * Adds to the existing interface and does not replace it. The first type argument is the page's
 * parameters, the second its answer: `news-list-filter` takes categories and conditions and
 * answers with conditions.
 */
declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    /** If the opener passes a board, it is displayed until the current one has loaded. */
    'news-list': Contract<{ messageItemData?: MessageBoardData }>;
    'news-list-filter': Contract<
      { categories: Choice[]; filterConditions: NewsFilterConditions },
      NewsFilterConditions
    >;
    'news-detail': Contract<{ requestDetailData: NewsPost }>;
    'manage-news-list': Contract<{ requestListData: ManageNewsListData }>;
    'manage-news-list-filter': Contract<
      { requestListData: ManageNewsListData },
      ManageNewsListData
    >;
    'manage-news-detail': Contract<OpenedPost>;
    /** Answers with the post as it was saved. */
    'manage-news-detail-edit': Contract<OpenedPost, ManagedPost>;
    'manage-news-detail-recipients': Contract<{ requestDetailData: ManagedPost }>;
    /**
     * Without type arguments: the page names neither parameters nor an answer of its own.
     */
    communication: Contract;
  }
}

/**
 * The imports are wrapped in functions, so a page's code is fetched when its function is called
 * and not when this module loads.
 */
export const newsRoutes = pageRoutes({
  communication: () => import('./communication/communication.page'),
  'news-list': () => import('./news-list/news-list.page'),
  'news-list-filter': () => import('./news-list-filter/news-list-filter.page'),
  'news-detail': () => import('./news-detail/news-detail.page'),
  'manage-news-list': () => import('./manage-news-list/manage-news-list.page'),
  'manage-news-list-filter': () => import('./manage-news-list-filter/manage-news-list-filter.page'),
  'manage-news-detail': () => import('./manage-news-detail/manage-news-detail.page'),
  'manage-news-detail-edit': () => import('./manage-news-detail-edit/manage-news-detail-edit.page'),
  'manage-news-detail-recipients': () =>
    import('./manage-news-detail-recipients/manage-news-detail-recipients.page'),
});
