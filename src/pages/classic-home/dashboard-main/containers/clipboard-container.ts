/*
 * Shows the counts of the user's clipboard tasks and links them to the clipboard. The heading
 * opens it with all tasks, and each figure with its own status. Both ways pass through `opening`,
 * so they share the wait for a running load and the update of the tasks afterwards.
 */
import { Component, computed, inject } from '@angular/core';
import { clipboardCounts } from '@app/domain/tasks/task-lists';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ALL_TASKS, ClipboardOpener } from '@app/providers/clipboard/clipboard-opener';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { Figure, FigureRows } from '@app/widgets/shared/figure-rows';
import { clipboardFigures } from '@app/widgets/tasks/clipboard-figures';
import { TaskContainer } from './task-container';

/** How many of the user's tasks with a fixed time are still to be done. */
@Component({
  selector: 'app-clipboard-container',
  imports: [CardFrame, FigureRows, TranslatePipe],
  template: `
    <app-card-frame
      [heading]="solutionName() ?? ('common.Clipboard' | translate)"
      [open]="opening(ALL_TASKS)"
      [state]="home.tasks.state()"
      [reason]="home.tasks.reason()"
      (retry)="home.tasks.refresh()"
    >
      <app-figure-rows [figures]="figures()" />
    </app-card-frame>
  `,
})
export class ClipboardContainer extends TaskContainer {
  private readonly clipboard = inject(ClipboardOpener);

  /**
   * Templates see just the members of their class, so the imported constant needs a field.
   */
  protected readonly ALL_TASKS = ALL_TASKS;
  protected readonly figures = computed(() => {
    // Until the first reply, the counts are made from an empty record.
    const counts = clipboardCounts(this.home.tasks.data() ?? {}, this.solutionId());
    return clipboardFigures(counts, false, (status) => this.opening(status));
  });

  protected opening(filter: number): Figure['open'] {
    // The home's data and the names are read on the tap, not when the link is built. `||` lets an
    // empty name give way to that of the solution.
    return this.home.openingTasks(() =>
      this.clipboard.open(this.home.dashboardData(), filter, {
        solutionId: this.solutionId(),
        name: this.name() || this.solutionName(),
      }),
    );
  }
}
