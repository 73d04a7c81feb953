import { computed, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import type { FooterMenuReply } from '@app/domain/session/profile-operations';
import {
  footerEntries,
  footerItems,
  FooterMenuItem,
  reordered,
} from '@app/domain/home/footer-menu';
import { PortalService } from '@app/providers/portal/portal-service';

/** The modules of the footer, in the order that the user chose; the portal keeps it. */
@Injectable({ providedIn: 'root' })
export class FooterMenuService {
  private readonly service = new PortalService('/mobileSecurityServer');
  private readonly saveOrder = this.service.set('saveFooterMenuOrder', { reply: 'optional' });

  readonly items = computed(() => footerItems(appState.userInfo?.footerMenuOrderList));

  saveFooterMenuOrder(inOrder: readonly FooterMenuItem[]): Promise<FooterMenuReply | null> {
    return this.saveOrder({
      credential: requestCredential(),
      footerMenuOrderList: footerEntries(reordered(this.items(), inOrder)),
    });
  }

  /** Call it once the portal has saved the order: the footer then changes at once. */
  applyOrderedItems(inOrder: readonly FooterMenuItem[]): void {
    const footerMenuOrderList = footerEntries(reordered(this.items(), inOrder));
    appState.userInfo &&= { ...appState.userInfo, footerMenuOrderList };
  }

  /**
   * Takes over the user's record from the reply, but keeps the order that was just saved, and the credential: the app
   * has set its role, language and version.
   */
  applySaveResponse(reply: FooterMenuReply | null): void {
    // A record without permissions would hide the modules from the user.
    if (!reply?.userInfo?.permissionList) return;
    appState.userInfo &&= {
      ...reply.userInfo,
      credential: appState.userInfo.credential,
      footerMenuOrderList: footerEntries(this.items()),
    };
  }
}
