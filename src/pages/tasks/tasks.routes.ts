/*
 * Ties the names of the task pages to two things: the types they are opened with and answer with,
 * and the modules that hold their code. The contracts exist for the compiler alone, while
 * taskRoutes is a table used at run time. A name has to be spelled alike in both, and also where a
 * page calls currentPage.
 */
import type { DashboardData, Sow2Data } from '@app/domain/home/dashboard';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { TaskFeedbackData } from '@app/domain/tasks/feedback';
import type { QuestionHistory } from '@app/domain/tasks/question-history';
import type { TaskEscalateData } from '@app/domain/tasks/reassign';
import type { TaskReviewData } from '@app/domain/tasks/review';
import type { StoreTaskData } from '@app/domain/tasks/store-task';
import type { AuditItem, TaskData } from '@app/domain/tasks/task-data';
import type { TaskRequest } from '@app/domain/tasks/task-request';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

/**
 * Declaration merging: these names are added to the PageContracts interface of the other module,
 * beside those declared elsewhere. Nothing of this block remains at run time.
 */
declare module '@app/providers/navigation/page-contracts' {
  // The first type of a Contract is what the page is opened with, the second what it answers. The
  // percentage page, for example, reads taskData from its parameters and passes a TaskData to
  // answer.
  interface PageContracts {
    'my-task-todo': Contract<{
      /** What the opener has loaded already. */
      data?: Sow2Data;
      /** The landing, which the page needs for reloading. */
      dashboardData?: DashboardData;
      name?: string;
      containerId?: number;
    }>;
    'create-new-store-task': Contract<{ taskData: StoreTaskData }>;
    'task-manage': Contract;
    'audit-items': Contract<
      { auditItems: AuditItem[]; nodeDetailsId: TaskData['nodeDetailId'] },
      AuditItem['id']
    >;
    'task-history': Contract<{ taskData: QuestionHistory }>;
    'task-escalate': Contract<
      {
        taskDetailData: TaskEscalateData;
        /**
         * Taken from TaskData by field, so that a change of the field's type reaches this contract
         * by itself.
         */
        taskId: TaskData['nodeId'];
        actorType: TaskData['actorType'];
        /** Whether all occurrences of the task are reassigned. */
        isAll: boolean;
      },
      PortalReply
    >;
    'task-request': Contract<{ taskRequest: TaskRequest; title: string }>;
    /**
     * With the literal true as its type, an answer of false does not compile.
     */
    misassign: Contract<{ taskData: TaskData }, true>;
    'task-message': Contract<{ taskDetailData: TaskFeedbackData }>;
    'task-feed-back-history': Contract<{ taskDetailData: TaskFeedbackData }>;
    'task-review': Contract<{ taskDetailData: TaskReviewData }>;
    'task-past-review': Contract<{ taskDetailData: TaskReviewData }>;
    'task-signature': Contract<{ taskData: TaskData }, TaskData>;
    'task-percentage': Contract<{ taskData: TaskData }, TaskData>;
    'number-pad': Contract;
  }
}

/**
 * The entries are functions, so an import starts when its function is called and not when this
 * table is built. They hand over the whole module without naming a class, unlike the entries of
 * taskSideRoutes.
 */
export const taskRoutes = pageRoutes({
  'my-task-todo': () => import('./my-task-todo/my-task-todo.page'),
  'create-new-store-task': () => import('./create-new-store-task/create-new-store-task.page'),
  'task-manage': () => import('./task-manage/task-manage.page'),
  'audit-items': () => import('./audit-items/audit-items.page'),
  'task-history': () => import('./task-history/task-history.page'),
  'task-escalate': () => import('./task-escalate/task-escalate.page'),
  'task-request': () => import('./task-request/task-request.page'),
  misassign: () => import('./misassign/misassign.page'),
  'task-message': () => import('./task-message/task-message.page'),
  'task-feed-back-history': () => import('./task-feed-back-history/task-feed-back-history.page'),
  'task-review': () => import('./task-review/task-review.page'),
  'task-past-review': () => import('./task-past-review/task-past-review.page'),
  'task-signature': () => import('./task-signature/task-signature.page'),
  'task-percentage': () => import('./task-percentage/task-percentage.page'),
  'number-pad': () => import('./number-pad/number-pad-route.page'),
});
