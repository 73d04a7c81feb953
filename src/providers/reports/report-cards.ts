import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { isRefusal } from '@app/domain/portal/reply-check';
import type { ReportCard } from '@app/domain/reports/report-card';
import { ReportsTaskService } from './reports-task.service';

/** Loads the user's report cards, for the cards that summarize them. */
@Injectable({ providedIn: 'root' })
export class ReportCards {
  private readonly reports = inject(ReportsTaskService);

  /** Null for users without report cards: the portal refuses them, which is no error to show. */
  async find(): Promise<ReportCard[] | null> {
    try {
      const reply = await this.reports.getReportCardList(requestCredential({ paramString1: '' }));
      return reply.reportCardList ?? null;
    } catch (error) {
      if (isRefusal(error)) return null;
      throw error;
    }
  }
}
