/*
 * Lays the days of a week out in seven columns, with a line of request counts for each status
 * below them and a legend of the statuses at the end. Days, counts and marks are separate lists
 * that are matched by position alone, so they must have the same order and start with the same
 * day. `pendingCounts` and `approvedCounts` make such lines from a week of the portal.
 */
import { Component, computed, input } from '@angular/core';
import { dateCell } from '@app/components/schedule/week-strip';
import type { TimeOffWeek } from '@app/domain/management/time-off';
import { countsOf } from '@app/domain/management/time-off-calendar';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentTime } from '@app/providers/ui/current-time';

/** How many requests of one status each day has. */
interface DayCounts {
  /** A text key. */
  status: string;
  /**
   * A CSS color, handed to the styles of the counts and the legend as `--state`.
   */
  color: string;
  /**
   * One number for each day. A 0 still takes up an empty cell, so that the numbers after it stay
   * under their own days.
   */
  counts: readonly number[];
  /** Leads to these requests. */
  open?: () => unknown;
}

/**
 * Sets no `open`, so the numbers are plain text unless the caller adds one, which turns them into
 * buttons.
 */
export function pendingCounts({ weeklyPending }: TimeOffWeek): DayCounts {
  return { status: 'common.pending', color: 'var(--orange)', counts: countsOf(weeklyPending) };
}

/**
 * The status serves as the tracking key of the line too, so it must differ from that of the other
 * lines in a strip.
 */
export function approvedCounts({ weeklyApproved }: TimeOffWeek): DayCounts {
  return { status: 'common.Approved', color: 'var(--green)', counts: countsOf(weeklyApproved) };
}

/** The seven days of a week with the numbers of their requests. */
@Component({
  selector: 'app-time-off-strip',
  imports: [TranslatePipe],
  template: `
    <div class="days">
      @for (day of cells(); track $index) {
        <span
          [class.is-marked]="marked()[$index]"
          [attr.aria-current]="day.isCurrent ? 'date' : null"
        >
          <span class="unseen">{{ day.name }}</span>
          <small aria-hidden="true">{{ day.letter }}</small>
          <b class="figure" aria-hidden="true">{{ day.figure }}</b>
        </span>
      }
    </div>
    @for (row of shown(); track row.status) {
      <div class="days">
        @for (count of row.counts; track $index) {
          @let name = (row.status | translate) + ', ' + cells()[$index].name + ': ' + count;
          @if (!count) {
            <span></span>
          } @else if (row.open) {
            <button
              type="button"
              class="tag state"
              [style.--state]="row.color"
              [attr.aria-label]="name"
              (click)="row.open()"
            >
              {{ count }}
            </button>
          } @else {
            <b class="tag state" role="img" [style.--state]="row.color" [attr.aria-label]="name">
              {{ count }}
            </b>
          }
        }
      </div>
    }
    @if (shown().length) {
      <p aria-hidden="true">
        @for (row of shown(); track row.status) {
          <small class="chip" [style.--state]="row.color">{{ row.status | translate }}</small>
        }
      </p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 4px;
    }
    .days {
      display: grid;
      grid-template-columns: repeat(7, minmax(0, 1fr));
      gap: 2px;
      margin-inline: -4px;
    }
    .days > span {
      display: grid;
      place-items: center;
      border: 2px solid transparent;
      border-radius: 8px;
    }
    .days > [aria-current] {
      border-color: var(--accent);
    }
    .is-marked {
      color: var(--accent);
    }
    .tag {
      min-width: 0;
    }
    p {
      display: flex;
      gap: 12px;
      margin: 0;
    }
  `,
})
export class TimeOffStrip {
  private readonly now = currentTime();

  /**
   * The label of a count reads the name of the cell at the same position, so a line must not have
   * more counts than there are days here.
   */
  readonly days = input.required<readonly Date[]>();
  readonly rows = input.required<readonly DayCounts[]>();
  /** The days that stand out, by their numbers of requests. */
  readonly marked = input<readonly number[]>([]);

  /**
   * Calls `now` at each computation instead of keeping one date, and `dateCell` gets it to tell
   * the current day.
   */
  protected readonly cells = computed(() => this.days().map((day) => dateCell(day, this.now())));
  /**
   * Drops a line that has nothing to show: counts of 0, 0, 2, 0, 0, 0, 0 keep it, seven zeros
   * remove it together with its chip. If no line is left, the legend goes as well.
   */
  protected readonly shown = computed(() =>
    this.rows().filter(({ counts }) => counts.some(Boolean)),
  );
}
