/*
 * Shows the questions of a task as a list of groups and rows, each row with its status, below a
 * line that sums up the progress. The opener passes the items in, and everything shown is derived
 * from them. A tap on a row or a group head confirms the sheet with a question, while the close
 * button cancels it.
 */
import { Component, computed, input } from '@angular/core';
import {
  flattenOutlineLeaves,
  type OutlineItem,
  outlineProgressCounts,
  type OutlineStatus,
} from '@app/domain/perform/outline';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { PlainTextPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/**
 * The Record type demands an entry for each status, so a new status does not compile until it has
 * a label and a color.
 */
const STATUSES: Record<OutlineStatus, { label: string; color: string }> = {
  answered: { label: 'sollant.clipboard30.answered', color: 'var(--green)' },
  incomplete: { label: 'sollant.clipboard30.incomplete', color: 'var(--orange)' },
  unanswered: { label: 'sollant.clipboard30.unanswered', color: 'var(--grey)' },
};

/** The outline of a task. It resolves with the question to scroll to. */
@Component({
  selector: 'app-outline',
  imports: [PlainTextPipe, TranslatePipe],
  template: `
    <div>
      <h2>{{ 'sollant.clipboard30.outline' | translate }}</h2>
      <small>
        {{ progress().answered }}/{{ progress().total }}
        {{ 'sollant.clipboard30.answeredLower' | translate }} · {{ progress().requiredLeft }}
        {{ 'sollant.clipboard30.requiredLeft' | translate: { count: progress().requiredLeft } }}
      </small>
    </div>
    <div class="options ion-content-scroll-host">
      @for (item of items(); track item) {
        @if (item.children) {
          <button class="head group" (click)="jumpTo(item)">
            <b>{{ item.question.questionContent | plainText }}</b>
          </button>
        }
        @for (row of item.children ?? [item]; track row) {
          <button class="row" (click)="jumpTo(row)">
            <span>
              {{ row.question.questionNo }} {{ row.question.questionContent | plainText }}
              @if (row.required) {
                <span class="error" role="img" [attr.aria-label]="'common.required' | translate">
                  *
                </span>
              }
              <small>
                <span class="chip" [style.--state]="statuses[row.status].color">
                  {{ statuses[row.status].label | translate }}
                </span>
              </small>
            </span>
          </button>
        }
      }
    </div>
    <button class="btn" (click)="cancel()">{{ 'common.close' | translate }}</button>
  `,
  styles: `
    /* It takes no room, so it never stands alone on a line. */
    .error {
      position: absolute;
      margin-inline-start: 4px;
    }
    .row {
      min-height: 60px;
      content-visibility: auto;
      contain-intrinsic-height: auto 60px;
    }
  `,
})
export class OutlineSheet extends Sheet<QuestionLog> {
  /**
   * The page passes the current list when it opens the sheet, not a signal, so the outline shows
   * the state of that moment.
   */
  readonly items = input.required<readonly OutlineItem[]>();

  /**
   * Templates reach members of the class but not constants of the module, hence this field.
   */
  protected readonly statuses = STATUSES;
  /**
   * The items are flattened first, so the counts are taken over the leaves and not over the list
   * of groups.
   */
  protected readonly progress = computed(() =>
    outlineProgressCounts(flattenOutlineLeaves(this.items())),
  );

  /** A group leads to its first question. */
  protected jumpTo(item: OutlineItem): void {
    // Rows and group heads share this path: the item is wrapped in a list, flattened, and its
    // first leaf is taken. An item must therefore have at least one leaf, or there would be no
    // question to read.
    this.confirm(flattenOutlineLeaves([item])[0].question);
  }
}
