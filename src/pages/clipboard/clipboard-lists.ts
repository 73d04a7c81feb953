/*
 * Keeps the task lists of a clipboard in one record and replaces parts of it as replies arrive.
 * The record starts with the data from the page's parameters, or empty. Both kinds of reload take
 * the same path: get the landing, ask the service, then merge a successful reply through `take`.
 * The scheduled lists share one load state, while the on-demand list has its own.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { type FilterLists, shortcutFilter } from '@app/domain/clipboard/filter';
import {
  LIST_FIELDS,
  type ListName,
  type ScheduledListName,
} from '@app/domain/clipboard/task-groups';
import { mergeTaskLists, scheduledOnly, solutionIn } from '@app/domain/clipboard/workflow-list';
import type { Sow2Data } from '@app/domain/home/dashboard';
import { TaskListsService } from '@app/providers/clipboard/task-lists.service';
import { currentPage } from '@app/providers/navigation/pages';
import type { CallOptions } from '@app/providers/portal/portal';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { keepLastDrawn } from '@app/providers/ui/drawing-failures';

/**
 * The task lists of a clipboard: those passed by its opener, and their reloads. After a failed reload they stay
 * unchanged.
 */
@Injectable()
export class ClipboardLists {
  private readonly appData = inject(AppDataService);
  private readonly service = inject(TaskListsService);
  private readonly parameters = currentPage('clipboard').parameters;
  private readonly record = signal<Sow2Data>(this.parameters.data ?? {});

  readonly data = this.record.asReadonly();
  readonly containerId = this.parameters.containerId;
  /**
   * Filled by `findLanding` if the opener passed none, then kept for later reloads of either kind.
   */
  landing = this.parameters.dashboardData?.landing;
  readonly scheduledLoad = new ListLoad();
  readonly onDemandLoad = new ListLoad();
  readonly filterLists = computed((): FilterLists => {
    const { employeeList, orgTypeList, questionListTypes } = this.data();
    return { employeeList, orgTypeList, questionListTypes };
  });

  constructor() {
    this.scheduledLoad.setLoaded();
    this.onDemandLoad.setLoaded();
    keepLastDrawn([this.record]);
  }

  /** The initial filter for the opener's code, if the portal has enabled that. */
  presetFilter() {
    const isTied = this.appData.getBoolean('CLIPBOARD_FILTER_TIEDTO_MOBILE_CLIPBOARD_CONTAINER');
    // Without data from the opener its code is ignored. The empty object then changes nothing when
    // a board spreads it over its own defaults.
    return isTied && this.parameters.data ? shortcutFilter(this.parameters.filter) : {};
  }

  /** Reloads a list. False if that failed or a newer reload was started. */
  async reload(list: ScheduledListName, options?: CallOptions): Promise<boolean> {
    // The landing is looked up inside the request, so the load state covers that step too.
    const request = async () => {
      const landing = await this.findLanding();
      const solution = solutionIn(landing, this.containerId);
      return this.service.findScheduled(list, scheduledOnly(landing, solution), solution);
    };
    const { ok, reply } = await this.scheduledLoad.call(request, options);
    // A failed or overtaken reply must not reach the record.
    if (ok) this.take(reply, list);
    return ok;
  }

  async reloadOnDemand(options?: CallOptions): Promise<void> {
    const request = async () => this.service.findOnDemand(await this.findLanding());
    const { ok, reply } = await this.onDemandLoad.call(request, options);
    if (ok) this.take(reply, 'onDemand');
  }

  private async findLanding() {
    // If the request fails, nothing is assigned and the next reload asks again.
    return (this.landing ??= await this.service.findLanding());
  }

  /** A portal can leave out a list that has become empty. */
  private take(reply: Sow2Data, list: ListName): void {
    const [all] = LIST_FIELDS[list];
    // The empty list has to come before the reply, so that it only counts where the reply lacks
    // the field. A reply of `{}` becomes `{ [all]: {} }` and clears the list; a reply with the
    // field keeps its own value.
    this.record.update((data) => mergeTaskLists(data, { [all]: {}, ...reply }, list));
  }
}
