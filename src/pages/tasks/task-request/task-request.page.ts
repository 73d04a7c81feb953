/*
 * Works directly on the request object from the page parameters and sends a copy of it through
 * Forms. Whether there is unsaved input is found by comparing the object's JSON text with the one
 * taken at opening.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { isSameValue } from '@app/common/records';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TextField } from '@app/components/controls/form-field/text-field';
import { TaskRequestType } from '@app/domain/tasks/task-request';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Forms } from '@app/providers/portal/forms';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { TaskService } from '@app/providers/tasks/task.service';

/** Asks a supervisor for what the user may not do with a task: reassign it, abandon it, give it back. */
@Component({
  selector: 'app-task-request',
  imports: [AppForm, CommonHeader, IonContent, PageFooter, PageHeader, TextField, TranslatePipe],
  templateUrl: './task-request.page.html',
})
export class TaskRequestPage {
  private readonly forms = inject(Forms);
  private readonly taskSvc = inject(TaskService);

  private readonly parameters = currentPage('task-request').parameters;
  protected readonly title = this.parameters.title;
  protected readonly request = this.parameters.taskRequest;
  /**
   * Has to be a text: the request is not copied, so a kept reference would be compared with itself
   * and no change would be noticed.
   */
  private readonly begun = JSON.stringify(this.request);
  protected readonly namesAssignee = isSameValue(
    this.request.requestType,
    TaskRequestType.REASSIGN,
  );

  constructor() {
    holdsUnsaved(() => JSON.stringify(this.request) !== this.begun);
  }

  protected sendTaskRequest(): Promise<boolean> {
    // The credential is requested when the callback runs, not when the page opens. It goes into a
    // copy, since in the request itself it would count as a change by the user.
    return this.forms.send(
      () => this.taskSvc.sendTaskRequest({ ...this.request, credential: requestCredential() }),
      'task.toastSubmitSuccess',
    );
  }
}
