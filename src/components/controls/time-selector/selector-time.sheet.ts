/*
 * Shows two wheels for a time of day and answers with that time joined to a date. The text in
 * initialDate gives both the starting time and the date; the wheels then write to the time signal,
 * which the heading shows at once. Nothing leaves the sheet until the confirm button builds the
 * answer from that signal.
 */
import { Component, computed, input, linkedSignal } from '@angular/core';
import { getCurrentDateString } from '@app/common/dates/control-texts';
import { getIonHourCycle } from '@app/common/option-lists';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';
import { HourCycle, joinDateTime, readClockTime, showClockTime } from './clock-time';
import { PickedDate } from './picked-date';
import { TimeWheels } from './time-wheels';

/** Asks for a time of day. */
@Component({
  selector: 'app-selector-time',
  imports: [TimeWheels, TranslatePipe],
  template: `
    <section>
      <h2>{{ title() || ('additionalTranslation.SelectTime' | translate) }}</h2>
      <div class="fact">
        <b class="figure" aria-live="polite">{{ shownTime() }}</b>
      </div>
      <app-time-wheels [(time)]="time" [hourCycle]="cycle()" />
      <div class="choices">
        <button type="button" class="btn" (click)="cancel()">
          {{ 'common.cancel' | translate }}
        </button>
        <button type="button" class="btn primary" (click)="confirmDateOrTime()">
          {{ confirmKey() | translate }}
        </button>
      </div>
    </section>
  `,
})
export class SelectorTimeSheet extends Sheet<PickedDate> {
  /** A control text; its date, or else today, is the date of the answer. */
  readonly initialDate = input<string | null>();
  readonly name = input('');
  /** What the time is for. */
  readonly title = input('');
  readonly hourCycle = input<HourCycle | null>(null);
  readonly confirmKey = input('common.Done');

  protected readonly cycle = computed(() => this.hourCycle() ?? getIonHourCycle());
  /**
   * Writable by the wheels, yet read anew from the text when initialDate changes, which discards
   * what was turned to. Without a time in the text it starts at the present one.
   */
  protected readonly time = linkedSignal(() => readClockTime(this.initialDate()));
  protected readonly shownTime = computed(() => showClockTime(this.time(), this.cycle()));

  protected confirmDateOrTime(): void {
    // Without a match the list is empty and the default applies: "9:05" gets today's date, while
    // "2024-03-05T14:30" keeps 2024-03-05.
    const [day = getCurrentDateString()] =
      /^\d{4}-\d{2}-\d{2}/.exec(this.initialDate() ?? '') ?? [];
    this.confirm({
      name: this.name(),
      selectedDateStr: joinDateTime(day, this.time()),
      startEndDates: [],
    });
  }
}
