/*
 * Declares, as types only, the time-and-attendance calls, each with its request type and then its
 * reply type. It adds calls for alerts, hours and charges to those inherited from
 * `TimesheetOperations`. The charge record that `enterChargeandWorkOrgChange` returns has the type
 * that `saveChargeandWorkOrgChange` takes.
 */
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { DeptItems, JobCodeItems, OrgJobCodeData } from './charge';
import type { HoursAndPayData, TimesheetInformation, TimesheetQuery } from './hours-and-pay';
import type { TimesheetOperations } from './timesheet-operations';
import type { Call } from '@app/domain/portal/services';

export interface TaOperations extends TimesheetOperations {
  alertInfo: Call<Credential, PortalReply>;
  findTAHoursAndPay: Call<Credential, HoursAndPayData>;
  findWeeklyTimeSheetInformation: Call<TimesheetQuery, TimesheetInformation>;

  baseQueryDeptItemsByStoreId: Call<Credential, DeptItems>;
  baseQueryJobCodeItemsByOrgId: Call<Credential, JobCodeItems>;
  enterChargeandWorkOrgChange: Call<Credential, OrgJobCodeData>;
  saveChargeandWorkOrgChange: Call<OrgJobCodeData, PortalReply>;
}
