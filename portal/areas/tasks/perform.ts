/*
 * Carries a task from being opened to its end: claiming, releasing, saving, triggering another
 * task and abandoning. The task is looked up among those within the visitor's reach, checked, and
 * then changed in place in the shared records, so the next lookup sees the change. A save has to
 * pass refusalOf before storeAnswers replaces the stored answers, and only then can the task
 * become completed. Tasks started by an answer are linked to the one that started them and hold up
 * its completion while they are open.
 */
import type {
  StoredAttachment,
  TaskListOperations,
  TaskOperations,
} from '@app/domain/tasks/operations';
import {
  getMatchedFormulaIndex,
  getOptionForFormulaIndex,
  isCompliantReading,
} from '@app/domain/perform/formula';
import { allQuestions, rootsOf } from '@app/domain/perform/question-tree';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Credential } from '@app/domain/session/credential';
import type { QuestionAttachment, QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { dateTimeText } from '../../dates';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';
import { DAMAGE_TRIGGER, KINDS, MOVE_TRIGGER } from './kinds';
import { result } from './results';
import {
  addTask,
  findTask,
  GONE,
  type StoreTask,
  storeTasks,
  taskSaves,
  tasksInReach,
} from './records';
import { nameOf, STATUS, statusOf, taskReply } from './replies';

/**
 * The values are compared as text with the code that the app sends, so 2 is matched by "2".
 */
const ABANDON_CODES = [
  { value: 1, label: 'Equipment is out of order' },
  { value: 2, label: 'Goods did not arrive' },
  { value: 3, label: 'Not needed in this store' },
];

/**
 * One counter serves all stores and tasks, and it is raised before use, so the first file gets
 * 900001. That keeps two new files from sharing an id within one run.
 */
let lastAttachmentId = 900_000;

/** Files of tasks that could not be saved, by name. */
const taskFiles = () => new Map<string, string>();

export const finding: Operations<TaskListOperations> = {
  // The second number names one performance and wins when it is present. The first alone finds the
  // first performance of the task.
  findTask: ({ paramLong1, paramLong2 }, context) =>
    open(findTask(context, paramLong1, paramLong2), context),
  downloadOfflineTask: ({ paramLong1 }, context) => open(findTask(context, paramLong1), context),
  /** Every alert of the sample sensors asks for the same check. */
  findTaskByReadingAlertId: ({ paramLong3 }, context) =>
    open(paramLong3 ? findOpen(context, KINDS.cooler.id) : undefined, context),
  // Gives milliseconds, which turn negative once the moment has passed. Null covers both a task
  // that is not found and one that never expires.
  getTimeToNodeExpired: (nodeDetailId, context) => {
    const { expires = undefined } = findTask(context, null, nodeDetailId) ?? {};
    return expires ? expires.getTime() - Date.now() : null;
  },
};

type Performing = Pick<
  TaskOperations,
  | 'claimTask'
  | 'releaseTask'
  | 'saveTask'
  | 'triggerTask'
  | 'abandonTask'
  | 'findAbandonCodes'
  | 'abandonTaskWithCode'
  | 'uploadAttachment'
  | 'uploadTaskFiles'
  | 'enterNumericAndCalculate'
  | 'findHistory'
>;

export const performing: Operations<Performing> = {
  // Claiming a task that one already owns succeeds again, so a repeated request does no harm. Only
  // a different owner leads to a refusal.
  claimTask: (request, context) => {
    const task = taskOf(request, context);
    const me = context.session.person.id;
    if (!task) return refuse(GONE);
    if (task.owner !== null && task.owner !== me) return refuse(takenBy(task, context));
    task.owner = me;
    return taskReply(task, context);
  },

  // Only the owner can give a task back. A null owner means that anybody can take it, which is
  // what claimTask tests for.
  releaseTask: (request, context) => {
    const task = taskOf(request, context);
    if (!task) return refuse(GONE);
    if (task.owner !== context.session.person.id) return refuse(takenBy(task, context));
    task.owner = null;
    return DONE;
  },

  saveTask,

  // Handles two triggers in different ways: a move is stored at once and linked to its parent,
  // while damage is only drafted. Other triggers get null, though the answers sent along have been
  // stored by then.
  triggerTask: (request, context) => {
    const task = taskOf(request, context);
    // A request that names a performance must find it. Without such an id it comes from a draft,
    // which exists only in the app, and the store and owner are then taken from the request
    // itself.
    if (!task && request.nodeDetailId) return refuse(GONE);
    // Stores the answers so far, since the app expects them when it returns to this task.
    if (task) storeAnswers(task, request);
    // A triggered task can trigger another one before it is created itself.
    const { store, owner } = task ?? {
      store: Number(request.focusId),
      owner: request.associateId ?? null,
    };
    if (task && request.triggerId === MOVE_TRIGGER) {
      const started = addTask(context.store.records(storeTasks), {
        kind: KINDS.move,
        store,
        owner,
      });
      // refusalOf reads this link, so the parent cannot be finished while the started task is
      // open.
      task.triggered.push(started);
      return taskReply(started, context);
    }
    if (request.triggerId !== DAMAGE_TRIGGER) return null;
    // This task is created with the next save; until then only the app has it.
    const draft = addTask([], { kind: KINDS.damage, store, owner });
    // In its throwaway list the draft was numbered 40001 and 70001, ids that the first stored task
    // has as well. Without the nulls a later request would reach that other task.
    return { ...taskReply(draft, context), nodeId: null, nodeDetailId: null };
  },

  abandonTask,
  findAbandonCodes: () => ({ message: '', abandonCodeList: ABANDON_CODES }),
  abandonTaskWithCode: (credential, context) =>
    ABANDON_CODES.some(({ value }) => String(value) === credential.paramString1)
      ? abandonTask(credential, context)
      : refuse('Please choose a reason.'),

  /** The address is the content itself, as a data URL, so that the photo can be shown. */
  uploadAttachment: ({ paramString5, paramString4 }): StoredAttachment =>
    paramString5?.startsWith('data:')
      ? { message: '', url: `${paramString5}#${paramString4 ?? ''}` }
      : refuse('The file is empty.'),

  // A second file with the same name replaces the first one.
  uploadTaskFiles: ({ fileName, file }, { store }) => {
    store.records(taskFiles).set(fileName, file);
    return { responseCode: 200, response: '' };
  },

  // Returns the question with the typed reading, the option that its formula selects and whether
  // it complies. Nothing is stored here; the answer reaches the task with a later save.
  enterNumericAndCalculate: (question) => {
    const typed = question.numericAttachmentValue?.trim();
    // The empty text needs its own test, since Number('') is 0 and would pass as a reading. Text
    // such as "12abc" becomes NaN and is refused.
    if (!typed || !Number.isFinite(Number(typed))) return refuse('Please type a number.');
    const option = getOptionForFormulaIndex(question, getMatchedFormulaIndex(question, typed));
    return {
      ...question,
      message: '',
      logValue: typed,
      selectedValueInt: option?.value ?? null,
      compliance: isCompliantReading(question, typed),
      count: true,
    };
  },

  // Here paramLong1 names a performance, so it goes into the third argument of findTask and not
  // the second.
  findHistory: ({ paramLong1 }, context) => {
    const { store, session } = context;
    const task = findTask(context, null, paramLong1);
    if (!task) return refuse(GONE);
    // Sample answers from 7, 14 and 21 days ago. The "No" in the middle scores 0 and is the only
    // one with a remark.
    const answers = ['Yes', 'No', 'Yes'].map((response, index) => ({
      startTime: dateTimeText(store.day(-7 * (index + 1)), session.person),
      response,
      score: response === 'Yes' ? 10 : 0,
      compliance: response,
      additionalInfo: response === 'Yes' ? '' : 'The seal was loose.',
    }));
    return { message: '', auditOrgName: store.org(task.store).name, historyData: answers };
  },
};

/**
 * Abandons the task itself or, with paramBool1, the tasks of its kind in the same store.
 * Abandoning one that is already abandoned changes nothing and still reports success.
 */
function abandonTask(
  { paramLong1, paramBool1 }: Credential,
  context: LoggedInContext,
): PortalReply {
  const task = findTask(context, paramLong1);
  if (!task) return refuse(GONE);
  if (task.state === 'completed') return refuse('Task has been completed');
  // These records cover all stores, so the loop below has to compare the store as well. Its test
  // for open tasks keeps completed ones from losing their state.
  const all = context.store.records(storeTasks).filter(({ kind }) => kind === task.kind);
  for (const one of paramBool1 ? all : [task]) {
    if (one.state === 'open' && one.store === task.store) one.state = 'abandoned';
  }
  return DONE;
}

/** Stores the task without the fields that concern only this request. */
function storeAnswers(task: StoreTask, request: TaskData): TaskData {
  const { credential: _credential, doneFlag: _doneFlag, ...answered } = request;
  // Has to be read before the last line replaces task.task, or the attachments stored so far would
  // be lost.
  const before = questionsOf(task.task);
  for (const question of questionsOf(answered)) {
    const { questionId, questionNo } = question;
    const same = before.find(
      (one) => one.questionId === questionId && one.questionNo === questionNo,
    );
    // The list in the request holds changes, not the full set, so it is merged with the stored
    // one. This writes into the question objects of the request, which then become the stored
    // answers.
    question.attachmentList = storeAttachments(question, same?.attachmentList ?? []);
  }
  return (task.task = answered);
}

/**
 * The refusal comes before anything is written, so a rejected save leaves answers, state and the
 * log of saves as they were.
 */
function saveTask(request: TaskData, context: LoggedInContext): TaskData {
  const task = taskOf(request, context);
  if (!task) return refuse(GONE);
  const refusal = refusalOf(task, request);
  if (refusal) return refusal;

  const { credential, doneFlag: done = false } = request;
  const answered = storeAnswers(task, request);
  const by = credential?.associateId ?? context.session.person.id;
  const { rootQuestionLog } = answered;
  // The result is computed only for a finished task that has questions. Otherwise the spread
  // operand is false or undefined, which adds nothing.
  task.task = { ...answered, ...(done && rootQuestionLog && result(rootQuestionLog)) };
  task.lastSave = { by, at: new Date() };
  // Must happen before taskReply, which derives the status and the buttons from the state.
  if (done) Object.assign(task, { state: 'completed', completedBy: by });
  context.store
    .records(taskSaves)
    .push({ nodeDetailId: task.nodeDetailId, done, by, task: answered });
  // storeAnswers has removed the flag from the stored task, so it is put back for the reply.
  return { ...taskReply(task, context), doneFlag: done };
}

/**
 * Partial saves are still accepted after the expiry; only finishing is refused then. Undefined
 * means that the save may go ahead.
 */
function refusalOf(task: StoreTask, { doneFlag }: TaskData): TaskData | undefined {
  if (task.state === 'completed') return refuse('Task has been completed');
  if (task.state === 'abandoned') return refuse('This task was abandoned.');
  if (!doneFlag) return undefined;
  if (statusOf(task) === STATUS.expired) return refuse('This task has expired.');
  // A started task that was completed or abandoned no longer blocks its parent.
  const first = task.triggered.find(({ state }) => state === 'open');
  return (
    first && {
      message: `Complete the task "${first.name}" first.`,
      triggerTaskNodeId: first.nodeId,
      triggerTaskNodeDetailId: first.nodeDetailId,
    }
  );
}

/** Adds the files marked as new, whether it has them already or not, and removes only those marked as deleted. */
function storeAttachments(
  { attachmentList }: QuestionLog,
  stored: readonly QuestionAttachment[],
): QuestionAttachment[] {
  const sent = attachmentList ?? [];
  // Ids are compared as numbers, so "8" in the request matches a stored 8.
  const isDeleted = ({ id }: QuestionAttachment) =>
    sent.some((one) => one.delete && Number(one.id) === Number(id));
  // A file that is both new and deleted is never added. The create mark is cleared, so the app can
  // send the stored file back without adding it a second time.
  const added = sent
    .filter((one) => one.create && !one.delete)
    .map((one) => ({
      ...one,
      id: ++lastAttachmentId,
      url: one.url || one.base64Image,
      base64Image: null,
      create: false,
    }));
  // With 7 and 8 stored, a request that deletes 8 and brings one new file leaves 7 and the new
  // one. An empty request keeps both.
  return [...stored.filter((one) => !isDeleted(one)), ...added];
}

function questionsOf(task: TaskData): QuestionLog[] {
  return allQuestions(rootsOf(task));
}

function open(task: StoreTask | undefined, context: LoggedInContext): TaskData | null {
  return task ? taskReply(task, context) : null;
}

function taskOf(
  { nodeId, nodeDetailId }: TaskData,
  context: LoggedInContext,
): StoreTask | undefined {
  return findTask(context, nodeId, nodeDetailId);
}

/**
 * Takes the first match in the order of the records, which is the order of creation and not of the
 * due times.
 */
function findOpen(context: LoggedInContext, kindId: number): StoreTask | undefined {
  return tasksInReach(context).find(({ kind, state }) => kind.id === kindId && state === 'open');
}

/**
 * The second text is for releasing a task that has no owner.
 */
function takenBy({ owner }: StoreTask, { store }: LoggedInContext): string {
  return owner ? `${nameOf(owner, store)} works on this task.` : 'Nobody works on this task.';
}
