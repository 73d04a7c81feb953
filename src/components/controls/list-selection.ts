import { computed, signal } from '@angular/core';
import { toggled } from '@app/common/records';

/** The rows of a list that are ticked for one action. One that is no longer on the screen does not count. */
export class ListSelection {
  readonly isOn = signal(false);
  private readonly ticked = signal<ReadonlySet<number>>(new Set());
  private readonly offeredIds = computed(() => this.offered());

  readonly ids = computed(() => new Set(this.offeredIds().filter((id) => this.ticked().has(id))));
  readonly isAll = computed(
    () => !!this.ids().size && this.ids().size === this.offeredIds().length,
  );

  /** `offered` gives the ids of the rows that can be ticked. */
  constructor(private readonly offered: () => readonly number[]) {}

  toggle(id: number): void {
    this.ticked.update((ticked) => toggled(ticked, id));
  }

  toggleAll(): void {
    this.ticked.set(new Set(this.isAll() ? [] : this.offeredIds()));
  }

  end(): void {
    this.isOn.set(false);
    this.ticked.set(new Set());
  }
}
