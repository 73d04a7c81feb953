/*
 * Lets supervisors watch how tasks are going in the stores within their reach, and abandon or
 * reassign them. Most requests start from the task records in reach, narrow them to one kind of
 * task, and turn them into counts, nodes or rows per organisation. Status for display is derived
 * with statusOf, while completion percentages and the choice of open tasks go by the stored state.
 * Abandoning and reassigning write to the task records themselves, so later answers reflect the
 * change.
 */
import type { MonitorTaskOperations } from '@app/common/portal-paths';
import type { MonitorTaskEntry } from '@app/domain/home/dashboard';
import type {
  MonitorOneTaskData,
  MonitorOneTaskNode,
  MonitorOrgRow,
  MonitorReassignData,
  MonitorTaskByOrgData,
  OneTaskDetailRequest,
} from '@app/domain/tasks/monitored-task';
import { choices } from '../../choices';
import { DAY_MS, onClocksOf } from '../../dates';
import { DONE, type LoggedInVisit, type Operations, refuse } from '../../operations';
import { type Org, type Person, STORE_LEVEL } from '../../store';
import { everyQuestion } from './questions';
import { findTask, type StoreTask, tasksInReach } from './records';
import { nameOf, STATUS, STATUS_TEXTS, statusOf } from './replies';

/** In which list of the details a task stands, by its status. */
const BUCKETS = ['8', '1', '2', '2', '5', '2', '4'];

/**
 * Also the answer when the id is simply unknown.
 */
const GONE = 'This task is not in your stores.';
const PARTS_OF_DAY = [
  ['Morning', 0, 12],
  ['Afternoon', 12, 17],
  ['Evening', 17, 24],
] as const;

/** The form travels to the app and back whole, so it can carry what the app does not know. */
interface ReassignForm extends MonitorReassignData {
  /**
   * Set when the reassign form is opened and read again on saving, as the only link from the form
   * back to its task.
   */
  nodeId?: number;
}

export const monitoring: Operations<MonitorTaskOperations> = {
  findSow2MonitorTaskMainDataForOneTaskV2: (request, visit) => ({
    ...states(request, visit),
    ...orgRows(request, visit),
  }),
  // The request is echoed first and the new rows are laid over it, so the app keeps its
  // selections.
  findSow2MonitorTaskMainDataByOrgForOneTaskV2: (data, visit) => ({
    ...data,
    ...orgRows(data, visit),
  }),
  findSow2MonitorTaskMainDataForOneTask: states,
  findSow2MonitorTaskMainDataByOrgForOneTask: (data, visit) => ({
    ...data,
    ...orgRows(data, visit),
  }),
  findSow2MonitorTaskDataByOrg: tasksByOrg,
  // The empty request means no chosen parent and no type filter, so the answer starts at the
  // visitor's focus with all kinds of task.
  findSow2MonitorTaskDataByOrgV2: (_entry, visit) => tasksByOrg({}, visit),

  findSow2MonitorTaskAbandonableDataForOneTask: (data, visit) => ({
    message: '',
    abandonableListOfSelectedTask: openOnes(data, visit).map((task) => node(task, visit)),
  }),
  findSow2MonitorTaskEscalatableDataForOneTask: (data, visit) => ({
    message: '',
    escalatableListOfSelectedTask: openOnes(data, visit).map((task) => node(task, visit)),
  }),
  abandonSow2MonitorTaskForOneTask: abandon,
  abandonAllSow2MonitorTaskForOneTask: abandon,

  clickReassignSow2MonitorTaskForOneTaskV2: ({ paramLong1 }, visit): ReassignForm => {
    const task = findTask(visit, paramLong1);
    if (!task) return refuse(GONE);
    const { people, positions } = visit.store.company;
    // A task may have an owner who is not found; role and name are then empty texts.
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
  saveReassignSow2MonitorTaskForOneTaskV2: (form: ReassignForm, visit) => {
    const task = findTask(visit, form.nodeId);
    if (!task) return refuse(GONE);
    // When a person is chosen by role and the picked id is not among the candidates, the first
    // candidate takes the task.
    const person = form.isSelectPersonWithCurrentRole
      ? visit.store.company.people.find(({ id }) => id === Number(form.selectedDesignatedEmpId))
      : (candidates(form, visit).find(
          ({ id }) => id === Number(form.selectedDesignatedEmpIdForRole),
        ) ?? candidates(form, visit)[0]);
    // Also stops a person without a store, since the task needs one to belong to.
    if (!person?.store) return refuse('Nobody there has this position.');
    // Owner and store change together, so the task moves to the new owner's store and from then on
    // counts there.
    Object.assign(task, { owner: person.id, store: person.store });
    return DONE;
  },

  findAttachmentsForOneTask: (data, visit) => {
    // Flattens tasks, their questions and the attachments of each question into one list,
    // repeating store and task on each entry. Tasks without questions or attachments add nothing.
    const attachments = sameTasks(data, visit).flatMap((task) => {
      const { name: orgName } = visit.store.org(task.store);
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
  findScoreForOneTask: (data, visit) => {
    const { org } = visit.session.focus;
    // A status of 0 is sent as 5, because 0 counts as missing for the || operator; other statuses
    // pass unchanged.
    const children = sameTasks(data, visit).map((task) => ({
      name: visit.store.org(task.store).name,
      score: task.task.totalScore ?? '',
      compliance: task.task.rootQuestionLog?.compliance,
      nodeNewStatusId: statusOf(task) || 5,
      nodeId: task.nodeId,
      nodeDetailId: task.nodeDetailId,
    }));
    // A focus at store level or deeper gives 'STORE', anything above it 'DISTRICT'.
    const scoreOrgTreeScope = org.level >= STORE_LEVEL ? 'STORE' : 'DISTRICT';
    return { message: '', scoreOrgTree: { name: org.name, children }, scoreOrgTreeScope };
  },
  fetchSubStepDetails: () => DONE,
};

/** What the home counts of today's tasks, of all stores in reach and of the visitor's own store. */
export function monitorSummary(visit: LoggedInVisit): MonitorTaskEntry {
  // Measured from the present moment, not by calendar date: at 10:00 a task due at 21:00 is 11
  // hours away and counts, one due at 23:00 is 13 hours away and does not.
  const isToday = ({ due }: StoreTask) => Math.abs(due.getTime() - Date.now()) < DAY_MS / 2;
  // Tasks done on demand are left out of all the figures below.
  const tasks = tasksInReach(visit).filter((task) => !task.onDemand && isToday(task));
  const count = (list: StoreTask[], ...wanted: number[]) =>
    list.filter((task) => wanted.includes(statusOf(task))).length;
  // Hours are read on the clocks of the focus organisation, not of the server. The start of a part
  // belongs to it and the end does not, so a task due at 12:00 is in the afternoon only. The field
  // names are put together from the part's name, for example countMyTaskDoneMorning, so renaming a
  // part changes what the app receives.
  const parts = PARTS_OF_DAY.flatMap(([name, from, to]) => {
    const { timeZone } = visit.session.focus.org;
    const hour = ({ due }: StoreTask) => onClocksOf(timeZone, due).getHours();
    const list = tasks.filter((task) => from <= hour(task) && hour(task) < to);
    return [
      [`countMyTaskTotal${name}`, list.length],
      [`countMyTaskDone${name}`, count(list, STATUS.completed)],
      [`countMyTaskExpired${name}`, count(list, STATUS.expired)],
    ];
  });
  // The names on the left must keep the order of the statuses on the right.
  const [done, expired, overdue] = [STATUS.completed, STATUS.expired, STATUS.overdue].map(
    (status) => count(tasks, status),
  );
  // Compliance is derived from the status here: expired tasks count as non-compliant, completed
  // ones as compliant.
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
function sameTasks({ selectedSopId }: OneTaskDetailRequest, visit: LoggedInVisit): StoreTask[] {
  // A missing id becomes NaN, which equals nothing, so the result is empty rather than all tasks.
  return tasksInReach(visit).filter(({ kind }) => kind.id === Number(selectedSopId));
}

function openOnes(data: OneTaskDetailRequest, visit: LoggedInVisit): StoreTask[] {
  // Goes by the stored state, which is also what abandoning changes, so an abandoned task drops
  // out at once.
  return sameTasks(data, visit).filter(({ state }) => state === 'open');
}

function states(request: OneTaskDetailRequest, visit: LoggedInVisit): MonitorOneTaskData {
  const tasks = sameTasks(request, visit);
  // Without a single performance there is nothing to count, so the request is refused.
  if (!tasks.length) return refuse(GONE);
  const count = (...wanted: number[]) =>
    tasks.filter((task) => wanted.includes(statusOf(task))).length;
  const details: Record<string, MonitorOneTaskNode[]> = {};
  // The status is the index into BUCKETS, so it has to lie between 0 and 6. Statuses 2, 3 and 5
  // all land in list '2'. A list is created with its first task, so empty ones are absent from the
  // map.
  for (const task of tasks) (details[BUCKETS[statusOf(task)]] ??= []).push(node(task, visit));
  // One open performance is enough to offer both abandoning and escalating.
  const hasOpen = openOnes(request, visit).length > 0;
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

/**
 * The common form of a single performance, used in the status lists and in the lists of what can
 * be abandoned or escalated.
 */
function node(task: StoreTask, { store }: LoggedInVisit): MonitorOneTaskNode {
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
function orgRows(data: MonitorOneTaskData, visit: LoggedInVisit): MonitorOneTaskData {
  const { store, session } = visit;
  const id = data.selectedParentOrgIdOfSelectedTask;
  // Without a chosen parent the view starts at the visitor's focus. The rows are then stored under
  // the id of whichever organisation was used.
  const org = id ? store.org(Number(id)) : session.focus.org;
  return {
    message: '',
    curParentorgIdOfSelectedTask: org.id,
    parentOrgIdOfselectedParentOrgOfSelectedTask: org.parent,
    monitorTaskDetailsByOrgMapOfSelectedTask: {
      [org.id]: rowsBelow(org, sameTasks(data, visit), visit),
    },
  };
}

function tasksByOrg(data: MonitorTaskByOrgData, visit: LoggedInVisit): MonitorTaskByOrgData {
  const { store, session } = visit;
  const org = data.selectedParentOrgId ? store.org(data.selectedParentOrgId) : session.focus.org;
  // Only the first chosen type filters; without one, all kinds in reach are kept.
  const type = data.selectedFilterTaskTypes?.[0];
  const tasks = tasksInReach(visit).filter(({ kind }) => !type || kind.id === Number(type));
  // The map keeps one entry per kind id, so ten tasks of the same kind give one choice.
  const kinds = new Map(tasks.map(({ kind }) => [kind.id, kind]));
  return {
    ...data,
    message: '',
    curParentorgId: org.id,
    curParentorgName: org.name,
    curParentcompletionPercent: percentDone(tasks),
    scorePercent: percentDone(tasks),
    parentOrgIdOfselectedParentOrg: org.parent,
    monitorTaskDetailsByOrgMap: { [org.id]: rowsBelow(org, tasks, visit) },
    taskTypeItemList: choices([...kinds.values()]),
    orgTypeItemList: choices(store.company.departments),
  };
}

function rowsBelow(org: Org, tasks: StoreTask[], { store }: LoggedInVisit): MonitorOrgRow[] {
  // Only direct children get a row, so an organisation with nothing below it yields an empty list.
  const below = store.company.orgs.filter(({ parent }) => parent === org.id);
  return below.map((child) => {
    const stores = store.storesOf(child).map(({ id }) => id);
    // A child answers for all stores under it: a task counts in its row when the task's store is
    // one of them.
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
  // An empty list is divided by 1 instead of 0 and gives 0 rather than NaN. Two of three completed
  // tasks give 67.
  return Math.round((100 * done) / (tasks.length || 1));
}

function abandon(data: MonitorOneTaskData, visit: LoggedInVisit) {
  const wanted = data.selectedNodeIdListForAbandon ?? [];
  // Ids of tasks that are no longer open are passed over; the request is refused only when none is
  // left.
  const tasks = openOnes(data, visit).filter(({ nodeId }) => wanted.includes(nodeId));
  if (!tasks.length) return refuse('There is nothing to abandon.');
  // Written to the record itself, so this relies on tasksInReach handing out the stored tasks and
  // not copies.
  for (const task of tasks) task.state = 'abandoned';
  return DONE;
}

/** All lists of the form at once, each narrowed by what was chosen before it. */
function reassignChoices(form: MonitorReassignData, visit: LoggedInVisit): MonitorReassignData {
  const stores = choices(visit.store.storesOf(visit.session.focus.org));
  return {
    message: '',
    orgItemListForReassign: stores,
    orgItemListForReassignForShow: stores,
    orgTypeItemListForReassign: choices(visit.store.company.departments),
    positionItemListForReassign: choices(visit.store.company.positions),
    designatedEmpListForRole: choices(candidates(form, visit)),
  };
}

function candidates(form: MonitorReassignData, { store }: LoggedInVisit): Person[] {
  // No chosen department means any department. Store and position are required: when either is
  // undefined it becomes NaN and nobody matches.
  const departments = form.selectedOrgTypeIdsForReassign?.map(Number) ?? [];
  return store.company.people.filter(
    (person) =>
      person.store === Number(form.selectedOrgIdForReassign) &&
      person.position === Number(form.selectedPositionIdForReassign) &&
      (!departments.length || departments.includes(Number(person.department))),
  );
}
