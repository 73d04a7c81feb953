/*
 * Lists the store's temperature sensors from the home's dashboard record, with the alert that
 * belongs to each. The record holds one list for the totals and the state and another for
 * filtering; the rows come from the second, narrowed by the chosen status, cut to the card's size
 * and joined with title, status and alert. The chosen filter is the only state held here. Opening
 * the sensors page passes the home's list along when it can be relied on.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { appState } from '@app/common/app-state';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { TemperatureTag } from '@app/components/sensors/temperature-tag';
import { maySeeSensors } from '@app/domain/sensors/sensor-access';
import { deviationUnit } from '@app/domain/sensors/sensor-alerts';
import {
  type ChipId,
  CHIPS,
  filterSensorsByStatus,
  indexAlertsByDevice,
  isDeletedSensor,
  sensorTitle,
} from '@app/domain/sensors/sensor-card';
import { degrees } from '@app/domain/sensors/sensor-readings';
import { statusLook } from '@app/domain/sensors/sensor-status';
import { DateTimeWithoutYearUseTimePipe } from '@app/pipes/date-pipes';
import { TemFormatPipe } from '@app/pipes/text-pipes';
import { AmPmStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Pages } from '@app/providers/navigation/pages';
import { CardFrame, cardState } from '@app/widgets/shared/card-frame';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

const MAX_SHOWN = { '1x1': 2, '2x1': 2, '2x2': 4 };

/** The store's temperature sensors, on the wider cards with their newest alerts and a filter by status. */
@Component({
  selector: 'app-widget-sollant-sensors',
  imports: [
    AmPmStrPipe,
    CardFrame,
    ChoiceBar,
    DateTimeWithoutYearUseTimePipe,
    NgTemplateOutlet,
    TemFormatPipe,
    TemperatureTag,
    TranslatePipe,
  ],
  host: { '[attr.data-size]': 'sizeVariant()' },
  templateUrl: './sensors-card.html',
  styles: `
    .stack > b {
      font-weight: var(--strong);
      overflow-wrap: anywhere;
    }
    .temperature {
      display: block;
      color: var(--ion-text-color);
    }
  `,
})
export class SensorsCard extends SollantWidgetBase {
  private readonly pages = inject(Pages);

  private readonly slice = computed(() => this.dashboard()?.sensors);
  protected readonly list = computed(() => this.slice()?.sensorListData);
  private readonly sensors = computed(() => this.list()?.sensorList ?? []);
  /**
   * Indexed once per change of the list, so each row finds its alert without a search. Rows look
   * it up with the device id as a string.
   */
  private readonly alerts = computed(() =>
    indexAlertsByDevice(this.list()?.readingAlertListForView ?? []),
  );

  protected readonly activeFilter = signal<ChipId>('all');
  protected readonly isSmall = computed(() => this.sizeVariant() === '1x1');
  /**
   * Uses the unfiltered sensors, so a filter that matches none does not make the whole card look
   * empty.
   */
  protected readonly state = computed(() => cardState(this.slice()?.ready, this.sensors()));
  protected readonly totalCount = computed(() => this.sensors().length);
  protected readonly unit = computed(() => degrees(this.list()?.useCelsius));
  /**
   * A count of 0 becomes undefined, which leaves the chip without a figure.
   */
  protected readonly chips = computed(() =>
    (this.slice()?.filters ?? []).map(({ id, count }) => ({
      value: id,
      label: text(CHIPS[id].label),
      figure: count || undefined,
    })),
  );

  /**
   * The smallest card ignores the chosen filter, so a choice made on a wider size cannot narrow
   * its rows.
   */
  private readonly filtered = computed(() =>
    filterSensorsByStatus(
      this.slice()?.newSenorListForFilter ?? [],
      this.isSmall() ? 'all' : this.activeFilter(),
    ),
  );
  /**
   * A deleted sensor is copied before its temperature is cleared, because the original object
   * belongs to the dashboard record. Filtering comes before the cut, so matches further down the
   * list can still fill the rows.
   */
  protected readonly rows = computed(() =>
    this.filtered()
      .slice(0, MAX_SHOWN[this.sizeVariant()])
      .map((sensor) => ({
        sensor: isDeletedSensor(sensor) ? { ...sensor, latestTemperature: null } : sensor,
        title: sensorTitle(sensor),
        status: statusLook(sensor),
        alert: this.alerts().get(String(sensor.deviceId)),
      })),
  );
  /**
   * Counts within the filter: on the large card 5 matches give 4 rows and 1 hidden.
   */
  protected readonly hiddenRowCount = computed(() => this.filtered().length - this.rows().length);
  /**
   * Applies to the large card alone: 3 rows end early, 4 do not.
   */
  protected readonly endsEarly = computed(
    () => this.sizeVariant() === '2x2' && this.rows().length < MAX_SHOWN['2x2'],
  );
  protected readonly deviationUnit = deviationUnit;

  /** A card without sensors may stand for a failed load, so the page then loads its own list. */
  protected readonly goToSensors = () => {
    // An empty list is taken as the true result only for a user who may not see sensors.
    const isKnown = this.totalCount() > 0 || !maySeeSensors(appState.userInfo);
    // Turns a false or absent value into undefined. With 3 sensors the list is passed; with none,
    // for a user who may see them, undefined is.
    const sensorListData = (isKnown && this.list()) || undefined;
    return this.pages.open('temperature-sensors', { sensorListData });
  };
}
