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
    return this.masterSchedule.findWeeklySchedules(requestFor(week));
  }

  /** Like `find`, but a message of the portal is no refusal: it can come together with the week. */
  findWithMessage(week: WeekSchedule): Promise<WeekSchedule> {
    return this.masterSchedule.findWeekWithMessage(requestFor(week));
  }

  /** The week after a choice of its store, department or sub-departments, with the lists that follow from it. */
  async changed(week: WeekSchedule, change: WeekSchedule): Promise<WeekSchedule> {
    const { selectedStoreId, selectedDeptId, selectedSubDeptIdList } = change;
    if (selectedSubDeptIdList) return this.find({ ...week, selectedSubDeptIdList });
    if (!selectedDeptId)
      return this.withParts(inStore(week, selectedStoreId, await this.childOrgs(selectedStoreId)));
    const moved = await this.inDepartment(week, selectedDeptId);
    return week.viewLevelIsDept === false ? moved : this.find(moved);
  }

  /** The filter for another department, with its sub-departments where the store plans by them. */
  inDepartment(week: WeekSchedule, selectedDeptId: Choice['value']): Promise<WeekSchedule> {
    return this.withParts(inDepartment(week, selectedDeptId));
  }

  private async withParts(week: WeekSchedule): Promise<WeekSchedule> {
    const { viewLevelIsDept, selectedDeptId } = week;
    const hasParts = viewLevelIsDept === false && !!selectedDeptId;
    const subDeptItems = hasParts ? await this.childOrgs(selectedDeptId) : [];
    // No associates are offered until the new department, or a part of it, is selected.
    return { ...week, subDeptItems, associateSelectItemList: [] };
  }

  /** Undefined where the portal offers no choice. */
  private async childOrgs(parent?: Choice['value'] | null): Promise<ChildOrgs['childOrgItems']> {
    const { showOrgSelector, childOrgItems }: ChildOrgs =
      await this.management.findChildOrgsByParentOrg(requestCredential({ paramLong1: parent }));
    return showOrgSelector ? childOrgItems : undefined;
  }
}

function requestFor(week: WeekSchedule): WeekSchedule {
  return { ...week, credential: requestCredential(), associateSelectItemList: null };
}
