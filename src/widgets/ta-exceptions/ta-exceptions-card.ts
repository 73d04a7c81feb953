/*
 * Shows the pending time exceptions that the home has loaded into the taExceptions slice; the card
 * requests nothing itself. The frame gets the slice's name and so handles a failed load on its
 * own, while this card tells apart loading, ready without filter data, and known. Filter data is
 * the key to the rest: without it the card draws a dash, its heading cannot be tapped, and
 * openWeek does nothing. The 2x2 size lists rows and puts the count in the heading; other sizes
 * show the count as a large figure and name the first row.
 */
import { Component, computed, inject } from '@angular/core';
import { ExceptionRow } from '@app/components/time/exception-row';
import { listEndsWithinLimit, WIDGET_LIST_LIMIT } from '@app/domain/home/widgets';
import { MonthDayWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Pages } from '@app/providers/navigation/pages';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

/** How many exceptions wait for the supervisor, with the latest one, or on the large card the latest few. */
@Component({
  selector: 'app-widget-sollant-ta-exceptions',
  imports: [CardFrame, ExceptionRow, MonthDayWithoutYearPipe, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    @let isList = sizeVariant() === '2x2';
    @let isKnown = !!slice()?.filterData;
    @let count = slice()?.pendingCount ?? 0;
    <app-card-frame
      slice="taExceptions"
      [heading]="widgetDisplayTitle()"
      [open]="isKnown ? open : undefined"
      [count]="isList ? count : 0"
      [state]="slice()?.ready ? 'filled' : 'loading'"
    >
      @if (!isKnown) {
        <b class="figure">–</b>
        <small>{{ 'sollant.dashboard.placeholder' | translate }}</small>
      } @else if (isList) {
        @for (exception of rows(); track $index) {
          <button [appExceptionRow]="exception" (click)="open()"></button>
        } @empty {
          <div>
            <small>{{ 'sollant.widget.taExceptions.empty' | translate }}</small>
          </div>
        }
        @if (endsEarly()) {
          <div>
            <small>{{ 'sollant.widget.noMoreExceptions' | translate }}</small>
          </div>
        }
      } @else {
        <button class="stack" (click)="open()">
          <b class="figure large">{{ count }}</b>
          <small>{{ 'common.pending' | translate: { count } }}</small>
        </button>
        @if (rows().at(0); as recent) {
          <small>
            {{ 'sollant.widget.taExceptions.recent' | translate }}: {{ recent.associateName }} ·
            {{ recent.exceptionStr }}
          </small>
        } @else {
          <small>{{ 'sollant.widget.taExceptions.noRecent' | translate }}</small>
        }
      }
      @for (week of otherWeeks(); track $index) {
        <button class="link" (click)="openWeek(week.selectedWeekDayStr)">
          {{
            'sollant.widget.taExceptions.week'
              | translate
                : {
                    day: week.selectedWeekDayStr | monthdaywithoutyear,
                    count: week.taExceptionsPending,
                  }
          }}
        </button>
      }
    </app-card-frame>
  `,
})
export class TaExceptionsCard extends SollantWidgetBase {
  private readonly pages = inject(Pages);

  /**
   * Undefined until the home has published this slice, so the values below fall back to empty
   * lists and the card stays in its loading state.
   */
  protected readonly slice = computed(() => this.dashboard()?.taExceptions);
  private readonly exceptions = computed(() => this.slice()?.pendingExceptions ?? []);
  /**
   * Keeps the order of the slice. The small card reads the first entry as the recent one, so
   * sorting differently here would change which one it names.
   */
  protected readonly rows = computed(() => this.exceptions().slice(0, WIDGET_LIST_LIMIT));
  /**
   * Needs both lengths: the rows are already cut to the limit, and their number alone would not
   * tell whether more exceptions follow.
   */
  protected readonly endsEarly = computed(() =>
    listEndsWithinLimit(this.rows().length, this.exceptions().length),
  );

  /** A small card has room for one. */
  protected readonly otherWeeks = computed(() =>
    (this.slice()?.otherWeeks ?? []).slice(0, this.sizeVariant() === '2x2' ? WIDGET_LIST_LIMIT : 1),
  );

  /**
   * Opens the week that the filter itself names. It is an arrow function because the frame
   * receives it as an input and calls it without this card as its this.
   */
  protected readonly open = () => this.openWeek(this.slice()?.filterData?.selectedWeekDayStr);

  protected async openWeek(selectedWeekDayStr: string | null | undefined): Promise<void> {
    const filter = this.slice()?.filterData;
    // The links to other weeks are drawn even when there is no filter data, so a tap can arrive
    // here without it.
    if (!filter) return;
    await this.pages.open('ta', {
      filterData: { ...filter, selectedWeekDayStr },
      firstInit: true,
      currentSegment: 'exceptions',
      status: 'false',
    });
  }
}
