/*
 * Lets the user enter a reason and sends it with the id of the task to the portal. The text field
 * writes directly into the task record from the page parameters, which both the check for unsaved
 * changes and the request then read. After that, the page can answer its opener with true.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TextField } from '@app/components/controls/form-field/text-field';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Forms } from '@app/providers/portal/forms';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { TaskService } from '@app/providers/tasks/task.service';

/** Returns a task that was assigned to the wrong person. The portal decides whether a reason is required. */
@Component({
  selector: 'app-task-misassign-ex',
  imports: [AppForm, CommonHeader, IonContent, PageFooter, PageHeader, TextField, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header [title]="'task.taskMisassignEx.Misassign' | translate" />
    </ion-header>
    <ion-content>
      <form appForm #form="appForm" [send]="() => misassignTask()">
        <app-text-field
          [rows]="4"
          [maxLength]="255"
          [label]="'task.taskMisassignEx.Reasoncode' | translate"
          [placeholder]="'task.taskMisassignEx.EnterReasonCode' | translate"
          [(value)]="task.reasonCode"
        />
      </form>
    </ion-content>
    <ion-footer>
      <button class="btn submit" [attr.form]="form.id">
        {{ 'task.taskMisassignEx.Misassign' | translate }}
      </button>
    </ion-footer>
  `,
})
export class TaskMisassignExPage {
  private readonly forms = inject(Forms);
  private readonly taskSvc = inject(TaskService);

  private readonly page = currentPage('misassign');
  /**
   * This is the record from the parameters itself, not a copy, so typing a reason changes it for
   * everyone who holds it.
   */
  protected readonly task = this.page.parameters.taskData;
  /**
   * Kept separately because the record is edited in place and would otherwise offer nothing to
   * compare with.
   */
  private readonly begun = this.task.reasonCode;

  constructor() {
    holdsUnsaved(() => this.task.reasonCode !== this.begun);
  }

  protected misassignTask(): Promise<boolean> {
    // Read only when the form is sent, so the request contains the reason as it stands then.
    const { nodeId, reasonCode } = this.task;
    const credential = requestCredential({ paramLong1: nodeId, paramString1: reasonCode });
    // Resolves with a boolean for the form that called this method. The close function passes true
    // to the page's answer, which tells the opener that the task was returned.
    return this.forms.send(
      () => this.taskSvc.misassignTask(credential),
      'task.toastSubmitSuccess',
      { close: () => this.page.answer(true) },
    );
  }
}
