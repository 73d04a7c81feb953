/*
 * Merges the charge, timesheet and hours operations into the one table that answers
 * `TaOperations`; alerts are simply acknowledged with `DONE`.
 */
import type { TaOperations } from '@app/domain/time/operations';
import { DONE, type Operations } from '../../operations';
import { chargeOperations } from './charge-change';
import { findHoursAndPay, findInformation } from './hours';
import { timesheetOperations } from './timesheets';

export const timeAndAttendance: Operations<TaOperations> = {
  ...chargeOperations,
  ...timesheetOperations,
  alertInfo: () => DONE,
  findTAHoursAndPay: findHoursAndPay,
  findWeeklyTimeSheetInformation: findInformation,
};
