import DOMPurify from 'dompurify';
import { isAbsolute, leadsToOperation, openableAddress } from './outside-address';

/** Attributes whose address the browser loads without a tap. */
const LOADED = ['src', 'srcset', 'poster', 'background'];

function isSafeLink(address: string): boolean {
  const url = openableAddress(address);
  return !!url && !leadsToOperation(url.pathname);
}

/** Removes the address of each link that the app would not open, or that leads to an operation of the portal. */
export function removeUnsafeLinks(content: ParentNode, keepsLink = isSafeLink): void {
  for (const link of content.querySelectorAll('a[href], area[href]'))
    if (!keepsLink(link.getAttribute('href') ?? '')) link.removeAttribute('href');
}

/** Removes the pictures and films whose address is an operation of the portal. */
function removeUnsafeMedia(content: ParentNode): void {
  for (const element of content.querySelectorAll<HTMLElement>(
    `[${LOADED.join('], [')}], [style]`,
  )) {
    for (const name of LOADED)
      if (leadsToOperation(element.getAttribute(name) ?? '')) element.removeAttribute(name);
    // The parsed style has its addresses without CSS escapes.
    if (leadsToOperation(element.style.cssText)) element.removeAttribute('style');
  }
}

/**
 * Markup from outside, without scripts, event handlers, and what could restyle the app, work its controls or ask for
 * a password. Text formatting, lists, links, images and tables stay, with their classes and styles. A style can
 * still cover the screen, so templates use the `html` pipe, which adds a box around it.
 */
export function sanitizeHtml(markup: string | Node, keepsLink = isSafeLink): string {
  const body = DOMPurify.sanitize(markup, {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ['style', 'form', 'input', 'button', 'select', 'textarea', 'dialog'],
    FORBID_ATTR: ['download', 'for', 'popover'],
    ADD_ATTR: ['target'],
    RETURN_DOM: true,
  }) as HTMLElement;
  removeUnsafeLinks(body, keepsLink);
  removeUnsafeMedia(body);
  return body.innerHTML;
}

/** For markup that is edited and goes back to the portal. Relative links stay: they work on the portal's own pages. */
export function sanitizeEditedHtml(markup: string): string {
  return sanitizeHtml(markup, (address) =>
    isAbsolute(address) ? isSafeLink(address) : !leadsToOperation(address),
  );
}
