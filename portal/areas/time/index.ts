import type { TaOperations } from '@app/domain/time/operations';
import { DONE, type Operations } from '../../operations';
import { findHoursAndPay, findInformation } from './hours';
import { countExceptions, enterTimesheets, findExceptions, selectAssociates } from './timesheets';

export const timeAndAttendance: Operations<TaOperations> = {
  alertInfo: () => DONE,
  findTAHoursAndPay: findHoursAndPay,
  findWeeklyTimeSheetInformation: findInformation,
  enterSuperTimeSheets: enterTimesheets,
  getAssociateSelection: selectAssociates,
  findTaExceptions: findExceptions,
  findTaExceptionsForDashboard: countExceptions,
};
