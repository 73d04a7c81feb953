/*
 * Draws the bar chart of one metric, with the years as chips beside its name and a badge for the
 * change. Bars, trend, chart options and description are all computed from the chart input. The
 * badge depends on the chart: `anchor` tells the chart which point matters, the chart reports its
 * pixel position as `spot`, and the badge is placed there. It appears only once both a spot and a
 * trend exist.
 */
import { Component, computed, input } from '@angular/core';
import { Chart } from '@app/components/controls/chart/chart';
import { textOr } from '@app/domain/analytics/filter';
import { isCost } from '@app/domain/analytics/kpi-cards';
import type { PulseMetricChart } from '@app/domain/analytics/payloads';
import {
  buildPulseChartOptions,
  chartTrend,
  currentYear,
  pulseTrendLabel,
} from '@app/domain/analytics/pulse-chart';
import { TrendBadge } from '../trend-badge';

/** One metric: a bar for each year, and over the latest one its change. */
@Component({
  selector: 'app-pulse-metric',
  imports: [Chart, TrendBadge],
  template: `
    <div class="title">
      <h2>{{ name() }}</h2>
      <small>
        @for (bar of bars(); track $index) {
          <span
            class="chip"
            [style.--state]="+bar.year === latestYear() ? 'var(--accent)' : 'var(--prior)'"
          >
            {{ bar.year }}
          </span>
        }
      </small>
    </div>
    @if (bars().length) {
      <div>
        <app-chart
          #chart
          deferred
          [option]="option()"
          [description]="description()"
          [anchor]="anchor()"
        />
        @let spot = chart.spot();
        @let change = trend();
        @if (spot && change) {
          <app-trend-badge
            [direction]="change.direction"
            [isCost]="isCost(metricId())"
            [style.left.px]="spot.x"
            [style.top.px]="spot.y"
          >
            {{ trendLabel(change) }}
          </app-trend-badge>
        }
      </div>
    }
  `,
  styles: `
    :host {
      --prior: #d3e1fb;
      --on-prior: #333;
      display: block;
      padding-bottom: 12px;
    }
    :host-context(.night) {
      --prior: #5b6677;
      --on-prior: #fff;
    }
    :host(:not(:last-child)) {
      border-bottom: 1px solid var(--line);
    }
    .title {
      display: flex;
      flex-wrap: wrap;
      gap: 0 12px;
      align-items: baseline;
      justify-content: space-between;
    }
    div {
      position: relative;
    }
    app-chart {
      height: clamp(200px, 24vh, 280px);
    }
    app-trend-badge {
      position: absolute;
      translate: -50% calc(-100% - 10px);
    }
  `,
})
export class PulseMetric {
  /**
   * The id ends the translation key, is the fallback name and decides through isCost how the badge
   * is colored, so it must be the raw id and not a translated name.
   */
  readonly metricId = input.required<string>();
  readonly metricChart = input.required<PulseMetricChart>();

  protected readonly name = computed(() =>
    textOr(`sollant.pulse.metric.${this.metricId()}`, this.metricId()),
  );
  /**
   * Missing bars count as an empty list: the name still shows, but the chart and its badge are
   * left out.
   */
  protected readonly bars = computed(() => this.metricChart().bars ?? []);
  /**
   * A number, which is why a bar's year is converted with `+` before it is compared: with strict
   * equality, a year given as the text "2025" would never match 2025.
   */
  protected readonly latestYear = computed(() => currentYear(this.bars()));
  protected readonly option = computed(() =>
    buildPulseChartOptions(this.bars(), this.metricChart().valueFormat),
  );
  protected readonly trend = computed(() => chartTrend(this.metricChart()));
  /**
   * The template reaches only members of the class, so the imported functions are repeated as
   * fields.
   */
  protected readonly trendLabel = pulseTrendLabel;
  protected readonly isCost = isCost;
  protected readonly description = computed(() => {
    // For a metric named Sales with the label "1.2K" in 2024 and only the value 1300 in 2025, the
    // result is "Sales. 2024: 1.2K; 2025: 1300".
    const figures = this.bars().map(
      ({ year, value, valueLabel }) => `${year}: ${valueLabel ?? value}`,
    );
    return `${this.name()}. ${figures.join('; ')}`;
  });
  /** The top of the latest bar, which is at zero for a negative one. */
  protected readonly anchor = computed(() => {
    // Bars of 100 and 120, the second being the latest, give [1, 120]; with -30 instead of 120
    // they give [1, 0]. If no bar has the latest year, the index is -1, the value is missing, and
    // the result is [-1, 0].
    const index = this.bars().findIndex(({ year }) => +year === this.latestYear());
    return [index, Math.max(0, this.bars()[index]?.value ?? 0)] as const;
  });
}
