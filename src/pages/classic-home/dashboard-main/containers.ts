/*
 * Connects the keys of a landing with the components that draw them. Each entry wraps a dynamic
 * import in a function, so the code of a container is not fetched until that function is called.
 * `lazyComponents` turns the table into `containerOf`, the one export. `PendingContainer` is
 * imported statically, since a placeholder has to be there before any download ends.
 */
import type { Type } from '@angular/core';
import { lazyComponents } from '@app/components/controls/lazy-components';
import type { HomeContainer } from './home-container';
import { PendingContainer } from './pending-container';

/**
 * The component of each container, by the key that the landing gives. It is downloaded when a landing first shows it; a
 * container whose key is not listed stays empty.
 */
const CONTAINERS: Partial<Record<string, () => Promise<Type<HomeContainer>>>> = {
  // The declared return type makes the compiler reject a class that is not a `HomeContainer`.
  AvailableSchedules: async () =>
    (await import('./containers/available-schedules-container')).AvailableSchedulesContainer,
  Communicationm: async () =>
    (await import('./containers/communication-container')).CommunicationContainer,
  // Both task keys lead to the same class, which takes its heading from `solutionName` and falls
  // back to the general one. The module is loaded once, whichever key asks first.
  MyTaskRegular: async () => (await import('./containers/clipboard-container')).ClipboardContainer,
  MyTaskRegularSolution: async () =>
    (await import('./containers/clipboard-container')).ClipboardContainer,
  ManageMonitorExecution: async () =>
    (await import('./containers/monitor-container')).MonitorContainer,
  ManageMonitorExecutionSolution: async () =>
    (await import('./containers/monitor-container')).MonitorContainer,
  MyRequests: async () => (await import('./containers/my-requests-container')).MyRequestsContainer,
  ManageRequests: async () =>
    (await import('./containers/manage-requests-container')).ManageRequestsContainer,
  TAException: async () =>
    (await import('./containers/ta-exception-container')).TaExceptionContainer,
  MyTaskToDo: async () => (await import('./containers/to-do-container')).ToDoContainer,
  ApproveStartSop: async () =>
    (await import('./containers/start-approval-container')).StartApprovalContainer,
  ApproveStartSopSolution: async () =>
    (await import('./containers/start-approval-container')).StartApprovalContainer,
  // Approving and monitoring share one component, so its class alone does not tell which of the
  // two is shown.
  ApproveMessages: async () =>
    (await import('./containers/message-list-container')).MessageListContainer,
  MonitorMessages: async () =>
    (await import('./containers/message-list-container')).MessageListContainer,
  News: async () => (await import('./containers/news-container')).NewsContainer,
  MySchedule: async () => (await import('./containers/my-schedule-container')).MyScheduleContainer,
  // Begins with a small letter, unlike the other keys. Property names are case-sensitive, so
  // changing it here alone would make it a different key.
  reportTemplates: async () => (await import('./containers/name-container')).NameContainer,
  MyReportTask: async () => (await import('./containers/report-container')).ReportContainer,
  MyReportStatic: async () =>
    (await import('./containers/unscheduled-report-container')).UnscheduledReportContainer,
  TimeAttendance: async () =>
    (await import('./containers/time-attendance-container')).TimeAttendanceContainer,
  Scheduling: async () => (await import('./containers/scheduling-container')).SchedulingContainer,
  KPI: async () => (await import('./containers/kpi-container')).KpiContainer,
  UPC: async () => (await import('./containers/upc-container')).UpcContainer,
  Category: async () => (await import('./containers/category-container')).CategoryContainer,
  TemperatureSensors: async () => (await import('./containers/sensor-container')).SensorContainer,
  ExternalLink: async () => (await import('./containers/name-container')).NameContainer,
  HoursAndPay: async () =>
    (await import('./containers/hours-and-pay-container')).HoursAndPayContainer,
};

/**
 * An unlisted key gives `null` as its component, while a listed one has the placeholder until its
 * import resolves.
 */
export const containerOf = lazyComponents(CONTAINERS, { pending: PendingContainer, missing: null });
