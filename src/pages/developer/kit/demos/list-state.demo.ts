/*
 * Shows the three resting states of a list load, and below them a foldable group with a long,
 * searchable list. Each load on top is put into its state by `ended` without a request, and
 * `retry` then runs a real call on it. In the group, `typed` feeds `found`, `found` feeds `rows`,
 * and the template draws only the rows that `rows.shown()` gives out.
 */
import { Component, computed, signal } from '@angular/core';
import { ToggleController } from '@app/common/toggle-controller';
import { samplePeople } from './demo-data';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { SearchField } from '@app/components/controls/search-field/search-field';
import { matchingOptions } from '@app/components/controls/selector/selection';
import { ToggleHead } from '@app/components/controls/toggle-head/toggle-head';
import { pause } from '@app/common/pause';
import { Refusal } from '@app/domain/portal/reply-check';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';

@Component({
  selector: 'app-list-state-demo',
  imports: [ListEnd, ListState, SearchField, ToggleHead],
  template: `
    @for (list of lists; track list.title) {
      <section>
        <div class="head">
          <h2>{{ list.title }}</h2>
        </div>
        <app-list-state
          none="Nothing waits for you"
          hint="New tickets show up here."
          [of]="list.load"
          (retry)="retry(list.load)"
        />
      </section>
    }
    <button [appToggle]="group">
      <h2>A long list, in a group</h2>
      <span class="count">{{ found().length }}</span>
    </button>
    @if (group.expanded) {
      <app-search-field [(text)]="typed" />
      @for (person of rows.shown(); track person.value) {
        <button class="row">
          <b class="tag">{{ person.value }}</b>
          <span>
            <b>{{ person.label }}</b>
          </span>
        </button>
      }
      <app-list-end [of]="rows" />
    }
  `,
})
export class ListStateDemo {
  /**
   * Each entry has a `ListLoad` of its own, so a retry in one section leaves the others alone.
   */
  protected readonly lists = [
    { title: 'On its way', load: ended('loading') },
    { title: 'Empty', load: ended('loaded') },
    { title: 'Failed', load: ended('failed') },
  ];
  protected readonly group = new ToggleController();
  protected readonly typed = signal('');
  private readonly people = samplePeople(1000);
  /**
   * Recomputed when the typed text changes. The head of the group shows its length, so the count
   * is there even while the group is closed.
   */
  protected readonly found = computed(() => matchingOptions(this.people, this.typed()));
  /**
   * Receives the signals themselves, not their values. It has to stay below `found` and `typed`,
   * since fields are set up from top to bottom.
   */
  protected readonly rows = longList(this.found, this.typed);

  /**
   * Ends in a refusal whichever list is retried: the call waits a second, so that the waiting
   * state can be seen, and then rejects.
   */
  protected retry(load: ListLoad): void {
    // A function, so that the rejected promise exists only after the pause and not before somebody
    // handles it.
    const refuse = () => Promise.reject(new Refusal('This store is closed.'));
    void load.call(() => pause(1000).then(refuse), { silent: true });
  }
}

/**
 * Sets the state by hand on a fresh load. No call has run, so there is no data or error from one
 * behind it.
 */
function ended(state: 'loading' | 'loaded' | 'failed'): ListLoad {
  const load = new ListLoad();
  load.state.set(state);
  return load;
}
