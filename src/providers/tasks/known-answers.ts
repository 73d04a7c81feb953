import { Injectable } from '@angular/core';
import { answersDigest } from '@app/domain/tasks/entered-answers';
import type { TaskData } from '@app/domain/tasks/task-data';
import { onSessionEnd } from '@app/providers/session/session-end';

/** The answers that the portal had when the user last got them. What is given now goes on from there. */
@Injectable({ providedIn: 'root' })
export class KnownAnswers {
  private readonly digests = new Map<string, string>();

  constructor() {
    onSessionEnd(() => this.digests.clear());
  }

  note(task: TaskData): void {
    this.digests.set(String(task.nodeDetailId), answersDigest(task));
  }

  /** Nothing for a task that was not loaded since the start. */
  find({ nodeDetailId }: TaskData): string | undefined {
    return this.digests.get(String(nodeDetailId));
  }
}
