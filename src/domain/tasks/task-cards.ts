import type { DashboardData, Landing, Sow2Data } from '@app/domain/home/dashboard';
import { sectionsOf } from '@app/domain/home/dashboard-requests';
import { maySeeSensors } from '@app/domain/sensors/sensor-access';
import type { UserInfo } from '@app/domain/session/user-info';
import { NO_CONTAINER } from './task-lists';

/** What there is to show about tasks: a card for each kind that the user's dashboard has a container for. */
export function taskCards(
  dashboardData: DashboardData,
  { mobileMonitorTaskEntryMap }: Sow2Data,
  user: Pick<UserInfo, 'permissionList'> | null,
) {
  const ids = containerIds(dashboardData.landing);
  const containerId = ids.get('ManageMonitorExecution') ?? NO_CONTAINER;
  const monitorTasksData = mobileMonitorTaskEntryMap?.[containerId];
  return {
    clipboard: ids.has('MyTaskRegular'),
    monitor: monitorTasksData && { monitorTasksData, containerId },
    sensors: ids.has('TemperatureSensors') && maySeeSensors(user),
    /** Reports that are due at a time. */
    assignedReports: ids.has('MyReportTask'),
    /** Reports without a due time. */
    unscheduledReports: ids.has('MyReportStatic'),
  };
}

/** The id of each kind of container. If there are several, the last one counts. */
function containerIds(landing: Landing | null | undefined): Map<string, number> {
  const containers = sectionsOf(landing).flat();
  return new Map(
    containers.map(({ xhtml = '', containerId }) => [xhtml, Number(containerId ?? NO_CONTAINER)]),
  );
}
