import {
  afterNextRender,
  booleanAttribute,
  computed,
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  Injector,
  input,
  output,
  Signal,
  signal,
} from '@angular/core';
import { isMissing } from '@app/common/blank';
import { isNullOrEmpty } from '@app/common/records';

interface RequiredField {
  value: () => unknown;
  /** What is said under the field; a field that has nothing to say may be left out. */
  text: () => string;
}

let forms = 0;

/**
 * A form whose fields know what they require: `<form appForm #form="appForm" (filledIn)="send()">`. Each field with a
 * `requiredText` shows it once the user has tried to send the form without that field. A button elsewhere on the page
 * sends the form by its id.
 */
@Directive({
  selector: 'form[appForm]',
  exportAs: 'appForm',
  host: { novalidate: '', '[id]': 'id', '(submit)': 'submit($event)' },
})
export class RequiredForm {
  /** Blanks are complained about, but they are no reason to keep the form back. */
  readonly sendsBlanks = input(false, { transform: booleanAttribute });
  readonly filledIn = output();

  readonly id = `form-${++forms}`;
  /** The user has tried to send the form with a field missing. */
  readonly isRefused = signal(false);
  private readonly fields = new Set<RequiredField>();
  private readonly form = inject<ElementRef<HTMLFormElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);

  add(field: RequiredField): () => void {
    this.fields.add(field);
    return () => this.fields.delete(field);
  }

  protected submit(event: Event): void {
    event.preventDefault();
    const isLeftOut = this.sendsBlanks() ? isNullOrEmpty : isMissing;
    if (![...this.fields].some(({ text, value }) => text() && isLeftOut(value())))
      return this.filledIn.emit();
    this.isRefused.set(true);
    const showFirst = () =>
      this.form.querySelector('[aria-invalid="true"]')?.scrollIntoView({ block: 'center' });
    afterNextRender(showFirst, { injector: this.injector });
  }
}

/** What a field says about itself in its form: the text when it is required, missing, and the form was refused. */
export function fieldError(field: RequiredField): Signal<string> {
  const form = inject(RequiredForm, { optional: true });
  if (form) inject(DestroyRef).onDestroy(form.add(field));
  return computed(() => (form?.isRefused() && isMissing(field.value()) ? field.text() : ''));
}
