import type { Sow1Request, Sow2Data } from '@app/domain/home/dashboard';
import type { Contract } from '@app/providers/navigation/pages';

interface ClipboardParameters {
  data: Sow2Data;
  /** The request by which the page loads again. */
  dashboardData: Sow1Request;
  /** The code of the status to show, or `ALL_TASKS`. */
  filter: number;
}

declare module '@app/providers/navigation/pages' {
  interface PageContracts {
    clipboard: Contract<ClipboardParameters>;
    'clipboard-v30': Contract<ClipboardParameters>;
  }
}
