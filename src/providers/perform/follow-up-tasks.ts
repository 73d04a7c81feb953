/*
 * Gathers the follow-up tasks of a question, opens one of them, and takes them out again when
 * answers change. A task that lives in its parent is shown from memory, while any other is fetched
 * anew before it is opened. Asking the user and removing are separate steps: `drop` itself asks
 * nothing, so `mayDrop` has to be consulted before it.
 */
import { inject, Injectable } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { isBegunTask, isOpenable, keyOfQuestion } from '@app/domain/perform/follow-ups';
import { livesInParent, takeOutTasks } from '@app/domain/perform/triggered-tasks';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { Portal } from '@app/providers/portal/portal';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { OpenTask } from './open-task';
import type { FollowUps } from './question-host';
import { RaisedTasks } from './raised-tasks';
import { redrawAll } from './redraw';
import { TaskChain } from './task-chain';

/** The tasks that the answers of the shown task have raised. */
@Injectable()
export class FollowUpTasks implements FollowUps {
  private readonly chain = inject(TaskChain);
  private readonly open = inject(OpenTask);
  private readonly portal = inject(Portal);
  private readonly raised = inject(RaisedTasks);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);

  of(question: QuestionLog): TaskData[] {
    const stored = question.triggeredTaskList ?? [];
    const made = this.raised.madeFor(keyOfQuestion({ question, path: this.open.path() }));
    // Where both lists hold the same node detail id, the stored record wins: stored 7 and made 7,
    // 8 give 7, 8.
    const others = made.filter(
      ({ nodeDetailId }) => !stored.some((task) => isSameValue(task.nodeDetailId, nodeDetailId)),
    );
    return [...stored, ...others].filter(isOpenable);
  }

  async reopen(task: TaskData): Promise<void> {
    // Compares with false, since undefined means that an error has already been shown.
    if ((await this.tryToOpen(task)) === false) this.uiTool.warn('monitorTask.nothingOpen');
  }

  /** Opens the task if it still takes answers. Undefined where the portal cannot be reached, as the user was told. */
  async tryToOpen(task: TaskData): Promise<boolean | undefined> {
    if (livesInParent(task)) {
      this.open.showInside(task);
      return true;
    }
    const request = () => this.taskSvc.findTask(this.open.credentialOf(task));
    const { ok, reply, error } = await this.portal.call(request, { silent: true });
    // An error that is a string passes on to the next check, where a missing reply counts as a
    // task that can't be opened.
    if (!ok && typeof error !== 'string') {
      this.uiTool.showError(error);
      return undefined;
    }
    if (!reply?.buttonView || !isOpenable(reply)) {
      await this.raised.forget(task);
      return false;
    }
    // Opens the fetched record, as the listed one may be out of date.
    await this.chain.openHeld(reply);
    return true;
  }

  async mayDrop(tasks: readonly TaskData[]): Promise<boolean> {
    // Only the first begun task is named in the question; without one, the answer is yes at once.
    const begun = tasks.find(isBegunTask);
    const params = { taskName: begun?.taskName ?? '' };
    return (
      !begun || this.uiTool.confirm('task.taskQuestionList.dropFollowUp', { params, danger: true })
    );
  }

  drop(tasks: readonly TaskData[]): void {
    if (!tasks.length) return;
    // Starts at the task that a save goes to: if C is shown inside B, the path is B, C and the
    // search begins at B.
    takeOutTasks(this.open.path()[0], tasks);
    redrawAll();
  }
}
