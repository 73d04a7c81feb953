/*
 * Writes a day as a relative name where there is one and as a formatted date otherwise, and marks
 * the current day for styles and screen readers.
 */
import { Component, computed, input } from '@angular/core';
import { isToday } from '@app/common/dates/calendar';
import { dayRelativeLabel } from '@app/common/dates/relative-day';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';

/** Today, Tomorrow, or the day itself. */
@Component({
  selector: 'app-day-name',
  imports: [DateWeekWithoutYearPipe],
  host: { '[attr.aria-current]': "isToday(day(), now) ? 'date' : null" },
  template: '{{ name() || (day() | dateweekwithoutyear) }}',
  styles: ':host[aria-current] { color: var(--accent); }',
})
export class DayName {
  readonly day = input.required<Date>();

  /**
   * Read once, so that the name and the mark are judged by the same moment.
   */
  protected readonly now = new Date();
  protected readonly isToday = isToday;
  protected readonly name = computed(() => dayRelativeLabel(this.day(), this.now));
}
