import type { Landing, Sow1Request, Sow2Data } from '@app/domain/home/dashboard';
import { containerIdsOf, leaveOut, sectionsOf } from '@app/domain/home/dashboard-requests';
import type { Credential } from '@app/domain/session/credential';
import { NO_CONTAINER } from '@app/domain/tasks/task-lists';
import { holdsTasks, LIST_FIELDS, type ListName } from './task-groups';

const SCHEDULED = 'MyTaskRegular';
const SOLUTION = 'MyTaskRegularSolution';
/** The container id that portals expect if none is known. */
const DEFAULT_CONTAINER = 1;

const CARRIED_FIELDS = [
  'currentClientTimeMillis',
  'taskStatusMap',
  'questionListTypes',
  'employeeList',
  'orgTypeList',
] as const satisfies (keyof Sow2Data)[];

/** The id of the first container of this kind whose data the request asks for. */
export function landingContainerId(
  landing: Landing | null | undefined,
  xhtml = SCHEDULED,
): number | undefined {
  return containerIdsOf(sectionsOf(landing), xhtml).at(0);
}

/** The container's id where it holds the clipboard of one solution. */
export function solutionIn(
  landing: Landing | null | undefined,
  containerId: number | undefined,
): number | undefined {
  return containerIdsOf(sectionsOf(landing), SOLUTION).find((id) => id === containerId);
}

/**
 * Asks for the scheduled tasks of the given solution, else of the landing's last clipboard container, else of the given
 * one.
 */
export function buildTaskWorkflowRequest(
  landing: Landing | null | undefined,
  credential: Credential,
  containerId = NO_CONTAINER,
): Sow1Request {
  const otherwise = containerId < 0 ? DEFAULT_CONTAINER : containerId;
  const paramLong3 =
    solutionIn(landing, containerId) ??
    containerIdsOf(sectionsOf(landing), SCHEDULED).at(-1) ??
    otherwise;
  return { landing, credential: { ...credential, paramLong3 } };
}

/** The landing, asking only for the containers of the clipboard and of the given solution. */
export function scheduledOnly(landing: Landing | null | undefined, solutionId?: number): Landing {
  const sectionContainerList = leaveOut(
    sectionsOf(landing),
    ({ xhtml, containerId }) =>
      xhtml !== SCHEDULED && !(xhtml === SOLUTION && Number(containerId) === solutionId),
  );
  return { ...landing, sectionContainerList };
}

/**
 * Merges a reply into the record. The requested list replaces the old one even if it is empty. A reply has the other
 * lists too, often empty, so those are taken only if they hold a task.
 */
export function mergeTaskLists<Data extends Sow2Data>(
  data: Data,
  reply: Sow2Data,
  asked: ListName,
): Data {
  const merged: Sow2Data = {};
  for (const [list, [all, byContainer]] of Object.entries(LIST_FIELDS)) {
    const isTaken =
      list === asked
        ? all in reply || byContainer in reply
        : [reply[all], ...Object.values(reply[byContainer] ?? {})].some(holdsTasks);
    if (!isTaken) continue;
    merged[all] = reply[all] ?? {};
    merged[byContainer] = reply[byContainer];
  }
  const carried = CARRIED_FIELDS.map((field) => [field, reply[field] ?? data[field]]);
  return { ...data, ...merged, ...Object.fromEntries(carried) };
}
