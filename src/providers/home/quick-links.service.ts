import { computed, inject, Injectable, Injector } from '@angular/core';
import { appState } from '@app/common/app-state';
import { isAppLink, isExternal, QuickLinkData } from '@app/domain/home/quick-links';
import { recordsIn } from '@app/domain/portal/reply-check';
import { Modules } from '@app/providers/navigation/modules.service';
import { Portal } from '@app/providers/portal/portal';
import { PortalService } from '@app/providers/portal/portal-service';

/** The user's own shortcuts. The portal keeps them, and those that can still be added. */
@Injectable({ providedIn: 'root' })
export class QuickLinks {
  private readonly service = new PortalService('/mobileSecurityServer');
  private readonly saveLinks = this.service.set('saveQuickLink', {
    lists: ['addedQuickLinkDataList', 'unAddedQuickLinkDataList'],
  });
  private readonly injector = inject(Injector);
  private readonly modules = inject(Modules);
  private readonly portal = inject(Portal);

  readonly added = computed<readonly QuickLinkData[]>(() =>
    recordsIn(appState.userInfo?.addedQuickLinkDataList),
  );
  readonly unAdded = computed<readonly QuickLinkData[]>(() =>
    recordsIn(appState.userInfo?.unAddedQuickLinkDataList),
  );
  /** The links to show: the portal also names modules that are closed to the user. */
  readonly offered = computed(() => this.added().filter((link) => this.isOffered(link)));

  isOffered(link: QuickLinkData): boolean {
    return isExternal(link) || (isAppLink(link) && this.modules.isOffered(link.quickLinkPath));
  }

  async open(link: QuickLinkData): Promise<void> {
    if (!this.isOffered(link)) return;
    if (isAppLink(link)) return this.modules.open(link.quickLinkPath);
    const { AttachmentViewer } = await import('@app/providers/devices/attachment-viewer');
    await this.injector.get(AttachmentViewer).show(link.quickLinkPath);
  }

  /** Saves these links; false when the portal refuses, and then nothing has changed. */
  async saveQuickLink(added: readonly QuickLinkData[]): Promise<boolean> {
    const { userInfo } = appState;
    if (!userInfo) return false;
    const record = { ...userInfo, addedQuickLinkDataList: [...added] };
    const { reply } = await this.portal.call(() => this.saveLinks(record));
    if (!reply) return false;
    // The reply holds the link lists, but not all of the user's record.
    const { addedQuickLinkDataList, unAddedQuickLinkDataList } = reply;
    appState.userInfo &&= {
      ...appState.userInfo,
      addedQuickLinkDataList,
      unAddedQuickLinkDataList,
    };
    return true;
  }
}
