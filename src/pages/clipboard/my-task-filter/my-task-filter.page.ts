/*
 * Edits a working copy of the classic filter, which starts as the conditions in the page's
 * parameters. A missing date range is filled in on construction, and later changes are merged into
 * a new filter object. The cleared filter is derived from the current one, and comparing the two
 * tells whether there is anything to clear.
 */
import { Component, computed, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { getWeekEnd, getWeekStart } from '@app/common/dates/calendar';
import { formatIonDate } from '@app/common/dates/control-texts';
import { isAlike } from '@app/common/records';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { ClipboardFilterConditions } from '@app/domain/clipboard/filter';
import { classicScopeChoices, classicStatusChoices } from '@app/domain/clipboard/filter-labels';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { SeveralField } from '../several-field';

/** The filter of the classic board. It always has a date range, which is initially the current week. */
@Component({
  selector: 'app-my-task-filter',
  imports: [
    ChoiceField,
    CommonHeader,
    CustomField,
    DatePickerBox,
    IonContent,
    PageFooter,
    PageHeader,
    SeveralField,
    TranslatePipe,
  ],
  templateUrl: './my-task-filter.page.html',
})
export class MyTaskFilterPage {
  protected readonly page = currentPage('my-task-filter');
  private readonly parameters = this.page.parameters;

  protected readonly lists = this.parameters.lists;
  protected readonly scopes = classicScopeChoices(this.parameters.viewTypeList);
  protected readonly statuses = classicStatusChoices();
  protected readonly filter = signal(this.parameters.filterConditions);
  /**
   * Conditions not named here keep their current values. The scope falls back to the first view
   * type, and the slice gives an empty list if there is none.
   */
  protected readonly cleared = computed(() => ({
    ...this.filter(),
    startEndDates: thisWeek(),
    viewTypeIds: this.parameters.viewTypeList.slice(0, 1),
    statusId: [],
    employeeIds: [],
    orgTypeIds: [],
    taskSortId: 0,
  }));
  protected readonly isClear = computed(() => isAlike(this.filter(), this.cleared()));

  constructor() {
    // This runs after the field initializers, so the filter exists by now. A range that came with
    // the parameters is kept.
    if (!this.filter().startEndDates.length) this.change({ startEndDates: thisWeek() });
  }

  protected change(changes: Partial<ClipboardFilterConditions>): void {
    this.filter.update((filter) => ({ ...filter, ...changes }));
  }
}

function thisWeek(): string[] {
  // The start comes first, in the same text format that the filter holds, so that a cleared range
  // can compare as alike.
  return [getWeekStart(), getWeekEnd()].map(formatIonDate);
}
