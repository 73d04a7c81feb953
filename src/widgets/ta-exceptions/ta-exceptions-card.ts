import { Component, computed, inject } from '@angular/core';
import { ExceptionRow } from '@app/components/time/exception-row';
import { listEndsWithinLimit, WIDGET_LIST_LIMIT } from '@app/domain/home/widgets';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Pages } from '@app/providers/navigation/pages';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

/** How many exceptions wait for the supervisor, with the latest one, or on the large card the latest few. */
@Component({
  selector: 'app-widget-sollant-ta-exceptions',
  imports: [CardFrame, ExceptionRow, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    @let isList = sizeVariant() === '2x2';
    @let count = slice()?.pendingCount ?? 0;
    <app-card-frame
      slice="taExceptions"
      [heading]="widgetDisplayTitle()"
      [open]="slice()?.filterData ? open : undefined"
      [count]="isList ? count : 0"
      [state]="slice()?.ready ? 'filled' : 'loading'"
    >
      @if (isList) {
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
    </app-card-frame>
  `,
})
export class TaExceptionsCard extends SollantWidgetBase {
  private readonly pages = inject(Pages);

  protected readonly slice = computed(() => this.dashboard()?.taExceptions);
  private readonly exceptions = computed(() => this.slice()?.pendingExceptions ?? []);
  protected readonly rows = computed(() => this.exceptions().slice(0, WIDGET_LIST_LIMIT));
  protected readonly endsEarly = computed(() =>
    listEndsWithinLimit(this.rows().length, this.exceptions().length),
  );

  /** Where this week has nothing pending the card lists an earlier one, and that is the week to open. */
  protected readonly open = async () => {
    const filter = this.slice()?.filterData;
    if (!filter) return;
    const selectedWeekDayStr = this.rows().at(0)?.dateStr ?? filter.selectedWeekDayStr;
    await this.pages.open('ta', {
      filterData: { ...filter, selectedWeekDayStr },
      firstInit: true,
      currentSegment: 'exceptions',
      status: 'false',
    });
  };
}
