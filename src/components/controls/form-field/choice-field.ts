import { booleanAttribute, Component, computed, inject, input, model, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDownOutline } from 'ionicons/icons';
import { isBlank } from '@app/common/blank';
import { getSelectLabels } from '@app/common/choice-labels';
import { Choices } from '../choices';
import {
  OptionItem,
  OptionValue,
  selectedValues,
} from '@app/components/controls/selector/selection';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { FormField } from './form-field';

export const MAX_OPTIONS_WITHOUT_SEARCH = 12;

/** One or several of the choices that a sheet offers: `[(value)]` holds an id, or with `several` a list of them. */
@Component({
  selector: 'app-choice-field',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'field' },
  template: `
    <span [id]="id + '-label'">
      {{ label() }}
      @if (hasStar()) {
        <span class="error" role="img" [attr.aria-label]="'common.required' | translate">*</span>
      }
    </span>
    <button
      type="button"
      [id]="id"
      [disabled]="disabled()"
      [attr.aria-labelledby]="id + '-label ' + id"
      [attr.aria-invalid]="!!message()"
      [attr.aria-describedby]="errorId()"
      (click)="choose()"
    >
      @if (chosen()) {
        <span>{{ summary() || chosen() }}</span>
      } @else {
        <em>{{ placeholder() || ('task.taskQuestionList.Chooseitem' | translate) }}</em>
      }
      <ion-icon name="chevron-down-outline" />
    </button>
    @if (message()) {
      <small class="error" role="alert" [id]="errorId()">{{ message() }}</small>
    }
  `,
})
export class ChoiceField<V> extends FormField {
  private readonly choices = inject(Choices);

  readonly options = input.required<readonly OptionItem[]>();
  readonly value = model<V>();
  /** Every answer of the sheet, also the one that was there before. */
  readonly confirmed = output<V>();
  readonly several = input(false, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });
  /** Shown while nothing is chosen, for example "All" in a filter. */
  readonly placeholder = input('');
  /** Shown in place of the chosen labels. */
  readonly summary = input('');
  /** Adds a first row with this text to the sheet, which selects all options. */
  readonly all = input('');
  /** The sheet's heading, where it is not the label. */
  readonly sheetTitle = input('');
  /** Whether the sheet has a search field; by default a long list does. */
  readonly searchable = input<boolean>();
  /** Cuts a long row of labels and says how many there are. */
  readonly abbreviated = input(false, { transform: booleanAttribute });

  protected readonly chosen = computed(() => {
    const chosen = selectedValues(this.options(), this.value(), this.several());
    const options = this.options().filter(({ value }) => chosen.has(value));
    if (this.abbreviated()) return getSelectLabels(options, [...chosen]);
    return options.map(({ label }) => label).join(', ');
  });

  constructor() {
    super();
    addIcons({ chevronDownOutline });
  }

  /** A value that the options lack is not shown, so it does not count. */
  protected isEmpty(): boolean {
    return !this.chosen() || isBlank(String(this.value()));
  }

  protected async choose(): Promise<void> {
    const title = this.sheetTitle() || this.label();
    const search = this.searchable() ?? this.options().length > MAX_OPTIONS_WITHOUT_SEARCH;
    const current = this.value() as OptionValue & OptionValue[];
    const chosen = this.several()
      ? await this.choices.chooseSeveral(this.options(), current ?? [], {
          title,
          search,
          all: this.all(),
        })
      : await this.choices.choose(this.options(), current, { title, search });
    if (chosen === undefined) return;
    this.value.set(chosen as V);
    this.confirmed.emit(chosen as V);
  }
}
