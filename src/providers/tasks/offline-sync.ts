import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { CommonLabel } from '@app/common/common-label';
import { pause } from '@app/common/pause';
import { isSameValue } from '@app/common/records';
import { onNetworkChange } from '@app/device/network';
import { unlessBusy } from '@app/device/storage/locks';
import { SessionEnded } from '@app/domain/portal/reply-check';
import { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import { afterFailure, Failure, isFailure, stepFor } from '@app/domain/tasks/replay';
import { EventsService } from '@app/providers/navigation/events.service';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { LogService } from '@app/providers/storage/log.service';
import { KeptTask, OfflineTaskFiles } from './offline-task-files';
import { TaskDelivery, withTaskLock } from './task-delivery';
import { UiTool } from '@app/providers/ui/ui-tool';

const REPLAY_INTERVAL_MS = 5 * 60_000;
/** Uploads of given-up tasks follow each other at this distance. */
const UPLOAD_SPACING_MS = 1000;

/** The replay: sends the answers that wait on the device. Screens save with `TaskSaving`. */
@Injectable({ providedIn: 'root' })
export class OfflineSync {
  private readonly appData = inject(AppDataService);
  private readonly delivery = inject(TaskDelivery);
  private readonly events = inject(EventsService);
  private readonly files = inject(OfflineTaskFiles);
  private readonly log = inject(LogService);
  private isStarted = false;

  /** From now on the replay runs by itself: at each login, when the network is back, and every few minutes. */
  startAutoSaveOfflineTask(): void {
    if (this.isStarted) return;
    this.isStarted = true;
    const replay = () => void this.syncOfflineTaskToServer();
    this.events.subscribe('reloadSideMenu', (user) => (user ? replay() : void this.forgetSent()));
    onNetworkChange(replay);
    setInterval(replay, REPLAY_INTERVAL_MS);
    replay();
  }

  /** One pass at a time, whichever tab it runs in. Without a user the portal would refuse all of it. */
  async syncOfflineTaskToServer(): Promise<void> {
    if (!UiTool.connected || !appState.userInfo) return;
    try {
      await unlessBusy('offline replay', () => this.replay());
    } catch (error) {
      this.log.logToLocal(`The offline tasks were not sent: ${String(error)}`, 'error');
    }
  }

  /** At logout, the tasks that were taken along go. Answers that the portal does not have yet stay. */
  private async forgetSent(): Promise<void> {
    try {
      await this.files.removeWhere(({ synced }) => !!synced);
    } catch (error) {
      this.log.logToLocal(`The offline tasks were not removed: ${String(error)}`, 'error');
    }
  }

  /** Sends one task that the device keeps, and rejects with the reason when the portal does not take it. */
  async saveOfflineTaskToServer(entry: OfflineTaskEntry): Promise<void> {
    const result = await withTaskLock(entry.nodeDetailId, async () =>
      this.delivery.deliver(await this.files.readKept(entry)),
    );
    if (!result || result.message) throw new Error(result?.message || CommonLabel.UNKNOWN_ERROR);
  }

  private async replay(): Promise<void> {
    await this.files.removeWhere((entry) => stepFor(entry) === 'remove');
    const list = await this.files.loadOfflineTaskList();
    const waiting = list.filter((entry) => stepFor(entry) === 'send');
    await Promise.all(waiting.map((entry, position) => this.replayTask(entry, position)));
  }

  private async replayTask({ nodeDetailId }: OfflineTaskEntry, position: number): Promise<void> {
    try {
      const givenUp = await withTaskLock(nodeDetailId, () => this.retry(nodeDetailId));
      if (!givenUp) return;
      await pause(position * UPLOAD_SPACING_MS);
      await this.files.uploadAndRemove(givenUp);
    } catch (error) {
      this.log.logToLocal(`The offline task ${nodeDetailId} stays: ${String(error)}`, 'error');
    }
  }

  /** Returns the task when it is time to give it up. */
  private async retry(nodeDetailId: number): Promise<KeptTask | undefined> {
    // The user may have saved the task while it waited for its turn.
    const list = await this.files.loadOfflineTaskList();
    const waiting = list.find((entry) => isSameValue(entry.nodeDetailId, nodeDetailId));
    if (!waiting || stepFor(waiting) !== 'send') return undefined;

    const kept = await this.files.readKept(waiting);
    const { taskName } = kept.task;
    this.log.logToLocal(`Saveing offline task to server id=${nodeDetailId}, Task Name ${taskName}`);
    const reason = await this.delivery.deliver(kept).then(
      (result) => (isFailure(result) ? 'refused' : undefined),
      (error) => (error instanceof SessionEnded ? undefined : ('unreachable' as const)),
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
}
