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

/** What the lookups for a gig pass on to each other. */
export interface GigLookup {
  readonly setup: Setup;
  /** The portal's record of the gig's store. Each lookup sends it back whole and puts the reply in its place. */
  target: SupRequestSetup;
}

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
  async completed({ rows }: RequestKind, form: Form, gig: GigLookup): Promise<Form> {
    if (rows.includes('availability')) {
      const sent = { ...withWholeWeek(form), credential: requestCredential() };
      const { dayTimeRanges } = await this.forDates(sent, periodOf(form));
      return { ...form, dayTimeRanges };
    }
    if (!rows.includes('gig')) return form;
    const { setup } = gig;
    gig.target = { ...setup };
    if (!setup) return this.withDepartments(form, gig);
    const toStoreId = setup.storeList?.at(0)?.value ?? form.toStoreId;
    const inStore = await this.withDepartments({ ...form, toStoreId }, gig);
    const ownOrgId = appState.userInfo?.currentOrg?.id;
    // The portal would get a department that the store's list lacks, although the user does not see it.
    const orgIdToAddRole = inStore.isShowGigToDeptSelector
      ? stillOffered(inStore.deptList, [ownOrgId]).at(0)
      : ownOrgId;
    if (isNullOrEmpty(orgIdToAddRole)) return { ...inStore, orgIdToAddRole: null };
    return this.withLaborTasks({ ...inStore, orgIdToAddRole }, gig);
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

  async withDepartments(form: Form, gig: GigLookup): Promise<Form> {
    if (!form.toStoreId) return form;
    gig.target = await this.requests.getDeptListByStoreForGig(targetFor(form, gig));
    const { deptList } = gig.target;
    const selectedDeptIdList = stillOffered(deptList, form.selectedDeptIdList);
    return { ...form, deptList, selectedDeptIdList };
  }

  async withLaborTasks(form: Form, gig: GigLookup): Promise<Form> {
    const { orgIdToAddRole } = form;
    const target = { ...targetFor(form, gig), orgIdToAddRole };
    gig.target = await this.management.getLaborTaskListByOrg(target);
    const { laborTaskList } = gig.target;
    return { ...form, laborTaskList, ejcIdList: stillOffered(laborTaskList, form.ejcIdList) };
  }
}

function targetFor({ toStoreId }: Form, { setup, target }: GigLookup): SupRequestSetup {
  return {
    ...target,
    ...(setup && { selectedFocusIndivId: setup.selectedFocusIndivId }),
    selectedStoreId: toStoreId,
    credential: requestCredential(),
  };
}
