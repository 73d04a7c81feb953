/*
 * Lets a supervisor choose an employee and open a request form on that person's behalf. The setup
 * travels back and forth with the choices made so far, and withLists derives the dependent lists
 * from it after each choice of store, department or sub-department. An enter operation then checks
 * the chosen employee and hands over to the same newForm that builds the form for a given type.
 */
import type { ManagementOperations } from '@app/domain/management/operations';
import type { SupRequestSetup } from '@app/domain/requests/request-form';
import { choices } from '../../choices';
import { type LoggedInContext, type Operations, refuse } from '../../operations';
import { FORM_TYPES, formTypeOf, LABOR_TASKS, numbered, typeChoices } from '../requests/catalogue';
import { employeeOf, isSupervisor, NO_EMPLOYEE } from '../requests/employee';
import { allStores, newForm, refreshForm } from '../requests/forms';
import type { RequestType } from '../requests/requests';

/** The one department that is large enough to list its people by sub-department. */
const FRONT_END = 6;

/** The setup with the lists that follow from its store, department and sub-department. */
function withLists(setup: SupRequestSetup, { store }: LoggedInContext): SupRequestSetup {
  const { people, departments } = store.company;
  const inStore = people.filter((person) => person.store === Number(setup.selectedStoreId));
  // Departments without people in the chosen store are not offered. A selected department that is
  // not among them counts as no choice, which sets selectedDeptId to null and leaves the employee
  // list empty.
  const staffed = departments.filter(({ id }) => inStore.some((one) => one.department === id));
  const department = staffed.find(({ id }) => id === Number(setup.selectedDeptId));
  const subs = department?.id === FRONT_END ? department.sub : [];
  // People are spread over the sub-departments by id: with three of them, id 7 gives 7 % 3 + 1 =
  // 2. The groups start at 1, so until one is chosen nobody matches and the list stays empty.
  const employees = inStore
    .filter((person) => person.department === department?.id)
    .filter(({ id }) => !subs.length || (id % subs.length) + 1 === Number(setup.selectedSubDeptId));
  return {
    ...setup,
    message: '',
    deptList: choices(staffed),
    selectedDeptId: department?.id ?? null,
    showSubDept: subs.length > 0,
    subDeptList: numbered(...subs),
    associateSelectItems: choices(employees),
  };
}

const enter = (type?: RequestType) => (setup: SupRequestSetup, context: LoggedInContext) => {
  // The setup starts with 0 here, which counts as no employee and is refused.
  const employee = setup.selectedFocusIndivId && employeeOf(setup, context);
  if (!employee) return refuse(NO_EMPLOYEE);
  // An operation made with a type keeps to it; the one made without a type reads it from the
  // setup.
  const kind = type ?? formTypeOf(setup.requestTypeId);
  return kind ? newForm(kind, context, employee) : refuse('Please select a request type.');
};

/** A supervisor chooses an employee and fills in the same forms. */
export const requestsForEmployees: Partial<Operations<ManagementOperations>> = {
  initializeSupReqeust: (_credential, context) => {
    const { store, session } = context;
    if (!isSupervisor(context)) return refuse('You may not make requests for others.');
    const storeList = choices(store.storesOf(session.focus.org));
    // The first store is preselected, and with fewer than two there is nothing to choose, so the
    // field is disabled. No department is set yet, so no employees are listed.
    const setup = {
      newTypeItems: typeChoices(FORM_TYPES),
      storeList,
      allStoreList: allStores(context),
      selectedStoreId: storeList[0]?.value,
      storeDisabled: storeList.length < 2,
      selectedFocusIndivId: 0,
    };
    return withLists(setup, context);
  },
  // The old choice is cleared because it belonged to the previous store; the same goes for the
  // sub-department when the department changes.
  getDeptListByStore: (setup, context) => withLists({ ...setup, selectedDeptId: null }, context),
  getSubDeptOrPersonListByDept: (setup, context) =>
    withLists({ ...setup, selectedSubDeptId: null }, context),
  getPersonListBySubDept: withLists,
  // The answer does not depend on the organization: the same tasks are added to whatever target is
  // sent.
  getLaborTaskListByOrg: (target) => ({
    ...target,
    message: '',
    laborTaskList: LABOR_TASKS,
  }),

  enterTimeOffRequestForSup: enter('TimeOff'),
  enterAvailabilityRequestForSup: enter('Availability'),
  enterVacationRequestForSup: enter('PTO'),
  enterAdditionalWorkRequestForSup: enter('AdditionalWork'),
  enterPersonalDayRequestForSup: enter('PersonalDay'),
  enterBenefitRequestForSup: enter('Benefit'),
  enterGigRequestForSup: enter('Gig'),
  enterCreateRequestForSupWithRequestType: enter(),
  refreshAfterPersonalChanged: refreshForm,
};
