/*
 * Builds a supervisor's start page from the request list data that it was opened with, and keeps
 * that data up to date. What it shows of the requests is derived from the one `data` signal:
 * whether there are any, the kinds to filter by, and the items of the chosen kinds. `refresh`
 * replaces that signal's value at the start and on each return to the page, but only if the user
 * may see requests. The links are worked out once, when the page is created, from permissions and
 * a setting.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { calendarOutline, clipboardOutline, peopleOutline, personAddOutline } from 'ionicons/icons';
import { hasPermission } from '@app/common/app-state';
import { addDayToDate } from '@app/common/dates/calendar';
import { formatIonDate } from '@app/common/dates/control-texts';
import { toggled } from '@app/common/records';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageHeader } from '@app/components/controls/page-bars';
import { SupervisedRow } from '@app/components/management/supervised-row';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { hubKinds } from '@app/domain/management/hub-kinds';
import { openedList, windowOf, withWindow } from '@app/domain/management/list-window';
import { RequestTypeCode } from '@app/domain/requests/request-list';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ManagementPages } from '@app/providers/management/management-pages';
import { RequestLists } from '@app/providers/management/request-lists';
import { Modules } from '@app/providers/navigation/modules.service';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage } from '@app/providers/navigation/pages';
import { AppDataService } from '@app/providers/storage/app-data.service';

/**
 * Counted from today when the list has no last day of its own: on 1 March the summary then reaches
 * to 30 April.
 */
const DAYS_AHEAD = 60;

/** Where a supervisor begins: what waits for a decision, and the ways to requests, schedules and time off. */
@Component({
  selector: 'app-associate-management',
  imports: [
    CommonFooter,
    CommonHeader,
    IonContent,
    PageHeader,
    IonIcon,
    ListState,
    SupervisedRow,
    TranslatePipe,
  ],
  templateUrl: './associate-management.page.html',
})
export class AssociateManagementPage {
  private readonly lists = inject(RequestLists);
  private readonly managementPages = inject(ManagementPages);
  private readonly modules = inject(Modules);
  private readonly opened = currentPage('associate-management').parameters.requestListData;

  /**
   * Needs the data from the opening page and both permissions. It is worked out once, so a
   * permission that changes later has no effect on an open page.
   */
  protected readonly showsRequests =
    !!this.opened && hasPermission('MODULE_LS') && hasPermission('DDS_REQUESTS_APP_REQ');
  /**
   * The function puts off reading `data`, which is initialised only on the next line.
   */
  protected readonly load = new ListLoad(() => [this.data]);
  /**
   * If the page was opened without list data, this starts from an empty object, so the values
   * computed from it need no separate case.
   */
  private readonly data = signal(openedList(this.opened ?? {}));
  protected readonly hasRequests = computed(() => !!this.data().mSpecificPageDataList?.length);
  private readonly allKinds = computed(() => hubKinds(this.data()));
  /**
   * Leaves out kinds without a label. `items` reads `allKinds` instead, so a chosen kind
   * contributes its items whether or not it has a label.
   */
  protected readonly kinds = computed(() => this.allKinds().filter(({ label }) => label));
  protected readonly chosen = signal<ReadonlySet<number>>(new Set([RequestTypeCode.ShiftBid]));
  /**
   * The items follow the order of the kinds, not the order in which they were chosen. With nothing
   * chosen the list is empty.
   */
  protected readonly items = computed(() =>
    this.allKinds()
      .filter(({ value }) => this.chosen().has(value))
      .flatMap(({ items }) => items),
  );
  /** The links that the user has the right to open and whose pages exist. */
  protected readonly links = [
    {
      label: 'supervisor.supervisor.AssignShift',
      icon: 'person-add-outline',
      isOpen: hasPermission('MOBILE_SUPERVISOR_VIR_SCH'),
      open: () => this.modules.open('virtual-schedule-list'),
    },
    {
      label: 'supervisor.supervisor.ScheduleEdit',
      icon: 'calendar-outline',
      isOpen:
        hasPermission('DDS_OP_MGMT_WALL_SCHEDULE') ||
        hasPermission('DDS_SCH_SCHEDULE_WALL_SCHEDULE_2022'),
      open: () => this.modules.open('schedule-edit-filter'),
    },
    {
      label: 'ManageTor.TorTitle',
      icon: 'people-outline',
      isOpen: inject(AppDataService).getBoolean('MOBILE_SHOW_TOR_CALENDAR'),
      open: () => this.managementPages.openTimeOffCalendar(),
    },
  ].filter(({ isOpen }) => isOpen);

  constructor() {
    addIcons({ calendarOutline, clipboardOutline, peopleOutline, personAddOutline });
    // Without the right to see requests, neither the first query nor the one on each return is set
    // up.
    if (!this.showsRequests) return;
    void this.refresh();
    onReturn(() => this.refresh());
  }

  protected openRequests(): Promise<unknown> {
    // Passes on the list data that the page was opened with, not the refreshed `data`.
    return this.managementPages.openList(this.opened ?? {});
  }

  protected toggle(kind: number): void {
    this.chosen.update((chosen) => toggled(chosen, kind));
  }

  /** The summary always needs a last day; the lists do not. */
  protected async refresh(): Promise<void> {
    // The default fills in only a last day that is undefined; a day already set is kept. The first
    // day may stay undefined.
    const [first, last = formatIonDate(addDayToDate(new Date(), DAYS_AHEAD))] = windowOf(
      this.data(),
    );
    // The query is built from the current data, so after a successful refresh the next one starts
    // from that reply.
    const { ok, reply } = await this.load.call(() =>
      this.lists.query(withWindow(this.data(), [first, last])),
    );
    // After a failed call the earlier data stays on the page.
    if (ok) this.data.set(reply);
  }
}
