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

/** The pictures of the links that lead into the app, by what they open. */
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

/** A link to a page outside the app, whose path is its address. */
export function isExternal({ groupName, quickLinkPath }: QuickLinkData): boolean {
  return groupName === 'external-link' && !!quickLinkPath && !(quickLinkPath in PICTURES);
}

/** The picture of a link: a file of the app, or a name of the icon library. */
export function quickLinkIcon(link: QuickLinkData): string {
  const name = isExternal(link) ? 'External-link' : PICTURES[link.quickLinkPath.trim()];
  return name ? `assets/svg/sollant30/quick-link/${name}.svg` : link.icon;
}
