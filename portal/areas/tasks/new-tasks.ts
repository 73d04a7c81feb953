/*
 * Starts tasks from a scanned code and builds those that a user writes in a form. A scan goes
 * through startFromCode and start, which look up the kind and the product and store a task owned
 * by the person who scanned. The form opens with enterStoreTask, can narrow its recipients by a
 * search, and ends in saveStoreTask, which stores one task for each chosen recipient. Stored tasks
 * land in the shared storeTasks records by way of addTask, while a preview goes into a list that
 * is thrown away.
 */
import type { TaskLiteOperations, TaskOperations } from '@app/domain/tasks/operations';
import type { Credential } from '@app/domain/session/credential';
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import type { StoreTaskData } from '@app/domain/tasks/store-task';
import type { TaskData } from '@app/domain/tasks/task-data';
import type { ResponseTemplates, TaskTemplate } from '@app/domain/tasks/templates';
import { dateTimeText, fromZonedTime, readDateText, toZonedTime } from '../../dates';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';
import type { Person, Product, Store } from '../../store';
import { KINDS, type TaskKind } from './kinds';
import { check, choice, question, typed } from './questions';
import { addTask, storeTasks } from './records';
import { taskReply } from './replies';

type NewTasks = Pick<
  TaskOperations,
  | 'findTemplatesByUpc'
  | 'saveAndPerformUpcTask'
  | 'saveAndPerformUpcFailedTask'
  | 'saveAndPerformBarcodeTask'
  | 'findResponseTemplateForUpc'
  | 'findResponseTemplateForDropdown'
  | 'enterStoreTask'
  | 'getSearchingItemsForUI15'
  | 'saveStoreTask'
  | 'previewFastTask'
>;

const UNKNOWN_CODE = 'No item has this code.';

/** The tasks that a scanned item offers, by its department: one, a choice of two, a light one or a failed one. */
const TEMPLATES: Partial<Record<number, TaskTemplate[]>> = {
  2: [
    { value: KINDS.price.id, description: KINDS.price.name },
    { value: KINDS.damage.id, description: KINDS.damage.name },
  ],
  3: [{ value: KINDS.recall.id, description: KINDS.recall.name }],
  4: [{ value: KINDS.damage.id, description: 'Failed' }],
  5: [{ value: KINDS.price.id, description: 'lite' }],
};

/** How a question of a store task can be answered. */
const ANSWERS: Record<string, (content: string) => QuestionLog> = {
  'Yes or no': check,
  // The order of these entries matters: enterStoreTask numbers the labels from 1 in key order, and
  // draftOf turns that number back into a position. Reordering them would change what an already
  // chosen number means.
  Text: (content) => typed(Format.LONG_TEXT, content, { critical: true }),
  Number: (content) => typed(Format.INPUT, content, { critical: true, inputvalidation: '3' }),
  Photo: (content) =>
    question(Format.INFORMATION, content, {
      attachmentType: 1,
      attachmentTypeRequired: 1,
      attachmentRequiredType: '0',
    }),
};

export const newTasks: Operations<NewTasks> = {
  // An unknown code ends as department 0, which has no entry, so the answer is an empty list and
  // not a refusal.
  findTemplatesByUpc: ({ paramString1 }, { store }) => ({
    message: '',
    templateList: TEMPLATES[productOf(store, paramString1)?.department ?? 0] ?? [],
  }),
  saveAndPerformUpcTask: startFromCode,
  saveAndPerformUpcFailedTask: startFromCode,
  /** The item number of a case label begins after its first application identifier. */
  saveAndPerformBarcodeTask: ({ paramString1 }, context) =>
    /^01\d{14}/.test(paramString1 ?? '')
      ? start(KINDS.damage, context, `Case ${paramString1?.slice(2, 16)}`)
      : refuse('This is no case label.'),

  // The scanned product decides which follow-up questions are offered, and its upc is copied into
  // each of them. paramLong2 is the question that they hang under.
  findResponseTemplateForUpc: ({ paramString1, paramLong2 }, { store }) => {
    const product = productOf(store, paramString1);
    if (!product) return refuse(UNKNOWN_CODE);
    const names = product.department === 5 ? ['Mark down', 'Throw away'] : ['Mark down'];
    const found = responses(names, paramLong2, { upc: product.upc });
    return { ...found, upc: product.upc, upcItem: product.name };
  },
  // The chosen option serves as the index: 0 gives two names, 1 gives one, and any number beyond
  // that gives an empty list.
  findResponseTemplateForDropdown: ({ paramLong1, paramLong2 }) => {
    // "None" brings no further question, and the first option offers two.
    const names = [['Burnt loaves', 'Burnt rolls'], ['Unsold goods']][Number(paramLong1)] ?? [];
    return { ...responses(names, paramLong2), ddsItem: names.join(', ') };
  },

  // Supplies the blank form. The start is the present moment in the time zone of the organisation
  // in focus, and the answer types get the values 1 to 4, which come back as responseTemplate.
  enterStoreTask: (_credential, { store, session }) => ({
    message: '',
    responseTemplateList: Object.keys(ANSWERS).map((label, index) => ({ value: index + 1, label })),
    employeeOptionList: [
      { value: 'all', label: 'Everybody' },
      { value: 'ta', label: 'Who is clocked in' },
    ],
    slectedEmployeeOption: 'all',
    startDate: dateTimeText(toZonedTime(session.focus.org.timeZone, new Date()), session.person),
    associateSelection: recipients(store, session.person),
    questionList: [],
    recipientList: [],
    dto: { searchingItems: [] },
  }),
  // Returns the form as it was sent, with only the message and the recipients replaced. An empty
  // search text is part of every name, so it keeps everybody.
  getSearchingItemsForUI15: (data, { store, session }) => {
    const wanted = data.credential?.paramString5?.toLowerCase() ?? '';
    // Odd ids count as clocked in, so with "ta" chosen person 7 stays and person 8 drops out.
    const isClockedIn = (id: number) => data.slectedEmployeeOption !== 'ta' || id % 2 === 1;
    const found = recipients(store, session.person).filter(
      ({ associateId, displayName }) =>
        displayName.toLowerCase().includes(wanted) && isClockedIn(associateId),
    );
    return { ...data, message: '', associateSelection: found };
  },
  // Both checks come before the first addTask, so a refused form leaves no task behind. Each
  // recipient gets a draft of their own, since a task has a single owner.
  saveStoreTask: (data, context) => {
    const chosen = data.associateSelection?.filter(({ selected }) => selected) ?? [];
    if (!data.subject?.trim()) return refuse('The task needs a name.');
    if (!chosen.length) return refuse('Choose at least one recipient.');
    for (const { associateId } of chosen) {
      addTask(context.store.records(storeTasks), draftOf(data, context, associateId));
    }
    return DONE;
  },
  // The empty array takes the place of the stored records, so the preview is shown in full without
  // being kept.
  previewFastTask: (data, context) =>
    taskReply(addTask([], draftOf(data, context, context.session.person.id)), context),
};

/**
 * The null must follow the spread, because taskReply has already filled buttonView with the usual
 * actions.
 */
export const lightTasks: Operations<TaskLiteOperations> = {
  /** A light task has no actions of its own. */
  saveAndPerformUpcTaskLite: (credential, context) => ({
    ...startFromCode(credential, context),
    buttonView: null,
  }),
};

/**
 * Needs both a known kind, whose id is in paramLong1, and a known product. If either is absent,
 * the same refusal is given.
 */
function startFromCode(
  { paramLong1, paramString1 }: Credential,
  context: LoggedInContext,
): TaskData {
  const kind = Object.values<TaskKind>(KINDS).find(({ id }) => id === Number(paramLong1));
  const product = productOf(context.store, paramString1);
  return kind && product
    ? start(kind, context, `${kind.name}: ${product.name}`)
    : refuse(UNKNOWN_CODE);
}

/**
 * Leaves start and due to the defaults of addTask, which are now and four hours from now. The
 * person's own store is used, not the organisation in focus, so somebody without a store is
 * refused.
 */
function start(kind: TaskKind, context: LoggedInContext, name: string): TaskData {
  const { id: owner, store } = context.session.person;
  if (!store) return refuse('Only stores have such tasks.');
  return taskReply(
    addTask(context.store.records(storeTasks), { kind, store, owner, name }),
    context,
  );
}

/**
 * Compares the whole code as text, so a leading zero or a space makes it a different code.
 */
function productOf({ company }: Store, code?: string | null): Product | undefined {
  return company.products.find(({ upc }) => upc === code);
}

/** A template brings the same question each time, under the same id. */
const RESPONSES = ['Mark down', 'Throw away', 'Burnt loaves', 'Burnt rolls', 'Unsold goods'];

/**
 * The question id follows the position in RESPONSES and not the position in this reply. "Unsold
 * goods" is at index 4 there and so gets 900005, even when it is the only template and its
 * responseTemplateId is 1. New names belong at the end of RESPONSES, or the existing ids would
 * shift.
 */
function responses(
  names: string[],
  parentQuestionId: unknown,
  more: QuestionLog = {},
): ResponseTemplates {
  const templates = names.map((name, index) =>
    choice(Format.DROPDOWN, name, ['Today', 'Tomorrow'], {
      questionId: 900_001 + RESPONSES.indexOf(name),
      parentQuestionId: Number(parentQuestionId),
      responseTemplateId: index + 1,
      responseTemplateName: name,
      ...more,
    }),
  );
  return { message: '', templates };
}

/**
 * Lists the people of the same store, the person included, with nobody selected yet.
 */
function recipients({ company }: Store, { store: home }: Person) {
  return company.people
    .filter(({ store }) => store === home)
    .map(({ id, name }) => ({ associateId: id, displayName: name, selected: false }));
}

/**
 * Wraps the form's text and questions in a kind made just for this task, so that addTask can treat
 * it like a built-in one. The sender's home store receives the task, whoever the owner is.
 */
function draftOf(data: StoreTaskData, { store, session }: LoggedInContext, owner: number) {
  const { person } = session;
  const answers = Object.values(ANSWERS);
  const kind: TaskKind = {
    id: 900,
    name: data.subject ?? '',
    description: data.easyDescription ?? '',
    department: person.department ?? 1,
    // The answer type counts from 1, so "2" picks index 1, which is Text. A missing or unknown
    // number falls back to the yes or no question.
    questions: () =>
      (data.questionList ?? []).map(({ questionText, responseTemplate }) =>
        (answers[Number(responseTemplate) - 1] ?? check)(questionText),
      ),
  };
  const { id: home, timeZone } = store.homeOrg(person);
  // Form times are written in the store's zone and have to be converted before they are stored. An
  // empty text gives the current moment.
  const moment = (text?: string | null) =>
    text ? fromZonedTime(timeZone, readTime(text, person)) : new Date();
  const start = moment(data.startDate);
  const due = moment(data.endDate);
  return { kind, store: home, owner, start, due };
}

function readTime(text: string, person: Person): Date {
  const date = readDateText(text, person);
  // Takes the first pair of numbers joined by a colon. The half of the day is optional, and
  // without it the hours are read on a 24-hour clock.
  const [, hours, minutes, half] = /(\d+):(\d+)(?: (AM|PM))?/i.exec(text) ?? [];
  const isAfternoon = half?.toUpperCase() === 'PM';
  // The remainder turns 12 into 0 before the afternoon is added: 12:15 AM becomes 0:15, 12:15 PM
  // becomes 12:15 and 5:30 PM becomes 17:30.
  const hour = half ? (Number(hours) % 12) + (isAfternoon ? 12 : 0) : Number(hours);
  date.setHours(hour, Number(minutes));
  return date;
}
