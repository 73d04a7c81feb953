/*
 * Decides which containers a person finds on the dashboard and how they are spread over one to
 * three columns. The position sets the number of columns, while permissions and the classic
 * setting filter the table of containers. The resulting ids come back in later data requests,
 * where they select the data and, for solutions, the kinds of task.
 */
import type { DashboardSectionContainer, Landing } from '@app/domain/home/dashboard';
import type { Person } from '../../store';
import { permissionsOf } from '../session/permissions';

/**
 * Permission, classic mark and Spanish name are used only while the landing is built and are not
 * sent to the app.
 */
interface Container extends DashboardSectionContainer {
  /**
   * The data sets compare this text to decide what to load, so a changed spelling here leaves the
   * container without data. Several containers may share it, as 7 and 8 do; their ids then tell
   * them apart.
   */
  xhtml: string;
  /** The permission that shows the container. */
  permission: string;
  /** Only the classic layouts have solutions; elsewhere their tasks would be listed twice. */
  isClassic?: true;
  /**
   * Where this is missing, a Spanish reader sees the ordinary name.
   */
  spanish?: string;
}

/** The dashboard's containers by their id. A user sees them in one column, in two, or in these three. */
const COLUMNS: Record<number, Container>[] = [
  {
    1: {
      xhtml: 'MyTaskRegular',
      permission: 'EEM_PERFORM_TASK',
      name: 'Clipboard',
      spanish: 'Tablero',
    },
    2: {
      xhtml: 'MyTaskToDo',
      permission: 'EEM_PERFORM_TASK',
      name: 'On Demand',
      spanish: 'A demanda',
    },
    3: { xhtml: 'MyReportTask', permission: 'EEM_PERFORM_REPORT_TASK', name: 'Reports due' },
    4: { xhtml: 'MyReportStatic', permission: 'EEM_PERFORM_REPORT_TASK', name: 'Other reports' },
    5: {
      xhtml: 'ManageMonitorExecution',
      permission: 'MOBILE_CLIPBOARD_MANAGER_VIEW',
      name: 'Monitor tasks',
    },
    6: { xhtml: 'TemperatureSensors', permission: 'SENSOR_MANAGEMENT', name: 'Sensors' },
    7: {
      xhtml: 'MyTaskRegularSolution',
      permission: 'EEM_PERFORM_TASK',
      solutionName: 'Cold chain',
      isSolution: true,
      isClassic: true,
    },
    8: {
      xhtml: 'MyTaskRegularSolution',
      permission: 'EEM_PERFORM_TASK',
      solutionName: 'Restrooms',
      isSolution: true,
      isClassic: true,
    },
    9: {
      xhtml: 'ManageMonitorExecutionSolution',
      permission: 'MOBILE_CLIPBOARD_MANAGER_VIEW',
      solutionName: 'Monitor the cold chain',
      isSolution: true,
      isClassic: true,
    },
    10: {
      xhtml: 'ApproveStartSop',
      permission: 'MOBILE_CLIPBOARD_MANAGER_VIEW',
      name: 'Approved starts',
    },
    20: {
      xhtml: 'ApproveStartSopSolution',
      permission: 'MOBILE_CLIPBOARD_MANAGER_VIEW',
      solutionName: 'Approved starts, cold chain',
      isSolution: true,
      isClassic: true,
    },
  },
  {
    11: { xhtml: 'MySchedule', permission: 'MODULE_LS', name: 'My schedule' },
    12: {
      xhtml: 'AvailableSchedules',
      permission: 'DDS_REQUESTS_BID_AVAIL_SHIFT',
      name: 'Available shifts',
      spanish: 'Turnos disponibles',
    },
    13: { xhtml: 'MyRequests', permission: 'DDS_REQUESTS_VIEW_REQ_LIST', name: 'My requests' },
    14: {
      xhtml: 'HoursAndPay',
      permission: 'DDS_SCH_REPORT_MYINFORMATION_BENEFIT_HOURSPAY',
      name: 'Hours & pay',
      spanish: 'Horas y pago',
    },
    15: { xhtml: 'ManageRequests', permission: 'DDS_REQUESTS_APP_REQ', name: 'Manage requests' },
    16: {
      xhtml: 'TAException',
      permission: 'TA_MANAGE_TIMESHEETS_WEEKLY_VIEW',
      name: 'Exceptions',
    },
    17: {
      xhtml: 'TimeAttendance',
      permission: 'TA_MANAGE_TIMESHEETS_WEEKLY_VIEW',
      name: 'Time & attendance',
    },
    18: { xhtml: 'Scheduling', permission: 'DDS_OP_MGMT_WALL_SCHEDULE', name: 'Scheduling' },
  },
  {
    31: { xhtml: 'Communicationm', permission: 'MODULE_MESSAGE', name: 'Communication' },
    32: { xhtml: 'News', permission: 'MODULE_MESSAGE', name: 'News' },
    34: { xhtml: 'ApproveMessages', permission: 'EEM_MSG_RTRACT', name: 'Messages to approve' },
    35: { xhtml: 'MonitorMessages', permission: 'EEM_MSG_RTRACT', name: 'Messages sent' },
    33: { xhtml: 'KPI', permission: 'MOBILE_REPORT_CARD', name: 'Key figures' },
    37: { xhtml: 'UPC', permission: 'MOBILE_REPORT_CARD', name: 'Items' },
    38: { xhtml: 'Category', permission: 'MOBILE_REPORT_CARD', name: 'Categories' },
    39: { xhtml: 'reportTemplates', permission: 'MOBILE_REPORT_CARD', name: 'Report templates' },
    36: { xhtml: 'ExternalLink', permission: 'MOBILE_REPORT_CARD', name: 'Links' },
  },
];

/** By position: associate, department lead, store manager, district manager. */
const COLUMNS_OF_POSITION = [1, 1, 2, 3, 3];

export function landingOf(person: Person): Landing {
  const isSpanish = person.language.startsWith('Spanish');
  // A position outside the table falls back to a single column.
  const sectionCount = COLUMNS_OF_POSITION[person.position] ?? 1;
  const permissions = permissionsOf(person);
  // The callback creates a separate array for each column; one shared array would show every
  // container in all of them.
  const sections: DashboardSectionContainer[][] = Array.from({ length: sectionCount }, () => []);
  COLUMNS.forEach((column, index) => {
    // Object.entries returns whole-number keys in ascending order, however they are written above.
    // Container 33 therefore comes before 34, and 36 before 37. To move a container within its
    // column, change its id, and for a solution also its entry in the table of solutions.
    const shown = Object.entries(column).filter(
      ([, { permission, isClassic }]) =>
        permissions.includes(permission) && (!isClassic || person.isClassic),
    );
    // The remainder folds the three groups into fewer columns. With two columns, groups 0 and 2
    // share the first and group 1 takes the second; with one, all three follow each other; with
    // three, each has its own.
    sections[index % sectionCount].push(
      ...shown.map(([id, { xhtml, name, spanish, solutionName, isSolution = false }]) => ({
        xhtml,
        containerId: Number(id),
        isSolution,
        solutionName,
        name: (isSpanish && spanish) || name,
      })),
    );
  });
  return { sectionCount, sectionContainerList: sections };
}
