/*
 * Derives the texts and marks of one task card from two inputs, the task and the current time.
 * Each is a computed of its own, so when the time moves on, the due line and the line on the last
 * change are worked out again, while the status label and the due moment take only the task. A
 * click passes the task to the opener.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { Moment } from '@app/common/dates/task-times';
import { textOf } from '@app/common/records';
import { text } from '@app/common/text';
import { TaskCard } from '@app/components/tasks/task-card/task-card';
import { canOpenScheduled } from '@app/domain/clipboard/device-marks';
import { getV30StatusLabel } from '@app/domain/clipboard/filter-labels';
import { dueLine, lastModifiedLine } from '@app/domain/clipboard/task-lines';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { itemStatusIdV20 } from '@app/domain/tasks/task-status';
import { taskDueMoment } from '@app/domain/tasks/task-times';
import { TaskOpener } from '@app/providers/tasks/task-opener';

/** A scheduled task, with the time until or since its due time, its assignee and the last person who changed it. */
@Component({
  selector: 'app-scheduled-row',
  imports: [TaskCard],
  // Avoids checking all existing rows each time the list grows.
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { style: 'display: block' },
  template: `
    <button
      [appTaskCard]="task()"
      [status]="status()"
      [dueAt]="due()"
      [facts]="facts()"
      [closed]="isClosed()"
      (click)="opener.open(task())"
    >
      @if (lastModified(); as line) {
        <small>{{ line }}</small>
      }
    </button>
  `,
})
export class ScheduledRow {
  readonly task = input.required<TaskListItem>();
  /**
   * An input instead of a clock in each row, so the parent decides how often the times change.
   */
  readonly now = input.required<Moment>();

  protected readonly opener = inject(TaskOpener);
  protected readonly isClosed = computed(() => !canOpenScheduled(this.task()));
  /**
   * The label is for a single task, hence the count of 1. A task without a status is looked up as
   * -1.
   */
  protected readonly status = computed(() =>
    getV30StatusLabel(itemStatusIdV20(this.task()) ?? -1, 1),
  );
  protected readonly due = computed(() => taskDueMoment(this.task()));
  /**
   * An assignee of blanks only is trimmed to nothing and shown as unassigned.
   */
  protected readonly facts = computed(() => [
    dueLine(this.task(), this.now(), this.due()),
    textOf(this.task().assignTo).trim() || text('sollant.clipboard30.unassigned'),
  ]);
  protected readonly lastModified = computed(() => lastModifiedLine(this.task(), this.now()));
}
