import { addDayToDate, formatDateWithFormat, isValidDate, parseDateTime } from '@app/common/dates';
import { isSameValue } from '@app/common/records';
import type { TaskData } from './task-data';

/** What the device knows of a task that it keeps, without opening the task's file. */
export interface OfflineTaskEntry {
  associateId?: number | null;
  focusId?: number | null;
  /** Names the task's file: a task has one entry. */
  nodeDetailId: number;
  taskId?: number | null;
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
  /** For how many milliseconds after its last update a copy taken along is good. */
  duration?: number;
}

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

const DATES = ['start', 'due', 'lastUpdated'];
const DAYS_KEPT = 1;
const EXTENSION = '.task';

/** A new entry; whoever stores the task says how the copy stands to the portal's. */
export function offlineEntry(task: TaskData & { nodeDetailId: number }): OfflineTaskEntry {
  return {
    associateId: task.associateId,
    focusId: task.focusId,
    nodeDetailId: task.nodeDetailId,
    taskId: task.nodeId,
    status: task.nodeStatus,
    due: parseDateTime(task.endTime),
    start: parseDateTime(task.startTime),
    retry: 0,
    upload_retry: 1,
  };
}

/** The list with this entry in the place of its task's older one, and without what is long past. */
export function withEntry(
  list: readonly OfflineTaskEntry[],
  entry: OfflineTaskEntry,
  now = new Date(),
): OfflineTaskEntry[] {
  const oldest = addDayToDate(now, -DAYS_KEPT);
  // Answers that the portal has not confirmed are nowhere else.
  const isPast = ({ synced, due }: OfflineTaskEntry) => !!synced && !!due && due < oldest;
  return [...withoutEntry(list, entry.nodeDetailId).filter((other) => !isPast(other)), entry];
}

export function withoutEntry(
  list: readonly OfflineTaskEntry[],
  nodeDetailId: number,
): OfflineTaskEntry[] {
  return list.filter((entry) => !isSameValue(entry.nodeDetailId, nodeDetailId));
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

export function taskFileName(nodeDetailId: number): string {
  return `${nodeDetailId}${EXTENSION}`;
}

/** The file beside the task's own that holds its entry, for when the list is damaged. */
export function entryFileName(nodeDetailId: number): string {
  return `${nodeDetailId}.entry`;
}

export function isTaskFile(name: string): boolean {
  return name.endsWith(EXTENSION);
}

/** The name under which the portal gets the file of a task that it did not take. */
export function uploadName(nodeDetailId: number, now = new Date()): string {
  return `${nodeDetailId}_${formatDateWithFormat(now, 'yyyyMMddHHmm')}${EXTENSION}`;
}

/** Undefined leaves the member out. */
function storedDate(value: unknown): Date | undefined {
  const date = new Date(typeof value === 'string' ? value : NaN);
  return isValidDate(date) ? date : undefined;
}

function isEntry(value: unknown): value is OfflineTaskEntry {
  return typeof value === 'object' && value !== null && 'nodeDetailId' in value;
}
