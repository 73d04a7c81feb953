import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { Refusal } from '@app/domain/portal/reply-check';
import type { ReportCard } from '@app/domain/reports/report-card';
import { ReportsTaskService } from './reports-task.service';

/** The report cards as the cards about them show them. */
@Injectable({ providedIn: 'root' })
export class ReportCards {
  private readonly reports = inject(ReportsTaskService);

  /** Users without report cards are refused, which is no news to them: then nothing comes back. */
  async find(): Promise<ReportCard[] | null> {
    try {
      const reply = await this.reports.getReportCardList(requestCredential({ paramString1: '' }));
      return reply.reportCardList ?? null;
    } catch (error) {
      if (error instanceof Refusal) return null;
      throw error;
    }
  }
}
