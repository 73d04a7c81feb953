import { inject, Injectable } from '@angular/core';
import { hasFilesWithoutId, withIdsOfFiles } from '@app/domain/perform/attachment-identity';
import { isRefusal, SessionLeft } from '@app/domain/portal/reply-check';
import { mayHaveArrived, timeoutFor } from '@app/domain/portal/sending';
import { resultOf } from '@app/domain/tasks/replay';
import type { TaskData } from '@app/domain/tasks/task-data';
import { newSendingId } from '@app/providers/portal/sending-ids';
import { currentRole } from '@app/providers/session/current-role';
import { LogService } from '@app/providers/storage/log.service';
import { PortalAnswerDigests } from './portal-answer-digests';
import { KeptTask, OfflineTaskFiles } from './offline-task-files';
import { credentialOf } from './task-opener';
import { TaskService } from './task.service';

/** Sends answers that the device keeps, for a save and for the outbox. They are removed only when they have arrived. */
@Injectable({ providedIn: 'root' })
export class StoredTaskSender {
  private readonly files = inject(OfflineTaskFiles);
  private readonly portalAnswers = inject(PortalAnswerDigests);
  private readonly log = inject(LogService);
  private readonly tasks = inject(TaskService);

  /**
   * Resolves with the saved task, with a refusal, or with null for an empty reply. Rejects on a transport failure.
   * `present` is the portal's task, where the caller has just loaded it.
   */
  async deliver(kept: KeptTask, present?: TaskData | null): Promise<TaskData | null> {
    const { entry, task, text } = kept;
    const { nodeId } = task;
    const record = await this.recordToSend(task, present);
    // The steps before this one may have outlasted the role whose answers these are.
    if (entry.owner && entry.owner !== currentRole()) throw new SessionLeft();
    // Noted first: the app may be closed before the reply comes.
    const before = await this.files.updateEntry(entry, { sent: true });
    // Answers that are no longer on the list were sent by the outbox meanwhile.
    const wasSent = !before || !!before.sent;
    this.portalAnswers.rememberSent(task);
    try {
      const transport = { timeoutMs: timeoutFor(text), sendingId: entry.sendingId };
      const reply = await this.tasks.saveTask(record, transport);
      this.log.logToLocal(`saved task, taskId=${nodeId}, msg= ${reply?.message}`);
      const result = resultOf(reply, task, wasSent);
      await this.updateStoredCopy(kept, result, wasSent);
      return result;
    } catch (error) {
      this.log.logToLocal(`saved task failed, taskId=${nodeId}, retry = ${entry.retry}`);
      if (!mayHaveArrived(error)) await this.files.updateEntry(entry, { sent: wasSent });
      throw error;
    }
  }

  /**
   * The task with the ids of the files that the portal already has. Rejects if the portal does not answer; after a refusal
   * it judges the task itself.
   */
  async recordToSend(task: TaskData, present?: TaskData | null): Promise<TaskData> {
    if (!hasFilesWithoutId(task)) return task;
    const now = present === undefined && task.nodeDetailId ? await this.findPresent(task) : present;
    return withIdsOfFiles(task, now ?? {});
  }

  /** Updates the device's copy after a reply. Never rejects, since the answers were sent in any case. */
  async updateStoredCopy(kept: KeptTask, result: TaskData | null, wasSent: boolean): Promise<void> {
    const { entry } = kept;
    try {
      if (!result || result.message) {
        // The next attempt needs a new id, because the portal repeats its answer for the old one.
        const sent = !result || wasSent;
        await this.files.updateEntry(entry, { sent, sendingId: newSendingId() });
        if (result?.triggerTaskNodeId) await this.files.keepOpen(kept);
        return;
      }
      this.portalAnswers.remember(result);
      await this.files.confirm(kept, result);
    } catch (error) {
      this.log.logToLocal(`The offline task is not tidied up: ${String(error)}`, 'error');
    }
  }

  private async findPresent(task: TaskData): Promise<TaskData | null> {
    try {
      return await this.tasks.findTask(credentialOf(task));
    } catch (error) {
      if (isRefusal(error)) return null;
      throw error;
    }
  }
}
