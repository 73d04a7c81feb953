import { inject } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { RequestListData } from '@app/domain/requests/request-list';
import { RequestsService } from './requests.service';

const PAGE_SIZE = 10;

/** The query of the own requests, as the list and its filter send it. Call it in a field initializer. */
export function requestListQuery(): (query: RequestListData) => Promise<RequestListData> {
  const requests = inject(RequestsService);
  return (query) =>
    requests.queryMobileRequestList({
      ...query,
      page: Math.trunc(Number(query.page)) || 0,
      credential: requestCredential({ paramLong1: PAGE_SIZE }),
    });
}
