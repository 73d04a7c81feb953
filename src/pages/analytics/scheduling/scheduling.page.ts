/*
 * Shows the grades that the opener passed in and loads the groups of alerts itself. A refresh, by
 * pull or on a return, loads the alerts first and the grades after them; each part keeps its old
 * content if its request fails. Groups are rebuilt on each load, but those that were open stay
 * open. An alert about a virtual week leads on to the virtual schedule filter for that week.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { AppDataKeys } from '@app/common/app-data-keys';
import { requestCredential } from '@app/common/credential';
import { formatIonDate } from '@app/common/dates/control-texts';
import { parseDate } from '@app/common/dates/reading';
import { isSameValue } from '@app/common/records';
import { ToggleController } from '@app/common/toggle-controller';
import { GradeRing } from '@app/components/analytics/grade-ring';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageHeader } from '@app/components/controls/page-bars';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { ToggleHead } from '@app/components/controls/toggle-head/toggle-head';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { type SchedulingAlert, VIRTUAL_WEEK_ALERT } from '@app/domain/schedule/scheduling-alerts';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { MasterScheduleService } from '@app/providers/master-schedule/master-schedule.service';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { keepEachLastDrawn } from '@app/providers/ui/drawing-failures';

/**
 * One collapsible group. The toggle lives here and not in the reply, so each load has to carry its
 * state over.
 */
interface AlertGroup {
  name: string;
  alerts: SchedulingAlert[];
  toggle: ToggleController;
}

/** The grades of the store's schedules, and their problems. */
@Component({
  selector: 'app-scheduling',
  imports: [
    CommonHeader,
    GradeRing,
    IonContent,
    PageHeader,
    ListState,
    PullRefresh,
    ToggleHead,
    TranslatePipe,
  ],
  templateUrl: './scheduling.page.html',
})
export class SchedulingPage {
  private readonly dashboard = inject(DashboardService);
  private readonly masterSchedule = inject(MasterScheduleService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly scheduling = inject(SchedulingService);
  private readonly locale = inject(AppDataService).get(AppDataKeys.LOCALE, '');

  protected readonly parameters = currentPage('scheduling').parameters;
  protected readonly load = new ListLoad();
  /**
   * Taken from the page parameters, so opening the page requests no grades; only `refresh` does.
   */
  protected readonly grades = signal(this.parameters.data.schedulingChartData);
  protected readonly groups = signal<AlertGroup[]>([]);

  constructor() {
    // Grades and groups are registered apart because they come from separate requests, and `load`
    // belongs to the groups alone.
    keepEachLastDrawn(
      { shown: () => [this.grades] },
      { shown: () => [this.groups], load: this.load },
    );
    void this.loadAlerts();
    onReturn(this.refresh);
  }

  /**
   * Tells whether new groups were set, which `refresh` uses to decide if the next request may show
   * an error.
   */
  protected async loadAlerts(): Promise<boolean> {
    const { ok, reply } = await this.load.call(
      () =>
        this.scheduling.getSchedulingAlert({
          focusId: requestCredential().focusId,
          locale: this.locale,
        }),
      { overlay: true },
    );
    if (!ok) return false;
    // Read after the reply has come, so a group that the user opened or closed during the load
    // counts as it is now. With "Open shifts" open and "Overtime" closed, this gives ["Open
    // shifts"].
    const open = this.groups().flatMap(({ name, toggle }) => (toggle.expanded ? name : []));
    // Groups are matched by name, as the toggles are new objects each time. A group without a name
    // is handled as "", and groups that share a name all open if one of them was open.
    const groups = (reply.items ?? []).map(({ dashboardName, dashboardList }) => ({
      name: dashboardName ?? '',
      alerts: dashboardList ?? [],
      toggle: new ToggleController(undefined, open.includes(dashboardName ?? '')),
    }));
    this.groups.set(groups);
    return true;
  }

  /**
   * An arrow function, so that it keeps `this` when it is passed as a callback. As a field, it is
   * also assigned before the constructor hands it to onReturn.
   */
  protected readonly refresh = async (): Promise<void> => {
    // One error is enough where neither comes.
    const silent = !(await this.loadAlerts());
    const { ok, reply } = await this.portal.call(
      () =>
        this.dashboard.findSow1Data({
          ...this.parameters.dashboardData,
          credential: requestCredential(),
        }),
      { overlay: false, silent },
    );
    // After a failure the previous grades remain on display.
    if (ok) this.grades.set(reply.schedulingChartData);
  };

  /**
   * Compares with isSameValue because the id can come as text or as a number.
   */
  protected canOpen({ dashboardTypeId }: SchedulingAlert): boolean {
    return isSameValue(dashboardTypeId, VIRTUAL_WEEK_ALERT);
  }

  /**
   * The same date is used in two forms: as received in the request, and converted for the page, as
   * from 03/10/2025 to 2025-03-10. The default covers only a missing date, not null.
   */
  protected goToVirtualSchedule({ weekDateStr = '' }: SchedulingAlert): Promise<unknown> {
    const slots = { paramLong1: null, paramString1: weekDateStr };
    return this.pages.loadAndOpen(
      'virtual-schedule-list-filter',
      () => this.masterSchedule.enterVirtualScheduleList(requestCredential(slots)),
      (requestListData) => ({
        requestListData,
        virtualDate: formatIonDate(parseDate(weekDateStr)),
      }),
    );
  }
}
