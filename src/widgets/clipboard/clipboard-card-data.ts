import { computed, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { hasOnDemandData } from '@app/domain/clipboard/on-demand';
import { landingContainerId, mergeTaskLists } from '@app/domain/clipboard/workflow-list';
import type { DashboardData, Landing, Sow2Data } from '@app/domain/home/dashboard';
import { TaskListsService } from '@app/providers/clipboard/task-lists.service';
import { LoadErrors } from '@app/providers/home/load-errors';
import { Load } from '@app/providers/portal/portal';
import { SollantWidgetDashboardContext } from '@app/widgets/shared/dashboard-context';

/**
 * The home's record with the clipboard's own lists in it, loaded anew after every load of the home. Failures raise no
 * alert: the card then shows what the home has.
 */
@Injectable()
export class ClipboardCardData {
  private readonly errors = inject(LoadErrors);
  private readonly home = inject(SollantWidgetDashboardContext).snapshot;
  private readonly lists = inject(TaskListsService);
  private readonly request = new ListLoad();
  private readonly refreshes = new Load();
  private readonly merged = signal<DashboardData | null>(null);

  /** None until the first refresh has ended; later ones happen behind the rows. */
  readonly record = this.merged.asReadonly();
  /** Changes once for each load of the home, however often that publishes. */
  readonly homeLoad = computed(() => {
    const { sowDataReady, dashboardData } = this.home() ?? {};
    return sowDataReady ? (dashboardData?.regularTaskArray ?? dashboardData) : null;
  });
  /** Neither the home nor the card has any list, which is not the same as having no tasks. */
  readonly hasFailed = signal(false);
  readonly onDemandHasFailed = signal(false);

  private readonly landing = computed(() => this.home()?.dashboardData?.landing);
  /** The own list for a layout whose data the home is still loading, and its reply once that is there. */
  private early?: { landing: Landing; list: Promise<Sow2Data | undefined>; reply?: Sow2Data };

  constructor() {
    effect(() => {
      const landing = this.landing();
      if (landing && !untracked(this.homeLoad)) untracked(() => this.findEarly(landing));
    });
    effect(() => {
      this.homeLoad();
      void untracked(() => this.refresh());
    });
  }

  async refresh(): Promise<void> {
    const isNewest = this.refreshes.begin();
    let record = this.homeLoad() ? (this.home()?.dashboardData ?? null) : null;
    if (!record?.landing) return this.merged.set(record);
    const { landing } = record;

    const early = this.early?.landing === landing ? this.early : undefined;
    this.early = undefined;
    // Not awaited if the reply is there already, so that the card is filled in the same frame as the others.
    const own = early?.reply ?? (await (early?.list ?? this.findOwn(landing)));
    if (own) record = mergeTaskLists(record, own, 'own');
    if (!isNewest()) return;
    const onDemand = hasOnDemandData(record)
      ? {}
      : await this.ask(() => this.lists.findOnDemand(landing));
    if (onDemand) record = mergeTaskLists(record, onDemand, 'onDemand');
    if (!isNewest()) return;
    this.onDemandHasFailed.set(!onDemand);
    this.hasFailed.set(!own && !record.regularTaskArray && !record.regularTasksSolutionArray);
    this.merged.set(record);
  }

  private findEarly(landing: Landing): void {
    const early: typeof this.early = { landing, list: this.findOwn(landing) };
    void early.list.then((reply) => (early.reply = reply));
    this.early = early;
  }

  private findOwn(landing: Landing): Promise<Sow2Data | undefined> {
    const containerId = landingContainerId(landing);
    return this.ask(() => this.lists.findScheduled('own', landing, containerId));
  }

  private async ask<Reply>(request: () => Promise<Reply>): Promise<Reply | undefined> {
    const { reply, error } = await this.request.call(request, { silent: true });
    this.errors.askToLogIn(error);
    return reply;
  }
}
