import { Component, computed, input } from '@angular/core';
import { countOf, type TodayCounts } from '@app/domain/monitor/monitor-entry';
import { entryComplianceList, entryStatusList } from '@app/domain/monitor/status-segments';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MonitorChart } from './monitor-chart';

/** Today's tasks of an organization by status and by compliance. */
@Component({
  selector: 'app-today-charts',
  imports: [MonitorChart, TranslatePipe],
  template: `
    <app-monitor-chart
      [heading]="'additionalTranslation.TaskStatus' | translate"
      [segments]="statuses()"
      [total]="total()"
    />
    <app-monitor-chart
      [heading]="'additionalTranslation.TaskCompliance' | translate"
      [segments]="compliance()"
    />
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(100%, 29rem), 1fr));
      gap: 12px 24px;
    }
  `,
})
export class TodayCharts {
  readonly counts = input.required<TodayCounts>();
  /** The cards count against the portal's total; without one, 100 percent are the sum of the statuses. */
  readonly total = input(0, { transform: countOf });

  protected readonly statuses = computed(() => entryStatusList(this.counts()));
  protected readonly compliance = computed(() => entryComplianceList(this.counts()));
}
