import { inject, Injectable, Injector } from '@angular/core';
import { appState } from '@app/common/app-state';
import { onNetworkChange } from '@app/device/network';
import type { Credential } from '@app/domain/session/credential';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import type { TaskData } from '@app/domain/tasks/task-data';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { EventsService } from '@app/providers/navigation/events.service';
import { MonitoredTask } from '@app/providers/monitor/monitored-task';
import type { OfflineSync } from './offline-sync';
import { TaskServer } from './task-server';
import { UiTool } from '@app/providers/ui/ui-tool';

const REPLAY_INTERVAL_MS = 5 * 60_000;

/**
 * Everything that the app asks of the portal about tasks. It hands on what comes back: callers look for errors
 * themselves.
 */
@Injectable({ providedIn: 'root' })
export class TaskService extends MonitoredTask {
  private readonly appData = inject(AppDataService);
  private readonly events = inject(EventsService);
  private readonly injector = inject(Injector);
  private readonly tasks = new TaskServer('/mobileSupTaskServer');
  private readonly lists = new TaskServer('/mobileTaskListServer');
  private readonly lite = new TaskServer('/mobileTaskLiteServer');
  private isReplaying = false;

  // Performing a task
  readonly claimTask = this.tasks.operation('claimTask');
  readonly releaseTask = this.tasks.operation('releaseTask');
  /** The bare request. Screens save with `saveOrKeepTask`, which loses no answer. */
  readonly saveTask = this.tasks.operation('saveTask');
  readonly triggerTask = this.tasks.operation('triggerTask');
  readonly abandonTask = this.tasks.operation('abandonTask');
  readonly uploadAttachment = this.tasks.operation('uploadAttachment');
  readonly enterNumericAndCalculate = this.tasks.operation('enterNumericAndCalculate');
  readonly findHistory = this.tasks.operation('findHistory');
  readonly findResponseTemplateForUpc = this.tasks.operation('findResponseTemplateForUpc');
  readonly findResponseTemplateForDropdown = this.tasks.operation(
    'findResponseTemplateForDropdown',
  );
  /** The milliseconds until this performance of a task expires, asked for with its bare id. */
  readonly getTimeToNodeExpired = this.lists.operation('getTimeToNodeExpired');
  readonly findTaskByReadingAlertId = this.lists.operation('findTaskByReadingAlertId');
  readonly downloadOfflineTask = this.lists.operation('downloadOfflineTask');

  // Its side pages
  readonly initFeedback = this.tasks.operation('initFeedback');
  readonly sendFeedbackMessage = this.tasks.operation('sendFeedbackMessage');
  readonly initTaskReview = this.tasks.operation('initTaskReview');
  readonly saveTaskReview = this.tasks.operation('saveTaskReview');
  readonly findTaskReview = this.tasks.operation('findTaskReview');
  readonly initTaskRequest = this.tasks.operation('initTaskRequest');
  readonly sendTaskRequest = this.tasks.operation('sendTaskRequest');
  readonly initEscalate = this.tasks.operation('initEscalate');
  readonly escalate = this.tasks.operation('escalate');
  readonly getAssociateSelection = this.tasks.operation('getAssociateSelection');
  readonly misassignTask = this.tasks.operation('misassignTask');

  // New tasks
  readonly findTemplatesByUpc = this.tasks.operation('findTemplatesByUpc');
  readonly saveAndPerformUpcTask = this.tasks.operation('saveAndPerformUpcTask');
  readonly saveAndPerformUpcTaskLite = this.lite.operation('saveAndPerformUpcTaskLite');
  readonly saveAndPerformUpcFailedTask = this.tasks.operation('saveAndPerformUpcFailedTask');
  readonly saveAndPerformBarcodeTask = this.tasks.operation('saveAndPerformBarcodeTask');
  readonly enterStoreTask = this.tasks.operation('enterStoreTask');
  readonly getSearchingItemsForUI15 = this.tasks.operation('getSearchingItemsForUI15');
  readonly saveStoreTask = this.tasks.operation('saveStoreTask');
  readonly previewFastTask = this.tasks.operation('previewFastTask');

  /** Finds the task in `paramLong1`. The perform page goes on with the same credential, so it is completed in place. */
  findTask(credential: Credential): Promise<TaskData | null> {
    credential.paramString3 = this.appData.get('latitude', '');
    credential.paramString4 = this.appData.get('longitude', '');
    credential.paramString5 = appState.device_id;
    this.log.logToLocal(`find task start ${credential.paramLong1}`);
    return this.lists.operation('findTask')(credential);
  }

  /**
   * Saves the answers on the portal. Whatever happens to the network, the portal or the app, they stay on the device
   * until the portal has them. Null, or a rejection, says that they wait there.
   */
  async saveOrKeepTask(task: TaskData, openedFrom?: OfflineTaskEntry): Promise<TaskData | null> {
    return (await this.offlineSync()).save(task, openedFrom);
  }

  /** Sends one task that the device keeps; rejects with the reason when the portal does not take it. */
  async saveOfflineTaskToServer(entry: OfflineTaskEntry): Promise<void> {
    return (await this.offlineSync()).send(entry);
  }

  /** Sends what was saved without a network. Without a user the portal would refuse all of it. */
  async syncOfflineTaskToServer(): Promise<void> {
    if (!UiTool.connected || !appState.userInfo) return;
    try {
      await (await this.offlineSync()).replay();
    } catch (error) {
      this.log.logToLocal(`The offline tasks were not sent: ${String(error)}`, 'error');
    }
  }

  /** From now on that happens by itself: at each login, when the network is back, and every few minutes. */
  startAutoSaveOfflineTask(): void {
    if (this.isReplaying) return;
    this.isReplaying = true;
    const replay = () => void this.syncOfflineTaskToServer();
    this.events.subscribe(appState.EVENT_RELOAD_SIDE_MENU, replay);
    onNetworkChange(replay);
    setInterval(replay, REPLAY_INTERVAL_MS);
    replay();
  }

  /** It reads task times, and the date library is not for the start. */
  private async offlineSync(): Promise<OfflineSync> {
    return this.injector.get((await import('./offline-sync')).OfflineSync);
  }
}
