import type { OfflineTaskEntry } from './offline-list';
import { COMPLETED, TaskData } from './task-data';

const DAY_MS = 24 * 60 * 60_000;
const LONGEST_WAIT_MS = 7 * DAY_MS;
const MOST_RETRIES = 6;

/** What a replay does with an entry of the device's list. */
export function stepFor(
  { due, synced, offline, status }: OfflineTaskEntry,
  now = Date.now(),
): 'remove' | 'leave' | 'send' {
  if (due && now - due.getTime() > LONGEST_WAIT_MS) return 'remove';
  if (!synced) return 'send';
  return !offline || Number(status) === COMPLETED ? 'remove' : 'leave';
}

/** What became of a save. After "loggedOut" it is worth another try once somebody has logged in. */
export function outcomeOf(reply: TaskData | null): 'saved' | 'refused' | 'loggedOut' {
  if (!reply) return 'refused';
  const message = reply.message ?? '';
  // Another save was first, perhaps one whose answer never came back.
  if (!message || message.includes('Task has been completed')) return 'saved';
  return message.includes('Login Failed') ? 'loggedOut' : 'refused';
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

/** The entry as a failed save leaves it, and whether the app gives up and uploads the file for people to look at. */
export function afterFailure(
  entry: OfflineTaskEntry,
  { reason, counts, takesFiles, uploadLimit }: Failure,
): { entry: OfflineTaskEntry; givesUp: boolean } {
  const { retry = NaN, upload_retry: uploads = 1 } = entry;
  const step = counts ? 1 : 0;
  if (Number.isNaN(retry)) return { entry: { ...entry, retry: 1 }, givesUp: false };
  if (retry <= MOST_RETRIES) return { entry: { ...entry, retry: retry + step }, givesUp: false };
  if (!takesFiles) return { entry, givesUp: false };
  if (reason === 'unreachable' || uploadLimit === 0) return { entry, givesUp: true };
  if (!(uploads <= uploadLimit)) return { entry, givesUp: false };
  return { entry: { ...entry, upload_retry: uploads + step }, givesUp: true };
}
