/*
 * Turns dates into cells and draws cells as a row of toggle buttons. The strip keeps no selection
 * of its own: a tap emits a position, and the button changes only once the parent passes a new
 * `selected`. Cells and selection are matched by position alone, so a parent that reorders the
 * cells must renew the positions too.
 */
import { Component, input, output } from '@angular/core';
import { isToday } from '@app/common/dates/calendar';
import { writeDate } from '@app/common/dates/display';
import { TranslatePipe } from '@app/pipes/translate.pipe';

export interface StripCell {
  /** The whole day, for screen readers. */
  name: string;
  letter: string;
  figure?: string;
  isCurrent?: boolean;
  disabled?: boolean;
  /**
   * The label is a translation key and also the key by which the template tracks markers, so it
   * should differ within one cell.
   */
  markers?: { color: string; label: string }[];
}

export function dateCell(date: Date, now: Date): StripCell {
  // The order of the patterns must match the names on the left. In English, a Tuesday the 5th
  // gives "Tuesday 5", "T" and "05".
  const [name, letter, figure] = ['EEEE d', 'EEEEE', 'dd'].map((pattern) =>
    writeDate(date, pattern),
  );
  return { name, letter: letter.toUpperCase(), figure, isCurrent: isToday(date, now) };
}

/** The seven days of a week side by side, of which some can be chosen. */
@Component({
  selector: 'app-week-strip',
  imports: [TranslatePipe],
  host: { role: 'group' },
  template: `
    @for (cell of cells(); track $index) {
      <button
        type="button"
        [disabled]="cell.disabled"
        [class.primary]="selected().includes($index)"
        [attr.aria-pressed]="selected().includes($index)"
        [attr.aria-current]="cell.isCurrent ? 'date' : null"
        (click)="tapped.emit($index)"
      >
        <span class="unseen">{{ cell.name }}</span>
        <small aria-hidden="true">{{ cell.letter }}</small>
        <b class="figure" aria-hidden="true">{{ cell.figure }}</b>
        @if (cell.markers) {
          <span class="markers">
            @for (marker of cell.markers; track marker.label) {
              <i
                role="img"
                [style.background]="marker.color"
                [attr.aria-label]="marker.label | translate"
              ></i>
            }
          </span>
        }
      </button>
    }
  `,
  styleUrl: './week-strip.css',
})
export class WeekStrip {
  readonly cells = input.required<readonly StripCell[]>();
  /** Positions in `cells`. */
  readonly selected = input<readonly number[]>([]);
  /**
   * Emitted for selected cells as well, so the parent decides whether a second tap deselects. A
   * disabled button emits nothing.
   */
  readonly tapped = output<number>();
}
