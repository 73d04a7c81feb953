import { configurationText } from '@app/common/app-state';
import { isSameValue } from '@app/common/records';
import { allQuestions, rootsOf } from '@app/domain/perform/question-tree';
import { isAboveStore } from '@app/domain/session/org-levels';
import type { UserInfo } from '@app/domain/session/user-info';
import { answersDigest, enteredAnswers } from './entered-answers';
import type { OfflineTaskEntry } from './offline-list';
import { COMPLETED, isCompleted, isUsableTask, type TaskData } from './task-data';

const DAY_MS = 24 * 60 * 60_000;
const MAX_WAIT_MS = 7 * DAY_MS;
const MAX_RETRIES = 6;

/** What a replay does with an entry of the device's list. */
export function stepFor(
  { due, stored, synced, offline, status }: OfflineTaskEntry,
  now = Date.now(),
): 'remove' | 'leave' | 'send' {
  // Work on a task that was late already has its own week.
  const waitsSince = due && Math.max(due.getTime(), stored?.getTime() ?? 0);
  if (waitsSince && now - waitsSince > MAX_WAIT_MS) return 'remove';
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

/**
 * For copies without an owner: whether this user has made it, in the present store. A task's own user is not always who
 * answered it. Whoever works above the stores has performed it with the store of the task in his credential.
 */
export function isAnsweredBy(copy: TaskData, user: UserInfo | null): boolean {
  const { associateId, focusId } = copy.credential ?? copy;
  return (
    isSameValue(associateId, user?.credential.associateId) &&
    (isSameValue(focusId, user?.credential.focusId) || isAboveStore(user ?? {}))
  );
}

export type Standing =
  /** The portal has the same answers. */
  | 'arrived'
  /** They replace nothing that somebody else has answered since the user began. */
  | 'next'
  | 'overtaken';

/** How answers that have waited stand to the task as the portal has it now. */
export function standingOf(
  copy: TaskData,
  now: TaskData,
  { base, sent }: OfflineTaskEntry,
): Standing {
  const [given, there] = [enteredAnswers(copy), enteredAnswers(now)];
  const replacesNone = [...there].every(([question, answer]) => given.get(question) === answer);
  const isThere =
    replacesNone &&
    given.size === there.size &&
    (isCompleted(now) || !copy.doneFlag) &&
    // Tasks that an answer has raised may still travel inside the copy.
    (sent || !raisesTasks(copy));
  if (isThere) return 'arrived';
  return replacesNone || answersDigest(now) === base ? 'next' : 'overtaken';
}

function raisesTasks(task: TaskData): boolean {
  return allQuestions(rootsOf(task)).some(({ triggeredTaskList }) => triggeredTaskList?.length);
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
  if (retry <= MAX_RETRIES) return { counted: { retry: retry + step }, givesUp: false };
  if (!takesFiles) return { counted: {}, givesUp: false };
  if (reason === 'unreachable' || uploadLimit === 0) return { counted: {}, givesUp: true };
  if (!(uploads <= uploadLimit)) return { counted: {}, givesUp: false };
  return { counted: { upload_retry: uploads + step }, givesUp: true };
}
