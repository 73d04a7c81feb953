import { inject, Injectable } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { decryptFile, encryptFile } from '@app/device/file-cipher';
import { inTurn } from '@app/device/locks';
import {
  entryFileName,
  isTaskFile,
  offlineEntry,
  OfflineTaskEntry,
  readList,
  TaskFile,
  taskFileName,
  UploadReply,
  uploadName,
  withEntry,
  withoutEntry,
  writeList,
} from '@app/domain/tasks/offline-list';
import { TaskData } from '@app/domain/tasks/task-data';
import { LogService } from './log.service';
import { PortalClient } from './portal-client';
import { StorageService } from './storage.service';

const LIST_FILE = 'offline_task.data';

type Change = (list: OfflineTaskEntry[]) => OfflineTaskEntry[];

/** A task as its file holds it; the text tells a later save apart. */
export interface KeptTask {
  entry: OfflineTaskEntry;
  task: TaskData;
  text: string;
}

/**
 * Tasks that the device keeps for work without a network: an encrypted file for each, since answers can hold identity
 * numbers, and one list that tells how each file stands to what the portal has.
 */
@Injectable({ providedIn: 'root' })
export class OfflineTaskFiles extends PortalClient<'/mobileSupTaskServer'> {
  protected readonly path = '/mobileSupTaskServer';
  private readonly log = inject(LogService);
  private readonly storage = inject(StorageService);

  async loadOfflineTaskList(): Promise<OfflineTaskEntry[]> {
    try {
      return await this.readList();
    } catch (error) {
      this.log.logToLocal(`offline task : ${String(error)}`, 'error');
      return [];
    }
  }

  saveOfflineTaskList(list: OfflineTaskEntry[]): Promise<void> {
    return alone(() => this.changeList(() => list));
  }

  /**
   * Stores the task and answers its new entry, which is not yet on the list. With `onlyIfExists` a task that the
   * device does not keep is left alone, and the answer is null.
   */
  async saveOfflineTask(
    task: TaskData | null | undefined,
    onlyIfExists = false,
  ): Promise<OfflineTaskEntry | null> {
    const entry = entryOf(task);
    return alone(async () => {
      if (onlyIfExists && !(await this.isKept(entry.nodeDetailId))) return null;
      await this.writeTask(entry, JSON.stringify(task));
      return entry;
    });
  }

  /** Nobody has to wait for it: a failure is only logged. */
  async saveOfflineTaskToList(entry: OfflineTaskEntry): Promise<void> {
    this.log.logToLocal(`Adding offline Task - ${JSON.stringify(entry)}`);
    try {
      await alone(() => this.putOnList(entry));
    } catch (error) {
      this.log.logToLocal(`The offline task is not on the list: ${String(error)}`, 'error');
    }
  }

  async readOfflineTask(entry: OfflineTaskEntry): Promise<TaskData> {
    return (await this.readKept(entry)).task;
  }

  async readKept(entry: OfflineTaskEntry): Promise<KeptTask> {
    const text = await this.readFile(entry);
    return { entry, task: JSON.parse(text) as TaskData, text };
  }

  /** With `upload` the portal gets the file first, where it wants such files; the removal follows its answer. */
  async removeOfflineTask(nodeDetailId: number, upload = false): Promise<void> {
    if (!upload || !this.appData.getBoolean('UPLOAD_OFFLINE_TASK')) {
      return alone(() => this.removeTask(nodeDetailId));
    }
    if (!(await this.storage.ifExistsOfflineTaskFile(taskFileName(nodeDetailId)))) return;
    void this.uploadAndRemove({ nodeDetailId });
  }

  removeOfflineTaskFromList(nodeDetailId: number): Promise<void> {
    return alone(() => this.changeList((list) => withoutEntry(list, nodeDetailId)));
  }

  uploadTaskFiles(file: TaskFile): Promise<UploadReply> {
    return this.post('uploadTaskFiles', file);
  }

  /** Keeps answers that the portal does not have yet. The entry comes first: a file without one would never be sent. */
  async keepUnsaved(task: TaskData, more: Partial<OfflineTaskEntry>): Promise<KeptTask> {
    const entry = { ...entryOf(task), ...more, synced: false };
    const text = JSON.stringify(task);
    await alone(async () => {
      await this.putOnList(entry);
      await this.writeTask(entry, text);
    });
    return { entry, task, text };
  }

  /** Gives the portal the file of a task that it does not save, and removes it when it has arrived. */
  async uploadAndRemove(entry: OfflineTaskEntry): Promise<void> {
    try {
      const fileName = uploadName(entry.nodeDetailId);
      const kept = await this.readKept(entry);
      const upload = await this.uploadTaskFiles({ fileName, file: kept.text });
      if (!isSameValue(upload.responseCode, 200)) throw new Error(String(upload.response));
      await this.removeSent(kept);
    } catch (error) {
      this.log.logToLocal(`upload log failed:${String(error)}`, 'error');
    }
  }

  /** Removes every task that the device needs no longer, judged by its entry. */
  removeWhere(isDone: (entry: OfflineTaskEntry) => boolean): Promise<void> {
    return alone(async () => {
      const done = (await this.readList()).filter(isDone);
      for (const { nodeDetailId } of done) await this.removeTask(nodeDetailId);
    });
  }

  /** The portal has this task. What the user has saved since then has reached nobody yet, and stays. */
  removeSent({ entry, text }: KeptTask): Promise<void> {
    return alone(async () => {
      if ((await this.readFile(entry)) === text) await this.removeTask(entry.nodeDetailId);
    });
  }

  /** The same for a task that the user has taken along: the portal's answer takes the place of what was sent. */
  replaceSent({ entry, text }: KeptTask, reply: TaskData): Promise<void> {
    const confirmed = { retry: 0, synced: true, lastUpdated: new Date() };
    return alone(async () => {
      if ((await this.readFile(entry)) !== text) return;
      await this.putOnList({ ...entry, ...confirmed });
      const { offline, duration } = entry;
      const newEntry = { ...entryOf(reply), ...confirmed, offline, duration };
      await this.writeTask(newEntry, JSON.stringify(reply));
      await this.putOnList(newEntry);
    });
  }

  private async readFile({ nodeDetailId }: OfflineTaskEntry): Promise<string> {
    const { file } = await this.storage.getOfflineTaskFile(taskFileName(nodeDetailId));
    return decryptFile(file);
  }

  private async writeTask({ nodeDetailId }: OfflineTaskEntry, text: string): Promise<void> {
    const file = await encryptFile(text);
    await this.storage.replaceOfflineTaskFile({ fileName: taskFileName(nodeDetailId), file });
  }

  private async removeTask(nodeDetailId: number): Promise<void> {
    await this.storage.deleteOfflineTaskFile(taskFileName(nodeDetailId));
    await this.storage.deleteOfflineTaskFile(entryFileName(nodeDetailId));
    await this.changeList((list) => withoutEntry(list, nodeDetailId));
  }

  private isKept(nodeDetailId: number): Promise<boolean> {
    return this.storage.ifExistsOfflineTaskFile(taskFileName(nodeDetailId)).catch(() => false);
  }

  private putOnList(entry: OfflineTaskEntry): Promise<void> {
    return this.changeList((list) => withEntry(list, entry));
  }

  private async changeList(change: Change): Promise<void> {
    const before = await this.readList();
    const list = change(before);
    for (const entry of list.filter((one) => !before.includes(one)))
      await this.writeEntries(entryFileName(entry.nodeDetailId), [entry]);
    await this.writeEntries(LIST_FILE, list);
  }

  private async writeEntries(fileName: string, list: OfflineTaskEntry[]): Promise<void> {
    const file = new TextEncoder().encode(writeList(list));
    await this.storage.replaceOfflineTaskFile({ fileName, file });
  }

  private async readEntries(fileName: string): Promise<OfflineTaskEntry[] | null> {
    const { file } = await this.storage.getOfflineTaskFile(fileName);
    return readList(new TextDecoder().decode(file));
  }

  private async readList(): Promise<OfflineTaskEntry[]> {
    if (!(await this.storage.ifExistsOfflineTaskFile(LIST_FILE))) {
      this.log.logToLocal('no offline task file.');
      return [];
    }
    return (await this.readEntries(LIST_FILE)) ?? (await this.rebuildList());
  }

  private async rebuildList(): Promise<OfflineTaskEntry[]> {
    const names = (await this.storage.offlineTaskFileNames()).filter(isTaskFile);
    const list: OfflineTaskEntry[] = [];
    for (const name of names) list.push(await this.entryBeside(parseInt(name, 10)));
    return list;
  }

  /**
   * A task without an entry counts as still to be saved, also when it cannot be read now: later it may be readable.
   */
  private async entryBeside(nodeDetailId: number): Promise<OfflineTaskEntry> {
    const kept = await this.readEntries(entryFileName(nodeDetailId)).catch(() => null);
    if (kept?.length) return kept[0];
    const task = await this.readOfflineTask({ nodeDetailId }).catch(() => ({}));
    return offlineEntry({ ...task, nodeDetailId });
  }
}

function entryOf(task: TaskData | null | undefined): OfflineTaskEntry {
  if (!task?.nodeDetailId) throw new Error('Null Object');
  return offlineEntry({ ...task, nodeDetailId: task.nodeDetailId });
}

/** One change after another, in all tabs: each finds what the one before it has left. */
function alone<T>(change: () => Promise<T>): Promise<T> {
  return inTurn('offline tasks', change);
}
