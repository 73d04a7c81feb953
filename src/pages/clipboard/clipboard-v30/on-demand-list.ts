/*
 * Shows the tasks of one on-demand tab, narrowed by the search and split into pinned tasks and
 * others. The parent supplies the tabs and the search, and shares the tab's id. Only the unpinned
 * tasks pass through the long list. A single signal holds the swiped task, so at most one task has
 * its pin button uncovered.
 */
import { Component, computed, inject, input, model, signal } from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { OnDemandTabs } from '@app/components/clipboard/on-demand-tabs';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListBlock } from '@app/components/controls/long-list/list-block';
import { longList } from '@app/components/controls/long-list/long-list';
import { searchTasks } from '@app/domain/clipboard/filter';
import { activeOnDemandTab, type OnDemandTab } from '@app/domain/clipboard/on-demand';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { PinnedTasks } from '@app/providers/clipboard/pinned-tasks';
import { TaskOpener } from '@app/providers/tasks/task-opener';
import { ClipboardLists } from '../clipboard-lists';
import { ListFoot } from '../list-foot';
import { PinnableRow } from './pinnable-row';

/** The second tab: the on-demand tasks by type or solution, the pinned ones first. */
@Component({
  selector: 'app-on-demand-list',
  imports: [
    ListBlock,
    ListFoot,
    ListState,
    NgTemplateOutlet,
    OnDemandTabs,
    PinnableRow,
    TranslatePipe,
  ],
  templateUrl: './on-demand-list.html',
  styles: `
    :host {
      display: block;
    }
    p {
      margin: 8px 0 0;
    }
  `,
})
export class OnDemandList {
  readonly tabs = input.required<OnDemandTab[]>();
  readonly search = input.required<string>();
  readonly tabId = model.required<string>();

  protected readonly lists = inject(ClipboardLists);
  private readonly opener = inject(TaskOpener);
  private readonly pins = inject(PinnedTasks);

  /** The task whose pin button a swipe has uncovered. */
  protected readonly swiped = signal<TaskListItem | null>(null);
  /**
   * Searches the names only. Without an active tab the result is an empty list.
   */
  private readonly tasks = computed(() => {
    const tab = activeOnDemandTab(this.tabs(), this.tabId());
    return searchTasks(tab?.tasks ?? [], this.search(), ['name']);
  });
  /**
   * This and `others` use the same test with opposite results, so a task is in exactly one of
   * them, and both keep the order of `tasks`.
   */
  protected readonly pinned = computed(() => this.tasks().filter((task) => this.isPinned(task)));
  protected readonly others = computed(() => this.tasks().filter((task) => !this.isPinned(task)));
  protected readonly list = longList(this.others, () => [this.tabId(), this.search()]);

  protected isPinned({ id }: TaskListItem): boolean {
    // Pins are kept by text, so the ids 5 and '5' mean the same pin. `togglePin` has to convert
    // the id in the same way.
    return this.pins.ids().has(String(id));
  }

  protected swipe(task: TaskListItem, direction: 'left' | 'right'): void {
    // A task without an id can't be pinned, so a left swipe doesn't uncover it. A swipe to the
    // right closes only its own row: on row B it leaves row A uncovered.
    if (direction === 'left' && task.id) this.swiped.set(task);
    else if (this.swiped() === task) this.swiped.set(null);
  }

  protected togglePin({ id }: TaskListItem): void {
    this.swiped.set(null);
    void this.pins.toggle(String(id));
  }

  /** Opens a task. If its row was swiped, the tap only closes the row. */
  protected open(task: TaskListItem): void {
    // Has to be compared before the reset below, or a tap on the swiped row would open its task.
    // With row A swiped, a tap on row B opens B and closes A.
    if (this.swiped() !== task) void this.opener.open(task);
    this.swiped.set(null);
  }
}
