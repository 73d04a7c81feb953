import type { OrgFilter } from '@app/domain/monitor/by-org';
import type {
  MonitorAttachmentEntry,
  MonitorAttachmentsData,
  MonitorOneTaskData,
  MonitorOrgRow,
  MonitorReassignData,
  MonitorScoreData,
  MonitorTaskByOrgData,
} from '@app/domain/monitor/monitored-task';
import type { Choice } from '@app/domain/session/choice';
import type { MonitorListNav } from '@app/providers/monitor/monitor-nav.service';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

interface OfTask {
  taskName: string;
}

declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    'monitor-task': Contract<MonitorListNav>;
    'monitor-task-store': Contract<MonitorListNav>;
    'monitor-task-by-org': Contract<{ taskOrgData: MonitorTaskByOrgData }>;
    'monitor-task-by-org-filter': Contract<{ filterConditions: MonitorTaskByOrgData }, OrgFilter>;
    'monitor-task-by-org-detail': Contract<{
      orgData: MonitorOrgRow;
      orgLevel: number;
      taskTypeItemList: Choice[];
    }>;
    'monitor-task-store-detail': Contract<OfTask & { taskDetailStoreData: MonitorOneTaskData }>;
    /** Answers when the task has its new assignee. */
    'monitor-task-store-reassign-selector': Contract<{ taskData: MonitorReassignData }, true>;
    'monitor-task-comp-score': Contract<OfTask & { scoreData: MonitorScoreData }>;
    'monitor-task-attachments': Contract<OfTask & { attachmentsData: MonitorAttachmentsData }>;
    'monitor-task-file-detail': Contract<OfTask & { attachmentDetail: MonitorAttachmentEntry }>;
  }
}

export const monitorRoutes = pageRoutes({
  'monitor-task': () => import('./monitor-task/monitor-task.page'),
  'monitor-task-store': () => import('./monitor-task-store/monitor-task-store.page'),
  'monitor-task-by-org': () => import('./monitor-task-by-org/monitor-task-by-org.page'),
  'monitor-task-by-org-filter': () =>
    import('./monitor-task-by-org-filter/monitor-task-by-org-filter.page'),
  'monitor-task-by-org-detail': () =>
    import('./monitor-task-by-org-detail/monitor-task-by-org-detail.page'),
  'monitor-task-store-detail': () =>
    import('./monitor-task-store-detail/monitor-task-store-detail.page'),
  'monitor-task-store-reassign-selector': () =>
    import('./monitor-task-store-reassign-selector/monitor-task-store-reassign-selector.page'),
  'monitor-task-comp-score': () => import('./monitor-task-comp-score/monitor-task-comp-score.page'),
  'monitor-task-attachments': () =>
    import('./monitor-task-attachments/monitor-task-attachments.page'),
  'monitor-task-file-detail': () =>
    import('./monitor-task-file-detail/monitor-task-file-detail.page'),
});
