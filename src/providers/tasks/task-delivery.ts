import { inject, Injectable } from '@angular/core';
import { withLock } from '@app/device/storage/locks';
import { mayHaveArrived, timeoutFor } from '@app/domain/portal/sending';
import { resultOf } from '@app/domain/tasks/replay';
import type { TaskData } from '@app/domain/tasks/task-data';
import { LogService } from '@app/providers/storage/log.service';
import { KeptTask, OfflineTaskFiles } from './offline-task-files';
import { TaskService } from './task.service';

/** Sends answers that the device keeps, for a save and for the replay. They are removed only when they have arrived. */
@Injectable({ providedIn: 'root' })
export class TaskDelivery {
  private readonly files = inject(OfflineTaskFiles);
  private readonly log = inject(LogService);
  private readonly tasks = inject(TaskService);

  /** Resolves with a task, a refusal, or null when the portal tells neither. Rejects on a transport failure. */
  async deliver(kept: KeptTask): Promise<TaskData | null> {
    const { entry, task } = kept;
    const { nodeId } = task;
    // Noted first: the app may be closed before the reply comes.
    const before = await this.files.note(entry, { sent: true });
    // Answers that are no longer on the list were sent by a replay meanwhile.
    const wasSent = !before || !!before.sent;
    try {
      const reply = await this.tasks.saveTask(task, { timeoutMs: timeoutFor(kept.text) });
      this.log.logToLocal(`saved task, taskId=${nodeId}, msg= ${reply?.message}`);
      const result = resultOf(reply, task, wasSent);
      if (result) await this.settle(kept, result, wasSent);
      return result;
    } catch (error) {
      this.log.logToLocal(`saved task failed, taskId=${nodeId}, retry = ${entry.retry}`);
      if (!mayHaveArrived(error)) await this.files.note(entry, { sent: wasSent });
      throw error;
    }
  }

  /** Updates the device's copy after a reply. Never rejects: the reply stands, whatever becomes of the copy. */
  async settle(kept: KeptTask, result: TaskData, sent: boolean): Promise<void> {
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
export function withTaskLock<T>(nodeDetailId: number, save: () => Promise<T>): Promise<T> {
  return withLock(`task ${nodeDetailId}`, save);
}
