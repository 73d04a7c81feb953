import { computed, signal } from '@angular/core';
import { isAlike } from '@app/common/records';
import type { ImsUpcInfo } from '@app/domain/production/item';
import type { ItemKind, ShrinkReason } from '@app/domain/production/kinds/item-kind';
import { ProductionDraft } from '@app/providers/production/production-draft';

/**
 * The item on the screen: a record of the list, or one that was looked up. It is a copy: the list changes only when the
 * item is kept or deleted.
 */
export class ShownItem {
  readonly item = signal<ImsUpcInfo | undefined>(undefined);
  /** The content of the code field. */
  readonly code = signal('');
  /** True if keeping the item would add a record. */
  readonly isNew = computed(() => !!this.item() && !this.record());
  /** True if the item has input that the list lacks. */
  readonly isChanged = computed(() => !!this.item() && this.item() !== this.record());

  private readonly record = computed(() => {
    const item = this.item();
    return item && this.draft.records().find((record) => this.kind.isSame(record, item));
  });

  constructor(
    private readonly kind: ItemKind,
    private readonly draft: ProductionDraft<ImsUpcInfo>,
  ) {}

  change(edit: (item: ImsUpcInfo) => ImsUpcInfo): void {
    this.item.update((item) => item && edit(item));
  }

  /** Puts the item into the list, and leaves it on the screen. Returns the text key of a problem that prevents it. */
  keep(reason?: ShrinkReason): string | undefined {
    const item = this.item();
    const replaced = this.record();
    if (!item) return undefined;
    const settled = this.kind.settle(item, reason);
    if (settled.problem !== undefined) return settled.problem;
    const { record } = settled;
    // A record that was only looked at stays the same object, so that the list does not count as changed.
    const isChanged = !isAlike(record, replaced);
    if (isChanged)
      this.draft.update((records) =>
        replaced
          ? records.map((other) => (other === replaced ? record : other))
          : [...records, record],
      );
    this.item.set(isChanged || !replaced ? record : replaced);
    return undefined;
  }

  delete(): void {
    const record = this.record();
    if (record) this.draft.update((records) => records.filter((other) => other !== record));
    this.clear();
  }

  clear(): void {
    this.item.set(undefined);
    this.code.set('');
  }
}
