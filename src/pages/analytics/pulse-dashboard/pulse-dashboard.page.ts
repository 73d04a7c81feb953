/*
 * Shows the pulse metrics for a filter that begins with the defaults for the current date. The
 * query holds the filter and the payload loaded for it, and the department chip and the list of
 * metrics are computed from them. To change the filter in detail, openFilter hands the current one
 * to the filter page and leaves the answer to the query, which loads through the same function as
 * before.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { arrowBack, notificationsOutline, optionsOutline } from 'ionicons/icons';
import { getCurrentDate } from '@app/common/dates/calendar';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageHeader } from '@app/components/controls/page-bars';
import { idsOr, textOr } from '@app/domain/analytics/filter';
import {
  adoptPulseChoices,
  defaultPulseFilter,
  pulseDepartmentChip,
} from '@app/domain/analytics/pulse-filter';
import { PULSE_METRIC_IDS, PULSE_PERIOD_IDS } from '@app/domain/analytics/pulse-ids';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AnalyticsService } from '@app/providers/analytics/analytics.service';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { AnalyticsQuery } from '../analytics-query';
import { FilterChoiceButton } from '../filter-choice-button';
import { RangeField } from '../range-field';
import { PulseMetric } from './pulse-metric';

/** The metrics of a store or a higher level, each compared with the same days of previous years. */
@Component({
  selector: 'app-pulse-dashboard',
  imports: [
    ChoiceBar,
    FilterChoiceButton,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListState,
    PulseMetric,
    RangeField,
    TranslatePipe,
  ],
  templateUrl: './pulse-dashboard.page.html',
})
export class PulseDashboardPage {
  private readonly analytics = inject(AnalyticsService);
  private readonly pages = inject(Pages);

  protected readonly page = currentPage('pulse-dashboard');
  /**
   * The current date is read once, when the page is created; later changes start from the filter
   * that the query holds.
   */
  protected readonly query = new AnalyticsQuery(
    defaultPulseFilter(getCurrentDate()),
    (filter) => this.analytics.loadPulseAnalytics(filter),
    adoptPulseChoices,
  );
  /**
   * The id ends the translation key and is also passed as the fallback label.
   */
  protected readonly periods = computed(() =>
    PULSE_PERIOD_IDS.map((value) => ({
      value,
      label: textOr(`sollant.pulse.period.${value}`, value),
    })),
  );
  protected readonly department = computed(() =>
    pulseDepartmentChip(this.query.filter(), this.query.payload()),
  );
  /**
   * Without a payload `metricIds` is undefined, so the built-in ids are passed as the fallback.
   */
  protected readonly metricIds = computed(() =>
    idsOr(this.query.payload()?.metricIds, PULSE_METRIC_IDS),
  );

  constructor() {
    // Registers the icons so that the template can refer to them by name; one newly used there
    // belongs in this list too.
    addIcons({ arrowBack, notificationsOutline, optionsOutline });
  }

  protected async openFilter(): Promise<void> {
    // The query gets the pending promise, not the answer, so it is also the query that deals with
    // a filter page closed without one.
    await this.query.apply(this.pages.open('pulse-filter', { filter: this.query.filter() }));
  }
}
