import { booleanAttribute, computed, Directive, inject, input } from '@angular/core';
import { text } from '@app/common/text';
import { AppForm } from './app-form';

let fields = 0;

/**
 * What all fields share: label, star and error. The fields are `TextField`, `ChoiceField`, `CheckField`,
 * `DatePickerBox`, `SelectSearchable`, and `CustomField` around a screen's own control. All texts come translated.
 */
@Directive({ host: { '[attr.data-invalid]': "message() ? '' : null" } })
export abstract class FormField {
  private readonly form = inject(AppForm, { optional: true });

  readonly label = input('');
  /** Shows the star, and keeps the form from being sent while the field is empty. */
  readonly required = input(false, { transform: booleanAttribute });
  /** The same as `required`, with a message of its own. */
  readonly requiredText = input('');
  /** The star alone, for a field that only the portal checks. */
  readonly starred = input(false, { transform: booleanAttribute });
  /**
   * Any other rule (a pattern, a range, a comparison of fields): the current error, or nothing. In a form, it prevents
   * sending and is shown once the user has tried to send; outside a form it is shown at once.
   */
  readonly error = input<string | null>();

  protected readonly id = `field-${++fields}`;
  private readonly isRequired = computed(() => this.required() || !!this.requiredText());
  protected readonly hasStar = computed(() => this.isRequired() || this.starred());
  /** The error that is shown under the field. */
  protected readonly message = computed(() => {
    if (this.form && !this.form.showsErrors()) return '';
    if (this.form && this.isRequired() && this.isEmpty())
      return this.requiredText() || text('common.fieldRequired');
    return this.entryError() || (this.error() ?? '');
  });
  protected readonly errorId = computed(() => (this.message() ? `${this.id}-error` : null));

  /** Must read signals only. */
  protected abstract isEmpty(): boolean;

  /** What is wrong with the entry itself, whatever it is for. Must read signals only. */
  protected entryError(): string {
    return '';
  }
}
