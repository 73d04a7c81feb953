import { Injectable } from '@angular/core';
import { PortalService } from '@app/providers/portal/portal-service';

/** The client of an associate's own requests. */
@Injectable({ providedIn: 'root' })
export class RequestsService {
  private readonly service = new PortalService('/mobileSchedulingServer', { server: 'scheduling' });

  readonly enterMobileRequestListFromDashboard = this.service.post(
    'enterMobileRequestListFromDashboard',
    { lists: ['requestTypeItems', 'statusItems', 'mSpecificPageDataList'] },
  );
}
