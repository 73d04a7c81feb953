import { computed, inject, Injectable } from '@angular/core';
import { Unanswered } from '@app/common/error-text';
import { withScheme } from '@app/common/outside-address';
import { plainText } from '@app/common/plain-text';
import { text } from '@app/common/text';
import { withoutNewFiles } from '@app/domain/perform/attachment-identity';
import {
  type ActionRow,
  offeredActions,
  offeredDocuments,
  savesAnswers,
} from '@app/domain/perform/task-buttons';
import { claimLines } from '@app/domain/perform/task-details';
import { MalformedReply } from '@app/domain/portal/reply-check';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { Portal } from '@app/providers/portal/portal';
import { LogService } from '@app/providers/storage/log.service';
import { TaskRepository } from '@app/providers/tasks/task-repository';
import { type ShownTask, TaskSidePages } from '@app/providers/tasks/task-side-pages';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { OpenTask } from './open-task';
import { OpenTaskSender } from './open-task-sender';
import { TaskTriggers } from './task-triggers';

/** The actions on a task besides answering it, such as claiming, reassigning and abandoning it. */
@Injectable()
export class TaskActions {
  private readonly log = inject(LogService);
  private readonly open = inject(OpenTask);
  private readonly portal = inject(Portal);
  private readonly sender = inject(OpenTaskSender);
  private readonly repository = inject(TaskRepository);
  private readonly sidePages = inject(TaskSidePages);
  private readonly taskSvc = inject(TaskService);
  private readonly triggers = inject(TaskTriggers);
  private readonly uiTool = inject(UiTool);
  private readonly viewer = inject(AttachmentViewer);

  /** The portal cannot act on a task that it does not hold yet. */
  readonly actions = computed(() => {
    const task = this.open.task();
    if (this.open.parameters.viewOnly || this.open.isInMemory()) return [];
    return offeredActions(task);
  });
  readonly documents = computed(() => offeredDocuments(this.open.task()));
  readonly canReassign = computed(() => this.actions().some(({ kind }) => kind === 'reassign'));

  private readonly runners: Record<ActionRow['kind'], (row: ActionRow) => Promise<void>> = {
    feedBack: () => this.sidePages.feedBack(this.shown()),
    review: () => this.sidePages.reviewTask(this.shown()),
    reassign: () => this.reassign(),
    escalateAll: () => this.giveAway((shown) => this.sidePages.initEscalate(shown, true)),
    request: ({ requestType = 0, title = '' }) =>
      this.sidePages.initTaskRequest(this.shown(), requestType, title),
    abandon: (row) => this.abandonTask(row),
    abandonCode: (row) => this.gotoTaskAbandonCodePage(row),
    misassign: () => this.giveAway((shown) => this.sidePages.gotoMisassignPage(shown)),
    release: () => this.releaseTask(),
  };

  presentActions(): Promise<void> {
    const entries = this.actions().map((row) => ({
      label: row.label,
      danger: row.kind === 'abandon' || row.kind === 'abandonCode',
      run: () => this.runners[row.kind](row),
    }));
    return this.uiTool.menu('task.taskQuestionList.Action', entries);
  }

  presentDocActionSheet(): Promise<void> {
    const entries = this.documents().map(({ label, url, isWebLink }) => ({
      label,
      run: () =>
        isWebLink ? this.viewer.openInSystemBrowser(withScheme(url)) : this.viewer.show(url),
    }));
    return this.uiTool.menu('task.taskQuestionList.Documentation', entries);
  }

  findHistory(question: QuestionLog): Promise<void> {
    return this.sidePages.findHistory(this.shown(), question);
  }

  reassign(): Promise<void> {
    return this.giveAway((shown) => this.sidePages.reassign(shown));
  }

  /** Asks whether to claim a task that has no owner. */
  async showClaim(): Promise<void> {
    const { buttonView, primaryOrglevelPos, taskDescription } = this.open.task();
    if (!buttonView?.showClaim || !this.open.isUnfinished() || this.open.isClosed) return;
    const question = claimLines(primaryOrglevelPos, plainText(taskDescription)).join('<br><br>');
    if ((await this.uiTool.confirm(question)) && !this.open.isClosed) await this.claimTask();
  }

  async claimTask(): Promise<void> {
    const task = this.open.task();
    const request = () => this.taskSvc.claimTask(this.withCredential(task));
    const { ok, reply, error } = await this.portal.call(request, { silent: true });
    if (ok) {
      this.uiTool.toast('task.taskQuestionList.toastClaimTaskSuccess');
      this.repository.rememberPortalAnswers(reply);
      const claimed = this.open.lastChange(task) ? withAnswersOf(task, reply) : reply;
      if (claimed !== reply) this.open.markChanged(claimed);
      this.open.show(claimed, 'saved');
    } else if (error instanceof Unanswered && error.cause instanceof MalformedReply) {
      this.uiTool.toast('common.unknowError');
      // Answers given before the claim are only on the screen.
      if (!this.open.lastChange(task)) await this.open.close();
    } else if (typeof error === 'string') await this.tellRefusal(task, error);
    else if (error) this.uiTool.showError(error);
  }

  /** Answers can be given before a claim. Once a colleague has the task, none of them may reach the portal. */
  private async tellRefusal(task: TaskData, reason: string): Promise<void> {
    const isAnswered = !!this.open.lastChange(task);
    this.uiTool.showError(
      isAnswered ? text('task.taskQuestionList.claimRefused', { reason }) : reason,
    );
    if (isAnswered) await this.repository.drop(task);
  }

  /**
   * Whether the task may go to somebody else: the portal has taken its answers, or the user goes on without them. Call
   * it outside of `OpenTask.enqueue`, where it saves.
   */
  private async handsOverAnswers(): Promise<boolean> {
    const { open } = this;
    const result = await open.enqueue(async () => {
      const task = open.task();
      const isUnsaved = !!open.lastChange(task) || !!(await this.repository.findWaiting(task));
      const flags = { doneFlag: false, tellsRefusal: true };
      return isUnsaved && savesAnswers(task) ? this.sender.send(task, flags) : undefined;
    });
    if (!result || result.outcome === 'saved')
      return !open.isClosed && (await this.raisesFollowUps()) && !open.isClosed;
    if (result.outcome === 'refused') {
      const params = { reason: result.reply.message ?? '' };
      const question = 'task.taskQuestionList.goOnWithoutAnswers';
      return (await this.uiTool.confirm(question, { params, danger: true })) && !open.isClosed;
    }
    if (result.outcome === 'kept' && !result.error) this.uiTool.warn('common.networkError');
    return false;
  }

  /**
   * Raises the follow-ups that wait for the network, since the next owner's device does not know of them. One that the
   * portal cannot raise does not hold the task.
   */
  private async raisesFollowUps(): Promise<boolean> {
    const { open, triggers } = this;
    const task = open.task();
    if (await triggers.executeWaiting({ silent: true })) return true;
    // A follow-up that has opened is to be done first.
    if (!UiTool.isWIFI || open.isClosed || task !== open.task()) return false;
    const question = 'task.taskQuestionList.goOnWithoutFollowUp';
    return (await triggers.isWaiting()) && this.uiTool.confirm(question, { danger: true });
  }

  /** Opens the page on which the task gets another owner, and shows that one. */
  private async giveAway(choose: (shown: ShownTask) => Promise<boolean>): Promise<void> {
    if (!(await this.handsOverAnswers())) return;
    const task = this.open.task();
    if (!(await choose(this.shown()))) return;
    // The portal has refused what still waits, and the user has gone on without it.
    if (await this.repository.findWaiting(task)) await this.repository.drop(task);
    // Only the names are taken from the portal: the answers on the screen may be newer.
    const request = () => this.taskSvc.findTask(this.open.credentialOf(task));
    const { reply } = await this.portal.call(request, { overlay: false, silent: true });
    if (!reply || task !== this.open.task()) return;
    this.open.update({ assignedTo: reply.assignedTo, assignEmployee: reply.assignEmployee });
  }

  private async releaseTask(): Promise<void> {
    if (await this.handsOverAnswers())
      await this.end((task) => this.taskSvc.releaseTask(this.withCredential(task)));
  }

  /** Asks first: a menu row runs at the first tap, and an abandoned task does not come back. */
  private async abandonTask({ label, all = false }: ActionRow): Promise<void> {
    const question = all
      ? 'task.taskQuestionList.abandonAllQuestion'
      : 'task.taskQuestionList.abandonQuestion';
    if (!(await this.uiTool.confirm(question, { yes: label, no: 'common.cancel', danger: true })))
      return;
    const isAbandoned = await this.end((task) => {
      this.log.logToLocal(`abandonTask ${task.nodeId}-${task.taskName}`);
      return this.taskSvc.abandonTask({ ...this.open.credentialOf(task), paramBool1: all });
    });
    if (isAbandoned) this.uiTool.toast('task.taskQuestionList.toastAbandonSuccess');
  }

  private async gotoTaskAbandonCodePage({ all = false, title = '' }: ActionRow): Promise<void> {
    const task = this.open.task();
    if (await this.sidePages.abandonWithCode(this.shown(), all, text(title)))
      await this.forget(task);
  }

  private end(request: (task: TaskData) => Promise<unknown>): Promise<boolean> {
    return this.open.enqueue(async () => {
      const task = this.open.task();
      const { ok } = await this.portal.call(() => request(task));
      if (ok) await this.forget(task);
      return ok;
    });
  }

  /** Deletes the stored answers too, so that the outbox does not send them for a task that the user has given up. */
  private async forget(task: TaskData): Promise<void> {
    this.open.exit();
    await this.repository.drop(task);
  }

  private withCredential(task: TaskData): TaskData {
    return { ...withoutNewFiles(task), credential: this.open.credentialOf(task) };
  }

  private shown(): ShownTask {
    return { task: this.open.task(), queryData: this.open.credentialOf() };
  }
}

/** Keeps the answers that were given before the claim: the portal may not store those that come with one. */
function withAnswersOf({ rootQuestionLog, taskGrids }: TaskData, reply: TaskData): TaskData {
  return { ...reply, rootQuestionLog, taskGrids };
}
