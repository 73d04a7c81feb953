import { HttpErrorResponse } from '@angular/common/http';
import { DestroyRef, inject, Injectable } from '@angular/core';
import { afterNextFrame } from '@app/common/after-next-frame';
import { CommonLabel } from '@app/common/common-label';
import { isNullOrEmpty } from '@app/common/records';
import { text } from '@app/common/text';
import type { TaskData } from '@app/domain/tasks/task-data';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { Load, Portal } from '@app/providers/portal/portal';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { OpenTask } from './open-task';
import { TaskSaver } from './task-saver';

const MINUTE_MS = 60_000;
const WARNING_LEAD_MS = 5 * MINUTE_MS;
/** A task that expires later than this gets no timer. */
const WATCHED_MS = 60 * MINUTE_MS;

type Timer = ReturnType<typeof setTimeout>;

/** The reminder to save, and the warning before a task expires. */
@Injectable()
export class TaskTimers {
  private readonly appData = inject(AppDataService);
  private readonly open = inject(OpenTask);
  private readonly portal = inject(Portal);
  private readonly saver = inject(TaskSaver);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);

  private autoSaveTimer?: Timer;
  private autoSavePrompt?: AbortController;
  private expiryTimer?: Timer;
  private readonly expiryLoad = new Load();
  /** Keyed by node detail id. Remembered, because a task is shown again after each save and must not warn twice. */
  private readonly expiries = new Map<string, number>();
  private readonly warned = new Set<TaskData['nodeDetailId']>();

  constructor() {
    // Stops while another page is on top: the task of an open signature page must not be saved and replaced.
    whileShown(() => {
      this.setTimeOutForTaskAutoSave();
      return () => this.clearTimeOutForAutoSave();
    });
    inject(DestroyRef).onDestroy(() => this.clearTimeOut());
  }

  /** Call it each time that a task is shown. */
  restart(): void {
    this.clearTimeOut();
    this.setTimeOutForTaskAutoSave();
    void this.setExpireWarning();
  }

  private clearTimeOut(): void {
    this.clearTimeOutForAutoSave();
    clearTimeout(this.expiryTimer);
    this.expiryLoad.cancel();
  }

  private clearTimeOutForAutoSave(): void {
    clearTimeout(this.autoSaveTimer);
    this.autoSavePrompt?.abort();
  }

  private setTimeOutForTaskAutoSave(
    minutes = this.appData.getNumber('EEM_TASK_SAVING_TIME_MOBILE', 0),
  ): void {
    this.clearTimeOutForAutoSave();
    if (!(minutes > 0) || !this.open.isUnfinished() || this.open.isInMemory()) return;
    this.autoSaveTimer = setTimeout(() => void this.showAutoSaveConfirm(), minutes * MINUTE_MS);
  }

  private async showAutoSaveConfirm(): Promise<void> {
    if (!this.open.unsavedTasks().length) return this.setTimeOutForTaskAutoSave();
    const { signal } = (this.autoSavePrompt = new AbortController());
    await this.open.whenPaused();
    if (signal.aborted) return;
    // The save replaces the questions, while a sheet or the camera still has an answer for one of them.
    const isAnswering = this.uiTool.hasOpenOverlay() || UiTool.inBackgroundMode;
    if (isAnswering || this.open.exited) return this.setTimeOutForTaskAutoSave(1);

    this.autoSaveTimer = setTimeout(() => this.saveNow(), MINUTE_MS);
    const answer = await this.uiTool.ask({
      title: 'task.taskQuestionList.autosave',
      message: 'task.taskQuestionList.notsaveinwhile',
      answers: { now: 'task.taskQuestionList.now' },
      cancel: 'task.taskQuestionList.later',
      signal,
    });
    if (signal.aborted) return;
    if (answer === 'now') this.saveNow();
    else this.setTimeOutForTaskAutoSave();
  }

  private saveNow(): void {
    this.setTimeOutForTaskAutoSave();
    void this.saver.autoSave();
  }

  private async setExpireWarning(): Promise<void> {
    const { nodeDetailId, expiredTime } = this.open.task();
    if (!nodeDetailId || !this.open.isUnfinished()) return;
    const expiry =
      expiredTime ||
      this.expiries.get(String(nodeDetailId)) ||
      (await this.getTimeToNodeExpired(nodeDetailId));
    if (!expiry || expiry - Date.now() >= WATCHED_MS) return;
    const wait = Math.max(0, expiry - Date.now() - WARNING_LEAD_MS);
    this.expiryTimer = setTimeout(() => this.showAlertForExpired(nodeDetailId, expiry), wait);
  }

  /** Resolves with the moment of the expiry, or with nothing if the task does not expire. */
  private async getTimeToNodeExpired(nodeDetailId: number): Promise<number | undefined> {
    if (!UiTool.isWIFI) return undefined;
    const request = () =>
      afterNextFrame().then(() => this.taskSvc.getTimeToNodeExpired(nodeDetailId));
    const { ok, reply, error } = await this.portal.call(request, {
      overlay: false,
      silent: true,
      load: this.expiryLoad,
    });
    // A lost network is not worth an alert, and the request can notice it before the device does.
    const isCutOff = error instanceof HttpErrorResponse && error.status === 0;
    if (error && !isCutOff && UiTool.connected) this.uiTool.showError(error);
    if (!ok || isNullOrEmpty(reply)) return undefined;
    const expiry = Date.now() + Number(reply);
    this.expiries.set(String(nodeDetailId), expiry);
    return expiry;
  }

  private showAlertForExpired(nodeDetailId: number, expiry: number): void {
    const count = Math.ceil((expiry - Date.now()) / MINUTE_MS);
    const known = count > 0 ? this.warned : this.open.knownAsExpired;
    if (this.open.exited || known.has(nodeDetailId)) return;
    known.add(nodeDetailId);
    const key =
      count > 0 ? 'task.taskQuestionList.expiresSoon' : 'task.taskQuestionList.hasExpired';
    void this.uiTool.showAlert(CommonLabel.WARN, text(key, { count }));
  }
}
