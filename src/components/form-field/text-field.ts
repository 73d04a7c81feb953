/*
 * Renders a labelled textarea or a single-line input, depending on rows, and writes each keystroke
 * to the value model. The label, the control and the error text are tied together through one id,
 * so that a screen reader reads the error with the field.
 */
import { Component, input, model } from '@angular/core';

/**
 * Shared by all the fields of the page and only ever counted up, so no two get the same id.
 */
let fields = 0;

/** A text that the user types, with its label above and what is wrong with it below. */
@Component({
  selector: 'app-text-field',
  host: { class: 'field' },
  template: `
    <label [attr.for]="id">
      {{ label() }}
      @if (required()) {
        <span class="error" aria-hidden="true">*</span>
      }
    </label>
    @if (rows()) {
      <textarea
        #area
        [id]="id"
        [rows]="rows()"
        [value]="value() ?? ''"
        [placeholder]="placeholder()"
        [attr.aria-invalid]="!!error()"
        [attr.aria-describedby]="error() ? id + '-error' : null"
        (input)="value.set(area.value)"
      ></textarea>
    } @else {
      <input
        #line
        autocapitalize="none"
        spellcheck="false"
        [id]="id"
        [type]="type()"
        [autocomplete]="autocomplete()"
        [value]="value() ?? ''"
        [placeholder]="placeholder()"
        [attr.inputmode]="digits() ? 'numeric' : null"
        [attr.pattern]="digits() ? '[0-9]*' : null"
        [attr.aria-required]="required() || null"
        [attr.aria-invalid]="!!error()"
        [attr.aria-describedby]="error() ? id + '-error' : null"
        (input)="value.set(line.value)"
      />
    }
    @if (error()) {
      <small class="error" role="alert" [id]="id + '-error'">{{ error() }}</small>
    }
  `,
})
export class TextField {
  readonly label = input.required<string>();
  /**
   * Undefined shows as an empty field. What the user types arrives as a string, also for the type
   * number, and a cleared field gives '' rather than undefined.
   */
  readonly value = model<string>();
  readonly type = input<'text' | 'password' | 'email' | 'tel' | 'url' | 'number'>('text');
  /** More than one line. */
  readonly rows = input(0);
  readonly placeholder = input('');
  readonly autocomplete = input<AutoFill>('off');
  /** Asks for the numeric keyboard. */
  readonly digits = input(false);
  readonly required = input(false);
  readonly error = input('');

  /**
   * The first field gets text-1, and its error text-1-error.
   */
  protected readonly id = `text-${++fields}`;
}
