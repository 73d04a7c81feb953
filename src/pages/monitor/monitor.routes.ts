import type { DashboardData } from '@app/domain/home/dashboard';
import type { MonitorReassignData } from '@app/domain/monitor/monitored-task';
import type { MonitorListNav } from '@app/providers/monitor/monitor-nav.service';
import type { Contract } from '@app/providers/navigation/pages';

declare module '@app/providers/navigation/pages' {
  interface PageContracts {
    'monitor-task-store': Contract<MonitorListNav>;
    'monitor-task': Contract<MonitorListNav & { data: DashboardData; name: string }>;
    'monitor-task-store-reassign-selector': Contract<{ taskData: MonitorReassignData }>;
  }
}
