/*
 * Offers two additions to a timesheet, a punch and an adjustment. Either choice first requests the
 * data of its form and then opens the form's page with that data, the week and the optional day.
 * No state is kept between calls, so one instance serves every timesheet.
 */
import { inject, Injectable } from '@angular/core';
import { createOutline, timeOutline } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import type { EmployeeWeek } from '@app/domain/time/weekly-timesheet';
import { Pages } from '@app/providers/navigation/pages';
import { TaService } from '@app/providers/time/ta.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The menu of the add button, which weekly and daily timesheets share. */
@Injectable({ providedIn: 'root' })
export class TimesheetAdditions {
  private readonly pages = inject(Pages);
  private readonly ta = inject(TaService);
  private readonly uiTool = inject(UiTool);

  /** With `dayId`, that day is preselected in the form. */
  async offer(week: EmployeeWeek, dayId?: number): Promise<void> {
    await this.uiTool.menu('common.Add', [
      {
        label: 'supervisor.ta.weeklyTimesheet.AddPunch',
        icon: timeOutline,
        run: () => this.addPunch(week, dayId),
      },
      {
        label: 'timesheet.addAdjustment',
        icon: createOutline,
        run: () => this.addAdjustment(week, dayId),
      },
    ]);
  }

  private addPunch(week: EmployeeWeek, dayId?: number): Promise<unknown> {
    // The request takes the employee and the week as numbered slots: paramLong1 is the employee,
    // paramLong2 the calendar id of the week. Swapping them would still compile if both are
    // numbers.
    const slots = {
      paramLong1: week.weeklyData.associateId,
      paramLong2: week.filterData.weekCalendarId,
    };
    return this.pages.loadAndOpen(
      'add-punch',
      () => this.ta.enterAddPunch(requestCredential(slots)),
      (addPunchData) => ({ ...week, addPunchData, dayId }),
    );
  }

  /**
   * Unlike addPunch, this sends the whole filter of the week as the request, with a current
   * credential in place of any that the filter holds.
   */
  private addAdjustment(week: EmployeeWeek, dayId?: number): Promise<unknown> {
    return this.pages.loadAndOpen(
      'adjustment',
      () => this.ta.initAdjustment({ ...week.filterData, credential: requestCredential() }),
      (adjustmentData) => ({ ...week, adjustmentData, dayId }),
    );
  }
}
