/*
 * Edits a review in place, including its list of items, and sends copies of it, either to save it
 * or to look up past reviews. Unsaved input is found by comparing the review's JSON text with the
 * one taken at opening.
 */
import {
  afterNextRender,
  Component,
  ElementRef,
  inject,
  Injector,
  viewChildren,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { text } from '@app/common/text';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TextField } from '@app/components/controls/form-field/text-field';
import type { TaskReviewData, TaskReviewItem } from '@app/domain/tasks/review';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Forms } from '@app/providers/portal/forms';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { TaskService } from '@app/providers/tasks/task.service';
import { ReceiversField } from '../receivers-field';

/** The form for reviewing a completed task. */
@Component({
  selector: 'app-task-review',
  imports: [
    AppForm,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    ReceiversField,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './task-review.page.html',
})
export class TaskReviewPage {
  private readonly forms = inject(Forms);
  private readonly injector = inject(Injector);
  private readonly pages = inject(Pages);
  private readonly taskSvc = inject(TaskService);

  protected readonly review = currentPage('task-review').parameters.taskDetailData;
  /**
   * A missing list is created on the review itself, so items added here are part of what is sent.
   * This must come before begun is taken, or an untouched review would differ by its empty list.
   */
  protected readonly items = (this.review.items ??= []);
  private readonly begun = JSON.stringify(this.review);

  private readonly contents = viewChildren<ElementRef<HTMLInputElement>>('content');

  constructor() {
    holdsUnsaved(() => JSON.stringify(this.review) !== this.begun);
    addIcons({ trashOutline });
  }

  protected addItem(): void {
    const prefix = text('task.taskReview.itemPrefix');
    // The number is one more than the present length: with two items, the new one gets "# 3".
    this.items.push({ idString: `${prefix} # ${this.items.length + 1}`, name: '' });
    const writeIt = () => this.contents().at(-1)?.nativeElement.focus();
    // The input for the new item does not exist until the next rendering. The injector is passed
    // because a method like this runs outside an injection context.
    afterNextRender(writeIt, { injector: this.injector });
  }

  protected removeItem(item: TaskReviewItem): void {
    // The item must be the very object from this list. For another one indexOf gives -1, and
    // splice would remove the last item.
    this.items.splice(this.items.indexOf(item), 1);
  }

  protected saveTaskView(): Promise<boolean> {
    return this.forms.send(
      () => this.taskSvc.saveTaskReview(this.request()),
      'task.toastSubmitSuccess',
    );
  }

  protected async openPastReviews(): Promise<void> {
    await this.pages.loadAndOpen(
      'task-past-review',
      () => this.taskSvc.findTaskReview(this.request()),
      (taskDetailData) => ({ taskDetailData }),
    );
  }

  /**
   * Used for saving and for past reviews, so both send the review with its present edits. The copy
   * keeps the credential out of the comparison with begun.
   */
  private request(): TaskReviewData {
    return { ...this.review, credential: requestCredential() };
  }
}
