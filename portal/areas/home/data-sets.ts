/*
 * Gathers the dashboard's data from tasks, reports, monitoring and the classic home. One function
 * answers for a whole landing and adds only what its containers ask for; the other answers for the
 * clipboard, optionally narrowed to one solution. Both draw on the same task lists, and
 * permissions decide whether the team's tasks are included.
 */
import type { Sow1Request, Sow2Data, Sow2Request } from '@app/domain/home/dashboard';
import { sectionsOf } from '@app/domain/home/dashboard-requests';
import { isMonitorContainer } from '@app/domain/home/widgets';
import type { LoggedInContext } from '../../operations';
import { classicDataSet } from '../classic-home/data-set';
import { groupsOfSolution, isSolution } from '../classic-home/solutions';
import { reportLists } from '../reports';
import { permissionsOf } from '../session/permissions';
import { monitorSummary } from '../monitor';
import { byState, taskLists } from '../tasks';

/** The data of the containers that the request does not leave out. */
export function findDataSet({ landing }: Sow2Request, context: LoggedInContext): Sow2Data {
  const { store } = context;
  const containers = sectionsOf(landing).flat();
  // Gives undefined when the kind is absent or left out with -1, and spreading that below adds no
  // keys.
  const idOf = (kind: string) =>
    containers.find(({ xhtml, containerId }) => xhtml === kind && containerId !== -1)?.containerId;
  const monitored = containers.filter(
    ({ xhtml, containerId }) => isMonitorContainer(xhtml) && containerId !== -1,
  );
  // Everything except the on-demand tasks belongs to the regular clipboard and is sent or omitted
  // together with it.
  const { toDoTasksArray, ...scheduled } = taskLists(context, byState);
  const { reportTasksArray, reportStaticArray } = reportLists(context);
  return {
    message: '',
    currentClientTimeMillis: Date.now(),
    startDateCalendarId: store.day(0).getTime(),
    endDateCalendarId: store.day(28).getTime(),
    manageRequestStatuses: 'PA',
    viewByDate: '1',
    reportsRange: '4',
    ...(idOf('MyTaskRegular') && scheduled),
    ...(idOf('MyTaskToDo') && { toDoTasksArray }),
    ...(idOf('MyReportTask') && { reportTasksArray }),
    ...(idOf('MyReportStatic') && { reportStaticArray }),
    ...(monitored.length && {
      mobileMonitorTaskEntryMap: Object.fromEntries(
        monitored.map(({ containerId }) => [containerId, monitorSummary(context, containerId)]),
      ),
    }),
    ...classicDataSet(containers, context),
  };
}

/** The tasks of the clipboard, the user's own, and the team's for those who may see them. */
export function findWorkflowList(
  { credential: { paramLong3 } }: Sow1Request,
  context: LoggedInContext,
): Sow2Data {
  // The team's list is taken out here so that spreading the rest cannot reveal it to somebody
  // without the permission.
  const { toDoTasksArray, regularTaskArrayTeam, ...own } = taskLists(context);
  const seesTeam = permissionsOf(context.session.person).includes(
    'MOBILE_SHOW_TEAM_VIEW_CLIPBOARD',
  );
  // For container 7 this gives an object with the single key "7"; for an id that is no solution it
  // gives undefined.
  const ofSolution = (groups: Sow2Data['regularTaskArray']) =>
    isSolution(paramLong3)
      ? { [String(paramLong3)]: groupsOfSolution(groups, paramLong3) }
      : undefined;
  return {
    message: '',
    currentClientTimeMillis: Date.now(),
    ...own,
    regularTasksSolutionArray: ofSolution(own.regularTaskArray),
    ...(seesTeam && {
      regularTaskArrayTeam,
      regularTasksSolutionArrayTeam: ofSolution(regularTaskArrayTeam),
    }),
  };
}
