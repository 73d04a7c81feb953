import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { isNullOrEmpty } from '@app/common/records';
import { withWholeWeek } from '@app/domain/requests/availability-grid';
import { type Period, periodOf } from '@app/domain/requests/form-period';
import { stillOffered } from '@app/domain/requests/form-rules';
import type { ScheduleRequestData, SupRequestSetup } from '@app/domain/requests/request-form';
import type { RequestKind } from '@app/domain/requests/request-kinds';
import { ManagementService } from '@app/providers/management/management.service';
import { RequestsService } from '@app/providers/requests/requests.service';

type Form = ScheduleRequestData;
/** Undefined unless a supervisor makes the request. */
type Setup = SupRequestSetup | undefined;

/** The requests to the portal that load or complete a form. Each resolves with the whole new form. */
@Injectable({ providedIn: 'root' })
export class FormLookups {
  private readonly management = inject(ManagementService);
  private readonly requests = inject(RequestsService);

  newForm(kind: RequestKind, setup: Setup): Promise<Form> {
    return setup
      ? this.management[kind.supervisor]({ ...setup, credential: requestCredential() })
      : this.requests[kind.own](requestCredential(kind.slots));
  }

  /** Adds what a new form lacks: the current availability, or the departments of a gig. */
  async completed({ rows }: RequestKind, form: Form, setup: Setup): Promise<Form> {
    if (rows.includes('availability')) {
      const sent = { ...withWholeWeek(form), credential: requestCredential() };
      const { dayTimeRanges } = await this.forDates(sent, periodOf(form));
      return { ...form, dayTimeRanges };
    }
    if (!rows.includes('gig')) return form;
    if (!setup) return this.withDepartments(form, setup);
    const toStoreId = setup.storeList?.at(0)?.value ?? form.toStoreId;
    const inStore = await this.withDepartments({ ...form, toStoreId }, setup);
    const ownOrgId = appState.userInfo?.currentOrg?.id;
    // The portal would get a department that the store's list lacks, although the user does not see it.
    const orgIdToAddRole = inStore.isShowGigToDeptSelector
      ? stillOffered(inStore.deptList, [ownOrgId]).at(0)
      : ownOrgId;
    if (isNullOrEmpty(orgIdToAddRole)) return { ...inStore, orgIdToAddRole: null };
    return this.withLaborTasks({ ...inStore, orgIdToAddRole }, setup);
  }

  /** Unlike the other operations, this one takes control texts, and needs an end. */
  forDates(form: Form, { start, end }: Period): Promise<Form> {
    const dates = { startDate: start, endDate: end ?? start };
    return this.requests.refreshAfterStartEndDateChanged({ ...form, ...dates });
  }

  forPayType(form: Form): Promise<Form> {
    return this.requests.refreshAfterPayTypeChanged(form);
  }

  forEmployee(form: Form): Promise<Form> {
    return this.management.refreshAfterPersonalChanged(form);
  }

  async withDepartments(form: Form, setup: Setup): Promise<Form> {
    if (!form.toStoreId) return form;
    const { deptList } = await this.requests.getDeptListByStoreForGig(gigTarget(form, setup));
    const selectedDeptIdList = stillOffered(deptList, form.selectedDeptIdList);
    return { ...form, deptList, selectedDeptIdList };
  }

  async withLaborTasks(form: Form, setup: Setup): Promise<Form> {
    const { deptList, orgIdToAddRole } = form;
    const target = { ...gigTarget(form, setup), deptList, orgIdToAddRole };
    const { laborTaskList } = await this.management.getLaborTaskListByOrg(target);
    return { ...form, laborTaskList, ejcIdList: stillOffered(laborTaskList, form.ejcIdList) };
  }
}

function gigTarget({ toStoreId }: Form, setup: Setup): SupRequestSetup {
  return { ...setup, selectedStoreId: toStoreId, credential: requestCredential() };
}
