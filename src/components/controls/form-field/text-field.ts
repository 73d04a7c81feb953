import { Component, computed, input, linkedSignal, output } from '@angular/core';
import { fieldError } from './required-form';

let fields = 0;

/** A text that the user types, with its label above and what is wrong with it below. */
@Component({
  selector: 'app-text-field',
  host: { class: 'field' },
  template: `
    <label [attr.for]="id">
      {{ label() }}
      @if (required() || requiredText()) {
        <span class="error" aria-hidden="true">*</span>
      }
    </label>
    @if (rows()) {
      <textarea
        #area
        [id]="id"
        [rows]="rows()"
        [value]="typed() ?? ''"
        [placeholder]="placeholder()"
        [attr.maxlength]="maxLength() || null"
        [attr.aria-required]="required() || !!requiredText() || null"
        [attr.aria-invalid]="!!complaint()"
        [attr.aria-describedby]="complaint() ? id + '-error' : null"
        (input)="take(area.value)"
      ></textarea>
    } @else {
      <input
        #line
        autocapitalize="none"
        spellcheck="false"
        [id]="id"
        [type]="type()"
        [autocomplete]="autocomplete()"
        [value]="typed() ?? ''"
        [placeholder]="placeholder()"
        [attr.maxlength]="maxLength() || null"
        [attr.inputmode]="digits() ? 'numeric' : null"
        [attr.pattern]="digits() ? '[0-9]*' : null"
        [attr.aria-required]="required() || !!requiredText() || null"
        [attr.aria-invalid]="!!complaint()"
        [attr.aria-describedby]="complaint() ? id + '-error' : null"
        (input)="take(line.value)"
      />
    }
    @if (complaint()) {
      <small class="error" role="alert" [id]="id + '-error'">{{ complaint() }}</small>
    }
  `,
})
export class TextField {
  readonly label = input.required<string>();
  /** Comes as the portal has it, null or a number too, and goes back as a text. */
  readonly value = input<string | number | null>();
  readonly valueChange = output<string>();
  readonly type = input<'text' | 'password' | 'email' | 'tel' | 'url' | 'number'>('text');
  /** More than one line. */
  readonly rows = input(0);
  readonly placeholder = input('');
  readonly autocomplete = input<AutoFill>('off');
  /** Asks for the numeric keyboard. */
  readonly digits = input(false);
  readonly maxLength = input(0);
  readonly required = input(false);
  /** What the form says without a text. A field that has it is required. */
  readonly requiredText = input('');
  readonly error = input('');

  protected readonly typed = linkedSignal(this.value);
  private readonly missing = fieldError({ value: this.typed, text: this.requiredText });
  protected readonly complaint = computed(() => this.error() || this.missing());
  protected readonly id = `text-${++fields}`;

  protected take(text: string): void {
    this.typed.set(text);
    this.valueChange.emit(text);
  }
}
