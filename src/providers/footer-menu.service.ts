import { Injectable, signal } from '@angular/core';
import { appState } from '@app/common/app-state';
import { FooterMenuEntry } from '@app/domain/session/user-info';

/** These have their places elsewhere in the shell. */
const NOT_IN_FOOTER = ['settings', 'contact', 'help', 'logout', 'messagefilter'];

/** The places of the footer, in the order that the user chose. */
@Injectable({ providedIn: 'root' })
export class FooterMenuService {
  readonly items = signal<readonly FooterMenuEntry[]>([]);

  initFromUserInfo(): void {
    const entries = appState.userInfo?.footerMenuOrderList ?? [];
    const shown = entries
      .filter(({ key }) => !NOT_IN_FOOTER.includes(key.toLowerCase()))
      .sort((a, b) => a.displayOrder - b.displayOrder)
      .map((entry, index) => ({ ...entry, displayOrder: index + 1 }));
    this.items.set(shown);
  }
}
