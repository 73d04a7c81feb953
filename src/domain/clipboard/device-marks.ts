import { isNullOrEmpty, isSameValue } from '@app/common/records';
import { text } from '@app/common/text';
import type { Sow2Data } from '@app/domain/home/dashboard';
import type { Credential } from '@app/domain/session/credential';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { canOpenTask, PROCESSING } from '@app/domain/tasks/task-status';

const PROCESSING_MS = 5 * 60_000;
/** The action codes of a task that the portal still takes to be open. */
const UNFINISHED = ['2', '7', '15', PROCESSING];

/** What only the device knows about tasks, by task id as text. */
export interface DeviceMarks {
  copies: ReadonlyMap<string, OfflineTaskEntry>;
  /** Tasks that were submitted but that the portal has not completed yet. */
  processing: ReadonlySet<string>;
}

export const NO_MARKS: DeviceMarks = { copies: new Map(), processing: new Set() };

/**
 * Whether a task is still marked as processing: for five minutes at most, or until the portal's card shows it as done.
 */
export function markerHolds(card: TaskListItem | undefined, written: Date, now: Date): boolean {
  const isRecent = now.getTime() - written.getTime() <= PROCESSING_MS;
  return isRecent && (!card || UNFINISHED.includes(String(card.desc2)));
}

/** What to do with a task's offline copy, given the portal's card of that task. */
export function copyVerdict(
  entry: OfflineTaskEntry,
  card: TaskListItem | undefined,
  { associateId, focusId }: Pick<Credential, 'associateId' | 'focusId'>,
): 'attach' | 'delete' | 'leave' {
  const isOwn = isSameValue(entry.associateId, associateId) && isSameValue(entry.focusId, focusId);
  if (!card || !entry.offline || !isOwn) return 'leave';
  if (card.offlineable) return 'attach';
  // Unconfirmed answers exist only in this copy.
  return entry.synced ? 'delete' : 'leave';
}

/** Adds the device's marks to a copy of the card: the next pass needs the portal's own action code. */
export function withMarks(
  task: TaskListItem,
  { copies, processing }: DeviceMarks,
  statusTexts: Sow2Data['taskStatusMap'],
): TaskListItem {
  const offlineTask = copies.get(String(task.id));
  const card = offlineTask ? { ...task, offlineTask } : task;
  if (!processing.has(String(task.id))) return card;
  const newTaskStatusV15 =
    statusTexts?.['completed'] ?? text('additionalTranslation.Completed', { count: 1 });
  return { ...card, desc2: PROCESSING, newTaskStatusV15 };
}

/** The classic board calls a pending task a future one. */
export function withFutureText(
  task: TaskListItem,
  statusTexts: Sow2Data['taskStatusMap'],
): TaskListItem {
  const told = task.newTaskStatusV15;
  if (!told || (told !== 'Pending' && told !== statusTexts?.['Pending'])) return task;
  const newTaskStatusV15 =
    statusTexts?.['Future'] ?? text('additionalTranslation.Future', { count: 1 });
  return { ...task, newTaskStatusV15 };
}

/** Unlike an on-demand task, a scheduled one needs an action code. */
export function canOpenScheduled(task: TaskListItem): boolean {
  return !isNullOrEmpty(task.desc2) && canOpenTask(task);
}
