import { DestroyRef, inject } from '@angular/core';

/** What the pages of one task share. A link can open another task on top, which has its own; below, the first goes on. */
export class OpenTasks<T> {
  private readonly open: T[] = [];

  /** For the task's first page, with which it ends. */
  begin(task: T): void {
    this.open.push(task);
    inject(DestroyRef).onDestroy(() => this.open.splice(this.open.indexOf(task), 1));
  }

  /** For the pages above it. */
  current(): T {
    const task = this.open.at(-1);
    if (!task) throw new Error('No production task is open.');
    return task;
  }
}
