/*
 * Runs the classic clipboard page: it shows the board's tasks in a long list and decides when to
 * load them. The page provides its own `ClassicBoard` and `ClipboardLists`, so the board and the
 * view bar work on the same record. Loading happens on opening if the opener passed no data, on a
 * new day, and on return while there is a network. The marks on a task depend on the task itself
 * and partly on the view loaded through the bar.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { optionsOutline, searchOutline } from 'ionicons/icons';
import { text } from '@app/common/text';
import { type BarChoice, ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListBlock } from '@app/components/controls/long-list/list-block';
import { longList } from '@app/components/controls/long-list/long-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { SearchField } from '@app/components/controls/search-field/search-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { TaskCard } from '@app/components/tasks/task-card/task-card';
import { canOpenScheduled } from '@app/domain/clipboard/device-marks';
import { classicScopeChoices, classicStatusChoices } from '@app/domain/clipboard/filter-labels';
import { Scope } from '@app/domain/clipboard/scopes';
import type { ScheduledListName } from '@app/domain/clipboard/task-groups';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage } from '@app/providers/navigation/pages';
import { LoadedChoice } from '@app/providers/portal/loaded-choice';
import { TaskOpener } from '@app/providers/tasks/task-opener';
import { onNewDay } from '@app/providers/ui/current-time';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ClipboardLists } from '../clipboard-lists';
import { ListFoot } from '../list-foot';
import { NewTaskButton } from '../new-task-button';
import { SeveralField } from '../several-field';
import { ClassicBoard } from './classic-board';

/** The day's scheduled tasks in the classic shell. */
@Component({
  selector: 'app-clipboard',
  imports: [
    ChoiceBar,
    ChoiceField,
    CommonFooter,
    CommonHeader,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListBlock,
    ListFoot,
    ListState,
    NewTaskButton,
    PullRefresh,
    SearchField,
    SeveralField,
    TaskCard,
    TranslatePipe,
  ],
  providers: [ClassicBoard, ClipboardLists],
  templateUrl: './clipboard.page.html',
  styles: `
    .not-begun {
      --ion-text-color: var(--muted);
    }
  `,
})
export class ClipboardPage {
  protected readonly parameters = currentPage('clipboard').parameters;
  protected readonly board = inject(ClassicBoard);
  protected readonly lists = inject(ClipboardLists);
  protected readonly opener = inject(TaskOpener);
  /** Tasks may have been completed on another page. Without a network the list stays unchanged. */
  protected readonly returns = onReturn(() => UiTool.connected && this.board.reloadAll());

  /**
   * Templates reach only members of their class, so the enum needs a field here.
   */
  protected readonly Scope = Scope;
  protected readonly scopes = computed(() => classicScopeChoices(this.board.scopes));
  protected readonly statuses = computed(classicStatusChoices);
  /**
   * These values double as the list names that `selectView` passes on to `reload`.
   */
  protected readonly views = computed((): BarChoice<ScheduledListName>[] => [
    { value: 'own', label: text('additionalTranslation.MyView') },
    { value: 'team', label: text('additionalTranslation.TeamView') },
  ]);
  /**
   * The view selected in the bar. Selecting one only reloads its list; the filter's scope decides which list is
   * displayed.
   */
  protected readonly segment = new LoadedChoice<ScheduledListName>('own');
  /**
   * Concerns the search field only; the text itself is kept by the board.
   */
  protected readonly showsSearch = signal(false);
  protected readonly list = longList(this.board.tasks, () => [
    this.board.filter(),
    this.board.search(),
  ]);

  constructor() {
    addIcons({ optionsOutline, searchOutline });
    onNewDay(() => this.board.reloadAll());
    // What counts is whether data was passed, not whether it has tasks: even an empty object from
    // the opener prevents this request.
    if (!this.parameters.data) void this.board.reloadAll();
  }

  /**
   * A call without a view loads the user's own list. The reload is passed as a function, and its
   * boolean result tells `choose` whether the list has arrived.
   */
  protected selectView(view: ScheduledListName = 'own'): void {
    void this.segment.choose(view, () => this.lists.reload(view, { overlay: true }));
  }

  protected toggleSearch(): void {
    this.showsSearch.update((isShown) => !isShown);
    // Cleared on hiding as well as on showing, since a search left behind a hidden field would go
    // on narrowing the list without a visible reason.
    this.board.search.set('');
  }

  /** Whether the task can be opened but not performed yet. */
  protected isNotBegun({ desc2 }: TaskListItem): boolean {
    // Converted to text so that the number 0 and the text '0' both match. A missing value becomes
    // 'undefined' and doesn't.
    return String(desc2) === '0';
  }

  protected isClosed(task: TaskListItem): boolean {
    // Two separate reasons close a task. One that can't be opened is closed in either view, while
    // a view-only one that could be opened is closed only when the team view is the loaded one.
    // The `!!` turns a missing `viewOnly` into false, as the return type demands.
    return !canOpenScheduled(task) || (this.segment.loaded() === 'team' && !!task.viewOnly);
  }
}
