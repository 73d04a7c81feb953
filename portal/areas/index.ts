/*
 * Joins the operations of the areas into one table and finds an operation by its request path. The
 * services object groups them under a service prefix, and byPath flattens that into full paths
 * once, when the module loads. findOperation then needs a single lookup per request. Where several
 * areas are spread into one service, an operation name must be unique among them, because a later
 * spread silently replaces an earlier one of the same name.
 */
import type { AnyOperation, Services } from '../operations';
import { chat } from './chat';
import { dashboard } from './home';
import { journal } from './journal';
import { labels } from './labels';
import { management } from './management';
import { masterSchedules } from './master-schedule';
import { messages } from './messages';
import { monitoring } from './monitor';
import { news } from './news';
import { production } from './production';
import { caseLabels } from './production/case-labels';
import { grind } from './production/grind';
import { orders } from './production/orders';
import { shelfSurveying } from './production/shelf-surveys';
import { trimBinFilling } from './production/trim-bins';
import { yieldTests } from './production/yield';
import { profile } from './session/profile';
import { reports } from './reports';
import { ownRequests } from './requests';
import { withNamesInSpanish } from './requests/spanish';
import { scheduling } from './schedule';
import { sensors } from './sensors';
import { security } from './session';
import { speech } from './speech';
import { timeAndAttendance } from './time';
import { clock } from './time/clock';
import { finding, lightTasks, tasks } from './tasks';
import { tickets, ticketTasks } from './tickets';

/**
 * Every service of the portal. The folder of an area has its operations, which `domain/AREA/operations.ts` lists, and
 * its sample data, which it reaches through `store.records`. Several areas can share one service.
 */
const services: Services = {
  '/mob': {
    ...production,
    ...labels,
    ...caseLabels,
    ...grind,
    ...orders,
    ...shelfSurveying,
    ...trimBinFilling,
    ...yieldTests,
  },
  '/mobileChatServer': chat,
  '/mobileClockServer': clock,
  '/mobileDashBoardServer': dashboard,
  '/mobileJournalLogServer': journal,
  '/mobileMessageServer': { ...messages, ...news },
  '/mobileMonitorTaskServer': monitoring,
  '/mobileReportsTaskServer': reports,
  '/mobileSchedulingServer': withNamesInSpanish({
    ...scheduling,
    ...ownRequests,
    ...management,
    ...masterSchedules,
  }),
  '/mobileSecurityServer': { ...security, ...profile },
  '/mobileSensorServer': sensors,
  '/mobileSpeechRecServer': speech,
  '/mobileSupTaskServer': { ...tasks, ...ticketTasks },
  '/mobileTaServer': timeAndAttendance,
  '/mobileTaskListServer': finding,
  '/mobileTaskLiteServer': lightTasks,
  '/mobileTicketsServer': tickets,
};

/**
 * A key is the service, a slash and the operation's name, and the name may hold slashes itself:
 * 'item/upc/markdown' under '/mob' becomes '/mob/item/upc/markdown'. The const assertion keeps the
 * pair a tuple, which the Map constructor needs.
 */
const byPath = new Map<string, AnyOperation>(
  Object.entries(services).flatMap(([service, operations]) =>
    Object.entries(operations).map(
      ([name, operation]) => [`${service}/${name}`, operation] as const,
    ),
  ),
);

export function findOperation(path: string): AnyOperation | undefined {
  // The path must match exactly, with no query or trailing slash; otherwise the result is
  // undefined. A Map also keeps inherited object names such as 'constructor' from being found as
  // operations.
  return byPath.get(path);
}
