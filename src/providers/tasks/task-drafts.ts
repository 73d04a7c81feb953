import { DestroyRef, inject } from '@angular/core';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import type { TaskData } from '@app/domain/tasks/task-data';
import { TaskSaving } from './task-saving';

const QUIET_MS = 1500;

export interface Draft {
  task: TaskData;
  openedFrom?: OfflineTaskEntry | null;
}

export interface Drafts {
  changed(): void;
  isKept(): boolean;
}

/** Stands in until the real one is merged. */
export function keepDrafts(unsaved: () => readonly Draft[]): Drafts {
  const saving = inject(TaskSaving);
  let [changes, kept] = [0, 0];
  let timer: ReturnType<typeof setTimeout> | undefined;
  const store = async (): Promise<void> => {
    const change = changes;
    const stored = await Promise.all(
      unsaved().map(({ task, openedFrom }) => saving.keep(task, openedFrom)),
    );
    if (stored.every(Boolean)) kept = change;
  };
  inject(DestroyRef).onDestroy(() => clearTimeout(timer));
  return {
    changed() {
      changes++;
      clearTimeout(timer);
      timer = setTimeout(() => void store(), QUIET_MS);
    },
    isKept: () => kept === changes,
  };
}
