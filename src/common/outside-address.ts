const OPENED_PROTOCOLS = ['http:', 'https:', 'mailto:', 'tel:'];

/** A web address as authors write it: they often leave the scheme out. */
export function withScheme(address: string): string {
  const url = address.trim();
  return /^[a-z][a-z+-]*:/i.test(url) ? url : `https://${url}`;
}

/** Whether an address leads out of the app, however it is written: browsers ignore control characters in it. */
export function isAbsolute(address: string | null): boolean {
  return !!urlOf(address);
}

/**
 * An address from a record or from outside HTML, if the app may open it. Other schemes run scripts (`javascript:`,
 * `data:`, `blob:`), read the device or start other apps, and a relative address would lead into the app itself.
 */
export function openableAddress(address: string | null | undefined): URL | undefined {
  const url = urlOf(address);
  // "https:name/file" has a host when it stands alone, but on a page of that scheme it is a relative address.
  const isSameOnPage = url?.href === urlOf(address, document.baseURI)?.href;
  return url && isSameOnPage && OPENED_PROTOCOLS.includes(url.protocol) ? url : undefined;
}

function urlOf(address: string | null | undefined, base?: string): URL | undefined {
  try {
    return new URL(address ?? '', base);
  } catch {
    return undefined;
  }
}

/** The folder of the portal under which all of its operations lie. */
export const WS_ROOT = 'tqbws';
const OPERATION = new RegExp(`\\b${WS_ROOT}\\b`, 'i');

/**
 * Whether an address, or a style with addresses, leads to an operation of the portal. A tap on such a link, or the mere
 * sight of such a picture, would run it with the user's session.
 */
export function leadsToOperation(text: string): boolean {
  // Browsers leave line breaks and tabs out of an address.
  const plain = text
    .replace(/[\t\r\n]/g, '')
    .replace(/%([\da-f]{2})/gi, (_, code) => String.fromCharCode(parseInt(code, 16)));
  return OPERATION.test(plain);
}
