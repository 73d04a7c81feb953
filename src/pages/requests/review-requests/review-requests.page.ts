/*
 * Lists the user's requests, split into submitted and received where the server supports it. One
 * data signal holds both the query and its reply, and the period, types, items, tabs and visible
 * list are computed from it. Each change of period or type makes a new query from that signal and
 * passes it to show(), which stores the reply on success. The filter page runs its own query, so
 * its answer is stored directly. Returning from another page loads the list again.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { add } from 'ionicons/icons';
import { isSameValue } from '@app/common/records';
import { serverLevel } from '@app/common/server-level';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { FilterButton } from '@app/components/controls/filter-button';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { RequestFilterField } from '@app/components/requests/request-filter-field';
import { RequestRow } from '@app/components/requests/request-row';
import { TimeOffSheet } from '@app/components/requests/time-off.sheet';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { isOn } from '@app/domain/requests/form-rules';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import {
  itemsOfTab,
  listedItems,
  type RequestListData,
  RequestTypeCode,
} from '@app/domain/requests/request-list';
import {
  type FilterValue,
  filterValue,
  firstQuery,
  isNarrowed,
  periodOf,
  withFilter,
  withPeriod,
  withSortedTypes,
} from '@app/domain/requests/request-query';
import type { RequestTab } from '@app/domain/schedule/ess-home';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import type { CallOptions } from '@app/providers/portal/portal';
import { requestListQuery } from '@app/providers/requests/request-list-query';
import { RequestOpener } from '@app/providers/requests/request-opener';
import { RequestPages } from '@app/providers/requests/request-pages';
import { Sheets } from '@app/providers/ui/sheets';

/** From this capability level the list tells submitted and received requests apart. */
const MIN_LEVEL_FOR_TABS = 23;
/**
 * The constant types keep the values as exact tab names instead of plain strings, so they can be
 * passed on as tabs.
 */
const TABS = [
  { value: 'submitted', title: 'additionalTranslation.MySubmittedRequests' },
  { value: 'received', title: 'additionalTranslation.Received' },
] as const;

/** The requests that the user has sent and those that colleagues have sent to the user. */
@Component({
  selector: 'app-review-requests',
  imports: [
    ChoiceBar,
    CommonFooter,
    CommonHeader,
    CustomField,
    DatePickerBox,
    FilterButton,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListEnd,
    ListState,
    RequestFilterField,
    RequestRow,
    TranslatePipe,
  ],
  templateUrl: './review-requests.page.html',
})
export class ReviewRequestsPage {
  private readonly pages = inject(Pages);
  private readonly sheets = inject(Sheets);
  private readonly query = requestListQuery();
  private readonly parameters = currentPage('review-requests').parameters;
  protected readonly opener = inject(RequestOpener);
  protected readonly requestPages = inject(RequestPages);

  /** Begins without the opener's entries: they do not match the period and status of the first query. */
  protected readonly data = signal<RequestListData>({
    ...firstQuery(this.parameters.dsRequestData),
    mSpecificPageDataList: [],
  });
  protected readonly load = new ListLoad(() => [this.data]);
  /**
   * Level 23 already has tabs; at level 22 the list shows the items of both kinds together.
   */
  protected readonly hasTabs = serverLevel() >= MIN_LEVEL_FOR_TABS;
  /**
   * An empty tab name falls back to the submitted requests as well, not just a missing one.
   */
  protected readonly tab = signal<RequestTab>(this.parameters.tabName || 'submitted');
  protected readonly period = computed(() => periodOf(this.data()));
  protected readonly types = computed(() => filterValue(this.data(), 'requestTypeId'));
  protected readonly isNarrowed = computed(() => isNarrowed(this.data()));
  protected readonly items = computed(() => listedItems(this.data()));
  /**
   * The figures are counted from the full item list, so each tab shows its own number whichever
   * one is open.
   */
  protected readonly tabs = computed(() =>
    TABS.map(({ value, title }) => ({
      value,
      label: text(title),
      figure: itemsOfTab(this.items(), value).length,
    })),
  );
  protected readonly list = longList(
    () => (this.hasTabs ? itemsOfTab(this.items(), this.tab()) : this.items()),
    this.tab,
  );

  /** Time off that can still be changed is first shown at a glance; Edit leads on to its form. */
  protected readonly preview = async (requestData: ScheduleRequestData): Promise<boolean> => {
    // The result says whether to go on to the form. A request that is not time off, or can no
    // longer be edited, gives true at once without a sheet.
    const isOffered = isSameValue(requestData.requestTypeId, RequestTypeCode.TimeOff);
    if (!isOffered || !isOn(requestData.canEdit)) return true;
    // Turns the sheet's answer into a plain yes or no; closing it without an answer must not lead
    // on to the form.
    return !!(await this.sheets.open(TimeOffSheet, { requestData }));
  };

  /**
   * Kept in a field because openFilter() needs it to hold back the reload for one visit.
   */
  private readonly returns = onReturn(() => this.reload());

  constructor() {
    addIcons({ add });
    // A constructor cannot wait, so the first load runs on while the page is already being built.
    void this.reload();
  }

  /**
   * Repeats the query held in the data, so the chosen period and types survive. It asks for no
   * overlay, unlike the loads that follow a choice by the user.
   */
  protected reload(): Promise<void> {
    return this.show(this.data(), { overlay: false });
  }

  /** After the period is cleared, only its first day stays. */
  protected choosePeriod(period: string[]): Promise<void> {
    // The old period is read before the new query is made. Clearing a period from Monday to Friday
    // thus leaves a query that starts on Monday and has no last day.
    const days = period.length ? period : [this.period()[0], ''];
    return this.show(withPeriod(this.data(), days), { overlay: true });
  }

  protected chooseTypes(types: FilterValue): Promise<void> {
    return this.show(withFilter(this.data(), 'requestTypeId', types), { overlay: true });
  }

  protected async openFilter(): Promise<void> {
    // Coming back from the filter would otherwise set off the usual reload, and its reply could
    // overwrite the filtered list.
    const filtered = await this.returns.withoutReload(
      this.pages.open('review-requests-filter', { dsRequestData: this.data() }),
    );
    // Without an answer there is no new list, so the reload that was held back is made up for
    // here.
    if (!filtered) return this.reload();
    // This list did not come through load.call(), so the loading state has to be settled by hand.
    this.load.setLoaded();
    // The types are sorted just as in show(), which keeps both ways of filling the list alike.
    this.data.set(withSortedTypes(filtered));
  }

  private async show(query: RequestListData, options: CallOptions): Promise<void> {
    // Without this value no query can run, yet the load still has to end, or the list would go on
    // waiting.
    if (query.viewByDate == null) return this.load.setLoaded();
    const { ok, reply } = await this.load.call(
      async () => withSortedTypes(await this.query(query)),
      options,
    );
    // The new query was not stored beforehand, so after a failure the old list stays together with
    // the period and types that belong to it.
    if (ok) this.data.set(reply);
  }
}
