import type { Groups, Sow2Data } from '@app/domain/home/dashboard';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { ButtonView, TaskData } from '@app/domain/tasks/task-data';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { dateTimeText, DAY_MS, HOUR_MS, onClocksOf } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Person, Store } from '../../store';
import { type StoreTask, tasksInReach } from './records';

const LEAD = 2;

/** The codes that the app knows for the state of a task. */
export const STATUS = {
  future: 0,
  completed: 1,
  overdue: 2,
  open: 3,
  expired: 4,
  ending: 5,
  abandoned: 6,
} as const;

export const STATUS_TEXTS = [
  'Future',
  'Completed',
  'Overdue',
  'Open',
  'Expired',
  'Ending',
  'Abandoned',
];

/** In the same order: what a tap on the clipboard may do. */
const CLIPBOARD_CODES = ['0', '1', '2', '2', '7', '2', '6'];

export function statusOf({ state, start, due, expires }: StoreTask): number {
  const now = Date.now();
  if (state !== 'open') return STATUS[state];
  if (start.getTime() > now) return STATUS.future;
  if (expires && expires.getTime() < now) return STATUS.expired;
  if (due.getTime() < now) return STATUS.overdue;
  return due.getTime() - now < HOUR_MS ? STATUS.ending : STATUS.open;
}

/** The task as this visitor gets it to perform. */
export function taskReply(task: StoreTask, { store, session, address }: LoggedInContext): TaskData {
  const { person } = session;
  const { documentation, eHelp, rootQuestionLog, ...answered } = task.task;
  const storeTime = timeWriter(task, store, person);
  const document = (name?: string | null) =>
    name ? new URL(name, `${address}documents/`).href : name;
  const withDocuments = (question: QuestionLog): QuestionLog => ({
    ...question,
    attachmentUrl: document(question.attachmentUrl),
    subQuestionLogList: question.subQuestionLogList?.map(withDocuments),
  });
  return {
    ...answered,
    message: '',
    nodeId: task.nodeId,
    nodeDetailId: task.nodeDetailId,
    associateId: task.owner,
    focusId: task.store,
    taskName: task.name,
    taskDescription: task.kind.description,
    startTime: storeTime(task.start),
    endTime: storeTime(task.due),
    expiredTime: task.expires?.getTime() ?? null,
    nodeStatus: task.state === 'completed' ? 1 : 2,
    newTaskStatusIdV20: statusOf(task),
    assignedTo: nameOf(task.owner, store),
    auditItems: task.auditItems ?? [],
    documentation: document(documentation),
    eHelp: document(eHelp),
    rootQuestionLog: rootQuestionLog && withDocuments(rootQuestionLog),
    buttonView: actionsOn(task, person),
  };
}

/** Leads decide about tasks, associates ask them to. */
function actionsOn({ task, state, owner, onDemand }: StoreTask, { position }: Person): ButtonView {
  const documents = { showDocument: !!task.documentation, showEhelp: !!task.eHelp };
  const isLead = position >= LEAD;
  if (state !== 'open') return { ...documents, showReview: isLead, showFeedback: true };
  if (owner === null && !onDemand) return { ...documents, showClaim: true };
  return {
    ...documents,
    showSave: true,
    showSavePercentage: task.baseQuestionTypeId !== undefined,
    [task.signatureType ? 'showSubmitSign' : 'showSubmit']: true,
    showRelease: !onDemand,
    showFeedback: true,
    showReview: isLead,
    showEscalate: isLead,
    showEscalateAll: isLead,
    showRequestEscalate: !isLead,
    // What is done when there is time needs a reason not to be done.
    [onDemand ? 'showAbandonCode' : 'showAbandon']: isLead,
    [onDemand ? 'showAbandonCodeAll' : 'showAbandonAll']: isLead,
    showRequestAbandon: !isLead,
    showMisassign: isLead,
    showRequestMisassign: !isLead,
  };
}

/**
 * What the dashboard's second data set says about tasks: those with a fixed time, the user's own and the team's, and
 * the long list of those that are done when there is time.
 */
export function taskLists(context: LoggedInContext, grouped = byDay): Sow2Data {
  const { person } = context.session;
  const tasks = tasksInReach(context).filter(
    // An audit is one task.
    ({ auditItems, nodeDetailId }) => !auditItems || auditItems[0].id === nodeDetailId,
  );
  const scheduled = tasks.filter(({ onDemand }) => !onDemand);
  const mine = scheduled.filter(({ owner }) => owner === null || owner === person.id);
  const onDemand = tasks.filter((task) => task.onDemand && task.state === 'open');
  const cards = (list: StoreTask[]) => list.map((task) => taskCard(task, context));
  const kinds = new Map(tasks.map(({ kind }) => [kind.id, kind.name]));
  return {
    regularTaskArray: grouped(cards(mine)),
    regularTaskArrayTeam: grouped(cards(scheduled)),
    toDoTasksArray: { 1: cards(onDemand) },
    questionListTypes: [...kinds].map(([value, label]) => ({ value, label })),
  };
}

/** The groups of the home: what somebody must act on, the rest of today's work, what is to come and what is over. */
export function byState(cards: TaskListItem[]): Groups {
  const inStates = (...states: number[]) =>
    cards.filter(({ newTaskStatusIdV20 }) => states.includes(Number(newTaskStatusIdV20)));
  return {
    1: inStates(STATUS.overdue, STATUS.ending),
    2: inStates(STATUS.open),
    3: inStates(STATUS.future),
    4: inStates(STATUS.completed, STATUS.expired, STATUS.abandoned),
  };
}

/** The groups of the clipboard: until tomorrow at this time, within a week, and later. */
function byDay(cards: TaskListItem[]): Groups {
  const within = (from: number, to: number) =>
    cards.filter(({ sortDate }) => {
      const days = (Number(sortDate) - Date.now()) / DAY_MS;
      return from <= days && days < to;
    });
  return { 5: within(-Infinity, 1), 6: within(1, 7), 7: within(7, Infinity) };
}

function taskCard(task: StoreTask, { store, session }: LoggedInContext): TaskListItem {
  const status = statusOf(task);
  const storeTime = timeWriter(task, store, session.person);
  return {
    id: task.nodeId,
    focusId: task.store,
    name: task.name,
    assignTo: nameOf(task.owner, store),
    desc: storeTime(task.due),
    sortDate: task.due.getTime(),
    desc4: storeTime(task.start),
    startDateForSort: task.start.getTime(),
    newTaskStatusIdV20: status,
    newTaskStatusV20: STATUS_TEXTS[status],
    newTaskStatusV15: STATUS_TEXTS[status],
    desc2: CLIPBOARD_CODES[status],
    desc7: STATUS_TEXTS[status],
    desc12: task.kind.id,
    notifiedFlag: status === STATUS.overdue ? 1 : 0,
    viewOnly: task.state !== 'open',
    offlineable: task.state === 'open',
  };
}

/** Task times are told by the clocks of the task's store. */
function timeWriter(task: StoreTask, store: Store, person: Person): (date: Date) => string {
  const { timeZone } = store.org(task.store);
  return (date) => dateTimeText(onClocksOf(timeZone, date), person);
}

export function nameOf(id: number | null | undefined, { company }: Store): string {
  return company.people.find((person) => person.id === id)?.name ?? '';
}
