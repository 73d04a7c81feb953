import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { requestCredential } from '@app/common/credential';
import { text } from '@app/common/text';
import type { Sow2Data } from '@app/domain/home/dashboard';
import { buildReportsSow2Request } from '@app/domain/home/dashboard-requests';
import { reportListParameters, ReportSegment } from '@app/domain/reports/report-lists';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { hasPage } from '@app/providers/navigation/has-page';
import { Pages } from '@app/providers/navigation/pages';

const LIST = 'report-list';

/** The way to the list of all reports. */
@Injectable({ providedIn: 'root' })
export class ReportListOpener {
  private readonly dashboard = inject(DashboardService);
  private readonly pages = inject(Pages);
  private readonly router = inject(Router);

  hasList(): boolean {
    return hasPage(this.router, LIST);
  }

  async open(segment: ReportSegment): Promise<void> {
    const all = text('common.all');
    await this.pages.loadAndOpen(
      LIST,
      () => this.findReports(),
      (reply) => reportListParameters(reply, segment, all),
    );
  }

  private async findReports(): Promise<Sow2Data> {
    const dashboard = await this.dashboard.enterDashboard(requestCredential());
    const request = buildReportsSow2Request(dashboard.landing, requestCredential());
    return this.dashboard.findSow2Data(request);
  }
}
