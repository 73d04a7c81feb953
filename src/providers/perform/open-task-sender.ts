import { inject, Injectable } from '@angular/core';
import { Unanswered } from '@app/common/error-text';
import { restoreAttachmentClientState } from '@app/domain/perform/attachment-identity';
import { unuploadedAttachments } from '@app/domain/perform/attachment-rules';
import { buttonsAfterOfflineComplete } from '@app/domain/perform/task-buttons';
import { carriedQuestions } from '@app/domain/perform/triggered-tasks';
import { SessionEnded } from '@app/domain/portal/reply-check';
import { completesInBackground } from '@app/domain/tasks/replay';
import { isCompleted, type TaskData } from '@app/domain/tasks/task-data';
import { AppDataService } from '@app/providers/storage/app-data.service';
import {
  removeProcessingMarker,
  writeProcessingMarker,
} from '@app/providers/tasks/processing-marker';
import { type SaveResult, TaskRepository } from '@app/providers/tasks/task-repository';
import { onSessionEnd } from '@app/providers/session/session-end';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AttachmentUploads } from './attachment-uploads';
import { OpenTask } from './open-task';

export interface SaveFlags {
  doneFlag: boolean;
  isAutoSave?: boolean;
  /** The task has expired: the user wanted to complete it, but can only save it. */
  hasExpired?: boolean;
  /** The caller asks the user what to do where the answers cannot be saved. */
  isLeaving?: boolean;
  /** The caller tells why the portal refuses the answers. */
  tellsRefusal?: boolean;
}

const EXPIRED = 'task.taskQuestionList.expiredButSaved';

/**
 * Saves the answers of the task on the screen, on the portal or else on the device, and tells the user which it was.
 */
@Injectable()
export class OpenTaskSender {
  private readonly appData = inject(AppDataService);
  private readonly open = inject(OpenTask);
  private readonly repository = inject(TaskRepository);
  private readonly uiTool = inject(UiTool);
  private readonly uploads = inject(AttachmentUploads);
  private isSessionOver = false;

  constructor() {
    onSessionEnd(() => (this.isSessionOver = true));
  }

  /** Call it within `OpenTask.enqueue`. The checks before a completion are the caller's. */
  async send(task: TaskData, flags: SaveFlags): Promise<SaveResult> {
    const change = this.open.lastChange(task);
    // Not through `Portal.call`, which drops the outcome when the session ends meanwhile.
    const loading = this.uiTool.showLoading();
    const { sent, result } = await this.deliver(task, flags)
      .catch((error: unknown) => ({ sent: task, result: { outcome: 'failed', error } as const }))
      .finally(() => this.uiTool.hideLoadingOf(loading));
    const isSafe = await this.isSafe(task, result);
    const isOvertaken = change !== this.open.lastChange(task);

    // After this refusal the device keeps the task as open, and a plain save can still bring its answers in.
    const waitsForTrigger = result.outcome === 'refused' && !!result.reply.triggerTaskNodeId;
    if (isSafe && !waitsForTrigger && !isOvertaken) this.open.markSaved(task);
    const isQueued = flags.doneFlag && result.outcome !== 'saved' && !waitsForTrigger;
    if (isSafe && isQueued) this.open.queuedCompletions.set(task, sent);
    else if (isSafe) this.open.queuedCompletions.delete(task);
    else this.open.markOnlyOnScreen(task);

    if (result.outcome === 'kept') this.open.waiting.add(task);
    else this.open.waiting.delete(task);

    // A logout does not wait for a slow portal, and the next user must not read the outcome.
    if (!this.isSessionOver) this.report(result, flags);
    if (result.outcome === 'saved')
      this.open.pendingDeletedAttachments.delete(String(task.nodeDetailId));
    // A completion that the portal has taken is final, whatever was touched meanwhile.
    const isFinal = result.outcome === 'saved' && this.isFinished(sent, result.task);
    if (task === this.open.task() && (isFinal || !isOvertaken)) await this.follow(sent, result);
    return result;
  }

  /** Stores the task on the device as not complete, for the next replay. */
  keep(task: TaskData): Promise<boolean> {
    return this.repository.keep(this.open.recordOf(task), this.open.sourceOf(task));
  }

  /** An older copy that waits on the device would be replayed over what the portal has got since. */
  async refreshWaitingCopy(task: TaskData): Promise<void> {
    if (await this.repository.findWaiting(task)) await this.keep(task);
  }

  private async deliver(
    task: TaskData,
    flags: SaveFlags,
  ): Promise<{ sent: TaskData; result: SaveResult }> {
    const source = this.open.sourceOf(task);
    const repeated = this.repeatedCompletion(task, flags);
    const canSend = !!repeated || !UiTool.isWIFI || (await this.uploadAttachments(task));
    const sent = repeated ?? this.recordOf(task, flags);
    if (!canSend && (await this.repository.keep(sent, source)))
      return { sent, result: { outcome: 'kept' } };

    const isMarked = UiTool.isWIFI && completesInBackground(sent);
    if (isMarked) await writeProcessingMarker(task);
    const result = await this.repository.save(sent, source);
    if (isMarked && result.outcome !== 'saved') await removeProcessingMarker(task);
    return { sent, result };
  }

  private async uploadAttachments(task: TaskData): Promise<boolean> {
    const questions = carriedQuestions(task);
    if (!unuploadedAttachments(questions).length) return true;
    // Stored after each upload: if the app is closed meanwhile, the photos that have arrived are not sent again.
    const keepAgain = () => this.open.keepDraft();
    return this.uploads.upload(questions, this.open.credentialOf(task), keepAgain);
  }

  /** The unchanged completion of an earlier try: the portal recognizes a repetition only by the very same record. */
  private repeatedCompletion(task: TaskData, { doneFlag }: SaveFlags): TaskData | undefined {
    return doneFlag && !this.open.lastChange(task)
      ? this.open.queuedCompletions.get(task)
      : undefined;
  }

  private recordOf(task: TaskData, { doneFlag, isAutoSave = false }: SaveFlags): TaskData {
    const record = { ...this.open.recordOf(task), doneFlag, isAutoSave };
    if (doneFlag && !UiTool.isWIFI) record.buttonView = buttonsAfterOfflineComplete(task);
    return record;
  }

  private async isSafe(task: TaskData, { outcome }: SaveResult): Promise<boolean> {
    return outcome === 'refused'
      ? !!(await this.repository.findWaiting(task, this.open.owner))
      : outcome !== 'failed';
  }

  private report(result: SaveResult, { hasExpired, isLeaving, tellsRefusal }: SaveFlags): void {
    switch (result.outcome) {
      case 'saved':
        return this.uiTool.toast(
          hasExpired ? EXPIRED : 'task.taskQuestionList.toastTaskSaveSuccess',
        );
      case 'kept':
        if (result.error) this.uiTool.showError(result.error);
        return this.uiTool.toast(hasExpired ? EXPIRED : keptText(result.error));
      case 'refused':
        if (!result.reply.triggerTaskNodeId && !tellsRefusal)
          this.uiTool.showError(result.reply.message);
        return;
      case 'failed':
        if (isLeaving) return;
        if (result.error instanceof Unanswered) return this.uiTool.showError(result.error);
        this.uiTool.warn('task.taskQuestionList.notSaved');
    }
  }

  /** Updates or leaves the page that still shows the task. */
  private async follow(sent: TaskData, result: SaveResult): Promise<void> {
    if (result.outcome === 'kept') {
      const { error } = result;
      // The outbox completes it, once there is a network or the user has logged in again.
      const isLeft = !error || error instanceof SessionEnded || completesInBackground(sent);
      if (sent.doneFlag && isLeft) this.open.finish();
    }
    if (result.outcome !== 'saved') return;

    const { task: reply } = result;
    if (this.isSubmitted(sent, reply)) await writeProcessingMarker(sent);
    if (this.isFinished(sent, reply)) return this.open.finish();
    restoreAttachmentClientState(reply, sent);
    this.open.show(reply, sent.isAutoSave ? 'autoSaved' : 'saved');
  }

  private isFinished(sent: TaskData, reply: TaskData): boolean {
    return this.isSubmitted(sent, reply) || (!!sent.doneFlag && isCompleted(reply));
  }

  /** Whether the portal has accepted the completion, but processes it later. */
  private isSubmitted(sent: TaskData, reply: TaskData): boolean {
    return !!sent.doneFlag && !!reply.doneFlag && this.appData.getBoolean('TASK_ASYNC_SAVE');
  }
}

function keptText(error: unknown): string {
  return error instanceof SessionEnded
    ? 'task.taskQuestionList.keptUntilLogin'
    : 'task.taskQuestionList.savedOnDevice';
}
