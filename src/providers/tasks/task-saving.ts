import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { CommonLabel } from '@app/common/common-label';
import { isSameValue } from '@app/common/records';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import { timeoutFor } from '@app/domain/portal/sending';
import { isAnsweredBy, resultOf } from '@app/domain/tasks/replay';
import type { TaskData } from '@app/domain/tasks/task-data';
import { LogService } from '@app/providers/storage/log.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { KeptTask, OfflineTaskFiles } from './offline-task-files';
import { TaskDelivery, withTaskLock } from './task-delivery';
import { TaskService } from './task.service';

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
 * `openedFrom` is the entry of the downloaded copy that the screen was opened with, if any.
 */
@Injectable({ providedIn: 'root' })
export class TaskSaving {
  private readonly delivery = inject(TaskDelivery);
  private readonly files = inject(OfflineTaskFiles);
  private readonly log = inject(LogService);
  private readonly tasks = inject(TaskService);

  /** Stores the task on the device, then sends it. `doneFlag` and `credential` are the caller's to set. Never rejects. */
  async save(task: TaskData, openedFrom?: OfflineTaskEntry | null): Promise<SaveResult> {
    const kept = await this.store(task, openedFrom);
    if (kept && !UiTool.isWIFI) return { outcome: 'kept' };
    const unsent = kept ? 'kept' : 'failed';
    try {
      const reply = await this.send(task, kept);
      if (!reply) return { outcome: unsent, error: CommonLabel.UNKNOWN_ERROR };
      return reply.message ? { outcome: 'refused', reply } : { outcome: 'saved', task: reply };
    } catch (error) {
      return { outcome: unsent, error };
    }
  }

  /** Stores the task for the next replay, without sending it. False when the device could not store it. */
  async keep(task: TaskData, openedFrom?: OfflineTaskEntry | null): Promise<boolean> {
    return !!(await this.store(task, openedFrom));
  }

  /** The logged-in user's answers to this task that have not reached the portal. */
  async findWaiting({ nodeDetailId }: TaskData): Promise<TaskData | undefined> {
    const list = await this.files.loadOfflineTaskList();
    const entry = list.find((one) => !one.synced && isSameValue(one.nodeDetailId, nodeDetailId));
    const copy = entry && (await this.files.readOfflineTask(entry).catch(this.logFailure));
    return copy && isAnsweredBy(copy, appState.userInfo?.credential.associateId) ? copy : undefined;
  }

  /** Removes the device's copy, after an abandon or a release for example, so that no replay sends it. */
  async drop({ nodeDetailId }: TaskData): Promise<void> {
    if (nodeDetailId) await this.files.removeOfflineTask(nodeDetailId).catch(this.logFailure);
  }

  /** Stands in until the real one is merged. */
  noteOnPortal(_task: TaskData): void {
    return undefined;
  }

  private async store(
    task: TaskData,
    openedFrom?: OfflineTaskEntry | null,
  ): Promise<KeptTask | undefined> {
    // A triggered task that the portal has not made yet is nothing that could be sent later.
    if (!task.nodeDetailId) return undefined;
    const { offline = false, duration, lastUpdated = new Date() } = openedFrom ?? {};
    return this.files.keepUnsaved(task, { offline, duration, lastUpdated }).catch(this.logFailure);
  }

  /** Answers that the device could not store still go out. */
  private send(task: TaskData, kept?: KeptTask): Promise<TaskData | null> {
    const { nodeDetailId } = task;
    if (!nodeDetailId) return this.sendOnly(task);
    return withTaskLock(nodeDetailId, async () => {
      if (kept) return this.delivery.deliver(kept);
      const older = await this.files.readKept({ nodeDetailId }).catch(() => undefined);
      const result = await this.sendOnly(task);
      // What the device has of an older save would otherwise be sent after this one.
      if (older && result) await this.delivery.settle(older, result, !!older.entry.sent);
      return result;
    });
  }

  private async sendOnly(task: TaskData): Promise<TaskData | null> {
    const timeoutMs = timeoutFor(JSON.stringify(task));
    return resultOf(await this.tasks.saveTask(task, { timeoutMs }), task, false);
  }

  private readonly logFailure = (error: unknown): undefined =>
    void this.log.logToLocal(`The offline task storage failed: ${String(error)}`, 'error');
}
