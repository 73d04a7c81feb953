/*
 * Turns a tap on the daily timesheet into the opening of another page. Most methods follow one
 * pattern: loadAndOpen gets the name of the page, a callback that requests its data, and a
 * callback that turns the reply into the parameters of the page. Adding goes through
 * TimesheetAdditions instead. The shared ids and names are taken once from the parameters of the
 * daily timesheet.
 */
import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { DailyTimesheetShift, TimesheetAdjustment } from '@app/domain/time/daily-timesheet';
import type { TaException } from '@app/domain/time/exceptions';
import { showsJobCodes } from '@app/domain/time/hours-and-pay';
import { withEmployee } from '@app/domain/time/timesheet-filter';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { TaService } from '@app/providers/time/ta.service';
import { TimesheetAdditions } from '../timesheet-additions';

/** Opens the pages that edit a day, and reloads the day when they close. */
@Injectable()
export class DayEditors {
  private readonly additions = inject(TimesheetAdditions);
  private readonly pages = inject(Pages);
  private readonly ta = inject(TaService);
  private readonly opening = currentPage('daily-timesheet').parameters;
  /**
   * The day as it was when the page opened. A later reload in the page does not replace this
   * object.
   */
  private readonly day = this.opening.dailyData;
  private readonly ids = { associateId: this.day.associateId, dayId: this.day.dayId };
  private readonly weekid = this.opening.weeklyData.calendarId;

  add(): Promise<void> {
    const { associateId, associateName, dayId } = this.day;
    // Narrows the filter to the employee of this day, and the weekly data below gets the same
    // associateId, so both name one person.
    const filterData = withEmployee(this.opening.filterData, {
      value: associateId,
      label: associateName,
    });
    return this.additions.offer(
      { filterData, weeklyData: { ...this.opening.weeklyData, associateId } },
      dayId,
    );
  }

  editAdjustment({ adjustmentId }: TimesheetAdjustment): Promise<unknown> {
    // The same slots go into the request and to the opened page, so the two cannot differ.
    const slots = { paramLong1: adjustmentId, paramBool1: false };
    return this.pages.loadAndOpen(
      'adjustment-edit',
      () => this.ta.enterAdjustmentEdit(requestCredential(slots)),
      (adjustmentData) => ({
        adjustmentData,
        slots,
        adjustmentId,
        weekid: this.weekid,
        associateStr: this.day.associateName,
      }),
    );
  }

  approveShift({ shiftId }: DailyTimesheetShift): Promise<unknown> {
    return this.pages.loadAndOpen(
      'exception-approve',
      () => this.ta.enterShiftExceptionsApprove({ ...this.approvalRequest(), shiftId }),
      (shiftExceptionData) => ({ ...this.ids, shiftExceptionData, shiftId }),
    );
  }

  /**
   * The list holds just the tapped exception, so the field on the approval page offers a single
   * option.
   */
  approve(exception: TaException): Promise<unknown> {
    return this.pages.loadAndOpen(
      'daily-exception-approve',
      () =>
        this.ta.enterExceptionApprove({
          ...this.approvalRequest(),
          exceptionId: exception.exceptionId,
        }),
      (dailyExceptionData) => ({ ...this.ids, dailyExceptionData, exceptionList: [exception] }),
    );
  }

  changeCharge({ shiftId }: DailyTimesheetShift): Promise<unknown> {
    const { associateId, dayId } = this.ids;
    // The slots are told apart by number alone: shift, day, then employee. Swapping two of them
    // would still compile if the ids have the same type.
    const slots = {
      paramLong1: shiftId,
      paramLong2: dayId,
      paramLong3: associateId,
      paramBool1: true,
    };
    const showJobCode = showsJobCodes(this.opening.weeklyData);
    return this.pages.loadAndOpen(
      'charge-org-change',
      () => this.ta.enterChargeandWorkOrgChange(requestCredential(slots)),
      (orgJobCodeData) => ({
        orgJobCodeData,
        slots,
        weekid: this.weekid,
        associateId,
        shiftId,
        dailyData: this.day,
        showJobCode,
      }),
    );
  }

  /**
   * Called inside the request callbacks, so each request gets a credential of its own. The key is
   * dayid here, while the page parameters use dayId.
   */
  private approvalRequest() {
    return {
      credential: requestCredential(),
      associateId: this.ids.associateId,
      dayid: this.ids.dayId,
    };
  }
}
