import { computed, inject, Injectable, signal } from '@angular/core';
import {
  type ClipboardFilterConditions,
  filterTasks,
  NO_FILTER,
  searchTasks,
} from '@app/domain/clipboard/filter';
import { canShowClipboardTeamView, offeredScopes, Scope } from '@app/domain/clipboard/scopes';
import { groupsOf, holdsTasks, joinedTasks, onlyDay } from '@app/domain/clipboard/task-groups';
import { Pages } from '@app/providers/navigation/pages';
import { ClipboardLists } from '../clipboard-lists';
import { markedTasks } from '../marked-tasks';

/** The scheduled tasks of the current clipboard, narrowed by filter, search and status, in this order. */
@Injectable()
export class ScheduledBoard {
  private readonly lists = inject(ClipboardLists);
  private readonly pages = inject(Pages);
  private readonly hasTeamView = canShowClipboardTeamView();

  readonly filter = signal({ ...NO_FILTER, ...this.lists.presetFilter() });
  /** Both tabs share it. */
  readonly search = signal('');
  readonly kpiFilter = signal<number | null>(null);

  /** The team's list includes the user's own tasks, so it serves every scope once it is there. */
  private readonly showsTeam = computed(() => this.hasTeamView && holdsTasks(this.groups('team')));
  private readonly shownGroups = computed(() => this.groups(this.showsTeam() ? 'team' : 'own'));
  private readonly all = markedTasks(computed(() => joinedTasks(this.shownGroups())));
  private readonly taskSortId = computed(() => this.filter().taskSortId);
  private readonly unfiltered = computed(() =>
    onlyDay(this.all(), this.shownGroups(), this.taskSortId()),
  );
  private readonly filtered = computed(() =>
    filterTasks(this.unfiltered(), this.filter(), this.lists.filterLists()),
  );

  readonly isEmpty = computed(() => !this.all().length);
  readonly tasksForKpi = computed(() => searchTasks(this.filtered(), this.search()));
  readonly tasks = computed(() => {
    const status = this.kpiFilter();
    return filterTasks(this.tasksForKpi(), { statusId: status === null ? [] : [status] });
  });

  /** Reloads the list that is shown. Where the team has no tasks, that is the user's own. */
  async reload(): Promise<void> {
    if (this.showsTeam() || this.needsTeam()) {
      const isLoaded = await this.lists.reload('team');
      if (!isLoaded || this.showsTeam()) return;
    }
    await this.lists.reload('own');
  }

  async openFilter(): Promise<void> {
    const filter = await this.pages.open('my-task-filter-v30', {
      filterConditions: this.filter(),
      lists: this.lists.filterLists(),
      viewTypeList: offeredScopes({ hasTeamView: this.hasTeamView }),
      tasks: Object.freeze(this.unfiltered()),
    });
    if (filter) await this.apply(filter);
  }

  /** Applies a filter, after loading the team's tasks if it needs them. */
  private async apply(filter: ClipboardFilterConditions): Promise<void> {
    const isThere = this.showsTeam() || !this.needsTeam(filter);
    if (isThere || (await this.lists.reload('team', { overlay: true }))) this.filter.set(filter);
  }

  private needsTeam({ viewTypeIds } = this.filter()): boolean {
    return this.hasTeamView && viewTypeIds.includes(Scope.TEAM);
  }

  private groups(list: 'own' | 'team') {
    return groupsOf(this.lists.data(), list, this.lists.containerId);
  }
}
