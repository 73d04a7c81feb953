/*
 * Carries a measured answer from a sheet to the question and on to its follow-ups. A typed number
 * goes to the portal first if there is WIFI, while a temperature is judged by the formulas without
 * that call. Both ways wait for the user, so both look the question up again through FollowUp
 * before they write, and both take the old answer first, because askAndTrigger needs it beside the
 * new one.
 */
import { inject, Injectable } from '@angular/core';
import { isBlank } from '@app/common/blank';
import { isSameValue } from '@app/common/records';
import { NumberPadSheet } from '@app/components/controls/number-pad/number-pad.sheet';
import { TemperatureSheet } from '@app/components/probes/temperature-capture/temperature.sheet';
import { answerOf } from '@app/domain/perform/answer';
import {
  applyEvaluation,
  keepUnevaluated,
  selectByNewReading,
  unreadableFormulas,
} from '@app/domain/perform/readings';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { QuestionHost } from '@app/providers/perform/question-host';
import { redraw } from '@app/providers/perform/redraw';
import { type CallResult, Portal } from '@app/providers/portal/portal';
import { TaskService } from '@app/providers/tasks/task.service';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { FollowUp } from './follow-up';

/** Answers that are measured: a number that the portal evaluates, or a reading that the formulas do. */
@Injectable()
export class Measuring {
  private readonly host = inject(QuestionHost);
  private readonly followUp = inject(FollowUp);
  private readonly portal = inject(Portal);
  private readonly sheets = inject(Sheets);
  private readonly tasks = inject(TaskService);
  private readonly uiTool = inject(UiTool);
  private isEvaluating = false;

  constructor() {
    // The browser's Back would leave the task with the old number.
    holdsUnsaved(() => this.isEvaluating);
  }

  async enterNumber(asked: QuestionLog): Promise<void> {
    const typed = (await this.sheets.open(NumberPadSheet, { questionData: asked }))?.inputData;
    if (!typed) return;
    this.host.recordQuestionEvent('Enter Number', asked);
    // Without WIFI there is no call and both names are undefined, so the number is kept through
    // keepUnevaluated below.
    const { reply, error } = UiTool.isWIFI ? await this.evaluate(asked, typed) : {};
    // After a refusal, of which the user was told, the old number stays with its result.
    if (typeof error === 'string') return;
    const question = this.followUp.current(asked);
    // Has to come before the number is applied, or the comparison of logValue below would find no
    // change.
    const before = answerOf(question);
    if (reply) applyEvaluation(question, typed, reply);
    else keepUnevaluated(question, typed);

    const { logValue } = question;
    const hasResult = !isBlank(logValue) || isSameValue(logValue, typed);
    // Follow-ups run only for a result that differs from the one before. If a second number leads
    // to the same logValue, the question is just marked as changed and redrawn.
    if (hasResult && !isSameValue(logValue, before.logValue)) {
      this.followUp.applyAnswer(question);
      return this.followUp.askAndTrigger(question, before);
    }
    this.host.markChanged(question);
    redraw(question);
  }

  async takeTemperature(asked: QuestionLog): Promise<void> {
    this.host.recordTemperatureEvent('Temperature Start', asked);
    const { temperatureUnit, taskName } = this.host.settings();
    const measured = await this.sheets.open(TemperatureSheet, {
      question: { ...asked },
      TemperatureUnit: temperatureUnit,
      taskName,
    });
    // A sheet closed without a reading leaves the question as it was, and no end event is
    // recorded.
    if (!measured) return;

    const question = this.followUp.current(asked);
    const before = answerOf(question);
    // The sheet worked on a copy, so its answer fields are brought over to the current question
    // here, before the formulas select by them.
    Object.assign(question, answerOf(measured));
    const { profile } = this.host;
    selectByNewReading(question, profile);
    for (const formula of unreadableFormulas(question, profile))
      this.uiTool.warn('tickets.unreadableFormula', { formula });
    this.host.recordTemperatureEvent('Temperature End', question);
    this.followUp.applyAnswer(question);
    if (profile.followsUpReading) await this.followUp.askAndTrigger(question, before);
  }

  /** A copy goes out, so that a refusal leaves the old number with its result. */
  private async evaluate(question: QuestionLog, typed: string): Promise<CallResult<QuestionLog>> {
    this.isEvaluating = true;
    const result = await this.portal.call(() =>
      this.tasks.enterNumericAndCalculate({ ...question, numericAttachmentValue: typed }),
    );
    this.isEvaluating = false;
    return result;
  }
}
