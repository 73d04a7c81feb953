import { Component, computed, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDownOutline } from 'ionicons/icons';
import { getNameByIds } from '@app/common/choice-labels';
import { getItemsByIds, isSameValue } from '@app/common/records';
import { Choices } from '@app/components/controls/choices';
import type { FilterValue } from '@app/domain/requests/request-query';
import type { Choice } from '@app/domain/session/choice';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** One filter of a request list, where the value 0 means all. A list as its value makes it a multiple choice. */
@Component({
  selector: 'app-request-filter-field',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'field' },
  template: `
    <span aria-hidden="true">{{ label() }}</span>
    <button
      type="button"
      [attr.aria-label]="label() + ' ' + (chosen() || ('common.all' | translate))"
      (click)="choose()"
    >
      @if (chosen()) {
        <span>{{ chosen() }}</span>
      } @else {
        <em>{{ 'common.all' | translate }}</em>
      }
      <ion-icon name="chevron-down-outline" />
    </button>
  `,
})
export class RequestFilterField {
  private readonly choices = inject(Choices);

  readonly label = input.required<string>();
  readonly options = input.required<readonly Choice[] | undefined>();
  readonly value = input.required<FilterValue | null | undefined>();
  /** The field shows a new choice only once it comes back as `value`. */
  readonly confirmed = output<FilterValue>();

  protected readonly chosen = computed(() => {
    const [options = [], value] = [this.options(), this.value()];
    if (!Array.isArray(value)) return getItemsByIds(options, value).at(0)?.label;
    // With "all" come the values of all others, whose names would say less.
    return value.some((one) => isSameValue(one, 0)) ? '' : getNameByIds(options, value);
  });

  constructor() {
    addIcons({ chevronDownOutline });
  }

  protected async choose(): Promise<void> {
    const [options = [], value] = [this.options(), this.value()];
    const sheet = { title: this.label(), isRequestList: true };
    const chosen = Array.isArray(value)
      ? await this.choices.chooseSeveral(options, value, sheet)
      : await this.choices.choose(options, value ?? null, sheet);
    if (chosen !== undefined) this.confirmed.emit(chosen);
  }
}
