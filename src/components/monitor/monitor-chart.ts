import { Component, computed, input } from '@angular/core';
import { percentOf, sumOfValues } from '@app/common/percent';
import { text } from '@app/common/text';
import { ShareBar } from '@app/components/controls/share-bar/share-bar';
import type { StatusSegment } from '@app/domain/monitor/status-segments';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** Shares of tasks as one bar, and below it each percentage with what it stands for. */
@Component({
  selector: 'app-monitor-chart',
  imports: [ShareBar, TranslatePipe],
  host: { role: 'group', '[attr.aria-label]': 'heading()' },
  template: `
    <b class="name">{{ heading() }} (%)</b>
    <app-share-bar [shares]="segments()" [total]="whole()" />
    <div class="legend" [style.--label]="longest() + 'ch'">
      @for (segment of segments(); track segment.labelKey) {
        <span class="stack">
          <b class="figure">{{ percentOf(segment.value, whole()) }}</b>
          <small class="chip" [style.--state]="segment.color">
            {{ segment.labelKey | translate }}
          </small>
        </span>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    .name {
      display: block;
    }
    .legend {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(100%, var(--label) + 2rem), 1fr));
      gap: 4px;
      font-size: 1.4rem;
    }
    .stack {
      align-content: start;
    }
    .chip {
      padding-inline-end: 0;
    }
  `,
})
export class MonitorChart {
  readonly heading = input.required<string>();
  readonly segments = input.required<readonly StatusSegment[]>();
  /** What 100 percent are, where the portal tells it. */
  readonly total = input(0);

  protected readonly percentOf = percentOf;
  /** The length of the longest label, which decides how many columns fit in any language. */
  protected readonly longest = computed(() =>
    Math.max(0, ...this.segments().map(({ labelKey }) => text(labelKey).length)),
  );
  protected readonly whole = computed(() => this.total() || sumOfValues(this.segments()));
}
