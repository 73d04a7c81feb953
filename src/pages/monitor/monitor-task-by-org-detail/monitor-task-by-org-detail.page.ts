/*
 * Breaks the figures of one organization into three sets: organizations, task types and tags. All
 * of them are built once, while the page is constructed, from the parameters it was opened with;
 * only the chosen tab changes afterwards. Organizations and task types are brought into the same
 * row shape, so one long list can serve both tabs, while tags keep a simpler shape of their own.
 */
import { Component, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { appState } from '@app/common/app-state';
import { text } from '@app/common/text';
import { type BarChoice, ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { Ring } from '@app/components/controls/ring/ring';
import { StatusLine } from '@app/components/monitor/status-line';
import { TodayCharts } from '@app/components/monitor/today-charts';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { orgBreakdown, taskTypeLabel } from '@app/domain/monitor/by-org';
import type { TodayCounts } from '@app/domain/monitor/monitor-entry';
import { entryComplianceList, entryStatusList } from '@app/domain/monitor/status-segments';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { NothingFound } from '../nothing-found';

type Tab = 'org' | 'tasks' | 'tags';

/** The tasks of one organization, broken down by the organizations below it, by task type and by tag. */
@Component({
  selector: 'app-monitor-task-by-org-detail',
  imports: [
    ChoiceBar,
    CommonHeader,
    IonContent,
    PageHeader,
    IonToolbar,
    ListEnd,
    NothingFound,
    Ring,
    StatusLine,
    TodayCharts,
    TranslatePipe,
  ],
  templateUrl: './monitor-task-by-org-detail.page.html',
})
export class MonitorTaskByOrgDetailPage {
  private readonly parameters = currentPage('monitor-task-by-org-detail').parameters;
  protected readonly org = this.parameters.orgData;

  /**
   * Without a level this becomes NaN, every comparison with it is false, and the page starts on
   * the task types.
   */
  private readonly storeLevel = Number(appState.userInfo?.unitOrgLevel);
  private readonly breakdown = orgBreakdown(this.org, this.parameters.orgLevel, this.storeLevel);
  private readonly orgs = this.breakdown.orgs.map(({ orgName, taskStatistics }) =>
    rowOf(orgName ?? '', taskStatistics ?? {}),
  );
  /**
   * The map's keys are the task types; their labels come from the list in the parameters.
   */
  private readonly types = Object.entries(this.org.taskStatistics?.nodeTypeStatisticsMap ?? {}).map(
    ([key, counts]) => rowOf(taskTypeLabel(this.parameters.taskTypeItemList, key), counts ?? {}),
  );
  protected readonly tags = Object.entries(this.org.taskStatistics?.tagScorePercentMap ?? {}).map(
    ([name, score]) => ({ name, score }),
  );

  /**
   * With a store level of 4, an organization of level 3 or 4 starts on 'org' and one of level 5 on
   * 'tasks'.
   */
  protected readonly tab = signal<Tab | undefined>(
    this.parameters.orgLevel <= this.storeLevel ? 'org' : 'tasks',
  );
  /**
   * Reading the tab inside the function lets the list follow it. Any tab but 'org' yields the task
   * types, so the tags have to be taken from their own field.
   */
  protected readonly list = longList(
    () => (this.tab() === 'org' ? this.orgs : this.types),
    this.tab,
  );
  /**
   * The figures are lengths of the arrays above, so this field must stay below them: initializers
   * run from top to bottom.
   */
  protected readonly tabs: BarChoice<Tab>[] = [
    { value: 'org', label: text(this.breakdown.labelKey), figure: this.orgs.length },
    {
      value: 'tasks',
      label: text('monitorTask.Tasks', { count: this.types.length }),
      figure: this.types.length,
    },
    { value: 'tags', label: text('supervisor.journalFilter.Tags'), figure: this.tags.length },
  ];
}

function rowOf(name: string, counts: TodayCounts) {
  return { name, statuses: entryStatusList(counts), compliance: entryComplianceList(counts) };
}
