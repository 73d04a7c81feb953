/*
 * Edits the filter of the pulse metrics, starting from the one in the page parameters. Each load
 * goes to the same service method that the dashboard uses, but the reply is taken over with
 * adoptPulseScope instead of adoptPulseChoices. The options on offer are computed from the filter
 * and the latest payload together.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { adoptPulseScope, pulseChoices } from '@app/domain/analytics/pulse-filter';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AnalyticsService } from '@app/providers/analytics/analytics.service';
import { currentPage } from '@app/providers/navigation/pages';
import { AnalyticsQuery } from '../analytics-query';
import { FilterChoiceButton } from '../filter-choice-button';
import { RangeField } from '../range-field';

/** The filter of the pulse dashboard. After each choice, the portal sends the options for the next one. */
@Component({
  selector: 'app-pulse-filter',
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
  templateUrl: './pulse-filter.page.html',
})
export class PulseFilterPage {
  private readonly analytics = inject(AnalyticsService);

  /**
   * Protected so that the template can reach it, since no method of this class answers with the
   * filter.
   */
  protected readonly page = currentPage('pulse-filter');
  protected readonly query = new AnalyticsQuery(
    this.page.parameters.filter,
    (filter) => this.analytics.loadPulseAnalytics(filter),
    adoptPulseScope,
  );
  /**
   * Computed again when either part changes, so a new payload renews the options even if the
   * filter stays the same.
   */
  protected readonly choices = computed(() =>
    pulseChoices(this.query.filter(), this.query.payload()),
  );
}
