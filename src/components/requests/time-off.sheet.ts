/*
 * Presents one time-off request read-only, with every shown value taken or computed from the
 * requestData input. The computed values reduce the form data to what the template needs: a status
 * record, a reason label, a comment and a row per day. Nothing is saved here: the buttons either
 * cancel the sheet or confirm it with true, and the opener has to act on that.
 */
import { Component, computed, input } from '@angular/core';
import { getItemsByIds } from '@app/common/records';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { AmPmStrPipe, TimeOnlyFormatPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';
import { RequestStatus } from './request-status';

/** A time off at a glance. It confirms when the user wants to edit it. */
@Component({
  selector: 'app-time-off-pop',
  imports: [AmPmStrPipe, DateWeekWithoutYearPipe, RequestStatus, TimeOnlyFormatPipe, TranslatePipe],
  template: `
    @let request = requestData();
    <section>
      <h2>{{ 'requestForm.viewTitle' | translate: { name: request.vacationMenuName ?? '' } }}</h2>
      <p>
        {{ request.startDate | dateweekwithoutyear }}
        @if (request.endDate && request.endDate !== request.startDate) {
          - {{ request.endDate | dateweekwithoutyear }}
        }
      </p>
      @if (days().length) {
        <table>
          <tr>
            <th>{{ 'dashboard.dsReviewRequests.Date' | translate }}</th>
            <th>{{ 'common.StartTime' | translate }}</th>
            <th>{{ 'common.EndTime' | translate }}</th>
          </tr>
          @for (day of days(); track $index) {
            <tr>
              <td>{{ day.name }}</td>
              <td>{{ day.start | ampmstr }}</td>
              <td>{{ day.end | ampmstr }}</td>
            </tr>
          }
        </table>
      }
      <dl class="facts">
        <dt>{{ 'schedule.availability.ReasonCode' | translate }}</dt>
        <dd>{{ reason() }}</dd>
        <dt>{{ 'schedule.scheduleRequests.Status' | translate }}</dt>
        <dd><span [appRequestStatus]="status()"></span></dd>
        <dt>{{ 'common.submit' | translate }}</dt>
        <dd>{{ request.submitDate | dateweekwithoutyear }}</dd>
        <dt>{{ 'schedule.personalDay.ActionbyDateTime' | translate }}</dt>
        <dd>
          {{ request.actionDate | dateweekwithoutyear }} ({{
            request.actionDate | timeonly | ampmstr
          }})
        </dd>
        <dt>{{ 'supervisor.sopDetail.Description' | translate }}</dt>
        <dd>{{ comment() }}</dd>
      </dl>
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
        <button class="btn primary" (click)="confirm(true)">{{ 'common.edit' | translate }}</button>
      </div>
    </section>
  `,
  styles: 'table { width: 100%; } th { text-align: start; }',
})
export class TimeOffSheet extends Sheet<true> {
  readonly requestData = input.required<ScheduleRequestData>();

  /**
   * Passes on just the code and the description. As no show name is included, the status chip
   * falls back to the description, and the code gives its color.
   */
  protected readonly status = computed(() => {
    const { requestStatusCode, requestStatusDesc } = this.requestData();
    return { requestStatusCode, requestStatusDesc };
  });
  /**
   * The reason is stored as an id, so its label is looked up among the reason items. If none
   * matches, the field stays empty.
   */
  protected readonly reason = computed(() => {
    const { reasonItems, reasonId } = this.requestData();
    return getItemsByIds(reasonItems, reasonId).at(0)?.label;
  });
  /** What the user wrote last: once it is saved, the portal keeps it among the messages. */
  protected readonly comment = computed(() => {
    // An empty logContent counts as missing, so the content of the last message is shown then.
    // Without messages the field stays empty.
    const { logContent, easRequestMsg } = this.requestData();
    return logContent || easRequestMsg?.at(-1)?.content;
  });
  /**
   * A request without day ranges gives an empty list, and the template then leaves out the whole
   * table.
   */
  protected readonly days = computed(() =>
    (this.requestData().dayTimeRanges ?? []).map(({ dayStr, timeRange = '' }) => {
      // A text under five characters is not split but fills both columns: "Off" gives "Off" as
      // start and as end, and a missing range leaves both empty. "09:00-17:30" is split at the
      // hyphen into "09:00" and "17:30".
      const [start, end] = timeRange.length < 5 ? [timeRange, timeRange] : timeRange.split('-');
      return { name: dayStr, start, end };
    }),
  );
}
