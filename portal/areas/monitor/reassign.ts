import type { MonitorReassignData } from '@app/domain/monitor/monitored-task';
import type { MonitorTaskOperations } from '@app/domain/monitor/operations';
import { choices } from '../../choices';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';
import {
  DEPARTMENT_LEAD,
  DEPARTMENT_LEVEL,
  type Person,
  STORE_LEVEL,
  STORE_MANAGER,
} from '../../store';
import { findTask, tasksInReach } from '../tasks/records';

const GONE = 'This task is not in your stores.';
const ASSOCIATE = 1;

/** The app sends the form back whole, so it can carry fields that only this portal knows. */
interface ReassignForm extends MonitorReassignData {
  nodeId?: number;
}

export const reassigning = {
  clickReassignSow2MonitorTaskForOneTaskV2: ({ paramLong1 }, context): ReassignForm => {
    const task = findTask(context, paramLong1);
    if (!task) return refuse(GONE);
    const { people, positions } = context.store.company;
    const owner = people.find(({ id }) => id === task.owner);
    const role = owner?.position ?? ASSOCIATE;
    const holders = people.filter(
      ({ store, position }) => store === task.store && position === role,
    );
    return {
      message: '',
      nodeId: task.nodeId,
      currentRoles: positions.find(({ id }) => id === role)?.name ?? '',
      designatedEmpName: owner?.name ?? '',
      designatedEmpList: choices(holders),
      isSelectPersonWithCurrentRole: holders.length > 0,
      orgLevelItemListForReassign: [
        { value: STORE_LEVEL, label: 'Store' },
        { value: DEPARTMENT_LEVEL, label: 'Department' },
      ],
    };
  },
  changeOrgLevelForReassignSow2MonitorTaskForOneTask: nextChoices,
  changeOrgTypeForReassignSow2MonitorTaskForOneTask: nextChoices,
  changePositionForReassignSow2MonitorTaskForOneTaskV2: nextChoices,
  saveReassignSow2MonitorTaskForOneTaskV2: (form: ReassignForm, context) => {
    const tasks = tasksInReach(context).filter(({ nodeId }) => nodeId === form.nodeId);
    const open = tasks.filter(({ state }) => state === 'open');
    if (!open.length) return refuse(tasks.length ? 'This task is no longer open.' : GONE);
    const person = assignee(form, context);
    if (!person?.store) return refuse('Nobody there has this position.');
    for (const task of open) Object.assign(task, { owner: person.id, store: person.store });
    return DONE;
  },
} satisfies Partial<Operations<MonitorTaskOperations>>;

/** All lists of the form at once, each narrowed by what was chosen before it. */
function nextChoices(form: MonitorReassignData, context: LoggedInContext): MonitorReassignData {
  const { store, session } = context;
  const stores = choices(store.storesOf(session.focus.org));
  const isDepartment = Number(form.selectedOrgLevelIdForReassign) === DEPARTMENT_LEVEL;
  const highest = isDepartment ? DEPARTMENT_LEAD : STORE_MANAGER;
  return {
    message: '',
    orgItemListForReassign: stores,
    orgItemListForReassignForShow: stores,
    orgTypeItemListForReassign: isDepartment ? choices(store.company.departments) : [],
    positionItemListForReassign: choices(store.company.positions.filter(({ id }) => id <= highest)),
    designatedEmpListForRole: choices(candidates(form, context)),
  };
}

/** A role without a named person goes to the first who holds it. */
function assignee(form: MonitorReassignData, context: LoggedInContext): Person | undefined {
  if (form.isSelectPersonWithCurrentRole)
    return context.store.company.people.find(
      ({ id }) => id === Number(form.selectedDesignatedEmpId),
    );
  const holders = candidates(form, context);
  return holders.find(({ id }) => id === Number(form.selectedDesignatedEmpIdForRole)) ?? holders[0];
}

function candidates(form: MonitorReassignData, { store }: LoggedInContext): Person[] {
  const departments = form.selectedOrgTypeIdsForReassign?.map(Number) ?? [];
  return store.company.people.filter(
    (person) =>
      person.store === Number(form.selectedOrgIdForReassign) &&
      person.position === Number(form.selectedPositionIdForReassign) &&
      (!departments.length || departments.includes(Number(person.department))),
  );
}
