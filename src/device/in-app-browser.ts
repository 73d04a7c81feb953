import { openableAddress } from '@app/common/outside-address';
import { platform } from './platform';

/** Files in which a browser runs scripts. */
const ACTIVE_FILE = /\.(svgz?|[sx]?html?|xht|xml|xslt?|mht(ml)?)(;[^/]*)?$/i;

/** For a browser tab, which the app cannot observe, and for an address that was not opened. */
const UNOBSERVED_WINDOW: BrowserWindow = {
  read: () => Promise.resolve(null),
  onClosed: () => undefined,
  close: () => undefined,
};

export interface BrowserWindow {
  /** Called after every page load; missing where the browser does not report them. */
  onLoaded?(listener: () => void): void;
  /** Reads a key of the open page's session storage. */
  read(key: string): Promise<string | null>;
  onClosed(listener: () => void): void;
  close(): void;
}

export interface WindowOptions {
  hidden?: boolean;
  /** Clears earlier cookies, caches and data. */
  cleared?: boolean;
}

/** The part of the shell's in-app browser that is used here. */
interface ShellWindow {
  addEventListener(event: 'loadstop' | 'exit', listener: () => void): void;
  executeScript(script: { code: string }, done: (results?: unknown[]) => void): void;
  close(): void;
}

interface Shell {
  cordova?: {
    InAppBrowser?: { open(url: string, target: string, options?: string): ShellWindow };
  };
}

/** The plug-in has only one window: each of its handles would close whatever is open in it. */
let lastOpened: ShellWindow | undefined;

/** Opens a page over the app, without an address bar. */
export function openWindow(address: string, options: WindowOptions = {}): BrowserWindow {
  return openChecked(address, (url) => openOverApp(url, options)) ?? UNOBSERVED_WINDOW;
}

/** Opens a page, a mail address or a phone number outside the app. */
export function openSystemBrowser(address: string): void {
  openChecked(address, openOutside);
}

/** Opens the app that handles a configured address, which may have that app's own scheme. Throws for a script. */
export function openOtherApp(address: string): void {
  const { protocol, href } = new URL(address);
  if (/^(javascript|vbscript|data|blob|file):$/.test(protocol))
    throw new Error(`"${protocol}" opens no app.`);
  openOutside(href);
}

/** Opens the app's page in a store. The link is the build's own, so it may have the store's scheme. */
export function openStoreLink(link: string): void {
  openOutside(link);
}

/**
 * Every address from outside passes here. Where the portal serves the app too, an SVG or HTML attachment would run
 * with access to the app's storage: it is saved, not shown.
 */
function openChecked<T>(address: string, open: (url: string) => T): T | undefined {
  const url = openableAddress(address);
  if (!url) console.warn('The app opens no address of this kind.');
  else if (url.origin === location.origin && isActiveFile(url)) save(url);
  else return open(address);
  return undefined;
}

function isActiveFile({ pathname }: URL): boolean {
  try {
    return ACTIVE_FILE.test(decodeURIComponent(pathname));
  } catch {
    return true;
  }
}

function save({ href }: URL): void {
  Object.assign(document.createElement('a'), { href, download: '' }).click();
}

function openOverApp(url: string, options: WindowOptions): BrowserWindow {
  const { hidden = false, cleared = false } = options;
  const browser = shellBrowser();
  if (!browser) return openTab(url, hidden);

  const flags = {
    location: false,
    enableViewportScale: true,
    hidden,
    clearcache: cleared,
    cleardata: cleared,
    clearsessioncache: cleared,
  };
  const features = Object.entries(flags).map(([name, on]) => `${name}=${on ? 'yes' : 'no'}`);
  const opened = browser.open(url, '_blank', features.join(','));
  lastOpened = opened;
  return {
    onLoaded: (listener) => opened.addEventListener('loadstop', listener),
    read: (key) =>
      new Promise((resolve) => {
        const code = `sessionStorage.getItem(${JSON.stringify(key)})`;
        opened.executeScript({ code }, (results) => {
          const value = results?.[0] ?? null;
          resolve(value === null ? null : String(value));
        });
      }),
    onClosed: (listener) => opened.addEventListener('exit', listener),
    close: () => {
      if (opened === lastOpened) opened.close();
    },
  };
}

function openOutside(url: string): void {
  const browser = shellBrowser();
  if (browser) browser.open(url, '_system');
  else openTab(url, false);
}

function shellBrowser(): NonNullable<Shell['cordova']>['InAppBrowser'] {
  return platform.isNative ? (window as Window & Shell).cordova?.InAppBrowser : undefined;
}

function openTab(url: string, hidden: boolean): BrowserWindow {
  if (!hidden) window.open(url, '_blank', 'noopener');
  return UNOBSERVED_WINDOW;
}
