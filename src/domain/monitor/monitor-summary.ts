import { isNullOrEmpty } from '@app/common/records';
import type { DashboardData } from '@app/domain/home/dashboard';
import { sectionsOf } from '@app/domain/home/dashboard-requests';
import { isMonitorContainer } from '@app/domain/home/widgets';
import { countOf, type MonitorTaskEntry, type PartOfDay } from './monitor-entry';
import { filterMyTasks } from './my-tasks';
import {
  entryComplianceList,
  entryStatusList,
  isPresent,
  SEGMENTS,
  type StatusLook,
  type StatusSegment,
} from './status-segments';

/** One figure about the user's own organization. */
export interface MonitorTile {
  labelKey: string;
  figure: number | string;
  /** Set if the figure needs attention. */
  color?: string;
  /** For a part of the day, the finished tasks among all. */
  progress?: { shares: StatusSegment[]; total: number };
}

const DEFAULT_CONTAINER = 'ManageMonitorExecution';
const OUT_OF_COMPLIANCE = {
  labelKey: 'additionalTranslation.Outofcompliance',
  color: 'var(--orange)',
};
const PARTS_OF_DAY: Record<PartOfDay, string> = {
  Morning: 'additionalTranslation.Morning',
  Afternoon: 'additionalTranslation.Afternoon',
  Evening: 'additionalTranslation.Evening',
};

/**
 * Whether the user sees the figures of all stores below them instead of their own. That depends on a level that the
 * portal sets.
 */
export function isMonitorCorporateView(
  level: number | null | undefined,
  summaryLevel: number,
): boolean {
  return !isNullOrEmpty(level) && level <= summaryLevel;
}

/** The container for the card: one of the same kind, else any monitor container, else the first one that has data. */
export function findMonitorContainerId(
  { landing, mobileMonitorTaskEntryMap }: DashboardData,
  containerXhtml?: string,
): number | undefined {
  const preferred = isMonitorContainer(containerXhtml) ? containerXhtml : DEFAULT_CONTAINER;
  const containers = sectionsOf(landing)
    .flat()
    .filter(
      ({ xhtml, containerId }) => isMonitorContainer(xhtml) && Number(containerId ?? -1) !== -1,
    );
  const container = containers.find(({ xhtml }) => xhtml === preferred) ?? containers.at(0);
  if (container) return Number(container.containerId);
  return Object.entries(mobileMonitorTaskEntryMap ?? {})
    .map(([id, entry]) => (entry ? Number(id) : NaN))
    .find((id) => !Number.isNaN(id));
}

export function hasCorporateCounts(entry: MonitorTaskEntry): boolean {
  return [...entryStatusList(entry), ...entryComplianceList(entry)].some(isPresent);
}

export function hasOwnCounts(entry: MonitorTaskEntry): boolean {
  return [
    entry.countMyTaskOverdue,
    entry.countMyTaskExpired,
    entry.countMyTaskOutofCompliance,
    entry.countMyTaskTotalMorning,
    entry.countMyTaskTotalAfternoon,
  ].some((count) => countOf(count) > 0);
}

/** The figures for a small card. Overdue rows are counted too, since the portal's own count can be out of date. */
export function buildCompactPills(entry: MonitorTaskEntry): MonitorTile[] {
  const overdueRows = filterMyTasks(entry.myTasksDetailsMap?.[1] ?? [], 'overdue');
  const left = countOf(entry.countMyTaskTotalAfternoon) - countOf(entry.countMyTaskDoneAfternoon);
  return [
    alarm(SEGMENTS.Overdue, Math.max(countOf(entry.countMyTaskOverdue), overdueRows.length)),
    { ...partOfDay(entry, 'Afternoon'), figure: Math.max(left, 0) },
    alarm(OUT_OF_COMPLIANCE, countOf(entry.countMyTaskOutofCompliance)),
  ];
}

export function buildStatTiles(entry: MonitorTaskEntry): MonitorTile[] {
  return [
    alarm(SEGMENTS.Overdue, countOf(entry.countMyTaskOverdue)),
    alarm(SEGMENTS.Expired, countOf(entry.countMyTaskExpired)),
    alarm(OUT_OF_COMPLIANCE, countOf(entry.countMyTaskOutofCompliance)),
    ...(Object.keys(PARTS_OF_DAY) as PartOfDay[]).map((part) => partOfDay(entry, part)),
  ];
}

function alarm({ labelKey, color }: StatusLook, figure: number): MonitorTile {
  return { labelKey, figure, color: figure > 0 ? color : undefined };
}

function partOfDay(entry: MonitorTaskEntry, part: PartOfDay): MonitorTile {
  const done = countOf(entry[`countMyTaskDone${part}`]);
  const total = countOf(entry[`countMyTaskTotal${part}`]);
  const shares = [
    { ...SEGMENTS.Completed, value: done },
    { ...SEGMENTS.Expired, value: countOf(entry[`countMyTaskExpired${part}`]) },
  ];
  return {
    labelKey: PARTS_OF_DAY[part],
    figure: `${done} / ${total}`,
    progress: { shares: total > 0 ? shares : [], total },
  };
}
