/*
 * Draws hours by pay type as a ring of SVG circles, with a chip below for each slice. One computed
 * list feeds the strokes, the figures and the legend, so they agree on order, colour and share.
 * Each circle has a path length of 100, which lets a percentage serve directly as the length of
 * its dash and the sum before it as the offset.
 */
import { Component, computed, input } from '@angular/core';
import { shortNumber } from '@app/domain/time/hours-and-pay';
import { hoursByPayType, type TaChartData } from '@app/domain/time/timesheet-alerts';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/**
 * Taken in turn by position: a sixth slice gets the first colour again.
 */
const COLORS = ['#53bf8a', '#638ca6', '#e8b71a', '#A3C2F7', '#ae84a7'];
/**
 * Runs through the middle of the stroke: with a width of 28 the ring spans 20 to 48 and stays
 * within the 50 units of the view box.
 */
const RADIUS = 34;
/** A thinner slice has no room for its figure; the legend has it. */
const MIN_LABELED_PERCENT = 7;

/** A store's hours by pay type, as a ring with its legend. */
@Component({
  selector: 'app-pay-type-ring',
  imports: [TranslatePipe],
  host: { class: 'card' },
  template: `
    <h2>{{ 'dashboard.dashboardNewMain.HoursByPayType' | translate }}</h2>
    <svg viewBox="-50 -50 100 100" aria-hidden="true">
      <circle stroke="var(--line)" [attr.r]="radius" />
      @for (slice of slices(); track $index) {
        <circle
          pathLength="100"
          [attr.r]="radius"
          [attr.stroke]="slice.color"
          [attr.stroke-dasharray]="slice.percent + ' 100'"
          [attr.stroke-dashoffset]="-slice.before"
        />
      }
      @for (slice of slices(); track $index) {
        @if (slice.isLabelled) {
          <text [attr.x]="slice.x" [attr.y]="slice.y">{{ slice.hours }}</text>
        }
      }
    </svg>
    <div>
      @for (slice of slices(); track $index) {
        <div class="chip" [style.--state]="slice.color">
          {{ slice.name }}: {{ slice.hours }} ({{ shortNumber(slice.percent) }}%)
        </div>
      } @empty {
        <small>{{ 'schedule.noHours' | translate }}</small>
      }
    </div>
  `,
  styles: `
    svg {
      display: block;
      width: min(100%, max(160px, 30vh));
      margin-inline: auto;
    }
    circle {
      rotate: -90deg;
      fill: none;
      stroke-width: 28;
    }
    text {
      fill: #000;
      font: 700 7px var(--figures);
      text-anchor: middle;
      dominant-baseline: central;
    }
  `,
})
export class PayTypeRing {
  readonly chart = input.required<TaChartData | null | undefined>();

  protected readonly radius = RADIUS;
  protected readonly shortNumber = shortNumber;
  protected readonly slices = computed(() => {
    const shares = hoursByPayType(this.chart());
    // Negative hours count as 0 here, so the running sum never falls and no slice gets a negative
    // length.
    const hoursOfFirst = (count: number) =>
      shares.slice(0, count).reduce((sum, { hours }) => sum + Math.max(hours, 0), 0);
    // Without hours the divisor is 1, which makes the percentages 0 instead of NaN.
    const total = hoursOfFirst(shares.length) || 1;
    return shares.map((share, index) => {
      // Where the slice starts and ends, in percent of the ring. Hours of 30 and 10 put the second
      // slice between 75 and 100.
      const [before, after] = [index, index + 1].map(
        (count) => (100 * hoursOfFirst(count)) / total,
      );
      // The angle of the slice's middle in radians, clockwise from the top: half the sum of both
      // percentages, times 2π / 100. Between 75 and 100 that is 1.75π, which places the figure at
      // about x -24, y -24, in the upper left.
      const middle = (Math.PI * (before + after)) / 100;
      return {
        ...share,
        before,
        percent: after - before,
        color: COLORS[index % COLORS.length],
        isLabelled: after - before >= MIN_LABELED_PERCENT,
        x: RADIUS * Math.sin(middle),
        y: -RADIUS * Math.cos(middle),
      };
    });
  });
}
