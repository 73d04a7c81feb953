/*
 * Lets the user choose the end of a sensor's mute and hands it to the `muteUntil` callback of
 * whoever opened the sheet. A new day and a shortcut in hours both go through `take`, which keeps
 * the end as one text and clears what belonged to the previous choice. `mute` turns that text into
 * a date and closes the sheet only when the callback resolves with true.
 */
import { Component, computed, input, signal } from '@angular/core';
import {
  formatIonDateTime,
  getCurrentDateString,
  parseIonDateTime,
} from '@app/common/dates/control-texts';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { joinDateTime, readClockTime } from '@app/components/controls/time-selector/clock-time';
import type { SensorRecord } from '@app/domain/sensors/sensor';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

const HOUR_MS = 3_600_000;

/** Asks until when a sensor's alerts stay muted. A refused end can be changed and sent again. */
@Component({
  selector: 'app-mute-pop',
  imports: [CustomField, DatePickerBox, TranslatePipe],
  templateUrl: './mute.sheet.html',
})
export class MuteSheet extends Sheet<true> {
  readonly sensorData = input.required<SensorRecord>();
  /** Resolves with whether the portal agreed. */
  readonly muteUntil = input.required<(end: Date) => Promise<boolean>>();

  protected readonly QUICK_HOURS = [1, 3, 24];
  protected readonly today = getCurrentDateString();
  protected readonly sensorName = computed(() => {
    const { name, label, sensorName } = this.sensorData();
    return name || label || sensorName;
  });
  /** The chosen end, as a control text. */
  protected readonly until = signal(formatIonDateTime(new Date()));
  /**
   * Set only by `takeHours`. Any other choice clears it, so that no shortcut stays marked for an
   * end it did not produce.
   */
  protected readonly quickHours = signal<number | undefined>(undefined);
  protected readonly isRefused = signal(false);
  private isSent = false;

  protected take(until: string): void {
    this.until.set(until);
    this.quickHours.set(undefined);
    this.isRefused.set(false);
  }

  protected takeDay(day: string): void {
    // Replaces the day and keeps the clock time of the current end.
    this.take(joinDateTime(day, readClockTime(this.until())));
  }

  protected takeHours(hours: number): void {
    this.take(formatIonDateTime(Date.now() + hours * HOUR_MS));
    // Has to come after `take`, which clears the shortcut. With 3 hours at 10:00, `until` becomes
    // 13:00 and `quickHours` 3.
    this.quickHours.set(hours);
  }

  protected async mute(): Promise<void> {
    if (this.isSent) return;
    const end = parseIonDateTime(this.until());
    // An end that has passed is refused without a request. This includes the initial value, which
    // is the time at which the sheet was opened.
    if (end.getTime() <= Date.now()) return this.isRefused.set(true);
    // False leaves the sheet open and `isSent` unset, so that `mute` can run again.
    this.isSent = await this.muteUntil()(end);
    if (this.isSent) this.confirm(true);
  }
}
