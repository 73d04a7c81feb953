/*
 * Shows the figures of the monitored tasks in a card whose heading leads to their list. One input
 * supplies both the figures and the target of the tap.
 */
import { Component, inject, input } from '@angular/core';
import { MonitorFigures } from '@app/components/monitor/monitor-figures';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MonitorListNav, MonitorNavService } from '@app/providers/monitor/monitor-nav.service';
import { CardFrame } from '@app/widgets/shared/card-frame';

/** The progress of the monitored tasks. */
@Component({
  selector: 'app-monitor-card',
  imports: [CardFrame, MonitorFigures, TranslatePipe],
  host: { style: 'display: block' },
  template: `
    <app-card-frame [heading]="'common.monitorTask' | translate" [open]="open">
      <app-monitor-figures [entry]="of().monitorTasksData" />
    </app-card-frame>
  `,
})
export class MonitorCard {
  /** What the portal counts, and for which container. */
  readonly of = input.required<MonitorListNav>();

  private readonly monitorNav = inject(MonitorNavService);

  /**
   * An arrow function keeps "this" when the card frame calls it, and reads the input only on the
   * tap.
   */
  protected readonly open = () => this.monitorNav.openList(this.of());
}
