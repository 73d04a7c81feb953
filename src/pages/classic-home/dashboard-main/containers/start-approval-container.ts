/*
 * Counts the home's tasks by approval outcome and hands the result to a chart as segments. The
 * base class decides whether one solution or the whole store is meant, and the heading follows the
 * same choice.
 */
import { Component, computed } from '@angular/core';
import { MonitorChart } from '@app/components/monitor/monitor-chart';
import { startApprovals } from '@app/domain/monitor/start-approvals';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { TaskContainer } from './task-container';

/** The tasks whose start needs an approval, by its outcome. */
@Component({
  selector: 'app-start-approval-container',
  imports: [CardFrame, MonitorChart, TranslatePipe],
  template: `
    <app-card-frame
      [heading]="solutionName() ?? name()"
      [state]="home.tasks.state()"
      [reason]="home.tasks.reason()"
      (retry)="home.tasks.refresh()"
    >
      <app-monitor-chart
        [heading]="'additionalTranslation.TaskStatus' | translate"
        [segments]="segments()"
      />
    </app-card-frame>
  `,
})
export class StartApprovalContainer extends TaskContainer {
  /**
   * Computed again when the tasks or the solution change; an undefined solution id stands for the
   * whole store.
   */
  protected readonly segments = computed(() =>
    startApprovals(this.home.tasks.data() ?? {}, this.solutionId()),
  );
}
