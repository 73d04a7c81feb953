import { inject, Injectable } from '@angular/core';
import { CommonLabel } from '@app/common/common-label';
import { plainText } from '@app/common/plain-text';
import { onNetworkChange } from '@app/device/network';
import { getTriggerId } from '@app/domain/perform/answer-triggers';
import { isBegun } from '@app/domain/perform/answer';
import { allQuestions, rootsOf, shownQuestions } from '@app/domain/perform/question-tree';
import { takesAnswers } from '@app/domain/perform/task-buttons';
import { carriedQuestions, takeOutTasks, tasksWithin } from '@app/domain/perform/triggered-tasks';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { isCompleted, isUsableTask, type TaskData } from '@app/domain/tasks/task-data';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { Portal } from '@app/providers/portal/portal';
import { newSendingId } from '@app/providers/portal/sending-ids';
import { TaskRepository } from '@app/providers/tasks/task-repository';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AttachmentUploads } from './attachment-uploads';
import { OpenTask } from './open-task';
import { RaisedTasks } from './raised-tasks';
import { TaskChain } from './task-chain';

/** An answer that raises a task at once. */
interface Trigger {
  question: QuestionLog;
  triggerId: number;
}

/** What became of a trigger. One that waits is asked for again, at the latest before the task is completed. */
type Outcome = 'opened' | 'none' | 'refused' | 'waits';

/** Asks the portal for the tasks that answers raise at once, and shows them. */
@Injectable()
export class TaskTriggers {
  private readonly chain = inject(TaskChain);
  private readonly open = inject(OpenTask);
  private readonly portal = inject(Portal);
  private readonly raised = inject(RaisedTasks);
  private readonly repository = inject(TaskRepository);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);
  private readonly uploads = inject(AttachmentUploads);

  constructor() {
    whileShown(() =>
      onNetworkChange((isConnected) => {
        if (isConnected) void this.offerWaiting();
      }),
    );
  }

  async execute(trigger: Trigger): Promise<Outcome> {
    const key = this.keyOf(trigger);
    const known = await this.raised.find(key);
    const earlier = known?.nodeDetailId && (await this.openAgain(known));
    if (earlier) return earlier;

    const sendingId = known?.sendingId ?? newSendingId();
    await this.raised.update(key, { sendingId });
    if (!UiTool.isWIFI) {
      await this.uiTool.showAlert(CommonLabel.WARN, 'task.taskQuestionList.triggersWaitForNetwork');
      return 'waits';
    }
    const task = this.open.task();
    if (!(await this.uploads.upload(carriedQuestions(task), this.open.credentialOf(task)))) {
      this.uiTool.warn('task.taskQuestionList.attachmentUploadTimeout');
      return 'waits';
    }
    return this.open.isClosed ? 'waits' : this.request(trigger, sendingId, !!known?.sendingId);
  }

  /** The same answer was tapped again: repeats its request if the portal has not answered it. */
  async retry(trigger: Trigger): Promise<void> {
    if ((await this.raised.find(this.keyOf(trigger)))?.sendingId) await this.execute(trigger);
  }

  /** Raises the tasks that still wait to be raised. False if one of them keeps the task from being completed now. */
  async executeWaiting(): Promise<boolean> {
    const waiting = await this.findWaiting();
    if (waiting.length && !UiTool.isWIFI) {
      this.uiTool.warn('task.taskQuestionList.triggerNeedsNetwork');
      return false;
    }
    for (const trigger of waiting) if ((await this.execute(trigger)) !== 'none') return false;
    return true;
  }

  /** Asks before it opens a task that could not be raised earlier, since the user is working on another one. */
  async offerWaiting(): Promise<void> {
    const [first] = this.open.isUnfinished() ? await this.findWaiting() : [];
    if (!first || !UiTool.isWIFI) return;
    const task = this.open.task();
    await this.open.whenPaused();
    if (task !== this.open.task() || this.open.isClosed || this.uiTool.hasOpenOverlay()) return;
    const isWanted = await this.uiTool.confirm('task.taskQuestionList.openFollowUp', {
      params: { question: plainText(first.question.questionContent) },
      no: 'task.taskQuestionList.later',
    });
    if (isWanted && task === this.open.task()) await this.execute(first);
  }

  /** Takes out the tasks that exist only inside this question. False when the user keeps their answers. */
  async drop(question: QuestionLog): Promise<boolean> {
    const tasks = tasksWithin(question);
    const begun = tasks.find((task) => allQuestions(rootsOf(task)).some(isBegun));
    const params = { taskName: begun?.taskName ?? '' };
    const mayDrop =
      !begun ||
      (await this.uiTool.confirm('task.taskQuestionList.dropFollowUp', { params, danger: true }));
    if (mayDrop && tasks.length) takeOutTasks(this.open.task(), question);
    return mayDrop;
  }

  /** Opens the task that this answer has raised before. Undefined where that task takes no more answers. */
  private async openAgain(known: TaskData): Promise<Outcome | undefined> {
    const request = () => this.taskSvc.findTask(this.open.credentialOf(known));
    const { ok, reply, error } = await this.portal.call(request, { silent: true });
    if (!ok && typeof error !== 'string') {
      this.uiTool.showError(error);
      return 'waits';
    }
    if (!isUsableTask(reply) || isCompleted(reply) || !takesAnswers(reply)) return undefined;
    await this.chain.openHeld(reply);
    return 'opened';
  }

  private async request(
    { question, triggerId }: Trigger,
    sendingId: string,
    isRepeated: boolean,
  ): Promise<Outcome> {
    const { open } = this;
    const key = this.keyOf({ question, triggerId });
    const task = Object.assign(open.task(), { triggerId, triggerQuestionId: question.questionId });
    if ('triggerQuestion' in task) task.triggerQuestion = question;
    open.recordTaskEvent(
      'Triggering Task',
      `Trigger task by question ${question.questionId}:${question.questionContent}`,
    );
    const request = open.recordOf(task);
    this.repository.rememberSentAnswers(request);
    const { ok, reply, error } = await this.portal.call(() =>
      this.taskSvc.triggerTask(request, { sendingId }),
    );
    const isRefused = typeof error === 'string';
    if (!ok && !isRefused) return 'waits';
    if (!reply?.buttonView) {
      if (reply) this.uiTool.showError(CommonLabel.UNKNOWN_ERROR);
      await this.raised.update(key);
      return isRefused || reply ? 'refused' : 'none';
    }

    const isGone = open.isClosed || task !== open.task();
    const { nodeId, nodeDetailId } = reply;
    if (nodeDetailId) await this.raised.update(key, { nodeId, nodeDetailId });
    else if (!isGone) await this.raised.update(key);
    if (isGone) return 'waits';
    if (nodeDetailId || !question.triggeredTaskList || task.launchTask) {
      // The portal answers a repeated request as it did the first one, without a look at the answers.
      if (!isRepeated) this.markSaved(task, request);
      await this.chain.openTriggered(reply);
    } else {
      question.triggeredTaskList.push(reply);
      this.chain.openInMemory(reply);
    }
    return 'opened';
  }

  /** A trigger request carries the answers of the task, so they are saved with it. */
  private markSaved(task: TaskData, request: TaskData): void {
    this.open.markSaved(task);
    this.repository.rememberPortalAnswers(request);
  }

  private async findWaiting(): Promise<Trigger[]> {
    const triggers = shownQuestions(this.open.task().rootQuestionLog).flatMap((question) => {
      const triggerId = getTriggerId(question);
      return triggerId ? [{ question, triggerId }] : [];
    });
    const known = await Promise.all(triggers.map((one) => this.raised.find(this.keyOf(one))));
    return triggers.filter((_, index) => known[index]?.sendingId);
  }

  /** Named after the nearest task that the portal holds, because a task in memory has no id. */
  private keyOf({ question, triggerId }: Trigger): string {
    const task = this.open.heldTasks().at(-1);
    return [task?.nodeDetailId, question.questionId, question.questionNo, triggerId].join(' ');
  }
}
