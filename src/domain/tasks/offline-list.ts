import { addDayToDate } from '@app/common/dates/calendar';
import { formatDateWithFormat } from '@app/common/dates/display';
import { isValidDate, parseDateTime } from '@app/common/dates/reading';
import type { TaskData } from './task-data';

/** What the device knows of a task that it keeps, without opening the task's file. */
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
  /** The portal has everything that the file holds. */
  synced?: boolean;
  /** The user took the task along, for work without a network. */
  offline?: boolean;
  lastUpdated?: Date;
  /** When the task's file was written; that tells a later save of the task apart. */
  stored?: Date;
  /** The portal may have these answers: they went out, and no reply has refused them. */
  sent?: boolean;
  /** Names the next sending, through all its repetitions. */
  sendingId?: string;
  /** The digest of the answers that the portal had when the user began. */
  base?: string;
  /** They complete the task. */
  done?: boolean;
  /**
   * What has to come first: answers since the last save are sent by their page as long as it is open, and after
   * somebody else has answered the user decides.
   */
  waitsFor?: 'page' | 'decision';
  /** The user has read that the portal does not take them. */
  reported?: boolean;
  /** For how many milliseconds after its last update a copy taken along is good. */
  duration?: number;
}

export type CopyName = Pick<OfflineTaskEntry, 'nodeDetailId' | 'owner'>;

/** The file of a task that the portal did not take, for people to look at. */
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

/** A new entry; whoever stores the task says how the copy stands to the portal's. */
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

/** Whether the copy is of no more use. Answers that the portal has not confirmed are nowhere else, and stay. */
export function isPast({ synced, due }: OfflineTaskEntry, now = new Date()): boolean {
  return !!synced && !!due && due < addDayToDate(now, -DAYS_KEPT);
}

/** Whether both stand for the one copy that an owner has of a task. */
export function isSameCopy(one: CopyName, other: CopyName): boolean {
  return taskFileName(one) === taskFileName(other);
}

export function isSameSave(one: OfflineTaskEntry, other: OfflineTaskEntry): boolean {
  return isSameCopy(one, other) && one.stored?.getTime() === other.stored?.getTime();
}

/** The list with this entry in the place of its copy's older one. */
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

/** Dates travel in their ISO form: the next user of the device may write them in another order. */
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

/** The file beside the task's own that holds its entry, for when the list is damaged. */
export function entryFileName(copy: CopyName): string {
  return `${nameOf(copy)}.entry`;
}

/** Nothing for a file that holds no task. */
export function copyOfFile(fileName: string): CopyName | undefined {
  if (!fileName.endsWith(EXTENSION)) return undefined;
  const [id, owner] = fileName.slice(0, -EXTENSION.length).split(' ');
  return { nodeDetailId: Number(id), ...(owner && { owner }) };
}

function nameOf({ nodeDetailId, owner }: CopyName): string {
  return owner ? `${nodeDetailId} ${owner}` : String(nodeDetailId);
}

/** The name under which the portal gets the file of a task that it did not take. */
export function uploadName(nodeDetailId: number, now = new Date()): string {
  return `${nodeDetailId}_${formatDateWithFormat(now, 'yyyyMMddHHmm')}${EXTENSION}`;
}

/** A task without a due time is never late. */
function timeOf(text: string | null | undefined): Date | undefined {
  return text ? parseDateTime(text) : undefined;
}

/** Undefined leaves the member out. */
function storedDate(value: unknown): Date | undefined {
  const date = new Date(typeof value === 'string' ? value : NaN);
  return isValidDate(date) ? date : undefined;
}

function isEntry(value: unknown): value is OfflineTaskEntry {
  return typeof value === 'object' && value !== null && 'nodeDetailId' in value;
}
