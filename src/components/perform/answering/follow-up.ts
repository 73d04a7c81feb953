import { inject, Injectable } from '@angular/core';
import { TEXT_CURSOR } from '@app/common/text-cursor';
import { isAddInfoRequired } from '@app/domain/perform/add-info';
import {
  getAnswerSignature,
  judgeAnswer,
  restoreAnswer,
  withAnswer,
} from '@app/domain/perform/answer';
import {
  calcFlagShowReactivateClusterDate,
  getTriggerId,
  newTriggerOf,
} from '@app/domain/perform/answer-triggers';
import { outdatedTasks } from '@app/domain/perform/follow-ups';
import { allQuestions, hasFormat } from '@app/domain/perform/question-tree';
import {
  type Answer,
  QuestionFormatType as Format,
  type QuestionLog,
} from '@app/domain/tasks/question-log';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { QuestionHost } from '@app/providers/perform/question-host';
import { redraw } from '@app/providers/perform/redraw';
import { Sheets } from '@app/providers/ui/sheets';
import { AddInfoSheet } from './add-info.sheet';

/** Time to read the result of a measurement before a sheet covers it. */
const RESULT_PAUSE_MS = 800;
const BUSY_ELSEWHERE = `ion-modal.show-modal, ion-alert, .busy, ${TEXT_CURSOR}`;

/** What follows an answer: its verdict, its additional information, and the task that it triggers. */
@Injectable()
export class FollowUp {
  private readonly host = inject(QuestionHost);
  private readonly sheets = inject(Sheets);
  /** The answer for which a question's additional information was given. */
  private readonly addInfoGivenFor = new WeakMap<QuestionLog, string>();
  private delayedSheet?: ReturnType<typeof setTimeout>;

  constructor() {
    whileShown(() => () => clearTimeout(this.delayedSheet));
  }

  /** Judges a new answer and shows it. */
  applyAnswer(question: QuestionLog): void {
    clearTimeout(this.delayedSheet);
    if (!this.host.profile.judgesTicks && hasFormat(question, Format.MULTIPLE_CHOICE))
      return this.showAnswer(question);
    question.answerDateTime = Date.now();
    const hadAddInfo = question.isShowAddInfo;
    judgeAnswer(question, this.host.profile);
    // Otherwise the explanation of the previous answer would go to the portal unseen.
    if (hadAddInfo && !question.isShowAddInfo) question.logAddlInfo = '';
    this.showAnswer(question);
  }

  rollBack(question: QuestionLog, before: Answer): void {
    restoreAnswer(question, before);
    this.showAnswer(question);
  }

  setAddInfo(question: QuestionLog, addInfo: string): void {
    question.logAddlInfo = addInfo;
    this.addInfoGivenFor.set(question, getAnswerSignature(question));
    this.host.markChanged(question);
  }

  /** Asks for additional information that is missing, or that explained another answer, then runs the trigger. */
  async askAndTrigger(question: QuestionLog, before: Answer): Promise<void> {
    const triggerId = this.newTriggerOf(question, before);
    const isAsked = this.host.profile.checksAddInfo && question.isShowAddInfo;
    if (!isAsked || (triggerId && isAddInfoRequired(question, this.host.profile)))
      return this.trigger(question, before);
    if (!(await this.mayChange(question, before))) return;
    this.host.followUps?.drop(outdatedTasks(question));
    const suggestion = this.takeOutdatedInfo(question, before);
    if (question.logAddlInfo?.trim()) return this.trigger(question, before);

    // A triggered task takes the screen, so its question cannot wait.
    if (hasFormat(question, Format.RADIO, Format.SINGLE_CHOICE) || triggerId) {
      await this.askAddInfo(question, { suggestion });
      return this.trigger(this.current(question), before);
    }
    this.delayedSheet = setTimeout(() => {
      // Another task may be on the screen by then.
      const shown = this.findShown(question);
      if (shown && !document.querySelector(BUSY_ELSEWHERE))
        void this.askAddInfo(shown, { suggestion });
    }, RESULT_PAUSE_MS);
  }

  /**
   * Removes the tasks that only the previous answer has raised, and runs the trigger of the new one. Required additional
   * information comes first. `before` comes back where the user cancels that, or keeps a task.
   */
  async trigger(question: QuestionLog, before: Answer): Promise<void> {
    const triggerId = this.newTriggerOf(question, before);
    if (!(await this.mayChange(question, before))) return;
    if (
      triggerId &&
      isAddInfoRequired(question, this.host.profile) &&
      !this.isExplained(question)
    ) {
      this.takeOutdatedInfo(question, before);
      redraw(question);
      if (!(await this.askAddInfo(question, { triggerBlocking: true })))
        return this.rollBack(this.current(question), before);
    }
    const current = this.current(question);
    this.host.followUps?.drop(outdatedTasks(current));
    if (triggerId) await this.host.executeImmediateTrigger(current, triggerId);
  }

  async triggerAgain(question: QuestionLog): Promise<void> {
    const triggerId = getTriggerId(question, this.host.profile);
    if (triggerId) await this.host.retryTrigger?.(question, triggerId);
  }

  /** An auto-save can replace the tree while a sheet is open; the answer then belongs to the question's successor. */
  current(question: QuestionLog): QuestionLog {
    return this.findShown(question) ?? question;
  }

  private findShown(question: QuestionLog): QuestionLog | undefined {
    const shown = allQuestions(this.host.roots());
    if (shown.includes(question)) return question;
    const isSuccessor = ({ questionId, questionNo }: QuestionLog) =>
      questionId === question.questionId && questionNo === question.questionNo;
    return shown.find(isSuccessor);
  }

  async askAddInfo(
    question: QuestionLog,
    options: { triggerBlocking?: boolean; suggestion?: string } = {},
  ): Promise<boolean> {
    const inputs = { question, profile: this.host.profile, ...options };
    const draft = await this.sheets.open(AddInfoSheet, inputs);
    if (!draft) return false;
    const current = this.current(question);
    this.setAddInfo(current, draft.logAddlInfo ?? '');
    redraw(current);
    return true;
  }

  /** Takes away the text that explained another answer, and returns it. */
  private takeOutdatedInfo(question: QuestionLog, before: Answer): string {
    const explained =
      this.addInfoGivenFor.get(question) ?? getAnswerSignature(withAnswer(question, before));
    if (explained === getAnswerSignature(question)) return '';
    const { logAddlInfo } = question;
    if (logAddlInfo) {
      question.logAddlInfo = '';
      this.host.markChanged(question);
    }
    return logAddlInfo ?? '';
  }

  private showAnswer(question: QuestionLog): void {
    if ('flagShowReactivateClusterDate' in question) {
      question.flagShowReactivateClusterDate = calcFlagShowReactivateClusterDate(question);
    }
    this.host.markChanged(question);
    redraw(question);
  }

  private newTriggerOf(question: QuestionLog, before: Answer): number | null {
    return newTriggerOf(question, withAnswer(question, before), this.host.profile);
  }

  /** False where the user keeps a task that this answer would remove. */
  private async mayChange(question: QuestionLog, before: Answer): Promise<boolean> {
    const mayChange = (await this.host.followUps?.mayDrop(outdatedTasks(question))) ?? true;
    if (!mayChange) this.rollBack(question, before);
    return mayChange;
  }

  /** Whether the sheet of the choice has taken its explanation, and that is enough. */
  private isExplained(question: QuestionLog): boolean {
    const isGiven = this.addInfoGivenFor.get(question) === getAnswerSignature(question);
    return !this.host.profile.confirmsAddInfoAgain && isGiven && !!question.logAddlInfo?.trim();
  }
}
