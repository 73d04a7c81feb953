/*
 * Derives the texts for the head of a task: its label, status, due time and estimate. Two sources
 * meet here: the open task supplies the label and the estimate, while the list item passed in
 * supplies the due time, the color and the usual status. All of them are computed, so they follow
 * when the task, the item or the clock changes.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { clientNowForClipboard } from '@app/common/dates/task-times';
import { text } from '@app/common/text';
import { ToggleController } from '@app/common/toggle-controller';
import { ToggleHead } from '@app/components/controls/toggle-head/toggle-head';
import { TaskAssignee } from '@app/components/perform/task/task-assignee';
import { TaskInformation } from '@app/components/perform/task/task-information';
import {
  s30TaskDetailsDueValue,
  s30TaskDetailsEstimated,
  s30TaskDetailsStatus,
  taskIdLabel,
} from '@app/domain/perform/task-details';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { taskState } from '@app/domain/tasks/task-status';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { OpenTask } from '@app/providers/perform/open-task';
import { TaskActions } from '@app/providers/perform/task-actions';
import { WaitingTasks } from '@app/providers/tasks/waiting-tasks';
import { currentTime } from '@app/providers/ui/current-time';

/** The details of a task, and its result after completion. */
@Component({
  selector: 'app-task-details',
  imports: [TaskAssignee, TaskInformation, ToggleHead, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './task-details.html',
  styles: `
    :host {
      display: block;
      border-bottom: 1px solid var(--line);
    }
    .card {
      margin-bottom: 12px;
    }
    .facts {
      align-items: center;
    }
  `,
})
export class TaskDetails {
  private readonly open = inject(OpenTask);
  private readonly now = currentTime();
  private readonly waiting = inject(WaitingTasks);
  protected readonly actions = inject(TaskActions);

  readonly item = input.required<TaskListItem>();

  protected readonly task = this.open.task;
  /** Notifies only when another task is shown, not when the same one is updated. */
  private readonly shownTask = computed(() => this.task());
  /**
   * Read once, as the parameters of the open task decide this for the life of the component.
   */
  protected readonly fromTemplate = !!this.open.parameters.fromTemplate;
  /** Created again for each task, which collapses the details. */
  protected readonly toggle = computed(() => new ToggleController(this.shownTask()));

  /**
   * For a page opened from a template the label is null.
   */
  protected readonly idLabel = computed(() =>
    this.fromTemplate ? null : taskIdLabel(this.task()),
  );
  /**
   * A completion that still waits comes first. If its text is empty, the status of the list item
   * is shown.
   */
  protected readonly status = computed(
    () => text(this.waiting.completionOf(this.task())) || s30TaskDetailsStatus(this.item()),
  );
  /**
   * Grey stands in where the item has no known state.
   */
  protected readonly statusColor = computed(() => taskState(this.item())?.color ?? 'var(--grey)');
  protected readonly due = computed(() => {
    // The value is not used. Reading it ties the due text to the clock, so that it is computed
    // again as time passes and not only when the item changes.
    this.now();
    return s30TaskDetailsDueValue(this.item(), clientNowForClipboard());
  });
  protected readonly estimated = computed(() => s30TaskDetailsEstimated(this.task()));
}
