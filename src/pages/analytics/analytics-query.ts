import { computed, signal, type WritableSignal } from '@angular/core';
import { ListLoad } from '@app/components/controls/list-state/list-load';

/**
 * The load and filter cycle of the dashboards and their filter pages: the user's choices go to the portal, whose reply
 * brings figures and the options to choose from, and may correct the choices. Create it in a field initializer.
 */
export class AnalyticsQuery<Filter, Payload> {
  readonly load = new ListLoad();
  readonly filter: WritableSignal<Filter>;
  /** The last reply with the choices that it answers. After a failed load they differ from `filter`. */
  readonly shown = signal<{ filter: Filter; payload: Payload } | undefined>(undefined);
  readonly payload = computed(() => this.shown()?.payload);
  private readonly isSilent = signal(false);
  /** Whether the figures that are shown take the loading look. */
  readonly loading = computed(() => this.load.state() === 'loading' && !this.isSilent());

  constructor(
    initial: Filter,
    private readonly request: (filter: Filter) => Promise<Payload>,
    private readonly adopt: (filter: Filter, payload: Payload, isFirstLoad: boolean) => Filter,
  ) {
    this.filter = signal(initial);
    void this.reload();
  }

  /** Changes choices without asking the portal. */
  set(change: Partial<Filter>): void {
    this.filter.update((filter) => ({ ...filter, ...change }));
  }

  change(change: Partial<Filter>): Promise<void> {
    this.set(change);
    return this.reload();
  }

  /** Takes the answer of a filter page. Figures that are there stay uncovered until the new ones have come. */
  async apply(filter: Filter | undefined): Promise<void> {
    if (!filter) return;
    this.filter.set(filter);
    await this.reload({ overlay: !this.shown() });
  }

  async reload(options = { overlay: true }): Promise<void> {
    this.isSilent.set(!options.overlay);
    const { ok, reply } = await this.load.call(() => this.request(this.filter()), options);
    if (!ok) return;
    this.filter.update((filter) => this.adopt(filter, reply, !this.shown()));
    this.shown.set({ filter: this.filter(), payload: reply });
  }
}
