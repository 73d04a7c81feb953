/*
 * Holds the state of the weekly page in signals and loads it in a fixed order: first a filter with
 * its lists, then the week for that filter, then the data of the open tab. Filter and week are
 * stored together once the week's request has ended, and the tab's requests read the stored
 * filter, so they have to come last. The week and the tabs have separate loads, which lets a tab
 * load without touching the week. Nothing is loaded until `reload()` or another method is called.
 */
import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { isSameValue } from '@app/common/records';
import { serverLevel } from '@app/common/server-level';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { MIN_LEVEL_FOR_EXCEPTIONS, type TaException } from '@app/domain/time/exceptions';
import type { TimesheetInformation } from '@app/domain/time/hours-and-pay';
import {
  chosenDepartments,
  type FilterChoice,
  filterProblem,
  hasEmployee,
  NO_EMPLOYEES,
  type TaFilterData,
  type TimesheetTab,
  withEmployee,
} from '@app/domain/time/timesheet-filter';
import type { WeekDay, WeeklyTimesheet } from '@app/domain/time/weekly-timesheet';
import { currentPage } from '@app/providers/navigation/pages';
import { TaService } from '@app/providers/time/ta.service';
import { keepEachLastDrawn } from '@app/providers/ui/drawing-failures';
import { UiTool } from '@app/providers/ui/ui-tool';
import { FilterLists, withWeek } from '../filter-lists';

/**
 * The data of the weekly page. The filter changes only together with the week, so it always matches the displayed data.
 */
@Injectable()
export class WeekReview {
  private readonly lists = inject(FilterLists);
  private readonly ta = inject(TaService);
  private readonly uiTool = inject(UiTool);
  private readonly opening = currentPage('ta').parameters;
  /**
   * Stays false if completing the filter fails, so the next `reload()` tries again. `hold()` sets
   * it even when only the week failed, because the lists are there by then.
   */
  private isFilterComplete = !this.opening.firstInit;

  readonly filter = signal(withWeek(this.opening.filterData));
  readonly tab = signal(this.opening.currentSegment ?? 'timesheet');
  readonly status = signal(this.opening.status ?? '');
  /**
   * Undefined before the first load and also when no employee is selected.
   */
  readonly week = signal<WeeklyTimesheet | undefined>(undefined);
  readonly information = signal<TimesheetInformation | undefined>(undefined);
  readonly exceptions = signal<TaException[]>([]);
  readonly days = computed(() => this.week()?.weekDayList ?? []);
  /** The selected day, whose exceptions are listed. Reset if the week does not have that day. */
  readonly dayId = linkedSignal<WeekDay[], number | null>({
    source: this.days,
    // Looks the former choice up in the new days: day 1 survives a reload of its week, but becomes
    // null in a week that has only day 8.
    computation: (days, previous) =>
      days.find(({ dayId }) => dayId === previous?.value)?.dayId ?? null,
  });
  readonly weekLoad = new ListLoad();
  /** The loading state of the tabs "information" and "exceptions". */
  readonly tabLoad = new ListLoad();

  constructor() {
    // Each group names the signals that are filled by the load beside it.
    keepEachLastDrawn(
      { shown: () => [this.filter, this.week], load: this.weekLoad },
      { shown: () => [this.information, this.exceptions], load: this.tabLoad },
    );
  }

  reload(): Promise<void> {
    const filter = this.filter();
    // A complete filter is passed on as the same object. `show()` and `hold()` recognize a reload
    // by that identity, and a copy would make them clear the exceptions and the information.
    return this.show(async () => (this.isFilterComplete ? filter : this.lists.completed(filter)));
  }

  change(change: TaFilterData): Promise<void> {
    return this.show(() => this.lists.changed(this.filter(), change));
  }

  /**
   * The filter comes with its lists already loaded, so only its week is requested. A choice
   * without a status resets the former one.
   */
  choose({ filterData, status = '' }: FilterChoice): Promise<void> {
    this.status.set(status);
    return this.show(async () => filterData);
  }

  async showTab(tab: TimesheetTab): Promise<void> {
    this.tab.set(tab);
    if (tab === 'exceptions') {
      // The exceptions overtake information that is still loading, so that has to be asked for again.
      if (this.tabLoad.state() === 'loading') this.information.set(undefined);
      // Exceptions are requested each time their tab is opened, while the other two tabs load only
      // what they lack.
      return this.loadTab();
    }
    // The tab is already switched here, so without an employee it is displayed together with the
    // message.
    if (!hasEmployee(this.filter())) return this.uiTool.toast(NO_EMPLOYEES);
    if (tab === 'information' && !this.information()) return this.loadTab();
    if (tab === 'timesheet' && !this.week()?.dailyList?.length) return this.reload();
  }

  /** Loads the week of an exception's employee, unless it is displayed already. False if that fails. */
  async turnTo({ associateId, associateName }: TaException): Promise<boolean> {
    // The week is checked too, since an employee can be selected while the week is still missing.
    if (this.week() && isSameValue(associateId, this.filter().selectedAssociateId)) return true;
    // The name is passed along with the id because the employee may not be in the current list.
    const filter = withEmployee(this.filter(), { value: associateId, label: associateName });
    const { ok, reply } = await this.weekLoad.call(() => this.findWeek(filter), { overlay: true });
    // Stores the week directly instead of going through `show()`, which would clear the exceptions
    // from which the user came.
    if (ok) this.hold(filter, reply);
    return ok;
  }

  /**
   * The timesheet tab has no request here, as its data is the week itself. After a failure the
   * former values stay.
   */
  async loadTab(): Promise<void> {
    if (this.tab() === 'exceptions') {
      const { ok, reply } = await this.tabLoad.call(() => this.findExceptions());
      if (ok) this.exceptions.set(reply);
    } else if (this.tab() === 'information') {
      const { ok, reply } = await this.tabLoad.call(() => this.findInformation());
      if (ok) this.information.set(reply);
    }
  }

  private async show(findFilter: () => Promise<TaFilterData>): Promise<void> {
    const before = this.filter();
    const isEmpty = !this.week();
    // Assigned inside the callback, so it shows how far the load came: undefined means that the
    // filter itself failed, a value without `ok` that only the week did. The cast keeps the
    // compiler from narrowing the variable to undefined.
    let filter = undefined as TaFilterData | undefined;
    const { ok, reply, error } = await this.weekLoad.call(
      async () => this.findWeek((filter = await findFilter())),
      { overlay: true },
    );
    // If no week is displayed yet, the filter's lists are used even after a failure, so that the user can select
    // another employee.
    if (!filter || !(ok || (isEmpty && error))) return;
    // Exceptions of another filter must not remain under the new one. A reload has the same object
    // and keeps them until the reply arrives.
    if (filter !== before) this.exceptions.set([]);
    this.hold(filter, reply);
    // A missing week may be due to an incomplete selection, so the user is told what is lacking.
    // With a week, or without any stores, there is no message.
    const problem = !reply && filter.storeItems?.length && filterProblem(filter, this.tab());
    if (problem) this.uiTool.toast(problem);
    await this.loadTab();
  }

  private hold(filter: TaFilterData, week: WeeklyTimesheet | undefined): void {
    // Has to be compared before `filter` is set, because the copy stored below is a new object and
    // would never be equal.
    const isSameFilter = filter === this.filter();
    this.isFilterComplete = true;
    // A tab request still running was made for the former filter, so its reply must not arrive
    // under the new one.
    this.tabLoad.cancel();
    // The calendar id is taken from the week, 7 in the tests, and becomes undefined without one,
    // so that no id of a former week is left.
    this.filter.set({ ...filter, weekCalendarId: week?.calendarId });
    this.week.set(week);
    // While the same figures load again, the user goes on reading the old ones.
    if (!isSameFilter || this.tab() !== 'information') this.information.set(undefined);
  }

  private async findWeek(filter: TaFilterData): Promise<WeeklyTimesheet | undefined> {
    // Returning undefined counts as success, so `show()` goes on to store the filter with an empty
    // week.
    if (!hasEmployee(filter)) return undefined;
    return this.ta.findWeeklyTimeSheet({ ...filter, credential: requestCredential() });
  }

  private async findExceptions(): Promise<TaException[]> {
    if (serverLevel() < MIN_LEVEL_FOR_EXCEPTIONS || !chosenDepartments(this.filter()).length)
      return [];
    const reply = await this.ta.findTaExceptions({
      ...this.filter(),
      credential: requestCredential(),
    });
    return reply.taExceptions ?? [];
  }

  private async findInformation(): Promise<TimesheetInformation | undefined> {
    const filter = this.filter();
    if (!hasEmployee(filter)) return undefined;
    // The employee check above comes first because `Number(null)` would turn a missing id into 0.
    return this.ta.findWeeklyTimeSheetInformation({
      ...filter,
      credential: requestCredential(),
      selectedAssociateId: Number(filter.selectedAssociateId),
      selectedWeekDayStr: filter.selectedWeekDayStr ?? '',
    });
  }
}
