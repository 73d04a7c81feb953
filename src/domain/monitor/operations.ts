import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';
import type { Credential } from '@app/domain/session/credential';
import type { MonitorTaskEntry } from './monitor-entry';
import type {
  MonitorAttachmentsData,
  MonitorOneTaskData,
  MonitorReassignData,
  MonitorScoreData,
  MonitorTaskByOrgData,
  OneTaskDetailRequest,
} from './monitored-task';

/** The operations for a supervisor who monitors a task across stores. */
export interface MonitorTaskOperations {
  findSow2MonitorTaskMainDataForOneTaskV2: Call<OneTaskDetailRequest, MonitorOneTaskData>;
  findSow2MonitorTaskMainDataByOrgForOneTaskV2: Call<MonitorOneTaskData, MonitorOneTaskData>;
  findSow2MonitorTaskMainDataForOneTask: Call<OneTaskDetailRequest, MonitorOneTaskData | null>;
  findSow2MonitorTaskMainDataByOrgForOneTask: Call<MonitorOneTaskData, MonitorOneTaskData>;
  /** Asks again, by the filters of the record. */
  findSow2MonitorTaskDataByOrg: Call<MonitorTaskByOrgData, MonitorTaskByOrgData>;
  findSow2MonitorTaskDataByOrgV2: Call<MonitorTaskEntry, MonitorTaskByOrgData>;
  findSow2MonitorTaskAbandonableDataForOneTask: Call<MonitorOneTaskData, MonitorOneTaskData>;
  findSow2MonitorTaskEscalatableDataForOneTask: Call<MonitorOneTaskData, MonitorOneTaskData>;
  abandonSow2MonitorTaskForOneTask: Call<MonitorOneTaskData, PortalReply>;
  abandonAllSow2MonitorTaskForOneTask: Call<MonitorOneTaskData, PortalReply>;

  /** `paramLong1` node. */
  clickReassignSow2MonitorTaskForOneTaskV2: Call<Credential, MonitorReassignData>;
  changeOrgLevelForReassignSow2MonitorTaskForOneTask: ReassignStep;
  changeOrgForReassignSow2MonitorTaskForOneTask: ReassignStep;
  changeOrgTypeForReassignSow2MonitorTaskForOneTask: ReassignStep;
  changePositionForReassignSow2MonitorTaskForOneTask: ReassignStep;
  changePositionForReassignSow2MonitorTaskForOneTaskV2: ReassignStep;
  saveReassignSow2MonitorTaskForOneTaskV2: Call<MonitorReassignData, PortalReply>;

  findAttachmentsForOneTask: Call<MonitorOneTaskData, MonitorAttachmentsData>;
  findScoreForOneTask: Call<MonitorOneTaskData, MonitorScoreData>;
  /** `paramInt1` 1, `paramInt2` screen, `paramString1` to 4 name and descriptions, 5 step, `paramLong1` store. */
  fetchSubStepDetails: Call<Credential, (PortalReply & { sopInstanceId?: number | null }) | null>;
}

/** Sends the form with one more choice, and returns it with the options for the next one. */
type ReassignStep = Call<MonitorReassignData, MonitorReassignData>;
