import { inject, Injectable } from '@angular/core';
import { CommonLabel } from '@app/common/common-label';
import { isSameValue } from '@app/common/records';
import { inTurn, unlessBusy } from '@app/device/locks';
import { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import { afterFailure, Failure, outcomeOf, stepFor } from '@app/domain/tasks/replay';
import { TaskData } from '@app/domain/tasks/task-data';
import { AppDataService } from './app-data.service';
import { LogService } from './log.service';
import { KeptTask, OfflineTaskFiles } from './offline-task-files';
import { TaskService } from './task.service';
import { UiTool } from './ui-tool';

/** Uploads of given-up tasks follow each other at this distance. */
const UPLOAD_SPACING_MS = 1000;

/** Brings answers from the device to the portal. They are removed only when they have arrived. */
@Injectable({ providedIn: 'root' })
export class OfflineSync {
  private readonly appData = inject(AppDataService);
  private readonly files = inject(OfflineTaskFiles);
  private readonly log = inject(LogService);
  private readonly tasks = inject(TaskService);

  /** Saves the task on the screen; null says that its answers wait on the device for a network. */
  async save(task: TaskData, openedFrom?: OfflineTaskEntry): Promise<TaskData | null> {
    // A triggered task that the portal has not made yet is nothing that could be sent later.
    if (!task.nodeDetailId) return this.tasks.saveTask(task);
    return oneByOne(task.nodeDetailId, async () => {
      const kept = await this.keep(task, openedFrom);
      if (!kept) return this.tasks.saveTask(task);
      return UiTool.isWIFI ? this.deliver(kept) : null;
    });
  }

  /** Sends a task that the device keeps, and rejects with the reason when the portal does not take it. */
  async send(entry: OfflineTaskEntry): Promise<void> {
    const reply = await oneByOne(entry.nodeDetailId, async () =>
      this.deliver(await this.files.readKept(entry)),
    );
    if (outcomeOf(reply) !== 'saved') throw new Error(reply?.message || CommonLabel.UNKNOWN_ERROR);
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
      await new Promise((resolve) => setTimeout(resolve, position * UPLOAD_SPACING_MS));
      await this.files.uploadAndRemove(givenUp);
    } catch (error) {
      this.log.logToLocal(`The offline task ${nodeDetailId} stays: ${String(error)}`, 'error');
    }
  }

  /** Answers the entry when it is time to give the task up. */
  private async retry(nodeDetailId: number): Promise<OfflineTaskEntry | undefined> {
    // The user may have saved the task while it waited for its turn.
    const list = await this.files.loadOfflineTaskList();
    const entry = list.find((other) => isSameValue(other.nodeDetailId, nodeDetailId));
    if (!entry || stepFor(entry) !== 'send') return undefined;

    const kept = await this.files.readKept(entry);
    const { taskName } = kept.task;
    this.log.logToLocal(`Saveing offline task to server id=${nodeDetailId}, Task Name ${taskName}`);
    const reason = await this.deliver(kept).then(
      (reply) => (outcomeOf(reply) === 'refused' ? 'refused' : undefined),
      () => 'unreachable' as const,
    );
    if (!reason) return undefined;
    const { entry: counted, givesUp } = afterFailure(entry, this.failure(reason));
    if (counted !== entry) await this.files.saveOfflineTaskToList(counted);
    return givesUp ? counted : undefined;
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

  private async deliver(kept: KeptTask): Promise<TaskData | null> {
    const { nodeId } = kept.task;
    try {
      const reply = await this.tasks.saveTask(kept.task);
      this.log.logToLocal(`saved task, taskId=${nodeId}, msg= ${reply?.message}`);
      if (outcomeOf(reply) === 'saved') await this.settle(kept, reply);
      return reply;
    } catch (error) {
      this.log.logToLocal(`saved task failed, taskId=${nodeId}, retry = ${kept.entry.retry}`);
      throw error;
    }
  }

  /** The portal has the answers, whatever becomes of the device's copy. */
  private async settle(kept: KeptTask, reply: TaskData): Promise<void> {
    try {
      await (kept.entry.offline
        ? this.files.replaceSent(kept, reply)
        : this.files.removeSent(kept));
    } catch (error) {
      this.log.logToLocal(`The offline task is not tidied up: ${String(error)}`, 'error');
    }
  }
}

/** An older save of a task that is still on its way must not arrive after a newer one. */
function oneByOne<T>(nodeDetailId: number, save: () => Promise<T>): Promise<T> {
  return inTurn(`task ${nodeDetailId}`, save);
}
