/*
 * Offers the user what can be done next with the task of a report and sends the choice to the
 * server. `offer` gets the possible steps from the report and asks; `take` looks up the operation
 * for the family and step, sends it and tells the result. The report reply itself serves as the
 * request.
 */
import { inject, Injectable } from '@angular/core';
import {
  type ReportPerformReply,
  type ReportStep,
  reportSteps,
  STEP_TEXTS,
} from '@app/domain/reports/report';
import type { StepFamily } from '@app/domain/reports/report-node-type';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ReportsTaskService } from './reports-task.service';

/**
 * The two families name the same three steps differently on the client. `as const` keeps the names
 * as literal types, so the compiler checks them against the service.
 */
const OPERATIONS = {
  timeAndAttendance: {
    claim: 'claimReportTask',
    complete: 'doneReportTask',
    release: 'releaseReportTask',
  },
  query: { claim: 'claimTask', complete: 'saveTask', release: 'releaseTask' },
} as const;

/** Claims, completes and releases the task of a report. */
@Injectable({ providedIn: 'root' })
export class ReportSteps {
  private readonly portal = inject(Portal);
  private readonly reports = inject(ReportsTaskService);
  private readonly uiTool = inject(UiTool);

  /** Asks for the next step, where there is one, and takes it. */
  async offer(family: StepFamily, report: ReportPerformReply): Promise<void> {
    const steps = reportSteps(report);
    if (!steps.length) return;
    // The first step sets the title and the question, while each possible step gets its own
    // button.
    const step = await this.uiTool.ask<ReportStep>({
      title: STEP_TEXTS[steps[0]],
      message: steps[0] === 'claim' ? 'task.report.claimQuestion' : 'task.report.completeQuestion',
      answers: Object.fromEntries(steps.map((step) => [step, STEP_TEXTS[step]])),
      mustAnswer: true,
    });
    if (step) await this.take(family, step, report);
  }

  async take(family: StepFamily, step: ReportStep, report: ReportPerformReply): Promise<void> {
    // For example, `query` with `complete` gives `saveTask`. The function is called detached from
    // the service, so it must not depend on `this`.
    const send = this.reports[OPERATIONS[family][step]];
    const { ok, reply } = await this.portal.call(() => send(report), { overlay: false });
    if (!ok) return;
    // The call can succeed with an empty reply, which means that the task was not found. Success
    // is announced for the `query` family only.
    if (!reply) this.uiTool.warn('task.taskList.cannotfindtask');
    else if (family === 'query') this.uiTool.toast('task.taskQuestionList.toastTaskSaveSuccess');
  }
}
