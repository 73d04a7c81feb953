import type { Landing, Sow1Request, Sow2Data, Sow2Request } from '@app/domain/home/dashboard';
import { sectionsOf } from '@app/domain/home/dashboard-requests';
import type { LoggedInContext } from '../../operations';
import type { Person } from '../../store';
import { reportLists } from '../reports';
import { permissionsOf } from '../session/permissions';
import { monitorSummary } from '../monitor';
import { byState, taskLists } from '../tasks';

/** The containers of the dashboard, and the permission that shows each. */
const CONTAINERS = [
  ['MyTaskRegular', 'EEM_PERFORM_TASK'],
  ['MyTaskToDo', 'EEM_PERFORM_TASK'],
  ['MyReportTask', 'EEM_PERFORM_REPORT_TASK'],
  ['MyReportStatic', 'EEM_PERFORM_REPORT_TASK'],
  ['ManageMonitorExecution', 'MOBILE_CLIPBOARD_MANAGER_VIEW'],
  ['TemperatureSensors', 'SENSOR_MANAGEMENT'],
] as const;

export function landingOf(person: Person): Landing {
  const permissions = permissionsOf(person);
  const containers = CONTAINERS.flatMap(([xhtml, permission], index) =>
    permissions.includes(permission) ? [{ xhtml, containerId: index + 1, isSolution: false }] : [],
  );
  return { sectionCount: 1, sectionContainerList: [containers] };
}

/** The data of the containers that the request does not leave out. */
export function findDataSet({ landing }: Sow2Request, context: LoggedInContext): Sow2Data {
  const { store } = context;
  const containers = sectionsOf(landing).flat();
  const idOf = (kind: string) =>
    containers.find(({ xhtml, containerId }) => xhtml === kind && containerId !== -1)?.containerId;
  const monitored = idOf('ManageMonitorExecution');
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
    ...(monitored && {
      mobileMonitorTaskEntryMap: { [monitored]: monitorSummary(context) },
    }),
  };
}

/** The tasks of the clipboard, the user's own, and the team's for those who may see them. */
export function findWorkflowList(_request: Sow1Request, context: LoggedInContext): Sow2Data {
  const { toDoTasksArray, regularTaskArrayTeam, ...own } = taskLists(context);
  const seesTeam = permissionsOf(context.session.person).includes(
    'MOBILE_SHOW_TEAM_VIEW_CLIPBOARD',
  );
  return {
    message: '',
    currentClientTimeMillis: Date.now(),
    ...own,
    ...(seesTeam && { regularTaskArrayTeam }),
  };
}
