import { inject, Injectable } from '@angular/core';
import { CommonLabel } from '@app/common/common-label';
import { plainText } from '@app/common/plain-text';
import { onNetworkChange } from '@app/device/network';
import {
  keyOfTrigger,
  placedQuestions,
  raisedTask,
  type Trigger,
  triggerAt,
} from '@app/domain/perform/follow-ups';
import { carriedQuestions } from '@app/domain/perform/triggered-tasks';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { type CallOptions, Portal } from '@app/providers/portal/portal';
import { newSendingId } from '@app/providers/portal/sending-ids';
import { StoredTaskSender } from '@app/providers/tasks/stored-task-sender';
import { TaskRepository } from '@app/providers/tasks/task-repository';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AttachmentUploads } from './attachment-uploads';
import { FollowUpTasks } from './follow-up-tasks';
import { OpenTask } from './open-task';
import { RaisedTasks } from './raised-tasks';
import { TaskChain } from './task-chain';
import { TypedNumbers } from './typed-numbers';

/** What became of a trigger. One that waits is asked for again, at the latest before the task is completed. */
type Outcome = 'opened' | 'none' | 'refused' | 'waits';

/** Asks the portal for the tasks that answers raise at once, and shows them. */
@Injectable()
export class TaskTriggers {
  private readonly chain = inject(TaskChain);
  private readonly followUps = inject(FollowUpTasks);
  private readonly numbers = inject(TypedNumbers);
  private readonly open = inject(OpenTask);
  private readonly portal = inject(Portal);
  private readonly raised = inject(RaisedTasks);
  private readonly repository = inject(TaskRepository);
  private readonly sender = inject(StoredTaskSender);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);
  private readonly uploads = inject(AttachmentUploads);
  /** After "Later", until the network is gone: phones report it at each return to the app, even from the camera. */
  private isPutOff = false;

  constructor() {
    whileShown(() => onNetworkChange(() => void this.offerWaiting()));
  }

  /** Raises the task of this answer, or opens the one that it has raised before. */
  async execute(question: QuestionLog, triggerId: number, options?: CallOptions): Promise<Outcome> {
    const trigger = { question, triggerId, path: this.open.path() };
    const key = keyOfTrigger(trigger);
    const known = await this.raised.find(key);
    const earlier = raisedTask(trigger) ?? (known?.nodeDetailId ? known : undefined);
    const isOpened = earlier && (await this.followUps.tryToOpen(earlier));
    if (earlier && isOpened !== false) return isOpened ? 'opened' : 'waits';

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
    if (this.open.isClosed) return 'waits';
    return this.request(trigger, sendingId, !!known?.sendingId, options);
  }

  /** The same answer was tapped again: repeats its request if the portal has not answered it. */
  async retry(question: QuestionLog, triggerId: number): Promise<void> {
    const key = keyOfTrigger({ question, triggerId, path: this.open.path() });
    if ((await this.raised.find(key))?.sendingId) await this.execute(question, triggerId);
  }

  /** Whether an answer of the shown task still waits for its task. */
  async isWaiting(): Promise<boolean> {
    return (await this.findOwnWaiting()).length > 0;
  }

  /**
   * Raises the tasks that still wait to be raised. False if one of them keeps the task from being completed now. With
   * `silent`, the caller tells that no answer came.
   */
  async executeWaiting(options?: CallOptions): Promise<boolean> {
    const waiting = await this.findOwnWaiting();
    if (waiting.length && !UiTool.isWIFI) {
      this.uiTool.warn('task.taskQuestionList.triggerNeedsNetwork');
      return false;
    }
    for (const { question, triggerId } of waiting)
      if ((await this.execute(question, triggerId, options)) !== 'none') return false;
    return true;
  }

  /** Asks before it opens a task that could not be raised earlier, since the user is working on another one. */
  async offerWaiting(): Promise<void> {
    if (!UiTool.isWIFI) this.isPutOff = false;
    if (!UiTool.isWIFI || !this.open.isUnfinished()) return;
    await this.numbers.evaluateInBackground();
    const [first] = await this.findWaiting();
    if (!first || this.isPutOff) return;
    const task = this.open.task();
    await this.open.whenPaused();
    if (task !== this.open.task() || this.open.isClosed || this.uiTool.hasOpenOverlay()) return;
    const isWanted = await this.uiTool.confirm('task.taskQuestionList.openFollowUp', {
      params: { question: plainText(first.question.questionContent) },
      no: 'task.taskQuestionList.later',
    });
    this.isPutOff = !isWanted;
    if (!isWanted || task !== this.open.task()) return;
    // The answer can be in a task inside the shown one.
    for (const inside of first.path.slice(this.open.path().length)) this.open.showInside(inside);
    await this.execute(first.question, first.triggerId);
  }

  private async request(
    trigger: Trigger,
    sendingId: string,
    isRepeated: boolean,
    options?: CallOptions,
  ): Promise<Outcome> {
    const { open } = this;
    const { question } = trigger;
    const key = keyOfTrigger(trigger);
    const task = open.task();
    open.recordTaskEvent(
      'Triggering Task',
      `Trigger task by question ${question.questionId}:${question.questionContent}`,
    );
    const request = requestFor(trigger, open.recordOf(task));
    this.repository.rememberSentAnswers(request);
    const { ok, reply, error } = await this.portal.call(
      async () => this.taskSvc.triggerTask(await this.sender.recordToSend(request), { sendingId }),
      options,
    );
    const isRefused = typeof error === 'string';
    if (!ok && !isRefused) return 'waits';
    if (isRefused && options?.silent) this.uiTool.showError(error);
    if (!reply?.buttonView) {
      if (reply) this.uiTool.showError(CommonLabel.UNKNOWN_ERROR);
      await this.raised.update(key);
      return isRefused || reply ? 'refused' : 'none';
    }

    const isGone = open.isClosed || task !== open.task();
    const { nodeId, nodeDetailId, taskName } = reply;
    if (nodeDetailId) await this.raised.update(key, { nodeId, nodeDetailId, taskName });
    else if (!isGone) await this.raised.update(key);
    if (isGone) return 'waits';
    if (nodeDetailId || !question.triggeredTaskList || task.launchTask) {
      // The portal answers a repeated request as it did the first one, without a look at the answers.
      if (!isRepeated) this.markSaved(task, request);
      await this.chain.openTriggered(reply);
    } else this.chain.openRaised(trigger, reply);
    return 'opened';
  }

  /** A trigger request carries the answers of the task, so they are saved with it. */
  private markSaved(task: TaskData, request: TaskData): void {
    this.open.markSaved(task);
    this.repository.rememberPortalAnswers(request);
  }

  private async findOwnWaiting(): Promise<Trigger[]> {
    const depth = this.open.path().length;
    return (await this.findWaiting()).filter(({ path }) => path.length === depth);
  }

  /** The answers of the shown task, and of those inside it, for whose tasks the portal could not be asked. */
  private async findWaiting(): Promise<Trigger[]> {
    const triggers = placedQuestions(this.open.path()).flatMap((place) => triggerAt(place) ?? []);
    const known = await Promise.all(triggers.map((one) => this.raised.find(keyOfTrigger(one))));
    return triggers.filter((_, index) => known[index]?.sendingId);
  }
}

function requestFor({ question, triggerId }: Trigger, record: TaskData): TaskData {
  const request = { ...record, triggerId, triggerQuestionId: question.questionId };
  return 'triggerQuestion' in record ? { ...request, triggerQuestion: question } : request;
}
