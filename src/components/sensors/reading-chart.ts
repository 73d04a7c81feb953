import { Component, computed, input } from '@angular/core';
import { text } from '@app/common/text';
import { Chart } from '@app/components/controls/chart/chart';
import { readingChart } from '@app/domain/sensors/reading-chart';
import type { SensorDetail } from '@app/domain/sensors/sensor';
import { degrees, numberOf } from '@app/domain/sensors/sensor-readings';

/** A sensor's readings over its period. */
@Component({
  selector: 'app-reading-chart',
  imports: [Chart],
  template: '<app-chart [option]="option()" [description]="description()" />',
  styles: ':host { display: block; }',
})
export class ReadingChart {
  readonly detail = input.required<SensorDetail>();

  protected readonly option = computed(() => readingChart(this.detail()));
  protected readonly description = computed(() => {
    const { readingListForView: readings, useCelsius } = this.detail();
    const sorted = (readings ?? [])
      .map(({ temperature }) => numberOf(temperature))
      .filter(Number.isFinite)
      .sort((one, other) => one - other);
    if (!sorted.length) return text('sensor.noReadings');
    const [low, high, unit] = [sorted[0], sorted.at(-1), degrees(useCelsius)];
    return text('sensor.readingsSummary', { count: sorted.length, low, high, unit });
  });
}
