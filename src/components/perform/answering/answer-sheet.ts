/*
 * Lets a sheet edit an answer without touching the question: `draft` holds the copy,
 * `addInfoInput` the text, and `done` merges both into what it confirms. Rule and block follow the
 * draft, so a changed draft can make the text required at once. The class also reports unsaved
 * typing and keeps the panel above the on-screen keyboard.
 */
import {
  afterRenderEffect,
  computed,
  Directive,
  ElementRef,
  inject,
  input,
  linkedSignal,
} from '@angular/core';
import { plainText } from '@app/common/plain-text';
import { parseAddInfoValidation, showAddInfo } from '@app/domain/perform/add-info';
import { addInfoCommitBlocked } from '@app/domain/perform/add-info-typing';
import { TASK_RULES } from '@app/domain/perform/rule-profile';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Sheet } from '@app/providers/ui/sheets';
import { KeyboardInset } from './keyboard-inset';

const MIN_HEIGHT_PX = 220;
const TOP_MARGIN_PX = 8;

/** A sheet that edits an answer. It works on a copy of the question and confirms that, so Cancel has nothing to undo. */
@Directive()
export abstract class AnswerSheet extends Sheet<QuestionLog> {
  readonly question = input.required<QuestionLog>();
  readonly profile = input(TASK_RULES);
  /** The text to begin with where the question has no additional information. */
  readonly suggestion = input('');

  protected readonly captions = computed(() => this.profile().captions);
  protected readonly panel = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly title = computed(() => plainText(this.question().questionContent));
  /**
   * A shallow copy: arrays inside still belong to the question and must be replaced, not changed
   * in place.
   */
  protected readonly draft = linkedSignal(() => ({ ...this.question() }));
  protected readonly addInfoInput = linkedSignal(
    () => this.question().logAddlInfo || this.suggestion(),
  );
  protected readonly asksAddInfo = computed(
    () => this.profile().checksAddInfo && showAddInfo(this.draft()),
  );
  protected readonly rule = computed(() => parseAddInfoValidation(this.draft(), this.profile()));
  protected readonly isBlocked = computed(() =>
    addInfoCommitBlocked(this.rule(), this.addInfoInput()),
  );

  constructor() {
    super();
    holdsUnsaved(() => this.isTyped());
    const { space } = inject(KeyboardInset);
    afterRenderEffect(() => this.stayAboveKeyboard(space()));
  }

  /**
   * An answer that asks for no text is confirmed with an empty one, so the explanation of an
   * earlier choice does not travel along.
   */
  protected done(): void {
    if (this.isBlocked()) return;
    const keepsText = showAddInfo(this.draft(), this.profile());
    this.confirm({ ...this.draft(), logAddlInfo: keepsText ? this.addInfoInput() : '' });
  }

  /**
   * Compares with the stored text, not with the one the box began with: an untouched suggestion
   * counts as typed, an emptied box does not.
   */
  private isTyped(): boolean {
    const typed = this.addInfoInput().trim();
    return !!typed && typed !== this.question().logAddlInfo?.trim();
  }

  /**
   * With 500px free the panel gets 492px; with 200px it gets the minimum of 220px. Once nothing is
   * covered, the empty values remove the overrides again.
   */
  private stayAboveKeyboard({ covered, free }: { covered: number; free: number }): void {
    const height = Math.max(MIN_HEIGHT_PX, free - TOP_MARGIN_PX);
    this.panel.style.maxHeight = covered ? `${height}px` : '';
    const modal = this.panel.closest('ion-modal');
    modal?.style.setProperty('bottom', covered ? `${covered}px` : null);
    modal?.style.setProperty('--max-height', covered ? '100%' : null);
    this.panel.querySelector('.field:focus-within')?.scrollIntoView({ block: 'nearest' });
  }
}
