import { booleanAttribute, Component, computed, input, linkedSignal, output } from '@angular/core';
import { close } from 'ionicons/icons';
import { isBlank } from '@app/common/blank';
import { isNumberText, numberKeyboard, replaceDecimalComma } from '@app/common/number-text';
import { text } from '@app/common/text';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Glyph } from '../glyph/glyph';
import { FormField } from './form-field';

/**
 * A typed text, number or password. Buttons that are projected as content (`class="icon"`) are at the end of the line.
 */
@Component({
  selector: 'app-text-field',
  imports: [Glyph, TranslatePipe],
  host: { class: 'field' },
  templateUrl: './text-field.html',
})
export class TextField extends FormField {
  /** Can be null or a number, as the portal sends it. `valueChange` always emits a text. */
  readonly value = input<string | number | null>();
  readonly valueChange = output<string>();
  readonly type = input<'text' | 'password' | 'email' | 'tel' | 'url' | 'number'>('text');
  /** The keyboard, where it is not that of the type. */
  readonly keyboard = input<'text' | 'numeric' | 'decimal' | 'url'>();
  /** Drops every character that is no digit. */
  readonly digitsOnly = input(false, { transform: booleanAttribute });
  /** The height in lines. By default, the field is a single line. */
  readonly rows = input(0);
  readonly placeholder = input('');
  readonly autocomplete = input<AutoFill>('off');
  readonly maxLength = input(0);
  readonly readonly = input(false, { transform: booleanAttribute });
  /** Offers a button that empties the line. */
  readonly clearable = input(false, { transform: booleanAttribute });

  protected readonly text = linkedSignal(() => String(this.value() ?? ''));
  protected readonly icons = { close };
  protected readonly inputMode = computed(() => {
    if (this.digitsOnly()) return 'numeric';
    return this.keyboard() ?? (this.type() === 'number' ? numberKeyboard() : null);
  });

  protected isEmpty(): boolean {
    return isBlank(this.text());
  }

  protected override entryError(): string {
    const isNoNumber = this.type() === 'number' && !!this.text() && !isNumberText(this.text());
    return isNoNumber ? text('task.addInfo.numberOnlyTip') : '';
  }

  protected take(control: HTMLInputElement | HTMLTextAreaElement): void {
    if (this.digitsOnly() && /\D/.test(control.value))
      control.value = control.value.replace(/\D/g, '');
    if (this.type() === 'number') replaceDecimalComma(control);
    this.text.set(control.value);
    this.valueChange.emit(control.value);
  }

  protected clear(line: HTMLInputElement): void {
    line.value = '';
    this.take(line);
    line.focus();
  }
}
