import type { AuditItem, TaskData } from '@app/domain/tasks/task-data';
import { HOUR_MS } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Store } from '../../store';
import { RULE_KINDS } from '../perform/kinds';
import { KINDS, type TaskKind } from './kinds';
import { questionTree } from './questions';
import { performed } from './results';

const PRICE_CHANGES = 480;
const AUDITED = ['Dairy & Frozen', 'Produce', 'Bakery'];

/** Kind, store, who did it, hours until it was due, and answers that were not compliant. */
const FINISHED = [
  [KINDS.cooler, 121, 'noor.haddad', -5, 1],
  [KINDS.walk, 121, 'noor.haddad', -3, 0],
  [KINDS.drawer, 121, 'noor.haddad', -4, 0],
  [KINDS.cooler, 134, 'henry.doyle', -5, 0],
  [KINDS.walk, 134, 'henry.doyle', -2, 2],
  [KINDS.cooler, 118, 'sam.okafor', -29, 1],
  [KINDS.walk, 118, 'priya.nair', -27, 0],
  [KINDS.cooler, 121, 'noor.haddad', -29, 0],
] as const;

/** One performance of a task in a store. */
export interface StoreTask {
  nodeId: number;
  nodeDetailId: number;
  kind: TaskKind;
  name: string;
  store: number;
  /** Null for a task that anybody can take. */
  owner: number | null;
  start: Date;
  due: Date;
  expires?: Date;
  state: 'open' | 'completed' | 'abandoned';
  completedBy?: number;
  lastSave?: { by: number; at: Date };
  /** Has no fixed time: anybody can do it when there is time. */
  onDemand?: boolean;
  /** The performances that are audited together. */
  auditItems?: AuditItem[];
  /** Tasks that an answer of this one has started. */
  triggered: StoreTask[];
  /** The questions with their answers, and whatever else the app has saved. */
  task: TaskData;
}

/** A save that the portal has accepted. */
export interface TaskSave {
  nodeDetailId: number;
  done: boolean;
  by: number;
  task: TaskData;
}

/** All accepted saves, oldest first. Only tests read them. */
export const taskSaves = (): TaskSave[] => [];

export type NewTask = Pick<StoreTask, 'kind' | 'store' | 'owner'> & Partial<StoreTask>;

/** The tasks of all stores. Their times are relative to the first use of these records. */
export function storeTasks({ company }: Store): StoreTask[] {
  const list: StoreTask[] = [];
  const idOf = (login: string) => company.people.find((person) => person.login === login)?.id ?? 0;
  const [maya, luis, tom] = ['maya.ortiz', 'luis.herrera', 'tom.wagner'].map(idOf);
  const add = (
    kind: TaskKind,
    owner: number | null,
    dueIn: number,
    more: Partial<StoreTask> = {},
  ) =>
    addTask(list, {
      kind,
      store: 118,
      owner,
      start: hoursAhead(dueIn - 3),
      due: hoursAhead(dueIn),
      ...more,
    });

  add(KINDS.cooler, maya, -0.5);
  add(KINDS.recall, maya, 0.6, { expires: hoursAhead(1) });
  add(KINDS.bakery, maya, 2);
  add(KINDS.shelves, maya, 4);
  add(KINDS.drawer, maya, 5);
  add(KINDS.alcohol, maya, 24);
  add(KINDS.cooler, maya, 26, { start: hoursAhead(23) });
  add(KINDS.recall, maya, -24, { expires: hoursAhead(-20) });
  add(KINDS.restroom, maya, -2, { state: 'completed', completedBy: maya });
  add(KINDS.cooler, luis, 1);
  add(KINDS.drawer, tom, 3);
  for (const dueIn of [1, 3, 5]) add(KINDS.restroom, null, dueIn);
  addAudit(list, maya);
  for (let aisle = 1; aisle <= PRICE_CHANGES; aisle++) {
    const name = `Price change, label ${1000 + aisle}`;
    add(KINDS.price, null, 6 + aisle / 4, { name, onDemand: true, start: hoursAhead(-1) });
  }
  for (const store of [121, 134]) {
    const owner = company.people.find((person) => person.store === store)?.id ?? null;
    add(KINDS.cooler, owner, -1, { store });
    add(KINDS.recall, owner, 1, { store, state: store === 121 ? 'completed' : 'open' });
  }
  const { sample, ...others } = RULE_KINDS;
  for (const [index, kind] of Object.values(others).entries())
    add(kind, maya, 8 + index, { start: hoursAhead(-1) });
  // Due so soon that a user can watch it warn and expire.
  add(sample, maya, 0.15, { expires: hoursAhead(0.2) });
  for (const task of list) if (task.state === 'completed') task.task = performed(task.task, 0);
  // Tasks that colleagues have finished, for the monitor.
  for (const [kind, store, login, dueIn, faults] of FINISHED) {
    const owner = idOf(login);
    const task = add(kind, owner, dueIn, { store, state: 'completed', completedBy: owner });
    task.task = performed(task.task, faults);
  }
  for (const kind of [KINDS.damage, KINDS.restroom])
    add(kind, null, 24 * 7, {
      name: `${kind.name}, as needed`,
      onDemand: true,
      start: hoursAhead(-1),
    });
  return list;
}

export function addTask(list: StoreTask[], draft: NewTask): StoreTask {
  const { kind } = draft;
  const number = list.length + 1;
  const task: StoreTask = {
    nodeId: 40_000 + number,
    nodeDetailId: 70_000 + number,
    name: kind.name,
    start: new Date(),
    due: hoursAhead(4),
    state: 'open',
    triggered: [],
    task: {
      ...kind.more,
      rootQuestionLog: questionTree(kind.id * 1000, kind.questions()),
      taskGrids: kind.grid && questionTree(kind.id * 1000 + 900, kind.grid()).subQuestionLogList,
      actionEvents: [],
    },
    ...draft,
  };
  list.push(task);
  return task;
}

/** The tasks of the stores that the visitor's role covers. */
export function tasksInReach({ store, session }: LoggedInContext): StoreTask[] {
  const stores = store.storesOf(session.focus.org).map(({ id }) => id);
  return store.records(storeTasks).filter((task) => stores.includes(task.store));
}

export const GONE = 'This task is not in your store.';

/** Finds one performance of a task, or its first one where only the task is named. */
export function findTask(
  context: LoggedInContext,
  nodeId: unknown,
  nodeDetailId?: unknown,
): StoreTask | undefined {
  return tasksInReach(context).find((task) =>
    nodeDetailId ? task.nodeDetailId === Number(nodeDetailId) : task.nodeId === Number(nodeId),
  );
}

/** A store walk is one task with a performance for each department. */
function addAudit(list: StoreTask[], owner: number): void {
  const draft = { kind: KINDS.walk, store: 118, owner, due: hoursAhead(7) };
  const parts = AUDITED.map(() => addTask(list, draft));
  const auditItems = parts.map(({ nodeDetailId: id }, index) => ({
    id,
    name: AUDITED[index],
    description: index === 0 ? '1' : '0',
  }));
  for (const part of parts) Object.assign(part, { nodeId: parts[0].nodeId, auditItems });
}

function hoursAhead(hours: number): Date {
  return new Date(Date.now() + hours * HOUR_MS);
}
