import { Component, model, output } from '@angular/core';
import { SelectOnFocus } from '@app/components/controls/select-on-focus';
import { TranslatePipe } from '@app/pipes/translate.pipe';

let lastId = 0;

/** For a code that will not scan. Enter or leaving the field hands it over; both together do so once. */
@Component({
  selector: 'app-code-field',
  imports: [SelectOnFocus, TranslatePipe],
  host: { class: 'field' },
  template: `
    <label [for]="id">{{ 'ImsTask.InputBox.Upc.Placeholder' | translate }}</label>
    <input
      #field
      appSelectOnFocus
      autocomplete="off"
      enterkeyhint="search"
      inputmode="numeric"
      [id]="id"
      [value]="value()"
      (keydown.enter)="enter(field)"
      (blur)="leave(field)"
    />
  `,
})
export class CodeField {
  /** The code last handed over, or the one that the page shows; not what is being typed. */
  readonly value = model('');
  readonly entered = output<string>();

  protected readonly id = `code-${++lastId}`;

  protected enter(field: HTMLInputElement): void {
    const code = field.value.trim();
    if (!code) return;
    this.value.set(code);
    this.entered.emit(code);
    if (document.activeElement === field) field.select();
  }

  protected leave(field: HTMLInputElement): void {
    if (field.value.trim() !== this.value().trim()) this.enter(field);
  }
}
