/*
 * Shows one task whose text questions are typed in place, and lets the user claim, save, complete
 * or sign it. The task lives in a single signal: typing changes its questions in place, while a
 * claim, a save, a waiting copy or another audit item replaces it, and the computed values for
 * progress, rights and menu follow. Requests go through portal.call, and the outcome is looked at
 * before the task is touched. Completing first checks for missing answers and, where it must be
 * signed, opens the signature page; both ways end in save, which also closes the page.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { ellipsisVertical } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { isSameValue } from '@app/common/records';
import { text } from '@app/common/text';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TextField } from '@app/components/controls/form-field/text-field';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { isCompleted } from '@app/domain/tasks/task-data';
import { shownTime, taskDueMoment } from '@app/domain/tasks/task-times';
import { StripTagsPipe } from '@app/pipes/text-pipes';
import { hasPage } from '@app/providers/navigation/has-page';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { TaskSaving } from '@app/providers/tasks/task-saving';
import { ShownTask, TaskSidePages } from '@app/providers/tasks/task-side-pages';
import { TaskService } from '@app/providers/tasks/task.service';
import { WaitingAnswers } from '@app/providers/tasks/waiting-answers';
import { UiTool } from '@app/providers/ui/ui-tool';
import { offeredActions } from './task-actions';
import { isAnswered, isLong, missingQuestions, typedQuestions } from './typed-questions';

/** A task with its typed questions. */
@Component({
  selector: 'app-perform',
  imports: [
    CommonHeader,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonToolbar,
    StripTagsPipe,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './perform.page.html',
})
export class PerformPage {
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly router = inject(Router);
  private readonly saving = inject(TaskSaving);
  private readonly sidePages = inject(TaskSidePages);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);
  private readonly waitingAnswers = inject(WaitingAnswers);

  private readonly page = currentPage('task-question-list');
  private readonly parameters = this.page.parameters;
  /**
   * The credential handed over by the opening page wins, and a new one is requested when that is
   * null or undefined. The claim, the saves and the side pages all get this same object.
   */
  private readonly queryData = this.parameters.queryData ?? requestCredential();
  /** Its questions are answered in place. */
  protected readonly task = signal(this.parameters.taskData, { equal: () => false });

  protected readonly isLong = isLong;
  protected readonly questions = computed(() => typedQuestions(this.task().rootQuestionLog ?? {}));
  protected readonly answered = computed(() => this.questions().filter(isAnswered).length);
  protected readonly missing = computed(() => missingQuestions(this.task().rootQuestionLog ?? {}));
  protected readonly due = computed(() => shownTime(taskDueMoment({ desc: this.task().endTime })));
  protected readonly isReadOnly = computed(
    () => !!this.parameters.viewOnly || !!this.task().viewOnly || isCompleted(this.task()),
  );
  /** A light task comes without a word about what is allowed. */
  protected readonly can = computed(() => {
    // With an empty object each right reads as undefined, so a read-only task can be neither
    // claimed, saved, completed nor signed.
    if (this.isReadOnly()) return {};
    const { buttonView: allowed } = this.task();
    if (!allowed) return { save: true, complete: true };
    return {
      claim: allowed.showClaim,
      save: allowed.showSave || allowed.showSave24,
      complete: allowed.showSubmit || allowed.showSubmit24 || allowed.showSubmitSingle,
      sign: allowed.showSubmitSign,
    };
  });
  /**
   * Looks at viewOnly of the page and not at isReadOnly, so a completed task still offers the
   * actions that its flags allow.
   */
  protected readonly actions = computed(() =>
    this.parameters.viewOnly
      ? []
      : offeredActions(this.task().buttonView).filter(({ page }) => hasPage(this.router, page)),
  );

  /** The one that is worked on, where there are several. */
  protected readonly auditItem = computed(() => {
    const { auditItems, nodeDetailId } = this.task();
    // With no list or a single item there is nothing to tell apart. A longer list without a match
    // gives undefined as well.
    if (!auditItems || auditItems.length < 2) return undefined;
    return auditItems.find(({ id }) => isSameValue(id, nodeDetailId));
  });

  constructor() {
    addIcons({ ellipsisVertical });
    // A constructor cannot wait, so the task that was handed over is shown until a waiting copy
    // replaces it.
    void this.offerWaitingAnswers(this.parameters.offlineTask);
  }

  private async offerWaitingAnswers(openedFrom?: OfflineTaskEntry | null): Promise<void> {
    if (this.isReadOnly()) return;
    const copy = await this.waitingAnswers.checkOfflineTaskPopUp(this.task(), openedFrom);
    if (!copy) return;
    // The copy has to be set before save is called, because save sends the displayed task by
    // default.
    this.task.set(copy);
    // A copy that was already marked as done is sent at once, without the check for missing
    // answers and the signature that complete asks for.
    if (copy.doneFlag) await this.save(true);
  }

  protected answer(question: QuestionLog, text: string): void {
    question.logValue = text;
    // The question was changed inside the same task object. Handing that object back still
    // notifies, because the signal treats no two values as equal; otherwise the count of answered
    // questions would stay as it was.
    this.task.update((task) => task);
  }

  protected async claim(): Promise<void> {
    const task = { ...this.task(), credential: this.queryData };
    const answer = await this.portal.call(() => this.taskSvc.claimTask(task));
    if (!answer.ok) return;
    this.task.set(answer.reply);
    this.uiTool.toast('task.taskQuestionList.toastClaimTaskSuccess');
  }

  protected async complete(): Promise<void> {
    // The first missing question is the one that is named: with three missing, the user hears of
    // the other two on later attempts.
    const [missing] = this.missing();
    if (missing) return this.complain(missing);
    if (!this.can().sign) return this.save(true);
    // The signature page answers with the task to save in place of the displayed one. Without an
    // answer nothing is saved and the page stays open.
    const signed = await this.pages.open('task-signature', { taskData: this.task() });
    if (signed) await this.save(true, signed);
  }

  /** Online or not: whatever does not reach the portal now waits on the device. */
  protected async save(doneFlag: boolean, answers = this.task()): Promise<void> {
    // The order matters: doneFlag and credential come after the spread and so replace values of
    // the same name in the answers. The displayed task itself is not changed.
    const task = { ...answers, doneFlag, credential: this.queryData };
    const { reply: result } = await this.portal.call(() =>
      this.saving.save(task, this.parameters.offlineTask),
    );
    switch (result?.outcome) {
      case 'saved':
        this.task.set(result.task);
        this.uiTool.toast('task.taskQuestionList.toastTaskSaveSuccess');
        break;
      case 'kept':
        this.uiTool.toast('task.taskQuestionList.savedOnDevice');
        // The error ends the method here, so the page stays open even if the task was to be
        // completed.
        if (result.error) return this.uiTool.showError(result.error);
        break;
      case 'refused':
        return this.uiTool.showError(result.reply.message);
      // Also covers a call that brought no reply, since the outcome is then undefined.
      default:
        return this.uiTool.warn('task.taskQuestionList.notSaved');
    }
    // Reached after 'saved', and after 'kept' without an error. A plain save leaves the page open
    // for more answers.
    if (doneFlag) await this.page.close();
  }

  private complain({ questionNo, questionContent }: QuestionLog): void {
    const required = text('task.taskQuestionList.questionRequired');
    this.uiTool.warn(`${required}<br>${questionNo} ${questionContent}`);
  }

  protected openActions(): Promise<void> {
    const actions = this.actions().map(({ labelKey, run }) => ({
      label: labelKey,
      // The task is read when the entry is chosen, not when the menu is built.
      run: () => run(this.sidePages, this.shown()),
    }));
    return this.uiTool.menu('task.taskQuestionList.Action', actions);
  }

  protected async openAuditItems(): Promise<void> {
    const task = await this.sidePages.openAuditItems(this.shown());
    if (!task) return;
    this.task.set(task);
    // The chosen item may have waiting answers of its own. It was not opened from an offline
    // entry, so none is passed.
    await this.offerWaitingAnswers();
  }

  protected findHistory(question: QuestionLog): void {
    void this.sidePages.findHistory(this.shown(), question);
  }

  private shown(): ShownTask {
    return { task: this.task(), queryData: this.queryData };
  }
}
