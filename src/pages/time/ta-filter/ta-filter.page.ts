/*
 * Lets the user edit the timesheet filter, and loads the dependent lists after each change. A new
 * filter is displayed only once its lists have arrived, so a failed load leaves the former one in
 * place. The button checks the filter and then passes it on, either to a new timesheet page or to
 * the page that waits for an answer.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { isNullOrEmpty } from '@app/common/records';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { filterProblem, NO_EMPLOYEES, type TaFilterData } from '@app/domain/time/timesheet-filter';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { UiTool } from '@app/providers/ui/ui-tool';
import { FilterFields } from '../filter-fields';
import { FilterLists, withWeek } from '../filter-lists';

/** The filter of the timesheets. Supervisors above store level see this page first. */
@Component({
  selector: 'app-ta-filter',
  imports: [CommonHeader, FilterFields, IonContent, PageFooter, PageHeader, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header [title]="'supervisor.ta.ta.TimeAttendance' | translate" />
    </ion-header>
    <ion-content>
      <h2>{{ 'common.Filter' | translate }}</h2>
      <app-timesheet-filter-fields
        [filter]="filter()"
        [tab]="tab"
        [(status)]="status"
        (changed)="change($event)"
      />
    </ion-content>
    <ion-footer>
      <button class="btn primary" (click)="view()">{{ 'common.view' | translate }}</button>
    </ion-footer>
  `,
})
export class TaFilterPage {
  private readonly lists = inject(FilterLists);
  private readonly pages = inject(Pages);
  private readonly uiTool = inject(UiTool);
  /**
   * The function delays the access to `filter`, which is a field initialized further down and
   * still undefined at this point.
   */
  private readonly load = new ListLoad(() => [this.filter]);
  private readonly page = currentPage('ta-filter');

  protected readonly tab = this.page.parameters.currentSegment ?? 'timesheet';
  /**
   * The week is filled in before anything is loaded, because the requests for departments and
   * employees send it.
   */
  protected readonly filter = signal(withWeek(this.page.parameters.filterData));
  protected readonly status = signal(this.page.parameters.status ?? '');

  constructor() {
    // `completed()` can select the first store by itself. Without a store it is not called, so
    // that choice is left to the user.
    const hasStore = !isNullOrEmpty(this.filter().selectedStoreId);
    if (this.page.parameters.firstInit && hasStore)
      void this.take(() => this.lists.completed(this.filter()));
  }

  protected async change(change: TaFilterData): Promise<void> {
    await this.take(() => this.lists.changed(this.filter(), change));
  }

  protected async view(): Promise<void> {
    const problem = filterProblem(this.filter(), this.tab);
    // Missing employees are only a passing message, other problems a warning. Either way the page
    // stays open and nothing is handed on.
    if (problem === NO_EMPLOYEES) return this.uiTool.toast(problem);
    if (problem) return this.uiTool.warn(problem);
    const chosen = { filterData: this.filter(), status: this.status() };
    // On the first visit this page is replaced by the timesheets, which also get the tab.
    // `firstInit` is not passed on, so `WeekReview` takes the filter as complete and doesn't load
    // its lists a second time.
    if (!this.page.parameters.firstInit) return this.page.answer(chosen);
    await this.pages.replace('ta', { ...chosen, currentSegment: this.tab });
  }

  private async take(request: () => Promise<TaFilterData>): Promise<void> {
    const { ok, reply } = await this.load.call(request, { overlay: true });
    if (!ok) return;
    this.filter.set(reply);
    // Tells early what the loaded lists still lack. Without a store the check is skipped here,
    // while `view()` runs it in any case.
    const problem = !isNullOrEmpty(reply.selectedStoreId) && filterProblem(reply, this.tab);
    if (problem) this.uiTool.toast(problem);
  }
}
