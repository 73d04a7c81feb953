/*
 * Supplies the runs that the journal is made of, along with their reviews. pastRuns invents a
 * history from ROUTINE, filling in a fresh question tree for each run, and runsInReach joins it
 * with the tasks completed since. The reviews start from the same stored past runs, so their ids
 * match; runs of the last two days begin without a review. Both sets are reached through
 * store.records.
 */
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { HOUR_MS, toZonedTime } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Store } from '../../store';
import { KINDS, type TaskKind } from '../tasks/kinds';
import { everyQuestion, questionTree } from '../tasks/questions';
import { type StoreTask, tasksInReach } from '../tasks/records';

/** A task that somebody has performed. It started at this local time of its store. */
export type Run = Pick<
  StoreTask,
  'nodeDetailId' | 'kind' | 'name' | 'store' | 'start' | 'completedBy' | 'onDemand' | 'task'
>;

export interface Review {
  by: string;
  at: Date;
  note: string;
}

/**
 * The ids count up in the order of creation: 12 days of 4 routines give 61001 to 61048. Reviews
 * are keyed by them, so they must not meet the ids of other tasks.
 */
const FIRST_PAST_ID = 61_001;
const DAYS_BACK = 12;
const TOO_WARM = 1;

/** What is done each day, by whom, and at which hour. */
const ROUTINE: readonly (readonly [TaskKind, string, number])[] = [
  [KINDS.cooler, 'maya.ortiz', 7],
  [KINDS.restroom, 'ana.ruiz', 11],
  [KINDS.drawer, 'tom.wagner', 21],
  [KINDS.cooler, 'noor.haddad', 8],
];

/** The runs from before the portal's start. */
function pastRuns(store: Store): Run[] {
  const runs: Run[] = [];
  for (let daysAgo = DAYS_BACK; daysAgo > 0; daysAgo--)
    for (const [kind, login, hour] of ROUTINE) {
      const person = store.person(login);
      // The tree has to be new for each run, because answer and addTemperatureFault write into its
      // questions. Sharing one would give all days the answers of the last.
      const rootQuestionLog = questionTree(kind.id * 1000, kind.questions());
      const questions = everyQuestion(rootQuestionLog);
      for (const question of questions) answer(question, kind, daysAgo);
      // This hits the runs of 10, 7, 4 and 1 days ago. It must follow the answers, which would
      // otherwise put the good values back over the fault.
      if (daysAgo % 3 === 1) addTemperatureFault(questions);
      runs.push({
        nodeDetailId: FIRST_PAST_ID + runs.length,
        kind,
        name: kind.name,
        store: person?.store ?? 0,
        start: new Date(store.day(-daysAgo).getTime() + hour * HOUR_MS),
        completedBy: person?.id,
        onDemand: kind === KINDS.restroom,
        task: { rootQuestionLog },
      });
    }
  return runs;
}

function answer(question: QuestionLog, kind: TaskKind, variation: number): void {
  if (question.optionList) Object.assign(question, { selectedValueInt: 0, compliance: true });
  // The reading varies between 36 and 39: 12 days ago gives 36, 11 days ago 39.
  if (question.hasTemperatureByTypeValue) question.temperature = 36 + (variation % 4);
  // A drawer gets an amount that changes by day, 484 for 12 days ago and 407 for yesterday. Other
  // inputs get plain text.
  if (question.formatType === Format.INPUT)
    question.logValue = kind === KINDS.drawer ? String(400 + 7 * variation) : 'Nothing.';
  if (question.formatType === Format.LONG_TEXT) question.logValue = 'Nothing to report.';
}

function addTemperatureFault(questions: QuestionLog[]): void {
  const reading = questions.find(({ hasTemperatureByTypeValue }) => hasTemperatureByTypeValue);
  // Kinds that measure no temperature stay without a fault.
  if (!reading) return;
  Object.assign(reading, {
    selectedValueInt: TOO_WARM,
    temperature: 44,
    compliance: false,
    logAddlInfo: 'The delivery blocked the door.',
    attachmentList: [{ url: 'cooler.jpg' }],
  });
}

/** The reviews, by the id of the run. */
export const reviews = (store: Store) =>
  new Map<number, Review>(
    store
      .records(pastRuns)
      .filter(({ start }) => start < store.day(-2))
      .map(({ nodeDetailId, start }) => [
        nodeDetailId,
        { by: 'Lindt, Grace', at: new Date(start.getTime() + 2 * HOUR_MS), note: 'Seen.' },
      ]),
  );

/** The past runs of the visitor's stores, and whatever has been completed there since, in the time of the store. */
export function runsInReach(context: LoggedInContext): Run[] {
  const { store, session } = context;
  const stores = store.storesOf(session.focus.org).map(({ id }) => id);
  const completed = tasksInReach(context).filter(({ state }) => state === 'completed');
  // The past runs are already in store time, while a task's start is converted here, once. After
  // this step the two can be compared, filtered and sorted together.
  return [
    ...store.records(pastRuns).filter((run) => stores.includes(run.store)),
    ...completed.map((task) => ({
      ...task,
      start: toZonedTime(store.org(task.store).timeZone, task.start),
    })),
  ];
}
