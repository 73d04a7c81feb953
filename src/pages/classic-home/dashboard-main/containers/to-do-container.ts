/*
 * Picks the to-do tasks out of the home's task data and shows them as chips. The list page gets
 * the full task data, while a single chip goes to the task opener. Both ways pass through the
 * home's `openingTasks`.
 */
import { Component, computed, inject } from '@angular/core';
import { TaskChips } from '@app/components/tasks/task-chips';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { toDoTasks } from '@app/domain/tasks/task-lists';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Pages } from '@app/providers/navigation/pages';
import { TaskOpener } from '@app/providers/tasks/task-opener';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { HomeContainer } from '../home-container';

/** The first of the tasks without a fixed time. */
@Component({
  selector: 'app-to-do-container',
  imports: [CardFrame, TaskChips, TranslatePipe],
  template: `
    <app-card-frame
      [heading]="name()"
      [open]="openList"
      [state]="state()"
      [none]="'clipboard.noOnDemandTasks' | translate"
      [reason]="home.tasks.reason()"
      (retry)="home.tasks.refresh()"
    >
      <app-task-chips
        [tasks]="tasks()"
        [canOpen]="canOpen"
        (chosen)="openTask($event)"
        (more)="openList()"
      />
    </app-card-frame>
  `,
})
export class ToDoContainer extends HomeContainer {
  private readonly pages = inject(Pages);
  private readonly opener = inject(TaskOpener);

  protected readonly tasks = computed(() => toDoTasks(this.home.tasks.data() ?? {}));
  /**
   * Derived from the picked tasks as well as from the load, since the home can have tasks of which
   * none belong here.
   */
  protected readonly state = computed(() => this.home.tasks.stateWith(this.tasks()));
  protected readonly openList = this.home.openingTasks(() =>
    this.pages.open('my-task-todo', {
      data: this.home.tasks.data(),
      dashboardData: this.home.dashboardData(),
      name: this.name(),
    }),
  );

  /** The portal marks an expired task only by a text of its own, `statusExpired`. */
  protected readonly canOpen = ({ desc7 }: TaskListItem): boolean => {
    // Without `statusExpired` every task can be opened. The check comes first because a task
    // without `desc7` would otherwise equal the missing text and be locked.
    const { statusExpired } = this.home.tasks.data() ?? {};
    return !statusExpired || desc7 !== statusExpired;
  };

  protected openTask(task: TaskListItem): void {
    // `openingTasks` returns a function; it is called at once here because the task is known only
    // now.
    this.home.openingTasks(() => this.opener.open(task))();
  }
}
