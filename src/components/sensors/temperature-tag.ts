/*
 * Shows the formatted temperature with its unit, or a dash when the pipe returns nothing to show.
 * The host sets the red color in advance, and the `state` class follows the range check.
 */
import { Component, computed, input } from '@angular/core';
import type { SensorRecord } from '@app/domain/sensors/sensor';
import { degrees, isOutOfRange } from '@app/domain/sensors/sensor-readings';
import { TemFormatPipe } from '@app/pipes/text-pipes';

/** A sensor's latest temperature, red when it is out of range. */
@Component({
  selector: 'app-temperature-tag',
  imports: [TemFormatPipe],
  host: { class: 'tag', style: '--state: var(--red)', '[class.state]': 'isOutOfRange()' },
  template: `
    @if (sensor().latestTemperature | temformat; as temperature) {
      {{ temperature }}
      <small>{{ unit() }}</small>
    } @else {
      –
    }
  `,
})
export class TemperatureTag {
  readonly sensor = input.required<SensorRecord>();
  readonly useCelsius = input<boolean>();

  /**
   * Judged from the record itself, so the choice of unit plays no part.
   */
  protected readonly isOutOfRange = computed(() => isOutOfRange(this.sensor()));
  protected readonly unit = computed(() => degrees(this.useCelsius()));
}
