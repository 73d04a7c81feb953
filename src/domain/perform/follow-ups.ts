import type { QuestionLog } from '@app/domain/tasks/question-log';
import { isCompleted, type TaskData } from '@app/domain/tasks/task-data';
import { isBegun, markAnswered } from './answer';
import { getTriggerId, triggersOf } from './answer-triggers';
import { allQuestions, questionsOnScreen, rootsOf } from './question-tree';
import { awaitsEvaluation, needsEvaluation } from './readings';
import { checkRequired } from './required';
import { takesAnswers } from './task-buttons';
import { markUncompleted, takeOutTasks, tasksWithin } from './triggered-tasks';

/** A task that the portal holds, and the triggered tasks that lead from it to another one inside it. */
export type TaskPath = readonly [TaskData, ...TaskData[]];

/** A question on the screen of the last task in `path`. */
export interface PlacedQuestion {
  question: QuestionLog;
  path: TaskPath;
}

/** An answer that raises a task at once. */
export interface Trigger extends PlacedQuestion {
  triggerId: number;
}

/** The questions that the last task of the path shows, and those that the tasks inside it show. */
export function placedQuestions(path: TaskPath): PlacedQuestion[] {
  return questionsOnScreen(path.at(-1)).flatMap((question) => [
    { question, path },
    ...tasksWithin(question).flatMap((child) => placedQuestions([...path, child])),
  ]);
}

export function triggerAt(place: PlacedQuestion): Trigger | undefined {
  const triggerId = getTriggerId(place.question);
  return triggerId ? { ...place, triggerId } : undefined;
}

export function keyOfTrigger(trigger: Trigger): string {
  return `${keyOfQuestion(trigger)} ${trigger.triggerId}`;
}

/** Names a question across reloads. A task inside another one has no id, and there can be several of its kind. */
export function keyOfQuestion({ question, path }: PlacedQuestion): string {
  const [held, ...inside] = path;
  const steps = inside.flatMap((child, index) => {
    const above = allQuestions(rootsOf(path[index]));
    const source = above.find(({ triggeredTaskList }) => triggeredTaskList?.includes(child));
    return [source?.questionId, source?.questionNo, child.triggerId];
  });
  return [held.nodeDetailId, ...steps, question.questionId, question.questionNo].join(' ');
}

export function isOpenable(task: TaskData): boolean {
  return !isCompleted(task) && takesAnswers(task);
}

/** A task without a trigger, raised by an earlier version of the app, counts as that of any trigger. */
function isRaisedBy({ triggerId }: TaskData, triggers: readonly number[]): boolean {
  return triggerId ? triggers.includes(Number(triggerId)) : triggers.length > 0;
}

/** The task that this trigger has raised before, if it still takes answers. */
export function raisedTask({ question, triggerId }: Trigger): TaskData | undefined {
  return question.triggeredTaskList?.find(
    (task) => isRaisedBy(task, [triggerId]) && isOpenable(task),
  );
}

/** Stores a new task in the question that has raised it. */
export function storeRaised({ question, path, triggerId }: Trigger, task: TaskData): void {
  task.triggerId = triggerId;
  (question.triggeredTaskList ??= []).push(task);
  markUncompleted(path[path.length - 1], task);
}

/** Whether nothing in the task itself keeps it from being completed. */
export function isFilledIn(task: TaskData): boolean {
  const isOpen = checkRequired(task.rootQuestionLog) || task.uncompletedTriggerTasks?.length;
  return !isOpen && !questionsOnScreen(task).some(needsEvaluation);
}

export function isBegunTask(task: TaskData): boolean {
  return allQuestions(rootsOf(task)).some(isBegun);
}

/** The tasks in this question that its answer no longer raises. */
export function outdatedTasks(question: QuestionLog): TaskData[] {
  // Not known yet.
  if (awaitsEvaluation(question)) return [];
  const triggers = triggersOf(question);
  return tasksWithin(question).filter((task) => !isRaisedBy(task, triggers));
}

/** Removes a reading, and the task that it has raised. */
export function takeBackReading(parent: TaskData, question: QuestionLog, child: TaskData): void {
  takeOutTasks(parent, [child]);
  const chosen = Number(question.selectedValueInt);
  const option = chosen ? question.optionList?.[chosen + 1] : undefined;
  if (option) option.disabled = true;
  question.temperature = question.selectedValueInt = question.compliance = null;
  question.isShowAddInfo = false;
  // The information explained the removed reading. It would no longer be visible, but still be sent.
  question.logAddlInfo = '';
  markAnswered(parent, question);
}
