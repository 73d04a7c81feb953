import { Injectable, signal } from '@angular/core';
import { appState } from '@app/common/app-state';
import { FooterMenuEntry } from '@app/domain/session/user-info';

/** These have their places elsewhere in the shell. */
const NOT_IN_FOOTER = ['settings', 'contact', 'help', 'logout', 'message-filter'];

/** The places of the footer, in the order that the user chose. */
@Injectable({ providedIn: 'root' })
export class FooterMenuService {
  readonly items = signal<readonly FooterMenuEntry[]>([]);

  initFromUserInfo(): void {
    const entries = appState.userInfo?.footerMenuOrderList ?? [];
    const shown = entries
      .filter(({ footerMenuPath }) => !NOT_IN_FOOTER.includes(footerMenuPath ?? ''))
      .sort((a, b) => (a.displayOrder ?? 0) - (b.displayOrder ?? 0))
      .map((entry, index) => ({ ...entry, displayOrder: index + 1 }));
    this.items.set(shown);
  }
}
