import { inject, Injectable } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { decryptFile, encryptFile } from '@app/device/storage/file-cipher';
import {
  entryFileName,
  isPast,
  isTaskFile,
  offlineEntry,
  OfflineTaskEntry,
  readList,
  taskFileName,
  withEntry,
  withoutEntry,
  writeList,
} from '@app/domain/tasks/offline-list';
import { LogService } from '@app/providers/storage/log.service';
import { StorageService, StoredFile } from '@app/providers/storage/storage.service';

const LIST_FILE = 'offline_task.data';

/**
 * Where the device keeps tasks: an encrypted file for each, since answers can hold identity numbers, and one list of
 * their entries. Each entry also lies beside its task, for when the list is damaged. Changes must not overlap.
 */
@Injectable({ providedIn: 'root' })
export class OfflineTaskStore {
  private readonly log = inject(LogService);
  private readonly storage = inject(StorageService);

  has({ nodeDetailId }: OfflineTaskEntry): Promise<boolean> {
    return this.storage.ifExistsOfflineTaskFile(taskFileName(nodeDetailId));
  }

  /** The text of a task's file. */
  async read({ nodeDetailId }: OfflineTaskEntry): Promise<string> {
    const { file } = await this.storage.getOfflineTaskFile(taskFileName(nodeDetailId));
    return decryptFile(file);
  }

  /** Stores the text of a task, of which the list says nothing new. */
  async write(entry: OfflineTaskEntry, text: string): Promise<void> {
    await this.storage.replaceOfflineTaskFile(await taskFile(entry, text));
  }

  async holds(entry: OfflineTaskEntry, text: string): Promise<boolean> {
    return (await this.read(entry).catch(() => null)) === text;
  }

  async remove(nodeDetailId: number): Promise<void> {
    await this.change(withoutEntry(await this.list(), nodeDetailId), [], [{ nodeDetailId }]);
  }

  async removeWhere(isDone: (entry: OfflineTaskEntry) => boolean): Promise<void> {
    const list = await this.list();
    const done = list.filter(isDone);
    if (!done.length) return;
    const others = list.filter((entry) => !done.includes(entry));
    await this.change(others, [], done);
  }

  async list(): Promise<OfflineTaskEntry[]> {
    if (!(await this.storage.ifExistsOfflineTaskFile(LIST_FILE))) {
      this.log.logToLocal('no offline task file.');
      return [];
    }
    return (await this.readEntries(LIST_FILE)) ?? (await this.rebuildList());
  }

  async find({ nodeDetailId }: OfflineTaskEntry): Promise<OfflineTaskEntry | undefined> {
    return (await this.list()).find((entry) => isSameValue(entry.nodeDetailId, nodeDetailId));
  }

  /**
   * Puts the entry on the list, in the place of its task's older one, together with the task's text where that is new.
   * What is long past is cleared away.
   */
  async enlist(entry: OfflineTaskEntry, text?: string): Promise<void> {
    await this.removeWhere(
      (other) => isPast(other) && !isSameValue(other.nodeDetailId, entry.nodeDetailId),
    );
    const task = text === undefined ? [] : [await taskFile(entry, text)];
    await this.change(withEntry(await this.list(), entry), [entryFile(entry), ...task]);
  }

  async unlist(nodeDetailId: number): Promise<void> {
    await this.change(withoutEntry(await this.list(), nodeDetailId));
  }

  async replaceList(list: OfflineTaskEntry[]): Promise<void> {
    await this.change(list, list.map(entryFile));
  }

  /** All of it or nothing: the app may be closed at any moment. */
  private async change(
    list: OfflineTaskEntry[],
    stored: StoredFile[] = [],
    removed: OfflineTaskEntry[] = [],
  ): Promise<void> {
    await this.storage.changeOfflineTaskFiles(
      [listFile(LIST_FILE, list), ...stored],
      removed.flatMap(({ nodeDetailId }) => [
        taskFileName(nodeDetailId),
        entryFileName(nodeDetailId),
      ]),
    );
  }

  private async readEntries(fileName: string): Promise<OfflineTaskEntry[] | null> {
    const { file } = await this.storage.getOfflineTaskFile(fileName);
    return readList(new TextDecoder().decode(file));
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
    const text = await this.read({ nodeDetailId }).catch(() => '{}');
    return offlineEntry({ ...(JSON.parse(text) as object), nodeDetailId });
  }
}

async function taskFile({ nodeDetailId }: OfflineTaskEntry, text: string): Promise<StoredFile> {
  return { fileName: taskFileName(nodeDetailId), file: await encryptFile(text) };
}

function entryFile(entry: OfflineTaskEntry): StoredFile {
  return listFile(entryFileName(entry.nodeDetailId), [entry]);
}

function listFile(fileName: string, list: OfflineTaskEntry[]): StoredFile {
  return { fileName, file: new TextEncoder().encode(writeList(list)) };
}
