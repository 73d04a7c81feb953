/*
 * Displays one shift and sends each tap on to DayEditors; it changes nothing itself. Exceptions
 * are drawn from one template, placed in a plain row when the day is read-only and in a button
 * otherwise. A shift without exceptions shows just its facts and, where allowed, the link to
 * change the charge.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, inject, input } from '@angular/core';
import { ExceptionState } from '@app/components/time/exception-state';
import { type DailyTimesheetShift, isEditable } from '@app/domain/time/daily-timesheet';
import { twoDecimals } from '@app/domain/time/hours-and-pay';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { DayEditors } from './day-editors';

/** The exceptions and the pay of a shift, below its punches. */
@Component({
  selector: 'app-shift-summary',
  imports: [ExceptionState, NgTemplateOutlet, TranslatePipe],
  template: `
    @let shown = shift();
    @if (shown.shiftExceptionlist?.length) {
      <div>
        <h2>{{ 'supervisor.ta.weeklyTimesheet.Exceptions' | translate }}</h2>
        @for (exception of shown.shiftExceptionlist; track $index) {
          <ng-template #line>
            <span>
              <b>{{ exception.exceptionStr }}</b>
              <small><span [appExceptionState]="exception"></span></small>
            </span>
          </ng-template>
          @if (readOnly()) {
            <div class="row slim"><ng-container [ngTemplateOutlet]="line" /></div>
          } @else {
            <button class="row slim" (click)="editors.approve(exception)">
              <ng-container [ngTemplateOutlet]="line" />
            </button>
          }
        }
      </div>
      @if (!readOnly()) {
        <button class="btn" (click)="editors.approveShift(shown)">
          {{ 'supervisor.ta.exceptionApprove.ApproveExceptions' | translate }}
        </button>
      }
    }
    <dl class="facts">
      @if (showsJobCodes()) {
        <dt>{{ 'supervisor.ta.JobCode' | translate }}</dt>
        <dd>{{ shown.orgJobCodeStr }}</dd>
      }
      <dt>{{ 'supervisor.ta.PayType' | translate }}</dt>
      <dd>{{ shown.payTypeCode }}</dd>
      <dt>{{ 'supervisor.ta.dailyTimesheet.shifttotal' | translate }}</dt>
      <dd>{{ twoDecimals(shown.hoursPaid) || 0 }} {{ 'common.Hrs' | translate }}</dd>
    </dl>
    @if (!readOnly() && isEditable(shown)) {
      <button class="link" (click)="editors.changeCharge(shown)">
        {{ 'supervisor.ta.chargeOrgChange.ChargeOrgWorkOrg' | translate }}
      </button>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
    .link {
      margin-block: -12px -8px;
    }
  `,
})
export class ShiftSummary {
  /**
   * Not provided by this component, so an ancestor has to provide it. Inside the daily timesheet
   * page this is the page's own instance, which knows the opened day.
   */
  protected readonly editors = inject(DayEditors);

  readonly shift = input.required<DailyTimesheetShift>();
  /**
   * Removes three actions at once: approving a single exception, approving those of the shift, and
   * changing the charge.
   */
  readonly readOnly = input.required<boolean>();
  readonly showsJobCodes = input.required<boolean>();

  /**
   * A second condition for the charge link, besides readOnly. Approving exceptions does not depend
   * on it.
   */
  protected readonly isEditable = isEditable;
  /**
   * The template puts 0 in place of an empty result, so the total of the shift always has a
   * figure.
   */
  protected readonly twoDecimals = twoDecimals;
}
