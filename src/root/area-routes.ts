import type { Routes } from '@angular/router';
import { analyticsRoutes } from '@app/pages/analytics/analytics.routes';
import { chatRoutes } from '@app/pages/chat/chat.routes';
import { classicHomeRoutes } from '@app/pages/classic-home/classic-home.routes';
import { clipboardRoutes } from '@app/pages/clipboard/clipboard.routes';
import { homeRoutes } from '@app/pages/home/home.routes';
import { journalRoutes } from '@app/pages/journal/journal.routes';
import { labelRoutes } from '@app/pages/labels/labels.routes';
import { managementRoutes } from '@app/pages/management/management.routes';
import { masterScheduleRoutes } from '@app/pages/master-schedule/master-schedule.routes';
import { messageRoutes } from '@app/pages/messages/messages.routes';
import { newsRoutes } from '@app/pages/news/news.routes';
import { monitorRoutes } from '@app/pages/monitor/monitor.routes';
import { performRoutes } from '@app/pages/perform/perform.routes';
import { grindRoutes } from '@app/pages/production/grind/grind.routes';
import { orderRoutes } from '@app/pages/production/orders/orders.routes';
import { productionRoutes } from '@app/pages/production/production.routes';
import { shelfSurveyRoutes } from '@app/pages/production/shelf-surveys/shelf-surveys.routes';
import { trimBinRoutes } from '@app/pages/production/trim-bins/trim-bins.routes';
import { requestRoutes } from '@app/pages/requests/requests.routes';
import { reportRoutes } from '@app/pages/reports/reports.routes';
import { scheduleRoutes } from '@app/pages/schedule/schedule.routes';
import { sensorRoutes } from '@app/pages/sensors/sensors.routes';
import { sessionRoutes } from '@app/pages/session/session.routes';
import { taskRoutes } from '@app/pages/tasks/tasks.routes';
import { clockRoutes } from '@app/pages/time/clock.routes';
import { timeRoutes } from '@app/pages/time/time.routes';
import { ticketRoutes } from '@app/pages/tickets/tickets.routes';

/**
 * The pages of a logged-in user, one entry for each area. Downloaded after the login. The router tries them from the
 * top, so the page that must open fastest comes first.
 */
export const areaRoutes: Routes = [
  ...performRoutes,
  ...analyticsRoutes,
  ...chatRoutes,
  ...classicHomeRoutes,
  ...clipboardRoutes,
  ...clockRoutes,
  ...grindRoutes,
  ...homeRoutes,
  ...journalRoutes,
  ...labelRoutes,
  ...managementRoutes,
  ...masterScheduleRoutes,
  ...messageRoutes,
  ...newsRoutes,
  ...monitorRoutes,
  ...orderRoutes,
  ...productionRoutes,
  ...shelfSurveyRoutes,
  ...trimBinRoutes,
  ...requestRoutes,
  ...reportRoutes,
  ...scheduleRoutes,
  ...sensorRoutes,
  ...sessionRoutes,
  ...taskRoutes,
  ...ticketRoutes,
  ...timeRoutes,
];
