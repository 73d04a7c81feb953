import { inject, Injectable } from '@angular/core';
import { text } from '@app/common/text';
import { Sheets } from '@app/providers/ui/sheets';
import type { OptionItem, OptionValue } from './selector/selection';
import { SelectorSheet } from './selector/selector.sheet';

export interface ChoiceOptions {
  /** A text key, or a finished text. The same goes for `ok` and `all`. */
  title: string;
  /** Offers a search field, for lists that are longer than a screen. */
  search?: boolean;
  /** The label of the button that confirms, "OK" by default. */
  ok?: string;
  /** The options are those of a request list: the value 0 means all. */
  isRequestList?: boolean;
}

export interface ChoicesOptions extends ChoiceOptions {
  /** Adds a first row that selects all options: true, or the text of that row. */
  all?: boolean | string;
}

/**
 * Asks the user to choose and confirm: callers get a value, or nothing when the sheet was closed without an answer.
 * For actions, which run on the first tap, there is `UiTool.menu`.
 */
@Injectable({ providedIn: 'root' })
export class Choices {
  private readonly sheets = inject(Sheets);

  async choose<V extends OptionValue>(
    items: readonly OptionItem<V>[],
    current: OptionValue,
    options: ChoiceOptions,
  ): Promise<V | undefined> {
    const chosen = await this.ask(items, current, options);
    return items.find(({ value }) => value === chosen)?.value;
  }

  async chooseSeveral<V extends OptionValue>(
    items: readonly OptionItem<V>[],
    current: readonly OptionValue[],
    options: ChoicesOptions,
  ): Promise<V[] | undefined> {
    return (await this.ask(items, current, options, 'Muti')) as V[] | undefined;
  }

  private async ask(
    items: readonly OptionItem[],
    current: unknown,
    { title, search, ok, isRequestList = false, all = false }: ChoicesOptions,
    mode: 'Single' | 'Muti' = 'Single',
  ): Promise<unknown> {
    const result = await this.sheets.open(SelectorSheet, {
      filterItems: items,
      filterConditions: current,
      tranTitle: text(title),
      isfilter: String(!!search),
      okButtonLabel: text(ok ?? ''),
      isRequestList,
      isShowAllSelectBox: !!all,
      allSelectBoxLabel: typeof all === 'string' ? text(all) : '',
      mode,
    });
    return result?.filterConditionitem;
  }
}
