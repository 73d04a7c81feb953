/*
 * Takes the numeric answers on the open task's path that still await evaluation, sends them to the
 * portal one after another, and writes each result or refusal back into its question. The
 * background run and the check before completion share one evaluation step, and differ in which
 * tasks they cover and whether a number can block. A changed result can outdate tasks raised
 * earlier, so the new answer stands only if those may be dropped. A task that the new answer calls
 * for is merely noted in the shared record of raised tasks, from which it is requested later.
 */
import { inject, Injectable } from '@angular/core';
import { plainText } from '@app/common/plain-text';
import { answerOf, judgeAnswer, markAnswered, restoreAnswer } from '@app/domain/perform/answer';
import {
  keyOfTrigger,
  outdatedTasks,
  type PlacedQuestion,
  placedQuestions,
  raisedTask,
  type Trigger,
  triggerAt,
} from '@app/domain/perform/follow-ups';
import { applyEvaluation, awaitsEvaluation, needsEvaluation } from '@app/domain/perform/readings';
import { TASK_RULES } from '@app/domain/perform/rule-profile';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { Portal } from '@app/providers/portal/portal';
import { newSendingId } from '@app/providers/portal/sending-ids';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { FollowUpTasks } from './follow-up-tasks';
import { OpenTask } from './open-task';
import { RaisedTasks } from './raised-tasks';
import { redraw } from './redraw';

/** Has the portal evaluate the numbers that were typed while it could not be reached. */
@Injectable()
export class TypedNumbers {
  private readonly followUps = inject(FollowUpTasks);
  private readonly open = inject(OpenTask);
  private readonly portal = inject(Portal);
  private readonly raised = inject(RaisedTasks);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);
  /** What the portal has said of the numbers that it has refused. */
  private readonly refusals = new WeakMap<QuestionLog, string>();

  refusalOf(question: QuestionLog): string | undefined {
    return this.refusals.get(question);
  }

  async evaluateInBackground(): Promise<void> {
    // The list is built again after the pause, because answers may have changed during the wait.
    if (this.findWaiting().length) await this.open.whenPaused();
    for (const place of this.findWaiting()) await this.evaluate(place, false);
  }

  /** Before the task is completed. False if the user first has to read or answer something. */
  async evaluateAll(): Promise<boolean> {
    const depth = this.open.path().length;
    // Numbers in tasks inside the shown one do not count here: with a path of length 2, a place
    // whose path has length 3 is left out.
    const waiting = this.findWaiting().filter(({ path }) => path.length === depth);
    if (UiTool.isWIFI)
      for (const place of waiting) if (!(await this.evaluate(place, true))) return false;
    const questions = waiting.map(({ question }) => question);
    // A refusal empties the value during the loop above, so an empty value in this earlier list
    // marks a refused number. It comes first because its message is the portal's own.
    const refused = questions.find(({ numericAttachmentValue }) => !numericAttachmentValue);
    const blocking = refused ?? questions.find(needsEvaluation);
    if (!blocking) return true;
    const params = { question: plainText(blocking.questionContent) };
    if (refused) this.uiTool.warn(this.refusals.get(refused) ?? '');
    else this.uiTool.warn('task.taskQuestionList.numberNeedsNetwork', params);
    this.open.blocked.next(blocking);
    return false;
  }

  private findWaiting(): PlacedQuestion[] {
    return placedQuestions(this.open.path()).filter(({ question }) => awaitsEvaluation(question));
  }

  /** False if the user keeps a task that an earlier number has raised. The new number then still waits. */
  private async evaluate(place: PlacedQuestion, overlay: boolean): Promise<boolean> {
    const { question, path } = place;
    const typed = question.numericAttachmentValue ?? '';
    const { reply, error } = await this.portal.call(
      () => this.taskSvc.enterNumericAndCalculate({ ...question }),
      { overlay, silent: true },
    );
    // The user may type on during the call. If 12 was sent and the field now holds 15, the reply
    // for 12 is discarded and 15 stays as it is.
    const isCurrent = awaitsEvaluation(question) && question.numericAttachmentValue === typed;
    if (!isCurrent || this.open.isClosed) return true;
    // Taken before the result is written, so that the answer can be put back if the user keeps the
    // earlier task.
    const before = answerOf(question);
    if (reply) {
      applyEvaluation(question, typed, reply);
      judgeAnswer(question, TASK_RULES);
    } else if (typeof error === 'string') {
      question.numericAttachmentValue = '';
      this.refusals.set(question, `${typed}: ${error}`);
    } else return true;

    // Has to follow the new result, since that decides which raised tasks no longer fit.
    const outdated = outdatedTasks(question);
    const mayChange = await this.followUps.mayDrop(outdated);
    if (mayChange) {
      this.followUps.drop(outdated);
      await this.remember(triggerAt(place));
      const task = path[path.length - 1];
      markAnswered(task, question);
      this.open.markChanged(task);
    } else restoreAnswer(question, before);
    redraw(question);
    return mayChange;
  }

  /** Leaves it to the user when the task of a late result opens. */
  private async remember(trigger: Trigger | undefined): Promise<void> {
    if (!trigger || raisedTask(trigger)) return;
    const key = keyOfTrigger(trigger);
    // An existing entry is left alone, so that a repeated request keeps its sending id.
    if (!(await this.raised.find(key)))
      await this.raised.update(key, { sendingId: newSendingId() });
  }
}
