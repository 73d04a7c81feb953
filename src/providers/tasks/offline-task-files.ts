import { inject, Injectable } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { withLock } from '@app/device/storage/locks';
import {
  isSameSave,
  offlineEntry,
  OfflineTaskEntry,
  uploadName,
} from '@app/domain/tasks/offline-list';
import { timeoutFor } from '@app/domain/portal/sending';
import { TaskData } from '@app/domain/tasks/task-data';
import { LogService } from '@app/providers/storage/log.service';
import { OfflineTaskStore } from './offline-task-store';
import { PortalService } from '@app/providers/portal/portal-service';
import { AppDataService } from '@app/providers/storage/app-data.service';

/** A task as its file holds it; the text tells a later save apart. */
export interface KeptTask {
  entry: OfflineTaskEntry;
  task: TaskData;
  text: string;
}

/** Tasks that the device keeps for work without a network, and how each of them stands to what the portal has. */
@Injectable({ providedIn: 'root' })
export class OfflineTaskFiles {
  private readonly appData = inject(AppDataService);
  private readonly service = new PortalService('/mobileSupTaskServer');
  private readonly log = inject(LogService);
  private readonly store = inject(OfflineTaskStore);

  async loadOfflineTaskList(): Promise<OfflineTaskEntry[]> {
    try {
      return await this.store.list();
    } catch (error) {
      this.log.logToLocal(`offline task : ${String(error)}`, 'error');
      return [];
    }
  }

  saveOfflineTaskList(list: OfflineTaskEntry[]): Promise<void> {
    return alone(() => this.store.replaceList(list));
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
      if (onlyIfExists && !(await this.store.has(entry).catch(() => false))) return null;
      await this.store.write(entry, JSON.stringify(task));
      return entry;
    });
  }

  /** Nobody has to wait for it: a failure is only logged. */
  async saveOfflineTaskToList(entry: OfflineTaskEntry): Promise<void> {
    this.log.logToLocal(`Adding offline Task - ${JSON.stringify(entry)}`);
    try {
      await alone(() => this.store.enlist(entry));
    } catch (error) {
      this.log.logToLocal(`The offline task is not on the list: ${String(error)}`, 'error');
    }
  }

  async readOfflineTask(entry: OfflineTaskEntry): Promise<TaskData> {
    return JSON.parse(await this.store.read(entry)) as TaskData;
  }

  /** The task with its entry as both are now. */
  readKept(known: OfflineTaskEntry): Promise<KeptTask> {
    return alone(async () => {
      const text = await this.store.read(known);
      const entry = (await this.store.find(known)) ?? known;
      return { entry, task: JSON.parse(text) as TaskData, text };
    });
  }

  /** With `upload` the portal gets the file first, where it wants such files; the removal follows its answer. */
  async removeOfflineTask(nodeDetailId: number, upload = false): Promise<void> {
    if (!upload || !this.appData.getBoolean('UPLOAD_OFFLINE_TASK')) {
      return alone(() => this.store.remove(nodeDetailId));
    }
    if (!(await this.store.has({ nodeDetailId }))) return;
    void this.uploadAndRemove(await this.readKept({ nodeDetailId }));
  }

  removeOfflineTaskFromList(nodeDetailId: number): Promise<void> {
    return alone(() => this.store.unlist(nodeDetailId));
  }

  readonly uploadTaskFiles = this.service.post('uploadTaskFiles', { errorField: null });

  /** Keeps answers that the portal does not have yet. */
  async keepUnsaved(task: TaskData, more: Partial<OfflineTaskEntry>): Promise<KeptTask> {
    const text = JSON.stringify(task);
    return alone(async () => {
      const older = await this.store.find(entryOf(task));
      const sent = !!older?.sent && (await this.store.holds(older, text));
      const entry = { ...entryOf(task), ...more, synced: false, sent };
      await this.store.enlist(entry, text);
      return { entry, task, text };
    });
  }

  /** Changes the entry of these answers, and gives it as it was. A later save has replaced it by its own. */
  note(
    save: OfflineTaskEntry,
    change: Partial<OfflineTaskEntry>,
  ): Promise<OfflineTaskEntry | undefined> {
    return alone(async () => {
      const entry = await this.store.find(save);
      if (!entry || !isSameSave(entry, save)) return undefined;
      await this.store.enlist({ ...entry, ...change });
      return entry;
    });
  }

  /** Gives the portal the file of a task that it does not save, and removes it when it has arrived. */
  async uploadAndRemove(kept: KeptTask): Promise<void> {
    try {
      const fileName = uploadName(kept.entry.nodeDetailId);
      const timeoutMs = timeoutFor(kept.text);
      const upload = await this.uploadTaskFiles({ fileName, file: kept.text }, { timeoutMs });
      if (!isSameValue(upload.responseCode, 200)) throw new Error(String(upload.response));
      await this.removeSent(kept);
    } catch (error) {
      this.log.logToLocal(`upload log failed:${String(error)}`, 'error');
    }
  }

  /** Removes every task that the device needs no longer, judged by its entry. */
  removeWhere(isDone: (entry: OfflineTaskEntry) => boolean): Promise<void> {
    return alone(() => this.store.removeWhere(isDone));
  }

  /** The portal has this task. What the user has saved since then has reached nobody yet, and stays. */
  removeSent(kept: KeptTask): Promise<void> {
    return this.ifUnchanged(kept, () => this.store.remove(kept.entry.nodeDetailId));
  }

  /** The same for a task that the user has taken along: the portal's answer takes the place of what was sent. */
  replaceSent(kept: KeptTask, reply: TaskData): Promise<void> {
    const confirmed = { retry: 0, synced: true, lastUpdated: new Date() };
    return this.ifUnchanged(kept, async () => {
      await this.store.enlist({ ...kept.entry, ...confirmed });
      const { offline, duration } = kept.entry;
      const newEntry = { ...entryOf(reply), ...confirmed, offline, duration };
      await this.store.enlist(newEntry, JSON.stringify(reply));
    });
  }

  /** The portal does not complete the task yet. When it can, the user decides that again. */
  keepOpen(kept: KeptTask): Promise<void> {
    const text = JSON.stringify({ ...kept.task, doneFlag: false });
    return this.ifUnchanged(kept, () => this.store.write(kept.entry, text));
  }

  private ifUnchanged({ entry, text }: KeptTask, change: () => Promise<void>): Promise<void> {
    return alone(async () => {
      if (await this.store.holds(entry, text)) await change();
    });
  }
}

function entryOf(task: TaskData | null | undefined): OfflineTaskEntry {
  if (!task?.nodeDetailId) throw new Error('Null Object');
  return offlineEntry({ ...task, nodeDetailId: task.nodeDetailId });
}

/** One change after another, in all tabs: each finds what the one before it has left. */
function alone<T>(change: () => Promise<T>): Promise<T> {
  return withLock('offline tasks', change);
}
