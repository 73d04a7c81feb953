import { booleanAttribute, Component, computed, inject, input, model, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { chevronDownOutline } from 'ionicons/icons';
import { Choices } from '../choices';
import {
  OptionItem,
  OptionValue,
  selectedValues,
} from '@app/components/controls/selector/selection';
import { fieldError } from './required-form';

export const MOST_WITHOUT_SEARCH = 12;

let fields = 0;

/** One or several of the choices that a sheet offers: `[(value)]` holds an id, or with `several` a list of them. */
@Component({
  selector: 'app-choice-field',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'field' },
  template: `
    <span [id]="id + '-label'">
      {{ label() }}
      @if (requiredText()) {
        <span class="error" role="img" [attr.aria-label]="'common.required' | translate">*</span>
      }
    </span>
    <button
      type="button"
      [id]="id"
      [attr.aria-labelledby]="id + '-label ' + id"
      [attr.aria-invalid]="!!complaint()"
      [attr.aria-describedby]="complaint() ? id + '-error' : null"
      (click)="choose()"
    >
      @if (chosen()) {
        <span>{{ chosen() }}</span>
      } @else {
        <em>{{ 'task.taskQuestionList.Chooseitem' | translate }}</em>
      }
      <ion-icon name="chevron-down-outline" />
    </button>
    @if (complaint()) {
      <small class="error" role="alert" [id]="id + '-error'">{{ complaint() }}</small>
    }
  `,
})
export class ChoiceField<V> {
  private readonly choices = inject(Choices);

  readonly label = input.required<string>();
  readonly options = input.required<readonly OptionItem[]>();
  readonly value = model<V>();
  /** Every answer of the sheet, also the one that was there before. */
  readonly confirmed = output<V>();
  readonly several = input(false, { transform: booleanAttribute });
  /** What the form says without a choice. A field that has it is required. */
  readonly requiredText = input('');

  protected readonly complaint = fieldError({ value: this.value, text: this.requiredText });
  protected readonly chosen = computed(() => {
    const chosen = selectedValues(this.options(), this.value(), this.several());
    const options = this.options().filter(({ value }) => chosen.has(value));
    return options.map(({ label }) => label).join(', ');
  });
  protected readonly id = `choice-${++fields}`;

  constructor() {
    addIcons({ chevronDownOutline });
  }

  protected async choose(): Promise<void> {
    const title = this.label();
    const search = this.options().length > MOST_WITHOUT_SEARCH;
    const current = this.value() as OptionValue & OptionValue[];
    const chosen = this.several()
      ? await this.choices.chooseSeveral(this.options(), current ?? [], { title, search })
      : await this.choices.choose(this.options(), current, { title, search });
    if (chosen === undefined) return;
    this.value.set(chosen as V);
    this.confirmed.emit(chosen as V);
  }
}
