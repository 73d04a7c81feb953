import { DestroyRef, inject } from '@angular/core';
import type { TaskData } from '@app/domain/tasks/task-data';
import { type SoonStored, storeSoon } from '@app/providers/storage/store-soon';
import { lockDraft } from './task-locks';
import { type CopySource, TaskRepository } from './task-repository';

export interface TaskDraft {
  /** As a plain save would send it. */
  task: TaskData;
  source?: CopySource;
}

/**
 * Keeps the answers since the last save on the device, where they outlive a reload and an app that is ended in the
 * background. `unsaved` gives the tasks that the user has changed and may save. While the page is open, no replay sends
 * them; after a restart they are answers that wait. Call it in a field initializer of a page or of a service in its
 * `providers`.
 */
export function keepDrafts(unsaved: () => readonly TaskDraft[]): SoonStored {
  const repository = inject(TaskRepository);
  const releases = new Map<number, () => void>();
  const keep = ({ task, source }: TaskDraft): Promise<boolean | undefined> => {
    const id = task.nodeDetailId;
    if (id && !releases.has(id)) releases.set(id, lockDraft(id));
    return repository.keepDraft(task, source);
  };
  inject(DestroyRef).onDestroy(() => {
    for (const release of releases.values()) release();
  });
  return storeSoon(
    async () => {
      const kept = await Promise.all(unsaved().map(keep));
      return kept.includes(false) ? false : kept.every(Boolean) || undefined;
    },
    () => unsaved().length > 0,
  );
}
