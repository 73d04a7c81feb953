/*
 * Copies icons out of the ionicons package under other names, and finds picture and sound paths in
 * code that lead to no file. The table drives only the copying: folder and name form the target
 * path, the value picks the SVG. The check never reads the table; it takes literals collected
 * elsewhere and looks on disk, so whatever it is to find must be written first. In tools/test.ts,
 * writeAssets therefore runs before the steps, and the complaints join those of checkTexts in the
 * step named texts.
 */
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { writeGenerated } from './generated';
import type { Literal } from './literals';

/**
 * Relative, so it is resolved against the directory in which the command was started, not against
 * tools. Elsewhere than in the project root the reads below fail; tools/run.mjs sets that
 * directory for the commands it starts.
 */
const ICONS = 'node_modules/ionicons/dist/svg';

/** Pictures that screens and the portal name, by folder, and the library's icon that is copied to each name. */
const PICTURES: Record<string, Record<string, string>> = {
  '': {
    Cloudy: 'cloudy-outline',
    MostlySunnyOrClear: 'partly-sunny-outline',
    Showers: 'rainy-outline',
    Snow: 'snow-outline',
    Thunderstorms: 'thunderstorm-outline',
    noun_Moon_1705978: 'cloudy-night-outline',
    noun_fog_214864: 'reorder-four-outline',
    noun_mont_1688102: 'moon-outline',
    noun_sun_1705977: 'sunny-outline',
  },
  kpi: {
    'new-actul-hours': 'time-outline',
    'new-api': 'pricetag-outline',
    'new-earn-hours': 'hourglass-outline',
    'new-items': 'cart-outline',
    'new-payroll-dollars': 'wallet-outline',
    'new-sales': 'cash-outline',
    'new-splh': 'trending-up-outline',
  },
  v15: {
    Bakery: 'pizza-outline',
    Checkout: 'card-outline',
    Frozen: 'snow-outline',
    Mail: 'mail-outline',
    Meat: 'restaurant-outline',
    People: 'people-outline',
    Produce: 'nutrition-outline',
    Store: 'storefront-outline',
    'Store-Trolly': 'cart-outline',
  },
  v20: {
    Availability: 'calendar-outline',
    Communication: 'chatbubbles-outline',
    ESS: 'calendar-number-outline',
    'Edit-Shift': 'create-outline',
    Filter: 'options-outline',
    'Food-Safety': 'checkbox-outline',
    Gig: 'briefcase-outline',
    Home: 'home-outline',
    Menu: 'menu-outline',
    News: 'newspaper-outline',
    'Quick-Links': 'flash-outline',
    Relinquish: 'hand-left-outline',
    Replace: 'repeat-outline',
    Report: 'bar-chart-outline',
    'Share-Schedule': 'share-social-outline',
    Swap: 'swap-horizontal-outline',
    Time: 'time-outline',
    'Time-Off': 'umbrella-outline',
    Unassign: 'person-remove-outline',
    Vacation: 'airplane-outline',
    'log-out': 'log-out-outline',
    settings: 'settings-outline',
  },
  v30: {
    'v30-PTO': 'airplane-outline',
    'v30-Vector': 'sunny-outline',
    'v30-calendar-check': 'calendar-outline',
    'v30-gig': 'briefcase-outline',
    'v30-time-add': 'add-circle-outline',
    'v30-time-quarter': 'umbrella-outline',
    'v30-warning-error': 'time-outline',
  },
  'sollant30/analytics': {
    'icon-kpi': 'stats-chart-outline',
    'icon-pulse': 'pulse-outline',
  },
  'sollant30/clipboard': {
    'file-pdf': 'document-text-outline',
    paperclip: 'attach-outline',
    pin: 'pin',
    unpin: 'pin-outline',
  },
  'sollant30/footer-menu': {
    AssociateManagement: 'people-outline',
    'AssociateManagement-active': 'people',
    Clipboard: 'clipboard-outline',
    Comms: 'chatbubbles-outline',
    'Comms-active': 'chatbubbles',
    DraggableDots: 'reorder-two-outline',
    Ess: 'calendar-number-outline',
    'Ess-active': 'calendar-number',
    FoodSafety: 'thermometer-outline',
    Home: 'home-outline',
    'Home-active': 'home',
    Journal: 'journal-outline',
    'Journal-active': 'journal',
    MessageFilter: 'options-outline',
    More: 'menu-outline',
    'More-active': 'menu',
    Production: 'scale-outline',
    Reports: 'bar-chart-outline',
    'Reports-active': 'bar-chart',
    Request: 'file-tray-full-outline',
    Requests: 'file-tray-full-outline',
    Schedule: 'calendar-outline',
    Sensors: 'thermometer-outline',
    TA: 'time-outline',
    'TA-active': 'time',
    Task: 'checkbox-outline',
    'Task-active': 'checkbox',
    TeamSchedule: 'calendar-outline',
    'TeamSchedule-active': 'calendar',
    Tickets: 'ticket-outline',
    'Tickets-active': 'ticket',
  },
  'sollant30/mail': {
    'mail-icon-alert': 'alert-circle-outline',
    'mail-icon-announcement': 'megaphone-outline',
    'mail-icon-cart': 'cart-outline',
  },
  'sollant30/quick-link': {
    AddShift: 'add-circle-outline',
    'Assign-shift': 'person-add-outline',
    'Available-shift': 'calendar-clear-outline',
    Clipboard: 'clipboard-outline',
    Compose: 'create-outline',
    Edit: 'pencil-outline',
    'External-link': 'open-outline',
    'Hours-and-pay': 'cash-outline',
    Mail: 'mail-outline',
    'Manage-news': 'megaphone-outline',
    'My-request': 'document-text-outline',
    'My-upcomming-shift': 'calendar-number-outline',
    'New-ticket': 'ticket-outline',
    News: 'newspaper-outline',
    Order: 'bag-handle-outline',
    'Report-card': 'ribbon-outline',
    'Request-management': 'file-tray-full-outline',
    Requests: 'file-tray-outline',
    'Schedule-edit': 'calendar-outline',
    'Schedule-share': 'share-social-outline',
    Sparkles: 'sparkles-outline',
    'Sparkles-White': 'sparkles',
    'Store-talk': 'chatbubbles-outline',
  },
  'sollant30/scheduling': {
    Frame: 'options-outline',
  },
};

/**
 * Reads each icon as text and hands it unchanged to writeGenerated. Under v15, for example,
 * Frozen: 'snow-outline' reads node_modules/ionicons/dist/svg/snow-outline.svg and becomes
 * assets/svg/v15/Frozen.svg. One icon may serve several names: the same file is also Snow in the
 * '' folder. An icon that the package lacks makes readFileSync throw, which leaves the later
 * pictures unwritten.
 */
export function writePictures(): void {
  // A folder key may hold several levels, as in 'sollant30/mail', because it goes into the path as
  // it stands. The '' key leaves an empty part, assets/svg//Snow.svg, where the file system counts
  // the doubled slash as one.
  for (const [folder, pictures] of Object.entries(PICTURES))
    for (const [name, icon] of Object.entries(pictures))
      writeGenerated(
        `assets/svg/${folder}/${name}.svg`,
        readFileSync(`${ICONS}/${icon}.svg`, 'utf8'),
      );
}

/** A complaint for each picture or sound that code names but the build lacks. */
export function checkPictures(literals: readonly Literal[]): string[] {
  // The first filter keeps a text only if it is an asset path from start to end, with or without a
  // leading ./ or /. The second drops those found in either folder. join absorbs the leading part,
  // so '/assets/a.png' is looked up as public/assets/a.png and generated/assets/a.png. Nothing is
  // merged: three literals that name the same missing file give three complaints, each with its
  // own place.
  return literals
    .filter(({ text }) => /^(\.?\/)?assets\/.+\.(gif|jpe?g|mp3|png|svg|wav)$/.test(text))
    .filter(({ text }) => !['public', 'generated'].some((folder) => existsSync(join(folder, text))))
    .map(({ text, place }) => `${place}: there is no ${text}`);
}
