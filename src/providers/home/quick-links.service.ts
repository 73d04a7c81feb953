import { computed, inject, Injectable, Injector, signal } from '@angular/core';
import { appState } from '@app/common/app-state';
import { isExternal, QuickLinkData } from '@app/domain/home/quick-links';
import { EventsService } from '@app/providers/navigation/events.service';
import { Modules } from '@app/providers/navigation/modules.service';
import { Portal } from '@app/providers/portal/portal';
import { PortalClient } from '@app/providers/portal/portal-client';

/** The user's own shortcuts. The portal keeps them, and those that can still be added. */
@Injectable({ providedIn: 'root' })
export class QuickLinks extends PortalClient<'/mobileSecurityServer'> {
  protected readonly path = '/mobileSecurityServer';
  private readonly injector = inject(Injector);
  private readonly modules = inject(Modules);
  private readonly portal = inject(Portal);

  private readonly lists = signal(ownLists());
  readonly added = computed(() => this.lists().added);
  readonly unAdded = computed(() => this.lists().unAdded);
  /** The links to show: the portal also names modules that are closed to the user. */
  readonly offered = computed(() => this.added().filter((link) => this.isOffered(link)));

  constructor() {
    super();
    inject(EventsService).subscribe(appState.EVENT_RELOAD_SIDE_MENU, () =>
      this.lists.set(ownLists()),
    );
  }

  isOffered(link: QuickLinkData): boolean {
    return isExternal(link) || this.modules.isOffered(link.quickLinkPath);
  }

  async open(link: QuickLinkData): Promise<void> {
    if (!isExternal(link)) return this.modules.open(link.quickLinkPath);
    const { AttachmentViewer } = await import('@app/providers/devices/attachment-viewer');
    await this.injector.get(AttachmentViewer).show(link.quickLinkPath);
  }

  /** Has the portal keep these links; false when it refuses, and then nothing has changed. */
  async saveQuickLink(added: readonly QuickLinkData[]): Promise<boolean> {
    const { userInfo } = appState;
    if (!userInfo) return false;
    const record = { ...userInfo, addedQuickLinkDataList: [...added] };
    const { reply } = await this.portal.call(() => this.post('saveQuickLink', record));
    if (!reply) return false;
    // The reply holds the lists, and not all of the user's record.
    const { addedQuickLinkDataList, unAddedQuickLinkDataList } = reply;
    Object.assign(userInfo, { addedQuickLinkDataList, unAddedQuickLinkDataList });
    this.lists.set(ownLists());
    return true;
  }
}

function ownLists(): { added: readonly QuickLinkData[]; unAdded: readonly QuickLinkData[] } {
  const { addedQuickLinkDataList, unAddedQuickLinkDataList } = appState.userInfo ?? {};
  return { added: addedQuickLinkDataList ?? [], unAdded: unAddedQuickLinkDataList ?? [] };
}
