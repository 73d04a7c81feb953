import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import type { RequestListData } from '@app/domain/requests/request-list';
import type { RequestTab } from '@app/domain/schedule/ess-home';
import type { PageRecord } from '@app/domain/schedule/page-record';
import type { Choice } from '@app/domain/session/choice';
import type { Contract } from '@app/providers/navigation/pages';
import type { RequestSegment } from '@app/providers/requests/request-pages';

declare module '@app/providers/navigation/pages' {
  interface PageContracts {
    'review-requests': Contract<{ dsRequestData: RequestListData; tabName?: RequestTab }>;
    'add-requests': Contract<{
      requestData: ScheduleRequestData;
      permissions: Choice[];
      requestSegment: RequestSegment;
    }>;
    'new-surrender-request': Contract<{ mcsRequestData: PageRecord }>;
  }
}
