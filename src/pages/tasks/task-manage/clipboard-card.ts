/*
 * Counts the scheduled tasks in the portal's data and shows the counts as rows of a card. A tap on
 * the heading opens the list of all tasks, and a tap on a figure opens the list for its status.
 * Both use the same opener with a different filter.
 */
import { Component, computed, inject, input } from '@angular/core';
import { useSollant30Dashboard } from '@app/common/home-routes';
import type { DashboardData, Sow2Data } from '@app/domain/home/dashboard';
import { clipboardCounts } from '@app/domain/tasks/task-lists';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { ALL_TASKS, ClipboardOpener } from '@app/providers/clipboard/clipboard-opener';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { Figure, FigureRows } from '@app/widgets/shared/figure-rows';
import { clipboardFigures } from '@app/widgets/tasks/clipboard-figures';

/** The numbers of the user's open scheduled tasks. */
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
  /**
   * Determined once when the card is created, then passed on for building the figures.
   */
  private readonly isNewShell = useSollant30Dashboard(inject(AppDataService));

  /**
   * Repeated as a field because a template can only reach members of its class.
   */
  protected readonly ALL_TASKS = ALL_TASKS;
  protected readonly figures = computed(() =>
    clipboardFigures(clipboardCounts(this.sow2data()), this.isNewShell, (status) =>
      this.opening(status),
    ),
  );

  /**
   * Returns a function instead of opening the list at once. The dashboard data is read on the tap,
   * so the list gets the input's latest value.
   */
  protected opening(filter: number): Figure['open'] {
    return () => this.clipboard.open(this.dashboardData(), filter);
  }
}
