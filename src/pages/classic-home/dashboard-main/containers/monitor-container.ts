/*
 * Picks the entry of this container out of the task data of the home and shows its progress
 * figures. The same entry is handed to the monitor list when the heading is tapped, so the card
 * and the list start from the same data.
 */
import { Component, computed, inject } from '@angular/core';
import { MonitorFigures } from '@app/components/monitor/monitor-figures';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MonitorNavService } from '@app/providers/monitor/monitor-nav.service';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { TaskContainer } from './task-container';

/** The progress of the monitored tasks. Where the portal has counted none, the heading still leads to them. */
@Component({
  selector: 'app-monitor-container',
  imports: [CardFrame, MonitorFigures, TranslatePipe],
  template: `
    <app-card-frame
      [heading]="solutionName() ?? ('common.monitorTask' | translate)"
      [open]="open"
      [state]="home.tasks.state()"
      [reason]="home.tasks.reason()"
      (retry)="home.tasks.refresh()"
    >
      @if (entry(); as entry) {
        <app-monitor-figures [entry]="entry" />
      }
    </app-card-frame>
  `,
})
export class MonitorContainer extends TaskContainer {
  private readonly monitorNav = inject(MonitorNavService);

  /**
   * Undefined while the tasks are missing, or if the map has no entry under this container id; the
   * template then leaves out the figures.
   */
  protected readonly entry = computed(
    () => this.home.tasks.data()?.mobileMonitorTaskEntryMap?.[this.containerId()],
  );
  /**
   * An empty object replaces a missing entry, so the list can be opened without counts.
   */
  protected readonly open = this.home.whenLoaded(() =>
    this.monitorNav.openList({
      monitorTasksData: this.entry() ?? {},
      containerId: this.containerId(),
      name: this.solutionName() ?? this.name(),
    }),
  );
}
