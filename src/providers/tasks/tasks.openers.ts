/*
 * Opens the new store task page once its data has loaded.
 */
import { inject } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { Pages } from '@app/providers/navigation/pages';
import { TaskService } from './task.service';

export function openNewStoreTask(): Promise<unknown> {
  // Injected here because inject() fails in a callback that runs after the injection context has
  // ended.
  const tasks = inject(TaskService);
  return inject(Pages).loadAndOpen(
    'create-new-store-task',
    () => tasks.enterStoreTask(requestCredential()),
    (taskData) => ({ taskData }),
  );
}
