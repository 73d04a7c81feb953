import { inject, Injectable } from '@angular/core';
import { decryptFile, encryptFile } from '@app/device/storage/file-cipher';
import {
  copyOfFile,
  type CopyName,
  entryFileName,
  isPast,
  isSameCopy,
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
 * Where the device keeps tasks: an encrypted file for each copy, since answers can hold identity numbers, and one list
 * of their entries. Each entry also lies beside its task, for when the list is damaged. Changes must not overlap.
 */
@Injectable({ providedIn: 'root' })
export class OfflineTaskStore {
  private readonly log = inject(LogService);
  private readonly storage = inject(StorageService);

  has(copy: CopyName): Promise<boolean> {
    return this.storage.ifExistsOfflineTaskFile(taskFileName(copy));
  }

  /** The text of a task's file. */
  async read(copy: CopyName): Promise<string> {
    const { file } = await this.storage.getOfflineTaskFile(taskFileName(copy));
    return decryptFile(file);
  }

  /** Stores the text of a task, of which the list says nothing new. */
  async write(entry: OfflineTaskEntry, text: string): Promise<void> {
    await this.storage.replaceOfflineTaskFile(await taskFile(entry, text));
  }

  async holds(entry: OfflineTaskEntry, text: string): Promise<boolean> {
    return (await this.read(entry).catch(() => null)) === text;
  }

  async remove(copy: CopyName): Promise<void> {
    await this.change(withoutEntry(await this.list(), copy), [], [copy]);
  }

  /** Puts another copy in the place of one, together with its text. */
  async replace(old: CopyName, entry: OfflineTaskEntry, text: string): Promise<void> {
    const list = withEntry(withoutEntry(await this.list(), old), entry);
    await this.change(list, [entryFile(entry), await taskFile(entry, text)], [old]);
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

  async find(copy: CopyName): Promise<OfflineTaskEntry | undefined> {
    return (await this.list()).find((entry) => isSameCopy(entry, copy));
  }

  /**
   * Puts the entry on the list, in the place of its copy's older one, together with the task's text where that is new.
   * What is long past is cleared away.
   */
  async putEntry(entry: OfflineTaskEntry, text?: string): Promise<void> {
    await this.removeWhere((other) => isPast(other) && !isSameCopy(other, entry));
    const task = text === undefined ? [] : [await taskFile(entry, text)];
    await this.change(withEntry(await this.list(), entry), [entryFile(entry), ...task]);
  }

  async removeEntry(copy: CopyName): Promise<void> {
    await this.change(withoutEntry(await this.list(), copy));
  }

  async replaceList(list: OfflineTaskEntry[]): Promise<void> {
    await this.change(list, list.map(entryFile));
  }

  /** All of it or nothing: the app may be closed at any moment. */
  private async change(
    list: OfflineTaskEntry[],
    stored: StoredFile[] = [],
    removed: CopyName[] = [],
  ): Promise<void> {
    await this.storage.changeOfflineTaskFiles(
      [listFile(LIST_FILE, list), ...stored],
      removed.flatMap((copy) => [taskFileName(copy), entryFileName(copy)]),
    );
  }

  private async readEntries(fileName: string): Promise<OfflineTaskEntry[] | null> {
    const { file } = await this.storage.getOfflineTaskFile(fileName);
    return readList(new TextDecoder().decode(file));
  }

  private async rebuildList(): Promise<OfflineTaskEntry[]> {
    const list: OfflineTaskEntry[] = [];
    for (const name of await this.storage.offlineTaskFileNames()) {
      const copy = copyOfFile(name);
      if (copy) list.push(await this.readBackupEntry(copy));
    }
    return list;
  }

  /**
   * A task without an entry counts as still to be saved, also when it cannot be read now: later it may be readable.
   */
  private async readBackupEntry(copy: CopyName): Promise<OfflineTaskEntry> {
    const kept = await this.readEntries(entryFileName(copy)).catch(() => null);
    if (kept?.length) return kept[0];
    const text = await this.read(copy).catch(() => '{}');
    const { nodeDetailId, owner } = copy;
    return offlineEntry({ ...(JSON.parse(text) as object), nodeDetailId }, owner);
  }
}

async function taskFile(copy: CopyName, text: string): Promise<StoredFile> {
  return { fileName: taskFileName(copy), file: await encryptFile(text) };
}

function entryFile(entry: OfflineTaskEntry): StoredFile {
  return listFile(entryFileName(entry), [entry]);
}

function listFile(fileName: string, list: OfflineTaskEntry[]): StoredFile {
  return { fileName, file: new TextEncoder().encode(writeList(list)) };
}
