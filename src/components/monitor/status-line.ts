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
        @for (segment of present(); track segment.labelKey) {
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
  readonly segments = input.required<readonly StatusSegment[] | undefined>();

  protected readonly percentOf = percentOf;
  protected readonly present = computed(() => this.segments()?.filter(isPresent) ?? []);
  protected readonly total = computed(() => sumOfValues(this.present()));
}
