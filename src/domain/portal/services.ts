import type { CaseLabelOperations } from '@app/domain/production/case-labels/operations';
import type { ChatOperations } from '@app/domain/chat/operations';
import type { ClockOperations } from '@app/domain/time/clock-operations';
import type { DashboardOperations } from '@app/domain/home/operations';
import type { GrindOperations } from '@app/domain/production/grind/operations';
import type { JournalOperations } from '@app/domain/journal/operations';
import type { LabelOperations } from '@app/domain/labels/operations';
import type { ManagementOperations } from '@app/domain/management/operations';
import type { MasterScheduleOperations } from '@app/domain/master-schedule/operations';
import type { MessageOperations } from '@app/domain/messages/operations';
import type { MonitorTaskOperations } from '@app/domain/monitor/operations';
import type { NewsOperations } from '@app/domain/news/operations';
import type { ProductionOperations } from '@app/domain/production/operations';
import type { OrderOperations } from '@app/domain/production/orders/operations';
import type { ShelfSurveyOperations } from '@app/domain/production/shelf-surveys/operations';
import type { TrimBinOperations } from '@app/domain/production/trim-bins/operations';
import type { YieldOperations } from '@app/domain/production/yield/operations';
import type { ProfileOperations } from '@app/domain/session/profile-operations';
import type { ReportOperations } from '@app/domain/reports/operations';
import type { RequestOperations } from '@app/domain/requests/operations';
import type { SchedulingOperations } from '@app/domain/schedule/operations';
import type { SensorOperations } from '@app/domain/sensors/operations';
import type { SecurityOperations } from '@app/domain/session/operations';
import type { SpeechOperations } from '@app/domain/speech/operations';
import type { TicketOperations } from '@app/domain/tickets/operations';
import type { TaOperations } from '@app/domain/time/operations';
import type {
  TaskListOperations,
  TaskLiteOperations,
  TaskOperations,
} from '@app/domain/tasks/operations';

/**
 * Every path of the portal below its web-services root: the services, their operations, and what is sent there and
 * comes back. The app's clients can call nothing else and the local portal must answer all of it, since both are
 * typed by this list. Each area has its operations in `domain/AREA/operations.ts`; areas that share a service are
 * joined with `&`. There are types only, so nothing of it is downloaded.
 */
export interface PortalServices {
  '/mob': ProductionOperations &
    LabelOperations &
    CaseLabelOperations &
    GrindOperations &
    OrderOperations &
    ShelfSurveyOperations &
    TrimBinOperations &
    YieldOperations;
  '/mobileChatServer': ChatOperations;
  '/mobileClockServer': ClockOperations;
  '/mobileDashBoardServer': DashboardOperations;
  '/mobileJournalLogServer': JournalOperations;
  '/mobileMessageServer': MessageOperations & NewsOperations;
  '/mobileMonitorTaskServer': MonitorTaskOperations;
  '/mobileReportsTaskServer': ReportOperations;
  '/mobileSchedulingServer': SchedulingOperations &
    RequestOperations &
    ManagementOperations &
    MasterScheduleOperations;
  '/mobileSecurityServer': SecurityOperations & ProfileOperations;
  '/mobileSensorServer': SensorOperations;
  '/mobileSpeechRecServer': SpeechOperations;
  '/mobileSupTaskServer': TaskOperations;
  '/mobileTaServer': TaOperations;
  '/mobileTaskListServer': TaskListOperations;
  '/mobileTaskLiteServer': TaskLiteOperations;
  '/mobileTicketsServer': TicketOperations;
}

/** The request and reply of an operation. Any operation may reply with only its error field. */
export interface Call<Request, Reply> {
  request: Request;
  reply: Reply;
}

export type ServicePath = keyof PortalServices;
export type OperationName<Service extends ServicePath> = keyof PortalServices[Service] & string;
export type PortalPath = {
  [Service in ServicePath]: `${Service}/${OperationName<Service>}`;
}[ServicePath];

/** Sent as an empty record. */
export type NoArguments = Record<string, never>;
