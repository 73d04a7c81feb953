import { effect, inject, untracked } from '@angular/core';
import { appState } from '@app/common/app-state';
import { KeptReply } from '@app/components/controls/list-state/kept-reply';
import { LoadErrors } from '@app/providers/home/load-errors';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { SollantWidgetDashboardContext } from './dashboard-context';

/** The home's data changes with every reply while it loads. A card loads again only after a pause this long. */
const QUIET_MS = 500;

/**
 * The data that one card alone shows. It is loaded at once, again when the home has changed and is quiet, and whenever
 * the user comes back. Create it in a field initializer.
 */
export class CardData<Reply> extends KeptReply<Reply> {
  private readonly errors = inject(LoadErrors);
  private running?: Promise<void>;

  constructor(
    request: () => Promise<Reply>,
    private readonly mayAsk: () => boolean = () => true,
  ) {
    super(request);
    onHomeChange(() => void this.refresh());
    onReturn(() => {
      // A load that is still running may lack what the user has changed on the other page.
      this.running = undefined;
      return this.refresh();
    });
  }

  /** Several parts of the home can ask for it at once: the later ones wait for the same load. */
  async refresh(): Promise<void> {
    if (!appState.userInfo || !this.mayAsk()) return;
    const load = (this.running ??= this.ask());
    await load;
    if (this.running === load) this.running = undefined;
  }

  private async ask(): Promise<void> {
    const { error } = await this.fetch({ silent: true });
    // The home page itself tells that the portal cannot be reached.
    if (typeof error === 'string') this.errors.showOnce(error);
    else this.errors.askToLogIn(error);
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
