import { textOf } from '@app/common/records';
import { routeName } from '@app/common/route-name';
import { FOOTER_MENU_MAX_PINNED, FooterMenuItem } from './footer-menu';

export const HOME = 'home';
export const MORE = 'more';

/** What an entry opens: the key of a module, or the name of a page. */
type FooterKey = string;

export type ModuleSectionName =
  | 'home'
  | 'communication'
  | 'ess'
  | 'incidentManagement'
  | 'taskManagement'
  | 'ta'
  | 'associateManagement';

const FOOTER_MENU_KEYS: ReadonlySet<FooterKey> = new Set([
  'Home',
  'Schedule',
  'TeamSchedule',
  'AssociateManagement',
  'TimeAttendance',
  'Task',
  'Journal',
  'Tickets',
  'Reports',
]);

const KEY_OF_ICON: Partial<Record<string, FooterKey>> = {
  Comms: 'communication',
  Ess: 'Schedule',
  Request: 'AssociateManagement',
  Requests: 'AssociateManagement',
  TA: 'TimeAttendance',
  Task: 'Task',
  Tickets: 'Tickets',
  Journal: 'Journal',
  AssociateManagement: 'AssociateManagement',
  Schedule: 'Schedule',
  TeamSchedule: 'TeamSchedule',
  FoodSafety: 'Task',
  Reports: 'Reports',
};

/** The first pages of the modules. */
const KEY_OF_PAGE: Partial<Record<string, FooterKey>> = {
  'employee-self-service': 'Schedule',
  'team-schedule': 'TeamSchedule',
  'associate-management': 'AssociateManagement',
  ta: 'TimeAttendance',
  'ta-filter': 'TimeAttendance',
  'task-manage': 'Task',
  'journal-list': 'Journal',
  'tickets-list': 'Tickets',
  'report-task-list': 'Reports',
  'message-list': 'communication',
  'channel-list': 'communication',
  communication: 'communication',
};

/** The pages of each module: by their whole name, or by a beginning that ends with "-". */
const PAGES: Partial<Record<FooterKey, readonly string[]>> = {
  Journal: ['journal-'],
  Task: [
    'task-manage',
    'monitor-task',
    'monitor-task-',
    'my-task-',
    'task-',
    'clipboard',
    'clipboard-',
  ],
  Reports: ['report-task', 'report-list', 'report-param', 'report-ta'],
  Tickets: ['tickets-', 'ticket-'],
  TimeAttendance: [
    'ta',
    'ta-',
    'daily-timesheet',
    'hours-and-pay',
    'adjustment',
    'add-punch',
    'exception-approve',
    'audit-trail',
    'charge-org-change',
    'missing-punch',
    'time-attendance',
  ],
  AssociateManagement: [
    'associate-management',
    'sup-request',
    'sup-bid',
    'sup-create',
    'virtual-schedule',
    'virtual-list',
    'virtual-bid',
    'virtual-save',
    'virtual-assign',
    'schedule-edit',
    'master-schedule',
    'manage-tor',
    'tor-request',
    'request-approve',
    'request-deny',
    'request-surrender',
    'unassign-violation',
    'transition-schedule',
    'add-empty-shift',
  ],
  Schedule: [
    'employee-self-service',
    'schedule',
    'review-requests',
    'view-schedule',
    'schedule-bid',
    'schedule-edit-request',
    'new-surrender',
    'view-surrender',
    'new-punch',
    'view-access',
    'add-requests',
    'day-modifier',
    'time-range',
    'master-replace',
    'master-swap',
    'schedule-replace',
    'schedule-swap',
    'request-calendar',
    'record-production',
    'record-inventory',
    'record-shrink',
    'record-grind',
    'record-yield',
    'yield-modify',
    'total-page',
  ],
  TeamSchedule: ['team-schedule'],
  communication: [
    'message-',
    'channel-list',
    'communication',
    'news-',
    'manage-news',
    'report-card-list',
    'chat',
    'email-list',
  ],
};

/** Pages whose section is not that of their module. */
const SECTION_OF_PAGE: Partial<Record<string, ModuleSectionName>> = {
  'dashboard-main': 'home',
  'widget-main': 'home',
  'hours-and-pay': 'ess',
  'report-list': 'taskManagement',
  'report-task-list': 'taskManagement',
  'report-param': 'taskManagement',
  'report-ta': 'taskManagement',
};

/** A page can belong to several modules; the first match decides its section. */
const SECTIONS: readonly (readonly [FooterKey, ModuleSectionName])[] = [
  ['communication', 'communication'],
  ['Schedule', 'ess'],
  ['TimeAttendance', 'ta'],
  ['Task', 'taskManagement'],
  ['AssociateManagement', 'associateManagement'],
  ['Tickets', 'incidentManagement'],
];

/** What an item opens; the empty text where it opens nothing. */
export function resolveFooterMenuKey({ footerMenuPath, raw }: FooterMenuItem): FooterKey {
  const page = routeName(footerMenuPath).trim();
  if (FOOTER_MENU_KEYS.has(page)) return page;
  const icon = textOf(raw.icon).trim();
  return KEY_OF_PAGE[page] ?? KEY_OF_ICON[icon] ?? KEY_OF_ICON[page] ?? page;
}

/** Whether the page at this address belongs to what the item opens. */
export function footerItemMatchesUrl(url: string, item: FooterMenuItem): boolean {
  const page = routeName(url);
  return isIn(page, routeName(item.footerMenuPath)) || isPageOf(page, resolveFooterMenuKey(item));
}

/**
 * The tab to highlight while a page other than home is open: More, or the id of a pinned item. A page opened from More
 * stays under More. A page that belongs to no item stays with the pinned item that the user tapped.
 */
export function activeTab(url: string, items: readonly FooterMenuItem[], tapped: string): string {
  if (tapped === MORE) return MORE;
  const index = items.findIndex((item) => footerItemMatchesUrl(url, item));
  if (index >= FOOTER_MENU_MAX_PINNED) return MORE;
  const pinned = items.slice(0, FOOTER_MENU_MAX_PINNED);
  return (pinned[index] ?? pinned.find(({ id }) => id === tapped))?.id ?? HOME;
}

/** The section of the app to which the page at this address belongs, if any. */
export function getModuleSectionForUrl(url: string): ModuleSectionName | null {
  const page = routeName(url);
  const [first] = page.split('/');
  const section = SECTIONS.find(([key]) => isPageOf(page, key))?.[1];
  return SECTION_OF_PAGE[first] ?? section ?? null;
}

function isPageOf(page: string, key: FooterKey): boolean {
  return (
    KEY_OF_PAGE[page] === key ||
    !!PAGES[key]?.some((name) => (name.endsWith('-') ? page.startsWith(name) : isIn(page, name)))
  );
}

/** Names of pages can have several parts. */
function isIn(page: string, name: string): boolean {
  return !!name && `/${page}/`.includes(`/${name}/`);
}
