/*
 * Shows one sensor, starting from the detail that the opening page passed as a parameter. The
 * `detail` signal is the source of nearly everything displayed: the sensor record, its status, the
 * unit, the visible section and the mute action are computed from it. `reload` fetches a new
 * detail by the sensor's device id, both when the user returns to the page and after a successful
 * mute or unmute, and the computed values follow.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { notificationsOffOutline } from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { serverLevel } from '@app/common/server-level';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { SensorHistory } from '@app/components/sensors/sensor-history';
import { SensorResourcesPanel } from '@app/components/sensors/sensor-resources';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { SensorAlert } from '@app/domain/sensors/sensor';
import {
  MIN_LEVEL_FOR_TIMED_MUTE,
  mayManageSensors,
  muteAction,
} from '@app/domain/sensors/sensor-access';
import { degrees } from '@app/domain/sensors/sensor-readings';
import { hasResources } from '@app/domain/sensors/sensor-resources';
import { statusLook } from '@app/domain/sensors/sensor-status';
import { DateTimeWithoutYearUseTimePipe } from '@app/pipes/date-pipes';
import { TemFormatPipe } from '@app/pipes/text-pipes';
import { AmPmStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage } from '@app/providers/navigation/pages';
import { SensorPages } from '@app/providers/sensors/sensor-pages';
import { MUTE_LABELS, Muting } from '../muting';

/** One sensor: its readings and alerts, and its map, photos and documents. */
@Component({
  selector: 'app-temperature-sensor-detail',
  imports: [
    AmPmStrPipe,
    ChoiceBar,
    CommonHeader,
    DateTimeWithoutYearUseTimePipe,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    SensorHistory,
    SensorResourcesPanel,
    TemFormatPipe,
    TranslatePipe,
  ],
  templateUrl: './temperature-sensor-detail.page.html',
})
export class TemperatureSensorDetailPage {
  /**
   * The arrow function keeps `this` and looks up `reload` only when a mute or unmute has
   * succeeded.
   */
  protected readonly muting = new Muting(() => this.reload());
  protected readonly sensorPages = inject(SensorPages);

  private readonly parameters = currentPage('temperature-sensor-detail').parameters;
  /**
   * Passed as a function because `detail` is initialized on the next line; reading it directly
   * here would give undefined.
   */
  private readonly load = new ListLoad(() => [this.detail]);
  protected readonly detail = signal(this.parameters.sensorDetail);
  /**
   * The record in the latest detail wins over the one from the page's parameters. If both are
   * missing, there is no status, no mute action and no reload.
   */
  protected readonly sensor = computed(() => this.detail().curSensor ?? this.parameters.curSensor);
  protected readonly unit = computed(() => degrees(this.detail().useCelsius));
  protected readonly status = computed(() => {
    const sensor = this.sensor();
    return (sensor && statusLook(sensor)?.label) ?? '';
  });

  protected readonly sensorBox = signal<string | undefined>('history');
  protected readonly segments = computed(() => [
    { value: 'history', label: text('task.nodeView.History') },
    { value: 'map', label: text('sensor.resources') },
  ]);
  protected readonly hasResources = computed(() => hasResources(this.detail()));
  /**
   * A sensor without resources shows its history whatever is selected. If 'map' is selected and a
   * reload brings a detail without resources, the page falls back to the history.
   */
  protected readonly showsHistory = computed(
    () => this.sensorBox() === 'history' || !this.hasResources(),
  );

  protected readonly MUTE_LABELS = MUTE_LABELS;
  /**
   * Muting is offered here only from the level at which an end can be given. The list's
   * `actionsFor` makes no such check itself.
   */
  protected readonly offersMuting = serverLevel() >= MIN_LEVEL_FOR_TIMED_MUTE;
  /**
   * Undefined means that there is nothing to offer: the level is too low, the sensor's record is
   * missing, or the user has no action for this sensor.
   */
  protected readonly muteAction = computed(() => {
    const sensor = this.sensor();
    return this.offersMuting && sensor ? muteAction(sensor, appState.userInfo) : undefined;
  });
  protected readonly mayEdit = computed(
    () => this.showsHistory() && mayManageSensors(appState.userInfo),
  );
  /**
   * An arrow function in a field, so that it can be handed on as a value without losing `this`.
   */
  protected readonly openTask = (alert: SensorAlert) =>
    this.sensorPages.openTask(alert, this.detail());

  constructor() {
    addIcons({ notificationsOffOutline });
    onReturn(() => this.reload());
  }

  private async reload(): Promise<void> {
    const sensor = this.sensor();
    // Without a record there is no device id to ask for, so the page keeps the detail it was
    // given.
    if (!sensor) return;
    const request = () => this.sensorPages.findDetail(sensor.deviceId);
    const { ok, reply } = await this.load.call(request, { overlay: true });
    // After a failure the previous detail stays on display.
    if (ok) this.detail.set(reply);
  }
}
