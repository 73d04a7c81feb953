import { isAlike } from '@app/common/records';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { allQuestions, rootsOf } from './question-tree';

/*
 * A triggered task that the portal has not created travels inside the question that raised it. Until it is completed,
 * the same object also stands in its parent's `uncompletedTriggerTasks`.
 */

/** Of a task that has a parent: whether it is saved only as a part of that. */
export function livesInParent({ nodeDetailId, launchedTask }: TaskData): boolean {
  return !nodeDetailId && !launchedTask;
}

/** All questions that a save of the task carries, those of its triggered tasks too. */
export function carriedQuestions(task: TaskData): QuestionLog[] {
  return allQuestions(rootsOf(task)).flatMap((question) => [
    question,
    ...(question.triggeredTaskList ?? []).flatMap(carriedQuestions),
  ]);
}

function markUncompleted(parent: TaskData, child: TaskData): void {
  const uncompleted = (parent.uncompletedTriggerTasks ??= []);
  if (!uncompleted.includes(child)) uncompleted.push(child);
}

/** `chain` leads from a task down to the one on the screen. Parents must not be completed without the others later. */
export function listTasksInMemory([parent, ...others]: readonly TaskData[]): void {
  const [child] = others;
  if (!parent || !child) return;
  if (livesInParent(child)) markUncompleted(parent, child);
  listTasksInMemory(others);
}

export function markCompleted(parent: TaskData, child: TaskData): void {
  parent.uncompletedTriggerTasks &&= parent.uncompletedTriggerTasks.filter((one) => one !== child);
}

/** Back from a triggered task: a reading that raised it is taken back; after any other answer it is still to be done. */
export function backOut(parent: TaskData, child: TaskData): void {
  const question = parent.triggerQuestion;
  const isListed = parent.uncompletedTriggerTasks?.includes(child);
  if (isListed || !question?.hasTemperatureByTypeValue) return markUncompleted(parent, child);

  question.triggeredTaskList?.pop();
  const chosen = Number(question.selectedValueInt);
  const option = chosen ? question.optionList?.[chosen + 1] : undefined;
  if (option) option.disabled = true;
  question.temperature = question.selectedValueInt = question.compliance = null;
  question.isShowAddInfo = false;
  // It explained the reading, and would go to the portal unseen.
  question.logAddlInfo = '';
}

/** The tasks that an answer of this question has raised and that travel inside it. */
export function tasksWithin({ triggeredTaskList }: QuestionLog): TaskData[] {
  return (triggeredTaskList ?? []).filter(livesInParent);
}

export function takeOutTasks(parent: TaskData, question: QuestionLog): void {
  for (const task of tasksWithin(question)) markCompleted(parent, task);
  question.triggeredTaskList = question.triggeredTaskList?.filter((task) => !livesInParent(task));
}

/** A round trip through JSON makes two objects of one, and answers given in the listed one would never be saved. */
export function relinkUncompleted(parent: TaskData): void {
  if (!parent.uncompletedTriggerTasks?.length) return;
  const carried = new Set(
    allQuestions(rootsOf(parent)).flatMap(({ triggeredTaskList }) => triggeredTaskList ?? []),
  );
  parent.uncompletedTriggerTasks = parent.uncompletedTriggerTasks.map((listed) => {
    if (listed.nodeDetailId || carried.delete(listed)) return listed;
    const namesakes = [...carried].filter(({ taskName }) => taskName === listed.taskName);
    const twin = namesakes.find((one) => isAlike(one, listed)) ?? namesakes.at(-1) ?? listed;
    carried.delete(twin);
    return twin;
  });
}
