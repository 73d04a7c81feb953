import type { AppDataService } from '@app/providers/storage/app-data.service';
import { useSollant30Dashboard } from './home-routes';

type Configuration = Pick<AppDataService, 'getBoolean'>;

export type PerformRoute = 'task-question-list-v30' | 'task-question-list' | 'task-lite';

/** The screen on which tasks are performed in the shell in use. */
export function taskPerformRoute(appData: Configuration): PerformRoute {
  return useSollant30Dashboard(appData) ? 'task-question-list-v30' : 'task-question-list';
}

/** The list of all tasks with a fixed time, in the shell in use. */
export function clipboardListRoute(appData: Configuration): 'clipboard-v30' | 'clipboard' {
  return useSollant30Dashboard(appData) ? 'clipboard-v30' : 'clipboard';
}

/**
 * The filter page of the clipboard, for opening it from another page.
 *
 * @public
 */
export function clipboardFilterRoute(
  appData: Configuration,
): 'my-task-filter-v30' | 'my-task-filter' {
  return useSollant30Dashboard(appData) ? 'my-task-filter-v30' : 'my-task-filter';
}

/** The tasks without a fixed time: a tab of the new clipboard, a page of its own in the classic shell. */
export function onDemandListRoute(appData: Configuration): 'clipboard-v30' | 'my-task-todo' {
  return useSollant30Dashboard(appData) ? 'clipboard-v30' : 'my-task-todo';
}
