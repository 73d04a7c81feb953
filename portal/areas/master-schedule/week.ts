/*
 * Serves a supervisor's schedule page: opens it with its first choices, lists what lies below a
 * chosen store or department, and loads the week of one associate. Loading narrows the store's
 * staff to the chosen department and sub-departments, picks one person and builds that person's
 * rows and paid hours day by day. Sub-department ids are computed from the department's id, in one
 * function that offers them and in another that places people in them, so the two formulas must
 * stay alike.
 */
import type { ManagementOperations } from '@app/domain/management/operations';
import type { MasterScheduleOperations } from '@app/domain/master-schedule/operations';
import type { WeekRow, WeekSchedule } from '@app/domain/master-schedule/week-schedule';
import { formatDuration } from '@app/domain/schedule/merged-shifts';
import type { Choice } from '@app/domain/session/choice';
import { choices } from '../../choices';
import { dateText } from '../../dates';
import { type LoggedInContext, type Operations, refuse } from '../../operations';
import type { Person, Store } from '../../store';
import { isSupervisor, supervisedStores } from '../requests/employee';
import {
  clock,
  HOURLY_RATE,
  labelsOf,
  mondayOf,
  namedWeek,
  paidHours,
  type Shift,
  shiftsOf,
  timeOf,
  workIn,
} from '../schedule/shifts';
import { NOT_YOUR_STORE } from './open-shifts';

type HandledOperations = MasterScheduleOperations & ManagementOperations;

/** The week of one associate, and how a supervisor finds it. */
export const associateWeeks: Partial<Operations<HandledOperations>> = {
  enterScheduleEdit: (_request, context) => {
    const { store, session } = context;
    if (!isSupervisor(context)) return refuse('You may not change the schedule.');
    const stores = store.storesOf(session.focus.org);
    // Preselects a store only if there is exactly one. With several, `only` is undefined and the
    // department list stays empty until a store is picked.
    const [only] = stores.length === 1 ? stores : [];
    const deptItems = only && departmentsOf(store, only.id);
    return {
      message: '',
      storeItems: choices(stores),
      selectedStoreId: only?.id ?? null,
      deptItems: deptItems ?? [],
      selectedDeptId: null,
      subDeptItems: [],
      selectedSubDeptIdList: [],
      viewLevelIsDept: !isPlannedBySubDepartment(context),
      selectedDateForWallScheduleStr: dateText(thisWeek(context), session.person),
      associateSelectItemList: [],
      selectHrId: null,
    };
  },
  findWeeklySchedules: findWeek,
  findChildOrgsByParentOrg: ({ paramLong1 }, { store, session }) => {
    const parent = Number(paramLong1);
    // The parent may be a store or a department. It is tried as a store in the user's focus first;
    // any other number is looked up as a department, and one that is unknown gives an empty list.
    const isStore = store.storesOf(session.focus.org).some(({ id }) => id === parent);
    const childOrgItems = isStore ? departmentsOf(store, parent) : subDepartmentsOf(store, parent);
    return { message: '', showOrgSelector: childOrgItems.length > 0, childOrgItems };
  },
};

function findWeek({ credential, ...week }: WeekSchedule, context: LoggedInContext) {
  const { store } = context;
  const place = Number(week.selectedStoreId);
  if (!supervisedStores(context).includes(place)) return refuse(NOT_YOUR_STORE);
  const people = staffOf(store, place).filter(
    (person) =>
      person.department === Number(week.selectedDeptId) && isInSubDepartment(person, week),
  );
  // The person chosen before may not belong to the newly chosen department. Then the first one in
  // the list is shown, and with nobody in the list the reply still has its days, all empty.
  const chosen = people.find(({ id }) => id === Number(week.selectHrId)) ?? people.at(0);
  const days = namedWeek(week.selectedDateForWallScheduleStr ?? '', context);
  // A day without work stays in the list as an empty array, so that rows and daily totals keep the
  // same positions as the days.
  const shifts = days.map((date) => (chosen ? shiftsOf(store, chosen, date).flatMap(workIn) : []));
  return {
    ...week,
    message: '',
    deptItems: departmentsOf(store, place),
    associateSelectItemList: choices(people),
    selectHrId: chosen?.id ?? null,
    selectHrName: chosen?.name ?? '',
    weeklyScheduleInfo: shifts.map((day) => day.map((shift) => rowOf(shift, week, store))),
    weeklyDailyTotalHoursList: shifts.map((day) =>
      day.reduce((sum, shift) => sum + paidHours(store, shift), 0),
    ),
    showLockMsg: false,
    canAddEmptyShift: !!chosen,
  };
}

/** A shift in another department, or another store, is shared with it. */
function rowOf(shift: Shift, week: WeekSchedule, store: Store): WeekRow {
  // Paid hours are the basis for both duration and cost: 7.5 hours are passed on as 450 minutes
  // and cost 7.5 times the hourly rate. The offsets count quarter hours instead, so a start at 9.5
  // becomes 38.
  const hours = paidHours(store, shift);
  return {
    masterScheduleGroupId: shift.id,
    timeDistance: `SCH: ${clock(shift.start)}-${clock(shift.end)}`,
    orgName: labelsOf(store, shift).orgName,
    schDurationStr: formatDuration(hours * 60),
    startOffset: shift.start * 4,
    endOffset: shift.end * 4,
    costDollarStr: `$${(hours * HOURLY_RATE).toFixed(2)}`,
    isShared:
      shift.store !== Number(week.selectedStoreId) ||
      shift.department !== Number(week.selectedDeptId),
  };
}

/**
 * People without a department are left out, so they never appear in the associate list.
 */
function staffOf(store: Store, place: number): Person[] {
  return store.company.people.filter((person) => person.store === place && person.department);
}

/**
 * Offers only departments in which this store has staff, in the company's order.
 */
function departmentsOf(store: Store, place: number): Choice[] {
  const staff = staffOf(store, place);
  return choices(
    store.company.departments.filter(({ id }) => staff.some((one) => one.department === id)),
  );
}

/**
 * The id is the department's id times ten plus the position from one: the second name of
 * department 12 gets 122. This holds for up to ten names; an eleventh would get 131, the first id
 * of department 13.
 */
function subDepartmentsOf(store: Store, department: number): Choice[] {
  const names = store.company.departments.find(({ id }) => id === department)?.sub ?? [];
  return names.map((label, index) => ({ value: department * 10 + index + 1, label }));
}

/** Users above store level see schedules by sub-department. */
function isPlannedBySubDepartment({ session }: LoggedInContext): boolean {
  return !session.person.store;
}

/**
 * People are spread over the first two sub-departments by their id, even ones in the first and odd
 * ones in the second. Person 7 of department 12 belongs to 120 + 1 + 1 = 122. With nothing chosen,
 * everybody passes.
 */
function isInSubDepartment({ id, department }: Person, week: WeekSchedule): boolean {
  const chosen = (week.selectedSubDeptIdList ?? []).map(Number);
  return !chosen.length || chosen.includes(Number(department) * 10 + (id % 2) + 1);
}

/** The day by which the app names this week. */
function thisWeek({ store, configuration }: LoggedInContext): Date {
  // With the option at '6' the week goes by its Sunday, 6 × 24 = 144 hours after the start of
  // Monday; with any other value it goes by Monday.
  const monday = mondayOf(store.day(0));
  return configuration['DISPLAY_WEEK_OPTION'] === '6' ? timeOf({ date: monday }, 6 * 24) : monday;
}
