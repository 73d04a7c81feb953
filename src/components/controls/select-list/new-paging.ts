/*
 * Shows a row of page buttons once a list has more items than one page holds, and reports the
 * chosen page through the two-way bound `pageNum`. The page count follows from the total and the
 * page size, and it decides the first group of at most four buttons. A tap moves that group and
 * then sets the page.
 */
import { Component, computed, input, linkedSignal, model } from '@angular/core';
import { appState } from '@app/common/app-state';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { firstGroup, groupAround } from './pages';

/** Leads through a long list page by page; its buttons name the items that a page holds. */
@Component({
  selector: 'app-new-paging',
  imports: [TranslatePipe],
  template: `
    @if (total() > pageSize()) {
      <nav [attr.aria-label]="title() || ('sollant.pulse.metric.items' | translate)">
        <span>{{ title() || ('sollant.pulse.metric.items' | translate) }}</span>
        @if (showEnd()) {
          <span class="count">{{ total() }}</span>
        }
        <div>
          @for (page of group(); track page) {
            <button
              class="tag page-button"
              [class.page-button-active]="page === pageNum()"
              [attr.aria-current]="page === pageNum() ? 'page' : null"
              (click)="choose(page)"
            >
              {{ (page - 1) * pageSize() + 1 }}-{{ page * pageSize() }}
            </button>
          }
        </div>
      </nav>
    }
  `,
  styles: `
    div {
      display: flex;
      flex-wrap: wrap;
      gap: 4px;
      margin-top: 8px;
    }
    .count {
      margin-inline-start: 8px;
    }
    .page-button {
      flex: 1;
      min-width: fit-content;
      padding: 0 4px;
      font-size: min(1.6rem, 20px);
    }
    .page-button-active {
      border-color: transparent;
      background: var(--accent);
      color: var(--on-accent);
    }
  `,
})
export class NewPaging {
  readonly title = input('');
  readonly total = input.required<number>();
  readonly pageSize = input(appState.PAGE_SIZE);
  readonly pageNum = model(1);
  readonly showEnd = input(true);

  private readonly pages = computed(() => Math.ceil(this.total() / this.pageSize()));
  /**
   * Writable, yet it starts again at the first group whenever the page count changes. With 45
   * items and 20 to a page there are 3 pages, so the buttons are 1 to 3.
   */
  protected readonly group = linkedSignal(() => firstGroup(this.pages()));

  protected choose(page: number): void {
    // A tap on an outer button moves the group by up to two pages: of 10 pages, a tap on 4 in 1 to
    // 4 gives 3 to 6. The chosen page stays among the buttons.
    this.group.update((group) => groupAround(page, group, this.pages()));
    this.pageNum.set(page);
  }
}
