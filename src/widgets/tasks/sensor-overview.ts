/*
 * Presents the sensor figures and a list of alerts from one input, and passes taps on to its owner
 * or to the sensor pages. Alerts flow through a chain: the choices of organization type are drawn
 * from them, the chosen type narrows them to listed, and shown cuts that list to the current count
 * and turns it into figures. Two linked signals hold what the user has done, the chosen type and
 * the number of alerts on view, and adjust themselves when the data beneath them changes.
 */
import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  batteryDeadOutline,
  snowOutline,
  thermometerOutline,
} from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { SensorAlert, SensorListData, SensorStatus } from '@app/domain/sensors/sensor';
import { ALL_ORG_TYPES, listedAlerts, orgTypesOf } from '@app/domain/sensors/sensor-alerts';
import { countSensorsByStatus } from '@app/domain/sensors/sensor-status';
import { isAboveDepartment } from '@app/domain/session/org-levels';
import { DateTimeWithoutYearUseTimePipe } from '@app/pipes/date-pipes';
import { TemFormatPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { SensorPages } from '@app/providers/sensors/sensor-pages';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { Figure, FigureRows } from '@app/widgets/shared/figure-rows';

/**
 * Both the number shown at first and the number added by each tap for more.
 */
const ALERTS_AT_ONCE = 10;
/**
 * A dash is not a number, so the comparison that colors a figure red is false for it and it stays
 * plain.
 */
const UNKNOWN = { excursions: '-', offline: '-' };

/** One look for each alert type, in the order of their numbers; the last one serves all others. */
const LOOKS = [
  { icon: 'thermometer-outline', color: 'var(--red)' },
  { icon: 'snow-outline', color: 'var(--teal)' },
  { icon: 'battery-dead-outline', color: 'var(--red)' },
  { icon: 'alert-circle-outline', color: 'var(--orange)' },
];

/** The sensors that need somebody, and their newest alerts. */
@Component({
  selector: 'app-sensor-overview',
  imports: [CardFrame, ChoiceBar, FigureRows, TranslatePipe],
  host: { style: 'display: block' },
  providers: [DateTimeWithoutYearUseTimePipe, TemFormatPipe],
  templateUrl: './sensor-overview.html',
})
export class SensorOverview {
  readonly list = input.required<SensorListData>();
  readonly state = input.required<'loading' | 'filled' | 'failed'>();
  readonly reason = input('');
  /** Leads to the sensors of one status, or from the heading without any. */
  readonly openList = input.required<(statuses: number[]) => unknown>();
  readonly retry = output();

  /**
   * These pipes are called from code, not from the template. They can be injected because the
   * component lists them in its providers.
   */
  private readonly alertTime = inject(DateTimeWithoutYearUseTimePipe);
  private readonly oneDecimal = inject(TemFormatPipe);
  private readonly sensorPages = inject(SensorPages);

  private readonly alerts = computed(() => this.list().readingAlertListForView ?? []);

  /** The summary of several stores has alerts only: nobody knows then how many sensors are concerned. */
  protected readonly figures = computed(() => {
    const { sensorList } = this.list();
    const { excursions, offline } = sensorList ? countSensorsByStatus(sensorList) : UNKNOWN;
    return [
      this.figure(SensorStatus.Excursion, excursions, 'additionalTranslation.Excursions'),
      this.figure(SensorStatus.Offline, offline, 'additionalTranslation.Offline'),
    ];
  });

  protected readonly orgTypes = computed(() => {
    // A user who is not above department level gets no types and therefore no choices. The entry
    // for all types is added only where there is at least one type to choose besides it.
    const types = isAboveDepartment(appState.userInfo ?? {}) ? orgTypesOf(this.alerts()) : [];
    const all = { value: ALL_ORG_TYPES, label: text('common.all') };
    return types.length ? [all, ...types.map((type) => ({ value: type, label: type }))] : [];
  });
  /** Nothing until the user chooses, and after a load without alerts of that type. */
  protected readonly orgType = linkedSignal<{ value: string }[], string | undefined>({
    source: this.orgTypes,
    // Runs again when the choices change. A type that still exists stays chosen through a reload;
    // one that has gone gives undefined. At first there is no earlier value, so nothing matches.
    computation: (types, before) => types.find(({ value }) => value === before?.value)?.value,
  });
  private readonly listed = computed(() => listedAlerts(this.alerts(), this.orgType()));
  private readonly shownCount = linkedSignal({
    source: this.listed,
    // A new load or another type starts again at the first ten, however far the user had opened
    // the list before.
    computation: () => ALERTS_AT_ONCE,
  });
  protected readonly shown = computed(() =>
    this.listed()
      .slice(0, this.shownCount())
      .map((alert) => this.alertFigure(alert)),
  );
  /**
   * Counts what is really shown, not the limit, so it cannot fall below zero. With 25 alerts it
   * goes from 15 to 5, and then to 0 when the limit reaches 30.
   */
  protected readonly hiddenCount = computed(() => this.listed().length - this.shown().length);
  protected readonly ALL_ORG_TYPES = ALL_ORG_TYPES;

  constructor() {
    addIcons({ alertCircleOutline, batteryDeadOutline, snowOutline, thermometerOutline });
  }

  protected showMore(): void {
    this.shownCount.update((count) => count + ALERTS_AT_ONCE);
  }

  /**
   * The input is read at the tap, not when the figure is made, so a handler that has been replaced
   * meanwhile is still the right one. Called without statuses, it passes an empty list.
   */
  protected opening(...statuses: number[]): Figure['open'] {
    return () => this.openList()(statuses);
  }

  private figure(status: number, count: number | string, key: string): Figure {
    return {
      figure: count,
      name: text(key, { count }),
      note: text('additionalTranslation.Current'),
      color: Number(count) > 0 ? 'var(--red)' : undefined,
      open: this.opening(status),
    };
  }

  private alertFigure(alert: SensorAlert): Figure {
    const id = `${text('additionalTranslation.AlertID')}: ${alert.alertNumber}`;
    const time = this.alertTime.transform(alert.startTime);
    // Alert types count from 1 and the looks from 0, so type 2 takes the second look. Type 7, or a
    // missing type, finds no entry and gets the fourth. The spread sets both icon and color.
    return {
      figure: this.deviation(alert),
      name: alert.label ?? '',
      note: `${id} · ${text('additionalTranslation.AlertTime')}: ${time}`,
      ...(LOOKS[Number(alert.alertType) - 1] ?? LOOKS[3]),
      open: () => this.sensorPages.openAlert(alert),
    };
  }

  /** How far a temperature was out of range, up or down, or the percent of the battery. */
  private deviation({ alertType, maxDeviation }: SensorAlert): string {
    // The type is converted first, because the comparison with 3 below is strict and would fail
    // for a text.
    const type = Number(alertType);
    const figure = this.oneDecimal.transform(maxDeviation);
    // Without a deviation to write, or for types above 3, there is no measure to show and a mark
    // stands in its place.
    if (!figure || type > 3) return '!';
    if (type === 3) return `${figure}%`;
    // A figure of 4.5 for type 1 becomes ±4.5°C or ±4.5°F, by the setting that came with the list;
    // for type 3 the line above makes 4.5%.
    return `±${figure}°${this.list().useCelsius ? 'C' : 'F'}`;
  }
}
