import { inject, Injectable } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { decryptFile, encryptFile } from '@app/device/file-cipher';
import {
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

/**
 * Tasks that the device keeps for work without a network: an encrypted file for each, since answers can hold identity
 * numbers, and one list that tells how each file stands to what the portal has.
 */
@Injectable({ providedIn: 'root' })
export class OfflineTaskFiles extends PortalClient<'/mobileSupTaskServer'> {
  protected readonly path = '/mobileSupTaskServer';
  private readonly log = inject(LogService);
  private readonly storage = inject(StorageService);
  private changing: Promise<unknown> = Promise.resolve();

  async loadOfflineTaskList(): Promise<OfflineTaskEntry[]> {
    try {
      return await this.readList();
    } catch (error) {
      this.log.logToLocal(`offline task : ${String(error)}`, 'error');
      return [];
    }
  }

  saveOfflineTaskList(list: OfflineTaskEntry[]): Promise<void> {
    return this.changeList(() => list);
  }

  /**
   * Stores the task and answers its new entry, which is not yet on the list. With `onlyIfExists` a task that the
   * device does not keep is left alone, and the answer is null.
   */
  async saveOfflineTask(
    task: TaskData | null | undefined,
    onlyIfExists = false,
  ): Promise<OfflineTaskEntry | null> {
    const nodeDetailId = task?.nodeDetailId;
    if (!nodeDetailId) throw new Error('Null Object');
    const fileName = taskFileName(nodeDetailId);
    if (onlyIfExists && !(await this.isKept(fileName))) return null;
    const file = await encryptFile(JSON.stringify(task));
    await this.storage.replaceOfflineTaskFile({ fileName, file });
    return offlineEntry({ ...task, nodeDetailId });
  }

  /** Nobody has to wait for it: a failure is only logged. */
  async saveOfflineTaskToList(entry: OfflineTaskEntry): Promise<void> {
    this.log.logToLocal(`Adding offline Task - ${JSON.stringify(entry)}`);
    try {
      await this.changeList((list) => withEntry(list, entry));
    } catch (error) {
      this.log.logToLocal(`The offline task is not on the list: ${String(error)}`, 'error');
    }
  }

  async readOfflineTask({ nodeDetailId }: OfflineTaskEntry): Promise<TaskData> {
    return JSON.parse(await this.readTask(taskFileName(nodeDetailId))) as TaskData;
  }

  /** With `upload` the portal gets the file first, where it wants such files; the removal follows its answer. */
  async removeOfflineTask(nodeDetailId: number, upload = false): Promise<void> {
    if (!upload || !this.appData.getBoolean('UPLOAD_OFFLINE_TASK')) {
      return this.removeTask(nodeDetailId);
    }
    if (!(await this.storage.ifExistsOfflineTaskFile(taskFileName(nodeDetailId)))) return;
    this.uploadAndRemove(nodeDetailId).catch((error: unknown) =>
      this.log.logToLocal(`upload log failed:${String(error)}`, 'error'),
    );
  }

  async removeOfflineTaskFromList(nodeDetailId: number): Promise<void> {
    await this.changeList((list) => withoutEntry(list, nodeDetailId));
  }

  uploadTaskFiles(file: TaskFile): Promise<UploadReply> {
    return this.post('uploadTaskFiles', file);
  }

  private async uploadAndRemove(nodeDetailId: number): Promise<void> {
    const fileName = uploadName(nodeDetailId);
    const file = await this.readTask(taskFileName(nodeDetailId));
    const { responseCode, response } = await this.uploadTaskFiles({ fileName, file });
    if (!isSameValue(responseCode, 200)) throw new Error(String(response));
    // What was saved while the file was on its way has reached nobody yet.
    if ((await this.readTask(taskFileName(nodeDetailId))) === file) {
      await this.removeTask(nodeDetailId);
    }
  }

  private async removeTask(nodeDetailId: number): Promise<void> {
    await this.storage.deleteOfflineTaskFile(taskFileName(nodeDetailId));
    await this.removeOfflineTaskFromList(nodeDetailId);
  }

  private isKept(fileName: string): Promise<boolean> {
    return this.storage.ifExistsOfflineTaskFile(fileName).catch(() => false);
  }

  private async readTask(fileName: string): Promise<string> {
    const { file } = await this.storage.getOfflineTaskFile(fileName);
    return decryptFile(file);
  }

  /** One change after another, each on the list that the one before it left. */
  private changeList(change: Change): Promise<void> {
    const changed = this.changing.then(async () => {
      const file = new TextEncoder().encode(writeList(change(await this.readList())));
      await this.storage.replaceOfflineTaskFile({ fileName: LIST_FILE, file });
    });
    this.changing = changed.catch(() => undefined);
    return changed;
  }

  private async readList(): Promise<OfflineTaskEntry[]> {
    if (!(await this.storage.ifExistsOfflineTaskFile(LIST_FILE))) {
      this.log.logToLocal('no offline task file.');
      return [];
    }
    const { file } = await this.storage.getOfflineTaskFile(LIST_FILE);
    return readList(new TextDecoder().decode(file)) ?? (await this.rebuildList());
  }

  /**
   * Nobody knows any more what the portal has confirmed, so every task counts as still to be saved. One that cannot be
   * read now gets its entry too: later it may be readable.
   */
  private async rebuildList(): Promise<OfflineTaskEntry[]> {
    const names = (await this.storage.offlineTaskFileNames()).filter(isTaskFile);
    const list: OfflineTaskEntry[] = [];
    for (const nodeDetailId of names.map((name) => parseInt(name, 10))) {
      const task = await this.readOfflineTask({ nodeDetailId }).catch(() => ({}));
      list.push(offlineEntry({ ...task, nodeDetailId }));
    }
    return list;
  }
}
