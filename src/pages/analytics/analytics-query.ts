import { computed, type Signal, signal } from '@angular/core';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { LoadedChoice } from '@app/providers/portal/loaded-choice';

/**
 * The load and filter cycle of the dashboards and their filter pages: the user's choices go to the portal, whose reply
 * brings figures and the options to choose from, and may correct the choices. Create it in a field initializer.
 */
export class AnalyticsQuery<Filter, Payload> {
  readonly load = new ListLoad(() => [this.payload, this.choice.kept]);
  private readonly choice: LoadedChoice<Filter>;
  /** For the controls: the newest choices. */
  readonly filter: Signal<Filter>;
  /** For labels: the choices to which the payload belongs. */
  readonly loaded: Signal<Filter>;
  readonly payload = signal<Payload | undefined>(undefined);
  private readonly isSilent = signal(false);
  private readonly returns = onReturn(() => this.refresh(this.filter()));
  /** Whether the displayed figures are marked as loading. */
  readonly loading = computed(() => this.load.state() === 'loading' && !this.isSilent());

  constructor(
    initial: Filter,
    private readonly request: (filter: Filter) => Promise<Payload>,
    private readonly adopt: (filter: Filter, payload: Payload, isFirstLoad: boolean) => Filter,
  ) {
    this.choice = new LoadedChoice(initial);
    this.filter = this.choice.value;
    this.loaded = this.choice.loaded;
    void this.reload();
  }

  /** Changes choices for which the portal need not be asked. */
  set(change: Partial<Filter>): void {
    const lacksOptions = !this.payload() && this.load.state() === 'loading';
    // The reply of a running load would bring back the old choices.
    this.load.setLoaded();
    this.choice.setLoaded({ ...this.filter(), ...change });
    if (lacksOptions) void this.reload();
  }

  change(change: Partial<Filter>): Promise<void> {
    return this.ask({ ...this.filter(), ...change });
  }

  /** Applies the answer of a filter page. */
  async apply(opening: Promise<Filter | undefined>): Promise<void> {
    const filter = await this.returns.withoutReload(opening);
    if (filter) await this.refresh(filter);
  }

  reload(): Promise<void> {
    return this.ask(this.filter());
  }

  /** The current figures stay visible while the new ones load. */
  private refresh(filter: Filter): Promise<void> {
    return this.ask(filter, { overlay: !this.payload() });
  }

  private async ask(filter: Filter, options = { overlay: true }): Promise<void> {
    this.isSilent.set(!options.overlay);
    await this.choice.choose(filter, async () => {
      const { ok, reply } = await this.load.call(() => this.request(filter), options);
      if (!ok) return false;
      this.choice.setLoaded(this.adopt(filter, reply, !this.payload()));
      this.payload.set(reply);
      return true;
    });
  }
}
