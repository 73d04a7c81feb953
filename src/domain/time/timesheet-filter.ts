import { getItemsByIds, isNoId, isSameValue } from '@app/common/records';
import { serverLevel } from '@app/common/server-level';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';
import type { Credential, CredentialSlots } from '@app/domain/session/credential';

type Id = Choice['value'];

/** The filter for the timesheets that a supervisor sees. The record is sent back whole. */
export interface TaFilterData extends PortalReply {
  credential?: Credential;
  storeItems?: Choice[] | null;
  selectedStoreId?: Id | null;
  deptItems?: Choice[] | null;
  /** A single id below capability level 20; from there on `selectedDeptIds` has all of them. */
  selectedDeptId?: Id | null;
  selectedDeptIds?: Id[] | null;
  viewItems?: Choice[] | null;
  selectedView?: Id | null;
  employeeItems?: Choice[] | null;
  selectedAssociateId?: Id | null;
  /** Any day of the selected week. */
  selectedWeekDayStr?: string | null;
  weekCalendarId?: number | null;
}

export type TimesheetTab = 'exceptions' | 'timesheet' | 'information';
/** Whether the listed exceptions are approved; empty for all. */
export type ExceptionStatus = '' | 'true' | 'false';

export interface FilterChoice {
  filterData: TaFilterData;
  status?: ExceptionStatus;
}

export interface TimesheetOpening extends FilterChoice {
  currentSegment?: TimesheetTab;
  /** The filter is the portal's own: its departments and employees are still to be loaded. */
  firstInit?: boolean;
}

export const NO_EMPLOYEES = 'supervisor.ta.ta.associatelistempty';
const MIN_LEVEL_FOR_SEVERAL_DEPARTMENTS = 20;

export function takesSeveralDepartments(): boolean {
  return serverLevel() >= MIN_LEVEL_FOR_SEVERAL_DEPARTMENTS;
}

export function chosenDepartments({ selectedDeptId, selectedDeptIds }: TaFilterData): Id[] {
  if (takesSeveralDepartments()) return selectedDeptIds ?? [];
  return isNoId(selectedDeptId) ? [] : [selectedDeptId];
}

export function departmentSlots(filter: TaFilterData): Partial<CredentialSlots> {
  return takesSeveralDepartments()
    ? { paramLongs: chosenDepartments(filter).map(Number) }
    : { paramLong1: filter.selectedDeptId };
}

export function hasEmployee({ selectedAssociateId }: TaFilterData): boolean {
  return !isNoId(selectedAssociateId);
}

export function chosenEmployee(filter: TaFilterData): Choice | undefined {
  return getItemsByIds(filter.employeeItems, filter.selectedAssociateId)[0];
}

/**
 * Sets the store's departments and selects all of them. If only one can be selected, it is the current one or else the
 * first.
 */
export function withDepartments(filter: TaFilterData, deptItems: Choice[]): TaFilterData {
  return takesSeveralDepartments()
    ? { ...filter, deptItems, selectedDeptIds: deptItems.map(({ value }) => value) }
    : { ...filter, deptItems, selectedDeptId: keptOrFirst(deptItems, filter.selectedDeptId) };
}

/** The chosen employee stays where the list holds them, else the first by name is chosen. */
export function withEmployees(filter: TaFilterData, employees: readonly Choice[]): TaFilterData {
  const employeeItems = byName(employees);
  const selectedAssociateId = keptOrFirst(employeeItems, filter.selectedAssociateId);
  return { ...filter, employeeItems, selectedAssociateId };
}

/** Selects an employee, and adds them to the list if needed, so that the page can show the name. */
export function withEmployee(filter: TaFilterData, employee: Choice): TaFilterData {
  const listed = filter.employeeItems ?? [];
  const isListed = getItemsByIds(listed, employee.value).length > 0;
  const employeeItems = isListed ? listed : byName([...listed, employee]);
  return { ...filter, employeeItems, selectedAssociateId: employee.value };
}

export function canStepEmployees(filter: TaFilterData): boolean {
  return (filter.employeeItems?.length ?? 0) > 1 && hasEmployee(filter);
}

/** The previous or next employee. The last one is followed by the first. */
export function neighbourEmployee(filter: TaFilterData, step: 1 | -1): Id | undefined {
  const employees = filter.employeeItems ?? [];
  const place = employees.findIndex(({ value }) => isSameValue(value, filter.selectedAssociateId));
  return employees.at(place < 0 ? 0 : (place + step) % employees.length)?.value;
}

/** The key of the message that says why this tab can't be loaded with the filter. */
export function filterProblem(filter: TaFilterData, tab: TimesheetTab): string | undefined {
  if (isNoId(filter.selectedStoreId)) return 'supervisor.scheduleEditFilter.SelectOrg';
  if (!chosenDepartments(filter).length) {
    return filter.deptItems?.length
      ? 'updateInfo.NewAdditionalJobRequest.SelectDepartment'
      : 'supervisor.ta.ta.Departmentisrequired';
  }
  if (tab === 'exceptions' || hasEmployee(filter)) return undefined;
  return NO_EMPLOYEES;
}

export function byName(employees: readonly Choice[]): Choice[] {
  const names = new Intl.Collator(undefined, { sensitivity: 'base' });
  return [...employees].sort((one, other) => names.compare(one.label, other.label));
}

function keptOrFirst(items: readonly Choice[], id: Id | null | undefined): Id | null {
  return (getItemsByIds(items, id).at(0) ?? items.at(0))?.value ?? null;
}
