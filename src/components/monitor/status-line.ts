/*
 * Draws a share bar over the segments and lists their percentages beneath it. The bar gets the
 * full list, while the legend goes through a filter, and its percentages are counted against the
 * sum of what the filter left.
 */
import { Component, computed, input } from '@angular/core';
import { percentOf, sumOfValues } from '@app/common/percent';
import { ShareBar } from '@app/components/controls/share-bar/share-bar';
import { isPresent, type StatusSegment } from '@app/domain/monitor/status-segments';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The bar of a row, with its legend as small print. Without a list it shows nothing. */
@Component({
  selector: 'app-status-line',
  imports: [ShareBar, TranslatePipe],
  host: { style: 'display: block' },
  template: `
    @if (segments(); as all) {
      <app-share-bar [shares]="all" />
      <small>
        @if (heading()) {
          <b>{{ heading() }}</b>
        }
        @for (segment of legend(); track segment.labelKey) {
          <span class="chip" [style.--state]="segment.color">
            {{ percentOf(segment.value, total()) }}% {{ segment.labelKey | translate }}
          </span>
        }
      </small>
    }
  `,
  styles: `
    small {
      display: flex;
      flex-wrap: wrap;
      column-gap: 4px;
    }
  `,
})
export class StatusLine {
  /**
   * The parent must bind it, though `undefined` is allowed and hides bar and legend; an empty list
   * still draws the bar.
   */
  readonly segments = input.required<readonly StatusSegment[] | undefined>();
  readonly heading = input('');

  protected readonly percentOf = percentOf;
  /** Shares of 0 are left out, unless there are no others. */
  protected readonly legend = computed(() => {
    const all = this.segments() ?? [];
    return all.some(isPresent) ? all.filter(isPresent) : all;
  });
  /**
   * Values of 3, 0 and 1 give a legend of 3 and 1 with a total of 4.
   */
  protected readonly total = computed(() => sumOfValues(this.legend()));
}
