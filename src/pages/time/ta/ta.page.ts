/*
 * Brings the tabs, the filter, the days and the exceptions of a supervisor's week together around
 * one `WeekReview`, which this page provides and its child components share. The first load starts
 * in the constructor, and returning to the page loads again, except from the filter page, whose
 * answer is applied instead. Pages opened from here receive the filter and the week as a pair, so
 * that the two match.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { add, optionsOutline } from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { getItemsByIds } from '@app/common/records';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { TimesheetInformationView } from '@app/components/time/timesheet-information';
import type { TaException } from '@app/domain/time/exceptions';
import { dollars, shortNumber, showsJobCodes } from '@app/domain/time/hours-and-pay';
import { hasEmployee, type TimesheetTab } from '@app/domain/time/timesheet-filter';
import type { EmployeeDay, EmployeeWeek } from '@app/domain/time/weekly-timesheet';
import { HoursAbbreviatePipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { Pages } from '@app/providers/navigation/pages';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { TaService } from '@app/providers/time/ta.service';
import { FilterFields } from '../filter-fields';
import { TimesheetAdditions } from '../timesheet-additions';
import { DayRow } from './day-row';
import { ExceptionList } from './exception-list';
import { WeekReview } from './week-review';

/**
 * The order here is the order on the screen. The second entry is a text key, translated only when
 * the tabs are computed.
 */
const TABS: [TimesheetTab, string][] = [
  ['exceptions', 'supervisor.ta.weeklyTimesheet.Exceptions'],
  ['timesheet', 'supervisor.ta.weeklyTimesheet.Timesheet'],
  ['information', 'supervisor.ta.weeklyTimesheet.Information'],
];

/** A supervisor's week: everybody's exceptions, and one employee's timesheet and figures. */
@Component({
  selector: 'app-ta',
  imports: [
    ChoiceBar,
    CommonFooter,
    CommonHeader,
    DayRow,
    ExceptionList,
    FilterFields,
    HoursAbbreviatePipe,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListState,
    TimesheetInformationView,
    TranslatePipe,
  ],
  providers: [WeekReview],
  templateUrl: './ta.page.html',
  styles: `
    .totals {
      display: flex;
      gap: 12px;
      align-items: center;
    }
    .totals > .fact {
      flex: 1;
      align-items: center;
      margin: 0;
    }
    /* A long name of a tab breaks before the row of tabs does. */
    ion-toolbar ::ng-deep label {
      min-width: min-content;
    }
  `,
})
export class TaPage {
  private readonly additions = inject(TimesheetAdditions);
  private readonly pages = inject(Pages);
  private readonly ta = inject(TaService);
  /**
   * Read once when the page is created, so a later change of the setting shows only on a new page.
   */
  private readonly offersExceptions = inject(AppDataService).getBoolean('SHOW_TA_EXCEPTIONS');
  protected readonly review = inject(WeekReview);
  private readonly returns = onReturn(() => this.review.reload());

  protected readonly showsMoney = appState.SHOW_DOLLARS;
  /** The employee's store: the user can belong to a district. */
  protected readonly homeOrg = computed(() => {
    // The name is looked up among the filter's stores, so it is undefined as long as the selected
    // store isn't one of them.
    const { storeItems, selectedStoreId } = this.review.filter();
    return getItemsByIds(storeItems, selectedStoreId).at(0)?.label;
  });
  protected readonly showsJobCodes = computed(() => showsJobCodes(this.review.week() ?? {}));
  /**
   * Without the setting the exceptions tab is left out altogether, whereas the information tab
   * stays visible and is merely disabled until an employee is selected. Reading the filter here
   * makes the tab follow each change of employee.
   */
  protected readonly tabs = computed(() =>
    TABS.filter(([value]) => value !== 'exceptions' || this.offersExceptions).map(
      ([value, key]) => ({
        value,
        label: text(key),
        disabled: value === 'information' && !hasEmployee(this.review.filter()),
      }),
    ),
  );
  /**
   * These functions are fields because the template can't reach imports.
   */
  protected readonly dollars = dollars;
  protected readonly shortNumber = shortNumber;

  constructor() {
    addIcons({ add, optionsOutline });
    void this.review.reload();
  }

  protected async openFilter(): Promise<void> {
    const { filter, status, tab } = this.review;
    // Coming back would normally reload the week with the old filter, just before `choose()` loads
    // it with the new one. Wrapping the call prevents that double load.
    const chosen = await this.returns.withoutReload(
      this.pages.open('ta-filter', {
        filterData: filter(),
        status: status(),
        currentSegment: tab(),
      }),
    );
    // Leaving the filter page without a choice gives no answer, and the displayed week stays as it
    // is.
    if (chosen) await this.review.choose(chosen);
  }

  protected async openException(exception: TaException): Promise<void> {
    // The order matters: `openDay()` takes the filter and the week from the review, which must
    // belong to the exception's employee by then. If that week can't be loaded, the day isn't
    // opened.
    if (await this.review.turnTo(exception)) await this.openDay(exception);
  }

  protected async openDay(day: EmployeeDay): Promise<void> {
    // Taken before the request, so the day opens with the week in which it was tapped, even if the
    // review changes while the day is loading.
    const week = this.employeeWeek();
    await this.pages.loadAndOpen(
      'daily-timesheet',
      () => this.ta.findDailyTimeSheetDetail({ ...day, credential: requestCredential() }),
      (dailyData) => ({ ...week, dailyData }),
    );
  }

  protected add(): Promise<void> {
    return this.additions.offer(this.employeeWeek());
  }

  /**
   * Without a loaded week `weeklyData` is an empty object, so the receiving pages don't have to
   * deal with undefined.
   */
  private employeeWeek(): EmployeeWeek {
    return { filterData: this.review.filter(), weeklyData: this.review.week() ?? {} };
  }
}
