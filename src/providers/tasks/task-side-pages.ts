import { inject, Injectable } from '@angular/core';
import { text } from '@app/common/text';
import type { Credential } from '@app/domain/session/credential';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { MonitorTaskService } from '@app/providers/monitor/monitor-task.service';
import { Pages } from '@app/providers/navigation/pages';
import { TaskService } from './task.service';

/** The task on the screen, with the credential by which it was found. */
export interface ShownTask {
  task: TaskData;
  queryData: Credential;
}

/** Opens the pages beside a task that is being performed. The portal prepares what they show. */
@Injectable({ providedIn: 'root' })
export class TaskSidePages {
  private readonly monitor = inject(MonitorTaskService);
  private readonly pages = inject(Pages);
  private readonly taskSvc = inject(TaskService);

  async feedBack(shown: ShownTask): Promise<void> {
    const request = () => this.taskSvc.initFeedback(credentialOf(shown));
    await this.pages.loadAndOpen('task-message', request, (taskDetailData) => ({ taskDetailData }));
  }

  async reviewTask(shown: ShownTask): Promise<void> {
    const request = () => this.taskSvc.initTaskReview(credentialOf(shown));
    await this.pages.loadAndOpen('task-review', request, (taskDetailData) => ({ taskDetailData }));
  }

  /** With `isAll` every performance of the task goes to the new owner. Resolves with whether it has one. */
  async initEscalate(shown: ShownTask, isAll: boolean): Promise<boolean> {
    const { nodeId: taskId, actorType } = shown.task;
    const request = () => this.taskSvc.initEscalate(credentialOf(shown));
    const answer = await this.pages.loadAndOpen('task-escalate', request, (taskDetailData) => ({
      taskDetailData,
      taskId,
      actorType,
      isAll,
    }));
    return !!answer;
  }

  /** Asks a supervisor for what the user may not do alone. `paramInt1` is one of `TaskRequestType`. */
  async initTaskRequest(shown: ShownTask, paramInt1: number, titleKey: string): Promise<void> {
    const title = text(titleKey);
    const credential = { ...credentialOf(shown), paramInt1 };
    const request = () => this.taskSvc.initTaskRequest(credential);
    await this.pages.loadAndOpen('task-request', request, (taskRequest) => ({
      taskRequest,
      title,
    }));
  }

  /** Resolves with whether the task was given back. */
  async gotoMisassignPage({ task: taskData }: ShownTask): Promise<boolean> {
    return !!(await this.pages.open('misassign', { taskData }));
  }

  /** Shows how a question was answered before. */
  async findHistory({ task, queryData }: ShownTask, { questionId }: QuestionLog): Promise<void> {
    const credential = { ...queryData, paramLong1: task.nodeDetailId, paramLong2: questionId };
    const request = () => this.taskSvc.findHistory(credential);
    await this.pages.loadAndOpen('task-history', request, (taskData) => ({ taskData }));
  }

  /** Resolves with whether the task has a new owner. */
  async reassign(shown: ShownTask): Promise<boolean> {
    const request = () =>
      this.monitor.clickReassignSow2MonitorTaskForOneTaskV2(credentialOf(shown));
    const page = 'monitor-task-store-reassign-selector';
    return !!(await this.pages.loadAndOpen(page, request, (taskData) => ({ taskData })));
  }

  /** Resolves with whether the task was abandoned. */
  async abandonWithCode(shown: ShownTask, all: boolean, title: string): Promise<boolean> {
    const credential = { ...credentialOf(shown), paramBool1: all };
    const request = () => this.taskSvc.findAbandonCodes(credential);
    const isAbandoned = await this.pages.loadAndOpen('task-abandon-code', request, (reply) => ({
      codes: reply.abandonCodeList ?? [],
      credential,
      taskName: shown.task.taskName ?? '',
      title,
    }));
    return !!isAbandoned;
  }
}

function credentialOf({ task, queryData }: ShownTask): Credential {
  return { ...queryData, paramLong1: task.nodeId, paramLong2: task.nodeDetailId };
}
