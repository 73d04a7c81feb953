import { inject, Injectable } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { pendingDeletions } from '@app/domain/perform/attachment-identity';
import { backOut, livesInParent, markUncompleted } from '@app/domain/perform/triggered-tasks';
import { isUsableTask, type TaskData } from '@app/domain/tasks/task-data';
import { Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { LogService } from '@app/providers/storage/log.service';
import { TaskOpener } from '@app/providers/tasks/task-opener';
import { TaskSaving } from '@app/providers/tasks/task-saving';
import { TaskService } from '@app/providers/tasks/task.service';
import { OpenTask } from './open-task';
import { TaskSender } from './task-sender';

/** Moves the page from one task to another, and out of the last one. No unsaved answer is left behind. */
@Injectable()
export class TaskChain {
  private readonly log = inject(LogService);
  private readonly open = inject(OpenTask);
  private readonly opener = inject(TaskOpener);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly saving = inject(TaskSaving);
  private readonly sender = inject(TaskSender);
  private readonly taskSvc = inject(TaskService);
  /** The page can be left while such a task is still on the screen. */
  private readonly abandoned = new WeakSet<TaskData>();

  async goBack(): Promise<void> {
    const { open } = this;
    open.recordTaskEvent('Manually Leaving', 'User is clicking the back button.');
    if (open.isInMemory()) return open.showParent(backOut);
    const start = open.launchTaskData;
    const isStarted =
      start?.nodeDetailId && open.task().nodeDetailId && !isSameTask(start, open.task());
    if (!isStarted) return open.close();
    if (open.isSending || !(await this.leaveTasks())) return;

    const task = await this.fetchAgain(start);
    open.taskArray = [];
    open.launchTaskData = structuredClone(task);
    open.markChanged(task);
    open.show(task, task === start ? 'returned' : 'loaded');
  }

  /** The page is gone, however the user left it. */
  async unload(): Promise<void> {
    this.open.isClosed = true;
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
    // The item that is left has not started the next one.
    if (isSameTask(this.open.launchTaskData, task)) this.open.launchTaskData = undefined;
    this.open.show(item, 'loaded');
  }

  /** To the triggered task that the portal names when it refuses a completion. */
  async openRequiredTask(refusal: TaskData): Promise<void> {
    const { triggerTaskNodeId: nodeId, triggerTaskNodeDetailId: nodeDetailId } = refusal;
    const task = await this.saveAndFind({ nodeId, nodeDetailId });
    if (!task) return;
    this.ensureSnapshot();
    this.open.taskArray = [];
    this.open.show(task, 'loaded');
  }

  /** To one of the shown task's `uncompletedTriggerTasks`. */
  async openUncompleted(task: TaskData): Promise<void> {
    if (livesInParent(task)) return this.openInMemory(task);
    if (!(await this.saveUnsaved())) return;
    const fetched = await this.fetchAgain(task);
    this.ensureSnapshot();
    this.open.taskArray.push(this.open.task());
    this.open.show(fetched, 'loaded');
  }

  openInMemory(task: TaskData): void {
    this.open.markChanged();
    this.open.taskArray.push(this.open.task());
    this.open.show(task, 'returned');
  }

  /** To a triggered task of its own. The trigger request has brought the shown task's answers to the portal. */
  async openTriggered(task: TaskData): Promise<void> {
    const { open } = this;
    const parent = open.task();
    open.markSaved(parent);
    open.pendingDeletedAttachments.set(String(parent.nodeDetailId), pendingDeletions(parent));
    if (!(await this.saveUnsaved())) return;
    if (!parent.nodeDetailId) this.ensureSnapshot();
    else await this.sender.refreshWaitingCopy(parent);
    if (parent.nodeDetailId && !isSameTask(parent, task)) {
      open.launchTaskData = structuredClone(await this.fetchAgain(parent));
    }
    const fetched = await this.fetchAgain(task);
    open.taskArray = [];
    open.show(fetched, 'loaded');
  }

  /** A launched task exists only for the one sitting: left unfinished, it is abandoned. */
  private async leaveTasks(): Promise<boolean> {
    const { open } = this;
    await open.enqueue(async () => {
      const task = this.heldTasks().at(-1);
      if (!task?.launchedTask || !open.isUnfinished(task) || open.queuedCompletions.has(task))
        return;
      if (this.abandoned.has(task)) return;
      this.abandoned.add(task);
      open.recordTaskEvent('Leaving Task Page', 'abandonTask - launchedTask');
      open.markSaved(task);
      void this.abandonLaunched(task);
    });
    return this.saveUnsaved();
  }

  private async abandonLaunched(task: TaskData): Promise<void> {
    this.log.logToLocal(`abandonTask ${task.nodeId}-${task.taskName}`);
    const credential = { ...this.open.credentialOf(task), paramBool1: true };
    const { ok } = await this.portal.call(() => this.taskSvc.abandonTask(credential), {
      overlay: false,
    });
    if (ok) await this.saving.drop(task);
  }

  /** False where answers are still only on the screen. A launch task is never saved this way. */
  private saveUnsaved(): Promise<boolean> {
    const { open } = this;
    return open.enqueue(async () => {
      this.listTasksInMemory();
      let isSafe = true;
      for (const task of this.heldTasks()) {
        if (!open.lastChange(task) || !open.isUnfinished(task) || task.launchTask) continue;
        open.recordTaskEvent('Leaving Task Page', 'Saving task');
        const { outcome } = await this.sender.send(task, { doneFlag: false });
        isSafe &&= outcome === 'saved' || !open.lastChange(task);
      }
      return isSafe;
    });
  }

  /** Their parents must not be completed without them later. */
  private listTasksInMemory(): void {
    const { taskArray } = this.open;
    [...taskArray.slice(1), this.open.task()].forEach((child, index) => {
      if (taskArray[index] && livesInParent(child)) markUncompleted(taskArray[index], child);
    });
  }

  /** The shown task and its parents, without those that are saved as a part of another. */
  private heldTasks(): TaskData[] {
    const chain = [...this.open.taskArray, this.open.task()];
    return chain.filter((task, index) => index === 0 || !livesInParent(task));
  }

  /** A snapshot of another task stays. An older one of this task would bring old answers back. */
  private ensureSnapshot(): void {
    const { launchTaskData } = this.open;
    const task = this.heldTasks().at(-1);
    if (!launchTaskData || isSameTask(launchTaskData, task))
      this.open.launchTaskData = structuredClone(task);
  }

  private async saveAndFind(
    ids: TaskData,
    slots: { paramBool1?: boolean } = {},
  ): Promise<TaskData | undefined> {
    if (!(await this.saveUnsaved())) return undefined;
    return this.opener.find(() =>
      this.taskSvc.findTask({ ...this.open.credentialOf(ids), ...slots }),
    );
  }

  /** The task as the portal has it now, else as it is given. */
  private async fetchAgain(task: TaskData): Promise<TaskData> {
    if (!task.nodeId || !task.nodeDetailId) return task;
    const { reply } = await this.portal.call(
      () => this.taskSvc.findTask(this.open.credentialOf(task)),
      { silent: true },
    );
    return isUsableTask(reply) ? reply : task;
  }
}

function isSameTask(one: TaskData | undefined, other: TaskData | undefined): boolean {
  return !!one && !!other && isSameValue(one.nodeDetailId, other.nodeDetailId);
}
