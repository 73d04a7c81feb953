import { inject, Injectable } from '@angular/core';
import { ActionMenuSheet, MenuAction } from './action-menu.sheet';
import { Alerts } from './alerts';
import { Sheets } from './sheets';
import { Toasts } from './toasts';

/** Only `UiTool` loads this file, beside the first screen: it keeps Ionic's overlays out of the initial bundle. */
@Injectable({ providedIn: 'root' })
export class Overlays {
  readonly alerts = inject(Alerts);
  readonly toasts = inject(Toasts);
  private readonly sheets = inject(Sheets);

  async menu(heading: string, actions: readonly MenuAction[]): Promise<void> {
    const chosen = await this.sheets.open(ActionMenuSheet, { heading, actions });
    await chosen?.run();
  }
}
