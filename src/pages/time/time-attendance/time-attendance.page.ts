/*
 * Shows a ring of hours by pay type above collapsible groups of employees with alerts. The chart
 * starts from the data the page was opened with, whereas the groups start empty and are filled by
 * loadAlerts. Pulling down and returning to the page both run refresh, which loads the alerts
 * first and the chart second. A tap on an employee loads that person's week and opens it on the
 * 'ta' page.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { getCurrentDate } from '@app/common/dates/calendar';
import { formatDate } from '@app/common/dates/display';
import { ToggleController } from '@app/common/toggle-controller';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageHeader } from '@app/components/controls/page-bars';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { ToggleHead } from '@app/components/controls/toggle-head/toggle-head';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { PayTypeRing } from '@app/components/time/pay-type-ring';
import type { AlertedEmployee } from '@app/domain/time/timesheet-alerts';
import { type TaFilterData, withEmployees } from '@app/domain/time/timesheet-filter';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { TaService } from '@app/providers/time/ta.service';
import { keepEachLastDrawn } from '@app/providers/ui/drawing-failures';

/** A store's hours by pay type, and the employees whose time needs a look. */
@Component({
  selector: 'app-time-attendance',
  imports: [
    CommonHeader,
    IonContent,
    PageHeader,
    ListState,
    PayTypeRing,
    PullRefresh,
    ToggleHead,
    TranslatePipe,
  ],
  template: `
    <ion-header>
      <app-common-header [title]="'supervisor.supervisor.TimeAttendance' | translate" />
    </ion-header>
    <ion-content>
      <app-pull-refresh [action]="() => refresh()" />
      <app-pay-type-ring [chart]="chart()" />
      @for (group of groups(); track $index) {
        <section>
          <button [appToggle]="group.toggle">
            <h2>{{ group.name }}</h2>
            <span class="count">{{ group.toggle.data?.length }}</span>
          </button>
          @for (employee of group.toggle.displayData; track $index) {
            <button class="row slim" (click)="openWeek(employee)">
              <span>
                <b>{{ employee.displayName }}</b>
              </span>
            </button>
          }
        </section>
      } @empty {
        <app-list-state
          [none]="'timesheet.noAlerts' | translate"
          [of]="load"
          (retry)="loadAlerts()"
        />
      }
    </ion-content>
  `,
})
export class TaDrillDownPage {
  private readonly dashboard = inject(DashboardService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly ta = inject(TaService);
  private readonly opening = currentPage('time-attendance').parameters;

  /**
   * Shared by loadAlerts, which makes its request through it, and the list state in the template,
   * which shows it while there are no groups.
   */
  protected readonly load = new ListLoad();
  /**
   * Taken from the opening parameters, so the ring has data before any request of this page is
   * answered.
   */
  protected readonly chart = signal(this.opening.data.taChartData);
  /**
   * Each group carries its own toggle, so whether it is open is lost when the group is replaced.
   */
  protected readonly groups = signal<
    { name: string; toggle: ToggleController<AlertedEmployee[]> }[]
  >([]);

  constructor() {
    keepEachLastDrawn(
      { shown: () => [this.chart] },
      { shown: () => [this.groups], load: this.load },
    );
    void this.loadAlerts();
    onReturn(() => this.refresh());
  }

  /**
   * Answers whether a reply came. Without one the groups stay as they were, and refresh uses the
   * answer to decide whether the chart request may report its own error.
   */
  protected async loadAlerts(): Promise<boolean> {
    const { ok, reply } = await this.load.call(() =>
      this.ta.getTaAlert({ focusId: requestCredential().focusId }),
    );
    if (!ok) return false;
    // Must run before the set below, which replaces the toggles. Groups are recognized by name
    // alone: if 'Late' is open now, a 'Late' in the reply starts open, wherever it stands in the
    // list.
    const open = this.groups().flatMap(({ name, toggle }) => (toggle.expanded ? name : []));
    // A reply without rootItems gives an empty list and so the "no alerts" text; a group without
    // subItems is kept with a count of 0.
    this.groups.set(
      (reply.rootItems ?? []).map(({ displayName, subItems }) => ({
        name: displayName,
        toggle: new ToggleController(subItems ?? [], open.includes(displayName)),
      })),
    );
    return true;
  }

  protected async refresh(): Promise<void> {
    // One error is enough where neither comes.
    const silent = !(await this.loadAlerts());
    // The credential follows the spread, so it replaces one that dashboardData may carry.
    const request = () =>
      this.dashboard.findSow1Data({
        ...this.opening.dashboardData,
        credential: requestCredential(),
      });
    // The chart is requested even if the alerts failed, but then silently.
    const { ok, reply } = await this.portal.call(request, { overlay: false, silent });
    if (ok) this.chart.set(reply.taChartData);
  }

  /** Loads the week before opening its page, so that the user stays here if the portal refuses. */
  protected openWeek({ associateId, displayName }: AlertedEmployee): Promise<unknown> {
    // The filter the page was opened with may be missing, so an empty one stands in before the
    // tapped employee is put into it.
    const filter: TaFilterData = {
      ...withEmployees(this.opening.filterData ?? {}, [{ value: associateId, label: displayName }]),
      selectedWeekDayStr: formatDate(getCurrentDate()),
    };
    // The request and the opened page share this filter but differ in the view: the request sends
    // null, the page gets 0. The calendar id is known only from the reply, which is why the
    // parameters are built in a callback.
    return this.pages.loadAndOpen(
      'ta',
      () =>
        this.ta.findWeeklyTimeSheet({
          ...filter,
          selectedView: null,
          credential: requestCredential(),
        }),
      ({ calendarId }) => ({
        filterData: { ...filter, selectedView: 0, weekCalendarId: calendarId },
        firstInit: true,
      }),
    );
  }
}
