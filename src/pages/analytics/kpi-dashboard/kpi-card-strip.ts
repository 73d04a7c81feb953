/*
 * Shows the cards as buttons in a scrolling strip, with a dot for each page if there are several.
 * The scroll offset of the strip determines the active page, whether the user swipes or presses a
 * dot. For both directions `measure` reads the layout afresh, and the paging functions convert
 * between page and offset. Which card is selected is independent of the page in view.
 */
import {
  Component,
  computed,
  effect,
  type ElementRef,
  input,
  model,
  signal,
  viewChild,
} from '@angular/core';
import {
  offsetOfPage,
  pageAtOffset,
  pageCount,
  type Strip,
} from '@app/domain/analytics/card-paging';
import { type KpiCardView, kpiTrendLabel } from '@app/domain/analytics/kpi-cards';
import { versusLabel } from '@app/domain/analytics/kpi-filter';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { TrendBadge } from '../trend-badge';

/** The cards of the indicators in a horizontal strip, two on each page. */
@Component({
  selector: 'app-kpi-card-strip',
  imports: [TranslatePipe, TrendBadge],
  template: `
    <div #strip class="strip" (scroll)="followScroll()">
      @for (card of cards(); track $index) {
        <button
          class="card"
          [attr.aria-pressed]="card.id === selectedId()"
          (click)="card.id && selectedId.set(card.id)"
        >
          <b>{{ card.label }}</b>
          <b class="figure">{{ card.scenario1ValueLabel }}</b>
          <app-trend-badge [direction]="card.trend.direction" [isCost]="card.isCost">
            {{ trendLabel(card.trend) }}
          </app-trend-badge>
          <small>{{ versusLabel(versus()) }} {{ card.scenario2ValueLabel }}</small>
        </button>
      }
    </div>
    @if (pages().length > 1) {
      <div class="dots">
        @for (page of pages(); track page) {
          <button
            [attr.aria-label]="
              'sollant.kpi.cardPage' | translate: { page: page + 1, pages: pages().length }
            "
            [attr.aria-current]="page === activePage() || null"
            (click)="scrollToPage(page)"
          ></button>
        }
      </div>
    }
  `,
  styleUrl: './kpi-card-strip.css',
})
export class KpiCardStrip {
  readonly cards = input.required<readonly KpiCardView[]>();
  /** The id of the series with which the cards are compared. */
  readonly versus = input.required<string>();
  /**
   * Two-way: pressing a card that has an id writes it here, and the parent can set it too.
   */
  readonly selectedId = model.required<string>();

  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');

  /**
   * Page numbers start at 0, so three pages give [0, 1, 2]; the label of a dot adds 1.
   */
  protected readonly pages = computed(() => [...Array(pageCount(this.cards().length)).keys()]);
  protected readonly activePage = signal(0);
  protected readonly trendLabel = kpiTrendLabel;
  protected readonly versusLabel = versusLabel;

  constructor() {
    // Scrolls back to the first page when new figures arrive.
    effect(() => {
      // Read only so that the effect depends on the cards and runs again when they change.
      this.cards();
      this.strip().nativeElement.scrollLeft = 0;
      this.activePage.set(0);
    });
  }

  protected scrollToPage(page: number): void {
    const left = offsetOfPage(this.measure(), page);
    this.strip().nativeElement.scrollTo({ left, behavior: 'smooth' });
    // Marks the dot at once; the scroll events of the smooth movement then update it through
    // followScroll.
    this.activePage.set(page);
  }

  protected followScroll(): void {
    this.activePage.set(pageAtOffset(this.measure(), this.strip().nativeElement.scrollLeft));
  }

  private measure(): Strip {
    const { children, scrollWidth, clientWidth } = this.strip().nativeElement;
    // These positions are relative to the viewport, but the scroll offset cancels out in the
    // difference between two cards.
    const [first, second] = Array.from(children, (card) => card.getBoundingClientRect());
    // The stride runs from the start of one card to the start of the next, gap included: cards at
    // 16 and 176 give 160. A single card gives its own width, an empty strip the visible width.
    // The range is the furthest possible offset: content of 640 in a strip of 360 leaves 280, and
    // content that fits leaves 0.
    return {
      cards: children.length,
      stride: (second && second.left - first.left) || first?.width || clientWidth,
      range: Math.max(0, scrollWidth - clientWidth),
    };
  }
}
