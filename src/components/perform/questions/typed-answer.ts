/*
 * Shows one typed answer, either as locked text or as an open field, and hands each change to the
 * shared Answering service. The question log is the source of the text: an effect copies its value
 * into the field, and take sends what is typed the other way. Whether a field takes part in
 * locking and in the start of an edit hangs on isPlain, so the lock, the edit and the placeholder
 * all follow from it.
 */
import {
  ChangeDetectionStrategy,
  ChangeDetectorRef,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { createOutline } from 'ionicons/icons';
import { isNumberText, numberKeyboard, replaceDecimalComma } from '@app/common/number-text';
import { text } from '@app/common/text';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { Answering } from '@app/components/perform/answering/answering';
import type { Place } from '@app/domain/perform/controls';
import { checkMaxLength, parseInputRule } from '@app/domain/perform/input-rules';
import { hasFormat } from '@app/domain/perform/question-tree';
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { QuestionHost } from '@app/providers/perform/question-host';
import { watched } from '@app/providers/perform/redraw';

type Field = HTMLInputElement | HTMLTextAreaElement;

/** A typed answer. Once it is committed it is locked, so that a stray touch or scan cannot change it. */
@Component({
  selector: 'app-typed-answer',
  imports: [Glyph, TranslatePipe],
  host: { class: 'field' },
  templateUrl: './typed-answer.html',
  styles: `
    .locked {
      display: flex;
      align-items: center;
      min-height: 48px;
    }
    .locked > span {
      flex: 1;
      white-space: pre-wrap;
      overflow-wrap: anywhere;
    }
    .icon {
      margin-inline-end: -12px;
    }
    [readonly] {
      background: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TypedAnswer {
  private readonly view = inject(ChangeDetectorRef);
  protected readonly answering = inject(Answering);
  protected readonly host = inject(QuestionHost);

  readonly question = input.required<QuestionLog>();
  readonly place = input.required<Place>();
  readonly label = input.required<string>();

  private readonly field = viewChild<ElementRef<Field>>('field');
  protected readonly createOutline = createOutline;
  protected readonly q = watched(this.question);
  private readonly isValue = computed(() => hasFormat(this.question(), Format.VALUE));
  /** The short value of a main question is always open, and needs no Done. */
  private readonly isPlain = computed(() =>
    this.host.profile.locksTypedAnswers
      ? this.isValue() && this.place() === 'main'
      : !this.host.readOnly(),
  );
  /**
   * A plain field stays open whatever Answering says. In a profile that locks typed answers, a
   * value question is therefore open in the place "main", while the same question in a cell can be
   * locked.
   */
  protected readonly isLocked = computed(
    () => !this.isPlain() && this.answering.isLocked(this.q()),
  );
  protected readonly isLong = computed(() => hasFormat(this.question(), Format.LONG_TEXT));
  /**
   * A value question is parsed with null, so an inputvalidation it carries has no influence here.
   */
  private readonly rule = computed(() =>
    parseInputRule(this.isValue() ? null : this.question().inputvalidation),
  );
  private readonly isNumber = computed(() => this.rule().type === 'number' && !this.isLong());
  protected readonly keyboard = computed(() =>
    this.isNumber() ? numberKeyboard(this.rule().min) : null,
  );
  /** Updated when the field is left, like the counts: a half-typed number is not wrong yet. */
  protected readonly isNoNumber = computed(() => {
    // An empty answer is not reported as a wrong number, since there is nothing typed to judge.
    const typed = String(this.q().logValue ?? '');
    return this.isNumber() && !!typed && !isNumberText(typed);
  });
  protected readonly maxLength = computed(() => checkMaxLength(this.host.settings().maxLength));
  protected readonly placeholder = computed(() => {
    if (this.host.readOnly()) return '';
    const { enterText } = this.host.profile.captions;
    // With a caption in the profile, a lockable text outside a cell shows that caption, but the
    // same text in a cell shows the placeholder of its question.
    const hasOwn = !enterText || this.isPlain() || this.isValue() || this.place() === 'cell';
    return hasOwn ? (this.question().placeholder ?? '') : text(enterText);
  });

  constructor() {
    // No binding: a typed letter redraws nothing, and Cancel would then find nothing to write back.
    effect(() => {
      const field = this.field()?.nativeElement;
      const value = String(this.q().logValue ?? '');
      // The field is missing while the locked text is drawn. As viewChild is a signal, the effect
      // runs again once the field appears and fills it then.
      if (field && field.value !== value) field.value = value;
    });
  }

  protected startEdit(field: Field): void {
    if (!this.isPlain()) this.answering.startEdit(this.question(), field);
  }

  protected take(field: HTMLInputElement): void {
    // Must come before the next line, which reads field.value after the replacement.
    if (this.isNumber()) replaceDecimalComma(field);
    this.answering.type(this.question(), field.value);
  }

  /** Draws the field at once: iOS opens the keyboard only for a focus within the tap. */
  protected unlock(): void {
    this.answering.enableInputEdit(this.question());
    // Without this the field would not exist yet when it is looked up below, and there would be
    // nothing to focus.
    this.view.detectChanges();
    const field = this.field()?.nativeElement;
    if (!field) return;
    field.value = this.question().logValue ?? '';
    field.focus();
  }

  protected grow(area: HTMLTextAreaElement): void {
    // The difference between offsetHeight and clientHeight is mostly the border. With 120, 96 and
    // 98 the height becomes 120 + 98 - 96 = 122px, so the border does not eat into the text.
    const { scrollHeight, clientHeight, offsetHeight } = area;
    if (scrollHeight > clientHeight)
      area.style.height = `${scrollHeight + offsetHeight - clientHeight}px`;
  }
}
