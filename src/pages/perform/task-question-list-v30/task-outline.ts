/*
 * Turns the questions of the open task into outline items, and those into leaves, progress and
 * counts. Each step is computed from the one before, so the outline, the filter buttons and the
 * page agree. The chosen filter is the only state held here, and the components that share this
 * instance both read and set it.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import {
  buildOutlineItems,
  flattenOutlineLeaves,
  outlineProgressCounts,
  QUICK_NAV_TESTS,
  type QuickNav,
} from '@app/domain/perform/outline';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { OpenTask } from '@app/providers/perform/open-task';
import { QuestionHost } from '@app/providers/perform/question-host';
import { watchAnswers } from '@app/providers/perform/redraw';

/** The progress of the displayed task, and the questions that match the quick filter. */
@Injectable()
export class TaskOutline {
  private readonly settings = inject(QuestionHost).settings;
  private readonly task = inject(OpenTask).task;

  readonly s30QuickNav = signal<QuickNav>('all');
  readonly items = computed(() => {
    watchAnswers();
    return buildOutlineItems(this.task().rootQuestionLog?.subQuestionLogList);
  });
  readonly leaves = computed(() => flattenOutlineLeaves(this.items()));
  readonly progress = computed(() => outlineProgressCounts(this.leaves()));
  /** The test of the quick filter; null if all questions match. */
  readonly matches = computed(() =>
    this.s30QuickNav() === 'all' ? null : this.testOf(this.s30QuickNav()),
  );

  countOf(filter: QuickNav): number {
    // The test is made once and then applied to each leaf.
    const passes = this.testOf(filter);
    return this.leaves().filter(({ question }) => passes(question)).length;
  }

  private testOf(filter: QuickNav): (question: QuestionLog) => boolean {
    // Read outside the returned function, so a computed value that asks for a test depends on the
    // settings even if no question is ever tested.
    const settings = this.settings();
    return (question) => QUICK_NAV_TESTS[filter](question, settings);
  }
}
