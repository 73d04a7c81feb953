/*
 * Turns a grid task into column titles and rows for its template. Each row record becomes a small
 * view with its name as plain text, a heading flag and its cells, computed anew when the `task`
 * input changes. Missing lists of headers or rows count as empty.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { plainText } from '@app/common/plain-text';
import { hasFormat } from '@app/domain/perform/question-tree';
import { QuestionFormatType as Format } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { QuestionHost } from '@app/providers/perform/question-host';
import { AnswerControl } from './answer-control';
import { FollowUpLinks } from './follow-up-links';
import { QuestionText } from './question-text';

/** The grid of a grid task: a table where there is room, and a card for each row on a phone. */
@Component({
  selector: 'app-question-grid',
  imports: [AnswerControl, FollowUpLinks, QuestionText, TranslatePipe],
  templateUrl: './question-grid.html',
  styleUrl: './question-grid.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class QuestionGrid {
  protected readonly settings = inject(QuestionHost).settings;

  readonly task = input.required<TaskData>();

  protected readonly titles = computed(() => this.task().gridColumnHeaderList ?? []);
  /**
   * `cells` is undefined for groups and information texts but an array, perhaps an empty one, for
   * other rows, so the two cases stay distinct. Of the rows without cells, just the groups are
   * headings.
   */
  protected readonly rows = computed(() =>
    (this.task().taskGrids ?? []).map((row) => ({
      row,
      name: plainText(row.questionContent),
      isHeading: hasFormat(row, Format.GROUP),
      cells: hasFormat(row, Format.GROUP, Format.INFORMATION)
        ? undefined
        : (row.gridRowQuestionLogs ?? []),
    })),
  );
}
