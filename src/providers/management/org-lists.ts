import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { keptOrAll, type OrgFilter } from '@app/domain/management/org-filter';
import { ManagementService } from './management.service';

/**
 * Keeps the lists of an org filter in step: stores have their departments, and these their sub-departments. Call it
 * inside `portal.call`, and show the new filter only once it has come, so that the fields name what is filtered by.
 */
@Injectable({ providedIn: 'root' })
export class OrgLists {
  private readonly management = inject(ManagementService);

  /** The filter with this change. In the lists that depend on the changed one, everything is selected. */
  async changed(before: OrgFilter, change: OrgFilter): Promise<OrgFilter> {
    const filter = { ...before, ...change };
    if ('selectedSubDeptIdList' in change) return filter;
    const cleared = { ...filter, selectedSubDeptIdList: null };
    if ('selectedDeptIdList' in change) return this.withSubDepartments(cleared);
    return this.withDepartments({ ...cleared, selectedDeptIdList: null });
  }

  /** The filter with the department lists of its stores. Selections that the new lists still offer are kept. */
  async withDepartments(filter: OrgFilter): Promise<OrgFilter> {
    const lookUp = filter.selectedStoreIdList
      ? this.management.findDeptAndSubDeptByOrgs
      : this.management.findDeptAndSubDeptByOrg;
    const { deptItems, subDeptItems, scheduleStatusId } = await lookUp(outgoing(filter));
    return {
      ...filter,
      deptItems,
      subDeptItems,
      scheduleStatusId,
      selectedDeptIdList: keptOrAll(deptItems, filter.selectedDeptIdList),
      selectedSubDeptIdList: keptOrAll(subDeptItems, filter.selectedSubDeptIdList),
    };
  }

  private async withSubDepartments(filter: OrgFilter): Promise<OrgFilter> {
    const { subDeptItems } = await this.management.findSubDeptsByDeptIds(outgoing(filter));
    const selectedSubDeptIdList = keptOrAll(subDeptItems, filter.selectedSubDeptIdList);
    return { ...filter, subDeptItems, selectedSubDeptIdList };
  }
}

function outgoing(filter: OrgFilter): OrgFilter {
  return { ...filter, credential: requestCredential() };
}
