/*
 * Turns the schedule part of the dashboard record into the open shifts of one selected day, cut
 * and worded to fit the card's size. The chain runs from the days through the selected index to
 * the rows, all in signals, so new data or another size updates what is shown.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { writeDate } from '@app/common/dates/display';
import { dayRelativeLabel } from '@app/common/dates/relative-day';
import { monthDayPattern } from '@app/common/locale-formats';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import type { BidPost } from '@app/domain/schedule/schedule';
import {
  distanceLabel,
  openShiftDuration,
  openShiftLine,
  orgLabel,
  payLabel,
  showPremiumPay,
} from '@app/domain/schedule/shift-lines';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { SchedulePages } from '@app/providers/schedule/schedule-pages';
import { storeTime } from '@app/providers/ui/current-time';
import { CardFrame, cardState } from '@app/widgets/shared/card-frame';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

/**
 * `Infinity` as the end of `slice` keeps the whole list.
 */
const MAX_SHOWN = { '1x1': 1, '2x1': 2, '2x2': Infinity };

/** The open shifts of one day, each with a way to bid for it. */
@Component({
  selector: 'app-widget-available-shifts',
  imports: [CardFrame, ChoiceBar, DateWeekWithoutYearPipe, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  templateUrl: './available-shifts-card.html',
  styles: `
    .days {
      flex-wrap: nowrap;
      overflow-x: auto;
      white-space: nowrap;
    }
    .row > button:first-child {
      flex: 1 1 9rem;
      min-width: 0;
      padding: 0;
    }
  `,
})
export class AvailableShiftsCard extends SollantWidgetBase {
  protected readonly schedulePages = inject(SchedulePages);

  private readonly slice = computed(() => this.dashboard()?.schedule);
  private readonly days = computed(() => this.slice()?.availableShiftDays ?? []);

  protected readonly now = storeTime();
  protected readonly dayLabel = dayRelativeLabel;
  protected readonly state = computed(() => cardState(this.slice()?.ready, this.days()));
  /**
   * Returns to the first day whenever the list of days is replaced, so an index chosen in the old
   * list is not applied to the new one.
   */
  protected readonly selected = linkedSignal({ source: this.days, computation: () => 0 });
  /**
   * Undefined when there are no days, which is why its readers below have fallbacks.
   */
  protected readonly day = computed(() => this.days().at(this.selected()));
  protected readonly open = () =>
    this.schedulePages.openWeekOf(this.day()?.weekDate ?? new Date(), 'showBulletinList');
  /**
   * `value` is the position in `days`, the same number that `selected` holds. `figure` counts all
   * shifts of the day, including those that a small card cuts off.
   */
  protected readonly dayChoices = computed(() =>
    this.days().map(({ weekDate, dayShifts }, value) => ({
      value,
      label: writeDate(weekDate, monthDayPattern()),
      figure: dayShifts.length,
    })),
  );
  protected readonly shifts = computed(() =>
    (this.day()?.dayShifts ?? [])
      .slice(0, MAX_SHOWN[this.sizeVariant()])
      .map((post) => this.rowOf(post)),
  );

  /** The larger the card, the more it tells. */
  private rowOf(post: BidPost) {
    const display = this.schedulePages.display();
    // `||` rather than `??`, so that an empty label falls back to the name too.
    const place = orgLabel(post, display.orgType) || post.orgName;
    const details = {
      '1x1': [place],
      '2x1': [place, distanceLabel(post)],
      '2x2': [openShiftDuration(post, display), place, distanceLabel(post), payLabel(post)],
    }[this.sizeVariant()];
    // Empty details drop out before the join, so no separator is left over: a 2x1 card without a
    // distance shows the place alone.
    return {
      post,
      time: openShiftLine(post, display).time,
      details: details.filter(Boolean).join(' · '),
      isPremium: this.sizeVariant() === '2x2' && showPremiumPay(post),
    };
  }
}
