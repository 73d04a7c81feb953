import { DestroyRef, inject, Injectable } from '@angular/core';
import { CommonLabel } from '@app/common/common-label';
import { withoutMarkup } from '@app/common/plain-text';
import { text } from '@app/common/text';
import { asksAboutNonCompliance, nonComplianceWarning } from '@app/domain/perform/compliance';
import { isFilledIn } from '@app/domain/perform/follow-ups';
import { checkRequired } from '@app/domain/perform/required';
import { markCompleted } from '@app/domain/perform/triggered-tasks';
import { completesInBackground } from '@app/domain/tasks/replay';
import type { TaskData } from '@app/domain/tasks/task-data';
import { Pages } from '@app/providers/navigation/pages';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { WaitingAnswers } from '@app/providers/tasks/waiting-answers';
import { UiTool } from '@app/providers/ui/ui-tool';
import { OpenTask } from './open-task';
import { TaskChain } from './task-chain';
import { type SaveFlags, OpenTaskSender } from './open-task-sender';
import { TaskTriggers } from './task-triggers';
import { TypedNumbers } from './typed-numbers';

/** Save and Complete: the checks and questions before the answers are sent. */
@Injectable()
export class TaskSaver {
  private readonly appData = inject(AppDataService);
  private readonly chain = inject(TaskChain);
  private readonly open = inject(OpenTask);
  private readonly numbers = inject(TypedNumbers);
  private readonly pages = inject(Pages);
  private readonly sender = inject(OpenTaskSender);
  private readonly triggers = inject(TaskTriggers);
  private readonly uiTool = inject(UiTool);
  private readonly waitingAnswers = inject(WaitingAnswers);
  private readonly closing = new AbortController();

  constructor() {
    inject(DestroyRef).onDestroy(() => this.closing.abort());
  }

  save(): Promise<void> {
    return this.saveTask({ doneFlag: false });
  }

  async complete(): Promise<void> {
    const task = this.open.task();
    // The portal refuses a second completion, also after one that the outbox has just delivered.
    await this.chain.showSentTask(true);
    if (this.open.completed.has(task)) return;
    await this.saveTask({ doneFlag: true }, asksAboutNonCompliance(this.appData));
  }

  async autoSave(): Promise<void> {
    if (this.open.unsavedTasks().includes(this.open.task()))
      await this.saveTask({ doneFlag: false, isAutoSave: true });
  }

  /** Whoever signs is always told what is not compliant. */
  async saveTaskSignature(): Promise<void> {
    const { open } = this;
    const task = open.task();
    const isSigned = open.waiting.has(task) && open.queuedCompletions.has(task);
    if (isSigned && !open.lastChange(task)) return this.complete();
    if (!(await this.canComplete()) || !(await this.confirmNonCompliance())) return;
    const signed = await this.pages.open('task-signature', { taskData: this.open.task() });
    if (!signed) return;
    const { signatureValue, signatureImage, ssnValue, dobValue } = signed;
    this.adopt({ signatureValue, signatureImage, ssnValue, dobValue });
    await this.saveTask({ doneFlag: true });
  }

  async saveTaskPercentage(): Promise<void> {
    const estimated = await this.pages.open('task-percentage', { taskData: this.open.task() });
    if (!estimated) return;
    this.adopt({ completePercentage: estimated.completePercentage });
    await this.save();
  }

  /** Offers the answers that wait on the device for the shown task. */
  async checkOfflineTaskPopUp(): Promise<void> {
    const { open } = this;
    const task = open.task();
    const { viewOnly, fromTemplate } = open.parameters;
    if (open.exited || viewOnly || fromTemplate) return;
    const { signal } = this.closing;
    const found = await open.withoutDrafts(task, () =>
      this.waitingAnswers.checkOfflineTaskPopUp(task, signal, open.offlineEntryOf(task)),
    );
    if (!found || task !== open.task() || open.isClosed) return;
    if (found === 'outdated') return this.chain.showNewest();

    const { copy, isBeingSent } = found;
    // A stored completion has lost its buttons, which the user needs if the portal refuses it.
    const restored = { ...copy, buttonView: task.buttonView };
    if (copy.doneFlag) open.queuedCompletions.set(restored, structuredClone(copy));
    if (isBeingSent) open.waiting.add(restored);
    else if (!copy.doneFlag) open.markChanged(restored);
    open.show(restored, 'restored');
    open.recordTaskEvent('Offline Task Loaded', 'Offline Task has been loaded');
    if (isBeingSent) await this.chain.showSentTask();
    else if (copy.doneFlag) await this.complete();
  }

  private async saveTask(flags: SaveFlags, checkCompliance = false): Promise<void> {
    const { open } = this;
    const task = open.task();
    if (open.isSending || open.exited || open.isClosed) return;
    this.record(`start saving task, done flag is ${flags.doneFlag}`);
    const hasExpired = flags.doneFlag && this.isExpired(task);
    const doneFlag = flags.doneFlag && !hasExpired;
    if (doneFlag && !(await this.canComplete())) return;
    if (doneFlag && checkCompliance && !(await this.confirmNonCompliance())) return;
    if (task !== open.task() || open.isSending || open.isClosed) return;
    this.record('pass the check.');

    const uncompleted = doneFlag && task.uncompletedTriggerTasks?.at(0);
    if (uncompleted) return this.offerUncompleted(uncompleted);
    if (open.isInMemory()) return this.saveInParent(task, doneFlag);
    await this.send(task, { ...flags, doneFlag, hasExpired });
  }

  /** A triggered task that the portal does not hold is sent with its parent. Until it is filled in, it is to be done. */
  private async saveInParent(task: TaskData, doneFlag: boolean): Promise<void> {
    const { open } = this;
    const isDone = isFilledIn(task) && !(await this.triggers.isWaiting());
    if (task !== open.task() || open.isClosed) return;
    Object.assign(task, { doneFlag, credential: open.credentialOf(task) });
    open.markChanged();
    open.showParent();
    if (isDone) markCompleted(open.task(), task);
    this.record(`back to task detailId = ${open.task().nodeDetailId}`);
  }

  private async send(task: TaskData, flags: SaveFlags): Promise<void> {
    const result = await this.open.enqueue(async () => {
      const [bottom] = this.open.taskArray;
      if (bottom && !UiTool.isWIFI) await this.sender.keep(bottom);
      if (UiTool.isWIFI) this.recordSending({ ...task, doneFlag: flags.doneFlag });
      return this.sender.send(task, flags);
    });
    if (result.outcome !== 'refused' || !result.reply.triggerTaskNodeId || this.open.isClosed)
      return;
    if (await this.askToComplete(result.reply.message ?? ''))
      await this.chain.openRequiredTask(result.reply);
  }

  private isExpired({ expiredTime, nodeDetailId }: TaskData): boolean {
    if (!expiredTime || expiredTime >= Date.now()) return false;
    // No alert here: the message after the save says that the task has expired.
    this.open.knownAsExpired.add(nodeDetailId);
    this.record('Task has expired, done flag is false');
    return true;
  }

  private async canComplete(): Promise<boolean> {
    const areEvaluated = await this.numbers.evaluateAll();
    return areEvaluated && this.hasRequiredAnswers() && this.triggers.executeWaiting();
  }

  private hasRequiredAnswers(): boolean {
    const finding = checkRequired(this.open.task().rootQuestionLog);
    if (!finding) return true;
    this.record(finding.message);
    this.open.blocked.next(finding.question);
    this.uiTool.warn(withoutMarkup(finding.message));
    return false;
  }

  private async confirmNonCompliance(): Promise<boolean> {
    const warning = nonComplianceWarning(this.open.task().rootQuestionLog);
    return !warning || this.uiTool.confirm(withoutMarkup(warning), { title: CommonLabel.WARN });
  }

  private async offerUncompleted(task: TaskData): Promise<void> {
    const message = text('task.taskQuestionList.completeOtherFirst', {
      taskName: task.taskName ?? '',
    });
    if (!(await this.askToComplete(message))) return;
    this.record(`go to uncompleted task - detailid = ${task.nodeDetailId}`);
    await this.chain.openUncompleted(task);
  }

  private async askToComplete(message: string): Promise<boolean> {
    const answers = { go: 'task.taskQuestionList.Completethistask' };
    const answer = await this.uiTool.ask({
      title: CommonLabel.WARN,
      message,
      answers,
      cancel: 'common.close',
    });
    return answer === 'go' && !this.open.isClosed;
  }

  /** Side pages answer with a copy of the task, but a parent knows its triggered task by identity. */
  private adopt(fields: TaskData): void {
    Object.assign(this.open.task(), fields);
    this.open.markChanged();
  }

  private recordSending(task: TaskData): void {
    if (completesInBackground(task))
      return this.record('showLoading submitting the task data to server Async');
    this.record('showLoading, submitting the task data to server');
    this.record('submitting the task data to server');
  }

  private record(details: string): void {
    this.open.recordTaskEvent('Saving Task', details);
  }
}
