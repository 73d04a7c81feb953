import { Component, computed, inject, input } from '@angular/core';
import type { MonitorTaskEntry } from '@app/domain/monitor/monitor-entry';
import { buildStatTiles } from '@app/domain/monitor/monitor-summary';
import { MonitorNavService } from '@app/providers/monitor/monitor-nav.service';
import { MonitorTiles } from './monitor-tiles';
import { TodayCharts } from './today-charts';

/** How far today's tasks are: those of the user's store, or shares over all stores for users further up. */
@Component({
  selector: 'app-monitor-figures',
  imports: [MonitorTiles, TodayCharts],
  template: `
    @if (isCorporate) {
      <app-today-charts [counts]="entry()" [total]="entry().countTotalToday" />
    } @else {
      <app-monitor-tiles [tiles]="tiles()" />
    }
  `,
})
export class MonitorFigures {
  readonly entry = input.required<MonitorTaskEntry>();

  protected readonly isCorporate = inject(MonitorNavService).isCorporateView();
  protected readonly tiles = computed(() => buildStatTiles(this.entry()));
}
