/*
 * Shows a stored day and time as the text of a button and lets a sheet change it. The two-way
 * `value` is read as a week time in one place, from which both the text and the sheet start. What
 * the sheet returns is merged into `value`, and that renews the text and tells the parent.
 */
import { booleanAttribute, Component, computed, inject, input, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { timeOutline } from 'ionicons/icons';
import { getIonHourCycle, getWeekList } from '@app/common/option-lists';
import { type HourCycle, showClockTime } from '@app/components/controls/time-selector/clock-time';
import { clockTimeOf, type OffsetTool } from '@app/domain/schedule/quarter-hours';
import { weekTimeOf, withWeekTime } from '@app/domain/schedule/week-time';
import { Sheets } from '@app/providers/ui/sheets';
import { WeekTimeSheet } from './week-time.sheet';

/** A point in the schedule week, such as "Tue 5:30p", or a time of day alone; a tap opens its wheels. */
@Component({
  selector: 'app-week-time-field',
  imports: [IonIcon],
  host: { class: 'field' },
  template: `
    <span aria-hidden="true">{{ label() }}</span>
    <button type="button" [attr.aria-label]="label() + ' ' + shown()" (click)="choose()">
      <span>{{ shown() }}</span>
      <ion-icon name="time-outline" />
    </button>
  `,
})
export class WeekTimeField {
  private readonly sheets = inject(Sheets);

  readonly label = input.required<string>();
  readonly value = model<OffsetTool | null>();
  /** The user's clock, unless the field needs another. */
  readonly hourCycle = input<HourCycle>(getIonHourCycle());
  readonly withoutDay = input(false, { transform: booleanAttribute });
  /** Shows no weekday where none is set. By default, an unset weekday means Monday. */
  readonly asksForDay = input(false, { transform: booleanAttribute });

  private readonly time = computed(() => weekTimeOf(this.value()));
  /**
   * `withoutDay` wins over everything else. With `asksForDay`, a day that is missing, zero or not
   * a number counts as unset: null becomes 0 through `Number`, undefined becomes NaN, and both are
   * falsy. Without either flag the weekday is shown, even for a null value.
   */
  private readonly hasDay = computed(
    () => !this.withoutDay() && !(this.asksForDay() && !Number(this.value()?.offsetDay)),
  );
  protected readonly shown = computed(() => {
    const { day, quarters } = this.time();
    // This is false when no day is wanted and undefined when the list has no entry for it; in both
    // cases the time stands alone.
    const weekday = this.hasDay() && getWeekList().find(({ value }) => value === day);
    const time = showClockTime(clockTimeOf(quarters), this.hourCycle());
    return weekday ? `${weekday.label} ${time}` : time;
  });

  constructor() {
    addIcons({ timeOutline });
  }

  protected async choose(): Promise<void> {
    const time = await this.sheets.open(WeekTimeSheet, {
      heading: this.label(),
      time: this.time(),
      hourCycle: this.hourCycle(),
      withoutDay: this.withoutDay(),
    });
    // A sheet that closes without a result leaves the value as it was. `value` is read again after
    // the wait, so the time is merged into what the field holds now, not into what it held at the
    // tap.
    if (time) this.value.set(withWeekTime(this.value(), time));
  }
}
