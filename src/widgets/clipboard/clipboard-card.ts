/*
 * Turns one clipboard record into what a dashboard card shows on its two faces, scheduled tasks
 * and on-demand tasks. A new record from ClipboardCardData flows through the views into the
 * scheduled rows, and through the tabs into the on-demand rows. The chosen face, scope and tab are
 * kept in separate writable signals, so a choice recomputes the rows without another load. Opening
 * the full list follows the face that is showing.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { clientNowForClipboard } from '@app/common/dates/task-times';
import { text } from '@app/common/text';
import { OnDemandRow } from '@app/components/clipboard/on-demand-row';
import { OnDemandTabs } from '@app/components/clipboard/on-demand-tabs';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { TaskCard } from '@app/components/tasks/task-card/task-card';
import { activeOnDemandTab, buildOnDemandTabs } from '@app/domain/clipboard/on-demand';
import { canShowClipboardTeamView, offeredScopes, Scope } from '@app/domain/clipboard/scopes';
import { regularTasksForView } from '@app/domain/clipboard/task-groups';
import {
  compactTaskSubtitle,
  durationLine,
  mostPressing,
  startLine,
} from '@app/domain/clipboard/task-lines';
import { landingContainerId } from '@app/domain/clipboard/workflow-list';
import { WIDGET_LIST_LIMIT } from '@app/domain/home/widgets';
import { canOpenTask } from '@app/domain/tasks/task-status';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ClipboardOpener } from '@app/providers/clipboard/clipboard-opener';
import { TaskOpener } from '@app/providers/tasks/task-opener';
import { WaitingTasks } from '@app/providers/tasks/waiting-tasks';
import { currentTime } from '@app/providers/ui/current-time';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { CompactRow } from '@app/widgets/shared/compact-row';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';
import { ClipboardCardData } from './clipboard-card-data';

const COMPACT_ROWS = 2;
const ON_DEMAND_ROWS = 6;

/**
 * Typed by Scope, so a scope added later does not compile until it has a label here.
 */
const TAB_LABELS: Record<Scope, string> = {
  [Scope.MINE]: 'sollant.widgets.clipboard.tabMyTasks',
  [Scope.UNASSIGNED]: 'sollant.widgets.clipboard.tabUnassigned',
  [Scope.TEAM]: 'sollant.widgets.clipboard.tabTeamTasks',
};

/** The first scheduled tasks by scope, and on the card's other face the first on-demand tasks. */
@Component({
  selector: 'app-widget-sollant-clipboard',
  imports: [CardFrame, ChoiceBar, CompactRow, OnDemandRow, OnDemandTabs, TaskCard, TranslatePipe],
  providers: [ClipboardCardData],
  host: { '[attr.data-size]': 'sizeVariant()' },
  templateUrl: './clipboard-card.html',
  styles: `
    .links {
      display: flex;
      flex-wrap: wrap;
      column-gap: 16px;
      justify-content: space-between;
      margin-block: 4px -8px;
    }
    app-on-demand-tabs {
      margin-top: 0;
    }
  `,
})
export class ClipboardCard extends SollantWidgetBase {
  protected readonly source = inject(ClipboardCardData);
  protected readonly tasks = inject(TaskOpener);
  private readonly clipboard = inject(ClipboardOpener);
  private readonly waitingTasks = inject(WaitingTasks);
  private readonly tick = currentTime();
  /**
   * Stands in as an empty object while there is no record, so the lists below need no null checks.
   * The state reads the source itself, because it must tell a missing record from an empty one.
   */
  private readonly record = computed(() => this.source.record() ?? {});

  protected readonly isCompact = computed(() => this.sizeVariant() === '1x1');
  /**
   * Can be set like a plain signal, but falls back to the scheduled face whenever homeLoad
   * changes.
   */
  protected readonly showsOnDemand = linkedSignal({
    source: this.source.homeLoad,
    computation: () => false,
  });
  /**
   * A missing record is tested before a failure, so 'failed' needs a record to be there. With no
   * record, the card is 'loading' once it has a widget or a dashboard, and 'empty' before that.
   */
  protected readonly state = computed(() => {
    if (!this.source.record()) return this.widget() || this.dashboard() ? 'loading' : 'empty';
    if (this.source.hasFailed()) return 'failed';
    // A larger card stays 'filled' even when its chosen scope has no tasks; just the 1x1 card
    // turns 'empty'.
    return this.isCompact() && !this.compactRows().length ? 'empty' : 'filled';
  });

  protected readonly chosenView = signal<Scope>(Scope.MINE);
  /**
   * Keeps the full task list of each offered scope; the figure is counted before any cut to the
   * card's size.
   */
  protected readonly views = computed(() => {
    const containerId = landingContainerId(this.record().landing);
    return offeredScopes({ hasTeamView: canShowClipboardTeamView() }).map((value) => {
      const tasks = regularTasksForView(this.record(), value, containerId);
      return { value, tasks, label: text(TAB_LABELS[value]), figure: tasks.length };
    });
  });
  /**
   * When the chosen scope is no longer offered, the first view steps in and chosenView keeps its
   * value. The code below reads the result without a check, so offeredScopes has to return at
   * least one scope.
   */
  protected readonly view = computed(
    () => this.views().find(({ value }) => value === this.chosenView()) ?? this.views()[0],
  );
  protected readonly rows = computed(() =>
    this.view()
      .tasks.slice(0, WIDGET_LIST_LIMIT)
      .map((task) => ({
        task,
        facts: [durationLine(task), this.sizeVariant() === '2x2' ? startLine(task) : ''],
      })),
  );
  /**
   * Ignores the chosen scope and takes the first view that has tasks: with figures 0, 3 and 5, the
   * two rows come from the view with 3.
   */
  protected readonly compactRows = computed(() => {
    // Reading the tick makes this computation depend on it, so the subtitles are worked out again
    // as time moves on.
    const now = this.tick() && clientNowForClipboard();
    const tasks = this.views().find(({ figure }) => figure)?.tasks ?? [];
    return mostPressing(tasks, COMPACT_ROWS).map((task) => {
      // A waiting label takes the place of the usual subtitle.
      const waiting = this.waitingTasks.labelOf(task);
      const subtitle = waiting ? { text: text(waiting) } : compactTaskSubtitle(task, now);
      return { task, subtitle };
    });
  });

  protected readonly onDemandTabId = signal('');
  protected readonly onDemandTabs = computed(() =>
    buildOnDemandTabs(this.record(), this.record().landing),
  );
  private readonly onDemandTab = computed(() =>
    activeOnDemandTab(this.onDemandTabs(), this.onDemandTabId()),
  );
  protected readonly onDemandRows = computed(
    () => this.onDemandTab()?.tasks.slice(0, ON_DEMAND_ROWS) ?? [],
  );

  /**
   * Counts what the cut left out: an on-demand tab with 9 tasks shows 6 and gives 3. Without a tab
   * both sides are 0.
   */
  protected readonly moreCount = computed(() =>
    this.showsOnDemand()
      ? (this.onDemandTab()?.tasks.length ?? 0) - this.onDemandRows().length
      : this.view().figure - this.rows().length,
  );
  protected readonly canOpen = canOpenTask;

  /**
   * Falls back to the dashboard's data and then to an empty object, so the list can be opened
   * before the card has its own record.
   */
  protected readonly openList = (): Promise<void> => {
    const record = this.source.record() ?? this.dashboard()?.dashboardData ?? {};
    return this.showsOnDemand()
      ? this.clipboard.openOnDemand(record, this.onDemandTab()?.solutionId)
      : this.clipboard.openScheduled(record);
  };
}
