import { Injectable } from '@angular/core';
import { Credential } from '@app/domain/session/credential';
import { PortalReply } from '@app/domain/session/portal-reply';
import { PortalClient } from './portal-client';

/** The client of the time-and-attendance server. */
@Injectable({ providedIn: 'root' })
export class TaService extends PortalClient<'/mobileTaServer'> {
  protected readonly path = '/mobileTaServer';

  protected override serviceUrl(): string {
    return this.appData.getTaWsUrl(this.path);
  }

  /** Has the server issue the scheduling shift alert for this associate. */
  alertInfo(credential: Credential): Promise<PortalReply> {
    return this.post('alertInfo', credential);
  }
}
