/*
 * Shows the scores of one task as a foldable tree of organizations and instances. The score data
 * comes in with the page parameters and stays fixed; the only thing that changes is the set of
 * toggled keys. Each toggle recomputes the visible lines, which feed the long list.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { isNullOrEmpty, toggled } from '@app/common/records';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { NonCompliantMark } from '@app/components/monitor/non-compliant-mark';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { ScoreOrgNode } from '@app/domain/monitor/monitored-task';
import { scoreLines, scoreStatus } from '@app/domain/monitor/org-trees';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MonitorNavService } from '@app/providers/monitor/monitor-nav.service';
import { currentPage } from '@app/providers/navigation/pages';
import { NothingFound } from '../nothing-found';
import { TreeBranch } from '../tree-branch';

/** How the organizations have done one task, down to each instance with its answers. */
@Component({
  selector: 'app-monitor-task-comp-score',
  imports: [
    CommonHeader,
    IonContent,
    PageHeader,
    IonToolbar,
    ListEnd,
    NonCompliantMark,
    NothingFound,
    TranslatePipe,
    TreeBranch,
  ],
  templateUrl: './monitor-task-comp-score.page.html',
})
export class MonitorTaskCompScorePage {
  protected readonly monitorNav = inject(MonitorNavService);
  private readonly parameters = currentPage('monitor-task-comp-score').parameters;
  /**
   * Must be replaced with a new set on each toggle, as the signal compares by reference.
   */
  private readonly toggledKeys = signal<ReadonlySet<string>>(new Set());

  protected readonly taskName = this.parameters.taskName;
  protected readonly scoreData = this.parameters.scoreData;
  /**
   * Reads the keys inside the computed, so the lines follow every toggle without any further call.
   */
  protected readonly list = longList(
    computed(() => scoreLines(this.scoreData, this.toggledKeys())),
  );
  protected readonly stateOf = scoreStatus;

  /**
   * Accepts a missing node as well as a missing score, and gives a dash for both. Other scores are
   * returned unchanged, with no percent sign added.
   */
  protected scoreOf(node: ScoreOrgNode | null | undefined): string | number {
    const score = node?.score;
    return isNullOrEmpty(score) ? '–' : score;
  }

  protected toggle(key: string): void {
    this.toggledKeys.update((keys) => toggled(keys, key));
  }
}
