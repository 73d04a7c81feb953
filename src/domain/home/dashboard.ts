import type { SchedulingChartData } from '@app/domain/analytics/grades';
import type { KeyFigures } from '@app/domain/analytics/key-figures';
import type { SalesRankings } from '@app/domain/analytics/sales-ranking';
import type { MonitorTaskEntry } from '@app/domain/monitor/monitor-entry';
import type { StartApprovalCounts } from '@app/domain/monitor/start-approvals';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { HomeContext, SollantWidgetConfig } from './widgets';
import type { TaChartData } from '@app/domain/time/timesheet-alerts';

/** A container of the dashboard. In a request, the id -1 leaves its data out. */
export interface DashboardSectionContainer {
  /** The kind of the container, such as "MyTaskRegular". */
  xhtml?: string;
  containerId?: number | string | null;
  isSolution?: boolean;
  name?: string;
  solutionName?: string;
  /**
   * A style class for the whole section, which sets the section's widths. Only the first container of a section has it.
   */
  gridStyle?: string;
  show50?: boolean;
  show33?: boolean;
}

export interface Landing {
  sectionCount?: number;
  /** A section without containers may be null. */
  sectionContainerList?: (DashboardSectionContainer[] | null)[];
}

/** Lists by the number of their group. */
export type Groups<Item = unknown> = Record<string, Item[] | null>;

/** A message of the board as the dashboard lists it. */
export interface MessageRow {
  name?: string | null;
  /** The author. */
  desc?: string | null;
  /** The date, followed below by the status. */
  desc2?: string | null;
  desc7?: string | null;
}

/** The second data set of the dashboard: tasks, reports and monitored tasks by container. */
export interface Sow2Data extends PortalReply {
  regularTaskArray?: Groups | null;
  regularTasksSolutionArray?: Record<string, Groups> | null;
  regularTaskArrayTeam?: Groups | null;
  regularTasksSolutionArrayTeam?: Record<string, Groups> | null;
  toDoTasksArray?: Groups | null;
  toDoTasksSolutionArray?: Record<string, Groups> | null;
  myTaskRegularChartData?: unknown;
  myTaskToDoChartData?: unknown;
  myTaskToDoSolutionChartData?: unknown;
  /** The portal's clock, by which task times are told. */
  currentClientTimeMillis?: number | null;
  taskStatusMap?: Record<string, string> | null;
  questionListTypes?: Choice[] | null;
  /** The people and departments by which the clipboard filters. */
  employeeList?: Choice[] | null;
  orgTypeList?: Choice[] | null;

  reportTasksArray?: Groups | null;
  reportStaticArray?: Groups | null;
  reportTemplates?: unknown;
  myReportTaskChartData?: unknown;

  approveStartSopChartData?: StartApprovalCounts | null;
  approveStartSopSolutionChartData?: Record<string, StartApprovalCounts> | null;

  mobileMonitorTaskEntryMap?: Record<string, MonitorTaskEntry> | null;
  showTaskChartInProgress?: boolean | null;
  statusPending?: string | null;
  statusExpired?: string | null;
  statusCompleted?: string | null;
  statusInprogress?: string | null;

  /** Messages that wait for an approval, and those that are sent. */
  approveMessageList?: MessageRow[] | null;
  monitorMessageList?: MessageRow[] | null;

  startDateCalendarId?: number | null;
  endDateCalendarId?: number | null;
  manageRequestStatuses?: string | null;
  viewByDate?: string | null;
  reportsRange?: string | null;
}

/** The first data set: key figures and sales, which the analytics screens know. */
export interface Sow1Data extends PortalReply, KeyFigures, SalesRankings {
  taChartData?: TaChartData | null;
  schedulingChartData?: SchedulingChartData | null;
  [field: string]: unknown;
}

/** The home's layout; the replies of the two data sets are merged into it. */
export interface DashboardData extends Sow2Data {
  /** The cards of each place. `sollant30Widgets` belongs to no place and is never shown. */
  sollant30Widgets?: SollantWidgetConfig[] | null;
  sollant30WidgetsAway?: SollantWidgetConfig[] | null;
  sollant30WidgetsAtWork?: SollantWidgetConfig[] | null;
  /** The place where the portal assumes the user to be. */
  sollant30LayoutMode?: HomeContext | '' | null;
  landing?: Landing | null;
  credential?: Credential;
}

export interface Sow1Request {
  landing?: Landing | null;
  /** The part of the store for which key figures are requested. */
  subOrg?: Choice['value'] | null;
  credential: Credential;
}

export interface Sow2Request extends Sow1Request {
  singleRequestForMonitor?: boolean;
}
