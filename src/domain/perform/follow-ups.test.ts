/*
 * Checks how answers are tied to the tasks they raise: which tasks an answer still supports, when
 * a task is filled in, where triggers are found and how a reading is withdrawn. Raised tasks hang
 * in the `triggeredTaskList` of their question and have questions of their own, so the search has
 * to descend through both.
 */
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import {
  isFilledIn,
  keyOfTrigger,
  outdatedTasks,
  placedQuestions,
  takeBackReading,
  triggerAt,
} from './follow-ups';
import { aChoice, aGroup, aProbeQuestion, aQuestion } from './questions.fixture';

/**
 * Options 0 and 1 raise trigger 7, option 2 raises trigger 9.
 */
const TABLE = { immediateTriggerIds: '0=7|1=7|2=9' };
const taskOf = (question: QuestionLog, more: TaskData = {}): TaskData => ({
  rootQuestionLog: aGroup([question]),
  ...more,
});

// Option 1 raises trigger 7, so the task of 9 is outdated. A task without a trigger passes for
// that of any trigger and goes when the answer raises none.
it.each<[string, QuestionLog, (number | undefined)[]]>([
  ['stay with another option of their trigger', aChoice(3, { selectedValueInt: 1 }), [9]],
  ['go with the answer', aChoice(3, { selectedValueInt: null }), [7, 9, undefined]],
  ['stay while one option of theirs is ticked', aChoice(4, { selectedValueArray: [2, 0] }), []],
  [
    'stay until a new number is evaluated',
    aChoice(2, { formulaList: '< 5|>= 5', numericAttachmentValue: '4' }),
    [],
  ],
])('tasks in a question %s', (_, question, outdated) => {
  const triggeredTaskList = [7, 9, undefined].map((triggerId) => ({ triggerId }));
  // The portal holds it, so it is not the app's to remove.
  const held = { triggerId: 5, nodeDetailId: 1 };
  Object.assign(question, TABLE, { triggeredTaskList: [held, ...triggeredTaskList] });
  expect(outdatedTasks(question).map(({ triggerId }) => triggerId)).toEqual(outdated);
});

it.each<[boolean, string, TaskData]>([
  [true, 'has its required answers', taskOf(aQuestion(6, { critical: true, logValue: 'a' }))],
  [false, 'lacks one', taskOf(aQuestion(6, { critical: true }))],
  [false, 'has a task to be done', taskOf(aQuestion(6), { uncompletedTriggerTasks: [{}] })],
  [
    false,
    'has a number whose result can raise a task',
    taskOf(aChoice(2, { ...TABLE, formulaList: '< 5|>= 5', numericAttachmentValue: '4' })),
  ],
])('is %s that a task is filled in which %s', (expected, _, task) => {
  expect(isFilledIn(task)).toBe(expected);
});

it('finds triggers in the cells of a grid and in the tasks inside, each under a name of its own', () => {
  const raising = (questionId: number, inside: TaskData[] = []) =>
    aChoice(3, { ...TABLE, questionId, selectedValueInt: 0, triggeredTaskList: inside });
  // A function, so that both parents get a task object of their own. `keyOfQuestion` finds the
  // parent by identity and would find a shared object under question 2 both times.
  const inside = () => ({ triggerId: 7, rootQuestionLog: aGroup([raising(5)]) });
  const task = {
    nodeDetailId: 1,
    rootQuestionLog: aGroup([raising(2, [inside()]), raising(3, [inside()])]),
    taskGrids: [aQuestion(2, { gridRowQuestionLogs: [raising(4)] })],
  };
  const triggers = placedQuestions([task]).flatMap((place) => triggerAt(place) ?? []);
  expect(triggers.map(({ question }) => question.questionId)).toEqual([2, 5, 3, 5, 4]);
  // Question 5 occurs twice with trigger 7. The ids of the questions above it, 2 and 3, keep the
  // keys apart.
  expect(new Set(triggers.map(keyOfTrigger)).size).toBe(5);
});

it.each([
  [0, 0],
  [1, 1],
])('takes back the reading that chose option %i', (selectedValueInt, disabled) => {
  const child = {};
  const reading = aProbeQuestion({
    selectedValueInt,
    temperature: 50,
    logAddlInfo: 'The door was open.',
    triggeredTaskList: [child],
  });
  // The same object is in both lists, and taking back the reading has to remove it from each.
  const parent = taskOf(reading, { uncompletedTriggerTasks: [child] });
  takeBackReading(parent, reading, child);
  expect(reading).toMatchObject({
    temperature: null,
    selectedValueInt: null,
    logAddlInfo: '',
    triggeredTaskList: [],
  });
  // Option 1 is `optionList[2]`, behind the placeholder, and ends up disabled.
  expect(reading.optionList?.filter((option) => option.disabled)).toHaveLength(disabled);
  expect(parent.uncompletedTriggerTasks).toEqual([]);
});
