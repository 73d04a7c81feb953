/*
 * Lets the user search entries that are grouped by letter, and tick them by key. The parent passes
 * the entries and shares the set of ticked keys through a two-way model. The search text is one
 * signal, from which the found entries and their groups are computed again. The chips are computed
 * from the ticked keys and the full list instead, so a search does not remove the chip of an entry
 * that it filters out.
 */
import { Component, computed, ElementRef, inject, input, model, signal } from '@angular/core';
import { letterGroups } from '@app/common/letter-groups';
import { toggled } from '@app/common/records';
import { searchTest } from '@app/common/search';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { NameChips } from '../name-chips/name-chips';
import { SearchField } from '../search-field/search-field';

export interface LetterEntry {
  /** Entries with one key are chosen together. */
  key: string;
  /** Grouped and searched by this. */
  title: string;
  detail?: string | null;
  /** The name whose initials the row shows, if it is not the title. */
  name?: string | null;
}

/** People or addresses from A to Z, to be searched and ticked. */
@Component({
  selector: 'app-letter-picker',
  imports: [NameAbbreviationsPipe, NameChips, SearchField, TranslatePipe],
  templateUrl: './letter-picker.html',
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr) auto;
      align-items: start;
      margin-inline-end: -12px;
    }
    app-search-field,
    app-name-chips {
      grid-column: span 2;
      margin: 0 12px 12px 0;
    }
    section {
      content-visibility: auto;
      contain-intrinsic-size: auto 200px;
      overflow-wrap: anywhere;
    }
    .option {
      margin: 0;
      padding-inline-end: 12px;
    }
    .option > .avatar {
      flex: none;
      background: var(--surface);
    }
    h2 {
      padding-top: 8px;
      color: var(--muted);
    }
    .option small {
      display: block;
    }
    nav {
      position: sticky;
      top: 0;
      max-height: calc(100dvh - 220px);
      overflow-y: auto;
      scrollbar-width: none;
    }
    nav > button {
      display: block;
      width: 44px;
      height: 44px;
      color: var(--accent);
      font-weight: 700;
      text-align: center;
    }
  `,
})
export class LetterPicker {
  readonly entries = input.required<readonly LetterEntry[]>();
  /** The keys of the ticked entries. */
  readonly chosen = model.required<ReadonlySet<string>>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected readonly search = signal('');
  /**
   * Spaces alone do not count as a search here, though `groups` hands the text on untrimmed.
   */
  protected readonly isSearching = computed(() => !!this.search().trim());
  protected readonly groups = computed(() => {
    const isFound = searchTest(this.search());
    const found = this.entries().filter(({ title }) => isFound(title));
    return letterGroups(found, ({ title }) => title);
  });
  /**
   * Built from all entries, not from the found ones. Where several share a key, the map keeps the
   * last, so they give one chip.
   */
  private readonly byKey = computed(() => new Map(this.entries().map((one) => [one.key, one])));
  /**
   * Follows the order of the chosen set. A key without an entry becomes an empty array, which
   * `flatMap` drops: it stays chosen but has no chip.
   */
  protected readonly chips = computed(() =>
    [...this.chosen()].flatMap((key) => this.byKey().get(key) ?? []),
  );

  protected toggle({ key }: LetterEntry): void {
    this.chosen.update((chosen) => toggled(chosen, key));
  }

  /** Also moves the focus, so that the keyboard goes on from there. */
  protected scrollTo(letter: string): void {
    const group = this.host.querySelector<HTMLElement>(`[data-letter="${letter}"]`);
    if (!group) return;
    // A section cannot take the focus without a tab index, and -1 keeps it out of the tab order.
    group.tabIndex = -1;
    // Without `preventScroll` the browser would jump to the group at once, and nothing would be
    // left for the smooth scroll.
    group.focus({ preventScroll: true });
    group.scrollIntoView({ behavior: 'smooth' });
  }
}
