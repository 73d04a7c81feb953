import { inject, Injectable } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { decryptFile, encryptFile } from '@app/device/file-cipher';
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
import { LogService } from './log.service';
import { StorageService } from './storage.service';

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

  async write({ nodeDetailId }: OfflineTaskEntry, text: string): Promise<void> {
    const file = await encryptFile(text);
    await this.storage.replaceOfflineTaskFile({ fileName: taskFileName(nodeDetailId), file });
  }

  async holds(entry: OfflineTaskEntry, text: string): Promise<boolean> {
    return (await this.read(entry).catch(() => null)) === text;
  }

  async remove(nodeDetailId: number): Promise<void> {
    await this.storage.deleteOfflineTaskFile(taskFileName(nodeDetailId));
    await this.storage.deleteOfflineTaskFile(entryFileName(nodeDetailId));
    await this.unlist(nodeDetailId);
  }

  async removeWhere(isDone: (entry: OfflineTaskEntry) => boolean): Promise<void> {
    const done = (await this.list()).filter(isDone);
    for (const { nodeDetailId } of done) await this.remove(nodeDetailId);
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

  /** Puts the entry on the list, in the place of its task's older one, and clears away what is long past. */
  async enlist(entry: OfflineTaskEntry): Promise<void> {
    await this.removeWhere(
      (other) => isPast(other) && !isSameValue(other.nodeDetailId, entry.nodeDetailId),
    );
    await this.replaceList(withEntry(await this.list(), entry), [entry]);
  }

  async unlist(nodeDetailId: number): Promise<void> {
    await this.replaceList(withoutEntry(await this.list(), nodeDetailId), []);
  }

  async replaceList(list: OfflineTaskEntry[], changed = list): Promise<void> {
    for (const entry of changed)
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
