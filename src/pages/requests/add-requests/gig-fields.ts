/*
 * Lets the user choose the store of a gig and, depending on the form, its departments and labor
 * tasks. The lists depend on one another: a new store loads departments, and a single department
 * loads its tasks. Whether `draft.setup()` is set decides between one department with tasks and a
 * plain list of several departments. A choice that needs new lists goes through `draft.choose`
 * with a lookup; the others are written with `draft.change`.
 */
import { Component, inject } from '@angular/core';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import type { ChoiceValue } from '@app/domain/requests/request-form';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { FormLookups } from './form-lookups';
import { RequestDraft } from './request-draft';

/** Where a gig is worked. An associate names several departments, a supervisor one and its labor tasks. */
@Component({
  selector: 'app-gig-fields',
  imports: [ChoiceField, TranslatePipe],
  host: { class: 'rows' },
  template: `
    @let form = draft.form();
    @let setup = draft.setup();
    @let department = 'supervisor.scheduleEditFilter.Department' | translate;
    <section>
      <app-choice-field
        [label]="'supervisor.ta.Store' | translate"
        [requiredText]="'supervisor.ta.adjustment.PleaseSelectStore' | translate"
        [options]="(setup ? setup.storeList : form.allStoreList) ?? []"
        [disabled]="draft.isLocked()"
        [value]="form.toStoreId"
        (valueChange)="chooseStore($event)"
      />
      @if (form.isShowGigToDeptSelector && setup) {
        <app-choice-field
          [label]="department"
          [options]="form.deptList ?? []"
          [disabled]="draft.isLocked()"
          [value]="form.orgIdToAddRole"
          (valueChange)="chooseDepartment($event ?? null)"
        />
      } @else if (form.isShowGigToDeptSelector) {
        <app-choice-field
          several
          [label]="department"
          [options]="form.deptList ?? []"
          [disabled]="draft.isLocked()"
          [value]="form.selectedDeptIdList"
          (valueChange)="chooseDepartments($event)"
        />
      }
      @if (setup) {
        <app-choice-field
          several
          [label]="'schedule.storeSchedules.LaborTaskAssignment' | translate"
          [options]="form.laborTaskList ?? []"
          [disabled]="draft.isLocked() || !form.laborTaskList?.length"
          [value]="form.ejcIdList"
          (valueChange)="draft.change({ ejcIdList: $event })"
        />
      }
    </section>
  `,
})
export class GigFields {
  private readonly lookups = inject(FormLookups);
  protected readonly draft = inject(RequestDraft);

  /**
   * Hands the draft the changed fields together with the lookup that fills the department list for
   * the new store.
   */
  protected chooseStore(toStoreId: ChoiceValue | undefined): Promise<unknown> {
    // The department and tasks that a supervisor has chosen belong to the previous store.
    const cleared = this.draft.setup() &&
      this.draft.form().isShowGigToDeptSelector && {
        orgIdToAddRole: null,
        selectedDeptIdList: [],
        laborTaskList: [],
        ejcIdList: [],
      };
    // `cleared` is falsy without a setup or without the department selector. Spreading it then
    // adds nothing, and only `toStoreId` changes.
    return this.draft.choose({ toStoreId, ...cleared }, (form, gig) =>
      this.lookups.withDepartments(form, gig),
    );
  }

  /**
   * No list depends on these departments, so this needs no lookup and has nothing to wait for.
   */
  protected chooseDepartments(selectedDeptIdList: ChoiceValue[] | null | undefined): void {
    this.draft.change({ selectedDeptIdList });
    // What was accepted under `check` applied to the previous departments, so it must not count
    // for the new ones.
    this.draft.accepted.delete('check');
  }

  /**
   * The department is written in two places that have to agree: choosing 5 sets `orgIdToAddRole`
   * to 5 and `selectedDeptIdList` to [5]. The lookup then loads the tasks that belong to it.
   */
  protected chooseDepartment(orgIdToAddRole: ChoiceValue): Promise<unknown> {
    return this.draft.choose(
      { orgIdToAddRole, selectedDeptIdList: [orgIdToAddRole] },
      (form, gig) => this.lookups.withLaborTasks(form, gig),
    );
  }
}
