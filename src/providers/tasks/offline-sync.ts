import { inject, Injectable } from '@angular/core';
import { CommonLabel } from '@app/common/common-label';
import { pause } from '@app/common/pause';
import { isSameValue } from '@app/common/records';
import { withLock, unlessBusy } from '@app/device/storage/locks';
import { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import { afterFailure, Failure, isFailure, resultOf, stepFor } from '@app/domain/tasks/replay';
import { TaskData } from '@app/domain/tasks/task-data';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { LogService } from '@app/providers/storage/log.service';
import { KeptTask, OfflineTaskFiles } from './offline-task-files';
import { TaskService } from './task.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Uploads of given-up tasks follow each other at this distance. */
const UPLOAD_SPACING_MS = 1000;

/** Brings answers from the device to the portal. They are removed only when they have arrived. */
@Injectable({ providedIn: 'root' })
export class OfflineSync {
  private readonly appData = inject(AppDataService);
  private readonly files = inject(OfflineTaskFiles);
  private readonly log = inject(LogService);
  private readonly tasks = inject(TaskService);

  /** Saves the task on the screen. Null, or a rejection, says that its answers wait on the device. */
  async save(task: TaskData, openedFrom?: OfflineTaskEntry): Promise<TaskData | null> {
    const { nodeDetailId } = task;
    // A triggered task that the portal has not made yet is nothing that could be sent later.
    if (!nodeDetailId) return this.sendOnly(task);
    const kept = await this.keep(task, openedFrom);
    if (kept && !UiTool.isWIFI) return null;
    return oneByOne(nodeDetailId, async () => {
      if (kept) return this.deliver(kept);
      const older = await this.files.readKept({ nodeDetailId }).catch(() => undefined);
      const result = await this.sendOnly(task);
      // What the device has of an older save would otherwise be sent after this one.
      if (older) await this.settle(older, result, !!older.entry.sent);
      return result;
    });
  }

  /** Sends a task that the device keeps, and rejects with the reason when the portal does not take it. */
  async send(entry: OfflineTaskEntry): Promise<void> {
    const result = await oneByOne(entry.nodeDetailId, async () =>
      this.deliver(await this.files.readKept(entry)),
    );
    if (!result || result.message) throw new Error(result?.message || CommonLabel.UNKNOWN_ERROR);
  }

  /** Sends everything that waits. There is one pass at a time, whichever tab it runs in. */
  async replay(): Promise<void> {
    await unlessBusy('offline replay', async () => {
      await this.files.removeWhere((entry) => stepFor(entry) === 'remove');
      // A browser can load nothing once the network is gone, so this also fetches what the screens need then.
      const list = await this.appData.loadOfflineTaskList();
      const waiting = list.filter((entry) => stepFor(entry) === 'send');
      await Promise.all(waiting.map((entry, position) => this.replayTask(entry, position)));
    });
  }

  private async replayTask({ nodeDetailId }: OfflineTaskEntry, position: number): Promise<void> {
    try {
      const givenUp = await oneByOne(nodeDetailId, () => this.retry(nodeDetailId));
      if (!givenUp) return;
      await pause(position * UPLOAD_SPACING_MS);
      await this.files.uploadAndRemove(givenUp);
    } catch (error) {
      this.log.logToLocal(`The offline task ${nodeDetailId} stays: ${String(error)}`, 'error');
    }
  }

  /** Answers the task when it is time to give it up. */
  private async retry(nodeDetailId: number): Promise<KeptTask | undefined> {
    // The user may have saved the task while it waited for its turn.
    const list = await this.files.loadOfflineTaskList();
    const waiting = list.find((entry) => isSameValue(entry.nodeDetailId, nodeDetailId));
    if (!waiting || stepFor(waiting) !== 'send') return undefined;

    const kept = await this.files.readKept(waiting);
    const { taskName } = kept.task;
    this.log.logToLocal(`Saveing offline task to server id=${nodeDetailId}, Task Name ${taskName}`);
    const reason = await this.deliver(kept).then(
      (result) => (isFailure(result) ? 'refused' : undefined),
      () => 'unreachable' as const,
    );
    if (!reason) return undefined;
    const { counted, givesUp } = afterFailure(kept.entry, this.failure(reason));
    await this.files.note(kept.entry, counted);
    return givesUp ? kept : undefined;
  }

  private failure(reason: Failure['reason']): Failure {
    return {
      reason,
      counts: UiTool.isWIFI,
      takesFiles: this.appData.getBoolean('UPLOAD_OFFLINE_TASK'),
      uploadLimit: parseInt(this.appData.get('OFFLINE_TASK_UPLOAD_MAX_RETRY', ''), 10),
    };
  }

  /** Without a place to keep them the answers still go out, as long as there is a network. */
  private async keep(task: TaskData, openedFrom?: OfflineTaskEntry): Promise<KeptTask | undefined> {
    const { offline = false, duration, lastUpdated = new Date() } = openedFrom ?? {};
    try {
      return await this.files.keepUnsaved(task, { offline, duration, lastUpdated });
    } catch (error) {
      this.log.logToLocal(`The device does not keep the answers: ${String(error)}`, 'error');
      return undefined;
    }
  }

  /** Answers that the device does not keep are lost with a failure: that is told as a refusal. */
  private async sendOnly(task: TaskData): Promise<TaskData> {
    const reply = await this.tasks.saveTask(task).catch((error: unknown) => {
      this.log.logToLocal(`saved task failed, taskId=${task.nodeId}: ${String(error)}`, 'error');
      return null;
    });
    return resultOf(reply, task, false) ?? { message: CommonLabel.UNKNOWN_ERROR };
  }

  /** Sends the answers. What comes back is a task, a refusal, or null when the portal tells neither. */
  private async deliver(kept: KeptTask): Promise<TaskData | null> {
    const { entry, task } = kept;
    const { nodeId } = task;
    const before = await this.files.note(entry, { sent: true });
    // Answers that are no longer on the list were sent by a replay meanwhile.
    const wasSent = !before || !!before.sent;
    try {
      const reply = await this.tasks.saveTask(task);
      this.log.logToLocal(`saved task, taskId=${nodeId}, msg= ${reply?.message}`);
      const result = resultOf(reply, task, wasSent);
      if (result) await this.settle(kept, result, wasSent);
      return result;
    } catch (error) {
      this.log.logToLocal(`saved task failed, taskId=${nodeId}, retry = ${entry.retry}`);
      throw error;
    }
  }

  /** The portal's answer stands, whatever becomes of the device's copy. */
  private async settle(kept: KeptTask, result: TaskData, sent: boolean): Promise<void> {
    const { entry } = kept;
    try {
      if (result.message) {
        await this.files.note(entry, { sent });
        if (result.triggerTaskNodeId) await this.files.keepOpen(kept);
      } else {
        await (entry.offline ? this.files.replaceSent(kept, result) : this.files.removeSent(kept));
      }
    } catch (error) {
      this.log.logToLocal(`The offline task is not tidied up: ${String(error)}`, 'error');
    }
  }
}

/** An older save of a task that is still on its way must not arrive after a newer one. */
function oneByOne<T>(nodeDetailId: number, save: () => Promise<T>): Promise<T> {
  return withLock(`task ${nodeDetailId}`, save);
}
