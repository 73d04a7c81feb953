import {
  afterNextRender,
  Component,
  ElementRef,
  inject,
  Injector,
  viewChildren,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { RequiredForm } from '@app/components/controls/form-field/required-form';
import { TextField } from '@app/components/controls/form-field/text-field';
import type { TaskReviewData, TaskReviewItem } from '@app/domain/tasks/review';
import { Forms } from '@app/providers/portal/forms';
import { pageParameters, Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { TaskService } from '@app/providers/tasks/task.service';
import { ReceiversField } from '../receivers-field';

/** What a reviewer wants answered about a performed task, item by item. */
@Component({
  selector: 'app-task-review',
  imports: [
    CommonHeader,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    ReceiversField,
    RequiredForm,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './task-review.page.html',
})
export class TaskReviewPage {
  private readonly forms = inject(Forms);
  private readonly injector = inject(Injector);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly taskSvc = inject(TaskService);
  private readonly translate = inject(TranslateService);

  protected readonly review =
    pageParameters<{ taskDetailData: TaskReviewData }>().taskDetailData ?? {};
  protected readonly items = (this.review.items ??= []);

  private readonly contents = viewChildren<ElementRef<HTMLInputElement>>('content');

  constructor() {
    addIcons({ trashOutline });
  }

  protected addItem(): void {
    const prefix = this.translate.instant('task.taskReview.itemPrefix') as string;
    this.items.push({ idString: `${prefix} # ${this.items.length + 1}`, name: '' });
    const writeIt = () => this.contents().at(-1)?.nativeElement.focus();
    afterNextRender(writeIt, { injector: this.injector });
  }

  protected removeItem(item: TaskReviewItem): void {
    this.items.splice(this.items.indexOf(item), 1);
  }

  protected saveTaskView(): Promise<boolean> {
    return this.forms.send(
      () => this.taskSvc.saveTaskReview(this.request()),
      'task.toastSubmitSuccess',
      { errorField: 'errorMessage' },
    );
  }

  protected async openPastReviews(): Promise<void> {
    const answer = await this.portal.call(() => this.taskSvc.findTaskReview(this.request()), {
      errorField: 'errorMessage',
    });
    if (answer.ok) await this.pages.open('task-past-review', { taskDetailData: answer.reply });
  }

  private request(): TaskReviewData {
    return { ...this.review, credential: requestCredential() };
  }
}
