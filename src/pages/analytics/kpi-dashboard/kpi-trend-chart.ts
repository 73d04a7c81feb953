/*
 * Draws one indicator's trend and puts it into words, and places a callout at the tapped point.
 * The points come from the payload, the filter and the card, and the chart option, both texts and
 * the callout derive from them. A tap is kept as an index into the points, from which the tapped
 * point and its anchor follow. Where the callout goes is measured only after rendering, since it
 * depends on real sizes.
 */
import {
  afterRenderEffect,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { text } from '@app/common/text';
import { Chart } from '@app/components/controls/chart/chart';
import { type CalloutPlace, calloutPlace } from '@app/domain/analytics/callout-place';
import { formatKpiValue, type KpiCardView } from '@app/domain/analytics/kpi-cards';
import {
  compareLabel,
  type KpiFilter,
  orgLabel,
  orgTypeLabel,
} from '@app/domain/analytics/kpi-filter';
import { averageOf, isMet, peakOf, trendPoints } from '@app/domain/analytics/kpi-trend';
import { TREND_COLORS, trendOption } from '@app/domain/analytics/kpi-trend-option';
import type { KpiPayload } from '@app/domain/analytics/payloads';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The trend of one indicator, with a callout that stays beside the tapped point. */
@Component({
  selector: 'app-kpi-trend-chart',
  imports: [Chart, TranslatePipe],
  host: { '(document:click)': 'closeOutside($event)' },
  templateUrl: './kpi-trend-chart.html',
  styleUrl: './kpi-trend-chart.css',
})
export class KpiTrendChart {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly payload = input.required<KpiPayload>();
  readonly filter = input.required<KpiFilter>();
  readonly card = input.required<KpiCardView>();

  private readonly chart = viewChild.required(Chart);
  private readonly callout = viewChild<ElementRef<HTMLElement>>('callout');

  protected readonly colors = TREND_COLORS;
  protected readonly isMet = isMet;
  protected readonly points = computed(() =>
    trendPoints(this.payload(), this.filter(), this.card().id),
  );
  protected readonly option = computed(() => trendOption(this.points(), this.card()));
  protected readonly left = computed(() => compareLabel(this.filter().scenario1));
  protected readonly right = computed(() => compareLabel(this.filter().scenario2));
  protected readonly department = computed(() => orgTypeLabel(this.filter(), this.payload()));
  /**
   * Empty parts are dropped first, so a lone part has no dash beside it.
   */
  protected readonly context = computed(() =>
    [orgLabel(this.filter(), this.payload()), this.department()].filter(Boolean).join(' - '),
  );
  protected readonly summary = computed(() => {
    // Keeps an empty list away from peakOf and averageOf.
    if (!this.points().length) return '';
    const { category, actual } = peakOf(this.points());
    const [peak, average] = [actual, averageOf(this.points())].map((value) => this.write(value));
    return text('sollant.kpi.trendSummary', { category, peak, average });
  });
  protected readonly description = computed(() => {
    const figures = this.points().map(
      ({ category, actual, target }) =>
        `${category}: ${this.left()} ${this.write(actual)}, ${this.right()} ${this.write(target)}`,
    );
    // Without points the joined text is empty, and the notice that there is no trend takes its
    // place after the label.
    return `${this.card().label}. ${figures.join('; ') || text('sollant.kpi.noTrend')}`;
  });

  /** Reset when the points change, which closes the callout. */
  protected readonly calloutIndex = linkedSignal<unknown, number | undefined>({
    source: this.points,
    computation: () => undefined,
  });
  /**
   * An index of Infinity is beyond any list, so without a tap the result is undefined. Passing
   * undefined to `at` would give the first point instead.
   */
  protected readonly tappedPoint = computed(() =>
    this.points().at(this.calloutIndex() ?? Infinity),
  );
  protected readonly anchor = computed(() => {
    const index = this.calloutIndex() ?? 0;
    const point = this.tappedPoint();
    // The position on the chart as index and value, taking the higher of the two series: index 3
    // with actual 120 and target 150 gives [3, 150].
    return point && ([index, Math.max(point.actual, point.target)] as const);
  });
  protected readonly place = signal<CalloutPlace | undefined>(undefined);

  constructor() {
    // Runs after rendering because findPlace measures elements, and again when the spot or the
    // callout changes. findPlace doesn't read `place`, so setting it here causes no loop.
    afterRenderEffect(() => this.place.set(this.findPlace()));
  }

  protected write(value: number): string {
    return formatKpiValue(value, this.card().kind);
  }

  protected closeOutside(tap: Event): void {
    // The path is fixed when the event is dispatched, so a tap inside still counts as inside even
    // if its target has since been removed from the page.
    if (!tap.composedPath().includes(this.element)) this.calloutIndex.set(undefined);
  }

  /**
   * Gives undefined unless the chart reports a spot and the callout is rendered, since both are
   * needed for measuring.
   */
  private findPlace(): CalloutPlace | undefined {
    const spot = this.chart().spot();
    const callout = this.callout()?.nativeElement;
    const block = spot && callout?.parentElement?.getBoundingClientRect();
    if (!spot || !callout || !block) return undefined;
    // The top edge of the scrolling content, or of the viewport if there is none around. Below it
    // is converted to the coordinates of the callout's parent: content at 56 and a parent at 300
    // give a ceiling of -244, which is 244 pixels above the parent.
    const ceiling = this.element.closest('ion-content')?.getBoundingClientRect().top ?? 0;
    return calloutPlace(spot, callout.getBoundingClientRect(), {
      width: block.width,
      ceiling: ceiling - block.top,
    });
  }
}
