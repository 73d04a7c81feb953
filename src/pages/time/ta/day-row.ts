/*
 * Prepares one day of the timesheet for its template. The day comes in from the parent, and the
 * exception lines are derived from it, so they follow each new day. Only the expansion is state of
 * its own, and it too starts again from the data when the day is replaced.
 */
import { Component, computed, input, linkedSignal, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown, chevronUp } from 'ionicons/icons';
import { isSameValue } from '@app/common/records';
import { DayTag } from '@app/components/time/day-tag';
import { EXCEPTION_COLORS } from '@app/components/time/exception-state';
import { exceptionLines, type TimesheetDay } from '@app/domain/time/weekly-timesheet';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { HoursAbbreviatePipe } from '@app/pipes/text-pipes';
import { APStrWithRangePipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** One day of a week, with its punched and scheduled times. When expanded, it shows how each shift is paid. */
@Component({
  selector: 'app-timesheet-day',
  imports: [
    APStrWithRangePipe,
    DateWeekWithoutYearPipe,
    DayTag,
    HoursAbbreviatePipe,
    IonIcon,
    TranslatePipe,
  ],
  host: { class: 'with-button' },
  templateUrl: './day-row.html',
  styles: `
    .row::after {
      display: none;
    }
    .figure {
      white-space: normal;
    }
    .icon {
      margin-inline-end: -12px;
    }
  `,
})
export class DayRow {
  readonly day = input.required<TimesheetDay>();
  readonly showsJobCodes = input.required<boolean>();
  readonly opened = output();

  /**
   * A linked signal can be set by hand, yet returns to the portal's `showMore` as soon as the
   * input holds another day object. With `showMore` 1 the row starts expanded.
   */
  protected readonly isExpanded = linkedSignal({
    source: this.day,
    computation: (day) => isSameValue(day.showMore, 1),
  });
  protected readonly lines = computed(() => exceptionLines(this.day()));
  /**
   * A template reaches only members of its class, so the imported constant needs this field.
   */
  protected readonly colors = EXCEPTION_COLORS;

  constructor() {
    addIcons({ chevronDown, chevronUp });
  }
}
