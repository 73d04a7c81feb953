/*
 * Shows one instance of a task inside a host element chosen by the parent, which can project
 * content such as a button after it. The status is computed from the instance, and completion
 * decides between two layouts.
 */
import { Component, computed, input } from '@angular/core';
import { Ring } from '@app/components/controls/ring/ring';
import type { MonitorOneTaskNode } from '@app/domain/monitor/monitored-task';
import {
  itemStatusIdV20,
  itemStatusLabel,
  taskState,
  TaskStatusIdV20,
} from '@app/domain/tasks/task-status';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The task in one store: a completed one with its score and who did it, any other with its status and assignee. */
@Component({
  selector: '[appInstanceRow]',
  imports: [Ring, TranslatePipe],
  host: { class: 'row' },
  template: `
    @let instance = appInstanceRow();
    @if (isCompleted()) {
      <app-ring
        [percent]="instance.scorePercent"
        [label]="'additionalTranslation.Score' | translate"
      />
    }
    <span>
      <b>{{ instance.orgName }}</b>
      @if (isCompleted() && instance.completedBy) {
        <small>
          {{ 'additionalTranslation.Completedby' | translate }}: {{ instance.completedBy }}
        </small>
      } @else {
        <small>
          <span [class.chip]="state()" [style.--state]="state()?.color">
            {{ label() | translate: { count: 1 } }}
          </span>
        </small>
        @if (instance.assignee) {
          <small>{{ 'v15.Assignedto' | translate }}: {{ instance.assignee }}</small>
        }
      }
    </span>
    <ng-content />
  `,
})
export class InstanceRow {
  readonly appInstanceRow = input.required<MonitorOneTaskNode>();

  /**
   * May be undefined; the label then appears as plain text, without the chip and its color.
   */
  protected readonly state = computed(() => taskState(this.appInstanceRow()));
  protected readonly label = computed(() => itemStatusLabel(this.appInstanceRow()));
  /**
   * Drives the ring alone, but the line with the person also needs a name: a completed instance
   * without one shows its score together with its status and any assignee.
   */
  protected readonly isCompleted = computed(
    () => itemStatusIdV20(this.appInstanceRow()) === TaskStatusIdV20.COMPLETE,
  );
}
