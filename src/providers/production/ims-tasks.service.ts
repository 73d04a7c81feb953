import { Injectable } from '@angular/core';
import type { StoreList } from '@app/domain/production/store-list';
import type { UserInfo } from '@app/domain/session/user-info';
import { PortalClient } from '@app/providers/portal/portal-client';

/** The client of the production records. */
@Injectable({ providedIn: 'root' })
export class ImsTasksService extends PortalClient<'/mob/store'> {
  protected readonly path = '/mob/store';

  getStoreList(user: UserInfo, contentType = 'application/json'): Promise<StoreList> {
    const options = this.appData.getJsonRequestOptionsForIms(user.imsToken ?? '', contentType);
    return this.post('list', user, options);
  }
}
