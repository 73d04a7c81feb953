import type { ReportPerformReply } from '@app/domain/reports/report';
import type { reportListParameters } from '@app/domain/reports/report-lists';
import type { Contract } from '@app/providers/navigation/pages';

declare module '@app/providers/navigation/pages' {
  interface PageContracts {
    'report-list': Contract<ReturnType<typeof reportListParameters>>;
    'report-param': Contract<{ queryReport: ReportPerformReply }>;
    'report-ta-param': Contract<{ queryReport: ReportPerformReply }>;
  }
}
