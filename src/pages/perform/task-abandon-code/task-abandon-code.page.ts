/*
 * Lets the user choose one of the codes handed to the page and abandons the task with it. The
 * field writes the choice into a signal, and sending the form calls abandon. That sends the code
 * along with the credential and, once the portal has accepted it, answers the opening page with
 * true.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { AbandonCode } from '@app/domain/tasks/abandon-code';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Abandons a task for one of the company's reasons. */
@Component({
  selector: 'app-task-abandon-code',
  imports: [AppForm, ChoiceField, CommonHeader, IonContent, PageFooter, PageHeader, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header [title]="parameters.title" />
    </ion-header>
    <ion-content>
      <h2>{{ parameters.taskName }}</h2>
      <form appForm #form="appForm" [send]="() => abandon()">
        <app-choice-field
          required
          [label]="'task.taskMisassignEx.Reasoncode' | translate"
          [options]="parameters.codes"
          [(value)]="code"
        />
      </form>
    </ion-content>
    <ion-footer>
      <button class="btn danger" [attr.form]="form.id">{{ parameters.title }}</button>
    </ion-footer>
  `,
})
export class TaskAbandonCodePage {
  private readonly page = currentPage('task-abandon-code');
  private readonly portal = inject(Portal);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);

  protected readonly parameters = this.page.parameters;
  protected readonly code = signal<AbandonCode['value'] | undefined>(undefined);

  constructor() {
    // The comparison is with undefined, so even a falsy code counts as a choice that could be
    // lost.
    holdsUnsaved(() => this.code() !== undefined);
  }

  protected async abandon(): Promise<void> {
    // The code travels as text inside a copy of the credential, so a code 12 is sent as '12' and
    // the page's parameters stay unchanged. A choice must have been made before, since String
    // would turn undefined into a word.
    const credential = { ...this.parameters.credential, paramString1: String(this.code()) };
    const { ok } = await this.portal.call(() => this.taskSvc.abandonTaskWithCode(credential));
    // After a failure the page stays open with the choice still in place, ready for another
    // attempt.
    if (!ok) return;
    this.uiTool.toast('task.taskQuestionList.toastAbandonSuccess');
    await this.page.answer(true);
  }
}
