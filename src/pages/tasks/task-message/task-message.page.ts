import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { CommonLabel } from '@app/common/common-label';
import { requestCredential } from '@app/common/credential';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { RequiredForm } from '@app/components/controls/form-field/required-form';
import { TextField } from '@app/components/controls/form-field/text-field';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { TaskFeedbackData } from '@app/domain/tasks/feedback';
import { Forms } from '@app/providers/portal/forms';
import { pageParameters, Pages } from '@app/providers/navigation/pages';
import { TaskService } from '@app/providers/tasks/task.service';
import { ReceiversField } from '../receivers-field';

/** A message about a task, to those who answer for it. */
@Component({
  selector: 'app-task-message',
  imports: [
    ChoiceField,
    CommonHeader,
    IonContent,
    IonFooter,
    IonHeader,
    ReceiversField,
    RequiredForm,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './task-message.page.html',
})
export class TaskMessagePage {
  private readonly forms = inject(Forms);
  private readonly pages = inject(Pages);
  private readonly taskSvc = inject(TaskService);

  protected readonly feedback =
    pageParameters<{ taskDetailData: TaskFeedbackData }>().taskDetailData ?? {};
  protected readonly types = (this.feedback.messageTypeList ?? []).map(({ id, name }) => ({
    value: String(id),
    label: name,
  }));

  protected feedbackTaskForDetail(): Promise<boolean> {
    return this.forms.send(() => this.send(), 'task.toastSubmitSuccess', {
      errorField: 'errorMessage',
    });
  }

  protected feedbackTaskHistoryForDetail(): void {
    void this.pages.open('task-feed-back-history', { taskDetailData: this.feedback });
  }

  /** Only an empty reply says that the message is on its way. */
  private async send(): Promise<PortalReply | null> {
    const message = { ...this.feedback, credential: requestCredential() };
    const reply = await this.taskSvc.sendFeedbackMessage(message);
    if (!reply) return null;
    // An ended session is refused in `message`, as everywhere.
    return { errorMessage: reply.errorMessage || reply.message || CommonLabel.UNKNOWN_ERROR };
  }
}
