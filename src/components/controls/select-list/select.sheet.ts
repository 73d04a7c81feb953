/*
 * Turns the given items into options, keeps the selection for the whole list and passes on only a
 * part of it to be shown: one page, or all matches of a search. Since the selection is kept apart
 * from what is shown, it outlasts a change of page or search. Both ways of answering end in
 * `confirm` with a list of ids.
 */
import { Component, computed, input, linkedSignal, signal } from '@angular/core';
import { appState } from '@app/common/app-state';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';
import { OptionList } from '../option-list/option-list';
import { SearchField } from '../search-field/search-field';
import {
  matchingOptions,
  OptionItem,
  OptionValue,
  selectedValues,
  Selection,
  toggleOption,
} from '@app/components/controls/selector/selection';
import { NewPaging } from './new-paging';

/**
 * The mark `selected` counts only if several can be chosen.
 */
export interface SelectItem {
  id: OptionValue;
  label: string;
  selected?: boolean;
}

/** A sheet for long lists: one choice closes it at once, several are sent together. It answers with a list of ids. */
@Component({
  selector: 'app-select',
  imports: [NewPaging, OptionList, SearchField, TranslatePipe],
  templateUrl: './select.sheet.html',
})
export class SelectSheet extends Sheet<OptionValue[]> {
  readonly title = input('');
  readonly multiple = input<'true' | 'false'>('false');
  readonly canSearch = input<'true' | 'false'>('true');
  readonly data = input<readonly SelectItem[]>([]);
  readonly selectedValue = input<unknown>();

  protected readonly isMultiple = computed(() => this.multiple() === 'true');
  private readonly options = computed(() =>
    this.data().map(({ id, ...item }): OptionItem => ({ ...item, value: id })),
  );
  /**
   * Holds the options' own ids, even if the current choice came as text. New data or a new current
   * choice computes it afresh and drops what was tapped.
   */
  protected readonly selection = linkedSignal<Selection>(() =>
    selectedValues(this.options(), this.selectedValue(), this.isMultiple()),
  );
  protected readonly typed = signal('');
  /** Every change of the search returns to the first page. */
  protected readonly pageNum = linkedSignal({ source: this.typed, computation: () => 1 });
  /** Search results are shown without pages. */
  protected readonly shown = computed(() => {
    if (this.typed()) return matchingOptions(this.options(), this.typed());
    // Page 3 at 20 items a page gives the end 60 and the slice from 40; of 45 items that leaves
    // the last 5.
    const end = this.pageNum() * appState.PAGE_SIZE;
    return this.options().slice(end - appState.PAGE_SIZE, end);
  });

  protected choose(item: OptionItem): void {
    if (this.isMultiple()) this.selection.set(toggleOption(this.selection(), item));
    else this.confirm([item.value]);
  }

  protected submit(): void {
    // A set keeps the order in which ids were added, so the answer is read off the whole list
    // instead: taps on 45 and then 5 give 5, 45.
    const ids = this.options().map(({ value }) => value);
    this.confirm(ids.filter((id) => this.selection().has(id)));
  }
}
