import { formatIonDateTime } from '@app/common/dates/control-texts';
import { storeRemove, storeSet } from '@app/device/storage/key-value-store';
import type { TaskData } from '@app/domain/tasks/task-data';

/** Tells the lists that a task is submitted, while the portal still works on its completion. */
export async function writeProcessingMarker(task: TaskData): Promise<void> {
  const processingDate = formatIonDateTime(new Date());
  await storeSet(keyOf(task), JSON.stringify({ processingDate }))
    .catch(() => sessionStorage.setItem(keyOf(task), processingDate))
    .catch(ignore);
}

export async function removeProcessingMarker(task: TaskData): Promise<void> {
  await storeRemove(keyOf(task)).catch(ignore);
  sessionStorage.removeItem(keyOf(task));
}

function keyOf({ nodeId }: TaskData): string {
  return `processing_node_${nodeId}`;
}

/** A marker is only a hint, and must never keep a task from being saved. */
function ignore(): void {
  return undefined;
}
