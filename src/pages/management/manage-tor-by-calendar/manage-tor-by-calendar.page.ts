/*
 * Holds one week of time-off requests in the `week` signal; the days, marks, counts and chosen
 * employee are all computed from it. A new week comes either from the portal through `load` or as
 * the answer of the filter page, and both ways end in `show`, which sets the signal and saves the
 * week's filter in the shared cache. Coming back to the page triggers `refresh`, except after the
 * filter page, whose answer is already a loaded week. The request lists and the sheet of other
 * pending requests are fetched separately and leave `week` as it is.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { informationCircleOutline, peopleOutline } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { getWeekStart } from '@app/common/dates/calendar';
import { formatDate } from '@app/common/dates/display';
import { text } from '@app/common/text';
import { FilterButton } from '@app/components/controls/filter-button';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { PageHeader } from '@app/components/controls/page-bars';
import { TimeOffEntry } from '@app/components/management/time-off-entry';
import {
  approvedCounts,
  pendingCounts,
  TimeOffStrip,
} from '@app/components/management/time-off-strip';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { OrgFilter } from '@app/domain/management/org-filter';
import type { TimeOffRequest, TimeOffWeek } from '@app/domain/management/time-off';
import {
  countsOf,
  filterOf,
  hasPending,
  hidesRequests,
  narrowedAs,
  otherPending,
  timeOffDays,
} from '@app/domain/management/time-off-calendar';
import type { RequestAction } from '@app/domain/requests/request-actions';
import { RequestStatusId } from '@app/domain/requests/request-list';
import type { Choice } from '@app/domain/session/choice';
import { MonthDayPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ManagementPages } from '@app/providers/management/management-pages';
import { ManagementService } from '@app/providers/management/management.service';
import { RequestListCache } from '@app/providers/management/request-list-cache';
import { MasterScheduleService } from '@app/providers/master-schedule/master-schedule.service';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Load, Portal } from '@app/providers/portal/portal';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { keepLastDrawn } from '@app/providers/ui/drawing-failures';
import { Sheets } from '@app/providers/ui/sheets';
import { ManageTorDetailSheet } from './manage-tor-detail.sheet';
import { ManageTorPendingsSheet } from './manage-tor-pendings.sheet';
import { TimeOffWeeks } from './time-off-weeks';

/** Who wants time off in a week, who has it, and what is still to be decided. */
@Component({
  selector: 'app-manage-tor-by-calendar',
  imports: [
    ChoiceField,
    CommonHeader,
    FilterButton,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    MonthDayPipe,
    TimeOffEntry,
    TimeOffStrip,
    TranslatePipe,
  ],
  templateUrl: './manage-tor-by-calendar.page.html',
})
export class ManageTorByCalendarPage {
  private readonly cache = inject(RequestListCache);
  private readonly management = inject(ManagementService);
  private readonly managementPages = inject(ManagementPages);
  private readonly masterSchedule = inject(MasterScheduleService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly sheets = inject(Sheets);
  private readonly weeks = inject(TimeOffWeeks);
  /**
   * Read once when the page is created. The shown week and the sheet of other pending requests
   * both use it, so their days are laid out by the same setting.
   */
  private readonly weekOption = inject(AppDataService).get('DISPLAY_WEEK_OPTION');
  /**
   * Shared by the calls in `load`, and cancelled in `openFilter` so that a reply still on its way
   * does not replace the filtered week.
   */
  private readonly loads = new Load();
  private readonly content = viewChild.required(IonContent);
  private readonly returns = onReturn(() => this.refresh());

  /** Opens with the portal's unfiltered lists; the filter of the last visit applies from the next request on. */
  protected readonly week = signal(
    narrowedAs(
      currentPage('manage-tor-by-calendar').parameters.mobileTorRequestsData,
      this.cache.getFilterSelections(),
    ),
  );
  protected readonly days = computed(() => timeOffDays(this.week(), this.weekOption));
  protected readonly marked = computed(() => countsOf(this.week().weeklyRequestDays));
  /**
   * Each entry joins a count with the action that opens its list, pending first and approved
   * second. The whole array is rebuilt whenever the week changes.
   */
  protected readonly counts = computed(() => [
    { ...pendingCounts(this.week()), open: () => this.openList(RequestStatusId.Pending) },
    { ...approvedCounts(this.week()), open: () => this.openList(RequestStatusId.Approved) },
  ]);
  /**
   * The week is compared with the cached organisation lists, the same ones that `findOrgs` saves
   * for the filter page.
   */
  protected readonly isNarrowed = computed(() =>
    hidesRequests(this.week(), this.cache.takeRequestListData()),
  );
  /**
   * Only the first id counts: [7, 9] gives 7, and a missing or empty list gives undefined.
   * `chooseEmployee` therefore writes a list of one.
   */
  protected readonly employee = computed(() => this.week().selectedAssociateIds?.at(0));

  constructor() {
    keepLastDrawn([this.week]);
    addIcons({ informationCircleOutline, peopleOutline });
    // The initializer of `week` has run by now, so the filter of the last visit was read before
    // this save. Saving any earlier would lose it.
    this.cache.save(null, filterOf(this.week()));
  }

  /**
   * The id goes into both the single field and the list, so 7 becomes `selectedAssociateId` 7 and
   * `selectedAssociateIds` [7]. The change is made on a copy, so after a failed call the previous
   * employee is still shown. `refreshed` is used because a choice of employee must not move the
   * calendar to another week.
   */
  protected async chooseEmployee(id: Choice['value'] | undefined): Promise<void> {
    if (id === undefined) return;
    const chosen = { ...this.week(), selectedAssociateId: id, selectedAssociateIds: [id] };
    await this.load(() => this.weeks.refreshed(chosen));
  }

  /**
   * The request is named by two slots, its id in `paramLong1` and its type in `paramLong2`;
   * swapping them would name a different request. A refusal reloads the week, because the list on
   * screen may no longer match the portal.
   */
  protected decide({ requestId, requestTypeId }: TimeOffRequest, action: RequestAction) {
    return this.managementPages.decide(
      { paramLong1: requestId, paramLong2: requestTypeId },
      action,
      { refused: () => this.refresh() },
    );
  }

  protected showDetails(request: TimeOffRequest): Promise<unknown> {
    return this.sheets.open(ManageTorDetailSheet, { request });
  }

  protected async showOtherPending(): Promise<void> {
    const { ok, reply } = await this.portal.call(() => this.findByDay(RequestStatusId.Pending));
    if (!ok) return;
    // The week's own list is passed along so that the sheet can show what is pending besides it.
    const requests = otherPending(reply, this.week().selectedEmployeeweeklyDataList);
    // Taken from the reply and not from `week`, because the sheet pairs days and lists by position
    // and both must describe the same week.
    const days = timeOffDays(reply, this.weekOption);
    await this.sheets.open(ManageTorPendingsSheet, { days, requests });
  }

  /**
   * The remembered selections come first, and the filter of the shown week is used only if there
   * are none. The organisation lists must be there before the page opens, so a failed load leaves
   * the user on the calendar.
   */
  protected async openFilter(): Promise<void> {
    const mobileTorRequestsData = this.cache.getFilterSelections() ?? filterOf(this.week());
    const { ok, reply } = await this.pages.loadFor('manage-tor-filter', () => this.findOrgs());
    if (!ok) return;
    const filtered = await this.returns.withoutReload(
      this.pages.open('manage-tor-filter', { requestListData: reply, mobileTorRequestsData }),
    );
    // Nothing comes back when the filter page is left without an answer; the week then stays as it
    // was.
    if (!filtered) return;
    this.loads.cancel();
    this.show(filtered);
  }

  /**
   * `reqTypeId` is null because the list covers requests of every type, so the general word for
   * requests stands in as its name. The same status goes into the query and into `itemData`.
   */
  private openList(requestStatusId: number): Promise<unknown> {
    const reqTypeName = text('schedule.schedule.Requests');
    return this.pages.loadAndOpen(
      'tor-request-list',
      () => this.findByDay(requestStatusId),
      (torWeeklyDetailData) => ({
        torWeeklyDetailData,
        itemData: { reqTypeId: null, requestStatusId, reqTypeName },
      }),
    );
  }

  /**
   * The whole shown week is sent, so its filter applies to the list too. The type is set to null
   * last, which overrides a type the week may carry.
   */
  private findByDay(selectedWeeklyRequestStatusId: number): Promise<TimeOffWeek> {
    return this.management.findTorDetailListForPendingOrApproved({
      ...this.week(),
      selectedWeeklyRequestTypeId: null,
      selectedWeeklyRequestStatusId,
      credential: requestCredential(),
    });
  }

  /**
   * The cached lists are used if there are any, so the portal is asked only when the cache has
   * none. The reply is saved at once for the next opening and for `isNarrowed`.
   */
  private async findOrgs(): Promise<OrgFilter> {
    const known = this.cache.takeRequestListData();
    if (known) return known;
    const slots = { paramLong1: null, paramString1: formatDate(getWeekStart()) };
    const orgs = await this.masterSchedule.enterVirtualScheduleList(requestCredential(slots));
    this.cache.save(orgs, null);
    return orgs;
  }

  /** Once nothing is pending in a week, the next week with pending requests is shown; a week that had none stays. */
  private refresh(): Promise<void> {
    // Read once, so that the check for pending requests and the request itself concern the same
    // week.
    const week = this.week();
    return this.load(() =>
      hasPending(week) ? this.weeks.nextPending(week) : this.weeks.refreshed(week),
    );
  }

  /**
   * A failed call changes nothing: the old week stays on screen and in the cache.
   */
  private async load(request: () => Promise<TimeOffWeek>): Promise<void> {
    const { ok, reply } = await this.portal.call(request, { load: this.loads });
    if (ok) this.show(reply);
  }

  private show(week: TimeOffWeek): void {
    // A function, because it has to be evaluated before and after the signal changes. Going from
    // "03/08/2026 7" to "03/15/2026 7" scrolls to the top, while the same text twice keeps the
    // position.
    const subject = () => `${this.week().selectWeekStartDateStr} ${this.employee()}`;
    const before = subject();
    this.week.set(week);
    this.cache.save(null, filterOf(week));
    // The same requests can load again while the user reads them.
    if (subject() !== before) void this.content().scrollToTop();
  }
}
