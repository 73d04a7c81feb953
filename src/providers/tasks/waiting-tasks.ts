import { Injectable, signal } from '@angular/core';
import { isSameValue } from '@app/common/records';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import type { TaskData } from '@app/domain/tasks/task-data';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { onSessionEnd } from '@app/providers/session/session-end';

type Entries = readonly OfflineTaskEntry[];

const COMPLETED = 'task.waiting.completed';

/** The tasks whose answers wait on the device. The portal's lists do not know of them, so every card asks here. */
@Injectable({ providedIn: 'root' })
export class WaitingTasks {
  private readonly entries = signal<Entries>([]);

  constructor() {
    onSessionEnd(() => this.entries.set([]));
  }

  /** For `OfflineTaskFiles`: the present user's copies. */
  show(copies: Entries): void {
    this.entries.set(copies.filter(({ synced }) => !synced));
  }

  find({ id }: TaskListItem): OfflineTaskEntry | undefined {
    return this.entries().find(({ taskId }) => String(taskId) === String(id));
  }

  /** The key of what a card says in place of the portal's state; empty where nothing waits. */
  labelOf(task: TaskListItem): string {
    return labelOf(this.find(task));
  }

  /** The same for the task's own page, where the answers are seen: only a completion takes the place of the status. */
  completionOf({ nodeDetailId }: TaskData): string {
    const entry = this.entries().find((one) => isSameValue(one.nodeDetailId, nodeDetailId));
    return labelOf(entry) === COMPLETED ? COMPLETED : '';
  }
}

function labelOf(entry: OfflineTaskEntry | undefined): string {
  if (!entry) return '';
  if (entry.reported || entry.waitsFor === 'decision') return 'task.waiting.undecided';
  return entry.done ? COMPLETED : 'task.waiting.saved';
}
