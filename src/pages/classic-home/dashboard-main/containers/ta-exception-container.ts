/*
 * Loads the weeks with pending exceptions as an extra data set of the home and shows a row for
 * each, which opens that week's time sheets. A stored setting decides whether the card appears,
 * and the server level decides whether its weeks are loaded. Both the loading and the opening
 * start by fetching a filter, which the next step needs.
 */
import { Component, computed, inject } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { serverLevel } from '@app/common/server-level';
import { text } from '@app/common/text';
import { completeFilter, MIN_LEVEL_FOR_EXCEPTIONS } from '@app/domain/time/exceptions';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Pages } from '@app/providers/navigation/pages';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { TaService } from '@app/providers/time/ta.service';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { FigureRows } from '@app/widgets/shared/figure-rows';
import { HomeContainer } from '../home-container';

/**
 * Passed to the page on opening, next to the filter.
 */
const PENDING = { firstInit: true, currentSegment: 'exceptions', status: 'false' } as const;

/** How many exceptions of each week wait for the supervisor. */
@Component({
  selector: 'app-ta-exception-container',
  imports: [CardFrame, FigureRows, TranslatePipe],
  providers: [DateWeekWithoutYearPipe],
  template: `
    @if (isOffered) {
      <app-card-frame
        [heading]="'dashboard.dashboardNewMain.TaExceptions' | translate"
        [open]="opening()"
        [state]="weeks?.state() ?? 'filled'"
        [reason]="weeks?.reason() ?? ''"
        (retry)="weeks?.refresh()"
      >
        <app-figure-rows [figures]="figures()" />
      </app-card-frame>
    }
  `,
})
export class TaExceptionContainer extends HomeContainer {
  private readonly appData = inject(AppDataService);
  private readonly pages = inject(Pages);
  private readonly ta = inject(TaService);
  private readonly writeDay = inject(DateWeekWithoutYearPipe);

  /**
   * Read once, when the container is created; a later change of the setting does not reach a
   * container that is already shown.
   */
  protected readonly isOffered = this.appData.getBoolean('SHOW_TA_EXCEPTIONS');
  /**
   * Undefined if the card is not offered or the server is below the minimum level. With an older
   * server the card still appears as 'filled', without rows, and its heading still opens the page.
   */
  protected readonly weeks =
    this.isOffered && serverLevel() >= MIN_LEVEL_FOR_EXCEPTIONS
      ? this.home.addData(() => this.findWeeks())
      : undefined;
  /**
   * A missing count is shown as 0, and 0 gets no colour; a week with 3 pending exceptions is
   * orange.
   */
  protected readonly figures = computed(() =>
    (this.weeks?.data() ?? []).map(({ selectedWeekDayStr, taExceptionsPending }) => ({
      figure: taExceptionsPending ?? 0,
      name: text('common.pending', { count: taExceptionsPending }),
      note: this.writeDay.transform(selectedWeekDayStr) ?? '',
      color: taExceptionsPending ? 'var(--orange)' : undefined,
      open: this.opening(selectedWeekDayStr),
    })),
  );

  /** Opens the exceptions of the week with this day, or else of the week that the portal proposes. */
  protected opening(day?: string | null): () => unknown {
    // The filter is fetched at the time of opening. A given day replaces only its
    // `selectedWeekDayStr`, in a copy.
    return this.home.whenLoaded(() =>
      this.pages.loadAndOpen(
        'ta',
        () => this.ta.enterSuperTimeSheets(requestCredential()),
        (filterData) => ({
          filterData: day ? { ...filterData, selectedWeekDayStr: day } : filterData,
          ...PENDING,
        }),
      ),
    );
  }

  private async findWeeks() {
    // The two requests cannot run side by side: the second is built from the reply to the first.
    // If either fails, the whole load fails.
    const filter = await this.ta.enterSuperTimeSheets(requestCredential());
    const reply = await this.ta.findTaExceptionsForDashboard(
      completeFilter(filter, requestCredential()),
    );
    return reply.taExceptionsByWeek ?? [];
  }
}
