import { Component, computed, input } from '@angular/core';
import { parseDate } from '@app/common/dates/reading';
import { WeekOnlyPipe } from '@app/pipes/date-pipes';

/** The tag of a day that the portal names by its text. */
@Component({
  selector: 'b[appDayTag]',
  imports: [WeekOnlyPipe],
  host: { class: 'tag' },
  template: `
    <small>{{ date() | weekonly }}</small>
    {{ date().getDate() }}
  `,
})
export class DayTag {
  readonly appDayTag = input.required<string>();

  protected readonly date = computed(() => parseDate(this.appDayTag()));
}
