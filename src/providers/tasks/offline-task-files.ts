import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { isSameValue } from '@app/common/records';
import { withLock } from '@app/device/storage/locks';
import { timeoutFor } from '@app/domain/portal/sending';
import { roleKey } from '@app/domain/session/credential';
import { answersDigest } from '@app/domain/tasks/entered-answers';
import {
  type CopyName,
  isSameCopy,
  isSameSave,
  offlineEntry,
  type OfflineTaskEntry,
  uploadName,
} from '@app/domain/tasks/offline-list';
import { isAnsweredBy } from '@app/domain/tasks/replay';
import type { TaskData } from '@app/domain/tasks/task-data';
import { PortalService } from '@app/providers/portal/portal-service';
import { newSendingId } from '@app/providers/portal/sending-ids';
import { currentRole } from '@app/providers/session/current-role';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { LogService } from '@app/providers/storage/log.service';
import { OfflineTaskStore } from './offline-task-store';
import { WaitingTasks } from './waiting-tasks';

/** A task as its file holds it; the text tells a later save apart. */
export interface KeptTask {
  entry: OfflineTaskEntry;
  task: TaskData;
  text: string;
}

/**
 * Tasks that the device keeps for work without a network, and whether the portal has their answers. Users who share the
 * device have copies of their own: one that is named without an owner is the present user's.
 */
@Injectable({ providedIn: 'root' })
export class OfflineTaskFiles {
  private readonly appData = inject(AppDataService);
  private readonly service = new PortalService('/mobileSupTaskServer');
  private readonly log = inject(LogService);
  private readonly store = inject(OfflineTaskStore);
  private readonly waitingTasks = inject(WaitingTasks);

  async loadOfflineTaskList(owner = currentRole()): Promise<OfflineTaskEntry[]> {
    try {
      return await withListLock(async () => {
        const own = await this.own(owner);
        if (owner === currentRole()) this.waitingTasks.show(own);
        return own;
      });
    } catch (error) {
      this.log.logToLocal(`offline task : ${String(error)}`, 'error');
      return [];
    }
  }

  /** The answers that wait on the device, whoever has given them. */
  findAllWaiting(): Promise<OfflineTaskEntry[]> {
    return withListLock(async () => (await this.store.list()).filter(({ synced }) => !synced));
  }

  saveOfflineTaskList(list: OfflineTaskEntry[]): Promise<void> {
    return withListLock(async () => {
      const own = await this.own();
      const others = (await this.store.list()).filter(
        (entry) => !own.some((one) => isSameCopy(one, entry)),
      );
      await this.store.replaceList([...others, ...list]);
    });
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
    return withListLock(async () => {
      if (onlyIfExists && !(await this.store.has(entry).catch(() => false))) return null;
      await this.store.write(entry, JSON.stringify(task));
      return entry;
    });
  }

  /** Nobody has to wait for it: a failure is only logged. */
  async saveOfflineTaskToList(entry: OfflineTaskEntry): Promise<void> {
    this.log.logToLocal(`Adding offline Task - ${JSON.stringify(entry)}`);
    try {
      await this.change(() => this.store.putEntry(entry));
    } catch (error) {
      this.log.logToLocal(`The offline task is not on the list: ${String(error)}`, 'error');
    }
  }

  async readOfflineTask(entry: OfflineTaskEntry): Promise<TaskData> {
    return (await this.readKept(entry)).task;
  }

  /** The task with its entry as both are now. */
  readKept(known: OfflineTaskEntry): Promise<KeptTask> {
    return withListLock(async () => {
      const entry = await this.find(known);
      const text = await this.store.read(entry);
      return { entry, task: JSON.parse(text) as TaskData, text };
    });
  }

  /** With `upload` the portal gets the file first, where it wants such files; the removal follows its answer. */
  async removeOfflineTask(nodeDetailId: number, upload = false): Promise<void> {
    if (!upload || !this.appData.getBoolean('UPLOAD_OFFLINE_TASK')) {
      return this.remove({ nodeDetailId });
    }
    const kept = await this.readKept({ nodeDetailId }).catch(() => undefined);
    if (kept) void this.uploadAndRemove(kept);
  }

  remove(copy: CopyName): Promise<void> {
    return this.change(async () => this.store.remove(await this.find(copy)));
  }

  removeOfflineTaskFromList(nodeDetailId: number): Promise<void> {
    return withListLock(async () => this.store.removeEntry(await this.find({ nodeDetailId })));
  }

  readonly uploadTaskFiles = this.service.read('uploadTaskFiles', { errorField: null });

  /** Keeps answers that the portal does not have yet. */
  async keepUnsaved(task: TaskData, more: Partial<OfflineTaskEntry>): Promise<KeptTask> {
    const added = entryOf(task);
    const text = JSON.stringify(task);
    return this.change(async () => {
      const older = await this.find({ ...added, ...more });
      const sent = older.sent ? await this.store.read(older).catch(() => null) : null;
      // The very same answers are the same sending, which may have arrived already.
      const isRepeated = sent === text;
      const unanswered = sent && !isRepeated ? [answersDigest(JSON.parse(sent) as TaskData)] : [];
      const entry: OfflineTaskEntry = {
        ...added,
        ...more,
        base: [more.base ?? older.base ?? [], unanswered].flat(),
        done: !!task.doneFlag,
        synced: false,
        sent: isRepeated,
        sendingId: (isRepeated && older.sendingId) || newSendingId(),
      };
      await this.store.putEntry(entry, text);
      return { entry, task, text };
    });
  }

  /**
   * Changes the entry of these answers, and gives it as it was: nothing where a later save has replaced it by its own.
   * Never rejects: on a full device the answers go out without the note.
   */
  async updateEntry(
    save: OfflineTaskEntry,
    change: Partial<OfflineTaskEntry>,
  ): Promise<OfflineTaskEntry | undefined> {
    try {
      return await this.change(async () => {
        const entry = await this.store.find(save);
        if (!entry || !isSameSave(entry, save)) return undefined;
        await this.store.putEntry({ ...entry, ...change });
        return entry;
      });
    } catch (error) {
      this.log.logToLocal(`The offline task is not noted: ${String(error)}`, 'error');
      return save;
    }
  }

  /** Uploads the file of a task that the portal does not accept, and then removes it from the device. */
  async uploadAndRemove(kept: KeptTask): Promise<void> {
    try {
      const fileName = uploadName(kept.entry.nodeDetailId);
      const timeoutMs = timeoutFor(kept.text);
      const upload = await this.uploadTaskFiles({ fileName, file: kept.text }, { timeoutMs });
      if (!isSameValue(upload.responseCode, 200)) throw new Error(String(upload.response));
      await this.removeKept(kept);
    } catch (error) {
      this.log.logToLocal(`upload log failed:${String(error)}`, 'error');
    }
  }

  /** Removes every task that the device needs no longer, judged by its entry. */
  removeWhere(isDone: (entry: OfflineTaskEntry) => boolean): Promise<void> {
    return this.change(() => this.store.removeWhere(isDone));
  }

  /** Removes these answers. What the user has saved since then stays. */
  removeKept(kept: KeptTask): Promise<void> {
    return this.ifUnchanged(kept, () => this.store.remove(kept.entry));
  }

  /**
   * Call it once the portal has these answers. What the user has saved since then is still to be sent, and is compared
   * with the reply from now on. A downloaded task stays on the device, as the portal has answered it.
   */
  confirm(kept: KeptTask, reply: TaskData): Promise<void> {
    const { entry, text } = kept;
    return this.change(async () => {
      if (!(await this.store.holds(entry, text))) {
        const newer = await this.store.find(entry);
        if (newer) await this.store.putEntry({ ...newer, base: answersDigest(reply) });
        return;
      }
      if (!entry.offline) return this.store.remove(entry);
      const confirmed = { retry: 0, synced: true, lastUpdated: new Date() };
      await this.store.putEntry({ ...entry, ...confirmed });
      const { offline, duration, owner } = entry;
      const newEntry = { ...entryOf(reply), ...confirmed, offline, duration, owner };
      await this.store.putEntry(newEntry, JSON.stringify(reply));
    });
  }

  /**
   * Keeps the answers without the completion, which the portal has refused for now: the user has to complete the task
   * again.
   */
  keepOpen(kept: KeptTask): Promise<void> {
    const text = JSON.stringify({ ...kept.task, doneFlag: false });
    return this.ifUnchanged(kept, async () => {
      const entry = (await this.store.find(kept.entry)) ?? kept.entry;
      await this.store.putEntry({ ...entry, done: false }, text);
    });
  }

  /** The list's entry of the copy, or just its name if it is not on the list. */
  private async find({ nodeDetailId, owner }: CopyName): Promise<OfflineTaskEntry> {
    const own = await this.own(owner);
    const found = own.find((entry) => isSameValue(entry.nodeDetailId, nodeDetailId));
    return found ?? { nodeDetailId, owner: owner ?? currentRole() };
  }

  private async own(owner = currentRole()): Promise<OfflineTaskEntry[]> {
    const list = await this.store.list();
    const own = list.filter((entry) => (entry.owner ?? '') === owner);
    if (owner !== currentRole()) return own;
    const isNewer = (entry: OfflineTaskEntry) =>
      own.some(({ nodeDetailId }) => isSameValue(nodeDetailId, entry.nodeDetailId));
    for (const entry of list) {
      if (!entry.owner && !isNewer(entry))
        own.push(...(await this.migrateSharedCopy(entry, owner)));
    }
    return own;
  }

  /** Earlier versions stored one copy for all users. The present user gets it if they have answered it. */
  private async migrateSharedCopy(
    entry: OfflineTaskEntry,
    owner: string,
  ): Promise<OfflineTaskEntry[]> {
    const text = await this.store.read(entry).catch(() => '{}');
    const task = JSON.parse(text) as TaskData;
    if (!isAnsweredBy(task, appState.userInfo)) return [];
    const owned = { ...entry, taskName: task.taskName, owner };
    // On a full device it stays where it is, and is sent from there.
    return [
      await this.store.replace(entry, owned, text).then(
        () => owned,
        () => entry,
      ),
    ];
  }

  /**
   * Makes one change at a time. Afterwards, the cards that show waiting tasks are updated; callers don't wait for that.
   */
  private async change<T>(work: () => Promise<T>): Promise<T> {
    const result = await withListLock(work);
    void this.loadOfflineTaskList();
    return result;
  }

  private ifUnchanged({ entry, text }: KeptTask, change: () => Promise<void>): Promise<void> {
    return this.change(async () => {
      if (await this.store.holds(entry, text)) await change();
    });
  }
}

function entryOf(task: TaskData | null | undefined): OfflineTaskEntry {
  if (!task?.nodeDetailId) throw new Error('Null Object');
  // A save that ends after a logout still belongs to the one who gave the answers.
  const owner = currentRole() || roleKey(task.credential ?? undefined);
  return offlineEntry({ ...task, nodeDetailId: task.nodeDetailId }, owner);
}

/** One change after another, in all tabs: each finds what the one before it has left. */
function withListLock<T>(change: () => Promise<T>): Promise<T> {
  return withLock('offline tasks', change);
}
