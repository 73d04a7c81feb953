/*
 * Offers the days of a week as choices and shows the schedule under the field. The parent owns the
 * chosen day: a selection is only emitted, and the field changes when dayId comes back as an
 * input. With wholeWeek set, the lines per shift give way to one line of weekly totals.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { isMissing } from '@app/common/blank';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import type { ChargeId } from '@app/domain/time/charge';
import {
  shiftsOfDay,
  type TimesheetShift,
  type WeeklyTimesheet,
} from '@app/domain/time/weekly-timesheet';
import { DateWithWeekPipe } from '@app/pipes/date-pipes';
import { HoursAbbreviatePipe } from '@app/pipes/text-pipes';
import { APStrWithRangePipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** Selects a day in the week of a timesheet, and shows the schedule of that day. */
@Component({
  selector: 'app-timesheet-day-field',
  imports: [APStrWithRangePipe, ChoiceField, HoursAbbreviatePipe, TranslatePipe],
  providers: [DateWithWeekPipe],
  template: `
    <app-choice-field
      [label]="label()"
      [requiredText]="requiredText()"
      [options]="days()"
      [disabled]="wholeWeek()"
      [value]="dayId()"
      (confirmed)="chosen.emit($event)"
    />
    @if (wholeWeek()) {
      <small>
        {{ 'home.home.Schedule' | translate }}: {{ week().totalScheduleHours | hoursabbreviate }} ·
        {{ 'supervisor.ta.information.Actual' | translate }}:
        {{ week().totalActualHours | hoursabbreviate }}
      </small>
    } @else {
      @for (shift of shifts(); track $index) {
        <small>
          {{ 'supervisor.ta.ScheduleShift' | translate }}:
          {{ (shift.scheduleRangeStr | apstrwithrange) || '-' }} ·
          {{ 'supervisor.ta.Duration' | translate }}: {{ shift.scheduleHours | hoursabbreviate }}
        </small>
      }
    }
  `,
  styles: ':host { display: grid; gap: 6px; }',
})
export class DayField {
  /**
   * Used as a plain object to format the labels in code, which is why the pipe is listed under
   * providers and not under imports.
   */
  private readonly dayText = inject(DateWithWeekPipe);

  readonly label = input.required<string>();
  readonly week = input.required<WeeklyTimesheet>();
  readonly dayId = input.required<ChargeId>();
  readonly requiredText = input.required<string>();
  /** Shows the totals of the week instead of the day's schedule, and disables the field. */
  readonly wholeWeek = input(false);
  /** Emits every selection, even of the same day. */
  readonly chosen = output<ChargeId>();

  /**
   * The ids are turned into numbers, so that the options and the emitted day have one type. A week
   * without a day list gives no options.
   */
  protected readonly days = computed(() =>
    (this.week().weekDayList ?? []).map(({ dayId, dayStr }) => ({
      value: Number(dayId),
      label: this.dayText.transform(dayStr),
    })),
  );
  /**
   * Without a chosen day there are no lines. A chosen day without shifts gives one empty shift, so
   * a single line with '-' appears instead of nothing; a day with two shifts gives two lines.
   */
  protected readonly shifts = computed((): TimesheetShift[] => {
    if (isMissing(this.dayId())) return [];
    const shifts = shiftsOfDay(this.week(), this.dayId());
    return shifts.length ? shifts : [{}];
  });
}
