import { withLock, withLockIfFree } from '@app/device/storage/locks';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';

/*
 * What must not happen at the same time to one task, in any tab. A lock ends with its tab, so whatever a closed app has
 * left behind is free again.
 */

/** An older save of a task that is still on its way must not arrive after a newer one. */
export function withTaskLock<T>(nodeDetailId: number, save: () => Promise<T>): Promise<T> {
  return withLock(`task ${nodeDetailId}`, save);
}

/** While the user decides about answers that wait, the outbox does not send them. It ends what it has begun first. */
export function withDecisionLock<T>(nodeDetailId: number, decide: () => Promise<T>): Promise<T> {
  return withLock(question(nodeDetailId), decide);
}

/** For both sides: undefined where the outbox is sending these answers now, or the user is deciding about them. */
export function withDecisionLockIfFree<T>(
  nodeDetailId: number,
  work: () => Promise<T>,
): Promise<T | undefined> {
  return withLockIfFree(question(nodeDetailId), work);
}

/** Until it is released, the outbox leaves the answers since the last save to the page that shows them. */
export function lockDraft(nodeDetailId: number): () => void {
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  void withLock(draft(nodeDetailId), () => released);
  return release;
}

/** Whether the page that shows these answers is still open, in this tab or another one. */
export async function isDraftOpen({ nodeDetailId, waitsFor }: OfflineTaskEntry): Promise<boolean> {
  return waitsFor === 'page' && !(await withLockIfFree(draft(nodeDetailId), async () => true));
}

function question(nodeDetailId: number): string {
  return `question about task ${nodeDetailId}`;
}

function draft(nodeDetailId: number): string {
  return `draft of task ${nodeDetailId}`;
}
