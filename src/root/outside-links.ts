import { isAbsolute } from '@app/common/outside-address';
import { openSystemBrowser } from '@app/device/in-app-browser';

/** Opens tapped links outside the app, wherever they are: in a message, an alert or a Word file. */
export function initLinkOnclickEvent(): void {
  // In the capture phase, which also gets clicks whose propagation a row stops.
  document.addEventListener('click', openOutside, { capture: true });
}

function openOutside(event: MouseEvent): void {
  const link = event.composedPath().find(isOutsideLink);
  if (!link) return;
  event.preventDefault();
  if (!link.isContentEditable) openSystemBrowser(link.href);
}

/** Relative links and downloads are the app's own: outside markup has neither, except while it is edited. */
function isOutsideLink(target: EventTarget): target is HTMLAnchorElement {
  return (
    target instanceof HTMLElement &&
    target.matches('a[href]:not([download]), area[href]') &&
    isAbsolute(target.getAttribute('href'))
  );
}
