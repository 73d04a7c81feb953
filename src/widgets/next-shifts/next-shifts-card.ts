/*
 * Turns the schedule in the dashboard record into a list of the user's upcoming shifts and draws
 * it in one of three card sizes. That list is recomputed from the record and the clock, and the
 * rows, the countdown, the frame's state and the week to open are derived from it, so the card
 * keeps no copy of its own. The smallest size draws the times of the first shift's day; the wider
 * sizes draw one row per shift. A tap on a shift opens the schedule at the week of the first
 * shift, whichever row was tapped.
 */
import { Component, computed, inject } from '@angular/core';
import { dayRelativeLabel } from '@app/common/dates/relative-day';
import { text } from '@app/common/text';
import { ShiftRow } from '@app/components/schedule/shift-row';
import { orgLabel, type ShiftLine, timeRange } from '@app/domain/schedule/shift-lines';
import {
  findUpcomingShifts,
  timeUntil,
  type UpcomingShift,
} from '@app/domain/schedule/upcoming-shifts';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { SchedulePages } from '@app/providers/schedule/schedule-pages';
import { storeTime } from '@app/providers/ui/current-time';
import { CardFrame, cardState } from '@app/widgets/shared/card-frame';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

/**
 * Caps the rows of the wider cards. The 1x1 template draws sameDay instead, so a day with two
 * shifts shows both times there despite the 1.
 */
const MAX_SHOWN = { '1x1': 1, '2x1': 2, '2x2': 4 };

/** The user's next shifts, with a countdown to the first. */
@Component({
  selector: 'app-widget-next-shifts',
  imports: [CardFrame, DateWeekWithoutYearPipe, ShiftRow, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    <app-card-frame
      slice="schedule"
      [heading]="widgetDisplayTitle()"
      [open]="open"
      [state]="state()"
      [none]="'sollant.widgets.nextShifts.empty' | translate"
    >
      @if (sizeVariant() === '1x1') {
        <!-- The frame hides this where there is no shift, but it is rendered all the same. -->
        @if (sameDay().at(0); as next) {
          <button class="stack" (click)="open()">
            <small>{{ dayLabel(next.day, now()) || (next.day | dateweekwithoutyear) }}</small>
            @for (shift of sameDay(); track shift.startMs) {
              <b class="figure">{{ shift.line.time }}</b>
            }
            <small>{{ next.line.place }}</small>
            <small>{{ startsIn() }}</small>
          </button>
        }
      } @else {
        @for (shift of shown(); track shift.startMs) {
          <button [appShiftRow]="shift.line" [day]="shift.day" [now]="now()" (click)="open()">
            @if ($first) {
              <small>{{ startsIn() }}</small>
            }
          </button>
        }
        @if (sizeVariant() === '2x2') {
          <button class="link" (click)="open()">{{ 'sollant.widget.seeMore' | translate }}</button>
        }
      }
    </app-card-frame>
  `,
})
export class NextShiftsCard extends SollantWidgetBase {
  private readonly schedulePages = inject(SchedulePages);

  protected readonly now = storeTime();
  protected readonly dayLabel = dayRelativeLabel;
  /** Opens the week of the first shift. */
  protected readonly open = () =>
    this.schedulePages.openWeekOf(this.shifts().at(0)?.day ?? this.now(), 'showScheduleList');

  /**
   * The defaults give two empty lists until the schedule arrives. They stand in for undefined
   * only, not for null.
   */
  private readonly shifts = computed(() => {
    const { mergedScheduleData = [], scheduleDays = [] } = this.dashboard()?.schedule ?? {};
    return findUpcomingShifts(mergedScheduleData, scheduleDays, this.now());
  });
  protected readonly shown = computed(() =>
    this.shifts().slice(0, MAX_SHOWN[this.sizeVariant()]).map(this.withLine),
  );
  /**
   * With no shifts the filter callback never runs, so reading the day of the first one is
   * harmless. Shifts on days A, A and B give the two of day A.
   */
  protected readonly sameDay = computed(() =>
    this.shifts()
      .filter(({ day }) => day === this.shifts()[0].day)
      .map(this.withLine),
  );
  protected readonly state = computed(() =>
    cardState(this.dashboard()?.schedule?.ready, this.shifts()),
  );
  /**
   * Needs at least one shift. The template reads it only inside blocks that have a shift, and a
   * computed does not run until it is read. When hours is 0 the text with minutes only is chosen.
   */
  protected readonly startsIn = computed(() => {
    const left = timeUntil(this.shifts()[0], this.now());
    const key = left.hours
      ? 'sollant.widget.startsInDuration'
      : 'sollant.widget.startsInMinutesOnly';
    return `${text('sollant.widget.startsIn')} ${text(key, left)}`;
  });

  /**
   * An arrow function in a field, because it is handed to map on its own and must keep its this.
   * The place falls back to orgName when the label is empty, and then to an empty string.
   */
  private readonly withLine = (upcoming: UpcomingShift): UpcomingShift & { line: ShiftLine } => {
    const { sch } = upcoming;
    const orgType = this.dashboard()?.schedule?.scheduleOrgType ?? 1;
    const time = timeRange(sch.startTime, sch.endTime);
    const place = orgLabel(sch, orgType) || (sch.orgName ?? '');
    return { ...upcoming, line: { kind: 'own', time, details: [], place } };
  };
}
