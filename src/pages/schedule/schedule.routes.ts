import type { BidDetail, EssScheduleData } from '@app/domain/schedule/schedule';
import type { Contract } from '@app/providers/navigation/pages';

declare module '@app/providers/navigation/pages' {
  interface PageContracts {
    schedule: Contract<{
      scheduleData: EssScheduleData;
      filterConditions: {
        showScheduleList: boolean;
        showBulletinList: boolean;
        showSharedList: boolean;
        selectedDate: string;
      };
    }>;
    'schedule-bid-request': Contract<{ mbScheduleDetail: BidDetail }>;
  }
}
