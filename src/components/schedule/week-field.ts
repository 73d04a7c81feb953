import { Component, input, output } from '@angular/core';
import { getWeekStart, sevenDaysFrom } from '@app/common/dates/calendar';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';

/** Picks a week. It shows the week that its page has set, so it never names one that could not be loaded. */
@Component({
  selector: 'app-week-field',
  imports: [DatePickerBox],
  template: `
    <date-picker-box
      [label]="label()"
      [isWeekStartOnly]="true"
      [displayWeekStartToEnd]="true"
      [datePipe]="short() ? [{ name: 'monthdaywithoutyear' }] : null"
      [selectedDate]="firstDayOf(week())"
      [openAt]="sundayOf(week())"
      (dateChanged)="weekChange.emit(firstDayOf($event))"
    />
  `,
  styles: ':host { display: block; }',
})
export class WeekField {
  readonly label = input('');
  /** Leaves out the weekdays, where buttons stand beside the field. */
  readonly short = input(false);
  /** Any day of the week, as a control text. */
  readonly week = input.required<string>();
  /** The first day of the user's week that holds the picked Sunday. */
  readonly weekChange = output<string>();

  /** Left to itself the calendar marks the Sunday before, which for most users is in another week. */
  protected sundayOf(day: string): string {
    const days = sevenDaysFrom(getWeekStart(parseIonDate(day)));
    return formatIonDate(days.find((date) => date.getDay() === 0) ?? days[0]);
  }

  protected firstDayOf(day: string): string {
    return formatIonDate(getWeekStart(parseIonDate(day)));
  }
}
