/*
 * Draws a sensor's readings as a chart with a spoken summary, or a notice when no reading has a
 * usable temperature. The list of finite temperatures decides between the two, and the summary is
 * worked out from that same list.
 */
import { Component, computed, input } from '@angular/core';
import { text } from '@app/common/text';
import { Chart } from '@app/components/controls/chart/chart';
import { readingChart } from '@app/domain/sensors/reading-chart';
import type { SensorDetail } from '@app/domain/sensors/sensor';
import { degrees, numberOf } from '@app/domain/sensors/sensor-readings';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** A sensor's readings over its period. */
@Component({
  selector: 'app-reading-chart',
  imports: [Chart, TranslatePipe],
  template: `
    @if (temperatures().length) {
      <app-chart [option]="option()" [description]="description()" />
    } @else {
      <p class="banner">{{ 'sensor.noReadings' | translate }}</p>
    }
  `,
  styles: ':host { display: block; }',
})
export class ReadingChart {
  readonly detail = input.required<SensorDetail>();

  protected readonly option = computed(() => readingChart(this.detail()));
  /**
   * A missing list counts as empty, and readings whose temperature is not a finite number are
   * dropped, so they enter neither the count nor the extremes.
   */
  protected readonly temperatures = computed(() =>
    (this.detail().readingListForView ?? [])
      .map(({ temperature }) => numberOf(temperature))
      .filter(Number.isFinite),
  );
  /**
   * Must not be read without temperatures: `reduce` has no initial value here and throws on an
   * empty list. The template reads it only in the branch that has some. Temperatures 4, 7 and 2
   * give count 3, low 2 and high 7.
   */
  protected readonly description = computed(() => {
    const count = this.temperatures().length;
    const low = this.temperatures().reduce((one, other) => Math.min(one, other));
    const high = this.temperatures().reduce((one, other) => Math.max(one, other));
    const unit = degrees(this.detail().useCelsius);
    return text('sensor.readingsSummary', { count, low, high, unit });
  });
}
