/*
 * Shows the figures of the organizations as a tree of lines that can be folded, narrowed to one
 * district or filtered. The record in the data signal is the source of it all: the tree is
 * computed from it, and the list from the tree. A new filter goes to the portal together with the
 * current record, and the reply replaces that record only on success. Choosing a district stays on
 * this page, while other organizations open the detail page.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { chevronBack } from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { toggled } from '@app/common/records';
import { FilterButton } from '@app/components/controls/filter-button';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { type OrgFilter, orgFilterOf, type OrgLine, orgTree } from '@app/domain/monitor/by-org';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MonitorTaskService } from '@app/providers/monitor/monitor-task.service';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { LoadedChoice } from '@app/providers/portal/loaded-choice';
import { FoldButton } from '../fold-button';
import { NothingFound } from '../nothing-found';
import { OrgFilterFields } from '../org-filter-fields';
import { OrgRow } from './org-row';

/** Completion and score of the monitored tasks, from the user's organization down to the departments. */
@Component({
  selector: 'app-monitor-task-by-org',
  imports: [
    CommonHeader,
    FilterButton,
    FoldButton,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListEnd,
    NothingFound,
    OrgFilterFields,
    OrgRow,
    TranslatePipe,
  ],
  templateUrl: './monitor-task-by-org.page.html',
})
export class MonitorTaskByOrgPage {
  private readonly monitor = inject(MonitorTaskService);
  private readonly pages = inject(Pages);
  /**
   * The arrow function puts off reading the two fields, which are initialized further down; a
   * plain array here would throw on the undefined filter.
   */
  private readonly load = new ListLoad(() => [this.data, this.filter.kept]);
  private readonly levels = {
    own: Number(appState.userInfo?.currentOrgLevel),
    store: Number(appState.userInfo?.unitOrgLevel),
  };

  /**
   * Must stand above the filter, whose initializer already reads it.
   */
  protected readonly data = signal(currentPage('monitor-task-by-org').parameters.taskOrgData);
  protected readonly filter = new LoadedChoice(orgFilterOf(this.data()));
  /**
   * Undefined stands for the whole view, an id for the district that is open.
   */
  protected readonly districtId = signal<number | undefined>(undefined);
  protected readonly expanded = signal<ReadonlySet<number>>(new Set());
  /**
   * Does not read the expanded ids, so folding a line does not build the tree again.
   */
  protected readonly tree = computed(() => orgTree(this.data(), this.levels, this.districtId()));
  protected readonly list = longList(() => this.tree().lines, this.districtId);
  /**
   * Judged by the filter that was loaded. A field that is undefined or empty does not count as
   * filtered.
   */
  protected readonly isFiltered = computed(() =>
    Object.values(this.filter.loaded()).some((chosen) => chosen?.length),
  );

  constructor() {
    addIcons({ chevronBack });
  }

  protected toggle({ org }: OrgLine): void {
    this.expanded.update((ids) => toggled(ids, org.orgId));
  }

  /**
   * A district only changes the signal and the tree follows; for any other line the detail page
   * gets the organization, its level and the task type list it needs for labels.
   */
  protected async open({ org, level, opens }: OrgLine): Promise<void> {
    if (opens === 'district') return this.districtId.set(org.orgId);
    await this.pages.open('monitor-task-by-org-detail', {
      orgData: org,
      orgLevel: level,
      taskTypeItemList: this.data().taskTypeItemList ?? [],
    });
  }

  /**
   * The record can serve as the filter conditions because each successful reload writes the chosen
   * filter back into it. A falsy answer loads nothing.
   */
  protected async openFilter(): Promise<void> {
    const filterConditions = this.data();
    const filter = await this.pages.open('monitor-task-by-org-filter', { filterConditions });
    if (filter) await this.reload(filter);
  }

  /**
   * The check at the end already sees the new figures, since a computed signal is evaluated again
   * when it is read after a change. After a failed call the record is unchanged.
   */
  protected async reload(chosen: OrgFilter): Promise<void> {
    await this.filter.choose(chosen, async (filter) => {
      // Later spreads win: the chosen filter replaces the one in the record, and a fresh
      // credential replaces any old one.
      const request = { ...this.data(), ...filter, credential: requestCredential() };
      const { ok, reply } = await this.load.call(
        () => this.monitor.findSow2MonitorTaskDataByOrg(request),
        { overlay: true },
      );
      // The filter is spread last, so the record holds what the user chose even if the reply
      // carries other values for those fields.
      if (ok) this.data.set({ ...reply, ...filter });
      return ok;
    });
    // The new figures may lack the open district.
    if (!this.tree().head.opens) this.districtId.set(undefined);
  }
}
