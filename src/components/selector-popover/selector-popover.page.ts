import { Component, computed, input, linkedSignal, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { checkmark } from 'ionicons/icons';
import { Sheet } from '@app/providers/sheets';
import { matchingOptions, OptionItem, OptionValue, selectedValues } from './selection';

export interface SelectorResult {
  /** The chosen value, or in multiple choice the chosen values in the order of the options. */
  filterConditionitem: OptionValue | OptionValue[] | undefined;
  name: string;
}

/** The app's choice sheet: one option or several, narrowed by a search where there are many. */
@Component({
  selector: 'app-selector-popover',
  imports: [IonIcon, TranslatePipe],
  templateUrl: './selector-popover.page.html',
})
export class SelectorPopoverPage extends Sheet<SelectorResult> {
  readonly filterItems = input.required<readonly OptionItem[]>();
  readonly filterConditions = input<unknown>();
  readonly name = input('');
  readonly tranTitle = input('');
  readonly mode = input<'Single' | 'Muti'>('Single');
  readonly isfilter = input(false);
  readonly isShowAllSelectBox = input(false);
  readonly allSelectBoxLabel = input('Select All');
  readonly okButtonLabel = input('');
  readonly selectionStyle = input<'checkmark' | 'radio'>('checkmark');
  readonly centerTitle = input(false);

  protected readonly isMultiple = computed(() => this.mode() === 'Muti');
  protected readonly typed = signal('');
  protected readonly shown = computed(() => matchingOptions(this.filterItems(), this.typed()));
  protected readonly selection = linkedSignal(() =>
    selectedValues(this.filterItems(), this.filterConditions(), this.isMultiple()),
  );
  protected readonly shownCount = computed(
    () => this.shown().filter(({ value }) => this.selection().has(value)).length,
  );

  constructor() {
    super();
    addIcons({ checkmark });
  }

  protected choose({ value }: OptionItem): void {
    if (!this.isMultiple()) return this.selection.set(new Set([value]));
    const selection = new Set(this.selection());
    if (!selection.delete(value)) selection.add(value);
    this.selection.set(selection);
  }

  /** Takes in every option on the screen, or all of them out when they are in; hidden ones stay as they are. */
  protected toggleAllSelectBox(): void {
    const selection = new Set(this.selection());
    const isAllSelected = this.shownCount() === this.shown().length;
    for (const { value } of this.shown()) {
      if (isAllSelected) selection.delete(value);
      else selection.add(value);
    }
    this.selection.set(selection);
  }

  protected ok(): void {
    const chosen = this.filterItems()
      .map(({ value }) => value)
      .filter((value) => this.selection().has(value));
    this.confirm({
      filterConditionitem: this.isMultiple() ? chosen : chosen[0],
      name: this.name(),
    });
  }
}
