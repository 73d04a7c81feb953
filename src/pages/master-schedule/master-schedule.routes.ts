import type { MergedShift } from '@app/domain/schedule/merged-shifts';
import type { PageRecord } from '@app/domain/schedule/page-record';
import type { Contract } from '@app/providers/navigation/pages';

declare module '@app/providers/navigation/pages' {
  interface PageContracts {
    'schedule-detail': Contract<{
      msRequestData: PageRecord;
      costHourStr: string;
      costDollar: number;
      scheduleDetail: MergedShift;
    }>;
    'master-swap': Contract<{
      msRequestData: PageRecord;
      scheduleData: PageRecord;
      scheduleDetail: MergedShift;
    }>;
    /** `virtualDate` is a day of the week, as a control text. */
    'virtual-schedule-list-filter': Contract<{ requestListData: PageRecord; virtualDate: string }>;
    'master-replace': Contract<{ msRequestData: PageRecord; isMaster: boolean }>;
  }
}
