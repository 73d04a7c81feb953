import { shippedPicture } from '@app/common/shipped-picture';

export const HOME_ICON = 'assets/svg/sollant30/footer-menu/Home.svg';
export const MORE_ICON = 'assets/svg/sollant30/footer-menu/More.svg';
const ICON_OF_NAMELESS = 'assets/svg/sollant30/footer-menu/Comms.svg';

/** Icons that have a filled version for the active tab. */
const FILLED =
  /\/footer-menu\/(AssociateManagement|Comms|Ess|Home|Journal|More|Reports|TA|Task|TeamSchedule|Tickets)\.svg$/;

/** The picture of a footer entry, which the portal names or gives by its path. */
export function footerIcon(icon: string): string {
  return shippedPicture(addressOf(icon)) ?? ICON_OF_NAMELESS;
}

function addressOf(icon: string): string {
  if (!icon.includes('/') && !icon.endsWith('.svg'))
    return `assets/svg/sollant30/footer-menu/${icon}.svg`;
  return icon.startsWith('assets/') ? icon : `assets/${icon}`;
}

export function toActiveIconSrc(icon: string, active: boolean): string {
  return active && FILLED.test(icon) ? icon.replace(/\.svg$/, '-active.svg') : icon;
}
