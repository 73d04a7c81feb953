import { platform } from './platform';

export interface BrowserWindow {
  /** Calls after every page load; missing where the browser does not tell of them. */
  onLoaded?(listener: () => void): void;
  /** What the open page keeps in its session storage under a key. */
  read(key: string): Promise<string | null>;
  onClosed(listener: () => void): void;
  show(): void;
  close(): void;
}

export interface WindowOptions {
  hidden?: boolean;
  /** Forgets earlier cookies, caches and data. */
  cleared?: boolean;
}

/** The part of the shell's in-app browser that is used here. */
interface ShellWindow {
  addEventListener(event: 'loadstop' | 'exit', listener: () => void): void;
  executeScript(script: { code: string }, done: (results?: unknown[]) => void): void;
  show(): void;
  close(): void;
}

interface Shell {
  cordova?: {
    InAppBrowser?: { open(url: string, target: string, options?: string): ShellWindow };
  };
}

/** Opens a page over the app, without an address bar. */
export function openWindow(url: string, options: WindowOptions = {}): BrowserWindow {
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
    show: () => opened.show(),
    close: () => opened.close(),
  };
}

/** Opens an address outside the app: a page, or a store's link that its own app takes. */
export function openSystemBrowser(url: string): void {
  const browser = shellBrowser();
  if (browser) browser.open(url, '_system');
  else openTab(url, false);
}

function shellBrowser(): NonNullable<Shell['cordova']>['InAppBrowser'] {
  return platform.isNative ? (window as Window & Shell).cordova?.InAppBrowser : undefined;
}

/** A tab of its own tells the app nothing. */
function openTab(url: string, hidden: boolean): BrowserWindow {
  if (!hidden) window.open(url, '_blank', 'noopener');
  const nothing = (): void => undefined;
  return { read: () => Promise.resolve(null), onClosed: nothing, show: nothing, close: nothing };
}
