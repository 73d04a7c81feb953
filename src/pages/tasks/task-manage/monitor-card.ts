import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import { text } from '@app/common/text';
import type { Sow2Data } from '@app/domain/home/dashboard';
import {
  isMonitorCorporateView,
  monitorComplianceBars,
  monitorCount,
  monitorListTotal,
  monitorStatusBars,
  slotProgressBackground,
} from '@app/domain/monitor/monitor-summary';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { MonitorListNav, MonitorNavService } from '@app/providers/monitor/monitor-nav.service';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { Figure, FigureRows } from '@app/widgets/shared/figure-rows';
import { MonitorChart } from './monitor-chart';

/** Counts of which each one is a reason to act. */
const ALARMS = [
  ['countMyTaskOverdue', 'additionalTranslation.Overdue', 'var(--red)'],
  ['countMyTaskExpired', 'additionalTranslation.Expired', 'var(--red)'],
  ['countMyTaskOutofCompliance', 'additionalTranslation.Outofcompliance', 'var(--orange)'],
] as const;
const PARTS_OF_DAY = ['Morning', 'Afternoon', 'Evening'] as const;

/** How far the monitored tasks are: those of the user's store, or shares over all stores for users further up. */
@Component({
  selector: 'app-monitor-card',
  imports: [CardFrame, FigureRows, MonitorChart, TranslatePipe],
  host: { style: 'display: block' },
  template: `
    <app-card-frame [heading]="'common.monitorTask' | translate" [open]="open()">
      @if (isCorporate) {
        <app-monitor-chart
          [heading]="'additionalTranslation.TaskStatus' | translate"
          [bars]="statusBars()"
          [total]="entry()['countTotalToday']"
          (click)="open()?.()"
        />
        <app-monitor-chart
          [heading]="'additionalTranslation.TaskCompliance' | translate"
          [bars]="complianceBars()"
          [total]="complianceTotal()"
          (click)="open()?.()"
        />
      } @else {
        <app-figure-rows [figures]="figures()" />
      }
    </app-card-frame>
  `,
})
export class MonitorCard {
  /** What the portal counts, and for which container. */
  readonly of = input.required<MonitorListNav>();
  readonly sow2data = input.required<Sow2Data>();

  private readonly monitorNav = inject(MonitorNavService);

  protected readonly isCorporate = isMonitorCorporateView(
    appState.userInfo?.currentOrgLevel,
    inject(AppDataService).getNumber('MONITOR_BY_SUMMARY_ORG_LEVEL', 0),
  );
  protected readonly entry = computed(() => this.of().monitorTasksData);
  protected readonly statusBars = computed(() => monitorStatusBars(this.entry()));
  protected readonly complianceBars = computed(() => monitorComplianceBars(this.entry()));
  protected readonly complianceTotal = computed(() => monitorListTotal(this.complianceBars()));
  protected readonly figures = computed(() => [...this.alarms(), ...this.partsOfDay()]);

  protected readonly open = computed((): Figure['open'] => {
    if (!this.monitorNav.hasList(this.isCorporate)) return undefined;
    const [nav, data] = [this.of(), this.sow2data()];
    return this.isCorporate
      ? () => this.monitorNav.openList(nav)
      : () => this.monitorNav.openOwn({ ...nav, data, name: '' });
  });

  private alarms(): Figure[] {
    return ALARMS.map(([field, key, color]) => {
      const figure = monitorCount(this.entry(), field);
      return {
        figure,
        name: text(key),
        color: figure ? color : undefined,
        open: this.open(),
      };
    });
  }

  private partsOfDay(): Figure[] {
    return PARTS_OF_DAY.map((part) => {
      const [done, expired, total] = ['Done', 'Expired', 'Total'].map((kind) =>
        monitorCount(this.entry(), `countMyTask${kind}${part}`),
      );
      return {
        figure: `${done} / ${total}`,
        name: text(`additionalTranslation.${part}`),
        color: slotProgressBackground(done, expired, total),
        open: this.open(),
      };
    });
  }
}
