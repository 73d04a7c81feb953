/*
 * Lets the user choose a week and an organisational unit, then searches for open shifts and hands
 * the result on. A choice in the org fields goes through the portal, and the reply becomes the new
 * filter, while the week is set directly. The search reads both signals and gives its result
 * either to the page waiting for an answer or to a new list page.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { OrgFields } from '@app/components/management/org-fields';
import { WeekField } from '@app/components/schedule/week-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { OrgFilter } from '@app/domain/management/org-filter';
import { withFirstDepartment } from '@app/domain/master-schedule/virtual-schedule';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { OpenShiftRequests } from '@app/providers/master-schedule/open-shift-requests';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { keepLastDrawn } from '@app/providers/ui/drawing-failures';

/** Finds the open shifts of another week, store, department or sub-department. */
@Component({
  selector: 'app-virtual-list-filter',
  imports: [CommonHeader, IonContent, PageFooter, PageHeader, OrgFields, TranslatePipe, WeekField],
  template: `
    <ion-header>
      <app-common-header
        [title]="'supervisor.VirtualScheduleListFilter.AssignPostShift' | translate"
      />
    </ion-header>
    <ion-content>
      <app-week-field
        [label]="'supervisor.scheduleEditFilter.ScheduleWeek' | translate"
        [week]="day()"
        (weekChange)="day.set($event)"
      />
      <app-org-fields
        [fields]="['selectedStoreId', 'selectedDeptIdList', 'selectedSubDeptIdList']"
        [filter]="filter()"
        (changed)="change($event)"
      />
    </ion-content>
    <ion-footer>
      <button class="btn primary" (click)="view()">{{ 'common.view' | translate }}</button>
    </ion-footer>
  `,
})
export class VirtualListFilterPage {
  private readonly page = currentPage('virtual-list-filter');
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly weeks = inject(OpenShiftRequests);

  /**
   * Fills in the department list when only a single department was selected: selectedDeptId 2
   * without a list yields selectedDeptIdList [2].
   */
  protected readonly filter = signal(withFirstDepartment(this.page.parameters.requestListData));
  protected readonly day = signal(this.page.parameters.virtualDate);

  constructor() {
    keepLastDrawn([this.filter]);
    // The portal can preselect a department without sending its sub-departments.
    const { selectedDeptIdList, subDeptItems } = this.filter();
    // Sends the preselected department through change as if it had just been picked, so that the
    // reply can bring its sub-departments. Nothing is sent when no department is selected or
    // sub-departments are already there. A constructor can't await, hence void.
    if (selectedDeptIdList?.length && !subDeptItems?.length)
      void this.change({ selectedDeptIdList });
  }

  protected async change(choice: OrgFilter): Promise<void> {
    // When the call fails, the filter keeps its last accepted value and the choice is not stored.
    const { ok, reply } = await this.portal.call(() => this.weeks.changed(this.filter(), choice));
    if (ok) this.filter.set(reply);
  }

  protected async view(): Promise<void> {
    // Read once before waiting, so the date handed on is the one searched for, even if the user
    // picks another week meanwhile.
    const virtualDate = this.day();
    const { ok, reply } = await this.portal.call(() => this.weeks.find(this.filter(), virtualDate));
    // A failed search leaves the page open with its choices intact.
    if (!ok) return;
    const found = { requestListData: reply, virtualDate };
    // An alert opens this page directly, without the list page that would take the answer.
    if (this.pages.current() === 'virtual-schedule-list-filter')
      await this.pages.replace('virtual-schedule-list', found);
    else await this.page.answer(found);
  }
}
