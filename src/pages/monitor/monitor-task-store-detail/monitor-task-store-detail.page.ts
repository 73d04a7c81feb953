/*
 * Shows one task for one organization level at a time and lets the user move down and up between
 * levels. The record in the data signal holds the current level: statuses, compliance, score bands
 * and the organizations below are all computed from it. The same record, with a fresh credential,
 * is also the base of each request, so every reply that is stored shapes the next call. The path
 * of names is kept beside it and must change together with it.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { attach, bookOutline, documentTextOutline, podiumOutline } from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { sumOfValues } from '@app/common/percent';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { Ring } from '@app/components/controls/ring/ring';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { MonitorOneTaskData, MonitorOrgRow } from '@app/domain/monitor/monitored-task';
import {
  type InstancesSegment,
  oneTaskStatusList,
  orgsOfTask,
  scoreBands,
  templateInstanceId,
} from '@app/domain/monitor/one-task';
import { nodeComplianceList } from '@app/domain/monitor/status-segments';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MonitorNavService } from '@app/providers/monitor/monitor-nav.service';
import { MonitorTaskService } from '@app/providers/monitor/monitor-task.service';
import { Modules } from '@app/providers/navigation/modules.service';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Sheets } from '@app/providers/ui/sheets';
import { InstancesSheet } from './instances.sheet';
import { OneTaskActions } from './one-task-actions';
import { OrgScores } from './org-scores';
import { SegmentsCard } from './segments-card';

/**
 * One name serves both to check whether the module is offered and to open it, so the two cannot
 * drift apart.
 */
const JOURNAL = 'Journal';

/**
 * The constant assertion keeps the field names as literal types, so they can be used as keys of
 * the record.
 */
const FACTS = [
  { labelKey: 'tickets.ticketview.AssignedBy', field: 'positionOfSelectedNode' },
  { labelKey: 'additionalTranslation.AssignedDate', field: 'assignedTimeOfSelectedNode' },
  { labelKey: 'tickets.ticketview.AssignedTo', field: 'assignedTo' },
  { labelKey: 'schedule.Schedule', field: 'schedule' },
  { labelKey: 'additionalTranslation.SchedStart', field: 'schStartTimeOfSelectedNode' },
  { labelKey: 'additionalTranslation.SchedEnd', field: 'schEndTimeOfSelectedNode' },
] as const;

/** One monitored task across the organizations below the user. */
@Component({
  selector: 'app-monitor-task-store-detail',
  imports: [
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    OrgScores,
    PullRefresh,
    Ring,
    SegmentsCard,
    TranslatePipe,
  ],
  providers: [OneTaskActions],
  templateUrl: './monitor-task-store-detail.page.html',
})
export class MonitorTaskStoreDetailPage {
  /**
   * Provided by this component, so each instance of the page has its own.
   */
  private readonly actions = inject(OneTaskActions);
  private readonly modules = inject(Modules);
  private readonly monitor = inject(MonitorTaskService);
  private readonly monitorNav = inject(MonitorNavService);
  private readonly pages = inject(Pages);
  private readonly sheets = inject(Sheets);
  /**
   * The fields are read only when the function is called, as both are initialized below.
   */
  private readonly load = new ListLoad(() => [this.data, this.path]);
  private readonly parameters = currentPage('monitor-task-store-detail').parameters;

  protected readonly taskName = this.parameters.taskName;
  protected readonly data = signal(this.parameters.taskDetailStoreData);
  /** The names from the user's organization down to the one that is shown: the record has only ids. */
  protected readonly path = signal([appState.userInfo?.currentOrg?.name ?? '']);
  /**
   * This and the computed fields after it follow the data signal, so a reload or a move to another
   * level only has to set the record.
   */
  protected readonly statuses = computed(() => oneTaskStatusList(this.data()));
  protected readonly total = computed(() => sumOfValues(this.statuses()));
  /**
   * A record without compliance figures gives an empty list.
   */
  protected readonly compliance = computed(() => nodeComplianceList(this.data()) ?? []);
  protected readonly bands = computed(() => scoreBands(this.data()));
  protected readonly below = computed(() => orgsOfTask(this.data()));

  protected readonly facts = FACTS;
  /**
   * Filtered once, at construction. Only the journal link sets the hidden flag; for the others it
   * is undefined, so they stay. The actions are functions, so the template id is taken from the
   * record as it is at the click, after any move between levels.
   */
  protected readonly links = [
    {
      labelKey: 'additionalTranslation.CompletionandScore',
      icon: podiumOutline,
      open: () => this.openScores(),
    },
    {
      labelKey: 'additionalTranslation.TaskTemplate',
      icon: documentTextOutline,
      open: () => this.monitorNav.openTemplate(templateInstanceId(this.data())),
    },
    {
      labelKey: 'additionalTranslation.TaskJournal',
      icon: bookOutline,
      open: () => this.modules.open(JOURNAL),
      isHidden: !this.modules.isOffered(JOURNAL),
    },
    {
      labelKey: 'additionalTranslation.Attachments',
      icon: attach,
      open: () => this.openAttachments(),
    },
  ].filter(({ isHidden }) => !isHidden);

  /**
   * An arrow function held in a field keeps its "this" when it is handed on as a value. The
   * request is built from the current record, and the path is left alone because the level is not
   * meant to change. Without a reply the old figures remain.
   */
  protected readonly reload = async (): Promise<void> => {
    const { reply } = await this.load.call(() =>
      this.monitor.findSow2MonitorTaskMainDataForOneTaskV2(this.request()),
    );
    if (reply) this.data.set(reply);
  };

  /**
   * The two names are also the method names on the actions object. Only a truthy result leads to a
   * reload.
   */
  protected async act(action: 'abandon' | 'reassign'): Promise<void> {
    if (await this.actions[action](this.data())) await this.reload();
  }

  /**
   * Does not ask for a choice, so the sheet only lists the instances.
   */
  protected async listInstances({ labelKey, instances }: InstancesSegment): Promise<void> {
    await this.sheets.open(InstancesSheet, { titleKey: labelKey, instances });
  }

  /**
   * A missing name is added as an empty one, so the path keeps one element per level and moving up
   * removes the right one: from [A, B] down to C gives [A, B, C], and up again gives [A, B].
   */
  protected drillDown({ orgId, orgName }: MonitorOrgRow): Promise<void> {
    return this.drill(orgId, [...this.path(), orgName ?? '']);
  }

  /**
   * The parent's id comes from the current record, while the shorter path is a copy, so the
   * signal's own array is untouched if the load fails.
   */
  protected drillUp(): Promise<void> {
    const parentId = this.data().parentOrgIdOfselectedParentOrgOfSelectedTask;
    return this.drill(parentId, this.path().slice(0, -1));
  }

  /**
   * The scores are requested for the record now shown, and the reply is turned into the parameters
   * of the next page.
   */
  protected async openScores(): Promise<void> {
    await this.pages.loadAndOpen(
      'monitor-task-comp-score',
      () => this.monitor.findScoreForOneTask(this.request()),
      (scoreData) => ({ scoreData, taskName: this.taskName }),
    );
  }

  /**
   * Works like the scores: the request goes out first, and its reply becomes the parameter that
   * the attachments page reads.
   */
  private async openAttachments(): Promise<void> {
    await this.pages.loadAndOpen(
      'monitor-task-attachments',
      () => this.monitor.findAttachmentsForOneTask(this.request()),
      (attachmentsData) => ({ attachmentsData, taskName: this.taskName }),
    );
  }

  /**
   * The target organization is set after the spread, so it replaces the one in the record.
   */
  private async drill(orgId: number | null | undefined, path: string[]): Promise<void> {
    const request = { ...this.request(), selectedParentOrgIdOfSelectedTask: orgId };
    const { reply } = await this.load.call(
      () => this.monitor.findSow2MonitorTaskMainDataByOrgForOneTaskV2(request),
      { overlay: true },
    );
    // Leaving here keeps both the record and the path, so the names still match the figures. They
    // are set together only once a reply is there.
    if (!reply) return;
    this.data.set(reply);
    this.path.set(path);
  }

  /**
   * Takes the credential anew for each call and lets it override any that the record carries.
   */
  private request(): MonitorOneTaskData {
    return { ...this.data(), credential: requestCredential() };
  }
}
