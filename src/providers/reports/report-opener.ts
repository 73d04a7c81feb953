import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { requestCredential } from '@app/common/credential';
import { openSystemBrowser } from '@app/device/in-app-browser';
import {
  ReportPerformReply,
  ReportPerformRequest,
  ReportStep,
  reportSteps,
} from '@app/domain/reports/report';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { hasPage } from '@app/providers/navigation/has-page';
import { Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { ReportsTaskService } from './reports-task.service';
import { UiTool } from '@app/providers/ui/ui-tool';

interface Kind {
  perform: (request: ReportPerformRequest) => Promise<ReportPerformReply>;
  /** The page that asks for the parameters. */
  page: 'report-param' | 'report-ta-param';
  paramFilled?: false;
}

/** A report that is due at a time is a task too. */
interface TaskKind extends Kind {
  steps: Record<ReportStep, (report: ReportPerformReply) => Promise<PortalReply | null>>;
  doneText?: string;
}

const STEP_TEXTS: Record<ReportStep, string> = {
  claim: 'task.taskQuestionList.Claim',
  complete: 'common.Done',
  release: 'task.taskQuestionList.Release',
};

/** Opens reports, from whatever list or card they come. */
@Injectable({ providedIn: 'root' })
export class ReportOpener {
  private readonly appData = inject(AppDataService);
  private readonly attachmentViewer = inject(AttachmentViewer);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly reports = inject(ReportsTaskService);
  private readonly router = inject(Router);
  private readonly uiTool = inject(UiTool);

  /** Reports that are due at a time, by the code in `desc3`. */
  private readonly tasks: Partial<Record<string, TaskKind>> = {
    27: {
      perform: this.reports.performTAReport,
      page: 'report-param',
      steps: {
        claim: this.reports.claimReportTask,
        complete: this.reports.doneReportTask,
        release: this.reports.releaseReportTask,
      },
    },
    29: {
      perform: this.reports.performQueryReport,
      page: 'report-param',
      steps: {
        claim: this.reports.claimTask,
        complete: this.reports.saveTask,
        release: this.reports.releaseTask,
      },
      doneText: 'task.taskQuestionList.toastTaskSaveSuccess',
    },
  };

  /** Reports without a time, by the code in `desc2`. */
  private readonly queries: Partial<Record<string, Kind>> = {
    0: { perform: this.reports.performSow1Report, page: 'report-param' },
    1: { perform: this.reports.performTAReport, page: 'report-ta-param', paramFilled: false },
    2: { perform: this.reports.performQueryReport, page: 'report-param', paramFilled: false },
  };

  async open({ id, desc2, desc3 }: TaskListItem): Promise<void> {
    const task = this.tasks[desc3 ?? ''];
    const query = desc3 ? undefined : this.queries[desc2 ?? ''];
    if (task) {
      const report = await this.run(task, { taskId: id });
      if (report) await this.offerSteps(task, report);
    } else if (query) {
      await this.run(query, { queryCaseId: id, paramFilled: query.paramFilled });
    } else this.openPortalPage(id);
  }

  /** Shows the finished report and hands it back when it was read, or has its parameters filled in. */
  private async run(
    { perform, page }: Kind,
    request: Omit<ReportPerformRequest, 'credential'>,
  ): Promise<ReportPerformReply | undefined> {
    const { ok, reply } = await this.portal.call(
      () => perform({ credential: requestCredential(), ...request }),
      { slowServerWarning: true },
    );
    if (!ok) return undefined;
    if (reply.reportUrl) {
      await this.attachmentViewer.show(reply.reportUrl);
      return reply;
    }
    if (hasPage(this.router, page)) await this.pages.open(page, { queryReport: reply });
    else this.uiTool.warn('task.report.asksParameters');
    return undefined;
  }

  private async offerSteps({ steps, doneText }: TaskKind, report: ReportPerformReply) {
    const step = await this.chooseStep(reportSteps(report));
    if (!step) return;
    const { ok, reply } = await this.portal.call(() => steps[step](report), { overlay: false });
    if (!ok) return;
    if (!reply) this.uiTool.warn('task.taskList.cannotfindtask');
    else if (doneText) this.uiTool.toast(doneText);
  }

  private async chooseStep(steps: ReportStep[]): Promise<ReportStep | undefined> {
    if (!steps.length) return undefined;
    return this.uiTool.ask<ReportStep>({
      title: STEP_TEXTS[steps[0]],
      message: steps[0] === 'claim' ? 'task.report.claimQuestion' : 'task.report.completeQuestion',
      answers: Object.fromEntries(steps.map((step) => [step, STEP_TEXTS[step]])),
      mustAnswer: true,
    });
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
