/*
 * Draws the grades of a chart as a ring of colored arcs with a legend of buttons below. The input
 * is turned into slices, and the total and the chosen slice follow from these, so new figures need
 * no further call. Arcs and buttons share one toggle, which stores a grade name; the center then
 * shows that slice's value and share, or the index title while nothing is chosen.
 */
import { Component, computed, input, signal } from '@angular/core';
import { percentOf, sumOfValues } from '@app/common/percent';
import { gradeSlices, type SchedulingChartData } from '@app/domain/analytics/grades';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The Schedule Effectiveness Index. A tap on a slice, or on its grade below, puts its figures in the center. */
@Component({
  selector: 'app-grade-ring',
  imports: [TranslatePipe],
  template: `
    <div class="ring">
      <svg viewBox="0 0 100 100" aria-hidden="true">
        <circle cx="50" cy="50" r="43" stroke="var(--line)" />
        @for (slice of slices(); track slice.grade) {
          <circle
            cx="50"
            cy="50"
            r="43"
            pathLength="100"
            [class.chosen]="slice === chosen()"
            [attr.stroke]="slice.color"
            [attr.stroke-dasharray]="slice.length + ' 100'"
            [attr.stroke-dashoffset]="-slice.start"
            (click)="toggle(slice.grade)"
          />
        }
      </svg>
      <b role="status" [class.share]="chosen()">
        @if (chosen(); as slice) {
          {{ slice.grade }}: {{ slice.value }}
          <br />
          {{ percentOf(slice.value, total()) }}%
        } @else {
          {{ 'dashboard.scheduling.indexTop' | translate }}
          <br />
          {{ 'dashboard.scheduling.indexBottom' | translate }}
        }
      </b>
    </div>
    <div class="legend">
      @for (slice of slices(); track slice.grade) {
        <button
          [attr.aria-label]="slice.grade + ': ' + slice.value"
          [attr.aria-pressed]="slice === chosen()"
          (click)="toggle(slice.grade)"
        >
          <span class="chip" [style.--state]="slice.color">{{ slice.grade }}</span>
        </button>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    .ring {
      display: grid;
      place-items: center;
      text-align: center;
    }
    .ring > * {
      grid-area: 1 / 1;
    }
    svg {
      width: min(100%, max(24vh, 17rem));
      rotate: -90deg;
      fill: none;
      stroke-width: 10;
    }
    .chosen {
      stroke-width: 14;
    }
    b {
      font-size: 1.2rem;
      font-weight: 900;
    }
    .share {
      font-size: 2rem;
      font-weight: 700;
    }
    .legend {
      display: flex;
      justify-content: center;
    }
    button {
      min-width: 48px;
      min-height: 44px;
      text-align: center;
    }
    [aria-pressed='true'] {
      font-weight: 700;
    }
  `,
})
export class GradeRing {
  readonly grades = input.required<SchedulingChartData>();

  /**
   * Holds the name and not the slice, so a choice survives new figures that still have this grade.
   * Empty means that nothing is chosen.
   */
  private readonly grade = signal('');
  /**
   * The circles have a path length of 100, so start and length are hundredths of the ring. With
   * start 50 and length 25, the dash array 25 100 and the offset -50 draw a quarter from the
   * halfway point on.
   */
  protected readonly slices = computed(() => gradeSlices(this.grades()));
  protected readonly total = computed(() => sumOfValues(this.slices()));
  /**
   * Finds an object of the same array that the template loops over, which is why comparing with
   * === works there. Undefined when no slice has the stored grade.
   */
  protected readonly chosen = computed(() =>
    this.slices().find(({ grade }) => grade === this.grade()),
  );
  protected readonly percentOf = percentOf;

  protected toggle(grade: string): void {
    // A second tap on the same grade clears the choice, while a tap on another one moves it there.
    this.grade.update((chosen) => (chosen === grade ? '' : grade));
  }
}
