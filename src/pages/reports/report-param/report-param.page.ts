/*
 * Lets the user fill in a report's parameters and then view the report or take one of its further
 * steps. The route decides which of two forms applies, and with it how parameters are read and
 * written and which service operation runs. Each parameter has a signal of its own;
 * `filledReport()` merges them into the report just before it is sent.
 */
import { Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  allowedSteps,
  type ReportPerformReply,
  type ReportStep,
  STEP_TEXTS,
} from '@app/domain/reports/report';
import { QUERY_FIELDS, TA_FIELDS } from '@app/domain/reports/report-params';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { ReportSteps } from '@app/providers/reports/report-steps';
import { ReportsTaskService } from '@app/providers/reports/reports-task.service';
import { ParamField } from './param-field';
import { StoreFields } from './store-fields';

/**
 * `as const` keeps the operation names as literal types, so that `view()` can use them as keys of
 * the service.
 */
const QUERY_FORM = { fields: QUERY_FIELDS, operation: 'performQueryReport' } as const;
const TA_FORM = { fields: TA_FIELDS, operation: 'performTAReport' } as const;

/** The parameters of a report. The page stays open, so that the report can be run again with other values. */
@Component({
  selector: 'app-report-param',
  imports: [
    AppForm,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    ParamField,
    StoreFields,
    TranslatePipe,
  ],
  templateUrl: './report-param.page.html',
})
export class ReportParamPage {
  private readonly attachmentViewer = inject(AttachmentViewer);
  private readonly pages = inject(Pages);
  private readonly reports = inject(ReportsTaskService);
  private readonly reportSteps = inject(ReportSteps);
  /**
   * One component serves both kinds of report, told apart by the first segment of the path. Any
   * path other than `report-ta-param` gets the query form.
   */
  private readonly kind =
    inject(ActivatedRoute).snapshot.url[0].path === 'report-ta-param' ? TA_FORM : QUERY_FORM;

  protected readonly queryReport = signal(currentPage('report-param').parameters.queryReport);
  protected readonly asksForStore = this.kind === TA_FORM && !!this.queryReport().isRelative;
  /**
   * Built once, from the parameters the page was opened with. Later updates of `queryReport` do
   * not rebuild the entries, so typed values survive a run.
   */
  protected readonly entries = (this.queryReport().params ?? []).map((param) => ({
    param,
    value: signal(this.kind.fields.read(param)),
  }));
  protected readonly steps = allowedSteps(this.queryReport());
  protected readonly stepTexts = STEP_TEXTS;
  protected readonly isStepping = signal(false);

  protected async view(): Promise<void> {
    // Comes before the call because `filledReport()` reads this signal, and the request should
    // carry the flag.
    this.queryReport.update((report) => ({ ...report, paramFilled: true }));
    const perform = this.reports[this.kind.operation];
    const { reply } = await this.pages.loadFor('report-param', () => perform(this.filledReport()));
    // Without a reply or an address in it, there is nothing to open and the page just stays.
    if (reply?.reportUrl) await this.attachmentViewer.show(reply.reportUrl);
  }

  protected async takeStep(step: ReportStep): Promise<void> {
    // Ignores a second tap while a step is still running.
    if (this.isStepping()) return;
    this.isStepping.set(true);
    await this.reportSteps.take('query', step, this.filledReport());
    this.isStepping.set(false);
  }

  /**
   * A report that came without `params` is returned as it is, not given an empty list.
   */
  protected readonly filledReport = (): ReportPerformReply => {
    const report = this.queryReport();
    const params = this.entries.map(({ param, value }) => this.kind.fields.write(param, value()));
    return report.params ? { ...report, params } : report;
  };
}
