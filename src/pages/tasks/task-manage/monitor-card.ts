import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { MonitorTiles } from '@app/components/monitor/monitor-tiles';
import { TodayCharts } from '@app/components/monitor/today-charts';
import { buildStatTiles } from '@app/domain/monitor/monitor-summary';
import { MonitorListNav, MonitorNavService } from '@app/providers/monitor/monitor-nav.service';
import { CardFrame } from '@app/widgets/shared/card-frame';

/** How far the monitored tasks are: those of the user's store, or shares over all stores for users further up. */
@Component({
  selector: 'app-monitor-card',
  imports: [CardFrame, MonitorTiles, TodayCharts, TranslatePipe],
  host: { style: 'display: block' },
  template: `
    <app-card-frame [heading]="'common.monitorTask' | translate" [open]="open">
      @if (isCorporate) {
        @let entry = of().monitorTasksData;
        <app-today-charts [counts]="entry" [total]="entry.countTotalToday" />
      } @else {
        <app-monitor-tiles [tiles]="tiles()" />
      }
    </app-card-frame>
  `,
})
export class MonitorCard {
  /** What the portal counts, and for which container. */
  readonly of = input.required<MonitorListNav>();

  private readonly monitorNav = inject(MonitorNavService);

  protected readonly isCorporate = this.monitorNav.isCorporateView();
  protected readonly tiles = computed(() => buildStatTiles(this.of().monitorTasksData));
  protected readonly open = () => this.monitorNav.openList(this.of());
}
