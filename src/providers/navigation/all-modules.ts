import { chatModules } from '@app/providers/chat/chat.modules';
import { homeModules } from '@app/providers/home/home.modules';
import { journalModules } from '@app/providers/journal/journal.modules';
import { managementModules } from '@app/providers/management/management.modules';
import { masterScheduleModules } from '@app/providers/master-schedule/master-schedule.modules';
import { messageModules } from '@app/providers/messages/messages.modules';
import { newsModules } from '@app/providers/news/news.modules';
import { productionModules } from '@app/providers/production/production.modules';
import { reportModules } from '@app/providers/reports/reports.modules';
import { requestModules } from '@app/providers/requests/requests.modules';
import { scheduleModules } from '@app/providers/schedule/schedule.modules';
import { sensorModules } from '@app/providers/sensors/sensors.modules';
import { sessionModules } from '@app/providers/session/session.modules';
import { taskModules } from '@app/providers/tasks/tasks.modules';
import { ticketModules } from '@app/providers/tickets/tickets.modules';
import { timeModules } from '@app/providers/time/time.modules';
import type { ModuleRows } from './module-row';

/** One entry for each area that menus, footer or quick links lead to. */
export const AREA_MODULES: readonly ModuleRows[] = [
  chatModules,
  homeModules,
  journalModules,
  managementModules,
  masterScheduleModules,
  messageModules,
  newsModules,
  productionModules,
  reportModules,
  requestModules,
  scheduleModules,
  sensorModules,
  sessionModules,
  taskModules,
  ticketModules,
  timeModules,
];
