import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import {
  type ChildOrgs,
  inDepartment,
  inStore,
  type WeekSchedule,
} from '@app/domain/master-schedule/week-schedule';
import type { Choice } from '@app/domain/session/choice';
import { ManagementService } from '@app/providers/management/management.service';
import { MasterScheduleService } from './master-schedule.service';

/** The requests for the week that a supervisor changes. Call them inside `portal.call`. */
@Injectable({ providedIn: 'root' })
export class ScheduleEditRequests {
  private readonly management = inject(ManagementService);
  private readonly masterSchedule = inject(MasterScheduleService);

  /** The portal chooses an employee where the week names none. */
  find(week: WeekSchedule): Promise<WeekSchedule> {
    const request = { ...week, credential: requestCredential(), associateSelectItemList: null };
    return this.masterSchedule.findWeeklySchedules(request);
  }

  /** The week after a choice of its store, department or sub-departments, with the lists that follow from it. */
  async changed(week: WeekSchedule, change: WeekSchedule): Promise<WeekSchedule> {
    const { selectedStoreId, selectedDeptId, selectedSubDeptIdList } = change;
    if (selectedSubDeptIdList) return this.find({ ...week, selectedSubDeptIdList });
    if (selectedDeptId && week.viewLevelIsDept !== false)
      return this.find(inDepartment(week, selectedDeptId));
    const moved = selectedDeptId
      ? inDepartment(week, selectedDeptId)
      : inStore(week, selectedStoreId, await this.childOrgs(selectedStoreId));
    const subDeptItems =
      week.viewLevelIsDept === false && moved.selectedDeptId
        ? await this.childOrgs(moved.selectedDeptId)
        : [];
    // No associates are offered until the new department, or a part of it, is selected.
    return { ...moved, subDeptItems, associateSelectItemList: [] };
  }

  /** Undefined where the portal offers no choice. */
  private async childOrgs(parent?: Choice['value'] | null): Promise<ChildOrgs['childOrgItems']> {
    const { showOrgSelector, childOrgItems }: ChildOrgs =
      await this.management.findChildOrgsByParentOrg(requestCredential({ paramLong1: parent }));
    return showOrgSelector ? childOrgItems : undefined;
  }
}
