/*
 * Draws an availability request as plain text: its period, a table of its days, and the settings
 * for overriding days. All of it is read from the shared `RequestDraft`, and the computed values
 * follow the draft's form and grid, so the view stays current without any code of its own for
 * updating. The period is control text, which is parsed before the date pipe formats it.
 */
import { Component, computed, inject } from '@angular/core';
import { parseIonDate } from '@app/common/dates/control-texts';
import { labelOf } from '@app/common/records';
import { dayRows, summaryLines } from '@app/domain/requests/availability-grid';
import { rangeText } from '@app/domain/requests/range-text';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { RequestDraft } from './request-draft';

/** An existing availability request, read-only. */
@Component({
  selector: 'app-availability-summary',
  imports: [DateWeekWithoutYearPipe, TranslatePipe],
  host: { class: 'rows' },
  template: `
    @let form = draft.form();
    <section>
      <dl class="facts">
        <dt>{{ 'dashboard.dsReviewRequests.StartDate' | translate }}</dt>
        <dd>{{ parse(draft.period().start) | dateweekwithoutyear }}</dd>
        <dt>{{ 'dashboard.dsReviewRequests.EndDate' | translate }}</dt>
        <dd>{{ (parse(draft.period().end) | dateweekwithoutyear) || '-' }}</dd>
      </dl>
      <table class="table">
        <thead>
          <tr>
            <th>{{ 'schedule.missingPunch.Day' | translate }}</th>
            <th>{{ 'supervisor.ta.information.Available' | translate }}</th>
            <th>{{ 'schedule.timeoff.Preferred' | translate }}</th>
          </tr>
        </thead>
        <tbody>
          @for (line of lines(); track $index) {
            <tr>
              <td>{{ line.day }}</td>
              <td>{{ line.availability }}</td>
              <td>{{ line.preferred }}</td>
            </tr>
          }
        </tbody>
      </table>
      <h2>{{ 'additionalTranslation.OverrideDays' | translate }}</h2>
      <dl class="facts">
        <dt>{{ 'schedule.availability.RemovePrevAvailability' | translate }}</dt>
        <dd>{{ (form.clearData ? 'common.yes' : 'common.no') | translate }}</dd>
        @if (showsReasons) {
          <dt>{{ 'schedule.availability.ReasonCode' | translate }}</dt>
          <dd>{{ reason() || '-' }}</dd>
        }
        <dt>{{ 'schedule.timeoff.rotation' | translate }}</dt>
        <dd>{{ form.rotationDescriptionStr || '-' }}</dd>
      </dl>
    </section>
  `,
})
export class AvailabilitySummary {
  protected readonly draft = inject(RequestDraft);
  /**
   * Read once when the component is built, unlike the signals below. While it is false, neither
   * the label nor the reason is drawn.
   */
  protected readonly showsReasons = inject(AppDataService).getBoolean('SHOW_REQUEST_REASON', true);

  /**
   * Kept as a field because a template can call members of its class but not an imported function.
   * An end date for which the pipe gives no text shows as '-'.
   */
  protected readonly parse = parseIonDate;
  /**
   * Depends on both the form and the grid, so a change to either builds the lines again.
   * `rangeText` is handed over so that the times are worded as they are in the editor for the
   * days.
   */
  protected readonly lines = computed(() =>
    summaryLines(dayRows(this.draft.form(), this.draft.grid()), rangeText),
  );
  /**
   * The form stores only the id, so its label is looked up among the form's own `reasonItems`. If
   * that gives no text, the template shows '-'.
   */
  protected readonly reason = computed(() =>
    labelOf(this.draft.form().reasonItems, this.draft.form().reasonId),
  );
}
