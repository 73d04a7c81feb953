import { Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { getJsonRequestOptionsForIms } from '@app/common/request-options';
import { PortalService } from '@app/providers/portal/portal-service';

/** What all services of the production records have in common. */
const IMS = {
  http: () => getJsonRequestOptionsForIms(appState.userInfo?.imsToken ?? '', 'application/json'),
  errorField: 'msg',
  successText: 'success',
} as const;

/** The client of the production records. */
@Injectable({ providedIn: 'root' })
export class ImsTasksService {
  private readonly stores = new PortalService('/mob/store', IMS);

  readonly getStoreList = this.stores.post('list', { lists: ['list'] });
}
