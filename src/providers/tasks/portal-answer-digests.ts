import { Injectable } from '@angular/core';
import { answersDigest } from '@app/domain/tasks/entered-answers';
import type { TaskData } from '@app/domain/tasks/task-data';
import { onSessionEnd } from '@app/providers/session/session-end';

/** Remembers which answers to a task the portal can have without anybody else: those that this user has seen or sent. */
@Injectable({ providedIn: 'root' })
export class PortalAnswerDigests {
  private readonly digests = new Map<string, readonly string[]>();

  constructor() {
    onSessionEnd(() => this.digests.clear());
  }

  /** The answers that the portal had when this user last loaded or saved the task. */
  remember(task: TaskData): void {
    this.digests.set(String(task.nodeDetailId), [answersDigest(task)]);
  }

  /** Call it before answers are sent. If no reply comes, the portal has these or the ones before. */
  rememberSent(task: TaskData): void {
    const known = this.find(task);
    if (known) this.digests.set(String(task.nodeDetailId), [...known, answersDigest(task)]);
  }

  /**
   * Whether the portal has had other answers since it gave this record: the outbox may have sent them while the task was
   * being opened.
   */
  isOutdated(task: TaskData): boolean {
    const known = this.find(task);
    return !!known && !known.includes(answersDigest(task));
  }

  /** Undefined for a task that was not loaded since the start of the app. */
  find({ nodeDetailId }: TaskData): readonly string[] | undefined {
    return this.digests.get(String(nodeDetailId));
  }
}
