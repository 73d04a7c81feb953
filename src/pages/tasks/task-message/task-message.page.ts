/*
 * Holds the message as a plain object from the page's parameters, sends it with a fresh
 * credential, and leads to the earlier messages. A text copy made at the start tells whether
 * something was changed since. The page has no state of its own for the fields.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Forms } from '@app/providers/portal/forms';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { TaskService } from '@app/providers/tasks/task.service';
import { ReceiversField } from '../receivers-field';

/** Sends a message about a task to the people responsible for it. */
@Component({
  selector: 'app-task-message',
  imports: [
    AppForm,
    ChoiceField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    ReceiversField,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './task-message.page.html',
})
export class TaskMessagePage {
  private readonly forms = inject(Forms);
  private readonly pages = inject(Pages);
  private readonly taskSvc = inject(TaskService);

  protected readonly feedback = currentPage('task-message').parameters.taskDetailData;
  /**
   * A text and not a second reference, which would change along with the object. It must stay
   * below the feedback field, whose value it copies.
   */
  private readonly begun = JSON.stringify(this.feedback);
  /**
   * The ids become texts for use as option values. Without a list of types there are no options.
   */
  protected readonly types = (this.feedback.messageTypeList ?? []).map(({ id, name }) => ({
    value: String(id),
    label: name,
  }));

  constructor() {
    // Compares contents, so a change that is taken back no longer counts as unsaved.
    holdsUnsaved(() => JSON.stringify(this.feedback) !== this.begun);
  }

  /**
   * The credential is requested inside the callback, when the message is sent, and placed last so
   * that it replaces one in the feedback. The result is that of the shared sending of forms, which
   * also gets the key of the success text.
   */
  protected feedbackTaskForDetail(): Promise<boolean> {
    return this.forms.send(
      () => this.taskSvc.sendFeedbackMessage({ ...this.feedback, credential: requestCredential() }),
      'task.toastSubmitSuccess',
    );
  }

  protected feedbackTaskHistoryForDetail(): void {
    // Passes on the whole object, because the history page reads the earlier messages from its
    // historys field.
    void this.pages.open('task-feed-back-history', { taskDetailData: this.feedback });
  }
}
