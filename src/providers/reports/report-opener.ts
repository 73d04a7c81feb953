import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { openSystemBrowser } from '@app/device/in-app-browser';
import type { ReportPerformReply, ReportTaskItem } from '@app/domain/reports/report';
import {
  openingOfCard,
  openingOfListRow,
  type ReportOpening,
  type ReportRun,
} from '@app/domain/reports/report-node-type';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { Pages } from '@app/providers/navigation/pages';
import { ReportSteps } from './report-steps';
import { ReportsTaskService } from './reports-task.service';

/** Opens reports, from whatever list or card they come. */
@Injectable({ providedIn: 'root' })
export class ReportOpener {
  private readonly appData = inject(AppDataService);
  private readonly attachmentViewer = inject(AttachmentViewer);
  private readonly pages = inject(Pages);
  private readonly reports = inject(ReportsTaskService);
  private readonly steps = inject(ReportSteps);

  /** Shows the report of a dashboard row, then offers the next step of its task. */
  open(card: TaskListItem): Promise<void> {
    return this.follow(openingOfCard(card));
  }

  /** Like `open`, for a row of the report task list. */
  openListRow(row: ReportTaskItem): Promise<void> {
    return this.follow(openingOfListRow(row));
  }

  /** Only shows the report: the home card asks no questions. */
  view(card: TaskListItem): Promise<void> {
    return this.follow({ ...openingOfCard(card), steps: undefined });
  }

  private async follow(opening: ReportOpening): Promise<void> {
    if ('portalTaskId' in opening) return this.openPortalPage(opening.portalTaskId);
    const report = await this.run(opening);
    if (report && opening.steps) await this.steps.offer(opening.steps, report);
  }

  /** Shows the finished report and hands it back when it was read, or has its parameters filled in. */
  private async run({
    operation,
    request,
    form,
  }: ReportRun): Promise<ReportPerformReply | undefined> {
    const { ok, reply } = await this.pages.loadFor(
      form ?? 'report-param',
      () => this.reports[operation]({ credential: requestCredential(), ...request }),
      { slowServerWarning: true },
    );
    if (!ok) return undefined;
    if (reply.reportUrl) {
      const page = this.pages.current();
      await this.attachmentViewer.show(reply.reportUrl);
      // Back and a logout close the report too: the next page must not ask about it.
      return this.pages.current() === page ? reply : undefined;
    }
    if (form) await this.pages.open(form, { queryReport: reply });
    return undefined;
  }

  /** The portal's own pages show all other kinds. */
  private openPortalPage(taskId: TaskListItem['id']): void {
    const { associateId, focusId } = requestCredential();
    const query = new URLSearchParams({
      associateId: String(associateId),
      loginFocusId: String(focusId),
      language: this.appData.get('language', ''),
      taskId: String(taskId),
    });
    const page = `${this.appData.get('URL', '')}pmobile/report/MobileReportForward.seam`;
    openSystemBrowser(`${page}?${query}`);
  }
}
