/*
 * Lists the scheduled hours, the actual hours and, where money may be shown, one pay figure for a
 * week. The hours and the pay are computed from the inputs, while the organisation's name is read
 * from the shared app state. The `amount` input selects both the pay figure and its label, so the
 * two cannot diverge.
 */
import { booleanAttribute, Component, computed, input } from '@angular/core';
import { appState } from '@app/common/app-state';
import {
  dollars,
  type HoursAndPayData,
  type PaidWeek,
  shortNumber,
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
      @for (row of hours(); track row.label) {
        <dt>{{ row.label | translate }}</dt>
        <dd>
          @let decimal = shortNumber(row.hours);
          @if (decimal && decimalHours()) {
            {{ decimal }} {{ 'common.Hrs' | translate }}
          } @else if (decimal) {
            {{ row.hours | hoursabbreviate }}
          }
        </dd>
      }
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
  /** Shows "38.5 Hrs" instead of "38h 30m". */
  readonly decimalHours = input(false, { transform: booleanAttribute });

  protected readonly payLabels = PAY_LABELS;
  protected readonly shortNumber = shortNumber;
  /**
   * Read once, when the component is created; unlike the computed values below it does not follow
   * a later change.
   */
  protected readonly homeOrg = appState.userInfo?.currentOrg?.name;
  /**
   * Missing scheduled hours count as 0. A row keeps its label even when `shortNumber` returns
   * nothing to show, and only its value stays empty.
   */
  protected readonly hours = computed(() => [
    { label: 'home.home.Schedule', hours: this.week().scheduledHours ?? 0 },
    { label: 'schedule.newPunchRequest.Actual', hours: this.week().punchedHours },
  ]);
  /**
   * Gives false when money must not be shown, and the template then leaves out the label along
   * with the figure.
   */
  protected readonly pay = computed(
    () => showsMoney(this.payData(), appState.SHOW_DOLLARS) && dollars(this.week()[this.amount()]),
  );
}
