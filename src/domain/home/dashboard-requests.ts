import type { Credential } from '@app/domain/session/credential';
import type {
  DashboardData,
  DashboardSectionContainer,
  Landing,
  Sow2Data,
  Sow2Request,
} from './dashboard';
import { isMonitorContainer, isMonitorWidget, SOLLANT_WIDGET_CODES } from './widgets';
import type { SollantWidgetConfig } from './widgets';

/**
 * Builds the requests for the dashboard's second data set. The portal sends the data of every container whose id is not
 * -1.
 */

const LEFT_OUT = -1;
const REPORT_CONTAINERS = ['MyReportTask', 'MyReportStatic'];
const TO_DO_CONTAINERS = ['MyTaskToDo', 'MyTaskToDoSolution'];

export function sectionsOf(landing: Landing | null | undefined): Sections {
  return (landing?.sectionContainerList ?? []).map((section) => section ?? []);
}

/** The ids of all containers of this kind whose data the request asks for. */
export function containerIdsOf(sections: Sections, xhtml: string): number[] {
  const containers = sections.flat().filter((entry) => entry.xhtml === xhtml && isUsable(entry));
  return containers.map(({ containerId }) => Number(containerId));
}

/** The cards of all layouts. */
export function allWidgets(data: DashboardData): SollantWidgetConfig[] {
  const { sollant30Widgets, sollant30WidgetsAway, sollant30WidgetsAtWork } = data;
  return [sollant30Widgets, sollant30WidgetsAway, sollant30WidgetsAtWork].flatMap(
    (list) => list ?? [],
  );
}

function hasWidget(data: DashboardData, code: string): boolean {
  return allWidgets(data).some(({ widgetCode }) => widgetCode === code);
}

export function hasReportsWidget(data: DashboardData): boolean {
  return hasWidget(data, SOLLANT_WIDGET_CODES.REPORTS);
}

/** Whether there are reports for today, or reports without a day. */
export function hasReportSlices({ reportTasksArray, reportStaticArray }: Sow2Data): boolean {
  return [reportTasksArray, reportStaticArray].some((groups) => !!groups?.[1]?.some(Boolean));
}

/** Asks for all data of the landing, and for the reports if any layout has a card for them. */
export function buildSow2Request(data: DashboardData, credential: Credential): Sow2Request {
  const sections = sectionsOf(data.landing);
  const wanted = hasReportsWidget(data) ? withReportContainers(sections, sections) : sections;
  return request(data.landing, wanted, credential);
}

/** Asks only for the reports. The landing need not be that of the home page. */
export function buildReportsSow2Request(
  landing: Landing | null | undefined,
  credential: Credential,
): Sow2Request {
  const sections = sectionsOf(landing);
  const reports = leaveOut(sections, ({ xhtml }) => !REPORT_CONTAINERS.includes(xhtml ?? ''));
  return request(landing, withReportContainers(reports, sections), credential);
}

/** Asks only for the on-demand tasks. */
export function buildToDoSow2Request(data: DashboardData, credential: Credential): Sow2Request {
  const isOther = ({ xhtml }: DashboardSectionContainer) => !TO_DO_CONTAINERS.includes(xhtml ?? '');
  return request(data.landing, leaveOut(sectionsOf(data.landing), isOther), credential);
}

/** Asks only for the monitored tasks. If the landing lacks their container, the card names it. */
export function buildMonitorSummaryRequest(
  data: DashboardData,
  credential: Credential,
): Sow2Request {
  const sections = sectionsOf(data.landing);
  const isMonitored = ({ xhtml }: DashboardSectionContainer) => isMonitorContainer(xhtml);
  const monitored = leaveOut(sections, (container) => !isMonitored(container));
  if (sections.flat().some(isMonitored)) return request(data.landing, monitored, credential);
  const widget = allWidgets(data).find(isMonitorWidget);
  const container = {
    xhtml: widget?.containerXhtml || 'ManageMonitorExecution',
    containerId: widget?.containerId,
    isSolution: false,
  };
  const added = withFirst(monitored, (first) => [...first, container]);
  return request(data.landing, added, credential);
}

type Sections = DashboardSectionContainer[][];

function request(
  landing: Landing | null | undefined,
  sectionContainerList: Sections,
  credential: Credential,
): Sow2Request {
  return {
    landing: { ...landing, sectionContainerList },
    credential,
    singleRequestForMonitor: true,
  };
}

export function leaveOut(
  sections: Sections,
  isOut: (container: DashboardSectionContainer) => boolean,
): Sections {
  return sections.map((section) =>
    section.map((container) =>
      isOut(container) ? { ...container, containerId: LEFT_OUT } : container,
    ),
  );
}

/** The first section as changed; there is always one. */
function withFirst(
  [first = [], ...others]: Sections,
  change: (first: DashboardSectionContainer[]) => DashboardSectionContainer[],
): Sections {
  return [change(first), ...others];
}

/** Adds the report containers to the first section, with the ids that `source` has for them. */
function withReportContainers(sections: Sections, source: Sections): Sections {
  return withFirst(sections, (first) =>
    REPORT_CONTAINERS.reduce((section, xhtml) => {
      const containerId = containerIdsOf(source, xhtml).at(0);
      if (containerId === undefined) return section;
      if (!section.some((container) => container.xhtml === xhtml)) {
        return [...section, { xhtml, containerId, isSolution: false }];
      }
      return section.map((container) =>
        container.xhtml === xhtml && !isUsable(container)
          ? { ...container, containerId }
          : container,
      );
    }, first),
  );
}

function isUsable({ containerId }: DashboardSectionContainer): boolean {
  return containerId !== null && containerId !== undefined && Number(containerId) >= 0;
}
