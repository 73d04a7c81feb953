import { Component, computed, input } from '@angular/core';

const GOOD = 'var(--green)';
const BAD = 'var(--red)';

/** A change in percent. Its color shows whether the change is good, and the text includes the arrow. */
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
  readonly isCost = input(false);

  protected readonly tone = computed(() => {
    const tones: Partial<Record<string, string>> = this.isCost()
      ? { up: BAD, down: GOOD }
      : { up: GOOD, down: BAD };
    return tones[this.direction()] ?? 'var(--grey)';
  });
}
