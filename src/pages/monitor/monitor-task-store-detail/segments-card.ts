import { Component, computed, input, output } from '@angular/core';
import { percentOf, sumOfValues } from '@app/common/percent';
import { ShareBar } from '@app/components/controls/share-bar/share-bar';
import type { StatusSegment } from '@app/domain/monitor/status-segments';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** A bar of shares with a row for each: its count, its name and its percentage. */
@Component({
  selector: 'app-segments-card',
  imports: [ShareBar, TranslatePipe],
  host: { class: 'card', role: 'group', '[attr.aria-label]': 'heading()' },
  template: `
    <h2>{{ heading() }}</h2>
    <app-share-bar [shares]="segments()" />
    @for (segment of segments(); track segment.labelKey) {
      <button class="row" (click)="opened.emit(segment)">
        <b class="tag">
          {{ segment.value }}
          <small>{{ percentOf(segment.value, total()) }}%</small>
        </b>
        <span>
          <b class="chip" [style.--state]="segment.color">
            {{ segment.labelKey | translate: { count: segment.value } }}
          </b>
        </span>
      </button>
    } @empty {
      <small>{{ 'monitorTask.noFigures' | translate }}</small>
    }
  `,
})
export class SegmentsCard<Segment extends StatusSegment> {
  readonly heading = input.required<string>();
  readonly segments = input.required<readonly Segment[]>();
  readonly opened = output<Segment>();

  protected readonly percentOf = percentOf;
  protected readonly total = computed(() => sumOfValues(this.segments()));
}
