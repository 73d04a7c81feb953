import type { RequestSlots } from '@app/domain/requests/request-details';
import type { PageRecord } from '@app/domain/schedule/page-record';
import type { Contract } from '@app/providers/navigation/pages';

type Decision = Contract<{ requestDetailData: PageRecord; slots: RequestSlots }>;

declare module '@app/providers/navigation/pages' {
  interface PageContracts {
    'request-approve': Decision;
    'request-deny': Decision;
  }
}
