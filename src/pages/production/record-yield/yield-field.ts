/*
 * Shows one labelled value, as an input or as plain text, and cleans what is typed according to
 * its kind. Each keystroke is filtered and emitted, and leaving the input tidies the text once
 * more. The component stores nothing: the parent must pass the emitted text back in as `value`.
 */
import { Component, ElementRef, inject, input, output } from '@angular/core';
import { keepTyped } from '@app/common/number-text';
import { finishedText, WHILE_TYPING } from '@app/domain/production/case-labels/case-fields';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/**
 * `mode` picks the on-screen keyboard and `keep` drops characters that the kind does not allow.
 * For words, "Rib*eye 5%" becomes "Ribeye 5%".
 */
const KINDS = {
  code: { mode: 'numeric', keep: WHILE_TYPING.gtin },
  words: { mode: 'text', keep: (text: string) => text.replace(/[^\p{L}\p{N} ,.&'/%#-]/gu, '') },
  establishment: { mode: 'text', keep: WHILE_TYPING.establishmentNumber },
  weight: { mode: 'decimal', keep: WHILE_TYPING.weight },
};

/** A value of a primal or a cut: an input while it is editable. Enter leads to the next input of its card. */
@Component({
  selector: 'app-yield-field',
  imports: [TranslatePipe],
  template: `
    @if (editable()) {
      <label class="field">
        <span>
          {{ label() | translate }}
          @if (kind() === 'weight') {
            ({{ 'record.yield.weightUnitLower' | translate }})
          }
        </span>
        <input
          #field
          autocomplete="off"
          [attr.inputmode]="kinds[kind()].mode"
          [value]="value()"
          (input)="type(field)"
          (keydown.enter)="goOn(field)"
          (blur)="leave(field)"
        />
      </label>
    } @else {
      <small>{{ label() | translate }}</small>
      <b>
        {{ value() || '-' }}
        @if (value() && kind() === 'weight') {
          {{ 'record.yield.weightUnitLower' | translate }}
        }
      </b>
    }
  `,
  styles: `
    :host,
    small {
      display: block;
    }
    input {
      width: 100%;
    }
  `,
})
export class YieldField {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** The key of the label's text. */
  readonly label = input.required<string>();
  readonly kind = input<keyof typeof KINDS>('words');
  /**
   * As plain text, 0 and the empty text are both shown as a dash.
   */
  readonly value = input.required<string | number>();
  readonly editable = input<boolean | undefined>(false);
  readonly typed = output<string>();
  readonly left = output();

  protected readonly kinds = KINDS;

  protected type(field: HTMLInputElement): void {
    this.typed.emit(keepTyped(field, KINDS[this.kind()].keep));
  }

  protected goOn(field: HTMLInputElement): void {
    // Inputs come in document order. After the last of five, `at(5)` is undefined and the field
    // blurs. Outside a card the list is empty, `indexOf` gives -1, and `at(0)` is undefined as
    // well.
    const fields = [...(this.host.closest('.card')?.querySelectorAll('input') ?? [])];
    const next = fields.at(fields.indexOf(field) + 1);
    if (next) next.focus();
    else field.blur();
  }

  protected leave(field: HTMLInputElement): void {
    const text =
      this.kind() === 'weight' ? finishedText('weight', field.value) : field.value.trim();
    // Emits only if tidying changed the text, as from " 12 " to "12". This comes before `left`, so
    // a listener there finds the final value in place.
    if (text !== field.value) this.typed.emit(text);
    this.left.emit();
  }
}
