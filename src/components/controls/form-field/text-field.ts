import {
  booleanAttribute,
  Component,
  effect,
  ElementRef,
  input,
  linkedSignal,
  output,
  viewChild,
} from '@angular/core';
import { close } from 'ionicons/icons';
import { isBlank } from '@app/common/blank';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Glyph } from '../glyph/glyph';
import { FormField } from './form-field';

/** A typed text, number or password. Buttons between its tags (`class="icon"`) stand at the end of the line. */
@Component({
  selector: 'app-text-field',
  imports: [Glyph, TranslatePipe],
  host: { class: 'field' },
  templateUrl: './text-field.html',
})
export class TextField extends FormField {
  /** Comes as the portal has it, null or a number too, and goes back as a text. */
  readonly value = input<string | number | null>();
  readonly valueChange = output<string>();
  readonly type = input<'text' | 'password' | 'email' | 'tel' | 'url' | 'number'>('text');
  /** The keyboard, where it is not that of the type. */
  readonly keyboard = input<'text' | 'numeric' | 'decimal' | 'url'>();
  /** Drops every character that is no digit. */
  readonly digitsOnly = input(false, { transform: booleanAttribute });
  /** More than one line. */
  readonly rows = input(0);
  readonly placeholder = input('');
  readonly autocomplete = input<AutoFill>('off');
  readonly maxLength = input(0);
  readonly readonly = input(false, { transform: booleanAttribute });
  /** Offers a button that empties the line. */
  readonly clearable = input(false, { transform: booleanAttribute });

  protected readonly text = linkedSignal(() => String(this.value() ?? ''));
  protected readonly icons = { close };
  private readonly line = viewChild<ElementRef<HTMLInputElement>>('line');

  constructor() {
    super();
    // After "1." a number field says "1". Written back, that would take away the point, and "1.05" become 51.
    effect(() => {
      const text = this.text();
      const line = this.line()?.nativeElement;
      if (line && line.value !== text) line.value = text;
    });
  }

  protected isEmpty(): boolean {
    return isBlank(this.text());
  }

  protected take(control: HTMLInputElement | HTMLTextAreaElement): void {
    if (this.digitsOnly() && /\D/.test(control.value))
      control.value = control.value.replace(/\D/g, '');
    this.text.set(control.value);
    this.valueChange.emit(control.value);
  }

  protected clear(line: HTMLInputElement): void {
    line.value = '';
    this.take(line);
    line.focus();
  }
}
