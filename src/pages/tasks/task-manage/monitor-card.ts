import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import type { DashboardData, MonitorTaskEntry, Sow2Data } from '@app/domain/home/dashboard';
import {
  isMonitorCorporateView,
  monitorComplianceBars,
  monitorCount,
  monitorListTotal,
  monitorStatusBars,
  slotProgressBackground,
} from '@app/domain/tasks/monitor-summary';
import { AppDataService } from '@app/providers/app-data.service';
import { MonitorNavService } from '@app/providers/monitor-nav.service';
import { Figure, FigureCard } from './figure-card';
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
  imports: [FigureCard, MonitorChart, TranslatePipe],
  host: { style: 'display: block' },
  template: `
    @if (entry(); as entry) {
      <app-figure-card
        [heading]="'common.monitorTask' | translate"
        [open]="opening(entry)"
        [figures]="isCorporate ? [] : figures(entry)"
      >
        @if (isCorporate) {
          <app-monitor-chart
            [heading]="'additionalTranslation.TaskStatus' | translate"
            [bars]="statusBars(entry)"
            [total]="entry['countTotalToday']"
          />
          @let compliance = complianceBars(entry);
          <app-monitor-chart
            [heading]="'additionalTranslation.TaskCompliance' | translate"
            [bars]="compliance"
            [total]="totalOf(compliance)"
          />
        }
      </app-figure-card>
    }
  `,
})
export class MonitorCard {
  readonly dashboardData = input.required<DashboardData>();
  readonly sow2data = input.required<Sow2Data>();
  readonly containerId = input.required<number>();

  private readonly monitorNav = inject(MonitorNavService);
  private readonly translate = inject(TranslateService);

  protected readonly isCorporate = isMonitorCorporateView(
    appState.userInfo?.currentOrgLevel,
    inject(AppDataService).getNumber('MONITOR_BY_SUMMARY_ORG_LEVEL', 0),
  );
  protected readonly entry = computed(
    () => this.sow2data().mobileMonitorTaskEntryMap?.[this.containerId()],
  );
  protected readonly statusBars = monitorStatusBars;
  protected readonly complianceBars = monitorComplianceBars;
  protected readonly totalOf = monitorListTotal;

  protected figures(entry: MonitorTaskEntry): Figure[] {
    const open = this.opening(entry);
    const alarms = ALARMS.map(([field, key, color]) => {
      const figure = monitorCount(entry, field);
      return { figure, name: this.text(key), color: figure ? color : undefined, open };
    });
    const parts = PARTS_OF_DAY.map((part) => {
      const [done, expired, total] = ['Done', 'Expired', 'Total'].map((kind) =>
        monitorCount(entry, `countMyTask${kind}${part}`),
      );
      return {
        figure: `${done} / ${total}`,
        name: this.text(`additionalTranslation.${part}`),
        color: slotProgressBackground(done, expired, total),
        open,
      };
    });
    return [...alarms, ...parts];
  }

  protected opening(monitorTasksData: MonitorTaskEntry): Figure['open'] {
    if (!this.monitorNav.hasList(this.isCorporate)) return undefined;
    const [dashboardData, containerId] = [this.dashboardData(), this.containerId()];
    const nav = { dashboardData, monitorTasksData, containerId };
    return this.isCorporate
      ? () => this.monitorNav.openList(nav)
      : () => this.monitorNav.openOwn({ ...nav, data: this.sow2data(), name: '' });
  }

  private text(key: string): string {
    return this.translate.instant(key) as string;
  }
}
