/*
 * Loads the reports and opens their list on the segment that the caller chose. The load takes two
 * requests in a fixed order, as the landing from the first is an input of the second.
 * `findReports` also serves callers that want the data without the page.
 */
import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { syncClientNowFromApi } from '@app/common/dates/task-times';
import type { Sow2Data } from '@app/domain/home/dashboard';
import { buildReportsSow2Request } from '@app/domain/home/dashboard-requests';
import type { ReportSegment } from '@app/domain/reports/report-lists';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { Pages } from '@app/providers/navigation/pages';

/** The way to the list of all reports. */
@Injectable({ providedIn: 'root' })
export class ReportListOpener {
  private readonly dashboard = inject(DashboardService);
  private readonly pages = inject(Pages);

  async open(currentSegment: ReportSegment): Promise<void> {
    await this.pages.loadAndOpen(
      'report-list',
      () => this.findReports(),
      (sow2data) => ({ sow2data, currentSegment }),
    );
  }

  /** Asks with the landing of the whole dashboard, because the home page's may lack the reports. */
  async findReports(): Promise<Sow2Data> {
    // Only the landing is taken from this reply; the reports come from the second request.
    const { landing } = await this.dashboard.enterDashboard(requestCredential());
    const request = buildReportsSow2Request(landing, requestCredential());
    const reply = await this.dashboard.findSow2Data(request);
    // The server's time is passed on before the reply is returned, so it is in place when the list
    // page receives its rows.
    syncClientNowFromApi(reply.currentClientTimeMillis);
    return reply;
  }
}
