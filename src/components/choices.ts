import { inject, Injectable } from '@angular/core';
import { Sheets } from '@app/providers/sheets';
import { OptionItem, OptionValue } from './selector-popover/selection';
import { SelectorPopoverPage } from './selector-popover/selector-popover.page';

export interface ChoiceOptions {
  title: string;
  /** Offers a search field, for lists that are longer than a screen. */
  search?: boolean;
}

/** Asks the user to choose: callers get a value, or nothing when the sheet was closed without an answer. */
@Injectable({ providedIn: 'root' })
export class Choices {
  private readonly sheets = inject(Sheets);

  async choose<V extends OptionValue>(
    items: readonly OptionItem<V>[],
    current: V | undefined,
    { title, search = false }: ChoiceOptions,
  ): Promise<V | undefined> {
    const result = await this.sheets.open(SelectorPopoverPage, {
      filterItems: items,
      filterConditions: current,
      tranTitle: title,
      isfilter: search,
    });
    return result?.filterConditionitem as V | undefined;
  }

  async chooseSeveral<V extends OptionValue>(
    items: readonly OptionItem<V>[],
    current: readonly V[],
    { title, search = false }: ChoiceOptions,
  ): Promise<V[] | undefined> {
    const result = await this.sheets.open(SelectorPopoverPage, {
      filterItems: items,
      filterConditions: current,
      tranTitle: title,
      isfilter: search,
      mode: 'Muti',
    });
    return result?.filterConditionitem as V[] | undefined;
  }
}
