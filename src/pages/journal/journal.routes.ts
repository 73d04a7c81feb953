/*
 * Ties three page names to their contracts and their loaders. The module declaration merges each
 * page's parameters, and its answer type where there is one, into the shared PageContracts
 * interface. The route table uses the same names as keys, and its dynamic imports request a page's
 * code when its loader runs.
 */
import type { JournalData, JournalItem } from '@app/domain/journal/journal';
import type { JournalFilterData } from '@app/domain/journal/views';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    'journal-list': Contract<{ journalData: JournalData }>;
    /** Answers with the row after its review was saved. */
    'journal-detail': Contract<{ journalData: JournalData; row: JournalItem }, JournalItem>;
    /** Answers with the view that was saved. */
    'journal-filter': Contract<{ filterData: JournalFilterData }, JournalFilterData>;
  }
}

export const journalRoutes = pageRoutes({
  'journal-list': () => import('./journal-list/journal-list.page'),
  'journal-detail': () => import('./journal-detail/journal-detail.page'),
  'journal-filter': () => import('./journal-filter/journal-filter.page'),
});
