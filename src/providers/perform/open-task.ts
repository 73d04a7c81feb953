import { computed, ElementRef, inject, Injectable, signal } from '@angular/core';
import { Subject } from 'rxjs';
import { requestCredential } from '@app/common/credential';
import { pause } from '@app/common/pause';
import { isSameValue } from '@app/common/records';
import {
  copyForSending,
  dedupeAllQuestionAttachments,
  mergePendingDeletions,
  type PendingDeletion,
} from '@app/domain/perform/attachment-identity';
import { prepareAnswers } from '@app/domain/perform/loaded-answers';
import { rootsOf } from '@app/domain/perform/question-tree';
import { checkUpcSelector } from '@app/domain/perform/response-templates';
import { savesAnswers, takesAnswers } from '@app/domain/perform/task-buttons';
import { addToTrail } from '@app/domain/perform/task-events';
import type { TaskPath } from '@app/domain/perform/follow-ups';
import {
  livesInParent,
  markUncompleted,
  relinkUncompleted,
} from '@app/domain/perform/triggered-tasks';
import type { Credential } from '@app/domain/session/credential';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { isCompleted, type TaskData, type TaskEvent } from '@app/domain/tasks/task-data';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { currentRole } from '@app/providers/session/current-role';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { LogService } from '@app/providers/storage/log.service';
import { type TaskDraft, keepDrafts } from '@app/providers/tasks/task-drafts';
import type { CopySource } from '@app/providers/tasks/task-repository';
import { UiTool } from '@app/providers/ui/ui-tool';
import { redrawAll } from './redraw';

const PAUSE_MS = 4000;

/** "loaded" comes from the portal or the opener; "autoSaved" replaces the record while the user is working on it. */
export type ShowReason = 'loaded' | 'restored' | 'returned' | 'saved' | 'autoSaved';

/** The state of one task page: the task on the screen, the tasks behind it, and what of them is not saved. */
@Injectable()
export class OpenTask {
  private readonly appData = inject(AppDataService);
  private readonly log = inject(LogService);
  private readonly page = currentPage('task-question-list-v30');

  readonly host = inject<ElementRef<Element>>(ElementRef).nativeElement;
  readonly parameters = this.page.parameters;
  /** The answers belong to this user, store and role, also if another one has begun before the page is gone. */
  readonly owner = currentRole();
  private readonly queryData = this.parameters.queryData ?? credentialFor(this.parameters.taskData);
  private readonly current = signal(this.parameters.taskData, { equal: () => false });

  /** The shown task. Its questions are changed in place. */
  readonly task = this.current.asReadonly();
  /**
   * Answers in a completed task that cannot be saved again would only be lost. Where the completion still waits on
   * the device, the save on leaving would take its place.
   */
  readonly readOnly = computed(() => {
    const task = this.task();
    const isDone = isCompleted(task) || !!task.doneFlag;
    return !!this.parameters.viewOnly || (isDone && !takesAnswers(task));
  });
  readonly shown = new Subject<ShowReason>();
  /** Emits a question that keeps the task from being completed. */
  readonly blocked = new Subject<QuestionLog>();
  /** Emits when the shown task is completed. */
  readonly finished = new Subject<void>();

  /** The parents of the shown task, the first one at the bottom. */
  taskArray: TaskData[] = [];
  /**
   * The launch task, to which Back returns from a task that it has started. This copy is shown if the task cannot be
   * fetched again.
   */
  launchTaskData?: TaskData;
  /** The task is completed, abandoned or released: there is nothing more to send. */
  exited = false;
  /** The page is gone. Late replies still update the copy on the device. */
  isClosed = false;

  /** Keyed by node detail id, because a trigger replaces the task's record. */
  readonly pendingDeletedAttachments = new Map<string, PendingDeletion[]>();
  /** For each task, the completion that waits on the device. */
  readonly queuedCompletions = new WeakMap<TaskData, TaskData>();
  /** Tasks whose answers wait on the device for the outbox. */
  readonly waiting = new WeakSet<TaskData>();
  /** Tasks that were completed on this page. It shows such a task until it has loaded the one to return to. */
  readonly completed = new WeakSet<TaskData>();
  /** The node detail ids of the tasks that the user knows to have expired. */
  readonly knownAsExpired = new Set<TaskData['nodeDetailId']>();
  /** For each task with unsaved changes, the number of the last one. */
  private readonly lastChanges = new WeakMap<TaskData, number>();
  /** Tasks whose answers neither the portal nor the device has stored. */
  private readonly onlyOnScreen = new WeakSet<TaskData>();
  /** Tasks for which the device may have answers that are not shown yet. */
  private readonly unchecked = new WeakSet<TaskData>();
  private readonly drafts = keepDrafts(() => this.draftsOfUnsaved());
  private changes = 0;
  private changedAt = 0;
  private request?: Promise<unknown>;

  constructor() {
    holdsUnsaved(
      () => this.changedTasks().some((task) => !savesAnswers(task)),
      'task.taskQuestionList.leaveUnclaimed',
    );
    holdsUnsaved(() => this.isOnlyOnScreen(), 'task.taskQuestionList.leaveUnsaved');
  }

  show(task: TaskData, reason: ShowReason): void {
    if (this.exited || this.isClosed) return;
    task.viewOnly = !!this.parameters.viewOnly;
    const deletions = this.pendingDeletedAttachments.get(String(task.nodeDetailId)) ?? [];
    mergePendingDeletions(task, deletions);
    if (deletions.length) this.markChanged(task);
    relinkUncompleted(task);
    dedupeAllQuestionAttachments(task);
    if (task.rootQuestionLog)
      checkUpcSelector(task.rootQuestionLog, this.appData.get('BASE_URL', ''));
    prepareAnswers(rootsOf(task));
    if (task.launchTask) this.launchTaskData ??= structuredClone(task);
    this.current.set(task);
    redrawAll();
    if (!task.viewOnly) {
      const { nodeDetailId, launchTask, launchedTask } = task;
      this.recordTaskEvent(
        'Task Loaded',
        `Task has been loaded id=${nodeDetailId},launch task = ${launchTask}, launched task = ${launchedTask}`,
      );
      this.log.logToLocal(`Task Name ${task.taskName}`);
    }
    this.shown.next(reason);
  }

  /** Changes fields of the shown task, but not its questions. */
  update(fields: TaskData): void {
    this.current.set(Object.assign(this.task(), fields));
  }

  /** Opens a triggered task that exists only inside the shown one. */
  showInside(task: TaskData): void {
    this.taskArray.push(this.task());
    // Its earlier changes are saved with its parent.
    this.markSaved(task);
    this.show(task, 'returned');
  }

  /** Returns from a triggered task that exists only inside its parent. */
  showParent(): void {
    const parent = this.taskArray.pop();
    if (parent) this.show(parent, 'returned');
  }

  /** Whether the shown task is a triggered one that the portal does not hold. */
  isInMemory(): boolean {
    return this.taskArray.length > 0 && livesInParent(this.task());
  }

  /** Whether the task is still to be done by this user, on this page. */
  isUnfinished(task = this.task()): boolean {
    const { viewOnly, fromTemplate } = this.parameters;
    const isOver = this.exited || this.completed.has(task) || isCompleted(task);
    return !isOver && !viewOnly && !fromTemplate;
  }

  /** The shown task and its parents, without those that are saved as a part of another. */
  heldTasks(): TaskData[] {
    return this.chain().filter((task, index) => index === 0 || !livesInParent(task));
  }

  /** The task on the portal that a save of the shown one goes to, and the tasks that lead from there to the shown one. */
  path(): TaskPath {
    const chain = this.chain();
    const inside = chain.slice(chain.lastIndexOf(this.heldTasks().at(-1) ?? this.task()));
    return [inside[0], ...inside.slice(1)];
  }

  /** The tasks that are saved automatically: this user has changed them since the last save, and may save them. */
  unsavedTasks(): TaskData[] {
    return this.changedTasks().filter(savesAnswers);
  }

  /** A task that is saved with its parent changes that too, and is to be done again. */
  markChanged(task = this.task()): void {
    const parent = livesInParent(task) && this.taskArray[this.chain().indexOf(task) - 1];
    if (parent) {
      markUncompleted(parent, task);
      this.markChanged(parent);
    }
    this.lastChanges.set(task, ++this.changes);
    this.changedAt = Date.now();
    this.keepDraft();
  }

  /** Has the device store the unsaved answers as they are now. */
  keepDraft(): void {
    this.drafts.changed();
  }

  /** While it looks for answers that wait on the device, nothing of the loaded task may be stored over them. */
  async withoutDrafts<T>(task: TaskData, search: () => Promise<T>): Promise<T> {
    this.unchecked.add(task);
    try {
      return await search();
    } finally {
      this.unchecked.delete(task);
      if (this.lastChange(task)) this.keepDraft();
    }
  }

  markSaved(task: TaskData): void {
    this.lastChanges.delete(task);
    this.onlyOnScreen.delete(task);
  }

  markOnlyOnScreen(task: TaskData): void {
    this.markChanged(task);
    this.onlyOnScreen.add(task);
  }

  /** Whether the device has all answers, so that nothing is lost if the page closes before they are sent. */
  isKept(): boolean {
    return this.drafts.isKept();
  }

  /** Resolves once the user has paused: a page or alert that opens in the middle of a word would swallow letters. */
  async whenPaused(): Promise<void> {
    const left = this.changedAt + PAUSE_MS - Date.now();
    if (left > 0) await pause(left).then(() => this.whenPaused());
  }

  /** The number of the last unsaved change, if any. A save compares it afterwards, to notice changes made meanwhile. */
  lastChange(task = this.task()): number | undefined {
    return this.lastChanges.get(task);
  }

  get isSending(): boolean {
    return !!this.request;
  }

  /** Runs what saves or ends a task, one at a time: each finds the state that the one before has left. */
  async enqueue<T>(send: () => Promise<T>): Promise<T> {
    while (this.request) await this.request;
    const result = send();
    const release = () => (this.request = undefined);
    this.request = result.then(release, release);
    return result;
  }

  /** Marks the shown task as completed. The page then moves on to the next task, or closes. */
  finish(): void {
    this.completed.add(this.task());
    this.finished.next();
  }

  /** Closes the page for good: leaving then neither saves nor abandons. */
  exit(): void {
    this.exited = true;
    void this.page.close();
  }

  close(): Promise<void> {
    return this.page.close();
  }

  credentialOf({ nodeId, nodeDetailId }: TaskData = this.task()): Credential {
    return { ...this.queryData, paramLong1: nodeId, paramLong2: nodeDetailId };
  }

  /** The entry of the downloaded copy that the page was opened with, where that is this task's. */
  offlineEntryOf({ nodeDetailId }: TaskData): OfflineTaskEntry | undefined {
    const { offlineTask } = this.parameters;
    return isSameValue(offlineTask?.nodeDetailId, nodeDetailId) ? offlineTask : undefined;
  }

  /** Tells the device whose answers it stores. */
  sourceOf(task: TaskData): CopySource {
    return { ...this.offlineEntryOf(task), owner: this.owner };
  }

  /** The record that a save without a completion sends. */
  recordOf(task: TaskData): TaskData {
    return {
      ...copyForSending(task),
      doneFlag: false,
      isAutoSave: false,
      credential: this.credentialOf(task),
    };
  }

  recordTaskEvent(eventType: string, eventDetials: string): void {
    this.record({ eventTime: new Date(), eventType, eventDetials });
  }

  record(event: TaskEvent, question?: QuestionLog): void {
    const { actionEvents, nodeDetailId, taskName } = this.task();
    if (!actionEvents) return;
    addToTrail(actionEvents, event, question);
    this.log.logToLocal(
      `${nodeDetailId}-${question?.questionContent ?? taskName}-${JSON.stringify(event)}`,
    );
  }

  private chain(): TaskData[] {
    return [...this.taskArray, this.task()];
  }

  /** Leaves out launch tasks, which are saved only at the user's request. */
  private changedTasks(): TaskData[] {
    return this.heldTasks().filter(
      (task) =>
        !!this.lastChange(task) &&
        this.isUnfinished(task) &&
        !task.launchTask &&
        !this.unchecked.has(task),
    );
  }

  private draftsOfUnsaved(): TaskDraft[] {
    return this.unsavedTasks().map((task) => ({
      task: this.recordOf(task),
      source: this.sourceOf(task),
    }));
  }

  /**
   * Whether leaving would lose answers. Without a network they are safe unless the device could not store them: a write
   * that is still to come is made on leaving.
   */
  private isOnlyOnScreen(): boolean {
    const isLost = !UiTool.connected && this.drafts.hasFailed();
    return this.unsavedTasks().some((task) => isLost || this.onlyOnScreen.has(task));
  }
}

function credentialFor({ credential, focusId }: TaskData): Credential {
  return credential ?? requestCredential(Number(focusId) > 0 ? { focusId: Number(focusId) } : {});
}
