import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { isSameValue } from '@app/common/records';
import { serverLevel } from '@app/common/server-level';
import { ImsTaskLink, productionLinks } from '@app/domain/production/links';
import type { StoreList } from '@app/domain/production/store-list';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { ImsTasksService } from './ims-tasks.service';
import { Pages } from '@app/providers/navigation/pages';

/** The ways into the production records, for menus and for links from outside. */
@Injectable({ providedIn: 'root' })
export class ProductionLinks {
  private readonly appData = inject(AppDataService);
  private readonly imsService = inject(ImsTasksService);
  private readonly pages = inject(Pages);

  /** The production records that the user may open. */
  links(): ImsTaskLink[] {
    if (!this.appData.moduleEnabled('ims')) return [];
    const permissions = appState.userInfo?.permissionList ?? [];
    return productionLinks(permissions, serverLevel());
  }

  /** Opens the record with this number, which links carry as text. Does nothing if the user may not open it. */
  async open(value: number | string, isDeepLink = false): Promise<void> {
    const link = this.links().find((offered) => isSameValue(offered.value, value));
    const { userInfo } = appState;
    if (!link || !userInfo) return;
    if (!link.stores) return void (await this.pages.open(link.route, { isDeepLink }));
    await this.pages.loadAndOpen(
      link.route,
      () => this.imsService.getStoreList(userInfo),
      (stores) => ({ isDeepLink, storeList: storesFor(link, stores) }),
    );
  }
}

function storesFor({ stores }: ImsTaskLink, reply: StoreList): StoreList | StoreList['list'] {
  return stores === 'list' ? reply.list : reply;
}
