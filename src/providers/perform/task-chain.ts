import { inject, Injectable } from '@angular/core';
import { pauseWhile } from '@app/common/pause';
import { isSameValue } from '@app/common/records';
import { TEXT_CURSOR } from '@app/common/text-cursor';
import { pendingDeletions } from '@app/domain/perform/attachment-identity';
import {
  isBegunTask,
  storeRaised,
  takeBackReading,
  type Trigger,
} from '@app/domain/perform/follow-ups';
import { livesInParent } from '@app/domain/perform/triggered-tasks';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { completesInBackground } from '@app/domain/tasks/replay';
import { COMPLETED, isCompleted, isUsableTask, type TaskData } from '@app/domain/tasks/task-data';
import { EventsService } from '@app/providers/navigation/events.service';
import { isCovered, whileShown } from '@app/providers/navigation/page-lifecycle';
import { Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved, Unsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';
import { beforeTimeOut } from '@app/providers/session/session-end';
import { LogService } from '@app/providers/storage/log.service';
import { TaskOpener } from '@app/providers/tasks/task-opener';
import { TaskRepository } from '@app/providers/tasks/task-repository';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { OpenTask } from './open-task';
import { type SaveFlags, OpenTaskSender } from './open-task-sender';
import { RaisedTasks } from './raised-tasks';
import { redraw } from './redraw';

/** Moves the page from one task to another, and out of the last one. No unsaved answer is left behind. */
@Injectable()
export class TaskChain {
  private readonly log = inject(LogService);
  private readonly open = inject(OpenTask);
  private readonly opener = inject(TaskOpener);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly raised = inject(RaisedTasks);
  private readonly repository = inject(TaskRepository);
  private readonly sender = inject(OpenTaskSender);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);
  private readonly unsaved = inject(Unsaved);
  /** Remembered, because the page can be left while an abandoned task is still on the screen. */
  private readonly abandoned = new WeakSet<TaskData>();
  /** The task that a reading has just raised. */
  private justRaised?: { task: TaskData; reading: QuestionLog };
  /** Another task is about to open: the shown one is saved, and not abandoned. */
  private isMovingOn = false;
  private isTimedOut = false;
  /** The node detail ids of the audit items that the user has chosen here, and not completed. */
  private readonly auditItems = new Set<string>();

  constructor() {
    this.open.finished.subscribe(() => {
      void this.raised.forget(this.open.task());
      void this.leaveFinished();
    });
    this.open.shown.subscribe(() => {
      if (this.justRaised?.task !== this.open.task()) this.justRaised = undefined;
    });
    holdsUnsaved(
      () => !this.isMovingOn && !!this.findLaunched(isBegunTask),
      'task.taskQuestionList.leaveLaunched',
    );
    beforeTimeOut(async () => void (this.isTimedOut = true));
    const events = inject(EventsService);
    whileShown(() => {
      void this.showSentTask();
      return events.subscribe('outboxArrived', () => void this.showSentTask());
    });
    whileShown(() => this.opener.registerOpenPage((task) => this.prepareReplacement(task)));
  }

  async goBack(): Promise<void> {
    const { open } = this;
    open.recordTaskEvent('Manually Leaving', 'User is clicking the back button.');
    if (open.isInMemory()) return this.leaveInMemory();
    const start = this.startOfShown();
    if (!start) return this.leavePage();
    const asks = !!this.findLaunched(isBegunTask);
    if (open.isSending || (asks && !(await this.unsaved.confirmDiscard(open.host)))) return;
    if (await this.leaveTasks()) await this.returnTo(start);
  }

  /** Runs when the page is gone, however the user left it, and before its session or role ends. */
  async unload(): Promise<void> {
    this.open.recordTaskEvent('Leaving Task Page', 'Task page is unloading');
    await this.leaveTasks();
  }

  /** Each item of an audit has answers of its own. */
  async openAuditItems(): Promise<void> {
    const task = this.open.task();
    const nodeDetailId = await this.pages.open('audit-items', {
      auditItems: task.auditItems ?? [],
      nodeDetailsId: task.nodeDetailId,
    });
    if (nodeDetailId === undefined || isSameValue(nodeDetailId, task.nodeDetailId)) return;
    const item = await this.saveAndFind(
      { nodeId: task.nodeId, nodeDetailId },
      { paramBool1: true },
    );
    if (!item) return;
    this.auditItems.add(String(nodeDetailId));
    // The item that is left has not started the next one.
    if (isSameTask(this.open.launchTaskData, task)) this.open.launchTaskData = undefined;
    this.open.show(item, 'loaded');
  }

  /** Opens the triggered task that the portal names when it refuses a completion. */
  async openRequiredTask(refusal: TaskData): Promise<void> {
    const { triggerTaskNodeId: nodeId, triggerTaskNodeDetailId: nodeDetailId } = refusal;
    const task = await this.saveAndFind({ nodeId, nodeDetailId });
    if (task) this.showHeld(task);
  }

  /** Opens another task that the portal holds and that was just fetched. */
  async openHeld(task: TaskData): Promise<void> {
    if (await this.mayMoveOn()) this.showHeld(task);
  }

  /** Opens one of the shown task's `uncompletedTriggerTasks`. */
  async openUncompleted(task: TaskData): Promise<void> {
    if (livesInParent(task)) return this.open.showInside(task);
    if (!(await this.mayMoveOn())) return;
    const fetched = await this.fetchAgain(task);
    this.ensureSnapshot();
    this.open.taskArray.push(this.open.task());
    this.open.show(fetched, 'loaded');
  }

  /** Opens a new task that an answer of the shown one has raised, and that is saved with it. */
  openRaised(trigger: Trigger, task: TaskData): void {
    storeRaised(trigger, task);
    this.open.markChanged();
    const { question } = trigger;
    this.justRaised = question.hasTemperatureByTypeValue ? { task, reading: question } : undefined;
    this.open.showInside(task);
  }

  /** Opens a triggered task that the portal holds. */
  async openTriggered(task: TaskData): Promise<void> {
    const { open } = this;
    const parent = open.task();
    open.pendingDeletedAttachments.set(String(parent.nodeDetailId), pendingDeletions(parent));
    if (!(await this.mayMoveOn())) return;
    if (!parent.nodeDetailId) this.ensureSnapshot();
    else await this.sender.refreshWaitingCopy(parent);
    if (parent.nodeDetailId && !isSameTask(parent, task)) {
      open.launchTaskData = structuredClone(await this.fetchAgain(parent));
    }
    const fetched = await this.fetchAgain(task);
    open.taskArray = [];
    open.show(fetched, 'loaded');
  }

  /** The task remains to be done with its answers. Only a blank one goes, with the reading that has just raised it. */
  private leaveInMemory(): void {
    const { open, justRaised } = this;
    const task = open.task();
    open.showParent();
    if (justRaised?.task !== task || isBegunTask(task)) return;
    takeBackReading(open.task(), justRaised.reading, task);
    open.markChanged();
    redraw(justRaised.reading);
  }

  private showHeld(task: TaskData): void {
    this.ensureSnapshot();
    this.open.taskArray = [];
    this.open.show(task, 'loaded');
  }

  /** The task that has started the shown one. */
  private startOfShown(): TaskData | undefined {
    const { launchTaskData: start } = this.open;
    const task = this.open.task();
    const isStarted = !!start?.nodeDetailId && !!task.nodeDetailId && !isSameTask(start, task);
    return isStarted ? start : undefined;
  }

  private async returnTo(start: TaskData, fetched?: TaskData): Promise<void> {
    const task = fetched ?? (await this.fetchAgain(start));
    this.open.taskArray = [];
    this.open.launchTaskData = structuredClone(task);
    this.open.show(task, task === start ? 'returned' : 'loaded');
  }

  /** Returns to the task that has started the completed one, if that is still to be done. */
  private async leaveFinished(): Promise<void> {
    const start = this.startOfShown();
    const task = start && (await this.fetchAgain(start));
    if (task && !isCompleted(task)) await this.returnTo(start, task);
    else this.open.exit();
  }

  /**
   * Shows the portal's record once the outbox has sent the answers that the shown task had left on the device. Unless the
   * user waits for it, an answer that is just being given comes first.
   */
  async showSentTask(isAwaited = false): Promise<void> {
    const { open } = this;
    const task = open.task();
    if (!open.waiting.has(task) || open.lastChange(task)) return;
    if ((await this.repository.findWaiting(task)) || task !== open.task()) return;
    const completion = open.queuedCompletions.get(task);
    // The portal goes on showing such a task as open for a while.
    const isDone = !!completion && completesInBackground(completion);
    const newest = isDone
      ? { ...task, nodeStatus: COMPLETED }
      : await this.fetchAgain(task, isAwaited);
    if (!isAwaited) await this.whenIdle();
    // Closing a completed task would take along the page on top of it. It looks again once that one is left.
    if (isCovered(open.host)) return;
    // The user may have saved the task again meanwhile, without reaching the portal.
    if (!(await this.repository.findWaiting(task))) this.replace(task, newest);
  }

  /** Shows the task as the portal has it now. */
  async showNewest(): Promise<void> {
    const task = this.open.task();
    this.replace(task, await this.fetchAgain(task));
  }

  /** Shows a newer record of the task, or closes a completed one. What the user has changed meanwhile stays. */
  private replace(task: TaskData, newest: TaskData): void {
    const { open } = this;
    if (newest === task || task !== open.task()) return;
    if (open.lastChange(task) || !open.isUnfinished(task)) return;
    if (!isCompleted(newest)) return open.show(newest, 'autoSaved');
    this.uiTool.toast('task.taskQuestionList.toastTaskSaveSuccess');
    open.finish();
  }

  /** An open alert, sheet or text field still has an answer for the shown record. */
  private whenIdle(): Promise<void> {
    const { open, uiTool } = this;
    const isAnswering = () => uiTool.hasOpenOverlay() || !!open.host.querySelector(TEXT_CURSOR);
    return pauseWhile(() => !open.isClosed && isAnswering());
  }

  /** Stores the unsaved answers before the same task opens on a new page, which then offers them. */
  private async prepareReplacement(task: TaskData): Promise<boolean> {
    const { open } = this;
    const shown = open.task();
    if (!isSameTask(task, shown)) return false;
    const isKept =
      !open.lastChange(shown) ||
      (open.unsavedTasks().includes(shown) && (await this.sender.keep(shown)));
    if (isKept) open.markSaved(shown);
    return isKept;
  }

  /** Answers are sent after the page has closed. Where the device cannot store them, they are sent before. */
  private async leavePage(): Promise<void> {
    const { open } = this;
    const tasks = open.isKept() ? [] : open.unsavedTasks();
    const kept = await Promise.all(tasks.map((task) => this.sender.keep(task)));
    if (kept.includes(false)) await this.saveUnsaved({ isLeaving: true });
    await this.pages.leave();
  }

  /**
   * Abandons an unfinished launched task, which exists only until its page is left, and saves the others. After a
   * time-out, about which nobody was asked, a launched task with answers is saved too.
   */
  private async leaveTasks(): Promise<boolean> {
    const { open } = this;
    await open.enqueue(async () => {
      const task = this.findLaunched((one) => !this.isTimedOut || !isBegunTask(one));
      if (!task) return;
      this.abandoned.add(task);
      open.recordTaskEvent('Leaving Task Page', 'abandonTask - launchedTask');
      open.markSaved(task);
      void this.abandonLaunched(task);
    });
    return this.saveUnsaved();
  }

  /** The unfinished launched task that leaving would abandon, if it passes the test. */
  private findLaunched(test: (task: TaskData) => boolean): TaskData | undefined {
    const { open } = this;
    const task = open.heldTasks().at(-1);
    if (!task?.launchedTask || !open.isUnfinished(task)) return undefined;
    const isOver = open.queuedCompletions.has(task) || this.abandoned.has(task);
    return !isOver && test(task) ? task : undefined;
  }

  private async abandonLaunched(task: TaskData): Promise<void> {
    this.log.logToLocal(`abandonTask ${task.nodeId}-${task.taskName}`);
    const credential = { ...this.open.credentialOf(task), paramBool1: true };
    const { ok } = await this.portal.call(() => this.taskSvc.abandonTask(credential), {
      overlay: false,
    });
    if (!ok) return;
    await this.raised.forget(task);
    await this.repository.drop(task, this.open.owner);
  }

  /** Whether another task may replace the shown one: saves its answers, and asks about what could not be saved. */
  private async mayMoveOn(): Promise<boolean> {
    if (!(await this.saveUnsaved())) return false;
    this.isMovingOn = true;
    const mayMoveOn = await this.unsaved.confirmDiscard(this.open.host);
    this.isMovingOn = false;
    return mayMoveOn;
  }

  /** Sends what this user has changed and may save. False where answers are still only on the screen. */
  private saveUnsaved(flags: Pick<SaveFlags, 'isLeaving'> = {}): Promise<boolean> {
    const { open } = this;
    return open.enqueue(async () => {
      let isSafe = true;
      for (const task of open.unsavedTasks()) {
        open.recordTaskEvent('Leaving Task Page', 'Saving task');
        const { outcome } = await this.sender.send(task, { ...flags, doneFlag: false });
        isSafe &&= outcome === 'saved' || !open.lastChange(task);
      }
      return isSafe;
    });
  }

  /** Remembers the task to return to. An earlier one stays, unless it is an older state of this task. */
  private ensureSnapshot(): void {
    const { launchTaskData } = this.open;
    const task = this.open.heldTasks().at(-1);
    if (!launchTaskData || isSameTask(launchTaskData, task))
      this.open.launchTaskData = structuredClone(task);
  }

  private async saveAndFind(
    ids: TaskData,
    slots: { paramBool1?: boolean } = {},
  ): Promise<TaskData | undefined> {
    if (!(await this.mayMoveOn())) return undefined;
    return this.opener.find(() =>
      this.taskSvc.findTask({ ...this.open.credentialOf(ids), ...slots }),
    );
  }

  /** The task as the portal has it now, or else the given one. */
  private async fetchAgain(task: TaskData, overlay = true): Promise<TaskData> {
    if (!task.nodeId || !task.nodeDetailId) return task;
    const credential = this.open.credentialOf(task);
    const id = String(task.nodeDetailId);
    // The portal would reopen an item that is completed by now.
    if (this.open.queuedCompletions.has(task)) this.auditItems.delete(id);
    if (this.auditItems.has(id)) credential.paramBool1 = true;
    const { reply } = await this.portal.call(() => this.taskSvc.findTask(credential), {
      overlay,
      silent: true,
    });
    if (!isUsableTask(reply)) return task;
    this.repository.rememberPortalAnswers(reply);
    return reply;
  }
}

function isSameTask(one: TaskData | undefined, other: TaskData | undefined): boolean {
  return !!one && !!other && isSameValue(one.nodeDetailId, other.nodeDetailId);
}
