import { configurationText } from '@app/common/app-state';
import { isSameValue } from '@app/common/records';
import type { OfflineTaskEntry } from './offline-list';
import { COMPLETED, isUsableTask, TaskData } from './task-data';

const DAY_MS = 24 * 60 * 60_000;
const LONGEST_WAIT_MS = 7 * DAY_MS;
const MOST_RETRIES = 6;

/** What a replay does with an entry of the device's list. */
export function stepFor(
  { due, stored, synced, offline, status }: OfflineTaskEntry,
  now = Date.now(),
): 'remove' | 'leave' | 'send' {
  // Work on a task that was late already has its own week.
  const waitsSince = due && Math.max(due.getTime(), stored?.getTime() ?? 0);
  if (waitsSince && now - waitsSince > LONGEST_WAIT_MS) return 'remove';
  if (!synced) return 'send';
  return !offline || Number(status) === COMPLETED ? 'remove' : 'leave';
}

/**
 * What a save has led to: the task as the portal has it now, or a refusal with its `message`. Null stands for a reply
 * that tells neither.
 */
export function resultOf(
  reply: TaskData | null,
  task: TaskData,
  wasSent: boolean,
): TaskData | null {
  if (reply && !reply.message && completesInBackground(task)) return completed(task);
  if (isUsableTask(reply)) return reply;
  if (!reply?.message) return null;
  // The reply to the same answers got lost; from anybody else's completion they would be missing.
  const isOwnCompletion =
    wasSent && task.doneFlag && reply.message.includes('Task has been completed');
  return isOwnCompletion ? completed(task) : reply;
}

/** Where the company has set it, the portal answers a plain completion with a receipt and does the work afterwards. */
export function completesInBackground(task: TaskData): boolean {
  const isPlain = !task.hasActiveTrigger && !task.isImmediateTrigger && !task.auditItems?.length;
  return !!task.doneFlag && isPlain && configurationText('TASK_ASYNC_SAVE') === 'true';
}

function completed(task: TaskData): TaskData {
  return { ...task, nodeStatus: COMPLETED, message: '' };
}

/** A task's owner is not always who answered it, and a shared device also holds the answers of colleagues. */
export function isAnsweredBy(copy: TaskData, associateId: number | undefined): boolean {
  return isSameValue(copy.credential?.associateId ?? copy.associateId, associateId);
}

/** Whether the portal has turned the answers down, in words or by an empty reply. */
export function isFailure(result: TaskData | null): boolean {
  return !result || !!result.message;
}

export interface Failure {
  reason: 'refused' | 'unreachable';
  /** On a poor connection a failure is nobody's fault. */
  counts: boolean;
  /** The portal takes files of tasks that it did not save. */
  takesFiles: boolean;
  /** How many uploads a refused task gets: 0 stands for no limit, NaN for none. */
  uploadLimit: number;
}

type Counted = Pick<OfflineTaskEntry, 'retry' | 'upload_retry'>;

/** What a failed save counts, and whether the app gives up and uploads the file for people to look at. */
export function afterFailure(
  { retry = NaN, upload_retry: uploads = 1 }: Counted,
  { reason, counts, takesFiles, uploadLimit }: Failure,
): { counted: Counted; givesUp: boolean } {
  const step = counts ? 1 : 0;
  if (Number.isNaN(retry)) return { counted: { retry: 1 }, givesUp: false };
  if (retry <= MOST_RETRIES) return { counted: { retry: retry + step }, givesUp: false };
  if (!takesFiles) return { counted: {}, givesUp: false };
  if (reason === 'unreachable' || uploadLimit === 0) return { counted: {}, givesUp: true };
  if (!(uploads <= uploadLimit)) return { counted: {}, givesUp: false };
  return { counted: { upload_retry: uploads + step }, givesUp: true };
}
