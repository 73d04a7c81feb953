import { Component, computed, inject, output, signal } from '@angular/core';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { SearchField } from '@app/components/controls/search-field/search-field';
import type { WorkflowItem } from '@app/domain/tickets/ticket';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { NewTickets } from '@app/providers/tickets/new-tickets';

const MIN_SEARCH_LENGTH = 3;

/** Finds a workflow by its name while the user types. */
@Component({
  selector: 'app-workflow-search',
  imports: [ListState, SearchField, TranslatePipe],
  host: { class: 'rows' },
  template: `
    <app-search-field
      [placeholder]="'supervisor.journalFilter.Search' | translate"
      [text]="typed()"
      (textChange)="getItems($event)"
    />
    @if (isSearching()) {
      @for (item of found(); track $index) {
        <button type="button" class="row" (click)="chosen.emit(item)">
          <span>
            <b>{{ item.ticketName }}</b>
            <small>{{ item.categoryName }}</small>
          </span>
        </button>
      } @empty {
        <app-list-state
          [none]="'common.noResults' | translate"
          [of]="load"
          (retry)="getItems(typed(), { silent: false })"
        />
      }
    }
  `,
})
export class WorkflowSearch {
  private readonly newTickets = inject(NewTickets);

  readonly chosen = output<WorkflowItem>();

  protected readonly load = new ListLoad();
  protected readonly typed = signal('');
  protected readonly found = signal<WorkflowItem[]>([]);
  protected readonly isSearching = computed(() => this.typed().trim().length >= MIN_SEARCH_LENGTH);

  end(): void {
    void this.getItems('');
  }

  /**
   * While the user types, errors are shown in the list alone, since an alert after each letter would close the keyboard.
   * Whoever tries again after the end of the session is asked to log in.
   */
  protected async getItems(typed: string, options = { silent: true }): Promise<void> {
    this.typed.set(typed);
    if (!this.isSearching()) {
      this.load.cancel();
      return this.found.set([]);
    }
    const search = () => this.newTickets.search(typed.trim());
    const { reply, error } = await this.load.call(search, options);
    if (reply || error) this.found.set(reply ?? []);
  }
}
