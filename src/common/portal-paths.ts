import type { ChatOperations } from './portal-paths/chat';
import type { ClockOperations } from './portal-paths/clock';
import type { DashboardOperations } from './portal-paths/dashboard';
import type { MessageOperations } from './portal-paths/messages';
import type { ProductionStoreOperations } from './portal-paths/production';
import type { ProfileOperations } from './portal-paths/profile';
import type { ReportOperations } from './portal-paths/reports';
import type { SchedulingOperations } from './portal-paths/scheduling';
import type { SensorOperations } from './portal-paths/sensors';
import type { SecurityOperations } from './portal-paths/session';
import type { SpeechOperations } from './portal-paths/speech';
import type { TaOperations } from './portal-paths/ta';
import type {
  MonitorTaskOperations,
  TaskListOperations,
  TaskLiteOperations,
  TaskOperations,
} from './portal-paths/tasks';

export type * from './portal-paths/chat';
export type * from './portal-paths/clock';
export type * from './portal-paths/dashboard';
export type * from './portal-paths/messages';
export type * from './portal-paths/production';
export type * from './portal-paths/profile';
export type * from './portal-paths/reports';
export type * from './portal-paths/scheduling';
export type * from './portal-paths/sensors';
export type * from './portal-paths/session';
export type * from './portal-paths/speech';
export type * from './portal-paths/ta';
export type * from './portal-paths/tasks';

/**
 * Every path of the portal below its web-services root: the services, their operations, and what is sent there and
 * comes back. The app's clients can call nothing else and the local portal must answer all of it, since both are
 * typed by this list. Each area has its operations in a file of the folder beside it. There are types only, so nothing
 * of it is downloaded.
 */
export interface PortalServices {
  '/mob/store': ProductionStoreOperations;
  '/mobileChatServer': ChatOperations;
  '/mobileClockServer': ClockOperations;
  '/mobileDashBoardServer': DashboardOperations;
  '/mobileMessageServer': MessageOperations;
  '/mobileMonitorTaskServer': MonitorTaskOperations;
  '/mobileReportsTaskServer': ReportOperations;
  '/mobileSchedulingServer': SchedulingOperations;
  '/mobileSecurityServer': SecurityOperations & ProfileOperations;
  '/mobileSensorServer': SensorOperations;
  '/mobileSpeechRecServer': SpeechOperations;
  '/mobileSupTaskServer': TaskOperations;
  '/mobileTaServer': TaOperations;
  '/mobileTaskListServer': TaskListOperations;
  '/mobileTaskLiteServer': TaskLiteOperations;
}

/** An operation. Any of them may answer with its error field alone instead of the whole reply. */
export interface Call<Request, Reply> {
  request: Request;
  reply: Reply;
}

export type ServicePath = keyof PortalServices;
export type OperationName<Service extends ServicePath> = keyof PortalServices[Service] & string;
export type PortalPath = {
  [Service in ServicePath]: `${Service}/${OperationName<Service>}`;
}[ServicePath];

/** Posted as an empty record. */
export type NoArguments = Record<string, never>;
