/*
 * Renders a checkbox inside its label, with the star and error that FormField works out. A change
 * of the box runs take(), which updates isChecked and then emits valueChange; isEmpty() reads the
 * same signal, so the required rule follows the box even if the parent does not write the value
 * back.
 */
import { booleanAttribute, Component, input, linkedSignal, output } from '@angular/core';
import { FormField } from './form-field';

/** Anything that is on or off. A required one must be checked. */
@Component({
  selector: 'app-check-field',
  template: `
    <label class="check">
      <input
        #box
        type="checkbox"
        [checked]="isChecked()"
        [disabled]="disabled()"
        [attr.aria-required]="hasStar() || null"
        [attr.aria-invalid]="!!message()"
        [attr.aria-describedby]="errorId()"
        (change)="take(box.checked)"
      />
      <span>
        {{ label() }}
        @if (hasStar()) {
          <span class="error" aria-hidden="true">*</span>
        }
      </span>
    </label>
    @if (message()) {
      <small class="error" role="alert" [id]="errorId()">{{ message() }}</small>
    }
  `,
  styles: ':host { display: block; }',
})
export class CheckField extends FormField {
  readonly value = input<boolean | null>();
  readonly valueChange = output<boolean>();
  readonly disabled = input(false, { transform: booleanAttribute });

  /**
   * Follows value, with null and undefined as unchecked; what take() sets holds until value
   * changes again.
   */
  protected readonly isChecked = linkedSignal(() => !!this.value());

  protected isEmpty(): boolean {
    return !this.isChecked();
  }

  protected take(isChecked: boolean): void {
    this.isChecked.set(isChecked);
    this.valueChange.emit(isChecked);
  }
}
