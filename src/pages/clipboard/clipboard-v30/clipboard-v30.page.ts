/*
 * Sets up a clipboard with two tabs and decides when their lists are loaded. The page provides its
 * own `ClipboardLists` and `ScheduledBoard`, so the components inside it share one record, filter
 * and search. On opening, it requests only the lists for which the record has no tasks yet. After
 * that, `refresh` reloads the list of the current tab, for instance on return to the page or on a
 * new day.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { optionsOutline } from 'ionicons/icons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { text } from '@app/common/text';
import { type BarChoice, ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { PageHeader } from '@app/components/controls/page-bars';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { SearchField } from '@app/components/controls/search-field/search-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { buildOnDemandTabs, hasOnDemandData } from '@app/domain/clipboard/on-demand';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage } from '@app/providers/navigation/pages';
import { onNewDay } from '@app/providers/ui/current-time';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ClipboardLists } from '../clipboard-lists';
import type { ListTab } from '../clipboard.routes';
import { NewTaskButton } from '../new-task-button';
import { OnDemandList } from './on-demand-list';
import { ScheduledBoard } from './scheduled-board';
import { ScheduledList } from './scheduled-list';

/** The day's tasks. The first tab has the scheduled ones, the second the on-demand ones. */
@Component({
  selector: 'app-clipboard-v30',
  imports: [
    ChoiceBar,
    CommonFooter,
    CommonHeader,
    Glyph,
    IonContent,
    PageHeader,
    IonToolbar,
    NewTaskButton,
    OnDemandList,
    PullRefresh,
    ScheduledList,
    SearchField,
    TranslatePipe,
  ],
  providers: [ClipboardLists, ScheduledBoard],
  templateUrl: './clipboard-v30.page.html',
})
export class ClipboardV30Page {
  protected readonly board = inject(ScheduledBoard);
  private readonly lists = inject(ClipboardLists);
  private readonly parameters = currentPage('clipboard-v30').parameters;
  /** Tasks may have been completed on another page. Without a network the list stays unchanged. */
  protected readonly returns = onReturn(() => UiTool.connected && this.refresh());

  protected readonly optionsOutline = optionsOutline;
  protected readonly listTab = signal<ListTab>(this.parameters.tab ?? 'scheduled');
  protected readonly onDemandTabId = signal('');
  protected readonly onDemandTabs = computed(() =>
    buildOnDemandTabs(this.lists.data(), this.lists.landing),
  );
  /**
   * The scheduled figure counts the tasks left after filter, search and status, so it falls as the
   * user types. The on-demand figure is the length of the first on-demand tab, whichever tab is
   * active: 7 tasks there give 7. Without such a tab it is 0 once the load is in the state
   * 'loaded', and a dash otherwise, so that an unknown number doesn't look like zero.
   */
  protected readonly tabs = computed((): BarChoice<ListTab>[] => [
    {
      value: 'scheduled',
      label: text('sollant.clipboard30.scheduled'),
      figure: this.board.tasks().length,
    },
    {
      value: 'ondemand',
      label: text('sollant.clipboard30.onDemand'),
      figure:
        this.onDemandTabs().at(0)?.tasks.length ??
        (this.lists.onDemandLoad.state() === 'loaded' ? 0 : '–'),
    },
  ]);

  constructor() {
    onNewDay(() => this.refresh());
    // `isEmpty` looks at the tasks before filter and search, so a preset filter that hides them
    // all causes no request.
    if (this.board.isEmpty()) void this.board.reload();
    // A failure in the hidden tab is shown when the user switches to it.
    const silent = this.listTab() !== 'ondemand';
    if (!hasOnDemandData(this.lists.data())) void this.lists.reloadOnDemand({ silent });
  }

  /**
   * Reads the tab when called, not when registered, so the callbacks set up on opening reload
   * whichever tab is current by then. As an arrow function it also keeps `this` when passed on.
   */
  protected readonly refresh = (): Promise<void> =>
    this.listTab() === 'ondemand' ? this.lists.reloadOnDemand() : this.board.reload();
}
