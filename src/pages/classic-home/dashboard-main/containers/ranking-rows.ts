/*
 * Renders a ranking as rows with a figure, a name and a bar, or a short text if it has no entries.
 * The content of a row is written once as a template and placed in a button if the entry has a
 * UPC, otherwise in a plain element. A tap on such a button emits the UPC and leaves the reaction
 * to the parent.
 */
import { Component, computed, input, output } from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { ShareBar } from '@app/components/controls/share-bar/share-bar';
import type { Ranking } from '@app/domain/analytics/sales-ranking';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** What sold best or worst: each entry with its figure, and a bar beside those of the others. */
@Component({
  selector: 'app-ranking-rows',
  imports: [NgTemplateOutlet, ShareBar, TranslatePipe],
  host: { class: 'rows' },
  template: `
    <h3>{{ heading() }}</h3>
    @if (ranking().asOf; as date) {
      <small>{{ 'dashboard.sales.asOf' | translate: { date } }}</small>
    }
    @for (entry of ranking().entries; track $index) {
      <ng-template #content>
        <b class="tag">{{ entry.figure }}</b>
        <span>
          <b>{{ entry.name }}</b>
          <small>{{ entry.department ?? entry.description }}</small>
          <app-share-bar
            [shares]="[{ value: entry.sold, color: 'var(--accent)' }]"
            [total]="most()"
          />
        </span>
      </ng-template>
      @if (entry.upc; as upc) {
        <button class="row" (click)="chosen.emit(upc)">
          <ng-container [ngTemplateOutlet]="content" />
        </button>
      } @else {
        <div class="row"><ng-container [ngTemplateOutlet]="content" /></div>
      }
    } @empty {
      <p>
        <small>{{ 'dashboard.sales.none' | translate }}</small>
      </p>
    }
  `,
})
export class RankingRows {
  readonly heading = input.required<string>();
  readonly ranking = input.required<Ranking>();
  /** Emits the UPC of the tapped item. */
  readonly chosen = output<string>();

  /**
   * The total of all bars, so the largest entry fills its bar: with 40, 25 and 10 sold, the second
   * covers 25 of 40. The leading 0 matters for an empty ranking, where Math.max would otherwise
   * give -Infinity.
   */
  protected readonly most = computed(() =>
    Math.max(0, ...this.ranking().entries.map(({ sold }) => sold)),
  );
}
