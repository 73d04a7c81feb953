/*
 * Answers the timesheet requests of supervisors: one table ties each operation to its handler,
 * either here or in a neighbouring module. The handlers here mostly choose people and days.
 * Departments narrow down the supervised people, and `exceptionsIn` turns people and days into
 * exceptions, on which the exception list, the count per week, the alerts and one view of the
 * employee list all rest. They only gather data for replies; edits, adjustments and approvals go
 * to the imported handlers.
 */
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { TaException } from '@app/domain/time/exceptions';
import type { TaAlertData } from '@app/domain/time/timesheet-alerts';
import type { TaFilterData } from '@app/domain/time/timesheet-filter';
import type { TimesheetOperations } from '@app/domain/time/timesheet-operations';
import { choices } from '../../choices';
import { dateText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Person, Store } from '../../store';
import { shiftsOf } from '../schedule/shifts';
import {
  addAdjustment,
  changeAdjustment,
  deleteAdjustment,
  enterAdjustment,
  initAdjustment,
  proposeAmount,
} from './adjustments';
import { enterApproval, enterShiftApproval, saveApproval, saveShiftApproval } from './approvals';
import { departmentsOf, PAY_TYPES, usualCharge } from './charges';
import { findDay } from './daily-timesheet';
import { listedExceptions } from './exceptions';
import { addPunches, changePunches, enterAddPunch } from './punch-edits';
import { forSupervisors, openWeeks, supervisedPeople, weekOf } from './supervision';
import { rowsOf } from './timesheet-rows';
import { findWeek } from './weekly-timesheet';

/**
 * These numbers go out as the choices of a view and come back in `paramInt1`, so
 * `selectAssociates` must compare with the same ones.
 */
const VIEWS = { all: 0, scheduled: 1, withExceptions: 2 };
/** The app asks for employees by department only, so the id of a department includes its store. */
const IDS_A_STORE = 100;

export const timesheetOperations = forSupervisors<TimesheetOperations>({
  enterSuperTimeSheets: enterTimesheets,
  findChildOrgsByParentOrg: ({ paramLong1 }, { store }) => ({
    message: '',
    deptItems: departmentItems(store, Number(paramLong1)),
  }),
  getAssociateSelection: selectAssociates,
  findWeeklyTimeSheet: findWeek,
  findDailyTimeSheetDetail: findDay,
  getTaAlert: findAlerts,

  submitDailyShiftsPunchChange: changePunches,
  // With the flag set, only pay types meant for punches are offered; without it, all of them.
  baseQueryPayTypeItems: ({ paramBool1 }) => ({
    message: '',
    payTypeList: PAY_TYPES.filter(({ forPunch }) => forPunch || !paramBool1),
  }),
  enterAddPunch,
  submitAddPunch: addPunches,

  initAdjustment,
  initAdjustmentHourByPayType: proposeAmount,
  saveNewAdjustment: addAdjustment,
  enterAdjustmentEdit: enterAdjustment,
  saveAdjustmentEdit: changeAdjustment,
  deletAdjustmentEdit: deleteAdjustment,

  findTaExceptions: (filter, context) => ({
    message: '',
    taExceptions: exceptionsIn(
      context,
      filteredPeople(filter, context),
      weekOf(filter.selectedWeekDayStr, context),
    ),
  }),
  findTaExceptionsForDashboard: countPending,
  enterShiftExceptionsApprove: enterShiftApproval,
  saveShiftExceptionsApprove: saveShiftApproval,
  enterExceptionApprove: enterApproval,
  saveExceptionApprove: saveApproval,
});

/** A supervisor begins in the first of their stores. */
function enterTimesheets(_credential: unknown, { store, session }: LoggedInContext): TaFilterData {
  // Counts on at least one store, because the first one also decides which departments are listed.
  const stores = store.storesOf(session.focus.org);
  return {
    message: '',
    storeItems: choices(stores),
    selectedStoreId: stores[0].id,
    deptItems: departmentItems(store, stores[0].id),
    viewItems: [
      { value: VIEWS.all, label: 'All' },
      { value: VIEWS.scheduled, label: 'Scheduled' },
      { value: VIEWS.withExceptions, label: 'With exceptions' },
    ],
    selectedView: VIEWS.all,
    selectedWeekDayStr: dateText(store.day(0), session.person),
  };
}

function departmentItems(store: Store, storeId: number): Choice[] {
  // Department 6 of store 12 becomes 1206. `filteredPeople` builds the same number to compare, so
  // the two must change together, and department ids must stay below 100 to remain distinct.
  return departmentsOf(store, storeId).map(({ value, label }) => ({
    value: storeId * IDS_A_STORE + Number(value),
    label,
  }));
}

function selectAssociates(
  { paramLongs, paramLong1, paramInt1, paramString1 }: Credential,
  context: LoggedInContext,
) {
  const week = weekOf(paramString1, context);
  const isInView = (person: Person) => {
    // Zero exceptions hide the person. Any view number other than this one and `scheduled`, even a
    // missing one, lets everybody through below.
    if (Number(paramInt1) === VIEWS.withExceptions)
      return exceptionsIn(context, [person], week).length;
    // One planned shift on any day of the week is enough for the scheduled view.
    return (
      Number(paramInt1) !== VIEWS.scheduled ||
      week.some((date) => shiftsOf(context.store, person, date).length)
    );
  };
  const people = filteredPeople(
    { selectedDeptIds: paramLongs, selectedDeptId: paramLong1 },
    context,
  );
  return { message: '', associateItems: choices(people.filter(isInView)) };
}

function filteredPeople(
  { selectedDeptIds, selectedDeptId }: TaFilterData,
  context: LoggedInContext,
): Person[] {
  // A list of departments wins over the single one, and an empty list counts as none. If both are
  // undefined, the result is NaN, which matches nobody.
  const departments = (selectedDeptIds?.length ? selectedDeptIds : [selectedDeptId]).map(Number);
  return supervisedPeople(context).filter((person) => {
    // People are matched by their usual charge, not by the departments they worked for in the
    // week.
    const { store, department } = usualCharge(person);
    return departments.includes(store * IDS_A_STORE + department);
  });
}

/**
 * The result runs day by day, and within a day in the order of `people`.
 */
function exceptionsIn(context: LoggedInContext, people: Person[], days: Date[]): TaException[] {
  return days
    .flatMap((date) => people.map((person) => ({ person, date })))
    .flatMap((day) => listedExceptions(context, day, rowsOf(context.store, day)));
}

/**
 * Counts the unapproved exceptions of each open week, named by its first day. Weeks with none are
 * left out, so the list can be empty.
 */
function countPending(filter: TaFilterData, context: LoggedInContext) {
  const weeks = openWeeks(context.store).map((week) => ({
    selectedWeekDayStr: dateText(week[0], context.session.person),
    taExceptionsPending: exceptionsIn(context, filteredPeople(filter, context), week).filter(
      ({ approved }) => !approved,
    ).length,
  }));
  return {
    message: '',
    taExceptionsByWeek: weeks.filter(({ taExceptionsPending }) => taExceptionsPending),
  };
}

/** Who has a pending exception this week, by its kind. */
function findAlerts(_focus: unknown, context: LoggedInContext): TaAlertData {
  const pending = exceptionsIn(context, supervisedPeople(context), weekOf(null, context)).filter(
    ({ approved }) => !approved,
  );
  // The set keeps the order in which the kinds first occur, which becomes the order of the alerts.
  const kinds = new Set(pending.map(({ exceptionStr }) => exceptionStr));
  const rootItems = [...kinds].map((kind) => ({
    displayName: kind,
    subItems: supervisedPeople(context)
      .filter(({ id }) =>
        pending.some((one) => one.exceptionStr === kind && one.associateId === id),
      )
      .map(({ id, name }) => ({ associateId: id, displayName: name })),
  }));
  return { message: '', rootItems };
}
