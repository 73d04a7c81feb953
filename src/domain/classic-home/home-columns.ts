import type { DashboardSectionContainer, Landing } from '@app/domain/home/dashboard';
import { sectionsOf } from '@app/domain/home/dashboard-requests';
import type { ModuleName } from '@app/domain/session/modules';

/** A section of the landing as a column of the page. */
export interface HomeColumn {
  /** The column's share of the page in twelfths, on screens that are wide enough for columns. */
  width: 4 | 6 | 12;
  styleClass: string;
  containers: DashboardSectionContainer[];
}

/** The containers of each module. Containers that belong to no module are always shown. */
const CONTAINERS: Partial<Record<ModuleName, readonly string[]>> = {
  scheduling: ['AvailableSchedules', 'MyRequests', 'ManageRequests', 'MySchedule', 'Scheduling'],
  communication: ['Communicationm', 'ApproveMessages', 'MonitorMessages', 'News'],
  task: [
    'MyTaskRegular',
    'MyTaskRegularSolution',
    'ManageMonitorExecution',
    'ManageMonitorExecutionSolution',
    'MyTaskToDo',
    'ApproveStartSop',
    'ApproveStartSopSolution',
    'TemperatureSensors',
  ],
  report: ['reportTemplates', 'MyReportTask', 'MyReportStatic'],
  ta: ['TAException', 'TimeAttendance'],
};

/** The landing without the containers of modules that are off. */
export function enabledLanding(landing: Landing, isOn: (module: ModuleName) => boolean): Landing {
  const modules = Object.entries(CONTAINERS) as [ModuleName, readonly string[]][];
  const off = modules.flatMap(([module, containers]) => (isOn(module) ? [] : containers));
  return {
    ...landing,
    sectionContainerList: sectionsOf(landing).map((section) =>
      section.filter(({ xhtml = '' }) => !off.includes(xhtml)),
    ),
  };
}

/** A section keeps its column even where it is empty. */
export function homeColumns(landing: Landing | null | undefined): HomeColumn[] {
  const { sectionCount } = landing ?? {};
  const usual = { show50: sectionCount === 2, show33: sectionCount === 3 };
  return sectionsOf(landing).map((containers) => {
    const [first] = containers;
    const styleClass = first?.gridStyle;
    const { show33, show50 } = styleClass === undefined ? usual : first;
    return {
      width: show33 ? 4 : show50 ? 6 : 12,
      styleClass: styleClass || 'grid',
      containers,
    };
  });
}
