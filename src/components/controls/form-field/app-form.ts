import { ChangeDetectorRef, Directive, ElementRef, inject, input, signal } from '@angular/core';

const CONTROLS = ':is(input, textarea, button, [contenteditable]):not(:disabled)';

let forms = 0;

/**
 * Every form and filter of the app. It calls `send` when no field on the screen has an error, and not again until that
 * call has ended. Otherwise the errors appear under their fields and the first of those gets the focus.
 *
 * ```html
 * <form appForm #form="appForm" [send]="() => save()">
 *   <app-text-field required [label]="'title' | translate" [(value)]="title" />
 *   <app-text-field type="number" [label]="…" [error]="hoursError() | translate" [(value)]="hours" />
 * </form>
 * <button class="btn submit" [attr.form]="form.id">
 * ```
 *
 * `FormField` lists the rules that a field takes. Other buttons inside the form need `type="button"`.
 */
@Directive({
  selector: 'form[appForm]',
  exportAs: 'appForm',
  host: {
    novalidate: '',
    '(submit)': 'submit($event)',
    '(keydown.enter)': 'focusNextField($event)',
  },
})
export class AppForm {
  private readonly element = inject<ElementRef<HTMLFormElement>>(ElementRef).nativeElement;
  private readonly view = inject(ChangeDetectorRef);

  readonly send = input.required<() => unknown>();

  /** A button outside the form, in the footer, sends it by this id. */
  readonly id = (this.element.id ||= `form-${++forms}`);
  /** From a failed validation until one passes. Meanwhile the errors follow what the user enters. */
  readonly showsErrors = signal(false);
  private isSending = false;

  /** Shows the errors and tells whether there are none: for a second action, such as a preview. */
  validate(): boolean {
    this.showsErrors.set(true);
    // A scanner types its Enter before the fields have been rendered with the last character.
    this.view.detectChanges();
    const invalid = this.element.querySelector('[data-invalid]');
    this.showsErrors.set(!!invalid);
    if (!invalid) return true;
    const control =
      invalid.querySelector<HTMLElement>('[aria-invalid="true"]') ??
      invalid.querySelector<HTMLElement>(CONTROLS);
    control?.focus({ preventScroll: true });
    invalid.scrollIntoView({ block: 'center' });
    return false;
  }

  protected async submit(event: Event): Promise<void> {
    event.preventDefault();
    if (this.isSending || !this.validate()) return;
    this.isSending = true;
    try {
      await this.send()();
    } finally {
      this.isSending = false;
    }
  }

  /** Enter sends from the last field only, so that a half-filled form does not go by accident. */
  protected focusNextField(event: Event): void {
    const { target } = event;
    if (!(target instanceof HTMLInputElement) || event.defaultPrevented) return;
    const next = [...this.element.querySelectorAll('.field')]
      .filter((field) => target.compareDocumentPosition(field) & Node.DOCUMENT_POSITION_FOLLOWING)
      .map((field) => field.querySelector<HTMLElement>(CONTROLS))
      .find((control) => control);
    if (!next) return;
    event.preventDefault();
    next.focus();
  }
}
