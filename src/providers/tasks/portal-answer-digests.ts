import { Injectable } from '@angular/core';
import { answersDigest } from '@app/domain/tasks/entered-answers';
import type { TaskData } from '@app/domain/tasks/task-data';
import { onSessionEnd } from '@app/providers/session/session-end';

/** Remembers the answers that the portal had when this user last loaded or saved a task, to detect later ones. */
@Injectable({ providedIn: 'root' })
export class PortalAnswerDigests {
  private readonly digests = new Map<string, string>();

  constructor() {
    onSessionEnd(() => this.digests.clear());
  }

  remember(task: TaskData): void {
    this.digests.set(String(task.nodeDetailId), answersDigest(task));
  }

  /** Undefined for a task that was not loaded since the start of the app. */
  find({ nodeDetailId }: TaskData): string | undefined {
    return this.digests.get(String(nodeDetailId));
  }
}
