import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { formatDate } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import { isNoId, isNullOrEmpty } from '@app/common/records';
import type { Choice } from '@app/domain/session/choice';
import {
  chosenDepartments,
  chosenEmployee,
  departmentSlots,
  hasEmployee,
  type TaFilterData,
  takesSeveralDepartments,
  withDepartments,
  withEmployee,
  withEmployees,
} from '@app/domain/time/timesheet-filter';
import { TaService } from '@app/providers/time/ta.service';

/**
 * Loads the lists of the timesheet filter, where the departments depend on the store, and the employees on the
 * departments.
 */
@Injectable({ providedIn: 'root' })
export class FilterLists {
  private readonly ta = inject(TaService);

  /** Completes the portal's initial filter with the first store, its departments and their employees. */
  async completed(offered: TaFilterData): Promise<TaFilterData> {
    const firstStore = offered.storeItems?.at(0)?.value;
    if (firstStore === undefined) return offered;
    const filter = isNoId(offered.selectedStoreId)
      ? { ...offered, selectedStoreId: firstStore }
      : offered;
    const isOneDepartmentChosen =
      !takesSeveralDepartments() && chosenDepartments(filter).length > 0;
    const departments = filter.deptItems?.length ? filter.deptItems : undefined;
    const listed = await this.loadEmployees(
      isOneDepartmentChosen
        ? filter
        : withDepartments(filter, departments ?? (await this.departmentsOf(filter))),
    );
    const named = chosenEmployee(offered);
    if (named) return withEmployee(listed, named);
    if (!hasEmployee(offered) || !listed.employeeItems?.length) return listed;
    return { ...listed, selectedAssociateId: offered.selectedAssociateId };
  }

  /** The filter with this change, and with the lists that depend on it. */
  async changed(before: TaFilterData, change: TaFilterData): Promise<TaFilterData> {
    const filter = { ...before, ...change };
    if ('selectedAssociateId' in change) return filter;
    if ('selectedStoreId' in change) {
      const departments = await this.departmentsOf(filter);
      return this.loadView(withDepartments(withEmployees(filter, []), departments));
    }
    // An employee can be selected without a department, and must stay selected when the week changes.
    const hasDepartments = [before, filter].some((one) => chosenDepartments(one).length);
    return hasDepartments ? this.loadView(filter) : filter;
  }

  /** Loads the employees of the selected view. Without a view they are not reloaded. */
  private async loadView(filter: TaFilterData): Promise<TaFilterData> {
    return isNullOrEmpty(filter.selectedView) ? filter : this.loadEmployees(filter);
  }

  private async departmentsOf(filter: TaFilterData): Promise<Choice[]> {
    const slots = { paramLong1: filter.selectedStoreId, paramString1: filter.selectedWeekDayStr };
    return (await this.ta.findChildOrgsByParentOrg(requestCredential(slots))).deptItems ?? [];
  }

  private async loadEmployees(filter: TaFilterData): Promise<TaFilterData> {
    if (!chosenDepartments(filter).length) return withEmployees(filter, []);
    const { associateItems } = await this.ta.getAssociateSelection(
      requestCredential({
        ...departmentSlots(filter),
        paramInt1: filter.selectedView,
        paramString1: filter.selectedWeekDayStr,
      }),
    );
    return withEmployees(filter, associateItems ?? []);
  }
}

/** The filter with the current week, if it has none. */
export function withWeek(filter: TaFilterData): TaFilterData {
  return { ...filter, selectedWeekDayStr: formatDate(parseDate(filter.selectedWeekDayStr)) };
}
