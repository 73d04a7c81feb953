import { Component, input, model } from '@angular/core';

export interface BarChoice<V> {
  value: V;
  label: string;
  /** Shown above the label, for example a count. */
  figure?: string | number;
  disabled?: boolean;
}

let bars = 0;

/** A few choices side by side, one of them chosen: an answer in a page, the tabs of a list in the page's header. */
@Component({
  selector: 'app-choice-bar',
  host: { class: 'choices', role: 'radiogroup', '[attr.aria-label]': 'label()' },
  template: `
    @for (choice of choices(); track choice.value) {
      <label>
        <input
          type="radio"
          [name]="name"
          [checked]="choice.value === value()"
          [disabled]="disabled() || !!choice.disabled"
          (change)="value.set(choice.value)"
        />
        @if (choice.figure !== undefined) {
          <b class="figure">{{ choice.figure }}</b>
        }
        {{ choice.label }}
      </label>
    }
  `,
  styles: `
    label {
      display: grid;
      place-content: center;
    }
    label:has(> :disabled) {
      opacity: 0.6;
    }
  `,
})
export class ChoiceBar<V> {
  readonly choices = input.required<readonly BarChoice<V>[]>();
  readonly value = model<V>();
  readonly label = input.required<string>();
  readonly disabled = input(false);

  protected readonly name = `bar-${++bars}`;
}
