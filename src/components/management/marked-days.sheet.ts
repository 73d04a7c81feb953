import { Component, computed, input } from '@angular/core';
import { getLastDayOfMonth, getWeekStartDay } from '@app/common/dates/calendar';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { MonthCalendar } from '@app/components/controls/date-selector/month-calendar';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

const SUNDAY = 0;
const MONDAY = 1;

/** The days of a request on a month calendar, ringed and with their hours. */
@Component({
  selector: 'app-marked-days',
  imports: [MonthCalendar, TranslatePipe],
  template: `
    <section>
      <h2>{{ 'ManageTor.CalendarView' | translate }}</h2>
      <app-month-calendar
        [picked]="days()"
        [limits]="limits()"
        [marks]="marks()"
        [weekStartDay]="weekStartDay"
      />
      <div class="choices">
        <button type="button" class="btn" (click)="cancel()">
          {{ 'common.close' | translate }}
        </button>
      </div>
    </section>
  `,
})
export class MarkedDaysSheet extends Sheet<never> {
  /** Control texts with the text of each day. */
  readonly marks = input.required<ReadonlyMap<string, string>>();

  protected readonly weekStartDay = getWeekStartDay() ? MONDAY : SUNDAY;
  private readonly sorted = computed(() => [...this.marks().keys()].sort());
  protected readonly days = computed(() => this.sorted().slice(0, 1));
  /** From the first month with a marked day to the last one, and at least to the current month. */
  protected readonly limits = computed(() => {
    const today = formatIonDate(new Date());
    const [first = today] = this.sorted();
    const last = [today, ...this.sorted()].sort().at(-1);
    return {
      first: `${first.slice(0, 7)}-01`,
      last: formatIonDate(getLastDayOfMonth(parseIonDate(last))),
    };
  });
}
