import { computed, inject, Injectable, linkedSignal, untracked } from '@angular/core';
import { isNullOrEmpty } from '@app/common/records';
import { answerOf, restoreAnswer } from '@app/domain/perform/answer';
import type { Answer, QuestionLog } from '@app/domain/tasks/question-log';
import { QuestionHost } from '@app/providers/perform/question-host';
import { redraw, watch } from '@app/providers/perform/redraw';

interface Edit {
  question: QuestionLog;
  before: Answer;
  field?: HTMLElement;
}

/** The one typed answer that is being edited. It is kept off the question, so that it is never saved with the task. */
@Injectable()
export class TextEdit {
  private readonly host = inject(QuestionHost);
  /** Ends by itself when another record is shown. */
  private readonly edit = linkedSignal<unknown, Edit | undefined>({
    source: computed(() => this.host.roots()[0]),
    computation: () => undefined,
  });

  readonly question = computed(() => this.edit()?.question);
  readonly field = computed(() => this.edit()?.field);

  start(question: QuestionLog, field?: HTMLElement): void {
    const edit = this.edit() ?? { question, before: answerOf(question) };
    if (edit.question !== question) return this.keepCurrentTextInput();
    this.edit.set({ ...edit, field: field ?? edit.field });
    redraw(question);
  }

  /** Follows the question and not the edit, which would redraw every text field of the task. */
  isLocked(question: QuestionLog): boolean {
    return !isNullOrEmpty(watch(question).logValue) && untracked(this.question) !== question;
  }

  keepCurrentTextInput(): void {
    this.field()?.focus();
  }

  done(): void {
    const edit = this.edit();
    if (!edit) return;
    this.edit.set(undefined);
    edit.field?.blur();
    redraw(edit.question);
  }

  cancel(): void {
    const edit = this.edit();
    if (!edit) return;
    const { question, before } = edit;
    const isTyped = question.logValue !== before.logValue;
    restoreAnswer(question, before);
    // An auto-save may have stored the typed text meanwhile.
    if (isTyped) this.host.markChanged(question);
    this.done();
  }
}
