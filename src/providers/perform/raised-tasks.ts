import { Injectable } from '@angular/core';
import { storeGet, storeSet } from '@app/device/storage/key-value-store';
import type { TaskData } from '@app/domain/tasks/task-data';

const KEY = 'raised_tasks';
const MAX_AGE_MS = 14 * 24 * 60 * 60_000;

/** A follow-up task that an answer has raised. */
export interface RaisedTask extends Pick<TaskData, 'nodeId' | 'nodeDetailId'> {
  /** The id of the request for it, until the portal has answered one. */
  sendingId?: string;
}

interface Entry extends RaisedTask {
  key: string;
  at: number;
}

/** Remembers on the device which follow-up tasks the portal is still to be asked for, and which ones it has made. */
@Injectable({ providedIn: 'root' })
export class RaisedTasks {
  private entries?: Promise<Entry[]>;

  /** `key` names the question and the trigger. */
  async find(key: string): Promise<RaisedTask | undefined> {
    return (await this.load()).find((entry) => entry.key === key);
  }

  /** Without a task, removes the entry. */
  async update(key: string, task?: RaisedTask): Promise<void> {
    const now = Date.now();
    const others = (await this.load()).filter(
      (entry) => entry.key !== key && now - entry.at < MAX_AGE_MS,
    );
    const entries = task ? [...others, { ...task, key, at: now }] : others;
    this.entries = Promise.resolve(entries);
    // With a full device storage the app remembers it until it is closed.
    await storeSet(KEY, JSON.stringify(entries)).catch(() => undefined);
  }

  private load(): Promise<Entry[]> {
    this.entries ??= storeGet(KEY)
      .then((text) => JSON.parse(text ?? '[]') as Entry[])
      .catch(() => []);
    return this.entries;
  }
}
