/*
 * Loads the reasons that a store offers for shrink and remembers which one is chosen. Just the
 * code of the choice is stored, and the reason itself is derived from the current list, so a new
 * list cannot leave a stale reason behind. The page loads them for each store, and calls choose
 * when it shows a record.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { isSameValue } from '@app/common/records';
import type { ShrinkReason } from '@app/domain/production/kinds/item-kind';
import { Load, Portal } from '@app/providers/portal/portal';
import { fallBack, isTransportFailure } from '@app/providers/production/ims-service';
import { ImsTasksService } from '@app/providers/production/ims-tasks.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The shrink reasons of the chosen store, and the one that the next record gets. */
@Injectable()
export class ShrinkReasons {
  private readonly ims = inject(ImsTasksService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly loads = new Load();

  readonly list = signal<ShrinkReason[]>([]);
  readonly code = signal<ShrinkReason['value'] | undefined>(undefined);
  readonly chosen = computed(() => this.find(this.code()));
  readonly hasFailed = signal(false);

  /** The chosen reason stays where this store has it too. */
  async load(orgId: number): Promise<void> {
    const call = this.portal.call(() => this.request(orgId), { silent: true, load: this.loads });
    // Taken after the call has started and before the wait, so that it stands for this load. If
    // another store is loaded meanwhile, this reply is dropped.
    const isNewest = this.loads.current();
    const { reply = [] } = await call;
    if (!isNewest()) return;
    this.list.set(reply);
    // The new list is already set, so chosen searches that one. With code B, a list of A and B
    // keeps B, a list of A and C gives A, and an empty list gives undefined.
    this.code.set((this.chosen() ?? reply.at(0))?.value);
    // An empty list counts as a failure too, since a record could not get a reason from it.
    this.hasFailed.set(!reply.length);
    if (!reply.length) this.uiTool.warn('ImsTask.Shrink.ReasonsFailed');
  }

  /** A code that the store lacks clears the choice. */
  choose(code: unknown): void {
    this.code.set(this.find(code)?.value);
  }

  private find(code: unknown): ShrinkReason | undefined {
    return this.list().find(({ value }) => isSameValue(value, code));
  }

  private request(orgId: number): Promise<ShrinkReason[]> {
    return this.ims.getShrinkReasonFromPI({ orgId }).then(
      ({ list }) =>
        (list ?? []).map(({ code, displayName }) => ({ value: code, label: displayName })),
      fallBack(isTransportFailure, async () => {
        // This request names no store, and its fields have other names, so both replies are mapped
        // to the same shape.
        const { list } = await this.ims.getShrinkReason();
        return (list ?? []).map((one) => ({ value: one.dicDetailCode, label: one.dicDetailName }));
      }),
    );
  }
}
