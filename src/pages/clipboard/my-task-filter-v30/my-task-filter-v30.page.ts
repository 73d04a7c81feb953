/*
 * Edits a working copy of the clipboard's filter, which starts as the conditions in the page's
 * parameters. Changes go through one method that replaces the whole filter object, and the counts,
 * the choices and the clear state are computed from it. Counting takes two stages: the tasks are
 * first narrowed by date, then each option's count applies the other conditions to that smaller
 * list.
 */
import { Component, computed, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { isAlike, toggled } from '@app/common/records';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  type ClipboardFilterConditions,
  filterTasks,
  NO_FILTER,
} from '@app/domain/clipboard/filter';
import { getV30StatusLabel, scopeChoices, STATUSES } from '@app/domain/clipboard/filter-labels';
import type { Scope } from '@app/domain/clipboard/scopes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { CountToggle } from '../count-toggle';
import { SeveralField } from '../several-field';

/** The filter of the current clipboard, with the number of matching tasks beside each option. */
@Component({
  selector: 'app-my-task-filter-v30',
  imports: [
    CommonHeader,
    CountToggle,
    CustomField,
    DatePickerBox,
    IonContent,
    PageFooter,
    PageHeader,
    SeveralField,
    TranslatePipe,
  ],
  templateUrl: './my-task-filter-v30.page.html',
  styles: `
    .statuses > * {
      flex-basis: 30%;
    }
    .statuses > :first-child {
      flex-basis: 100%;
    }
  `,
})
export class MyTaskFilterV30Page {
  protected readonly page = currentPage('my-task-filter-v30');
  private readonly parameters = this.page.parameters;

  protected readonly departments = this.parameters.lists.orgTypeList ?? [];
  protected readonly filter = signal(this.parameters.filterConditions);
  /** The filter after Clear. Conditions that this page does not show are kept. */
  protected readonly cleared = computed(() => {
    // These two are carried over from the current filter. Otherwise a value set elsewhere would
    // make the filter look unclear here, and Clear would drop it unseen.
    const { questionTypeId, taskSortId } = this.filter();
    return { ...NO_FILTER, questionTypeId, taskSortId };
  });
  protected readonly isClear = computed(() => isAlike(this.filter(), this.cleared()));
  /**
   * Toggling a status or scope copies the filter but keeps the same dates array, so this value
   * counts as unchanged and the date pass does not run again.
   */
  protected readonly dates = computed(() => this.filter().startEndDates);
  /** Reading due dates is the slow part of the chain, so all counts share it. */
  private readonly dueInRange = computed(() =>
    filterTasks(this.parameters.tasks, { startEndDates: this.dates() }),
  );

  protected readonly matchedCount = computed(() => this.countWith({}));
  protected readonly allStatusCount = computed(() => this.countWith({ statusId: [] }));
  protected readonly scopes = computed(() =>
    scopeChoices(this.parameters.viewTypeList).map((choice) => ({
      ...choice,
      count: this.countWith({ viewTypeIds: [choice.value] }),
    })),
  );
  protected readonly statuses = computed(() =>
    STATUSES.map((value) => {
      // The status replaces the selection instead of joining it: with two others selected, this
      // still counts the tasks of this status alone.
      const count = this.countWith({ statusId: [value] });
      return { value, label: getV30StatusLabel(value, count), count };
    }),
  );

  protected change(changes: Partial<ClipboardFilterConditions>): void {
    this.filter.update((filter) => ({ ...filter, ...changes }));
  }

  protected toggleScope(scope: Scope): void {
    // The set is a fresh copy, so the array in the current filter, which may be the one from the
    // parameters, is not altered.
    this.change({ viewTypeIds: [...toggled(new Set(this.filter().viewTypeIds), scope)] });
  }

  protected toggleStatus(status: number): void {
    this.change({ statusId: [...toggled(new Set(this.filter().statusId), status)] });
  }

  private countWith(changes: Partial<ClipboardFilterConditions>): number {
    // The dates come last and empty because the shared list is already narrowed by them. For the
    // same reason, dates passed in the changes have no effect on a count.
    const filter = { ...this.filter(), ...changes, startEndDates: [] };
    return filterTasks(this.dueInRange(), filter, this.parameters.lists).length;
  }
}
