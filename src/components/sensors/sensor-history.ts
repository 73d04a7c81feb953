/*
 * Lays out one sensor period from a single `detail`: its title, start and end, then whatever the
 * parent projects, the chart and the alert cards. The alerts go through a long list, whose
 * `shown()` part is rendered and whose end marker receives the same object. Cards are tracked by
 * position, so a changed list reuses existing cards with new inputs; a card must therefore derive
 * what it shows from its inputs.
 */
import { Component, input } from '@angular/core';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import type { SensorAlert, SensorDetail } from '@app/domain/sensors/sensor';
import { DateTimeWithoutYearUseTimePipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ReadingChart } from './reading-chart';
import { SensorAlertCard } from './sensor-alert-card';

/** A sensor's period: its readings and its alerts. */
@Component({
  selector: 'app-sensor-history',
  // It may hold nothing that takes the focus, and a keyboard must be able to scroll it.
  host: { tabindex: '0', style: 'display: block' },
  imports: [DateTimeWithoutYearUseTimePipe, ListEnd, ReadingChart, SensorAlertCard, TranslatePipe],
  template: `
    <section>
      <div class="head">
        <h2>{{ detail().historyTitle }}</h2>
      </div>
      <dl class="facts">
        <dt>{{ 'common.Start' | translate }}</dt>
        <dd>{{ detail().startTimeForViewReadingHistory | datetimewithoutyearusetime }}</dd>
        <dt>{{ 'common.End' | translate }}</dt>
        <dd>{{ detail().endTimeForViewReadingHistory | datetimewithoutyearusetime }}</dd>
      </dl>
      <ng-content />
      <app-reading-chart [detail]="detail()" />
      @for (alert of alerts.shown(); track $index) {
        <app-sensor-alert-card
          [alert]="alert"
          [useCelsius]="detail().useCelsius"
          [openTask]="openTask()"
        />
      } @empty {
        <p>
          <small>{{ 'sensor.noAlerts' | translate }}</small>
        </p>
      }
      <app-list-end [of]="alerts" />
    </section>
  `,
})
export class SensorHistory {
  readonly detail = input.required<SensorDetail>();
  /** Without it the alerts cannot be tapped. */
  readonly openTask = input<(alert: SensorAlert) => unknown>();

  /**
   * Passed as a function, not as a list: a required input has no value yet while the fields are
   * initialised, and reading it there would throw. A missing list becomes an empty one, which
   * leads to the "no alerts" text.
   */
  protected readonly alerts = longList(() => this.detail().readingAlertListForView ?? []);
}
