/*
 * Draws one toggle button per quick filter, with the number of questions that match it. It keeps
 * no state of its own: a tap writes the filter into TaskOutline, and the pressed button and the
 * counts are read back from there.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import type { QuickNav } from '@app/domain/perform/outline';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { TaskOutline } from './task-outline';

/**
 * The buttons appear in this order.
 */
const FILTERS: readonly { id: QuickNav; label: string }[] = [
  { id: 'all', label: 'sollant.clipboard30.allQuestions' },
  { id: 'unanswered', label: 'sollant.clipboard30.unanswered' },
  { id: 'required', label: 'sollant.clipboard30.required' },
  { id: 'noncompliant', label: 'task.taskQuestionList.NonCompliant' },
];

/**
 * The filters above the questions with their counts. They are in a single scrolling line to leave more room for the
 * questions.
 */
@Component({
  selector: 'app-quick-nav',
  imports: [TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div
      class="choices toggles"
      role="group"
      [attr.aria-label]="'sollant.clipboard30.filterQuestions' | translate"
    >
      @for (tab of s30QuickNavTabs(); track tab.id) {
        <button
          class="btn"
          [attr.aria-pressed]="tab.id === outline.s30QuickNav()"
          (click)="outline.s30QuickNav.set(tab.id)"
        >
          {{ tab.label | translate }}
          <b>{{ tab.count }}</b>
        </button>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    .choices {
      flex-wrap: nowrap;
      gap: 6px;
      margin-inline: -16px;
      padding-inline: 16px;
      overflow-x: auto;
      scrollbar-width: none;
    }
    .btn {
      flex: 1 0 auto;
      min-height: 44px;
      padding: 8px 6px;
      outline-offset: -3px;
      font-size: 1.4rem;
      font-weight: 400;
      white-space: nowrap;
    }
  `,
})
export class QuickNavBar {
  /**
   * The page provides this instance, so a filter set here is the same one that the page reads and
   * resets.
   */
  protected readonly outline = inject(TaskOutline);
  /**
   * Each count is taken over all leaves and not over the filtered ones. With 10 questions of which
   * 4 are unanswered, the buttons keep showing 10 and 4 whichever of them is pressed.
   */
  protected readonly s30QuickNavTabs = computed(() =>
    FILTERS.map((tab) => ({ ...tab, count: this.outline.countOf(tab.id) })),
  );
}
