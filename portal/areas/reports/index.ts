import type { ReportOperations } from '@app/domain/reports/operations';
import type { Sow2Data } from '@app/domain/home/dashboard';
import type { ReportPerformReply, ReportPerformRequest } from '@app/domain/reports/report';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { dateTimeText, HOUR_MS, onClocksOf } from '../../dates';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';

/** Reports that are due today: name, kind, and the hours until then. */
const DUE_TODAY = [
  ['Waste by department', '29', 1],
  ['Hours against plan', '27', 2],
  ['Deliveries not checked in', '29', 4],
  ['Price changes not done', '29', 6],
] as const;
/** Reports for any time: name and kind. */
const UNSCHEDULED = [
  ['Cold chain, last 24 hours', '2'],
  ['Key figures of the week', '0'],
] as const;

interface ReportTask {
  id: number;
  name: string;
  kind: string;
  due: Date;
  state: 'open' | 'claimed' | 'completed';
}

/** The report as it was run goes back with each step, so it can carry what the app does not know. */
interface ShownReport extends ReportPerformReply {
  taskId?: number;
}

export const reportTasks = (): ReportTask[] =>
  DUE_TODAY.map(([name, kind, hours], index) => ({
    id: 9200 + index,
    name,
    kind,
    due: new Date(Date.now() + hours * HOUR_MS),
    state: 'open',
  }));

/** What the dashboard's second data set says about reports. */
export function reportLists({ store, session }: LoggedInContext) {
  const storeTime = (date: Date) =>
    dateTimeText(onClocksOf(session.focus.org.timeZone, date), session.person);
  const open = store.records(reportTasks).filter(({ state }) => state !== 'completed');
  return {
    reportTasksArray: {
      1: open.map(({ id, name, kind, due }): TaskListItem => ({
        ...{ id, name, desc: storeTime(due), sortDate: due.getTime() },
        ...{ desc2: '3', desc3: kind, desc7: 'Open', newTaskStatusIdV20: 3 },
      })),
    },
    reportStaticArray: {
      1: UNSCHEDULED.map(([name, desc2], index): TaskListItem => ({
        ...{ id: 9300 + index, name, desc2 },
      })),
    },
  } satisfies Sow2Data;
}

export const reports: Operations<ReportOperations> = {
  performTAReport: perform,
  performQueryReport: perform,
  performSow1Report: perform,
  claimReportTask: moveTo('claimed'),
  doneReportTask: moveTo('completed'),
  releaseReportTask: moveTo('open'),
  claimTask: moveTo('claimed'),
  saveTask: moveTo('completed'),
  releaseTask: moveTo('open'),
};

function perform({ taskId }: ReportPerformRequest, context: LoggedInContext): ShownReport {
  const reportUrl = new URL('documents/cleaning-plan.pdf', context.address).href;
  if (!taskId) return { message: '', reportUrl };
  const task = context.store.records(reportTasks).find(({ id }) => id === taskId);
  if (!task) return refuse('This report is no longer due.');
  const isClaimed = task.state === 'claimed';
  return {
    ...{ message: '', reportUrl, taskId },
    ...{ canClaim: task.state === 'open', canComplete: isClaimed, canRelease: isClaimed },
  };
}

function moveTo(state: ReportTask['state']) {
  return ({ taskId }: ShownReport, { store }: LoggedInContext) => {
    const task = store.records(reportTasks).find(({ id }) => id === taskId);
    if (!task) return null;
    task.state = state;
    return DONE;
  };
}
