/*
 * Shows the figures that the home has already loaded as tiles, with a bar to choose the period.
 * The tiles follow both the figures and the period, so switching from 'Yesterday' to 'LastWeek'
 * needs no request. The weather comes from a service of its own and is only read here; without
 * tiles the whole strip is left out, weather included.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { type KpiPeriod, kpiPicture, kpiValue } from '@app/domain/analytics/key-figures';
import { ClassicHome } from './classic-home';
import { HomeWeather } from './home-weather';

/**
 * Each period with the key of its text, in the order of the choice bar.
 */
const PERIODS: [KpiPeriod, string][] = [
  ['Yesterday', 'dashboard.dashboardNewMain.Yesterday'],
  ['WeektoDate', 'dashboard.dashboardNewMain.WeektoDate'],
  ['LastWeek', 'dashboard.dashboardNewMain.LastWeek'],
];
/**
 * The strip takes only the tiles under this key of `kpiArray`; if the key is missing, there are
 * none.
 */
const STRIP_KPI_KEY = '3';

/** The store's key figures above all containers, for one period at a time, and the weather beside them. */
@Component({
  selector: 'app-kpi-strip',
  imports: [ChoiceBar, IonIcon],
  template: `
    @if (tiles().length) {
      <app-choice-bar class="tight" [label]="label" [choices]="periods" [(value)]="period" />
      <div class="strip" role="group" tabindex="0" [attr.aria-label]="label">
        @if (weather.shown(); as weather) {
          <div class="card">
            <ion-icon [src]="weather.picture" />
            <b class="figure">{{ weather.current }}°</b>
            <b>{{ weather.city }}</b>
            <small>{{ weather.description }}, {{ weather.lowest }}° – {{ weather.current }}°</small>
          </div>
        }
        @for (tile of tiles(); track $index) {
          <div class="card">
            <ion-icon [src]="tile.picture" />
            <b class="figure">{{ tile.value || '–' }}</b>
            <b>{{ tile.name }}</b>
          </div>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    /* Without figures it leaves no gap. */
    :host:empty {
      margin-bottom: -12px;
    }
    .strip {
      margin-block: 12px;
    }
    .card {
      min-width: 14rem;
    }
  `,
})
export class KpiStrip {
  private readonly home = inject(ClassicHome);
  protected readonly weather = inject(HomeWeather);

  protected readonly label = text('sollant.widgets.analytics.kpi');
  /**
   * Translated once, when the strip is created.
   */
  protected readonly periods = PERIODS.map(([value, key]) => ({ value, label: text(key) }));
  /**
   * May become undefined through the choice bar; the tiles then use 'Yesterday'.
   */
  protected readonly period = signal<KpiPeriod | undefined>('Yesterday');
  /**
   * Name and picture both come from `desc6`; only the value depends on the period. An empty value
   * is drawn as a dash by the template.
   */
  protected readonly tiles = computed(() =>
    (this.home.figures.data()?.kpiArray?.[STRIP_KPI_KEY] ?? []).map((tile) => ({
      name: tile.desc6,
      value: kpiValue(tile, this.period() ?? 'Yesterday'),
      picture: kpiPicture(tile.desc6),
    })),
  );
}
