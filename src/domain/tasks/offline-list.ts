import { addDayToDate } from '@app/common/dates/calendar';
import { formatDateWithFormat } from '@app/common/dates/display';
import { isValidDate, parseDateTime } from '@app/common/dates/reading';
import type { TaskData } from './task-data';

/**
 * The list entry of a task that is stored on the device. It is kept apart from the task's file, so that the file need
 * not be opened.
 */
export interface OfflineTaskEntry {
  associateId?: number | null;
  focusId?: number | null;
  /** Names the task's file, together with the owner. */
  nodeDetailId: number;
  /** The user, store and role for which the copy is kept. Earlier versions kept one for all users. */
  owner?: string;
  taskId?: number | null;
  taskName?: string | null;
  status?: number | null;
  start?: Date;
  due?: Date;
  /** Saves that the portal refused. */
  retry?: number;
  /** Uploads of the file after the app gave up on saving it. */
  upload_retry?: number;
  /** Whether the portal has everything that the file contains. */
  synced?: boolean;
  /** Whether the user has downloaded the task for offline work. */
  offline?: boolean;
  lastUpdated?: Date;
  /** The time at which the task's file was written. It distinguishes this save from later ones. */
  stored?: Date;
  /** Whether the answers were sent and not refused. The portal may have them then. */
  sent?: boolean;
  /** The id of the next sending, which stays the same for all retries. */
  sendingId?: string;
  /**
   * The digests of the answers that the portal had when the user began, and of those that the user has sent since without
   * a reply. Earlier versions stored only the first one.
   */
  base?: string | readonly string[];
  /** Whether the answers complete the task. */
  done?: boolean;
  /**
   * What must happen before the answers are sent. With `page`, the open page sends them itself. With `decision`,
   * somebody else has answered meanwhile and the user has to decide.
   */
  waitsFor?: 'page' | 'decision';
  /** Whether the user was told that the portal refuses the answers. */
  reported?: boolean;
  /** How long a downloaded copy is valid after its last update, in milliseconds. */
  duration?: number;
}

export type CopyName = Pick<OfflineTaskEntry, 'nodeDetailId' | 'owner'>;

/** The file of a task that the portal could not save, uploaded so that support can look at it. */
export interface TaskFile {
  fileName: string;
  file: string;
}

export interface UploadReply {
  /** 200 when the portal has stored the file. */
  responseCode?: number | string;
  response?: string | null;
}

const DATES = ['start', 'due', 'lastUpdated', 'stored'];
const DAYS_KEPT = 1;
const EXTENSION = '.task';

/** A new entry. The caller adds how the copy relates to the portal's task. */
export function offlineEntry(
  task: TaskData & { nodeDetailId: number },
  owner?: string,
): OfflineTaskEntry {
  return {
    ...(owner && { owner }),
    associateId: task.associateId,
    focusId: task.focusId,
    nodeDetailId: task.nodeDetailId,
    taskId: task.nodeId,
    taskName: task.taskName,
    status: task.nodeStatus,
    due: timeOf(task.endTime),
    start: timeOf(task.startTime),
    retry: 0,
    upload_retry: 1,
    stored: new Date(),
  };
}

/** Whether the copy can be deleted. Answers that the portal has not confirmed exist only here, so they are kept. */
export function isPast({ synced, due }: OfflineTaskEntry, now = new Date()): boolean {
  return !!synced && !!due && due < addDayToDate(now, -DAYS_KEPT);
}

/** Whether both entries are for the same owner's copy of the same task. */
export function isSameCopy(one: CopyName, other: CopyName): boolean {
  return taskFileName(one) === taskFileName(other);
}

export function isSameSave(one: OfflineTaskEntry, other: OfflineTaskEntry): boolean {
  return isSameCopy(one, other) && one.stored?.getTime() === other.stored?.getTime();
}

/** Adds the entry to the list, replacing the older one of the same copy. */
export function withEntry(
  list: readonly OfflineTaskEntry[],
  entry: OfflineTaskEntry,
): OfflineTaskEntry[] {
  return [...withoutEntry(list, entry), entry];
}

export function withoutEntry(
  list: readonly OfflineTaskEntry[],
  copy: CopyName,
): OfflineTaskEntry[] {
  return list.filter((entry) => !isSameCopy(entry, copy));
}

/** Dates are stored in ISO format, since the next user of the device may have another date format. */
export function writeList(list: readonly OfflineTaskEntry[]): string {
  return JSON.stringify(list);
}

/** The stored list, or null when the text is damaged. */
export function readList(text: string): OfflineTaskEntry[] | null {
  try {
    const list: unknown = JSON.parse(text, (name, value: unknown) =>
      DATES.includes(name) ? storedDate(value) : value,
    );
    return Array.isArray(list) && list.every(isEntry) ? list : null;
  } catch {
    return null;
  }
}

export function taskFileName(copy: CopyName): string {
  return nameOf(copy) + EXTENSION;
}

/** The file with a copy of the task's entry, which is read if the list is damaged. */
export function entryFileName(copy: CopyName): string {
  return `${nameOf(copy)}.entry`;
}

/** Parses the name of a task's file; undefined for any other file. */
export function copyOfFile(fileName: string): CopyName | undefined {
  if (!fileName.endsWith(EXTENSION)) return undefined;
  const [id, owner] = fileName.slice(0, -EXTENSION.length).split(' ');
  return { nodeDetailId: Number(id), ...(owner && { owner }) };
}

function nameOf({ nodeDetailId, owner }: CopyName): string {
  return owner ? `${nodeDetailId} ${owner}` : String(nodeDetailId);
}

/** The name for uploading the file of a task that the portal could not save. */
export function uploadName(nodeDetailId: number, now = new Date()): string {
  return `${nodeDetailId}_${formatDateWithFormat(now, 'yyyyMMddHHmm')}${EXTENSION}`;
}

/** Undefined if the task has no due time. */
function timeOf(text: string | null | undefined): Date | undefined {
  return text ? parseDateTime(text) : undefined;
}

/** Undefined for an unreadable date, which removes the field. */
function storedDate(value: unknown): Date | undefined {
  const date = new Date(typeof value === 'string' ? value : NaN);
  return isValidDate(date) ? date : undefined;
}

function isEntry(value: unknown): value is OfflineTaskEntry {
  return typeof value === 'object' && value !== null && 'nodeDetailId' in value;
}
