import type { MonitorTaskOperations } from '@app/domain/monitor/operations';
import type { Operations } from '../../operations';
import { tasksByOrg } from './by-org';
import { oneTask } from './one-task';
import { reassigning } from './reassign';
import { attachmentsOfTask, scoresOfTask } from './trees';

export { monitorSummary, refreshedSummary } from './summary';

export const monitoring: Partial<Operations<MonitorTaskOperations>> = {
  ...oneTask,
  ...reassigning,
  findSow2MonitorTaskDataByOrg: tasksByOrg,
  findSow2MonitorTaskDataByOrgV2: (_entry, context) => tasksByOrg({}, context),
  findAttachmentsForOneTask: attachmentsOfTask,
  findScoreForOneTask: scoresOfTask,
};
