import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { syncClientNowFromApi } from '@app/common/dates/task-times';
import type { DashboardData, Sow1Data, Sow2Data, Sow2Request } from '@app/domain/home/dashboard';
import {
  layoutOf,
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
import { DashboardService } from '@app/providers/home/dashboard.service';
import { LoadErrors } from '@app/providers/home/load-errors';
import { Load } from '@app/providers/portal/portal';
import { SollantWidgetDashboardContext } from '@app/widgets/shared/dashboard-context';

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

  /**
   * Builds the record anew from its layout, or finished tasks would stay. Until it is complete, and if the tasks cannot
   * be loaded, the cards show the old one. A failed data set counts as loaded: its cards have nothing to wait for.
   * Resolves with false if a newer load has overtaken this one.
   */
  async load(): Promise<boolean> {
    const isNewest = this.loads.begin();
    const [sow2, sow1] = await Promise.all([this.loadSow2(isNewest), this.loadSow1(isNewest)]);
    if (!isNewest()) return false;
    const withTasks = sow2 ? mergeSow2Reply(layoutOf(this.data()), sow2) : this.data();
    const dashboardData = mergeSow1Reply(withTasks, sow1);
    this.context.publish({ dashboardData, sowDataReady: true });
    await this.completeMonitorSummary(isNewest);
    return isNewest();
  }

  private async loadSow2(isNewest: () => boolean): Promise<Sow2Data | undefined> {
    const request = () => this.findSow2Data(buildSow2Request(this.data(), requestCredential()));
    const reply = await this.ask(request, isNewest);
    return reply && this.withReports(reply, isNewest);
  }

  private async loadSow1(isNewest: () => boolean): Promise<Sow1Data> {
    const { landing } = this.data();
    const request = () => this.dashboard.findSow1Data({ landing, credential: requestCredential() });
    return (await this.ask(request, isNewest)) ?? {};
  }

  /** The home's landing may lack the reports, which the landing of the whole dashboard has. */
  private async withReports(data: Sow2Data, isNewest: () => boolean): Promise<Sow2Data> {
    if (!hasReportsWidget(this.data()) || hasReportSlices(data)) return data;
    const request = async () => {
      const { landing } = await this.dashboard.enterDashboard(requestCredential());
      return this.findSow2Data(buildReportsSow2Request(landing, requestCredential()));
    };
    const reports = await this.ask(request, isNewest, { silent: true });
    return reports ? mergeReportsReply(data, reports) : data;
  }

  private async completeMonitorSummary(isNewest: () => boolean): Promise<void> {
    const isThere = Object.keys(this.data().mobileMonitorTaskEntryMap ?? {}).length > 0;
    if (isThere || !allWidgets(this.data()).some(isMonitorWidget)) return;
    const request = () =>
      this.findSow2Data(buildMonitorSummaryRequest(this.data(), requestCredential()));
    const reply = await this.ask(request, isNewest, { silent: true });
    if (reply)
      this.context.publish({ dashboardData: mergeMonitorSummaryReply(this.data(), reply) });
  }

  /** Undefined after a failure, or if a newer load has overtaken this one. */
  private async ask<Reply extends object>(
    request: () => Promise<Reply>,
    isNewest: () => boolean,
    { silent = false } = {},
  ): Promise<Reply | undefined> {
    try {
      const reply = await request();
      return isNewest() ? reply : undefined;
    } catch (error) {
      if (isNewest() && !silent) this.errors.showOnce(error);
      return undefined;
    }
  }

  /** Also sets the app's clock to the portal's, by which task times are shown. */
  private async findSow2Data(request: Sow2Request): Promise<Sow2Data> {
    const reply = await this.dashboard.findSow2Data(request);
    if (reply.currentClientTimeMillis) syncClientNowFromApi(reply.currentClientTimeMillis);
    return reply;
  }

  private data(): DashboardData {
    return this.context.snapshot()?.dashboardData ?? {};
  }
}
