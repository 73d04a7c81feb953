import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { Credential } from '@app/domain/session/credential';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { TaskOpener } from './task-opener';
import { TaskService } from './task.service';

/** The task on the screen, with the credential by which it was found. */
export interface ShownTask {
  task: TaskData;
  queryData: Credential;
}

/** Opens the pages beside a task that is being performed. The portal prepares what they show. */
@Injectable({ providedIn: 'root' })
export class TaskSidePages {
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly taskOpener = inject(TaskOpener);
  private readonly taskSvc = inject(TaskService);
  private readonly translate = inject(TranslateService);

  feedBack(shown: ShownTask): Promise<void> {
    const request = () => this.taskSvc.initFeedback(credentialOf(shown));
    return this.open('task-message', request, (taskDetailData) => ({ taskDetailData }));
  }

  reviewTask(shown: ShownTask): Promise<void> {
    const request = () => this.taskSvc.initTaskReview(credentialOf(shown));
    return this.open('task-review', request, (taskDetailData) => ({ taskDetailData }));
  }

  /** With `isAll` every performance of the task goes to the new owner. */
  initEscalate(shown: ShownTask, isAll: boolean): Promise<void> {
    const { nodeId: taskId, actorType } = shown.task;
    const request = () => this.taskSvc.initEscalate(credentialOf(shown));
    return this.open('task-escalate', request, (taskDetailData) => ({
      ...{ taskDetailData, taskId, actorType, isAll },
    }));
  }

  /** Asks for what the user may not do alone; the type is one of `TaskRequestType`. */
  initTaskRequest(shown: ShownTask, paramInt1: number, titleKey: string): Promise<void> {
    const title = this.translate.instant(titleKey) as string;
    const credential = { ...credentialOf(shown), paramInt1 };
    const request = () => this.taskSvc.initTaskRequest(credential);
    return this.open('task-request', request, (taskRequest) => ({ taskRequest, title }));
  }

  async gotoMisassignPage({ task: taskData }: ShownTask): Promise<void> {
    await this.pages.open('misassign', { taskData });
  }

  /** How a question was answered before. */
  findHistory({ task, queryData }: ShownTask, { questionId }: QuestionLog): Promise<void> {
    const credential = { ...queryData, paramLong1: task.nodeDetailId, paramLong2: questionId };
    const request = () => this.taskSvc.findHistory(credential);
    return this.open('task-history', request, (taskData) => ({ taskData }));
  }

  /** Each item of an audit has answers of its own: the task comes back with those of the chosen one. */
  async openAuditItems(shown: ShownTask, change: (task: TaskData) => void): Promise<void> {
    const { auditItems, nodeDetailId: nodeDetailsId } = shown.task;
    const findTask = async (paramLong2: number) => {
      const credential = { ...credentialOf(shown), paramLong2, paramBool1: true };
      const task = await this.taskOpener.find(() => this.taskSvc.findTask(credential));
      if (task) change(task);
    };
    await this.pages.open(
      'audit-items',
      { auditItems, nodeDetailsId },
      { callbackFromAudit: (id: number) => void findTask(id) },
    );
  }

  private async open<Reply>(
    page: string,
    request: () => Promise<Reply>,
    parameters: (reply: Reply) => object,
  ): Promise<void> {
    const answer = await this.portal.call(request);
    if (answer.ok) await this.pages.open(page, parameters(answer.reply));
  }
}

function credentialOf({ task, queryData }: ShownTask): Credential {
  return { ...queryData, paramLong1: task.nodeId, paramLong2: task.nodeDetailId };
}
