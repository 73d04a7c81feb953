import { BuildConfig } from './build-config';

/** A portal's root address ends in one of these folders. */
const ROOT_SEGMENTS = ['/ews/', '/myportal/', '/portal/'];
/** The app's own pages, which a portal can serve right below its root. */
const APP_PAGE = /\/(login|settings|widget-main|dashboard-main|[\w-]+;n=\d+)$/;

/** Completes a portal address from the device's configuration to the root to which requests go. */
export function autoFixUrl(address: string): string {
  if (!address) return address;
  let url = address.startsWith('http') ? address : `http://${address}`;
  const secure = BuildConfig.secure_portal_domain;
  if (secure && url.startsWith('http://') && url.includes(secure))
    url = url.replace('http://', 'https://');
  return rootOf(url);
}

/** An address copied from a browser names a page of the portal; requests go to its root. */
function rootOf(address: string): string {
  const [page] = address.split(/[?#]/);
  let url = page.replace(APP_PAGE, '/');
  if (!url.endsWith('/')) url += '/';
  for (const segment of ROOT_SEGMENTS) {
    const at = url.indexOf(segment);
    if (at > 0) url = url.slice(0, at + segment.length);
  }
  return url;
}

/** The portal address that a person typed or scanned, ending in "/"; null for any other text. */
export function readPortalAddress(text: string | null | undefined): string | null {
  const typed = text?.trim() ?? '';
  const [scheme] = /^https?:\/\//i.exec(typed) ?? [''];
  // A single word without a scheme is a company's keyword, not a host.
  if (!scheme && !/^(localhost|[^/:\s]+\.[^/:\s]+)(:\d+)?([/?#]|$)/i.test(typed)) return null;
  // QR codes are often all capitals.
  const address = (scheme.toLowerCase() || 'https://') + typed.slice(scheme.length);
  return /\s/.test(address) || !hostOf(address) ? null : rootOf(address);
}

/** Empty for a text that is no address. */
export function hostOf(address: string): string {
  try {
    return new URL(address).hostname;
  } catch {
    return '';
  }
}
