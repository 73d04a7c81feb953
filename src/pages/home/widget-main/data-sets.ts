import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { DashboardData, Sow2Data, Sow2Request } from '@app/domain/home/dashboard';
import {
  mergeMonitorSummaryReply,
  mergeReportsReply,
  mergeSow1Reply,
  mergeSow2Reply,
} from '@app/domain/home/dashboard-merges';
import {
  allWidgets,
  buildMonitorSummaryRequest,
  buildReportsSow2Request,
  buildSow2Request,
  hasReportSlices,
  hasReportsWidget,
} from '@app/domain/home/dashboard-requests';
import { isMonitorWidget } from '@app/domain/home/widgets';
import { DashboardService } from '@app/providers/dashboard.service';
import { Load } from '@app/providers/portal';
import { SollantWidgetDashboardContext } from '@app/widgets/shared/dashboard-context';
import { accepted } from './accepted';
import { LoadErrors } from './load-errors';

type Merge<Reply> = (data: DashboardData, reply: Reply) => DashboardData;

/** Loads the two data sets of the dashboard, side by side, into the record that the layout has begun. */
@Injectable()
export class DataSets {
  private readonly context = inject(SollantWidgetDashboardContext);
  private readonly dashboard = inject(DashboardService);
  private readonly errors = inject(LoadErrors);
  private readonly loads = new Load();

  startOver(): void {
    this.loads.cancel();
    this.context.publish({ sowDataReady: false });
  }

  /** A failed data set counts as loaded: its cards have nothing to wait for. */
  async load(): Promise<void> {
    const isNewest = this.loads.begin();
    await Promise.all([this.loadSow2(isNewest), this.loadSow1(isNewest)]);
    if (!isNewest()) return;
    this.context.publish({ sowDataReady: true });
    await this.completeMonitorSummary(isNewest);
  }

  private async loadSow2(isNewest: () => boolean): Promise<void> {
    const request = () => this.findSow2Data(buildSow2Request(this.data(), requestCredential()));
    if (await this.merge(request, mergeSow2Reply, isNewest)) await this.completeReports(isNewest);
  }

  private async loadSow1(isNewest: () => boolean): Promise<void> {
    const { landing } = this.data();
    const request = () => this.dashboard.findSow1Data({ landing, credential: requestCredential() });
    await this.merge(request, mergeSow1Reply, isNewest);
  }

  /** The home's landing may lack the reports, which the landing of the whole dashboard has. */
  private async completeReports(isNewest: () => boolean): Promise<void> {
    if (!hasReportsWidget(this.data()) || hasReportSlices(this.data())) return;
    const request = async () => {
      const { landing } = await accepted(this.dashboard.enterDashboard(requestCredential()));
      return this.findSow2Data(buildReportsSow2Request(landing, requestCredential()));
    };
    await this.merge(request, mergeReportsReply, isNewest, { silent: true });
  }

  private async completeMonitorSummary(isNewest: () => boolean): Promise<void> {
    const isThere = Object.keys(this.data().mobileMonitorTaskEntryMap ?? {}).length > 0;
    if (isThere || !allWidgets(this.data()).some(isMonitorWidget)) return;
    const request = () =>
      this.findSow2Data(buildMonitorSummaryRequest(this.data(), requestCredential()));
    await this.merge(request, mergeMonitorSummaryReply, isNewest, { silent: true });
  }

  private async merge<Reply extends object>(
    request: () => Promise<Reply>,
    merge: Merge<Reply>,
    isNewest: () => boolean,
    { silent = false } = {},
  ): Promise<boolean> {
    try {
      const reply = await accepted(request());
      if (!isNewest()) return false;
      this.context.publish({ dashboardData: merge(this.data(), reply) });
      return true;
    } catch (error) {
      if (isNewest() && !silent) this.errors.tell(error);
      return false;
    }
  }

  /** Task times are told by the portal's clock. */
  private async findSow2Data(request: Sow2Request): Promise<Sow2Data> {
    const reply = await this.dashboard.findSow2Data(request);
    if (reply.currentClientTimeMillis) {
      const { syncClientNowFromApi } = await import('@app/common/dates/task-times');
      syncClientNowFromApi(reply.currentClientTimeMillis);
    }
    return reply;
  }

  private data(): DashboardData {
    return this.context.snapshot()?.dashboardData ?? {};
  }
}
