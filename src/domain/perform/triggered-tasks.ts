import { isAlike } from '@app/common/records';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { allQuestions, rootsOf } from './question-tree';

/*
 * A triggered task that the portal has not created yet is stored in the question that triggered it. Until it is
 * completed, the same object is also in its parent's `uncompletedTriggerTasks`.
 */

/** Whether a triggered task is saved only as a part of its parent. */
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

/**
 * Marks the triggered tasks in `chain` as uncompleted, so that their parents can't be completed before them. `chain`
 * leads from a task down to the one on the screen.
 */
export function listTasksInMemory([parent, ...others]: readonly TaskData[]): void {
  const [child] = others;
  if (!parent || !child) return;
  if (livesInParent(child)) markUncompleted(parent, child);
  listTasksInMemory(others);
}

export function markCompleted(parent: TaskData, child: TaskData): void {
  parent.uncompletedTriggerTasks &&= parent.uncompletedTriggerTasks.filter((one) => one !== child);
}

/**
 * Leaves a triggered task without completing it. If a reading triggered it, the reading is removed; otherwise the task
 * remains to be done.
 */
export function leaveUncompleted(parent: TaskData, child: TaskData): void {
  const question = parent.triggerQuestion;
  const isListed = parent.uncompletedTriggerTasks?.includes(child);
  if (isListed || !question?.hasTemperatureByTypeValue) return markUncompleted(parent, child);

  question.triggeredTaskList?.pop();
  const chosen = Number(question.selectedValueInt);
  const option = chosen ? question.optionList?.[chosen + 1] : undefined;
  if (option) option.disabled = true;
  question.temperature = question.selectedValueInt = question.compliance = null;
  question.isShowAddInfo = false;
  // The information explained the removed reading. It would no longer be visible, but still be sent.
  question.logAddlInfo = '';
}

/** The triggered tasks that are stored in this question. */
export function tasksWithin({ triggeredTaskList }: QuestionLog): TaskData[] {
  return (triggeredTaskList ?? []).filter(livesInParent);
}

export function takeOutTasks(parent: TaskData, question: QuestionLog): void {
  for (const task of tasksWithin(question)) markCompleted(parent, task);
  question.triggeredTaskList = question.triggeredTaskList?.filter((task) => !livesInParent(task));
}

/**
 * Makes both lists refer to the same objects again. After JSON parsing they are separate copies, and answers in one of
 * them would never be saved.
 */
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
