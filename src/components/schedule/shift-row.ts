/*
 * Renders the tag of a day and, if there is one, the shift line beside it. The host element comes
 * from the caller, which can also project content below the details. The day is compared with the
 * now input, not with the clock, so today's mark and the relative label change only when the
 * caller passes a new date. The table of kinds is exported to keep colors and words the same
 * wherever shifts are marked.
 */
import { Component, computed, input } from '@angular/core';
import { isToday } from '@app/common/dates/calendar';
import { dayRelativeLabel } from '@app/common/dates/relative-day';
import type { ShiftKind, ShiftLine } from '@app/domain/schedule/shift-lines';
import { WeekOnlyPipe } from '@app/pipes/date-pipes';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The color and the word of each kind of shift, in rows and in the week strip. */
export const SHIFT_KINDS: Record<ShiftKind, { color: string; label: string }> = {
  own: { color: 'var(--accent)', label: 'ESS.MyShift' },
  benefit: { color: 'var(--teal)', label: 'schedule.paidLeave' },
  break: { color: 'var(--orange)', label: 'schedule.break' },
  shared: { color: 'var(--grey)', label: 'ESS.Shared' },
  open: { color: 'var(--green)', label: 'sollant.widgets.openShifts.itemTitle' },
};

/** A shift behind the tag of its day, on a button or any other element. Without a shift the row is the day's alone. */
@Component({
  selector: '[appShiftRow]',
  imports: [NameAbbreviationsPipe, TranslatePipe, WeekOnlyPipe],
  host: { class: 'row', '[attr.aria-current]': "isToday() ? 'date' : null" },
  template: `
    <b class="tag">
      <small>{{ relativeDay() || (day() | weekonly) }}</small>
      {{ day().getDate() }}
    </b>
    <span>
      @if (appShiftRow(); as line) {
        <b class="figure">{{ line.time }}</b>
        <small>
          @if (line.kind !== 'own') {
            <span class="chip" [style.--state]="kinds[line.kind].color">
              {{ line.owner || (kinds[line.kind].label | translate) }}
            </span>
          }
          {{ line.details.join(' · ') }}
        </small>
        <small>{{ line.place }}</small>
        @for (segment of line.segments; track $index) {
          <small>{{ segment }}</small>
        }
      }
      <ng-content />
    </span>
    @if (appShiftRow()?.associateName; as colleague) {
      <span class="avatar" aria-hidden="true">{{ colleague | nameabbreviations }}</span>
    }
  `,
  styles: `
    .avatar {
      background: var(--surface);
    }
  `,
})
export class ShiftRow {
  /**
   * The binding is required, but its value may be undefined: the tag and the projected content
   * still show.
   */
  readonly appShiftRow = input.required<ShiftLine | undefined>();
  readonly day = input.required<Date>();
  readonly now = input.required<Date>();

  /**
   * Lets the template look up color and word by the kind of the line. An own shift gets no chip,
   * and an owner's name takes the place of the word.
   */
  protected readonly kinds = SHIFT_KINDS;
  /**
   * The call inside reaches the imported function, not this signal. The result sets aria-current
   * on the host.
   */
  protected readonly isToday = computed(() => isToday(this.day(), this.now()));
  /**
   * When this is empty, the tag shows the weekday instead.
   */
  protected readonly relativeDay = computed(() => dayRelativeLabel(this.day(), this.now()));
}
