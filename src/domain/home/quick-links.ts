import { shippedPicture } from '@app/common/shipped-picture';

/** A shortcut that the portal keeps for the user. */
export interface QuickLinkData {
  /** The translation key of the title. */
  name: string;
  /** An app target, or the address of an outside page. */
  quickLinkPath: string;
  groupName?: string;
  icon: string;
  checked?: boolean;
  displayOrder?: number;
}

/** The targets that a quick link can open inside the app, by their key in `Modules`, with their icons. */
const PICTURES: Partial<Record<string, string>> = {
  schedule: 'My-upcomming-shift',
  'available-shifts': 'Available-shift',
  'shared-schedule': 'Schedule-share',
  'review-requests': 'My-request',
  'hours-and-pay': 'Hours-and-pay',
  'message-list': 'Mail',
  'channel-list': 'Store-talk',
  'news-list': 'News',
  'report-card-list': 'Report-card',
  'manage-news-list': 'Manage-news',
  'sup-request-list': 'Request-management',
  'virtual-schedule-list': 'Assign-shift',
  'schedule-edit-filter': 'Schedule-edit',
  'create-new-ticket': 'New-ticket',
};

export function isAppLink({ quickLinkPath }: QuickLinkData): boolean {
  return Object.hasOwn(PICTURES, quickLinkPath);
}

/** Whether the link opens a page outside the app; its path is then a web address. */
export function isExternal(link: QuickLinkData): boolean {
  return link.groupName === 'external-link' && !!link.quickLinkPath && !isAppLink(link);
}

/** The picture of a link: a file of the app, or a name of the icon library. */
export function quickLinkIcon(link: QuickLinkData): string {
  const name = isExternal(link) ? 'External-link' : PICTURES[link.quickLinkPath.trim()];
  if (!name && /^[a-z][a-z\d-]*$/.test(link.icon ?? '')) return link.icon;
  const address = name ? `assets/svg/sollant30/quick-link/${name}.svg` : link.icon;
  return shippedPicture(address) ?? 'assets/svg/v20/Quick-Links.svg';
}
