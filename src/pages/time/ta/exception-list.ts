/*
 * Lists the exceptions held by `WeekReview`, narrowed to the chosen status and day, under a bar
 * for choosing the day. The component keeps no data of its own: a choice is written to the
 * review's `dayId`, and the list is computed again from there. A tapped exception is emitted for
 * the parent to open.
 */
import { Component, computed, inject, output } from '@angular/core';
import { formatDateWithFormat } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import { serverLevel } from '@app/common/server-level';
import { text } from '@app/common/text';
import { type BarChoice, ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ExceptionRow } from '@app/components/time/exception-row';
import { MIN_LEVEL_FOR_EXCEPTIONS, type TaException } from '@app/domain/time/exceptions';
import { filterExceptions } from '@app/domain/time/weekly-timesheet';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { WeekReview } from './week-review';

/**
 * Represents the null of `dayId` in the bar, which needs a value for each choice. As a string it
 * can't coincide with a numeric day id.
 */
const ALL_DAYS = 'all';

/** The exceptions of the week, or of one of its days. */
@Component({
  selector: 'app-exception-list',
  imports: [ChoiceBar, ExceptionRow, ListState, TranslatePipe],
  host: { class: 'rows' },
  template: `
    <app-choice-bar
      class="tight"
      [label]="'supervisor.ta.addPunch.Day' | translate"
      [choices]="days()"
      [value]="review.dayId() ?? allDays"
      (valueChange)="chooseDay($event)"
    />
    @for (exception of shown(); track $index) {
      <button [appExceptionRow]="exception" (click)="opened.emit(exception)"></button>
    } @empty {
      @if (isAsked) {
        <app-list-state
          [none]="'sollant.widget.taExceptions.empty' | translate"
          [of]="
            review.week() || review.weekLoad.state() === 'loaded' ? review.tabLoad : review.weekLoad
          "
          (retry)="review.reload()"
        />
      }
    }
  `,
  styles: 'app-choice-bar { flex-wrap: nowrap; margin-bottom: 8px; overflow-x: auto; }',
})
export class ExceptionList {
  /**
   * `WeekReview` has no root provider, so this component works only below one that provides it, as
   * `TaPage` does. Both then share one instance.
   */
  protected readonly review = inject(WeekReview);

  readonly opened = output<TaException>();

  protected readonly allDays = ALL_DAYS;
  /** Whether the portal has exceptions at all. With an older one, the list can't say that there are none. */
  protected readonly isAsked = serverLevel() >= MIN_LEVEL_FOR_EXCEPTIONS;
  protected readonly shown = computed(() =>
    filterExceptions(this.review.exceptions(), this.review.status(), this.review.dayId()),
  );
  protected readonly days = computed((): BarChoice<number | string>[] => [
    { value: ALL_DAYS, label: text('common.all') },
    ...this.review.days().map(({ dayId, dayStr }) => {
      // A day that parses to Monday, January 8 gets the figure 8 and, in English, the label M. Two
      // days can share a letter, so the figure is needed to tell them apart.
      const date = parseDate(dayStr);
      return {
        value: dayId,
        figure: date.getDate(),
        label: formatDateWithFormat(date, 'EEE').charAt(0).toUpperCase(),
      };
    }),
  ]);

  /**
   * Searches the week's days for the choice instead of casting it to a number. With days 1 to 7,
   * choosing 3 sets 3, while `ALL_DAYS` matches no day and sets null, which lifts the restriction.
   */
  protected chooseDay(chosen: unknown): void {
    this.review.dayId.set(this.review.days().find(({ dayId }) => dayId === chosen)?.dayId ?? null);
  }
}
