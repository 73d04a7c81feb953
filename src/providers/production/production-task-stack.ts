import { DestroyRef, inject } from '@angular/core';

/** The shared state of each open task. A link can open a second task on top of the first, which goes on after it. */
export class ProductionTaskStack<T> {
  private readonly open: T[] = [];

  /** For the task's first page: the task ends with it. */
  begin(task: T): void {
    this.open.push(task);
    inject(DestroyRef).onDestroy(() => this.open.splice(this.open.indexOf(task), 1));
  }

  /** For the task's other pages. */
  current(): T {
    const task = this.open.at(-1);
    if (!task) throw new Error('No production task is open.');
    return task;
  }
}
