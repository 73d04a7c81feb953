/*
 * Lays out date fields side by side, each with a different set of inputs, so that their looks can
 * be compared. The values are plain strings: a date as in 2024-03-12, or a date and time joined by
 * a T as in 2024-03-05T14:30. Single fields take `selectedDate`, while those in mode `Muti` take a
 * pair in `startEndDates`. The only state kept here is `range`, and no field writes a picked date
 * back to it.
 */
import { Component, signal } from '@angular/core';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';

/** The date field in every state. */
@Component({
  selector: 'app-date-picker-box-demo',
  imports: [DatePickerBox],
  template: `
    <date-picker-box label="Filled" [required]="true" />
    <date-picker-box label="Empty" selectedDate="" />
    <date-picker-box label="Read-only" [readonly]="true" />
    <date-picker-box label="Invalid" [required]="true" selectedDate="" error="Choose a date." />
    <date-picker-box
      label="With limits"
      selectedDate="2024-03-12"
      minDate="2024-03-05"
      maxDate="2024-04-10"
    />
    <date-picker-box
      label="A week"
      selectedDate="2024-03-10"
      [isWeekStartOnly]="true"
      [displayWeekStartToEnd]="true"
    />
    <date-picker-box
      label="With a time"
      selectedDate="2024-03-05T14:30"
      [withTime]="true"
      [datePipe]="[{ name: 'datetimewithoutyear' }]"
    />
    <date-picker-box label="Boxed" singleStyle="blueBox" [required]="true" />
    <date-picker-box label="A time" mode="Time" selectedDate="2024-03-05T14:30" />
    <div class="choices">
      <date-picker-box selectedDate="" [addPunchBlueBox]="true" />
      <date-picker-box mode="Time" selectedDate="" [addPunchBlueBox]="true" />
    </div>
    <date-picker-box
      singleStyle="s30Perform"
      emptyLabel="The date, then its time"
      selectedDate=""
      [withTime]="true"
      [datePipe]="[{ name: 'datetime' }]"
    />
    <date-picker-box singleStyle="blueTimeBox" selectedDate="2024-01-05T09:00" [withTime]="true" />
    <date-picker-box label="A range" mode="Muti" [startEndDates]="range()" />
    <date-picker-box
      mode="Muti"
      multiStyle="iconLeft"
      [required]="true"
      [startEndDates]="range()"
    />
    <date-picker-box
      mode="Muti"
      multiStyle="pulseFilter"
      emptyRangeLabel="Any day"
      [startEndDates]="[]"
    />
    <date-picker-box
      mode="Muti"
      [activePreNext]="true"
      [startEndDates]="range()"
      (previousMonthClicked)="range.set(['2024-02-01', '2024-02-29'])"
      (nextMonthClicked)="range.set(['2024-04-01', '2024-04-30'])"
    />
    <p>
      A time alone:
      <date-picker-box mode="Time" [timeOpacity]="true" />
    </p>
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
  `,
})
export class DatePickerBoxDemo {
  /**
   * First and last day, shared by the three fields that bind `range()`, so the month arrows of one
   * of them move all three. The arrows set fixed months instead of counting from the current one:
   * back gives 1 to 29 February 2024, forward gives 1 to 30 April, however often they are pressed.
   */
  protected readonly range = signal(['2024-03-05', '2024-03-19']);
}
