/*
 * Groups the open shifts of the home's schedule by day and shows a button with the count for each
 * day. The data comes from `HomeSchedule`, and the card's retry refreshes that same source. A tap
 * on a day opens its week, while the card itself opens the page of available shifts.
 */
import { Component, computed, inject } from '@angular/core';
import { groupBidPostShiftsByDay } from '@app/domain/schedule/open-shift-days';
import { MonthDayPipe, WeekOnlyPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { SchedulePages } from '@app/providers/schedule/schedule-pages';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { HomeContainer } from '../home-container';
import { HomeSchedule } from '../home-schedule';

/** The days with shifts to bid for, and how many each of them has. */
@Component({
  selector: 'app-available-schedules-container',
  imports: [CardFrame, MonthDayPipe, TranslatePipe, WeekOnlyPipe],
  template: `
    <app-card-frame
      [heading]="name()"
      [open]="open"
      [state]="state()"
      [none]="'sollant.widgets.availableShifts.empty' | translate"
      [reason]="weeks.reason()"
      (retry)="weeks.refresh()"
    >
      <div class="strip">
        @for (day of days(); track day.dayKey) {
          <button class="stack" (click)="openDay(day.weekDate)">
            <small>{{ day.weekDate | weekonly }}</small>
            <b class="figure">{{ day.dayShifts.length }}</b>
            <small>{{ day.weekDate | monthday }}</small>
          </button>
        }
      </div>
    </app-card-frame>
  `,
  styles: `
    .stack {
      width: auto;
      min-width: 5.6rem;
      text-align: center;
    }
  `,
})
export class AvailableSchedulesContainer extends HomeContainer {
  private readonly schedulePages = inject(SchedulePages);

  protected readonly weeks = inject(HomeSchedule).weeks;
  /**
   * Before the first reply there is no data, and the grouping receives undefined.
   */
  protected readonly days = computed(() => groupBidPostShiftsByDay(this.weeks.data()?.schedule));
  /**
   * Judged by the grouped days and not by the reply alone, since a schedule can arrive without any
   * shift to bid for.
   */
  protected readonly state = computed(() => this.weeks.stateWith(this.days()));
  /**
   * An arrow function, because the card receives it as a value and `this` must survive that.
   */
  protected readonly open = () => this.schedulePages.openAvailable();

  /** Opens the week of the day, which is rarely the current one. */
  protected openDay(day: Date): void {
    void this.schedulePages.openWeekOf(day, 'showBulletinList');
  }
}
