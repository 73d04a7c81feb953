import { Injectable, signal } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { storeGet, storeSet } from '@app/device/storage/key-value-store';
import type { TaskData } from '@app/domain/tasks/task-data';

const KEY = 'raised_tasks';
const MAX_AGE_MS = 14 * 24 * 60 * 60_000;

/** A follow-up task that an answer has raised. */
export interface RaisedTask extends Pick<TaskData, 'nodeId' | 'nodeDetailId' | 'taskName'> {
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
  private readonly entries = signal<readonly Entry[]>([]);
  private readonly loaded = storeGet(KEY)
    .then((text) => this.entries.set(JSON.parse(text ?? '[]') as Entry[]))
    .catch(() => undefined);

  /** `key` names the question and the trigger. */
  async find(key: string): Promise<RaisedTask | undefined> {
    await this.loaded;
    return this.entries().find((entry) => entry.key === key);
  }

  /** The tasks that the portal has made for a question. The keys are those of its triggers. */
  madeFor(keyOfQuestion: string): RaisedTask[] {
    return this.entries().filter(
      ({ key, nodeDetailId, taskName }) =>
        key.slice(0, key.lastIndexOf(' ')) === keyOfQuestion && !!nodeDetailId && !!taskName,
    );
  }

  /** Without a task, removes the entry. */
  async update(key: string, task?: RaisedTask): Promise<void> {
    await this.loaded;
    const others = this.entries().filter((entry) => entry.key !== key);
    await this.store(task ? [...others, { ...task, key, at: Date.now() }] : others);
  }

  /** The task takes no more answers. */
  async forget({ nodeDetailId }: TaskData): Promise<void> {
    await this.loaded;
    const others = this.entries().filter((entry) => !isSameValue(entry.nodeDetailId, nodeDetailId));
    if (nodeDetailId && others.length < this.entries().length) await this.store(others);
  }

  private async store(entries: Entry[]): Promise<void> {
    this.entries.set(entries.filter(({ at }) => Date.now() - at < MAX_AGE_MS));
    // With a full device storage the app remembers it until it is closed.
    await storeSet(KEY, JSON.stringify(this.entries())).catch(() => undefined);
  }
}
