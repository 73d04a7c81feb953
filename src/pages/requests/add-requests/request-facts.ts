/*
 * Shows an existing request as a list of labels and values. The form comes in as an input; the
 * template renders the status and submit time straight from it, while a computed list supplies the
 * remaining rows and is worked out again when the form changes. Nothing here writes to the form.
 */
import { Component, computed, inject, input } from '@angular/core';
import { RequestStatus } from '@app/components/requests/request-status';
import { isPending } from '@app/domain/requests/form-rules';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import { DateTimeWithoutYearPipe } from '@app/pipes/date-pipes';
import { AmPmStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AppDataService } from '@app/providers/storage/app-data.service';

/** The status of an existing request, and what the portal has calculated for it. */
@Component({
  selector: 'app-request-facts',
  imports: [AmPmStrPipe, DateTimeWithoutYearPipe, RequestStatus, TranslatePipe],
  host: { class: 'card' },
  template: `
    <dl class="facts">
      <dt>{{ 'additionalTranslation.RequestStatus' | translate }}</dt>
      <dd>
        <b [appRequestStatus]="form()"></b>
      </dd>
      @if (form().submitDate) {
        <dt>{{ 'additionalTranslation.RequestTime' | translate }}</dt>
        <dd>{{ form().submitDate | datetimewithoutyear | ampmstr }}</dd>
      }
      @for (fact of facts(); track fact.label) {
        <dt>{{ fact.label | translate }}</dt>
        <dd>{{ fact.value }}</dd>
      }
    </dl>
  `,
})
export class RequestFacts {
  /**
   * Read once when the component is created, so a later change of the setting does not reach a
   * card that is already shown.
   */
  private readonly showsReasons = inject(AppDataService).getBoolean('SHOW_REQUEST_REASON', true);

  readonly form = input.required<ScheduleRequestData>();

  /**
   * A pending request has its process reason blanked, and the closing filter then removes that
   * row. The same filter removes rows whose value is undefined or empty, so no label stands
   * without a value. Labels must stay distinct because the template tracks rows by them.
   */
  protected readonly facts = computed(() => {
    const form = this.form();
    const processReason = this.showsReasons && !isPending(form) ? form.processReason : '';
    return [
      { label: 'supervisor.supRequestView.TotalHours', value: form.totalRequestHoursShowStr },
      { label: 'supervisor.supRequestView.PayType', value: form.selectedPayTypeShowName },
      { label: 'additionalTranslation.BenefitBalances', value: form.balanceDisplayName },
      { label: 'additionalTranslation.ProcessReason', value: processReason },
    ].filter(({ value }) => value);
  });
}
