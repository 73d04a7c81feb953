import { Component, computed, input, linkedSignal, signal } from '@angular/core';
import { getBoolean } from '@app/common/records';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';
import { OptionList } from '../option-list/option-list';
import { SearchField } from '../search-field/search-field';
import {
  matchingOptions,
  offerOfAll,
  OptionItem,
  selectedValues,
  Selection,
  toggleAll,
  toggleOption,
  toggleWithAll,
} from './selection';

export interface SelectorResult {
  /** The chosen value, or in multiple choice the chosen values in the order of the options. */
  filterConditionitem: unknown;
  name: string;
}

/** The app's choice sheet: one option or several, narrowed by a search where there are many. */
@Component({
  selector: 'app-selector-popover',
  imports: [OptionList, SearchField, TranslatePipe],
  templateUrl: './selector.sheet.html',
  styles: `
    .head {
      flex: none;
    }
    .title {
      flex: 1;
      min-width: 0;
    }
    .centered {
      text-align: center;
    }
  `,
})
export class SelectorSheet extends Sheet<SelectorResult> {
  readonly filterItems = input.required<readonly OptionItem[]>();
  /** What is chosen now: a value, a list, or in multiple choice a text with commas. */
  readonly filterConditions = input<unknown>();
  /** Returned with the answer, and used as the title if there is no other. */
  readonly name = input('');
  readonly tranTitle = input('');
  readonly mode = input<'Single' | 'Muti' | ''>('Single');
  /** "true" offers a search. */
  readonly isfilter = input('');
  readonly isShowAllSelectBox = input(false);
  readonly allSelectBoxLabel = input('');
  readonly okButtonLabel = input('');
  readonly selectionStyle = input('checkmark');
  readonly centerTitle = input<boolean | string>(false);
  /** The lists of requests: the value 0 means all, and single choice leaves out what cannot be chosen. */
  readonly isRequestList = input(false);

  protected readonly isMultiple = computed(() => this.mode() === 'Muti');
  protected readonly isCentered = computed(() => getBoolean(this.centerTitle()));
  protected readonly typed = signal('');
  protected readonly shown = computed(() => {
    const matching = matchingOptions(this.filterItems(), this.typed());
    const hidesDisabled = this.isRequestList() && !this.isMultiple();
    return hidesDisabled ? matching.filter(({ disabled }) => !disabled) : matching;
  });
  protected readonly selection = linkedSignal<Selection>(() =>
    selectedValues(this.filterItems(), this.filterConditions(), this.isMultiple()),
  );
  protected readonly shownCount = computed(
    () => this.shown().filter(({ value }) => this.selection().has(value)).length,
  );
  protected readonly offer = computed(() =>
    this.isMultiple() && !this.isShowAllSelectBox() && !this.isRequestList()
      ? offerOfAll(this.selection(), this.shown())
      : undefined,
  );

  protected choose(item: OptionItem): void {
    const selection = this.selection();
    if (!this.isMultiple()) this.selection.set(new Set([item.value]));
    else if (!this.isRequestList()) this.selection.set(toggleOption(selection, item));
    else this.selection.set(toggleWithAll(selection, item, this.shown(), this.filterItems()));
  }

  protected toggleAllSelectBox(): void {
    this.selection.set(toggleAll(this.selection(), this.shown()));
  }

  protected ok(): void {
    const chosen = this.filterItems()
      .map(({ value }) => value)
      .filter((value) => this.selection().has(value));
    const [single = this.filterConditions()] = chosen;
    this.confirm({ filterConditionitem: this.isMultiple() ? chosen : single, name: this.name() });
  }
}
