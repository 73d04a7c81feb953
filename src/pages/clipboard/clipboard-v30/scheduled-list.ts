/*
 * Prepares the scheduled tab from the shared board: the counts by status, the chips for the active
 * conditions and the rows. The tasks come from the board, and the methods here write only to its
 * `filter` and `kpiFilter`, from which the board derives its tasks anew. A clock supplies the time
 * for the rows.
 */
import { Component, computed, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import { clientNowForClipboard } from '@app/common/dates/task-times';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListBlock } from '@app/components/controls/long-list/list-block';
import { longList } from '@app/components/controls/long-list/long-list';
import { filterTasks, NO_FILTER } from '@app/domain/clipboard/filter';
import { appliedFilterChips, getV30StatusLabel } from '@app/domain/clipboard/filter-labels';
import { colorOf } from '@app/domain/clipboard/task-lines';
import { TaskStatusIdV20 } from '@app/domain/tasks/task-status';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentTime } from '@app/providers/ui/current-time';
import { ClipboardLists } from '../clipboard-lists';
import { CountToggle } from '../count-toggle';
import { ListFoot } from '../list-foot';
import { ScheduledBoard } from './scheduled-board';
import { ScheduledRow } from './scheduled-row';

/** The number of rows that fit on a phone's screen. */
const FIRST_ROWS = 5;
/**
 * `kpis` keeps this order.
 */
const KPIS = [TaskStatusIdV20.OVERDUE, TaskStatusIdV20.ENDING, TaskStatusIdV20.OPEN];

/** The first tab, with three counts that filter the list, the active conditions and the tasks. */
@Component({
  selector: 'app-scheduled-list',
  imports: [CountToggle, IonIcon, ListBlock, ListFoot, ListState, ScheduledRow, TranslatePipe],
  templateUrl: './scheduled-list.html',
  styles: `
    :host {
      display: block;
    }
    .applied {
      display: flex;
      flex-wrap: wrap;
      gap: 8px;
      margin-top: 12px;
      font-size: 1.4rem;
    }
    .applied > .btn {
      min-height: 44px;
      padding: 4px 8px 4px 14px;
      border-radius: 22px;
    }
    .applied > .link {
      padding-inline: 4px;
    }
    .rows {
      margin-top: 4px;
    }
  `,
})
export class ScheduledList {
  protected readonly board = inject(ScheduledBoard);
  protected readonly lists = inject(ClipboardLists);

  private readonly tick = currentTime();
  /**
   * Reading the tick only makes this run again; the value is the clipboard's own time. Because
   * moments within the same minute count as equal, 10:15:50 doesn't replace 10:15:20 and what
   * depends on it stays as it is. At 10:16:00 the new value is passed on.
   */
  protected readonly now = computed(() => this.tick() && clientNowForClipboard(), {
    equal: (one, other) => one.isSame(other, 'minute'),
  });
  protected readonly list = longList(
    this.board.tasks,
    () => [this.board.filter(), this.board.search(), this.board.kpiFilter()],
    FIRST_ROWS,
  );
  protected readonly kpis = computed(() =>
    KPIS.map((status) => {
      // Counts the tasks before the status filter, so that choosing one status doesn't set the
      // other counts to zero. With 2 overdue, 1 ending and 4 open tasks, choosing the overdue ones
      // leaves the counts at 2, 1 and 4, while the list shrinks to 2.
      const count = filterTasks(this.board.tasksForKpi(), { statusId: [status] }).length;
      return { status, label: getV30StatusLabel(status, count), color: colorOf(status), count };
    }),
  );
  protected readonly chips = computed(() =>
    appliedFilterChips(this.board.filter(), this.lists.filterLists()),
  );
  /**
   * The dates are checked separately, so a date range counts as a filter even if there is no chip
   * for it.
   */
  protected readonly isFiltered = computed(
    () => this.chips().length > 0 || this.board.filter().startEndDates.length > 0,
  );

  constructor() {
    addIcons({ close });
  }

  protected toggleKpiFilter(status: number): void {
    // Choosing the active status again removes the filter; another status replaces it, so no two
    // are active together.
    this.board.kpiFilter.update((active) => (active === status ? null : status));
  }

  protected clearAppliedFilters(): void {
    // Also drops the opener's preset conditions, but leaves the search and the chosen status as
    // they are.
    this.board.filter.set(NO_FILTER);
  }
}
