import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { TaException, TaExceptionWeek, TaFilterData } from './exceptions';
import type { HoursAndPayData, TimesheetInformation, TimesheetQuery } from './hours-and-pay';
import type { Call } from '@app/domain/portal/services';

export interface TaOperations {
  alertInfo: Call<Credential, PortalReply>;
  findTAHoursAndPay: Call<Credential, HoursAndPayData>;
  findWeeklyTimeSheetInformation: Call<TimesheetQuery, TimesheetInformation>;

  enterSuperTimeSheets: Call<Credential, TaFilterData>;
  getAssociateSelection: Call<Credential, AssociateSelection>;
  findTaExceptions: Call<TaFilterData, TaExceptions>;
  findTaExceptionsForDashboard: Call<TaFilterData, TaExceptionsByWeek>;
}

export interface AssociateSelection extends PortalReply {
  associateItems?: Choice[] | null;
}

export interface TaExceptions extends PortalReply {
  taExceptions?: TaException[] | null;
}

export interface TaExceptionsByWeek extends PortalReply {
  taExceptionsByWeek?: TaExceptionWeek[] | null;
}
