const OPENED_PROTOCOLS = ['http:', 'https:', 'mailto:', 'tel:'];

/** A web address as authors write it: they often leave the scheme out. */
export function withScheme(address: string): string {
  const url = address.trim();
  return /^[a-z][a-z+-]*:/i.test(url) ? url : `https://${url}`;
}

/**
 * An address from a record or from outside HTML, if the app may open it. Other schemes run scripts (`javascript:`,
 * `data:`, `blob:`), read the device or start other apps, and a relative address would lead into the app itself.
 */
export function openableAddress(address: string | null | undefined): URL | undefined {
  try {
    const url = new URL(address ?? '');
    return OPENED_PROTOCOLS.includes(url.protocol) ? url : undefined;
  } catch {
    return undefined;
  }
}

/** The folder of the portal under which all of its operations lie. */
export const WS_ROOT = 'tqbws';

/** Whether the address is an operation of the portal. Tapping such a link would run it with the user's session. */
export function isPortalOperation({ pathname }: URL): boolean {
  try {
    return decodeURIComponent(pathname)
      .split(/[\\/]+/)
      .includes(WS_ROOT);
  } catch {
    return true;
  }
}
