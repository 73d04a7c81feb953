/*
 * Turns stored tasks into what the app shows: the full reply for performing one, and the cards of
 * the home page and the clipboard. statusOf is the common base, as it works out a code from the
 * state and the clock at each call, so the code is never stored and can change between two
 * replies. taskLists picks the tasks in reach, taskCard shapes them, and byState or byDay sorts
 * the cards into numbered groups. Times are written in the zone of the task's own store.
 */
import type { Groups, Sow2Data } from '@app/domain/home/dashboard';
import type { QuestionAttachment, QuestionLog } from '@app/domain/tasks/question-log';
import type { ButtonView, TaskData } from '@app/domain/tasks/task-data';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { choices } from '../../choices';
import { dateTimeText, DAY_MS, HOUR_MS, toZonedTime } from '../../dates';
import type { LoggedInContext } from '../../operations';
import { DEPARTMENT_LEAD, type Person, type Store } from '../../store';
import { type StoreTask, tasksInReach } from './records';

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

/**
 * The position is the code in STATUS, so both have to grow together and in the same order.
 */
export const STATUS_TEXTS = [
  'Future',
  'Completed',
  'Overdue',
  'Open',
  'Expired',
  'Ending',
  'Abandoned',
];

const OVER: number[] = [STATUS.completed, STATUS.expired, STATUS.abandoned];

/** The codes by which the clipboard decides what a tap may do, in the order of `STATUS`. */
const CLIPBOARD_CODES = ['0', '1', '2', '2', '7', '2', '6'];

/**
 * The order of the tests decides. A closed task keeps its state whatever the time, and expiry goes
 * before lateness: a task due 24 hours ago that expired 20 hours ago is expired, not overdue. One
 * that is due in 30 minutes is ending, and one due in exactly an hour is still open.
 */
export function statusOf({ state, start, due, expires }: StoreTask): number {
  const now = Date.now();
  // The state names double as keys of STATUS, so a new state needs an entry there.
  if (state !== 'open') return STATUS[state];
  if (start.getTime() > now) return STATUS.future;
  if (expires && expires.getTime() < now) return STATUS.expired;
  if (due.getTime() < now) return STATUS.overdue;
  return due.getTime() - now < HOUR_MS ? STATUS.ending : STATUS.open;
}

/** The task as the caller gets it to perform. */
export function taskReply(task: StoreTask, { store, session, address }: LoggedInContext): TaskData {
  const { person } = session;
  // The documents and the question tree are taken out because their addresses have to be
  // completed; the rest passes through as it was saved.
  const { documentation, eHelp, rootQuestionLog, ...answered } = task.task;
  const storeTime = timeWriter(task, store, person);
  // An absolute address stays as it is, and a missing name is handed back unchanged.
  const document = (name?: string | null) =>
    name ? new URL(name, `${address}documents/`).href : name;
  const withDocuments = (question: QuestionLog): QuestionLog => ({
    ...question,
    attachmentUrl: document(question.attachmentUrl),
    attachmentList: question.attachmentList?.map((file) => withAddress(file, address)),
    subQuestionLogList: question.subQuestionLogList?.map(withDocuments),
  });
  // The saved fields come first, so that values such as the name, owner and times from the record
  // replace whatever the app has sent back in an earlier save.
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
    durationStr: durationText(Number(answered.actorDuration ?? 0)),
    auditItems: task.auditItems ?? [],
    documentation: document(documentation),
    eHelp: document(eHelp),
    rootQuestionLog: rootQuestionLog && withDocuments(rootQuestionLog),
    buttonView: actionsOn(task, person),
  };
}

/**
 * Leaves out a part that is zero: 135 gives "2 Hours 15 Mins", 60 gives "1 Hour" and 0 gives an
 * empty text. The trim removes the space beside a part that was left out.
 */
function durationText(minutes: number): string {
  const unit = (count: number, name: string) =>
    count ? `${count} ${name}${count === 1 ? '' : 's'}` : '';
  return `${unit(Math.floor(minutes / 60), 'Hour')} ${unit(minutes % 60, 'Min')}`.trim();
}

/** Completes the address of a sample photo, which is among the portal's documents. */
export function withAddress(file: QuestionAttachment, address: string): QuestionAttachment {
  // An address that does not parse by itself is taken as relative. Uploaded photos are data URLs,
  // which do parse, so they are left alone.
  const isSample = !!file.url && !URL.canParse(file.url);
  return isSample ? { ...file, url: `${address}documents/${file.url}` } : file;
}

/** The actions on a task. Leads decide about it, while associates can only request a decision. */
function actionsOn({ task, state, owner, onDemand }: StoreTask, { position }: Person): ButtonView {
  const documents = { showDocument: !!task.documentation, showEhelp: !!task.eHelp };
  const isLead = position >= DEPARTMENT_LEAD;
  // A closed task offers no way to save or release it, only feedback and, for leads, the review.
  if (state !== 'open') return { ...documents, showReview: isLead, showFeedback: true };
  // A task with a fixed time must be claimed before it can be worked on. One on demand skips this
  // step and offers its actions even without an owner.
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
    // Abandoning a task on demand needs a reason.
    [onDemand ? 'showAbandonCode' : 'showAbandon']: isLead,
    [onDemand ? 'showAbandonCodeAll' : 'showAbandonAll']: isLead,
    showRequestAbandon: !isLead,
    showMisassign: isLead,
    showRequestMisassign: !isLead,
  };
}

/**
 * The tasks in the dashboard's second data set: those with a fixed time, the user's own and the team's, and the long
 * list of those on demand.
 */
export function taskLists(context: LoggedInContext, grouped = byDay): Sow2Data {
  const { person } = context.session;
  // The performances of an audit share one auditItems list, so only the one whose id comes first
  // in it is kept. Without this the store walk would appear once for each department.
  const tasks = tasksInReach(context).filter(
    // An audit is one task.
    ({ auditItems, nodeDetailId }) => !auditItems || auditItems[0].id === nodeDetailId,
  );
  const scheduled = tasks.filter(({ onDemand }) => !onDemand);
  // Tasks without an owner count as the user's own, since the user could claim them.
  const mine = scheduled.filter(({ owner }) => owner === null || owner === person.id);
  // Finished tasks on demand are dropped here, whereas scheduled ones stay and are sorted out by
  // the grouping.
  const onDemand = tasks.filter((task) => task.onDemand && task.state === 'open');
  const cards = (list: StoreTask[]) => list.map((task) => taskCard(task, context));
  const { people, departments } = context.store.company;
  // The map keeps one entry for each kind id, so a kind with hundreds of tasks appears once in the
  // filter.
  const kinds = new Map(tasks.map(({ kind }) => [kind.id, kind.name]));
  return {
    regularTaskArray: grouped(cards(mine)),
    regularTaskArrayTeam: grouped(cards(scheduled)),
    toDoTasksArray: { 1: cards(onDemand) },
    questionListTypes: [...kinds].map(([value, label]) => ({ value, label })),
    employeeList: choices(people.filter(({ id }) => tasks.some(({ owner }) => owner === id))),
    orgTypeList: choices(departments),
  };
}

/** The groups of the home page: tasks that need action, the rest of today's work, future tasks and finished ones. */
export function byState(cards: TaskListItem[]): Groups {
  // The codes are compared as numbers, whatever form the card holds them in.
  const inStates = (...states: number[]) =>
    cards.filter(({ newTaskStatusIdV20 }) => states.includes(Number(newTaskStatusIdV20)));
  return {
    1: inStates(STATUS.overdue, STATUS.ending),
    2: inStates(STATUS.open),
    3: inStates(STATUS.future),
    4: inStates(STATUS.completed, STATUS.expired, STATUS.abandoned),
  };
}

/** The groups of the clipboard: tasks left over from earlier days, today's, and all others. Open tasks come first. */
function byDay(cards: TaskListItem[]): Groups {
  const statusOfCard = (card: TaskListItem) => Number(card.newTaskStatusIdV20);
  const isOver = (card: TaskListItem) => OVER.includes(statusOfCard(card));
  // The future test goes first, because a due time ahead would otherwise put the card in today's
  // group. "Today" means due no more than 12 hours ago, or later: an unfinished task due 13 hours
  // ago goes to 5, a finished one to 7, and a started one due in three days to 6.
  const groupOf = (card: TaskListItem) => {
    if (statusOfCard(card) === STATUS.future) return 7;
    if (Number(card.sortDate) > Date.now() - DAY_MS / 2) return 6;
    return isOver(card) ? 7 : 5;
  };
  // False counts as 0, so unfinished cards come before finished ones, and the due time decides
  // between equals. The groups are filtered from this list and keep its order.
  const sorted = cards.toSorted(
    (a, b) => Number(isOver(a)) - Number(isOver(b)) || Number(a.sortDate) - Number(b.sortDate),
  );
  const group = (key: number) => sorted.filter((card) => groupOf(card) === key);
  return { 5: group(5), 6: group(6), 7: group(7) };
}

/**
 * The status is worked out once, so the code, the texts and the flags of one card agree even if
 * the clock passes a limit meanwhile.
 */
function taskCard(task: StoreTask, { store, session }: LoggedInContext): TaskListItem {
  const status = statusOf(task);
  const storeTime = timeWriter(task, store, session.person);
  const department = store.company.departments.find(({ id }) => id === task.kind.department);
  const { lastSave } = task;
  // Due and start appear twice, as text in store time for reading and as milliseconds for sorting.
  // Text written in the user's date format would not sort by time.
  return {
    id: task.nodeId,
    focusId: task.store,
    name: task.name,
    assignTo: [department?.name, nameOf(task.owner, store)].filter(Boolean).join(' / '),
    isStar: task.owner !== null,
    isFeedback: task.owner === session.person.id,
    actorDuration: task.task.actorDuration,
    lastModifiedBy: nameOf(lastSave?.by, store),
    lastModifiedDate: lastSave && storeTime(lastSave.at),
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

/** Formats the times of a task in the time zone of its store. */
export function timeWriter(task: StoreTask, store: Store, person: Person): (date: Date) => string {
  // The zone comes from the task's store and not from the organisation in focus, which can cover
  // stores in several zones.
  const { timeZone } = store.org(task.store);
  return (date) => dateTimeText(toZonedTime(timeZone, date), person);
}

/**
 * A missing or unknown id gives an empty text, which taskCard filters out before joining the
 * names.
 */
export function nameOf(id: number | null | undefined, { company }: Store): string {
  return company.people.find((person) => person.id === id)?.name ?? '';
}
