/*
 * Connects the KPI figures of the portal to the cards, the chart and the filter controls. The
 * query owns the filter and the payload and starts loading when the page is created; the rest is
 * derived from those two by signals. A new payload therefore refreshes the cards and reconsiders
 * the selected one, without further calls from the page.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { optionsOutline } from 'ionicons/icons';
import { getCurrentDate } from '@app/common/dates/calendar';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { dateRangeDisplay } from '@app/domain/analytics/date-range';
import { cardToSelect, kpiCardView } from '@app/domain/analytics/kpi-cards';
import {
  adoptKpiChoices,
  defaultKpiFilter,
  isCustomPeriod,
  kpiChips,
  kpiChoices,
} from '@app/domain/analytics/kpi-filter';
import type { KpiPayload } from '@app/domain/analytics/payloads';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AnalyticsService } from '@app/providers/analytics/analytics.service';
import { Pages } from '@app/providers/navigation/pages';
import { AnalyticsQuery } from '../analytics-query';
import { FilterChoiceButton } from '../filter-choice-button';
import { RangeField } from '../range-field';
import { KpiCardStrip } from './kpi-card-strip';
import { KpiTrendChart } from './kpi-trend-chart';

/** A store's key figures for a period, each against a second series, and the trend of the chosen one. */
@Component({
  selector: 'app-kpi-dashboard',
  imports: [
    CommonHeader,
    FilterChoiceButton,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    KpiCardStrip,
    KpiTrendChart,
    ListState,
    RangeField,
    TranslatePipe,
  ],
  templateUrl: './kpi-dashboard.page.html',
})
export class KpiDashboardPage {
  private readonly analytics = inject(AnalyticsService);
  private readonly pages = inject(Pages);

  /**
   * The query loads from its own constructor, and its request reads `analytics`, so that field
   * must stay above this one.
   */
  protected readonly query = new AnalyticsQuery(
    defaultKpiFilter(getCurrentDate()),
    (filter) => this.analytics.loadKpiAnalytics(filter),
    adoptKpiChoices,
  );
  /**
   * Uses the newest choices, not those of the displayed figures, so the chips respond before the
   * reply arrives.
   */
  protected readonly chips = computed(() => kpiChips(this.query.filter(), this.query.payload()));
  protected readonly period = computed(
    () => kpiChoices(this.query.filter(), this.query.payload()).period,
  );
  /**
   * Empty before the first payload and for a payload without cards.
   */
  protected readonly cards = computed(() => this.query.payload()?.kpiCards?.map(kpiCardView) ?? []);
  /**
   * Writable, so that the user can select a card, yet computed again for each new payload. The
   * previous id is handed on so that cardToSelect can take it into account.
   */
  protected readonly selectedCardId = linkedSignal<KpiPayload | undefined, string>({
    source: this.query.payload,
    computation: (payload, previous) => cardToSelect(payload, previous?.value),
  });
  /**
   * Undefined while no card has the selected id, as before the first payload.
   */
  protected readonly selectedCard = computed(() =>
    this.cards().find(({ id }) => id === this.selectedCardId()),
  );
  /**
   * Held as fields because a template can reach only members of its class.
   */
  protected readonly isCustomPeriod = isCustomPeriod;
  protected readonly dateRangeDisplay = dateRangeDisplay;

  constructor() {
    addIcons({ optionsOutline });
  }

  protected async openFilter(): Promise<void> {
    // Hands over the promise, not the awaited answer, because the query has to know of the opened
    // page before it returns. An undefined answer leaves the figures alone; a filter loads them
    // again.
    await this.query.apply(this.pages.open('kpi-filter', { filter: this.query.filter() }));
  }
}
