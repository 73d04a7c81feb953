import { effect, inject, untracked } from '@angular/core';
import { SollantWidgetDashboardContext } from './dashboard-context';

/** While the home loads, it changes once for each reply. */
const QUIET_MS = 500;

/** For a card with data of its own: loads at once, and again when the home has changed and is quiet. */
export function onHomeChange(load: () => Promise<void>): void {
  const home = inject(SollantWidgetDashboardContext).snapshot;
  let isFirst = true;
  effect((whenOver) => {
    home();
    if (isFirst) void untracked(load);
    else {
      const timer = setTimeout(() => void load(), QUIET_MS);
      whenOver(() => clearTimeout(timer));
    }
    isFirst = false;
  });
}
