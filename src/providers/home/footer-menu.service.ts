import { inject, Injectable, signal } from '@angular/core';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import type { FooterMenuReply } from '@app/domain/session/profile-operations';
import {
  footerEntries,
  footerItems,
  FooterMenuItem,
  reordered,
} from '@app/domain/home/footer-menu';
import { EventsService } from '@app/providers/navigation/events.service';
import { PortalClient } from '@app/providers/portal/portal-client';

/** The modules of the footer, in the order that the user chose; the portal keeps it. */
@Injectable({ providedIn: 'root' })
export class FooterMenuService extends PortalClient<'/mobileSecurityServer'> {
  protected readonly path = '/mobileSecurityServer';

  private readonly ordered = signal<readonly FooterMenuItem[]>([]);
  readonly items = this.ordered.asReadonly();

  constructor() {
    super();
    this.initFromUserInfo();
    inject(EventsService).subscribe(appState.EVENT_RELOAD_SIDE_MENU, () => this.initFromUserInfo());
  }

  initFromUserInfo(): void {
    this.ordered.set(footerItems(appState.userInfo?.footerMenuOrderList));
  }

  /** The footer follows at once, and so does the user's record, from which other pages build theirs. */
  applyOrderedItems(inOrder: readonly FooterMenuItem[]): void {
    this.ordered.update((items) => reordered(items, inOrder));
    this.keepOrder();
  }

  saveFooterMenuOrder(): Promise<FooterMenuReply> {
    return this.post('saveFooterMenuOrder', {
      credential: requestCredential(),
      footerMenuOrderList: footerEntries(this.items()),
    });
  }

  /** The order just saved counts, whatever the portal's record of the user says. */
  applySaveResponse(reply: FooterMenuReply | null): void {
    // A record without permissions would close the modules to the user.
    if (reply?.userInfo?.permissionList) appState.userInfo = reply.userInfo;
    this.keepOrder();
  }

  private keepOrder(): void {
    if (appState.userInfo) appState.userInfo.footerMenuOrderList = footerEntries(this.items());
  }
}
