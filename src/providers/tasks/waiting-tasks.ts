import { Injectable, signal } from '@angular/core';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { onSessionEnd } from '@app/providers/session/session-end';

type Entries = readonly OfflineTaskEntry[];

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
    const entry = this.find(task);
    if (!entry) return '';
    if (entry.reported || entry.waitsFor === 'decision') return 'task.waiting.undecided';
    return entry.done ? 'task.waiting.completed' : 'task.waiting.saved';
  }
}
