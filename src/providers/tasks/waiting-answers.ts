import { inject, Injectable } from '@angular/core';
import { answersDigest } from '@app/domain/tasks/entered-answers';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import { type Standing, standingOf } from '@app/domain/tasks/replay';
import { isCompleted, type TaskData } from '@app/domain/tasks/task-data';
import { UiTool } from '@app/providers/ui/ui-tool';
import { KeptTask } from './offline-task-files';
import { isDraftOpen, withDecisionLock, withDecisionLockIfFree } from './task-locks';
import { TaskRepository } from './task-repository';

export interface FoundAnswers {
  /** To be shown in place of the portal's record. Where `doneFlag` is set, its completion is still to be sent. */
  copy: TaskData;
  /** The outbox is sending the copy, or has just done so: the user has nothing to decide. */
  isBeingSent?: boolean;
}

/** Offers answers that wait on the device when their task is opened again: the next save would replace them. */
@Injectable({ providedIn: 'root' })
export class WaitingAnswers {
  private readonly repository = inject(TaskRepository);
  private readonly uiTool = inject(UiTool);

  /**
   * Call it whenever a task from the portal is shown. It blocks the screen until it has found the answers that wait, or
   * the user has decided about them, or `closing` tells that the page is left. Resolves with nothing where the portal's
   * record stays; "outdated" means that the task has to be loaded again.
   */
  async checkOfflineTaskPopUp(
    task: TaskData,
    closing: AbortSignal,
    openedFrom?: OfflineTaskEntry,
  ): Promise<FoundAnswers | 'outdated' | undefined> {
    if (openedFrom) {
      // The answers of a downloaded copy are the portal's until the user adds some.
      if (openedFrom.synced) this.repository.rememberPortalAnswers(task);
      return undefined;
    }
    const loading = this.uiTool.showLoading(undefined, Infinity);
    const unblock = () => this.uiTool.hideLoadingOf(loading);
    closing.addEventListener('abort', unblock);
    try {
      const waiting = await this.repository.findKept(task);
      const isOutdated = !waiting && this.repository.isOutdated(task);
      this.repository.rememberPortalAnswers(task);
      if (isOutdated) return 'outdated';
      if (!waiting || (await isDraftOpen(waiting.entry))) return undefined;

      const { nodeDetailId } = waiting.entry;
      const decide = () => this.decide(task, waiting, closing, unblock);
      const isOvertaken = standingOf(waiting.task, task, waiting.entry) === 'overtaken';
      const decision = isOvertaken
        ? await withDecisionLock(nodeDetailId, decide)
        : await withDecisionLockIfFree(nodeDetailId, decide);
      return decision ? decision.found : { copy: waiting.task, isBeingSent: true };
    } finally {
      unblock();
    }
  }

  private async decide(
    task: TaskData,
    waiting: KeptTask,
    closing: AbortSignal,
    unblock: () => void,
  ): Promise<{ found?: FoundAnswers }> {
    const kept = await this.repository.findKept(task);
    if (!kept) return { found: { copy: waiting.task, isBeingSent: true } };
    const standing = standingOf(kept.task, task, kept.entry);
    let choice = choiceWithoutQuestion(kept.task, task, standing);
    if (!choice) {
      if (closing.aborted) return {};
      unblock();
      choice = await this.ask(task, standing, closing);
    }
    if (choice === 'discard') await this.repository.drop(task);
    if (choice !== 'restore') return {};
    // Not completed at once: a user who replaces newer answers first sees what will be sent.
    const isReviewed = standing === 'overtaken';
    return { found: { copy: isReviewed ? { ...kept.task, doneFlag: false } : kept.task } };
  }

  private ask(
    task: TaskData,
    standing: Standing,
    signal: AbortSignal,
  ): Promise<'restore' | 'discard' | undefined> {
    const question = {
      title: 'task.taskQuestionList.unsavedOfflineTask',
      danger: 'discard',
      signal,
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
