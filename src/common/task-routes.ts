import type { AppDataService } from '@app/providers/storage/app-data.service';
import { useSollant30Dashboard } from './home-routes';

/** The screen on which tasks are performed in the shell in use. */
export function taskPerformRoute(appData: Pick<AppDataService, 'getBoolean'>): string {
  return useSollant30Dashboard(appData) ? 'task-question-list-v30' : 'task-question-list';
}

/** The list of all tasks with a fixed time, in the shell in use. */
export function clipboardListRoute(appData: Pick<AppDataService, 'getBoolean'>): string {
  return useSollant30Dashboard(appData) ? 'clipboard-v30' : 'clipboard';
}
