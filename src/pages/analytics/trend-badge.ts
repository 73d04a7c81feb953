import { Component, computed, input } from '@angular/core';

const TONES: Partial<Record<string, string>> = { up: 'var(--green)', down: 'var(--red)' };

/** A change in percent, coloured by its direction. Its text brings the arrow. */
@Component({
  selector: 'app-trend-badge',
  host: { '[style.background]': 'tone()' },
  template: '<ng-content />',
  styles: `
    :host {
      width: fit-content;
      padding: 2px 6px;
      border-radius: 6px;
      color: #000;
      font: 700 min(1.4rem, 18px) / 1.3 var(--figures);
      white-space: nowrap;
    }
  `,
})
export class TrendBadge {
  readonly direction = input.required<string>();

  protected readonly tone = computed(() => TONES[this.direction()] ?? 'var(--grey)');
}
