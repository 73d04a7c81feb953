import type { SensorDetail } from '@app/domain/sensors/sensor';
import type { Credential } from '@app/domain/session/credential';
import type { AbandonCode } from '@app/domain/tasks/abandon-code';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

interface PerformParameters {
  taskData: TaskData;
  /** The credential by which the task was found. */
  queryData?: Credential;
  /** The card from which the task was opened. */
  taskItem?: TaskListItem;
  /** The offline copy, if that was opened. */
  offlineTask?: OfflineTaskEntry;
  viewOnly?: boolean;
  /** The sensor for whose alert the task was created. */
  sensorDetail?: SensorDetail;
  fromSensor?: boolean;
  /** Whether the task was opened from a supervisor's monitor. */
  fromMme?: boolean;
  /** The preview of a task that is not saved yet. */
  fromTemplate?: boolean;
}

declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    'task-question-list-v30': Contract<PerformParameters>;
    'task-question-list': Contract<PerformParameters>;
    'task-lite': Contract<PerformParameters>;
    'task-abandon-code': Contract<
      {
        codes: AbandonCode[];
        /** The slots with the task's id and whether all its occurrences are abandoned. */
        credential: Credential;
        taskName: string;
        title: string;
      },
      true
    >;
    'upc-response-template': Contract<
      {
        /** The questions that can be added. The page answers with the selected one. */
        templateList: QuestionLog[];
        /** The scanned code, where there was one. */
        upcId?: number | string | null;
        upcItem?: string | null;
      },
      QuestionLog
    >;
  }
}

const perform = () => import('./task-question-list-v30/task-question-list-v30.page');

export const performRoutes = pageRoutes({
  'task-question-list-v30': perform,
  'task-question-list': () => import('./task-question-list/task-question-list.page'),
  'task-lite': perform,
  'task-abandon-code': () => import('./task-abandon-code/task-abandon-code.page'),
  'upc-response-template': () => import('./upc-response-template/upc-response-template.page'),
});
