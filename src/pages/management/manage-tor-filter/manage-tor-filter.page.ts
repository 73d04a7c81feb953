/*
 * Collects the choices for the time-off calendar in two signals: `filter` for the week, types,
 * statuses and range, and `orgs` for stores and departments. Each change updates one of them and
 * then saves both to the cache, so the choices outlast the page even if the user leaves without
 * viewing. `view` merges the two, asks the portal for the matching week and answers the calling
 * page with it.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { OrgFields } from '@app/components/management/org-fields';
import { RequestFilterField } from '@app/components/requests/request-filter-field';
import { WeekField } from '@app/components/schedule/week-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { idsOf, type OrgFilter } from '@app/domain/management/org-filter';
import type { TimeOffFilter } from '@app/domain/management/time-off';
import { chosenOrgs, timeOffDays } from '@app/domain/management/time-off-calendar';
import type { FilterValue } from '@app/domain/requests/request-query';
import { weekName } from '@app/domain/schedule/named-week';
import type { Choice } from '@app/domain/session/choice';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ManagementService } from '@app/providers/management/management.service';
import { OrgLists } from '@app/providers/management/org-lists';
import { RequestListCache } from '@app/providers/management/request-list-cache';
import { currentPage } from '@app/providers/navigation/pages';
import { Load, Portal } from '@app/providers/portal/portal';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { keepLastDrawn } from '@app/providers/ui/drawing-failures';

/** Whose time off the calendar shows, of which kind, and in which week. Each choice is remembered at once. */
@Component({
  selector: 'app-manage-tor-filter',
  imports: [
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    OrgFields,
    RequestFilterField,
    TranslatePipe,
    WeekField,
  ],
  template: `
    <ion-header>
      <app-common-header [title]="'supervisor.supRequestList.title' | translate" />
    </ion-header>
    <ion-content>
      <app-week-field
        [label]="'dashboard.dsReviewRequests.StartDate' | translate"
        [week]="week()"
        (weekChange)="chooseWeek($event)"
      />
      <app-org-fields [filter]="orgs()" (changed)="chooseOrgs($event)" />
      <app-request-filter-field
        [label]="'supervisor.supRequestList.RequestType' | translate"
        [options]="filter().requestTypeItemFilterList ?? []"
        [value]="filter().selectedRequestTypeIds ?? []"
        (confirmed)="choose({ selectedRequestTypeIds: listOf($event) })"
      />
      <app-request-filter-field
        [label]="'supervisor.supRequestList.RequestStatus' | translate"
        [options]="filter().requestStatusItemFilterList ?? []"
        [value]="filter().selectedRequestStatusIds ?? []"
        (confirmed)="choose({ selectedRequestStatusIds: listOf($event) })"
      />
      <app-request-filter-field
        [label]="'supervisor.supRequestList.ReportsRange' | translate"
        [options]="filter().reportsRangeItems ?? []"
        [value]="filter().selectedReportsRange"
        (confirmed)="choose({ selectedReportsRange: listOf($event)[0] })"
      />
    </ion-content>
    <ion-footer>
      <button class="btn primary" (click)="view()">{{ 'common.view' | translate }}</button>
    </ion-footer>
  `,
})
export class ManageTorFilterPage {
  private readonly cache = inject(RequestListCache);
  private readonly management = inject(ManagementService);
  private readonly orgLists = inject(OrgLists);
  private readonly portal = inject(Portal);
  private readonly page = currentPage('manage-tor-filter');
  private readonly weekOption = inject(AppDataService).get('DISPLAY_WEEK_OPTION');
  /**
   * Shared by the loads of organisation lists, which all write to `orgs`.
   */
  private readonly loads = new Load();

  protected readonly filter = signal(this.page.parameters.mobileTorRequestsData);
  /**
   * Has to stand below `filter`, because it reads that signal to mark the organisations chosen
   * before.
   */
  protected readonly orgs = signal(chosenOrgs(this.page.parameters.requestListData, this.filter()));
  /**
   * The first day of the filter's week as text for the week field. It follows `filter`, so
   * `chooseWeek` need not set it.
   */
  protected readonly week = computed(() =>
    formatIonDate(timeOffDays(this.filter(), this.weekOption)[0]),
  );

  constructor() {
    keepLastDrawn([this.filter, this.orgs]);
    const { selectedStoreIdList, selectedDeptIdList, deptItems } = this.orgs();
    // Departments are loaded only where a store is chosen and either the chosen departments or the
    // items to choose from are missing. Store 118 with department 2 but no items loads; without a
    // store there is nothing to load for.
    if (!selectedStoreIdList?.length || (selectedDeptIdList?.length && deptItems?.length)) return;
    void this.loadOrgs(() => this.orgLists.withDepartments(this.orgs()));
  }

  /**
   * The new lists can depend on the change, so `orgs` is set from the reply and not from the
   * change itself.
   */
  protected chooseOrgs(change: OrgFilter): Promise<void> {
    return this.loadOrgs(() => this.orgLists.changed(this.orgs(), change));
  }

  /**
   * The picked day is turned into the date that names its week under the display setting, and both
   * week fields get the same text. Marking the week as picked by hand makes `view`, and later
   * reloads of the calendar, stay in it.
   */
  protected chooseWeek(firstDay: string): void {
    const name = formatDate(weekName(parseIonDate(firstDay), this.weekOption));
    this.choose({
      selectWeekStartDateStr: name,
      scheduleWeekStr: name,
      isWeekManuallySelected: true,
    });
  }

  /**
   * Only the given fields are replaced. The signal must be updated before `remember`, which reads
   * it.
   */
  protected choose(change: TimeOffFilter): void {
    this.filter.update((filter) => ({ ...filter, ...change }));
    this.remember();
  }

  /**
   * Makes a list of a single value or a list: 5 gives [5], and [5, 6] stays [5, 6]. The range
   * field takes the first item, which is undefined for an empty list.
   */
  protected listOf(value: FilterValue): Choice['value'][] {
    return [value].flat();
  }

  protected async view(): Promise<void> {
    // The two week fields are split off so that `choices` cannot overwrite the week of the reply
    // further down. With 03/08 chosen and a reply for 03/15, the answer says 03/15.
    const { selectWeekStartDateStr, scheduleWeekStr, ...choices } = this.chosen();
    // `selectedAssociateId` is sent as null, so the request names no single employee. The portal
    // may move on only if the week was not picked by hand. After a failure the page stays open
    // with its choices.
    const { ok, reply } = await this.portal.call(() =>
      this.management.refreshManageTORCalendar({
        ...choices,
        selectWeekStartDateStr,
        scheduleWeekStr,
        selectedAssociateId: null,
        autoMoveToNextPendingWeek: !choices.isWeekManuallySelected,
        credential: requestCredential(),
      }),
    );
    // The week is the reply's own: the portal may have moved on to another one.
    if (ok) await this.page.answer({ ...reply, ...choices });
  }

  private async loadOrgs(request: () => Promise<OrgFilter>): Promise<void> {
    const { ok, reply } = await this.portal.call(request, { load: this.loads });
    if (!ok) return;
    // Set before `remember`, which takes the ids to save from this signal. After a failed load
    // neither the lists nor the cache change.
    this.orgs.set(reply);
    this.remember();
  }

  /**
   * The lists and the filter are saved together, so the ids in the filter match the lists they
   * were chosen from.
   */
  private remember(): void {
    this.cache.save(this.orgs(), this.chosen());
  }

  /**
   * The ids from `orgs` come after the spread and so win over older ones in `filter`, which
   * `chooseOrgs` does not update.
   */
  private chosen(): TimeOffFilter {
    const orgs = this.orgs();
    return {
      ...this.filter(),
      selectedStoreIdList: idsOf(orgs.selectedStoreIdList),
      selectedDeptIdList: idsOf(orgs.selectedDeptIdList),
      selectedSubDeptIdList: idsOf(orgs.selectedSubDeptIdList),
    };
  }
}
