/*
 * Edits the filter of the KPI figures and answers with it when the user is done. The query starts
 * from the filter in the page parameters and holds both the filter being edited and the payload
 * loaded for it. The choices and the custom-period flag are computed from these two, so they
 * follow every change. The filter is answered only in applyAndView, after its range has passed the
 * check.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { text } from '@app/common/text';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { customRangeFault } from '@app/domain/analytics/date-range';
import { adoptScope } from '@app/domain/analytics/filter';
import { isCustomPeriod, type KpiFilter, kpiChoices } from '@app/domain/analytics/kpi-filter';
import type { KpiPayload } from '@app/domain/analytics/payloads';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AnalyticsService } from '@app/providers/analytics/analytics.service';
import { currentPage } from '@app/providers/navigation/pages';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AnalyticsQuery } from '../analytics-query';
import { FilterChoiceButton } from '../filter-choice-button';
import { RangeField } from '../range-field';

/** The filter of the KPI dashboard. A change of store or period loads its departments or days from the portal. */
@Component({
  selector: 'app-kpi-filter',
  imports: [
    CommonHeader,
    CustomField,
    FilterChoiceButton,
    IonContent,
    PageFooter,
    PageHeader,
    RangeField,
    TranslatePipe,
  ],
  templateUrl: './kpi-filter.page.html',
})
export class KpiFilterPage {
  private readonly analytics = inject(AnalyticsService);
  private readonly uiTool = inject(UiTool);
  private readonly page = currentPage('kpi-filter');

  protected readonly query = new AnalyticsQuery<KpiFilter, KpiPayload>(
    this.page.parameters.filter,
    (filter) => this.analytics.loadKpiAnalytics(filter),
    adoptScope,
  );
  /**
   * Depends on the payload as well as on the filter, so the options are computed again when a load
   * brings new ones.
   */
  protected readonly choices = computed(() =>
    kpiChoices(this.query.filter(), this.query.payload()),
  );
  protected readonly isCustomPeriod = computed(() => isCustomPeriod(this.query.filter()));

  protected async applyAndView(): Promise<void> {
    // Only a custom period has its range checked. For any other period `fault` is false, so
    // leftover dates can't hold up the answer. With a fault the page isn't answered, and the
    // filter stays as the user left it.
    const fault = this.isCustomPeriod() && customRangeFault(this.query.filter());
    if (fault) this.uiTool.showError(text(fault), false);
    else await this.page.answer(this.query.filter());
  }
}
