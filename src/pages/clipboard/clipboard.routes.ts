import type { ClipboardFilterConditions, FilterLists } from '@app/domain/clipboard/filter';
import type { Scope } from '@app/domain/clipboard/scopes';
import type { DashboardData, Sow2Data } from '@app/domain/home/dashboard';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

export type ListTab = 'scheduled' | 'ondemand';

/** All of these are optional, since a footer entry opens a clipboard without parameters. */
interface ClipboardParameters {
  /** What the opener has loaded already. */
  data?: Sow2Data;
  /** The landing, which the page needs for reloading. */
  dashboardData?: DashboardData;
  containerId?: number;
  /** The title of the classic page, where its container has one. */
  name?: string;
  /** The code of the status to show, or `ALL_TASKS`. */
  filter?: number;
}

interface FilterParameters {
  filterConditions: ClipboardFilterConditions;
  lists: FilterLists;
  viewTypeList: Scope[];
}

declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    clipboard: Contract<ClipboardParameters>;
    'clipboard-v30': Contract<ClipboardParameters & { tab?: ListTab }>;
    'my-task-filter': Contract<FilterParameters, ClipboardFilterConditions>;
    'my-task-filter-v30': Contract<
      /** The unfiltered tasks, for the counts. */
      FilterParameters & { tasks: readonly TaskListItem[] },
      ClipboardFilterConditions
    >;
  }
}

export const clipboardRoutes = pageRoutes({
  clipboard: () => import('./clipboard/clipboard.page'),
  'clipboard-v30': () => import('./clipboard-v30/clipboard-v30.page'),
  'my-task-filter': () => import('./my-task-filter/my-task-filter.page'),
  'my-task-filter-v30': () => import('./my-task-filter-v30/my-task-filter-v30.page'),
});
