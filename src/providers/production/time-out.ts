import { inject } from '@angular/core';
import { storeGet, storeRemove, storeSet } from '@app/device/storage/key-value-store';
import { currentOwner } from '@app/providers/portal/outbox';
import { beforeTimeOut } from '@app/providers/session/session-end';
import { UiTool } from '@app/providers/ui/ui-tool';

/**
 * Stores unsent records when a shared device logs its user out, for a task whose records the server takes only when
 * they are submitted. The returned function restores them once, when the same user opens the task of this name again.
 */
export function keepUnsentOnTimeOut<R extends object>(
  name: () => string,
  unsent: () => readonly R[],
): () => Promise<R[]> {
  const uiTool = inject(UiTool);
  const key = (): string => `unsent_${name()}_${currentOwner()}`;
  beforeTimeOut(async () => {
    const records = unsent();
    if (records.length) await storeSet(key(), JSON.stringify(records));
  });
  return async () => {
    const json = await storeGet(key());
    if (!json) return [];
    await storeRemove(key());
    uiTool.toast('ImsTask.KeptOverTimeOut');
    return JSON.parse(json) as R[];
  };
}
