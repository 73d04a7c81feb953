import { inject, Injectable } from '@angular/core';
import { answersDigest } from '@app/domain/tasks/entered-answers';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import { type Standing, standingOf } from '@app/domain/tasks/replay';
import { isCompleted, type TaskData } from '@app/domain/tasks/task-data';
import { UiTool } from '@app/providers/ui/ui-tool';
import { KeptTask } from './offline-task-files';
import { isDraftOpen, withDecisionLock } from './task-locks';
import { TaskRepository } from './task-repository';

/** Offers answers that wait on the device when their task is opened again: the next save would replace them. */
@Injectable({ providedIn: 'root' })
export class WaitingAnswers {
  private readonly repository = inject(TaskRepository);
  private readonly uiTool = inject(UiTool);

  /**
   * Call it whenever a task from the portal is shown. Resolves with the copy to show in its place, if there is one
   * and the user wants it. Where that copy's `doneFlag` is set, its completion is still to be sent. "outdated" means that
   * the task has to be loaded again.
   */
  async checkOfflineTaskPopUp(
    task: TaskData,
    openedFrom?: OfflineTaskEntry | null,
  ): Promise<TaskData | 'outdated' | undefined> {
    const waiting = openedFrom ? undefined : await this.repository.findKept(task);
    const isOutdated = !waiting && !openedFrom && this.repository.isOutdated(task);
    // The answers of a downloaded copy are the portal's until the user adds some.
    if (!openedFrom || openedFrom.synced) this.repository.rememberPortalAnswers(task);
    if (isOutdated) return 'outdated';
    if (!waiting || (await isDraftOpen(waiting.entry))) return undefined;
    return withDecisionLock(waiting.entry.nodeDetailId, () => this.decide(task, waiting));
  }

  private async decide(task: TaskData, waiting: KeptTask): Promise<TaskData | undefined> {
    const kept = await this.repository.findKept(task);
    // The outbox was just sending it, and the portal's record is older than that.
    if (!kept) return { ...waiting.task, doneFlag: false };
    const standing = standingOf(kept.task, task, kept.entry);
    const choice =
      choiceWithoutQuestion(kept.task, task, standing) ?? (await this.ask(task, standing));
    if (choice === 'discard') await this.repository.drop(task);
    if (choice !== 'restore') return undefined;
    // Not completed at once: a user who replaces newer answers first sees what will be sent.
    return standing === 'overtaken' ? { ...kept.task, doneFlag: false } : kept.task;
  }

  private ask(task: TaskData, standing: Standing): Promise<'restore' | 'discard' | undefined> {
    const question = {
      title: 'task.taskQuestionList.unsavedOfflineTask',
      danger: 'discard',
    } as const;
    const discard = 'task.taskQuestionList.discardAnswers';
    if (isCompleted(task)) {
      const message = 'task.taskQuestionList.completedWithoutThem';
      return this.uiTool.ask({
        ...question,
        message,
        answers: { discard },
        cancel: 'common.close',
      });
    }
    const message =
      standing === 'overtaken'
        ? 'task.taskQuestionList.restoreOverNewer'
        : 'task.taskQuestionList.restoreLocalVersion';
    const answers = { restore: 'task.taskQuestionList.restoreAnswers', discard };
    return this.uiTool.ask({ ...question, message, answers, cancel: null, mustAnswer: true });
  }
}

/** Undefined where the user has to choose. */
function choiceWithoutQuestion(
  copy: TaskData,
  now: TaskData,
  standing: Standing,
): 'restore' | 'discard' | undefined {
  if (standing === 'arrived') return 'discard';
  // Apart from the answers, the copy can have raised or removed follow-ups.
  const isSafe = !copy.doneFlag && !isCompleted(now);
  return isSafe && answersDigest(copy) === answersDigest(now) ? 'restore' : undefined;
}
