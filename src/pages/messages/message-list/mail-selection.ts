import { computed, signal } from '@angular/core';
import { toggled } from '@app/common/records';
import type { ListedMail } from '@app/domain/messages/mail-list';

/** The mails that are ticked to be deleted or archived together. One that a filter hides does not count. */
export class MailSelection {
  readonly isOn = signal(false);
  private readonly ticked = signal<ReadonlySet<number>>(new Set());
  private readonly shownIds = computed(() => this.shown().map(({ mail }) => mail.easMessageId));

  readonly ids = computed(() => new Set(this.shownIds().filter((id) => this.ticked().has(id))));
  readonly isAll = computed(() => !!this.ids().size && this.ids().size === this.shownIds().length);

  constructor(private readonly shown: () => readonly ListedMail[]) {}

  toggle(id: number): void {
    this.ticked.update((ticked) => toggled(ticked, id));
  }

  toggleAll(): void {
    this.ticked.set(new Set(this.isAll() ? [] : this.shownIds()));
  }

  end(): void {
    this.isOn.set(false);
    this.ticked.set(new Set());
  }
}
