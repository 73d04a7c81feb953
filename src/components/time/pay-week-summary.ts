import { Component, computed, input } from '@angular/core';
import { appState } from '@app/common/app-state';
import {
  dollars,
  type HoursAndPayData,
  type PaidWeek,
  showsMoney,
} from '@app/domain/time/hours-and-pay';
import { HoursAbbreviatePipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';

const PAY_LABELS = {
  pay: 'dashboard.dbHoursAndPayDetail.Pay',
  schPay: 'dashboard.dbHoursAndPay.ScheduledPay',
};

/** The sums of one week of hours and pay. */
@Component({
  selector: 'app-pay-week-summary',
  imports: [HoursAbbreviatePipe, TranslatePipe],
  template: `
    <dl class="facts">
      <dt>{{ 'additionalTranslation.HomeOrg' | translate }}</dt>
      <dd>{{ homeOrg }}</dd>
      <dt>{{ 'home.home.Schedule' | translate }}</dt>
      <dd>{{ week().scheduledHours | hoursabbreviate }}</dd>
      <dt>{{ 'schedule.newPunchRequest.Actual' | translate }}</dt>
      <dd>
        @let punched = week().punchedHours;
        @if (punched || punched === 0) {
          {{ punched | hoursabbreviate }}
        }
      </dd>
      @if (pay(); as pay) {
        <dt>{{ payLabels[amount()] | translate }}</dt>
        <dd>{{ pay }}</dd>
      }
    </dl>
  `,
  styles: ':host { display: block; }',
})
export class PayWeekSummary {
  readonly week = input.required<PaidWeek>();
  readonly payData = input.required<HoursAndPayData>();
  /** Whether the pay is that of the punched or of the scheduled hours. */
  readonly amount = input<keyof typeof PAY_LABELS>('pay');

  protected readonly payLabels = PAY_LABELS;
  protected readonly homeOrg = appState.userInfo?.currentOrg?.name;
  protected readonly pay = computed(
    () => showsMoney(this.payData(), appState.SHOW_DOLLARS) && dollars(this.week()[this.amount()]),
  );
}
