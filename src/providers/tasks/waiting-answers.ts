import { inject, Injectable } from '@angular/core';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import type { TaskData } from '@app/domain/tasks/task-data';
import { UiTool } from '@app/providers/ui/ui-tool';
import { TaskSaving } from './task-saving';

/** Offers answers that wait on the device when their task is opened again: the next save would replace them. */
@Injectable({ providedIn: 'root' })
export class WaitingAnswers {
  private readonly saving = inject(TaskSaving);
  private readonly uiTool = inject(UiTool);

  /**
   * Call it whenever a task from the portal is shown. Resolves with the copy to show in its place, if there is one
   * and the user wants it. Where that copy's `doneFlag` is set, its completion is still to be sent.
   */
  async checkOfflineTaskPopUp(
    task: TaskData,
    openedFrom?: OfflineTaskEntry | null,
  ): Promise<TaskData | undefined> {
    const copy = openedFrom ? undefined : await this.saving.findWaiting(task);
    if (!copy || !(await this.initOfflineTaskConfirm())) return undefined;
    // A replay may have sent the copy while the question was open.
    return (await this.saving.findWaiting(task)) ?? { ...copy, doneFlag: false };
  }

  private async initOfflineTaskConfirm(): Promise<boolean> {
    const answer = await this.uiTool.ask({
      title: 'task.taskQuestionList.unsavedOfflineTask',
      message: 'task.taskQuestionList.restoreLocalVersion',
      answers: { restore: 'common.yes' },
      mustAnswer: true,
    });
    return answer === 'restore';
  }
}
