/*
 * Holds the filter and search of the classic clipboard and derives the displayed tasks from them.
 * The scope in the filter picks the own or the team list; its groups are joined and marked, then
 * either searched or filtered. `ClipboardLists` keeps the data and sends the requests, and the
 * reloads here only choose which list to ask for.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { hasPermission } from '@app/common/app-state';
import { withFutureText } from '@app/domain/clipboard/device-marks';
import {
  type ClipboardFilterConditions,
  filterTasks,
  NO_FILTER,
  searchTasks,
} from '@app/domain/clipboard/filter';
import { canShowClipboardTeamView, offeredScopes, Scope } from '@app/domain/clipboard/scopes';
import { classicGroupsOf, joinedTasks, onlyDay } from '@app/domain/clipboard/task-groups';
import { Pages } from '@app/providers/navigation/pages';
import { ClipboardLists } from '../clipboard-lists';
import { markedTasks } from '../marked-tasks';

/** The tasks of the classic board: one scope at a time, and a search that looks past the filter. */
@Injectable()
export class ClassicBoard {
  private readonly lists = inject(ClipboardLists);
  private readonly pages = inject(Pages);

  readonly hasTeamView = canShowClipboardTeamView();
  readonly scopes = offeredScopes({
    hasTeamView: this.hasTeamView,
    isManager: hasPermission('MOBILE_CLIPBOARD_MANAGER_VIEW'),
  });
  /**
   * Later entries win, so a preset scope replaces the first one offered. `slice` gives an empty
   * array if no scope is offered, where an index would put undefined in the list.
   */
  readonly filter = signal<ClipboardFilterConditions>({
    ...NO_FILTER,
    viewTypeIds: this.scopes.slice(0, 1),
    ...this.lists.presetFilter(),
  });
  readonly search = signal('');
  readonly scope = computed(() => this.filter().viewTypeIds[0]);

  /**
   * Any scope but the team's uses the own list, as does a filter without a scope.
   */
  private readonly shownList = computed(() => (this.scope() === Scope.TEAM ? 'team' : 'own'));
  private readonly groups = computed(() =>
    classicGroupsOf(this.lists.data(), this.shownList(), this.lists.containerId),
  );
  private readonly all = markedTasks(
    computed(() => {
      const { taskStatusMap } = this.lists.data();
      return joinedTasks(this.groups()).map((task) => withFutureText(task, taskStatusMap));
    }),
  );

  readonly isEmpty = computed(() => !this.all().length);
  readonly tasks = computed(() => {
    // A search of blanks only counts as none. A real one skips both the choice of the day and the
    // filter.
    if (this.search().trim()) return searchTasks(this.all(), this.search());
    const tasks = onlyDay(this.all(), this.groups(), this.filter().taskSortId);
    return filterTasks(tasks, this.filter(), this.lists.filterLists());
  });

  readonly reload = (): Promise<boolean> => this.lists.reload(this.shownList());

  /** Reloads both lists, the displayed one first. Changing the scope then needs no request. */
  async reloadAll(): Promise<void> {
    // Determined before the wait, so a change of scope in the meantime can't make this request the
    // same list twice. The reloads must follow each other: they share one load state, where a
    // newer reload makes the older one return false. If the first fails, the second isn't tried.
    const other = this.shownList() === 'own' ? 'team' : 'own';
    if ((await this.reload()) && this.hasTeamView) await this.lists.reload(other);
  }

  /** Changes the filter and clears the search, since the search would hide the effect. */
  change(changes: Partial<ClipboardFilterConditions>): void {
    // Conditions that aren't passed keep their values.
    this.filter.update((filter) => ({ ...filter, ...changes }));
    this.search.set('');
  }

  async openFilter(): Promise<void> {
    const filter = await this.pages.open('my-task-filter', {
      filterConditions: this.filter(),
      lists: this.lists.filterLists(),
      viewTypeList: this.scopes,
    });
    // Without a result from the filter page, both filter and search stay as they are.
    if (filter) this.change(filter);
  }
}
