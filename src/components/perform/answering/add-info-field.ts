/*
 * A text box bound both ways to its owner's text: typing writes the model, and the hint, message,
 * counter and error marks are derived from the rule and that text. The field shows what is wrong
 * with an input but still passes it on, so its owner has to decide what may be committed.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  input,
  model,
  viewChild,
} from '@angular/core';
import { numberKeyboard, replaceDecimalComma } from '@app/common/number-text';
import type { AddInfoRule } from '@app/domain/perform/add-info';
import {
  addInfoCounterDisplay,
  getAddInfoTypeDesc,
  validateAddInfoInput,
} from '@app/domain/perform/add-info-typing';
import { QUESTION_CAPTIONS } from '@app/domain/perform/question-captions';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/**
 * Shared by all fields of the module: several can be on the page at once, and each needs its own
 * `id` to tie its label and message to its box.
 */
let fields = 0;

/** The text box for additional information, with its rule, message and counter: in the list and in every sheet. */
@Component({
  selector: 'app-add-info-field',
  imports: [TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 'field' },
  template: `
    <label [for]="id" [class.error]="validation().typeError">
      {{ 'task.nodeView.AdditionalInformation' | translate }}
      @if (rule().required) {
        <span class="error" aria-hidden="true">*&nbsp;</span>
      }
      <small>{{ hint() }}</small>
    </label>
    <textarea
      #box
      rows="2"
      [id]="id"
      [value]="text()"
      [placeholder]="placeholder() | translate"
      [attr.inputmode]="inputMode()"
      [attr.aria-required]="rule().required"
      [attr.aria-invalid]="validation().typeError"
      [attr.aria-describedby]="id + '-message'"
      (input)="take(box)"
    ></textarea>
    <small class="message">
      <span class="error" aria-live="polite" [id]="id + '-message'">{{ validation().error }}</span>
      @if (counter(); as counter) {
        <span class="counter">
          <span [class.error]="counter.isOutOfBounds">{{ counter.left }}</span>
          /{{ counter.right }}
        </span>
      }
    </small>
  `,
  styles: `
    :host {
      flex: none;
    }
    label > small {
      display: inline-block;
    }
    .message {
      display: flex;
      gap: 12px;
      justify-content: space-between;
    }
    .counter {
      white-space: nowrap;
    }
  `,
})
export class AddInfoField {
  readonly rule = input.required<AddInfoRule>();
  readonly text = model.required<string>();
  readonly placeholder = input(QUESTION_CAPTIONS.enterAddInfo);

  private readonly box = viewChild.required<ElementRef<HTMLTextAreaElement>>('box');

  protected readonly id = `add-info-${++fields}`;
  protected readonly hint = computed(() => getAddInfoTypeDesc(this.rule()));
  protected readonly validation = computed(() => validateAddInfoInput(this.rule(), this.text()));
  protected readonly counter = computed(() => addInfoCounterDisplay(this.rule(), this.text()));
  /**
   * Only a number asks for a special keyboard, chosen by the rule's minimum; for other types
   * `null` leaves the attribute out.
   */
  protected readonly inputMode = computed(() =>
    this.rule().type === 'number' ? numberKeyboard(this.rule().min) : null,
  );

  /**
   * Takes the element because `replaceDecimalComma` works on the box itself. The value must be
   * read after that, or the model would get the comma as it was typed.
   */
  protected take(box: HTMLTextAreaElement): void {
    if (this.rule().type === 'number') replaceDecimalComma(box);
    this.text.set(box.value);
  }

  /**
   * For the owner to call once the field is rendered; before that, the required `box` query
   * throws.
   */
  focus(): void {
    this.box().nativeElement.focus();
  }
}
