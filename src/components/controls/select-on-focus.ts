import { booleanAttribute, Directive, ElementRef, inject, input } from '@angular/core';

/** Selects the text of a field that gets the focus, so that the first letter typed replaces it. */
@Directive({
  selector: 'input[appSelectOnFocus]',
  host: { '(focus)': 'selectSoon()', '(keydown)': 'select()' },
})
export class SelectOnFocus {
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;

  readonly isOn = input(true, { alias: 'appSelectOnFocus', transform: booleanAttribute });
  private isWaiting = false;

  /** Safari would drop a selection that is made during the tap. */
  protected selectSoon(): void {
    this.isWaiting = this.isOn();
    setTimeout(() => this.select());
  }

  /**
   * On a slow device the first key can come before the timer. Or the focus has moved on by then, and `select` would take
   * it back.
   */
  protected select(): void {
    if (this.isWaiting && document.activeElement === this.field) this.field.select();
    this.isWaiting = false;
  }
}
