import { Component, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { ellipsisVertical } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { isSameValue } from '@app/common/records';
import { Choices } from '@app/components/controls/choices';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TextField } from '@app/components/controls/form-field/text-field';
import type { Credential } from '@app/domain/session/credential';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { isCompleted, TaskData } from '@app/domain/tasks/task-data';
import { shownTime, taskDueMoment } from '@app/domain/tasks/task-times';
import { StripTagsPipe } from '@app/pipes/text-pipes';
import { hasPage } from '@app/providers/navigation/has-page';
import { pageParameters, Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { ShownTask, TaskSidePages } from '@app/providers/tasks/task-side-pages';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { offeredActions } from './task-actions';
import { isAnswered, isLong, missingQuestions, typedQuestions } from './typed-questions';

interface Parameters {
  taskData: TaskData;
  /** The credential by which the task was found. */
  queryData: Credential;
  /** The device's own copy that was opened. */
  offlineTask: OfflineTaskEntry;
  viewOnly: boolean;
}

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
  private readonly choices = inject(Choices);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly router = inject(Router);
  private readonly sidePages = inject(TaskSidePages);
  private readonly taskSvc = inject(TaskService);
  private readonly translate = inject(TranslateService);
  private readonly uiTool = inject(UiTool);

  private readonly parameters = pageParameters<Parameters>();
  private readonly queryData = this.parameters.queryData ?? requestCredential();
  /** Its questions are answered in place. */
  protected readonly task = signal(this.parameters.taskData ?? {}, { equal: () => false });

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
  protected readonly actions = computed(() =>
    this.parameters.viewOnly
      ? []
      : offeredActions(this.task().buttonView).filter(({ page }) => hasPage(this.router, page)),
  );

  /** The one that is worked on, where there are several. */
  protected readonly auditItem = computed(() => {
    const { auditItems, nodeDetailId } = this.task();
    if (!auditItems || auditItems.length < 2) return undefined;
    return auditItems.find(({ id }) => isSameValue(id, nodeDetailId));
  });

  constructor() {
    addIcons({ ellipsisVertical });
  }

  protected answer(question: QuestionLog, text: string): void {
    question.logValue = text;
    this.task.update((task) => task);
  }

  protected async claim(): Promise<void> {
    const task = { ...this.task(), credential: this.queryData };
    const answer = await this.portal.call(() => this.taskSvc.claimTask(task));
    if (!answer.ok) return;
    this.task.set(answer.reply);
    void this.uiTool.showI18nToast(this.translate, 'task.taskQuestionList.toastClaimTaskSuccess');
  }

  protected complete(): void {
    const [missing] = this.missing();
    if (missing) return this.complain(missing);
    if (!this.can().sign) return void this.save(true);
    void this.pages.open(
      'task-signature',
      { taskData: this.task() },
      { callbackToSave: (signed: TaskData) => void this.save(true, signed) },
    );
  }

  /** Online or not: whatever does not reach the portal now waits on the device. */
  protected async save(doneFlag: boolean, answers = this.task()): Promise<void> {
    const task = { ...answers, doneFlag, credential: this.queryData };
    const answer = await this.portal.call(() =>
      this.taskSvc.saveOrKeepTask(task, this.parameters.offlineTask),
    );
    const isRefused = typeof answer.error === 'string';
    if (isRefused) return;
    if (answer.reply) this.task.set(answer.reply);
    void this.uiTool.showI18nToast(
      this.translate,
      answer.reply
        ? 'task.taskQuestionList.toastTaskSaveSuccess'
        : 'task.taskQuestionList.savedOnDevice',
    );
    if (answer.ok && doneFlag) await this.pages.back();
  }

  private complain({ questionNo, questionContent }: QuestionLog): void {
    const text = this.translate.instant('task.taskQuestionList.questionRequired') as string;
    this.uiTool.showError(`${text}<br>${questionNo} ${questionContent}`, false);
  }

  protected async openActions(): Promise<void> {
    const actions = this.actions();
    const items = actions.map(({ labelKey }, value) => ({
      value,
      label: this.translate.instant(labelKey) as string,
    }));
    const title = this.translate.instant('task.taskQuestionList.Action') as string;
    const chosen = await this.choices.choose(items, undefined, { title });
    if (chosen === undefined) return;
    await actions[chosen].run(this.sidePages, this.shown());
  }

  protected openAuditItems(): void {
    void this.sidePages.openAuditItems(this.shown(), (task) => this.task.set(task));
  }

  protected findHistory(question: QuestionLog): void {
    void this.sidePages.findHistory(this.shown(), question);
  }

  private shown(): ShownTask {
    return { task: this.task(), queryData: this.queryData };
  }
}
