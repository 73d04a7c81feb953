import { Component, computed, inject, input } from '@angular/core';
import { notifications } from 'ionicons/icons';
import type { Moment } from '@app/common/dates/task-times';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { taskIcon } from '@app/domain/tasks/task-icon';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import {
  canOpenTask,
  isInProgress,
  itemStatusIdV20,
  PROCESSING,
  taskState,
  TaskStatusIdV20,
} from '@app/domain/tasks/task-status';
import { shownTime, taskDueMoment, taskStartMoment } from '@app/domain/tasks/task-times';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { WaitingTasks } from '@app/providers/tasks/waiting-tasks';

/** A task in a list: `<button [appTaskCard]="task" (click)="open(task)"></button>`. Projected content comes last. */
@Component({
  selector: 'button[appTaskCard]',
  imports: [Glyph, TranslatePipe],
  host: {
    type: 'button',
    class: 'row',
    '[class.future]': 'isFuture()',
    '[disabled]': '!canOpen()',
    '[style.--state]': 'state()?.color',
  },
  templateUrl: './task-card.html',
  styles: `
    :host(.future) {
      --ion-text-color: var(--muted);
    }
    [role='img'] {
      display: flex;
    }
    .today {
      color: var(--ion-text-color);
      font-weight: var(--strong);
    }
    .today::before {
      color: var(--muted);
    }
    .glyph {
      margin-inline-end: -8px;
      font-size: 1.8rem;
    }
  `,
})
export class TaskCard {
  readonly appTaskCard = input.required<TaskListItem>();
  /** The list's own word for the task's state. */
  readonly status = input('');
  /** What follows the state, in place of the assignee and the start. */
  readonly facts = input<readonly string[]>();
  /** From a list that has read the due time already, which is the slow part of a row. */
  readonly dueAt = input<Moment | null>(null);
  /** The list does not open it, whatever its action code. */
  readonly closed = input(false);

  protected readonly notifications = notifications;
  private readonly waitingTasks = inject(WaitingTasks);
  protected readonly waiting = computed(() => this.waitingTasks.labelOf(this.appTaskCard()));
  protected readonly canOpen = computed(() => !this.closed() && canOpenTask(this.appTaskCard()));
  protected readonly isProcessing = computed(() => this.appTaskCard().desc2 === PROCESSING);
  protected readonly isFuture = computed(
    () => itemStatusIdV20(this.appTaskCard()) === TaskStatusIdV20.FUTURE,
  );
  protected readonly state = computed(() => taskState(this.appTaskCard()));
  protected readonly isInProgress = computed(() => isInProgress(this.appTaskCard()));
  protected readonly due = computed(() =>
    shownTime(this.dueAt() ?? taskDueMoment(this.appTaskCard())),
  );
  protected readonly start = computed(() => shownTime(taskStartMoment(this.appTaskCard())));
  protected readonly isNotified = computed(() => Number(this.appTaskCard().notifiedFlag) === 1);
  protected readonly icon = computed(() => taskIcon(this.appTaskCard()));
}
