import type { Choice } from '@app/domain/session/choice';
import { choices } from '../../choices';
import type { Person, Store } from '../../store';

/** Who pays for a shift, and where it was worked. */
export interface Charge {
  store: number;
  department: number;
  jobCode: number;
  payType: number;
  workStore: number;
  workDepartment: number;
}

const REGULAR = 1;
export const VACATION = 3;

/** `description` is the unit of an adjustment's amount. Punched hours can only be of a type with `forPunch`. */
export const PAY_TYPES = [
  { value: REGULAR, label: 'Regular', description: 'Hours', forPunch: true },
  { value: 2, label: 'Training', description: 'Hours', forPunch: true },
  { value: VACATION, label: 'Vacation', description: 'Hours', forPunch: false },
  { value: 4, label: 'Bonus', description: 'Dollars', forPunch: false },
  { value: 5, label: 'Mileage', description: 'Units', forPunch: false },
  { value: 6, label: 'Jury duty', description: 'Days', forPunch: false },
];

/** The department of people who belong to no other. */
const MANAGEMENT = { id: 7, name: 'Management', sub: ['Manager'] };
/** Dunvale has no bakery, Oak Avenue no meat counter. */
const MISSING_DEPARTMENTS: Partial<Record<number, number>> = { 121: 5, 134: 4 };

const departments = (store: Store) => [...store.company.departments, MANAGEMENT];

export function departmentsOf(store: Store, storeId: unknown): Choice[] {
  return choices(
    departments(store).filter(({ id }) => id !== MISSING_DEPARTMENTS[Number(storeId)]),
  );
}

export function jobCodesOf(store: Store, departmentId: unknown): Choice[] {
  const department = departments(store).find(({ id }) => id === Number(departmentId));
  return (department?.sub ?? []).map((label, index) => ({
    value: firstJobCode(Number(departmentId)) + index,
    label,
  }));
}

/** Associates help out in all stores of the company. */
export function chargeStores(store: Store): Choice[] {
  return choices(store.storesOf(store.org(1)));
}

/** Regular hours in a department, worked where they are charged. */
export function usualCharge(place: Pick<Person, 'store' | 'department'>): Charge {
  const store = place.store ?? 0;
  const department = place.department ?? MANAGEMENT.id;
  return {
    store,
    department,
    jobCode: firstJobCode(department),
    payType: REGULAR,
    workStore: store,
    workDepartment: department,
  };
}

export function chargeLabels(store: Store, charge: Charge) {
  return {
    store: store.org(charge.store).name,
    department: labelIn(departmentsOf(store, charge.store), charge.department),
    jobCode: labelIn(jobCodesOf(store, charge.department), charge.jobCode),
    payType: labelIn(PAY_TYPES, charge.payType),
  };
}

/** Why the portal refuses this charge; empty where it does not. */
export function chargeFault(store: Store, charge: Charge): string {
  const checks: [Choice[], number, string][] = [
    [chargeStores(store), charge.store, 'Store'],
    [departmentsOf(store, charge.store), charge.department, 'Department'],
    [jobCodesOf(store, charge.department), charge.jobCode, 'Job code'],
    [chargeStores(store), charge.workStore, 'Work store'],
    [departmentsOf(store, charge.workStore), charge.workDepartment, 'Work department'],
    [PAY_TYPES, charge.payType, 'Pay type'],
  ];
  const missing = checks.find(([list, id]) => !labelIn(list, id));
  return missing ? `${missing[2]} is required.` : '';
}

function firstJobCode(departmentId: number): number {
  return departmentId * 10 + 1;
}

function labelIn(list: readonly Choice[], id: number): string {
  return list.find(({ value }) => value === id)?.label ?? '';
}
