import { inject, Injectable } from '@angular/core';
import { CommonLabel } from '@app/common/common-label';
import { Unanswered } from '@app/common/error-text';
import { isSameValue } from '@app/common/records';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import { timeoutFor } from '@app/domain/portal/sending';
import { resultOf } from '@app/domain/tasks/replay';
import type { TaskData } from '@app/domain/tasks/task-data';
import { currentRole } from '@app/providers/session/current-role';
import { LogService } from '@app/providers/storage/log.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { PortalAnswerDigests } from './portal-answer-digests';
import { KeptTask, OfflineTaskFiles } from './offline-task-files';
import { StoredTaskSender } from './stored-task-sender';
import { withTaskLock } from './task-locks';
import { TaskService } from './task.service';

export type CopySource = Partial<OfflineTaskEntry>;

export type SaveResult =
  /** The portal has the answers; `task` is its reply. */
  | { outcome: 'saved'; task: TaskData }
  /** The answers wait on the device and are sent later. Without `error` there was no network to try. */
  | { outcome: 'kept'; error?: unknown }
  /** The portal said no, in `reply.message`. The answers wait on the device too, where it could store them. */
  | { outcome: 'refused'; reply: TaskData }
  /** Neither the portal nor the device has the answers: they are only on the screen. */
  | { outcome: 'failed'; error: unknown };

/**
 * Saves the answers of a task, online or not. It shows nothing: the screen tells the outcome. Import it statically,
 * so that a screen that has opened can also save.
 *
 * `source` tells from which copy the screen was opened, if any, and whose answers they are: a screen can outlast the role
 * in which it was opened. Without an owner they are the present user's.
 */
@Injectable({ providedIn: 'root' })
export class TaskRepository {
  private readonly sender = inject(StoredTaskSender);
  private readonly files = inject(OfflineTaskFiles);
  private readonly portalAnswers = inject(PortalAnswerDigests);
  private readonly log = inject(LogService);
  private readonly tasks = inject(TaskService);
  private readonly running = new Set<TaskData['nodeDetailId']>();

  /** Stores the task on the device, then sends it. `doneFlag` and `credential` are the caller's to set. Never rejects. */
  save(task: TaskData, source?: CopySource): Promise<SaveResult> {
    return this.withoutDrafts(task, () => this.storeAndSend(task, source));
  }

  /** Stores the task for the next replay, without sending it. False when the device could not store it. */
  keep(task: TaskData, source?: CopySource): Promise<boolean> {
    return this.withoutDrafts(task, async () => !!(await this.store(task, source)));
  }

  /**
   * For `keepDrafts`. Resolves with nothing during a save, which stores the same answers, perhaps as complete, and would
   * be replaced.
   */
  async keepDraft(task: TaskData, source?: CopySource): Promise<boolean | undefined> {
    if (this.running.has(task.nodeDetailId)) return undefined;
    return !!(await this.store(task, source, 'page'));
  }

  /** The answers to this task that have not reached the portal. */
  async findWaiting(task: TaskData, owner?: string): Promise<TaskData | undefined> {
    return (await this.findKept(task, owner))?.task;
  }

  /** The same, with what the device knows about them. */
  async findKept({ nodeDetailId }: TaskData, owner?: string): Promise<KeptTask | undefined> {
    const list = await this.files.loadOfflineTaskList(owner);
    const entry = list.find((one) => !one.synced && isSameValue(one.nodeDetailId, nodeDetailId));
    return entry && this.files.readKept(entry).catch(this.logFailure);
  }

  /** Removes the device's copy, after an abandon or a release for example, so that no replay sends it. */
  async drop({ nodeDetailId }: TaskData, owner?: string): Promise<void> {
    if (nodeDetailId) await this.files.remove({ nodeDetailId, owner }).catch(this.logFailure);
  }

  /**
   * Call it when the screen shows a record of the portal that came neither from a load nor from a save. Otherwise its
   * answers would later be taken for those of somebody else.
   */
  rememberPortalAnswers(task: TaskData): void {
    this.portalAnswers.remember(task);
  }

  /** Whether the portal may have newer answers than this record, which was just loaded. */
  isOutdated(task: TaskData): boolean {
    return this.portalAnswers.isOutdated(task);
  }

  /** Call it before a request other than a save that carries the answers too. */
  rememberSentAnswers(task: TaskData): void {
    this.portalAnswers.rememberSent(task);
  }

  private async withoutDrafts<T>({ nodeDetailId }: TaskData, save: () => Promise<T>): Promise<T> {
    this.running.add(nodeDetailId);
    try {
      return await save();
    } finally {
      this.running.delete(nodeDetailId);
    }
  }

  private async storeAndSend(task: TaskData, source?: CopySource): Promise<SaveResult> {
    const kept = await this.store(task, source);
    const unsent = kept ? 'kept' : 'failed';
    // Another role's session refuses the answers. The outbox sends them when the user is back in theirs.
    const isOtherRole = () => !!source?.owner && source.owner !== currentRole();
    if (isOtherRole()) return { outcome: unsent, error: undefined };
    if (kept && !UiTool.isWIFI) return { outcome: 'kept' };
    try {
      const reply = await this.send(task, kept);
      if (!reply) return { outcome: unsent, error: CommonLabel.UNKNOWN_ERROR };
      if (!reply.message) return { outcome: 'saved', task: reply };
      if (isOtherRole()) return { outcome: unsent, error: undefined };
      // The screen tells the reason, so the outbox need not.
      if (kept) await this.files.updateEntry(kept.entry, { reported: true });
      return { outcome: 'refused', reply };
    } catch (error) {
      // The outbox repeats what is kept, so the user needs only the reason.
      const reason = kept && error instanceof Unanswered ? error.cause : error;
      return { outcome: unsent, error: isOtherRole() ? undefined : reason };
    }
  }

  private async store(
    task: TaskData,
    { offline = false, duration, lastUpdated = new Date(), owner }: CopySource = {},
    waitsFor?: OfflineTaskEntry['waitsFor'],
  ): Promise<KeptTask | undefined> {
    // A triggered task that the portal has not made yet is nothing that could be sent later.
    if (!task.nodeDetailId) return undefined;
    const base = this.portalAnswers.find(task);
    const more = {
      ...{ offline, duration, lastUpdated, waitsFor },
      ...(base && { base }),
      ...(owner && { owner }),
    };
    return this.files.keepUnsaved(task, more).catch(this.logFailure);
  }

  /** Answers that the device could not store still go out. */
  private send(task: TaskData, kept?: KeptTask): Promise<TaskData | null> {
    const { nodeDetailId } = task;
    if (!nodeDetailId) return this.sendOnly(task);
    return withTaskLock(nodeDetailId, async () => {
      if (kept) return this.sender.deliver(kept);
      const older = await this.files.readKept({ nodeDetailId }).catch(() => undefined);
      const result = await this.sendOnly(task);
      // What the device has of an older save would otherwise be sent after this one.
      if (older && result) await this.sender.updateStoredCopy(older, result, !!older.entry.sent);
      return result;
    });
  }

  private async sendOnly(task: TaskData): Promise<TaskData | null> {
    const record = await this.sender.recordToSend(task);
    const timeoutMs = timeoutFor(JSON.stringify(record));
    this.portalAnswers.rememberSent(task);
    const result = resultOf(await this.tasks.saveTask(record, { timeoutMs }), task, false);
    if (result && !result.message) this.portalAnswers.remember(result);
    return result;
  }

  private readonly logFailure = (error: unknown): undefined =>
    void this.log.logToLocal(`The offline task storage failed: ${String(error)}`, 'error');
}
