/*
 * Declares, as types only, what can be asked of the server about timesheets, punches, adjustments
 * and exceptions. Each entry gives `Call` the type of the request and then that of the reply.
 * Several operations form pairs: the first returns a record, and the second sends a record of that
 * type back together with the credential.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { AddPunchData } from './add-punch';
import type { AdjustmentData, ProposedAmount } from './adjustment';
import type { DailyTimesheet } from './daily-timesheet';
import type {
  DailyExceptionData,
  ExceptionApprovalRequest,
  ShiftExceptionData,
} from './exception-approval';
import type { TaException, TaExceptionWeek } from './exceptions';
import type { TaAlertData } from './timesheet-alerts';
import type { TaFilterData } from './timesheet-filter';
import type { EmployeeDay, WeeklyTimesheet } from './weekly-timesheet';

/**
 * Adds the credential to a record that is sent. `TaFilterData` has a credential field of its own
 * and is used without this. Within this line, `Record` is the type parameter and hides
 * TypeScript's utility type of that name.
 */
type Signed<Record> = Record & { credential: Credential };

/** What a supervisor asks of the time-and-attendance server. */
export interface TimesheetOperations {
  enterSuperTimeSheets: Call<Credential, TaFilterData>;
  findChildOrgsByParentOrg: Call<Credential, PortalReply & { deptItems?: Choice[] | null }>;
  getAssociateSelection: Call<Credential, PortalReply & { associateItems?: Choice[] | null }>;
  findWeeklyTimeSheet: Call<TaFilterData, WeeklyTimesheet>;
  findDailyTimeSheetDetail: Call<Signed<EmployeeDay>, DailyTimesheet>;
  /**
   * Needs the `focusId` alone, so a caller can ask without a complete credential.
   */
  getTaAlert: Call<Pick<Credential, 'focusId'>, TaAlertData>;

  submitDailyShiftsPunchChange: Call<Signed<DailyTimesheet>, PortalReply>;
  baseQueryPayTypeItems: Call<Credential, PortalReply & Pick<AdjustmentData, 'payTypeList'>>;
  enterAddPunch: Call<Credential, AddPunchData>;
  submitAddPunch: Call<Signed<AddPunchData>, PortalReply>;

  initAdjustment: Call<TaFilterData, AdjustmentData>;
  /**
   * Sends the whole adjustment, but the reply is only an amount and not a new adjustment.
   */
  initAdjustmentHourByPayType: Call<Signed<AdjustmentData>, ProposedAmount>;
  saveNewAdjustment: Call<Signed<AdjustmentData>, PortalReply>;
  enterAdjustmentEdit: Call<Credential, AdjustmentData>;
  saveAdjustmentEdit: Call<Signed<AdjustmentData>, PortalReply>;
  deletAdjustmentEdit: Call<Credential, PortalReply>;

  findTaExceptions: Call<TaFilterData, PortalReply & { taExceptions?: TaException[] | null }>;
  findTaExceptionsForDashboard: Call<
    TaFilterData,
    PortalReply & { taExceptionsByWeek?: TaExceptionWeek[] | null }
  >;
  enterShiftExceptionsApprove: Call<Signed<ExceptionApprovalRequest>, ShiftExceptionData>;
  saveShiftExceptionsApprove: Call<Signed<ShiftExceptionData>, PortalReply>;
  /**
   * Unlike the pair for shifts above, the reply is not what is saved: `saveExceptionApprove` takes
   * an `ExceptionApprovalRequest` again.
   */
  enterExceptionApprove: Call<Signed<ExceptionApprovalRequest>, DailyExceptionData>;
  saveExceptionApprove: Call<Signed<ExceptionApprovalRequest>, PortalReply>;
}
