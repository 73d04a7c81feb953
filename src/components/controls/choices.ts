import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { messageHtml } from '@app/common/escape-html';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import type { OptionItem, OptionValue } from './selector/selection';
import { SelectorSheet } from './selector/selector.sheet';

export interface ChoiceOptions {
  title: string;
  /** Offers a search field, for lists that are longer than a screen. */
  search?: boolean;
  /** What the button that confirms says in place of "OK". */
  ok?: string;
  /** The options are those of a request list: the value 0 means all. */
  isRequestList?: boolean;
}

export interface ChoicesOptions extends ChoiceOptions {
  /** A first row that takes in all options; true or its text. */
  all?: boolean | string;
}

export interface QuestionOptions {
  title?: string;
  yes?: string;
  no?: string;
}

/** Asks the user to choose: callers get a value, or nothing when the sheet was closed without an answer. */
@Injectable({ providedIn: 'root' })
export class Choices {
  private readonly sheets = inject(Sheets);
  private readonly translate = inject(TranslateService);
  private readonly uiTool = inject(UiTool);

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

  /** A question before something that is hard to undo: whether the user said yes. */
  async confirm(question: string, { title, yes, no }: QuestionOptions = {}): Promise<boolean> {
    const text = (key: string) => this.translate.instant(key) as string;
    const answer = await this.uiTool.ask({
      header: title ?? text('common.confirm'),
      message: messageHtml(question),
      buttons: [
        { text: no ?? text('common.no'), role: 'cancel' },
        { text: yes ?? text('common.yes'), role: 'confirm' },
      ],
    });
    return answer === 'confirm';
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
      tranTitle: title,
      isfilter: String(!!search),
      okButtonLabel: ok ?? '',
      isRequestList,
      isShowAllSelectBox: !!all,
      allSelectBoxLabel: typeof all === 'string' ? all : '',
      mode,
    });
    return result?.filterConditionitem;
  }
}
