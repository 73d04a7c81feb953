import { configurationText } from '@app/common/app-state';
import { isSameValue } from '@app/common/records';
import { allQuestions, rootsOf } from '@app/domain/perform/question-tree';
import { isAboveStore } from '@app/domain/session/org-levels';
import type { UserInfo } from '@app/domain/session/user-info';
import { enteredAnswers, hasDigestIn, ownAnswers } from './entered-answers';
import type { OfflineTaskEntry } from './offline-list';
import { COMPLETED, isCompleted, isUsableTask, type TaskData } from './task-data';

const DAY_MS = 24 * 60 * 60_000;
const MAX_WAIT_MS = 7 * DAY_MS;
const MAX_RETRIES = 6;

/** What to do with a stored copy when the device has a network again. */
export function stepFor(
  { due, stored, synced, offline, status }: OfflineTaskEntry,
  now = Date.now(),
): 'remove' | 'leave' | 'send' {
  // A task that was stored after its due time is kept for a full week too.
  const waitsSince = due && Math.max(due.getTime(), stored?.getTime() ?? 0);
  if (waitsSince && now - waitsSince > MAX_WAIT_MS) return 'remove';
  if (!synced) return 'send';
  return !offline || Number(status) === COMPLETED ? 'remove' : 'leave';
}

/**
 * The outcome of a save: the task as the portal has it now, or a refusal with its `message`. Null if the reply is
 * neither.
 */
export function resultOf(
  reply: TaskData | null,
  task: TaskData,
  wasSent: boolean,
): TaskData | null {
  if (reply && !reply.message && completesInBackground(task)) return completed(task);
  if (isUsableTask(reply)) return reply;
  if (!reply?.message) return null;
  // The portal already has these answers; only its reply was lost. This can't be assumed if the answers were never
  // sent: somebody else may have completed the task.
  const isOwnCompletion =
    wasSent && task.doneFlag && reply.message.includes('Task has been completed');
  return isOwnCompletion ? completed(task) : reply;
}

/**
 * Whether the portal only confirms that it has received a completed task, and processes it later. That is a setting of
 * the company.
 */
export function completesInBackground(task: TaskData): boolean {
  const isPlain = !task.hasActiveTrigger && !task.isImmediateTrigger && !task.auditItems?.length;
  return !!task.doneFlag && isPlain && configurationText('TASK_ASYNC_SAVE') === 'true';
}

function completed(task: TaskData): TaskData {
  return { ...task, nodeStatus: COMPLETED, message: '' };
}

/**
 * Whether the user has made this copy, in the current store. This is for copies without an owner; the task's own user
 * need not be the one who answered it. Users above store level have the task's store in the copy's credential.
 */
export function isAnsweredBy(copy: TaskData, user: UserInfo | null): boolean {
  const { associateId, focusId } = copy.credential ?? copy;
  return (
    isSameValue(associateId, user?.credential.associateId) &&
    (isSameValue(focusId, user?.credential.focusId) || isAboveStore(user ?? {}))
  );
}

export type Standing =
  /** The portal already has these answers. */
  | 'arrived'
  /** The answers can be sent: they replace nothing that somebody else has entered since the user began. */
  | 'next'
  | 'overtaken';

/** Compares stored answers with the current task on the portal. */
export function standingOf(
  copy: TaskData,
  now: TaskData,
  { base = [], sent }: OfflineTaskEntry,
): Standing {
  const given = enteredAnswers(copy);
  const there = enteredAnswers(now);
  const replacesNone = [...there].every(([question, answer]) => given.get(question) === answer);
  const isUnchanged = hasDigestIn(now, [base].flat());
  // In an open task, equal answers prove nothing: a follow-up was raised or removed, or the save never arrived.
  const hasArrived = isCompleted(now)
    ? isCompletedWith(copy, there) && (sent || !raisesTasks(copy))
    : sent && !copy.doneFlag && !isUnchanged && given.size === there.size;
  if (replacesNone && hasArrived) return 'arrived';
  return replacesNone || isUnchanged ? 'next' : 'overtaken';
}

/** The portal may have made tasks of the follow-ups by then. */
function isCompletedWith(copy: TaskData, there: ReadonlyMap<string, string>): boolean {
  return [...ownAnswers(copy).keys()].every((question) => there.has(question));
}

function raisesTasks(task: TaskData): boolean {
  return allQuestions(rootsOf(task)).some(({ triggeredTaskList }) => triggeredTaskList?.length);
}

/** Whether the portal has refused the answers, either with a message or with an empty reply. */
export function isFailure(result: TaskData | null): boolean {
  return !result || !!result.message;
}

export interface Failure {
  reason: 'refused' | 'unreachable';
  /** Whether the failure counts as a retry. On a poor connection it does not. */
  counts: boolean;
  /** Whether the portal accepts files of tasks that it could not save. */
  takesFiles: boolean;
  /** The maximum number of uploads for a refused task: 0 means no limit, NaN means no uploads. */
  uploadLimit: number;
}

type Counted = Pick<OfflineTaskEntry, 'retry' | 'upload_retry'>;

/** The new retry counts after a failed save, and whether the app gives up and uploads the task's file to support. */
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
