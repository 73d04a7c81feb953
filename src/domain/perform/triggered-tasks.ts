import { isAlike } from '@app/common/records';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { allQuestions, rootsOf } from './question-tree';

/*
 * A triggered task that the portal has not created yet is stored in the question that triggered it. Until it is done,
 * the same object is also in its parent's `uncompletedTriggerTasks`. When it is done is decided in `follow-ups.ts`.
 */

/** Whether a triggered task is saved only as a part of its parent. */
export function livesInParent({ nodeDetailId, launchedTask }: TaskData): boolean {
  return !nodeDetailId && !launchedTask;
}

/** The triggered tasks that are stored in this question. */
export function tasksWithin({ triggeredTaskList }: QuestionLog): TaskData[] {
  return (triggeredTaskList ?? []).filter(livesInParent);
}

/** All questions that a save of the task carries, those of its triggered tasks too. */
export function carriedQuestions(task: TaskData): QuestionLog[] {
  return allQuestions(rootsOf(task)).flatMap((question) => [
    question,
    ...(question.triggeredTaskList ?? []).flatMap(carriedQuestions),
  ]);
}

export function markUncompleted(parent: TaskData, child: TaskData): void {
  const uncompleted = (parent.uncompletedTriggerTasks ??= []);
  if (!uncompleted.includes(child)) uncompleted.push(child);
}

export function markCompleted(parent: TaskData, child: TaskData): void {
  parent.uncompletedTriggerTasks &&= parent.uncompletedTriggerTasks.filter((one) => one !== child);
}

/** Removes tasks from this one and from those inside it. */
export function takeOutTasks(parent: TaskData, tasks: readonly TaskData[]): void {
  for (const task of tasks) markCompleted(parent, task);
  for (const question of allQuestions(rootsOf(parent))) {
    question.triggeredTaskList &&= question.triggeredTaskList.filter((one) => !tasks.includes(one));
    for (const task of question.triggeredTaskList ?? []) takeOutTasks(task, tasks);
  }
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
