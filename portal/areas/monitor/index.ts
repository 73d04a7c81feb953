import type { MonitorTaskOperations } from '@app/domain/monitor/operations';
import type { MonitorTaskEntry } from '@app/domain/home/dashboard';
import type {
  MonitorOneTaskData,
  MonitorOneTaskNode,
  MonitorOrgRow,
  MonitorReassignData,
  MonitorTaskByOrgData,
  OneTaskDetailRequest,
} from '@app/domain/monitor/monitored-task';
import { choices } from '../../choices';
import { DAY_MS, onClocksOf } from '../../dates';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';
import { type Org, type Person, STORE_LEVEL } from '../../store';
import { everyQuestion } from '../tasks/questions';
import { findTask, type StoreTask, tasksInReach } from '../tasks/records';
import { nameOf, STATUS, STATUS_TEXTS, statusOf } from '../tasks/replies';

/** In which list of the details a task stands, by its status. */
const BUCKETS = ['8', '1', '2', '2', '5', '2', '4'];

const GONE = 'This task is not in your stores.';
const PARTS_OF_DAY = [
  ['Morning', 0, 12],
  ['Afternoon', 12, 17],
  ['Evening', 17, 24],
] as const;

/** The form travels to the app and back whole, so it can carry what the app does not know. */
interface ReassignForm extends MonitorReassignData {
  nodeId?: number;
}

export const monitoring: Operations<MonitorTaskOperations> = {
  findSow2MonitorTaskMainDataForOneTaskV2: (request, context) => ({
    ...states(request, context),
    ...orgRows(request, context),
  }),
  findSow2MonitorTaskMainDataByOrgForOneTaskV2: (data, context) => ({
    ...data,
    ...orgRows(data, context),
  }),
  findSow2MonitorTaskMainDataForOneTask: states,
  findSow2MonitorTaskMainDataByOrgForOneTask: (data, context) => ({
    ...data,
    ...orgRows(data, context),
  }),
  findSow2MonitorTaskDataByOrg: tasksByOrg,
  findSow2MonitorTaskDataByOrgV2: (_entry, context) => tasksByOrg({}, context),

  findSow2MonitorTaskAbandonableDataForOneTask: (data, context) => ({
    message: '',
    abandonableListOfSelectedTask: openOnes(data, context).map((task) => node(task, context)),
  }),
  findSow2MonitorTaskEscalatableDataForOneTask: (data, context) => ({
    message: '',
    escalatableListOfSelectedTask: openOnes(data, context).map((task) => node(task, context)),
  }),
  abandonSow2MonitorTaskForOneTask: abandon,
  abandonAllSow2MonitorTaskForOneTask: abandon,

  clickReassignSow2MonitorTaskForOneTaskV2: ({ paramLong1 }, context): ReassignForm => {
    const task = findTask(context, paramLong1);
    if (!task) return refuse(GONE);
    const { people, positions } = context.store.company;
    const owner = people.find(({ id }) => id === task.owner);
    return {
      message: '',
      nodeId: task.nodeId,
      currentRoles: positions.find(({ id }) => id === owner?.position)?.name ?? '',
      designatedEmpName: owner?.name ?? '',
      designatedEmpList: choices(people.filter(({ store }) => store === task.store)),
      isSelectPersonWithCurrentRole: true,
      orgLevelItemListForReassign: [{ value: STORE_LEVEL, label: 'Store' }],
    };
  },
  changeOrgLevelForReassignSow2MonitorTaskForOneTask: reassignChoices,
  changeOrgForReassignSow2MonitorTaskForOneTask: reassignChoices,
  changeOrgTypeForReassignSow2MonitorTaskForOneTask: reassignChoices,
  changePositionForReassignSow2MonitorTaskForOneTask: reassignChoices,
  changePositionForReassignSow2MonitorTaskForOneTaskV2: reassignChoices,
  saveReassignSow2MonitorTaskForOneTaskV2: (form: ReassignForm, context) => {
    const task = findTask(context, form.nodeId);
    if (!task) return refuse(GONE);
    const person = form.isSelectPersonWithCurrentRole
      ? context.store.company.people.find(({ id }) => id === Number(form.selectedDesignatedEmpId))
      : (candidates(form, context).find(
          ({ id }) => id === Number(form.selectedDesignatedEmpIdForRole),
        ) ?? candidates(form, context)[0]);
    if (!person?.store) return refuse('Nobody there has this position.');
    Object.assign(task, { owner: person.id, store: person.store });
    return DONE;
  },

  findAttachmentsForOneTask: (data, context) => {
    const attachments = sameTasks(data, context).flatMap((task) => {
      const { name: orgName } = context.store.org(task.store);
      const status = statusOf(task);
      const { rootQuestionLog } = task.task;
      return everyQuestion(rootQuestionLog ?? {}).flatMap((question) =>
        (question.attachmentList ?? []).map((attachment) => ({
          orgName,
          nodeId: task.nodeId,
          nodeStatusId: status === STATUS.completed ? 1 : 2,
          nodeStatusString: STATUS_TEXTS[status],
          questionId: question.questionId,
          questionContent: question.questionContent,
          attachment,
        })),
      );
    });
    return { message: '', attachments };
  },
  findScoreForOneTask: (data, context) => {
    const { org } = context.session.focus;
    const children = sameTasks(data, context).map((task) => ({
      name: context.store.org(task.store).name,
      score: task.task.totalScore ?? '',
      compliance: task.task.rootQuestionLog?.compliance,
      nodeNewStatusId: statusOf(task) || 5,
      nodeId: task.nodeId,
      nodeDetailId: task.nodeDetailId,
    }));
    const scoreOrgTreeScope = org.level >= STORE_LEVEL ? 'STORE' : 'DISTRICT';
    return { message: '', scoreOrgTree: { name: org.name, children }, scoreOrgTreeScope };
  },
  fetchSubStepDetails: () => DONE,
};

/** What the home counts of today's tasks, of all stores in reach and of the visitor's own store. */
export function monitorSummary(context: LoggedInContext): MonitorTaskEntry {
  const isToday = ({ due }: StoreTask) => Math.abs(due.getTime() - Date.now()) < DAY_MS / 2;
  const tasks = tasksInReach(context).filter((task) => !task.onDemand && isToday(task));
  const count = (list: StoreTask[], ...wanted: number[]) =>
    list.filter((task) => wanted.includes(statusOf(task))).length;
  const parts = PARTS_OF_DAY.flatMap(([name, from, to]) => {
    const { timeZone } = context.session.focus.org;
    const hour = ({ due }: StoreTask) => onClocksOf(timeZone, due).getHours();
    const list = tasks.filter((task) => from <= hour(task) && hour(task) < to);
    return [
      [`countMyTaskTotal${name}`, list.length],
      [`countMyTaskDone${name}`, count(list, STATUS.completed)],
      [`countMyTaskExpired${name}`, count(list, STATUS.expired)],
    ];
  });
  const [done, expired, overdue] = [STATUS.completed, STATUS.expired, STATUS.overdue].map(
    (status) => count(tasks, status),
  );
  return {
    countTotalToday: tasks.length,
    countOverdueToday: overdue,
    countOpenToday: count(tasks, STATUS.open, STATUS.ending),
    countExpiredToday: expired,
    countCompletedToday: done,
    countFutureToday: count(tasks, STATUS.future),
    countAbandonedToday: count(tasks, STATUS.abandoned),
    countNonCompliantToday: expired,
    countCompliantToday: done,
    countMyTaskOverdue: overdue,
    countMyTaskExpired: expired,
    countMyTaskOutofCompliance: expired,
    ...Object.fromEntries(parts),
  };
}

/** The performances of one task in all stores of the visitor. */
function sameTasks({ selectedSopId }: OneTaskDetailRequest, context: LoggedInContext): StoreTask[] {
  return tasksInReach(context).filter(({ kind }) => kind.id === Number(selectedSopId));
}

function openOnes(data: OneTaskDetailRequest, context: LoggedInContext): StoreTask[] {
  return sameTasks(data, context).filter(({ state }) => state === 'open');
}

function states(request: OneTaskDetailRequest, context: LoggedInContext): MonitorOneTaskData {
  const tasks = sameTasks(request, context);
  if (!tasks.length) return refuse(GONE);
  const count = (...wanted: number[]) =>
    tasks.filter((task) => wanted.includes(statusOf(task))).length;
  const details: Record<string, MonitorOneTaskNode[]> = {};
  for (const task of tasks) (details[BUCKETS[statusOf(task)]] ??= []).push(node(task, context));
  const hasOpen = openOnes(request, context).length > 0;
  return {
    ...request,
    message: '',
    countCompletedOfSelectedNode: count(STATUS.completed),
    countExpiredOfSelectedNode: count(STATUS.expired),
    countInProgressOfSelectedNode: count(STATUS.open, STATUS.ending, STATUS.overdue),
    countNotStartedOfSelectedNode: count(STATUS.future),
    countAbandonedOfSelectedNode: count(STATUS.abandoned),
    detailsForStatusOfOneTaskMap: details,
    abandonableOfSelectedTask: hasOpen,
    escalatableOfSelectedTask: hasOpen,
  };
}

function node(task: StoreTask, { store }: LoggedInContext): MonitorOneTaskNode {
  const status = statusOf(task);
  return {
    sopnodeId: task.nodeId,
    orgName: store.org(task.store).name,
    statusLabel: STATUS_TEXTS[status],
    newTaskStatusIdV20: status,
    newTaskStatusV20: STATUS_TEXTS[status],
    assignee: nameOf(task.owner, store),
    completedBy: nameOf(task.completedBy, store),
  };
}

/** The organisations below the one that is asked for, or below the visitor's own. */
function orgRows(data: MonitorOneTaskData, context: LoggedInContext): MonitorOneTaskData {
  const { store, session } = context;
  const id = data.selectedParentOrgIdOfSelectedTask;
  const org = id ? store.org(Number(id)) : session.focus.org;
  return {
    message: '',
    curParentorgIdOfSelectedTask: org.id,
    parentOrgIdOfselectedParentOrgOfSelectedTask: org.parent,
    monitorTaskDetailsByOrgMapOfSelectedTask: {
      [org.id]: rowsBelow(org, sameTasks(data, context), context),
    },
  };
}

function tasksByOrg(data: MonitorTaskByOrgData, context: LoggedInContext): MonitorTaskByOrgData {
  const { store, session } = context;
  const org = data.selectedParentOrgId ? store.org(data.selectedParentOrgId) : session.focus.org;
  const type = data.selectedFilterTaskTypes?.[0];
  const tasks = tasksInReach(context).filter(({ kind }) => !type || kind.id === Number(type));
  const kinds = new Map(tasks.map(({ kind }) => [kind.id, kind]));
  return {
    ...data,
    message: '',
    curParentorgId: org.id,
    curParentorgName: org.name,
    curParentcompletionPercent: percentDone(tasks),
    scorePercent: percentDone(tasks),
    parentOrgIdOfselectedParentOrg: org.parent,
    monitorTaskDetailsByOrgMap: { [org.id]: rowsBelow(org, tasks, context) },
    taskTypeItemList: choices([...kinds.values()]),
    orgTypeItemList: choices(store.company.departments),
  };
}

function rowsBelow(org: Org, tasks: StoreTask[], { store }: LoggedInContext): MonitorOrgRow[] {
  const below = store.company.orgs.filter(({ parent }) => parent === org.id);
  return below.map((child) => {
    const stores = store.storesOf(child).map(({ id }) => id);
    const percent = percentDone(tasks.filter((task) => stores.includes(task.store)));
    return {
      orgId: child.id,
      orgName: child.name,
      completionPercent: percent,
      scorePercent: percent,
      mobileMonitorTaskDetailOfOrgTypeByOrg: [],
    };
  });
}

function percentDone(tasks: StoreTask[]): number {
  const done = tasks.filter(({ state }) => state === 'completed').length;
  return Math.round((100 * done) / (tasks.length || 1));
}

function abandon(data: MonitorOneTaskData, context: LoggedInContext) {
  const wanted = data.selectedNodeIdListForAbandon ?? [];
  const tasks = openOnes(data, context).filter(({ nodeId }) => wanted.includes(nodeId));
  if (!tasks.length) return refuse('There is nothing to abandon.');
  for (const task of tasks) task.state = 'abandoned';
  return DONE;
}

/** All lists of the form at once, each narrowed by what was chosen before it. */
function reassignChoices(form: MonitorReassignData, context: LoggedInContext): MonitorReassignData {
  const stores = choices(context.store.storesOf(context.session.focus.org));
  return {
    message: '',
    orgItemListForReassign: stores,
    orgItemListForReassignForShow: stores,
    orgTypeItemListForReassign: choices(context.store.company.departments),
    positionItemListForReassign: choices(context.store.company.positions),
    designatedEmpListForRole: choices(candidates(form, context)),
  };
}

function candidates(form: MonitorReassignData, { store }: LoggedInContext): Person[] {
  const departments = form.selectedOrgTypeIdsForReassign?.map(Number) ?? [];
  return store.company.people.filter(
    (person) =>
      person.store === Number(form.selectedOrgIdForReassign) &&
      person.position === Number(form.selectedPositionIdForReassign) &&
      (!departments.length || departments.includes(Number(person.department))),
  );
}
