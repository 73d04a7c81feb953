import { inject, Injectable } from '@angular/core';
import { text } from '@app/common/text';
import type { Credential } from '@app/domain/session/credential';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { Pages } from '@app/providers/navigation/pages';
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
  private readonly taskOpener = inject(TaskOpener);
  private readonly taskSvc = inject(TaskService);

  async feedBack(shown: ShownTask): Promise<void> {
    const request = () => this.taskSvc.initFeedback(credentialOf(shown));
    await this.pages.loadAndOpen('task-message', request, (taskDetailData) => ({ taskDetailData }));
  }

  async reviewTask(shown: ShownTask): Promise<void> {
    const request = () => this.taskSvc.initTaskReview(credentialOf(shown));
    await this.pages.loadAndOpen('task-review', request, (taskDetailData) => ({ taskDetailData }));
  }

  /** With `isAll` every performance of the task goes to the new owner. */
  async initEscalate(shown: ShownTask, isAll: boolean): Promise<void> {
    const { nodeId: taskId, actorType } = shown.task;
    const request = () => this.taskSvc.initEscalate(credentialOf(shown));
    await this.pages.loadAndOpen('task-escalate', request, (taskDetailData) => ({
      taskDetailData,
      taskId,
      actorType,
      isAll,
    }));
  }

  /** Asks for what the user may not do alone; the type is one of `TaskRequestType`. */
  async initTaskRequest(shown: ShownTask, paramInt1: number, titleKey: string): Promise<void> {
    const title = text(titleKey);
    const credential = { ...credentialOf(shown), paramInt1 };
    const request = () => this.taskSvc.initTaskRequest(credential);
    await this.pages.loadAndOpen('task-request', request, (taskRequest) => ({
      taskRequest,
      title,
    }));
  }

  async gotoMisassignPage({ task: taskData }: ShownTask): Promise<void> {
    await this.pages.open('misassign', { taskData });
  }

  /** How a question was answered before. */
  async findHistory({ task, queryData }: ShownTask, { questionId }: QuestionLog): Promise<void> {
    const credential = { ...queryData, paramLong1: task.nodeDetailId, paramLong2: questionId };
    const request = () => this.taskSvc.findHistory(credential);
    await this.pages.loadAndOpen('task-history', request, (taskData) => ({ taskData }));
  }

  /** Each item of an audit has answers of its own: the task comes back with those of the chosen one. */
  async openAuditItems(shown: ShownTask): Promise<TaskData | undefined> {
    const { auditItems, nodeDetailId: nodeDetailsId } = shown.task;
    const id = await this.pages.open('audit-items', {
      auditItems: auditItems ?? [],
      nodeDetailsId,
    });
    if (id === undefined) return undefined;
    const credential = { ...credentialOf(shown), paramLong2: id, paramBool1: true };
    return this.taskOpener.find(() => this.taskSvc.findTask(credential));
  }
}

function credentialOf({ task, queryData }: ShownTask): Credential {
  return { ...queryData, paramLong1: task.nodeId, paramLong2: task.nodeDetailId };
}
