import { DestroyRef, inject } from '@angular/core';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import type { TaskData } from '@app/domain/tasks/task-data';
import { lockDraft } from './task-locks';
import { TaskRepository } from './task-repository';

/** Waits for a pause before it writes: quick answers are stored together, and the screen reacts to a tap first. */
const QUIET_MS = 500;
const RETRY_MS = 10_000;

export interface TaskDraft {
  /** As a plain save would send it. */
  task: TaskData;
  openedFrom?: OfflineTaskEntry | null;
}

export interface TaskDrafts {
  /** Call it after each change. */
  changed(): void;
  /** Whether a reload would lose nothing. */
  isKept(): boolean;
}

/**
 * Keeps the answers since the last save on the device, where they outlive a reload and an app that is ended in the
 * background. `unsaved` gives the tasks that the user has changed and may save. While the page is open, no replay sends
 * them; after a restart they are answers that wait. Call it in a field initializer of a page or of a service in its
 * `providers`.
 */
export function keepDrafts(unsaved: () => readonly TaskDraft[]): TaskDrafts {
  const repository = inject(TaskRepository);
  const releases = new Map<number, () => void>();
  let changes = 0;
  let kept = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const keep = ({ task, openedFrom }: TaskDraft): Promise<boolean> => {
    const id = task.nodeDetailId;
    if (id && !releases.has(id)) releases.set(id, lockDraft(id));
    return repository.keepDraft(task, openedFrom);
  };
  const schedule = (delay: number): void => {
    clearTimeout(timer);
    timer = setTimeout(() => void store(), delay);
  };
  const store = async (): Promise<void> => {
    if (kept === changes) return;
    const change = changes;
    clearTimeout(timer);
    const stored = await Promise.all(unsaved().map(keep));
    if (stored.every(Boolean)) kept = change;
    else schedule(RETRY_MS);
  };
  const leaveForeground = (): void => {
    if (document.hidden) void store();
  };
  /** The last answer may not be stored before the page is gone, so the browser asks. */
  const unload = (event: Event): void => {
    if (kept === changes || !unsaved().length) return;
    event.preventDefault();
    void store();
  };

  document.addEventListener('visibilitychange', leaveForeground);
  addEventListener('beforeunload', unload);
  inject(DestroyRef).onDestroy(() => {
    document.removeEventListener('visibilitychange', leaveForeground);
    removeEventListener('beforeunload', unload);
    clearTimeout(timer);
    changes = kept;
    for (const release of releases.values()) release();
  });

  return {
    changed() {
      changes++;
      schedule(QUIET_MS);
    },
    isKept: () => kept === changes,
  };
}
