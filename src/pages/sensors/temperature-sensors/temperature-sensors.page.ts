/*
 * Lists the sensors, narrowed by store, department and status, and offers editing and muting for
 * each. The signals `data` and `filter` hold the state; the shown sensors, their counts and the
 * hint are computed from them. `reload` repeats the request for the current list and `find` sends
 * a changed filter, and both replace the two signals only after a success. The portal's level
 * decides whether a choice of statuses needs a request or is applied on the device.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import {
  add,
  createOutline,
  ellipsisVertical,
  notificationsOffOutline,
  notificationsOutline,
} from 'ionicons/icons';
import { afterNextFrame } from '@app/common/after-next-frame';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { serverLevel } from '@app/common/server-level';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import type { SensorListData, SensorRecord } from '@app/domain/sensors/sensor';
import { mayManageSensors, muteAction } from '@app/domain/sensors/sensor-access';
import { sensorTitle } from '@app/domain/sensors/sensor-card';
import {
  filterOf,
  isEmptyFilter,
  type SensorFilter,
  shownSensors,
} from '@app/domain/sensors/sensor-filter';
import {
  countSensorsByStatus,
  MIN_LEVEL_FOR_CHOSEN_STATUSES,
} from '@app/domain/sensors/sensor-status';
import { isAboveStore } from '@app/domain/session/org-levels';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { SensorPages } from '@app/providers/sensors/sensor-pages';
import { SensorService } from '@app/providers/sensors/sensor.service';
import type { MenuAction } from '@app/providers/ui/action-menu.sheet';
import { UiTool } from '@app/providers/ui/ui-tool';
import { MUTE_LABELS, Muting } from '../muting';
import { SensorFilterBar } from './filter-bar';
import { SensorRow } from './sensor-row';

/**
 * Has the same keys as `MUTE_LABELS`, so that `actionsFor` can look up both with the action's
 * name.
 */
const MUTE_ICONS = { mute: notificationsOffOutline, unmute: notificationsOutline };

/** The temperature sensors of the user's stores, with their latest readings. */
@Component({
  selector: 'app-temperature-sensors',
  imports: [
    CommonFooter,
    CommonHeader,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListEnd,
    ListState,
    SensorFilterBar,
    SensorRow,
    TranslatePipe,
  ],
  templateUrl: './temperature-sensors.page.html',
  styles: '.with-button > .icon { margin-inline-end: -12px; }',
})
export class TemperatureSensorsPage {
  private readonly muting = new Muting(() => this.reload());
  private readonly pages = inject(Pages);
  private readonly sensorService = inject(SensorService);
  private readonly uiTool = inject(UiTool);
  protected readonly sensorPages = inject(SensorPages);

  private readonly level = serverLevel();
  protected readonly mayManage = mayManageSensors(appState.userInfo);
  protected readonly aboveStore = isAboveStore(appState.userInfo ?? {});
  protected readonly sensorTitle = sensorTitle;

  /**
   * Passed as a function because `data` and `filter` are initialized only after this field.
   */
  protected readonly load = new ListLoad(() => [this.data, this.filter]);
  /**
   * Undefined if the page was opened without a list; the constructor then requests one.
   */
  protected readonly data = signal(currentPage('temperature-sensors').parameters.sensorListData);
  /**
   * Reads `data`, so it has to stay below it.
   */
  protected readonly filter = signal(filterOf(this.data() ?? {}, this.level));
  private readonly sensors = computed(() =>
    shownSensors(this.data() ?? {}, this.filter(), this.level),
  );
  protected readonly list = longList(this.sensors);
  /**
   * Counts the sensors left by the filter, not the whole list, so the numbers change with the
   * chosen statuses.
   */
  protected readonly counts = computed(() => countSensorsByStatus(this.sensors()));
  protected readonly showsHint = computed(
    () => this.aboveStore && !!this.data() && isEmptyFilter(this.filter()),
  );
  /** Above store level the portal may send no sensors until something is chosen: that is not "0 excursions". */
  protected readonly isCounted = computed(() =>
    this.showsHint() ? this.counts().total > 0 : !!this.data(),
  );

  constructor() {
    // The icons of the action menu are not registered here, since `actionsFor` passes them on by
    // value.
    addIcons({ add, ellipsisVertical });
    onReturn(() => this.reload());
    // A list handed over by the opening page counts as loaded and spares the first request.
    if (this.data()) this.load.setLoaded();
    else void this.reload();
    // Waits for the next frame, so that fetching code does not hold up the first display of the
    // list.
    void afterNextFrame().then(() => this.prepareDetail());
  }

  /** Fetches the code of a sensor's page and of its chart while the user reads the list. */
  private prepareDetail(): void {
    this.pages.preload('temperature-sensor-detail');
    // If this fails, the sensor's page still shows everything but the chart.
    import('@app/components/controls/chart/chart-engine').catch(() => undefined);
  }

  /** A portal that can't filter by status does not return the chosen ones, so they are kept here. */
  protected async reload(): Promise<void> {
    // Has to be read before the request, while `data` still holds the old list. On the very first
    // load there is none, so the filter comes from the reply alone.
    const keepsStatuses = !!this.data() && this.level < MIN_LEVEL_FOR_CHOSEN_STATUSES;
    const { ok, reply } = await this.load.call(() => this.request(this.data()));
    if (!ok) return;
    // Read after the wait, so that a status chosen on the device while the request was running is
    // kept as well.
    const { selectedStatusId } = this.filter();
    this.data.set(reply);
    // Spreading false adds nothing; otherwise the kept statuses override those from the reply.
    this.filter.set({ ...filterOf(reply, this.level), ...(keepsStatuses && { selectedStatusId }) });
  }

  /** The filter changes with the list, so that a failure leaves both as they were. */
  protected async find(change: Partial<SensorFilter>): Promise<void> {
    // Later spreads win. When the filter bar sends a store with a null department, both are
    // replaced and the current statuses go along in the request.
    const filter = { ...this.filter(), ...change };
    const request = () => this.request({ ...this.data(), ...filter });
    const { ok, reply } = await this.load.call(request, { overlay: true });
    if (!ok) return;
    this.data.set(reply);
    // Store and department stay as requested, while the statuses are those that `filterOf` finds
    // in the reply.
    this.filter.set({ ...filter, selectedStatusId: filterOf(reply, this.level).selectedStatusId });
  }

  /**
   * From the given level on, the portal filters and a new list is fetched. Below it only `filter`
   * changes, and `sensors` is computed again from the list already loaded, without a request.
   */
  protected async takeStatuses(selectedStatusId: SensorFilter['selectedStatusId']): Promise<void> {
    if (this.level >= MIN_LEVEL_FOR_CHOSEN_STATUSES) await this.find({ selectedStatusId });
    else this.filter.update((filter) => ({ ...filter, selectedStatusId }));
  }

  /**
   * Builds the menu for one sensor: editing first, if the user may manage sensors, then muting or
   * unmuting if one of them applies. The result can be empty.
   */
  protected actionsFor(sensor: SensorRecord): MenuAction[] {
    const edit = {
      label: 'common.edit',
      icon: createOutline,
      run: () => this.sensorPages.openEdit(sensor),
    };
    const actions: MenuAction[] = this.mayManage ? [edit] : [];
    const action = muteAction(sensor, appState.userInfo);
    if (!action) return actions;
    // The action's value is also the name of a method of `Muting`, so the two have to be renamed
    // together.
    const run = () => this.muting[action](sensor);
    return [...actions, { label: MUTE_LABELS[action], icon: MUTE_ICONS[action], run }];
  }

  protected offerActions(sensor: SensorRecord): Promise<void> {
    return this.uiTool.menu(sensorTitle(sensor), this.actionsFor(sensor));
  }

  /**
   * The credential comes last, so that a new one replaces any that the list carries. Without a
   * list, as on the first load, the request holds nothing else.
   */
  private request(list: SensorListData | undefined): Promise<SensorListData> {
    return this.sensorService.getSensorList({ ...list, credential: requestCredential() });
  }
}
