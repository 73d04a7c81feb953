import { formatIonDateTime, parseIonDateTime } from '@app/common/dates/control-texts';
import { storeGet, storeKeys, storeRemove, storeSet } from '@app/device/storage/key-value-store';
import type { TaskData } from '@app/domain/tasks/task-data';

const PREFIX = 'processing_node_';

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

/** When each marker was written, by the id of its task. A damaged one has an invalid date. */
export async function readProcessingMarkers(): Promise<Map<string, Date>> {
  const isMarker = (key: string) => key.startsWith(PREFIX);
  const texts = new Map<string, string | null | undefined>();
  for (const key of (await storeKeys().catch(() => [])).filter(isMarker))
    texts.set(key, await storedDate(key).catch(ignore));
  for (const key of Object.keys(sessionStorage).filter(isMarker))
    texts.set(key, sessionStorage.getItem(key));
  return new Map(
    [...texts].map(([key, text]) => [key.slice(PREFIX.length), parseIonDateTime(text)]),
  );
}

async function storedDate(key: string): Promise<string | undefined> {
  return (JSON.parse((await storeGet(key)) ?? '{}') as { processingDate?: string }).processingDate;
}

function keyOf({ nodeId }: TaskData): string {
  return `${PREFIX}${nodeId}`;
}

/** A marker is only a hint, and must never keep a task from being saved. */
function ignore(): undefined {
  return undefined;
}
