/*
 * Decides which footer modules and quick links a person sees. Without a saved arrangement, both
 * come from fixed tables filtered by the person's permissions. Saved arrangements are kept in two
 * maps by person id and take the place of the defaults. Links that are saved get sorted,
 * renumbered and stored, and are then read back through quickLinks for the reply.
 */
import type { QuickLinkLists } from '@app/domain/session/profile-operations';
import type { QuickLinkData } from '@app/domain/home/quick-links';
import type { FooterMenuEntry, UserInfo } from '@app/domain/session/user-info';
import type { LoggedInContext } from '../../../operations';
import type { Person, Store } from '../../../store';
import { permissionsOf } from '../permissions';

/** Modules of the footer in their usual order: icon, label, route, and the permission that opens them. */
const FOOTER = [
  ['Task', 'task', 'task-manage', 'EEM_PERFORM_TASK'],
  // A footer entry can also name a page.
  ['Clipboard', 'toDo', 'my-task-todo', 'EEM_PERFORM_TASK'],
  [
    'svg/sollant30/quick-link/Compose.svg',
    'newTask',
    'create-new-store-task',
    'EEM_STORE_TASK_CREATE',
  ],
  ['Ess', 'ess', 'employee-self-service', 'MODULE_LS'],
  ['Comms', 'comms', 'communication', 'MODULE_MESSAGE'],
  ['TeamSchedule', 'TeamSchedule', 'team-schedule', 'VIEW_TEAM_SCH_IN_MOBILE'],
  ['Tickets', 'tickets', 'tickets-list', 'EEM_TICKET_CREATE'],
  ['Reports', 'reports', 'report-task-list', 'EEM_PERFORM_REPORT_TASK'],
  ['TA', 'ta', 'ta', 'TA_MANAGE_TIMESHEETS_WEEKLY_VIEW'],
  ['AssociateManagement', 'associateManagement', 'associate-management', 'DDS_REQUESTS_APP_REQ'],
  ['Journal', 'journal', 'journal-list', 'SHOW_JOURNAL'],
  ['Sensors', 'sensors', 'temperature-sensors', 'SENSOR_MANAGEMENT'],
] as const;

/** Quick links: label, target, icon, and the permission that opens them. */
const QUICK_LINKS = [
  ['home.home.Schedule', 'schedule', 'calendar-outline', 'MODULE_LS'],
  [
    'sollant.widgets.SOLLANT_MANAGE_REQUESTS',
    'sup-request-list',
    'checkbox-outline',
    'DDS_REQUESTS_APP_REQ',
  ],
  [
    'supervisor.supervisor.ScheduleEdit',
    'schedule-edit-filter',
    'create-outline',
    'DDS_OP_MGMT_WALL_SCHEDULE',
  ],
  [
    'schedule.schedule.ReviewRequests',
    'review-requests',
    'file-tray-outline',
    'DDS_REQUESTS_VIEW_REQ_LIST',
  ],
  ['common.mail', 'message-list', 'mail-outline', 'MODULE_MESSAGE'],
  ['common.news', 'news-list', 'newspaper-outline', 'MODULE_MESSAGE'],
  ['community.channelList.VudadAdir', 'channel-list', 'chatbubbles-outline', 'MOBILE_COMMUNITY'],
  ['common.manageNews', 'manage-news-list', 'megaphone-outline', 'EEM_MSG_RTRACT'],
  ['common.reportCard', 'report-card-list', 'ribbon-outline', 'MOBILE_REPORT_CARD'],
  [
    'supervisor.supervisor.AssignShift',
    'virtual-schedule-list',
    'person-add-outline',
    'MOBILE_SUPERVISOR_VIR_SCH',
  ],
  ['tickets.createnewtikcet.newticket', 'create-new-ticket', 'ticket-outline', 'EEM_TICKET_CREATE'],
] as const;
/**
 * How many permitted links a person starts with before making a choice; the opening list is added
 * after them.
 */
const FIRST_LINKS = 4;

/** Pages outside the app. */
const OPENING_LIST: QuickLinkData = {
  name: 'Opening list',
  quickLinkPath: '/documents/opening-list.docx',
  icon: 'document-text-outline',
  groupName: 'external-link',
};
/**
 * Not among the links added at the start, so it is first offered in the list of links still to
 * add.
 */
const CLEANING_PLAN: QuickLinkData = {
  name: 'Cleaning plan',
  quickLinkPath: '/documents/cleaning-plan.pdf',
  icon: 'document-text-outline',
  groupName: 'external-link',
};

/** The footers and quick links that people have arranged, by their id. */
export const footerOrders = () => new Map<number, FooterMenuEntry[]>();
/**
 * An empty list saved here still counts as a choice and does not bring the starting links back.
 */
export const chosenLinks = () => new Map<number, QuickLinkData[]>();

export function footerMenu(store: Store, person: Person): FooterMenuEntry[] {
  const own = store.records(footerOrders).get(person.id);
  // A saved footer is returned as it was stored, even when it is empty, with its own displayOrder
  // values.
  if (own) return own;
  const permissions = permissionsOf(person);
  // Numbers are given after filtering, so they have no gaps: with just MODULE_LS and SHOW_JOURNAL,
  // ess gets 1 and journal gets 2.
  return FOOTER.filter(([, , , permission]) => permissions.includes(permission)).map(
    ([icon, label, footerMenuPath], index) => ({
      menuId: icon,
      icon,
      name: `sollant.footer.menu.${label}`,
      footerMenuPath,
      displayOrder: index + 1,
    }),
  );
}

export function quickLinks(store: Store, person: Person): QuickLinkLists {
  const permissions = permissionsOf(person);
  // The starting links depend on the order of the table, so moving a row can change which ones a
  // new person sees.
  const links = QUICK_LINKS.filter(([, , , permission]) => permissions.includes(permission)).map(
    ([name, quickLinkPath, icon]): QuickLinkData => ({ name, quickLinkPath, icon, groupName: '' }),
  );
  // With six permitted links, the first four and the opening list are added as 1 to 5, which
  // leaves two links and the cleaning plan to choose from.
  const added =
    store.records(chosenLinks).get(person.id) ??
    numbered([...links.slice(0, FIRST_LINKS), OPENING_LIST]);
  // The path identifies a link here, so two links with the same path would leave the list of
  // unadded links together.
  const paths = new Set(added.map(({ quickLinkPath }) => quickLinkPath));
  return {
    addedQuickLinkDataList: added,
    unAddedQuickLinkDataList: [...links, OPENING_LIST, CLEANING_PLAN].filter(
      ({ quickLinkPath }) => !paths.has(quickLinkPath),
    ),
  };
}

export function saveQuickLink(
  { addedQuickLinkDataList }: UserInfo,
  { store, session }: LoggedInContext,
): QuickLinkLists {
  // Sorting must come before numbering, because numbering overwrites the places that the user gave
  // and the marks of new links. A missing list is stored as empty.
  store
    .records(chosenLinks)
    .set(session.person.id, numbered(inOrder(addedQuickLinkDataList ?? [])));
  return { message: '', ...quickLinks(store, session.person) };
}

/**
 * Sorts the links by the numbers that the user gave. A new link comes before an older one with the same number; without
 * a number, it comes last.
 */
function inOrder(links: readonly QuickLinkData[]): QuickLinkData[] {
  // With four links, one without a number gets place 5, behind the numbers 1 to 4.
  const place = ({ displayOrder }: QuickLinkData): number => displayOrder ?? links.length + 1;
  const isNew = ({ checked }: QuickLinkData): number => (checked ? 0 : 1);
  // Given A at 1, B at 2, a checked C at 2 and D without a number, the result is A, C, B, D. The
  // copy keeps the caller's list in its order.
  return [...links].sort((a, b) => place(a) - place(b) || isNew(a) - isNew(b));
}

/**
 * Closes gaps and duplicates by counting from 1, and clears checked so that a link counts as new
 * for one save only. Copying each link also keeps shared constants such as OPENING_LIST unchanged.
 */
function numbered(links: readonly QuickLinkData[]): QuickLinkData[] {
  return links.map((link, index) => ({ ...link, checked: false, displayOrder: index + 1 }));
}
