import { isNoId, textOf } from '@app/common/records';
import { recordsIn } from '@app/domain/portal/reply-check';
import type { FooterMenuEntry } from '@app/domain/session/user-info';
import { footerIcon } from './footer-icons';

/** Portals name some fields of an entry in two ways. */
export interface FooterSource extends FooterMenuEntry {
  id?: string | number | null;
  iconName?: string | null;
  menuName?: string | null;
  path?: string | null;
  order?: number | null;
}

export interface FooterMenuItem {
  id: string;
  /** A translation key, or the text itself. */
  labelKey: string;
  iconSrc: string;
  footerMenuPath: string;
  badge?: FooterMenuEntry['badge'];
  /** The portal's own record, which is sent back whole when the user saves a new order. */
  raw: FooterSource;
}

/** The number of items in the bar itself; the others are under More. */
export const FOOTER_MENU_MAX_PINNED = 2;

/** Portals do not list the production menu, so the app adds it after their entries, and never sends it back. */
export const PRODUCTION_ENTRY: FooterSource = {
  menuId: 'Production',
  icon: 'Production',
  name: 'sollant.footer.menu.production',
  footerMenuPath: 'production-menu',
};

/** Entries that are in the profile menu instead. */
const EXCLUDED = new Set([
  'Setting',
  'Settings',
  'ContactUS',
  'Help',
  'Logout',
  'MessageFilter',
  'message-filter',
]);

/** The labels of entries that come without a name, by their icon. */
const LABELS: Partial<Record<string, string>> = {
  Comms: 'sollant.footer.menu.comms',
  Request: 'sollant.footer.menu.request',
  Requests: 'sollant.footer.menu.requests',
  Ess: 'sollant.footer.menu.ess',
  TeamSchedule: 'sollant.footer.menu.TeamSchedule',
  TA: 'sollant.footer.menu.ta',
  Task: 'sollant.footer.menu.task',
  Reports: 'sollant.footer.menu.reports',
  Tickets: 'sollant.footer.menu.tickets',
  Journal: 'sollant.footer.menu.journal',
  AssociateManagement: 'sollant.footer.menu.associateManagement',
  Schedule: 'sollant.footer.menu.schedule',
  Clipboard: 'sollant.footer.menu.clipboard',
  Sensors: 'sollant.footer.menu.sensors',
  FoodSafety: 'sollant.footer.menu.foodSafety',
};

/** The items of the footer, in the user's order. */
export function footerItems(entries: readonly FooterSource[] | null | undefined): FooterMenuItem[] {
  return recordsIn(entries)
    .filter((entry) => !isExcluded(entry))
    .map((entry, index) => ({ place: placeOf(entry) ?? index + 1, item: toItem(entry, index) }))
    .sort((a, b) => a.place - b.place)
    .map(({ item }) => item);
}

/** The most letters of a name that fit into the bar. */
const MAX_LABEL_LENGTH = 9;

/** The name as the bar shows it, with the full name as `title` if it was shortened. */
export function pinnedMenuLabel(label: string): { text: string; title?: string } {
  if (label.length <= MAX_LABEL_LENGTH) return { text: label };
  return { text: `${label.slice(0, MAX_LABEL_LENGTH)}...`, title: label };
}

/** The entries to save, numbered in their new order. */
export function footerEntries(items: readonly FooterMenuItem[]): FooterMenuEntry[] {
  return items.map(({ raw }, index) => ({ ...raw, displayOrder: index + 1 }));
}

/** Takes over a new order of some items; the others, which the user did not see, keep their places. */
export function reordered(
  items: readonly FooterMenuItem[],
  inOrder: readonly FooterMenuItem[],
): FooterMenuItem[] {
  const next = [...inOrder];
  const ids = new Set(inOrder.map(({ id }) => id));
  return items.map((item) => (ids.has(item.id) && next.shift()) || item);
}

function toItem(raw: FooterSource, index: number): FooterMenuItem {
  const icon = textOf(raw.icon ?? raw.iconName).trim();
  const id = [raw.menuId, raw.id, icon].find((one) => !isNoId(one)) ?? `footer-menu-${index}`;
  return {
    id: String(id),
    labelKey: textOf(raw.name ?? raw.menuName).trim() || LABELS[icon] || icon || String(id),
    iconSrc: footerIcon(icon),
    footerMenuPath: textOf(raw.footerMenuPath ?? raw.path).trim(),
    badge: raw.badge,
    raw,
  };
}

function placeOf({ displayOrder, order }: FooterSource): number | undefined {
  return [displayOrder, order].find((value) => typeof value === 'number');
}

function isExcluded(entry: FooterSource): boolean {
  const { icon, footerMenuPath, path, menuId, id, name, menuName } = entry;
  return [icon, footerMenuPath, path, menuId, id, name, menuName].some((value) =>
    EXCLUDED.has(String(value).trim()),
  );
}
