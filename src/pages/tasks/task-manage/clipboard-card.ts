import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { useSollant30Dashboard } from '@app/common/home-routes';
import { text } from '@app/common/text';
import type { DashboardData, Sow2Data } from '@app/domain/home/dashboard';
import { clipboardCounts } from '@app/domain/tasks/task-lists';
import { taskState, TaskStatusIdV20 } from '@app/domain/tasks/task-status';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { ALL_TASKS, ClipboardOpener } from '@app/providers/clipboard/clipboard-opener';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { Figure, FigureRows } from '@app/widgets/shared/figure-rows';

const { OVERDUE, ENDING, OPEN } = TaskStatusIdV20;

/** How many of the user's tasks with a fixed time are still to be done. */
@Component({
  selector: 'app-clipboard-card',
  imports: [CardFrame, FigureRows, TranslatePipe],
  host: { style: 'display: block' },
  template: `
    <app-card-frame [heading]="'common.Clipboard' | translate" [open]="opening(ALL_TASKS)">
      <app-figure-rows [figures]="figures()" />
    </app-card-frame>
  `,
})
export class ClipboardCard {
  readonly dashboardData = input.required<DashboardData>();
  readonly sow2data = input.required<Sow2Data>();

  private readonly clipboard = inject(ClipboardOpener);
  private readonly isNewShell = useSollant30Dashboard(inject(AppDataService));

  protected readonly ALL_TASKS = ALL_TASKS;
  protected readonly figures = computed(() => {
    const { overdue, ending, open } = clipboardCounts(this.sow2data());
    const [endingKey, openKey] = this.isNewShell
      ? ['sollant.clipboard30.dueSoon', 'sollant.clipboard30.open']
      : ['additionalTranslation.Endingsoon', 'additionalTranslation.OpenTasks'];
    return [
      this.figure(OVERDUE, overdue, 'additionalTranslation.Overdue'),
      this.figure(ENDING, ending, endingKey),
      this.figure(OPEN, open, openKey),
    ];
  });

  protected opening(filter: number): Figure['open'] {
    return () => this.clipboard.open(this.dashboardData(), filter);
  }

  private figure(status: number, count: number, key: string): Figure {
    const state = taskState({ newTaskStatusIdV20: status });
    return {
      figure: count,
      name: text(key),
      color: count && state?.isUrgent ? state.color : undefined,
      open: this.opening(status),
    };
  }
}
