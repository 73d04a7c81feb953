import { inject, Injectable } from '@angular/core';
import { CommonLabel } from '@app/common/common-label';
import { copyForSending } from '@app/domain/perform/attachment-identity';
import { carriedQuestions } from '@app/domain/perform/triggered-tasks';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { Portal } from '@app/providers/portal/portal';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AttachmentUploads } from './attachment-uploads';
import { OpenTask } from './open-task';
import { TaskChain } from './task-chain';

/** Asks the portal for the task that an answer raises at once, and shows it. */
@Injectable()
export class TaskTriggers {
  private readonly chain = inject(TaskChain);
  private readonly open = inject(OpenTask);
  private readonly portal = inject(Portal);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);
  private readonly uploads = inject(AttachmentUploads);

  async executeImmediateTrigger(question: QuestionLog, triggerId: number): Promise<void> {
    if (!UiTool.isWIFI) {
      this.open.triggeredOffline = true;
      return this.uiTool.showAlert(
        CommonLabel.WARN,
        'task.taskQuestionList.triggersWaitForNetwork',
      );
    }
    const task = this.open.task();
    if (!(await this.uploads.upload(carriedQuestions(task), this.open.credentialOf(task)))) {
      return this.uiTool.warn('task.taskQuestionList.attachmentUploadTimeout');
    }
    if (!this.open.isClosed) await this.runImmediateTrigger(question, triggerId);
  }

  private async runImmediateTrigger(question: QuestionLog, triggerId: number): Promise<void> {
    const { open } = this;
    const task = Object.assign(open.task(), { triggerId, triggerQuestionId: question.questionId });
    if ('triggerQuestion' in task) task.triggerQuestion = question;
    open.recordTaskEvent(
      'Triggering Task',
      `Trigger task by question ${question.questionId}:${question.questionContent}`,
    );
    const request = {
      ...copyForSending(task),
      doneFlag: false,
      credential: open.credentialOf(task),
    };
    const { reply } = await this.portal.call(() => this.taskSvc.triggerTask(request));
    if (!reply || open.isClosed || task !== open.task()) return;
    if (!reply.buttonView) return this.uiTool.showError(CommonLabel.UNKNOWN_ERROR);

    if (reply.nodeDetailId || !question.triggeredTaskList || task.launchTask)
      return this.chain.openTriggered(reply);
    question.triggeredTaskList.push(reply);
    this.chain.openInMemory(reply);
  }
}
