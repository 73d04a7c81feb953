import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { text } from '@app/common/text';
import { hasKpiFigures, type KpiFilter, kpiSlots } from '@app/domain/analytics/kpi-filter';
import type { KpiPayload, PulsePayload } from '@app/domain/analytics/payloads';
import { hasPulseFigures, type PulseFilter, pulseSlots } from '@app/domain/analytics/pulse-filter';
import { Refusal } from '@app/domain/portal/reply-check';
import { DashboardService } from '@app/providers/home/dashboard.service';

/** The figures of the KPI and pulse dashboards. A reply without any is refused. */
@Injectable({ providedIn: 'root' })
export class AnalyticsService {
  private readonly dashboard = inject(DashboardService);

  async loadKpiAnalytics(filter: KpiFilter): Promise<KpiPayload> {
    if (!appState.userInfo?.credential) throw new Refusal(text('sollant.kpi.noCredential'));
    const reply = await this.dashboard.findKpiAnalyticsData(requestCredential(kpiSlots(filter)));
    if (!hasKpiFigures(reply)) throw new Refusal(text('sollant.kpi.invalidPayload'));
    return reply;
  }

  async loadPulseAnalytics(filter: PulseFilter): Promise<PulsePayload> {
    if (!appState.userInfo?.credential) throw new Refusal(text('sollant.pulse.noCredential'));
    const credential = requestCredential(pulseSlots(filter));
    const reply = await this.dashboard.findPulseAnalyticsData(credential);
    if (!hasPulseFigures(reply)) throw new Refusal(text('sollant.pulse.invalidPayload'));
    return reply;
  }
}
