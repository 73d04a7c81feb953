import { computed, effect, inject, signal, untracked } from '@angular/core';
import { appState } from '@app/common/app-state';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { LoadErrors } from '@app/providers/home/load-errors';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { SollantWidgetDashboardContext } from './dashboard-context';

/** While the home loads, it changes once for each reply. */
const QUIET_MS = 500;

/**
 * The data that one card alone shows. It is loaded at once, again when the home has changed and is quiet, and whenever
 * the user comes back. Create it in a field initializer.
 */
export class CardData<Reply> {
  private readonly load = new ListLoad();
  private readonly errors = inject(LoadErrors);
  private running?: Promise<void>;

  readonly value = signal<Reply | undefined>(undefined);
  readonly state = computed(() => {
    if (this.value()) return 'filled';
    return this.load.state() === 'failed' ? 'failed' : 'loading';
  });

  /** Why it failed, where the portal answered at all. */
  readonly reason = this.load.reason.asReadonly();

  constructor(
    private readonly request: () => Promise<Reply>,
    private readonly mayAsk: () => boolean = () => true,
  ) {
    onHomeChange(() => void this.refresh());
    onReturn(() => {
      // What is on its way may miss what the user did on the other page.
      this.running = undefined;
      return this.refresh();
    });
  }

  /** Several parts of the home can ask for it at once: the later ones wait for the same load. */
  async refresh(): Promise<void> {
    if (!appState.userInfo || !this.mayAsk()) return;
    const load = (this.running ??= this.fetch());
    await load;
    if (this.running === load) this.running = undefined;
  }

  private async fetch(): Promise<void> {
    const { ok, reply, error } = await this.load.call(this.request, { silent: true });
    if (ok) this.value.set(reply);
    // That the portal is out of reach, the home says.
    else if (typeof error === 'string') this.errors.tell(error);
  }
}

function onHomeChange(load: () => void): void {
  const home = inject(SollantWidgetDashboardContext).snapshot;
  let isFirst = true;
  effect((whenOver) => {
    home();
    if (isFirst) untracked(load);
    else {
      const timer = setTimeout(load, QUIET_MS);
      whenOver(() => clearTimeout(timer));
    }
    isFirst = false;
  });
}
