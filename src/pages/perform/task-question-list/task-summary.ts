import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { text } from '@app/common/text';
import { ToggleController } from '@app/common/toggle-controller';
import { ToggleHead } from '@app/components/controls/toggle-head/toggle-head';
import { TaskAssignee } from '@app/components/perform/task/task-assignee';
import { TaskInformation } from '@app/components/perform/task/task-information';
import { getStatusLabel, shortDuration, taskIdLabel } from '@app/domain/perform/task-details';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { isInProgress, taskState } from '@app/domain/tasks/task-status';
import { type ShownTime, shownTime, taskDueMoment } from '@app/domain/tasks/task-times';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { OpenTask } from '@app/providers/perform/open-task';
import { TaskActions } from '@app/providers/perform/task-actions';
import { WaitingTasks } from '@app/providers/tasks/waiting-tasks';

/** The card at the top of the classic task page. It is expanded at first, and its header collapses it. */
@Component({
  selector: 'app-task-summary',
  imports: [TaskAssignee, TaskInformation, ToggleHead, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './task-summary.html',
  styles: `
    :host {
      display: block;
    }
    .facts {
      align-items: center;
    }
    /* The preview of a task without a description has nothing to tell. */
    .card:not(:has(> :not(:empty))) {
      display: none;
    }
  `,
})
export class TaskSummary {
  private readonly actions = inject(TaskActions);
  private readonly open = inject(OpenTask);
  private readonly waiting = inject(WaitingTasks);

  readonly item = input.required<TaskListItem>();

  protected readonly task = this.open.task;
  protected readonly fromTemplate = !!this.open.parameters.fromTemplate;
  private readonly nodeDetailId = computed(() => this.task().nodeDetailId);
  /** Created again for each task, which expands the card. Saving the task does not affect it. */
  protected readonly toggle = computed(() => new ToggleController(this.nodeDetailId(), true));

  protected readonly idLabel = computed(() =>
    this.fromTemplate ? null : taskIdLabel(this.task()),
  );
  protected readonly state = computed(() => taskState(this.item()));
  private readonly completion = computed(() => text(this.waiting.completionOf(this.task())));
  protected readonly status = computed(() => this.completion() || getStatusLabel(this.item()));
  protected readonly inProgress = computed(() =>
    !this.completion() && isInProgress(this.item()) ? this.item().newTaskStatusV15 : '',
  );
  /** The due time. An unreadable one is shown as the portal wrote it. */
  protected readonly due = computed((): ShownTime | null => {
    const { desc } = this.item();
    return shownTime(taskDueMoment(this.item())) ?? (desc ? { day: '', time: desc } : null);
  });
  /** Whether the task can be reassigned. Supervisors who monitor it can do that, although they can't answer it. */
  protected readonly canReassign = computed(
    () => this.actions.canReassign() || !!this.task().viewOnly,
  );
  protected readonly shortDuration = shortDuration;
}
