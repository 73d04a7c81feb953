import { inject, Injectable, Provider } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { answerOf, getAnswerSignature } from '@app/domain/perform/answer';
import type { Place } from '@app/domain/perform/controls';
import { dateAnswerOf } from '@app/domain/perform/date-answers';
import {
  checkBoxChecked,
  chosenValues,
  OptionValue,
  toggledValues,
} from '@app/domain/perform/options';
import { outdatedTasks } from '@app/domain/perform/follow-ups';
import { isDecidedByReading } from '@app/domain/perform/readings';
import type { Answer, QuestionLog, QuestionOption } from '@app/domain/tasks/question-log';
import { QuestionHost } from '@app/providers/perform/question-host';
import { redraw, redrawRow } from '@app/providers/perform/redraw';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { FollowUp } from './follow-up';
import { KeyboardInset } from './keyboard-inset';
import { Measuring } from './measuring';
import { MultiSelectSheet } from './multi-select.sheet';
import { SingleSelectSheet } from './single-select.sheet';
import { TextEdit } from './text-edit';

/** After "failed" the choice stays, without its questions; after "cancelled" the one before comes back. */
export type TemplateOutcome = 'none' | 'inserted' | 'failed' | 'cancelled';

/** Brings the questions that belong to a chosen option. */
export type TemplateLoader = (question: QuestionLog) => Promise<TemplateOutcome>;

const ANSWER_EVENT = 'Set Question Value';

/** For the `providers` of a page with questions, beside its `QuestionHost`. */
export function provideAnswering(): Provider[] {
  return [Answering, FollowUp, Measuring, TextEdit];
}

/** Every answer is written through here. The controls only show a question and call this. */
@Injectable()
export class Answering {
  private readonly host = inject(QuestionHost);
  private readonly followUp = inject(FollowUp);
  private readonly measuring = inject(Measuring);
  private readonly sheets = inject(Sheets);
  private readonly textEdit = inject(TextEdit);
  private readonly uiTool = inject(UiTool);
  /** The choices whose questions could not be looked up. */
  private readonly withoutTemplate = new Set<string>();

  /** The question that is being typed in; the footer shows the input toolbar meanwhile. */
  readonly editing = this.textEdit.question;

  constructor() {
    // `KeyboardInset` has to listen before the first keyboard opens.
    inject(KeyboardInset);
  }

  async choose(question: QuestionLog, { value, disabled }: QuestionOption): Promise<void> {
    if (this.host.readOnly() || disabled) return;
    if (isSameValue(value, question.selectedValueInt)) return this.followUp.triggerAgain(question);
    const before = answerOf(question);
    question.selectedValueInt = value;
    this.settle(question, ANSWER_EVENT);
    await this.followUp.askAndTrigger(question, before);
  }

  /** False where a reading decides the answer, which the user is told. */
  mayChoose(question: QuestionLog, value: QuestionOption['value']): boolean {
    const isDecided = isDecidedByReading(question, value, this.host.profile);
    if (isDecided) this.uiTool.toast('task.taskQuestionList.readingDecides');
    return !isDecided;
  }

  async openSingleSelect(
    asked: QuestionLog,
    loadTemplate?: TemplateLoader,
    place?: Place,
  ): Promise<void> {
    if (this.host.readOnly()) return;
    const { profile } = this.host;
    const draft = await this.sheets.open(SingleSelectSheet, { question: asked, profile, place });
    if (!draft) return;
    const question = this.followUp.current(asked);
    if (!this.mayChoose(question, draft.selectedValueInt)) return;
    if (!differs(draft, question) && !this.lacksTemplate(question))
      return this.followUp.triggerAgain(question);

    const before = answerOf(question);
    const addInfo = draft.logAddlInfo ?? '';
    question.selectedValueInt = draft.selectedValueInt;
    if (loadTemplate) return this.bringTemplate(question, before, addInfo, loadTemplate);
    this.followUp.setAddInfo(question, addInfo);
    this.settle(question, ANSWER_EVENT);
    await this.followUp.trigger(question, before);
  }

  /** Whether the questions of the choice could not be loaded. Choosing it again asks for them once more. */
  lacksTemplate(question: QuestionLog): boolean {
    return this.withoutTemplate.has(keyOf(question));
  }

  async openMultiSelect(asked: QuestionLog): Promise<void> {
    if (this.host.readOnly()) return;
    const { profile } = this.host;
    const draft = await this.sheets.open(MultiSelectSheet, { question: asked, profile });
    const question = this.followUp.current(asked);
    if (!draft) return;
    if (!differs(draft, question)) return this.followUp.triggerAgain(question);

    const before = answerOf(question);
    const added = chosenValues(draft).filter((value) => !checkBoxChecked(question, value));
    const removed = chosenValues(question).filter((value) => !checkBoxChecked(draft, value));
    question.selectedValueArray = chosenValues(draft);
    this.followUp.setAddInfo(question, draft.logAddlInfo ?? '');
    this.settle(question, ...[...removed, ...added].map(checkboxEvent));
    await this.followUp.trigger(question, before);
  }

  async checkboxChange(
    question: QuestionLog,
    value: QuestionOption['value'],
    isChecked: boolean,
  ): Promise<void> {
    if (this.host.readOnly() || value == null || checkBoxChecked(question, value) === isChecked)
      return;
    const before = answerOf(question);
    question.selectedValueArray = toggledValues(question, value);
    this.settle(question, checkboxEvent(value));
    await this.followUp.trigger(question, before);
  }

  async enterNumber(question: QuestionLog): Promise<void> {
    if (!this.host.readOnly()) await this.measuring.enterNumber(question);
  }

  async takeTemperature(question: QuestionLog): Promise<void> {
    if (!this.host.readOnly()) await this.measuring.takeTemperature(question);
  }

  pickDate(question: QuestionLog, pickerText: string): void {
    if (this.host.readOnly()) return;
    question.dateForInputType = dateAnswerOf(question, pickerText);
    this.settle(question, ANSWER_EVENT);
  }

  /** Whether a typed answer shows as a text with a pencil, in place of its field. */
  isLocked(question: QuestionLog): boolean {
    return this.textEdit.isLocked(question);
  }

  enableInputEdit(question: QuestionLog): void {
    this.startEdit(question);
  }

  startEdit(question: QuestionLog, field?: HTMLElement): void {
    if (!this.host.readOnly()) this.textEdit.start(question, field);
  }

  /** Redraws nothing, so that a letter costs the same in any task; the counts follow when the field is left. */
  type(question: QuestionLog, typed: string): void {
    if (this.host.readOnly()) return;
    question.logValue = typed;
    question.answerDateTime = Date.now();
    this.host.recordQuestionEvent(ANSWER_EVENT, question);
    this.host.markChanged(question);
  }

  typeAddInfo(question: QuestionLog, typed: string): void {
    if (this.host.readOnly()) return;
    this.followUp.setAddInfo(question, typed);
    redrawRow(question);
  }

  async editAddInfo(question: QuestionLog): Promise<void> {
    if (!this.host.readOnly()) await this.followUp.askAddInfo(question);
  }

  /** An edit outlasts the focus: only Cancel and Done end it. */
  leaveField(question: QuestionLog): void {
    // Removing a focused field blurs it in the middle of rendering, when signals must not be written.
    queueMicrotask(() => redraw(question));
  }

  /** Ends the edit and keeps what was typed. */
  endEdit(): void {
    this.textEdit.done();
  }

  private async bringTemplate(
    asked: QuestionLog,
    before: Answer,
    addInfo: string,
    loadTemplate: TemplateLoader,
  ): Promise<void> {
    const isSameChoice = isSameValue(before.selectedValueInt, asked.selectedValueInt);
    // Loading the same questions again would wipe their answers.
    const isThere = isSameChoice && !this.lacksTemplate(asked);
    const outcome = isThere ? 'inserted' : await loadTemplate(asked);
    const question = this.followUp.current(asked);
    if (outcome === 'cancelled') return this.followUp.rollBack(question, before);
    if (outcome === 'failed') this.withoutTemplate.add(keyOf(question));
    else this.withoutTemplate.delete(keyOf(question));
    // The user was asked about them before the template was loaded.
    this.host.followUps?.drop(outdatedTasks(question));
    // Not earlier: a draft stored meanwhile would have the answers of the old choice under the new one.
    this.followUp.setAddInfo(question, addInfo);
    this.settle(question, ANSWER_EVENT);
    if (outcome === 'none') await this.followUp.trigger(question, before);
  }

  private settle(question: QuestionLog, ...events: string[]): void {
    for (const event of events) this.host.recordQuestionEvent(event, question);
    this.followUp.applyAnswer(question);
  }
}

/** Names a choice across reloads of the tree. Two items of one template share their id, but not their number. */
function keyOf({ questionId, questionNo, selectedValueInt }: QuestionLog): string {
  return `${questionId} ${questionNo} ${selectedValueInt}`;
}

function checkboxEvent(value: OptionValue): string {
  return `${ANSWER_EVENT} checkbox ${value}`;
}

function differs(draft: QuestionLog, question: QuestionLog): boolean {
  return (
    getAnswerSignature(draft) !== getAnswerSignature(question) ||
    (draft.logAddlInfo ?? '') !== (question.logAddlInfo ?? '')
  );
}
