/*
 * Shows the current value of one filter field and lets the user pick another from a list. The
 * button doesn't keep the pick: it emits a partial filter, and the new value appears once the
 * parent passes in a new choice. Without options it is disabled and loses its arrow.
 */
import { Component, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDownOutline } from 'ionicons/icons';
import { Choices } from '@app/components/controls/choices';
import type { FilterChoice } from '@app/domain/analytics/filter';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/**
 * A button for one choice of a filter. With a label it looks like a form field, without one like a chip of the filter
 * bar.
 */
@Component({
  selector: 'app-filter-choice-button',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'field', '[class.compact]': '!label()' },
  template: `
    @let of = choice();
    @if (label()) {
      <span aria-hidden="true">{{ label() }}</span>
    }
    <button
      type="button"
      [disabled]="!of.options.length"
      [attr.aria-label]="(label() || (of.title | translate)) + ': ' + of.shown"
      (click)="choose()"
    >
      <span>{{ of.shown }}</span>
      @if (of.options.length) {
        <ion-icon name="chevron-down-outline" />
      }
    </button>
  `,
  styles: `
    /* Nothing to press, but still something to read. */
    button:disabled {
      background: var(--surface);
      opacity: 1;
    }
    :host(.compact) {
      flex: auto;
    }
    :host(.compact) > button {
      gap: 2px;
      padding: 8px 6px 8px 10px;
      font-size: 1.4rem;
      font-weight: var(--strong);
    }
    :host(.compact) ion-icon {
      font-size: 16px;
    }
  `,
})
export class FilterChoiceButton<Filter> {
  private readonly choices = inject(Choices);

  readonly choice = input.required<FilterChoice<Filter>>();
  /**
   * An empty label selects the compact look, and the title of the choice then serves as the
   * accessible name.
   */
  readonly label = input('');
  /** Emits only if the value has changed. */
  readonly changed = output<Partial<Filter>>();

  constructor() {
    addIcons({ chevronDownOutline });
  }

  protected async choose(): Promise<void> {
    // Read once before the wait, so that the comparison and `change` belong to the choice whose
    // list was opened, even if the input changes meanwhile.
    const { options, value, title, search, ok, change } = this.choice();
    const chosen = await this.choices.choose(options, value, { title, search, ok });
    // Undefined counts as no pick. Dropping an equal value spares the parent a change that changes
    // nothing.
    if (chosen !== undefined && chosen !== value) this.changed.emit(change(chosen));
  }
}
