import { Injectable } from '@angular/core';
import { PortalService } from '@app/providers/portal/portal-service';

/** The client of the news. */
@Injectable({ providedIn: 'root' })
export class NewsService {
  private readonly service = new PortalService('/mobileMessageServer');

  readonly loadMessageBoard = this.service.post('loadMessageBoard', {
    lists: ['newCmsMessageList', 'newCmsMessageTopList', 'categorys'],
  });
}
