import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { SensorDetail } from '@app/domain/sensors/sensor';
import { DateTimeWithoutYearUseTimePipe } from '@app/pipes/date-pipes';
import { ReadingChart } from './reading-chart';
import { SensorAlertCard } from './sensor-alert-card';

/** A sensor's period: its readings and its alerts. */
@Component({
  selector: 'app-sensor-history',
  // Nothing in it takes the focus, and a keyboard must be able to scroll it.
  host: { tabindex: '0' },
  imports: [DateTimeWithoutYearUseTimePipe, ReadingChart, SensorAlertCard, TranslatePipe],
  template: `
    <section>
      <header class="head">
        <h2>{{ detail().historyTitle }}</h2>
      </header>
      <dl class="facts">
        <dt>{{ 'common.Start' | translate }}</dt>
        <dd>{{ detail().startTimeForViewReadingHistory | datetimewithoutyearusetime }}</dd>
        <dt>{{ 'common.End' | translate }}</dt>
        <dd>{{ detail().endTimeForViewReadingHistory | datetimewithoutyearusetime }}</dd>
      </dl>
      <app-reading-chart [detail]="detail()" />
      @for (alert of detail().readingAlertListForView; track alert) {
        <app-sensor-alert-card [alert]="alert" [useCelsius]="detail().useCelsius" />
      }
    </section>
  `,
})
export class SensorHistory {
  readonly detail = input.required<SensorDetail>();
}
