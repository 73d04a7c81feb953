/*
 * Steps through the earlier reviews of a task with one signal that holds the displayed review. The
 * position and both bounds are computed from that signal, and a step replaces it as a whole once
 * the portal has answered, so the content and the bounds change together.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { TaskService } from '@app/providers/tasks/task.service';
import { keepLastDrawn } from '@app/providers/ui/drawing-failures';

/** The earlier reviews of a task, one at a time. */
@Component({
  selector: 'app-task-past-review',
  imports: [CommonHeader, IonContent, PageFooter, PageHeader, TranslatePipe],
  templateUrl: './task-past-review.page.html',
})
export class TaskPastReviewPage {
  private readonly portal = inject(Portal);
  private readonly taskSvc = inject(TaskService);

  protected readonly review = signal(currentPage('task-past-review').parameters.taskDetailData);
  /**
   * Number() guards the sum in step, since adding 1 to the text '1' would give '11'.
   */
  private readonly index = computed(() => Number(this.review().index));
  protected readonly hasPrevious = computed(() => this.index() > 0);
  /**
   * The index counts from zero. Of 3 reviews, index 1 gives 2 < 3, so there is a next one; index 2
   * gives 3 < 3, so there is none.
   */
  protected readonly hasNext = computed(() => this.index() + 1 < Number(this.review().totalReview));

  constructor() {
    keepLastDrawn([this.review]);
  }

  /** Loads the previous or next review. If that fails, the next attempt starts from the same review again. */
  protected async step(by: 1 | -1): Promise<void> {
    const credential = requestCredential();
    const wanted = { ...this.review(), credential, index: this.index() + by };
    const answer = await this.portal.call(() => this.taskSvc.findTaskReview(wanted));
    if (answer.ok) this.review.set(answer.reply);
  }
}
