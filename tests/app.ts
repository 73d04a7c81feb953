import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, beforeEach, expect } from 'vitest';
import type { PortalOptions } from '../portal/options';
import { type Portal, startPortal } from '../portal/server';
import { findBrowser } from '../tools/browser';
import { FOLDERS } from '../tools/builds';
import { logIn, seeHome } from './steps';

/**
 * What a phone's web view runs before the page: the script of the native shell, which also replaces the page's requests.
 * The web view itself sends each GET, through an address of its own that no browser knows. The frame that plays the in-app
 * browser has none of this.
 */
const SHELL_SCRIPT = `if (self === top) {
  androidBridge = {};
  CapacitorHttpAndroidInterface = { isEnabled: () => true };
  WEBVIEW_SERVER_URL = location.origin;
  ${readFileSync(
    fileURLToPath(
      import.meta.resolve('@capacitor/android/capacitor/src/main/assets/native-bridge.js'),
    ),
    'utf8',
  )}
  const { open } = CapacitorWebXMLHttpRequest;
  CapacitorWebXMLHttpRequest.open = function (method, url) {
    const asked = new URL(url, location.href).searchParams.get('u');
    return open.call(this, method, asked ?? url);
  };
}`;

const SIZES = { phone: { width: 360, height: 740 }, tablet: { width: 820, height: 1180 } };

interface AppOptions extends PortalOptions {
  /** The phone that the browser simulates. */
  device?: 'android' | 'ios';
}

interface PageOptions extends BrowserContextOptions {
  size?: keyof typeof SIZES;
}

/** The shell that the user has chosen in the settings of the device. */
export type Layout = 'new' | 'classic';

interface UserOptions extends PageOptions {
  layout?: Layout;
  /** Keeps the login after a reload. */
  remember?: boolean;
}

/**
 * A browser and a portal of their own for the tests of one file. Every page that is opened is a new device:
 * nothing is stored and nobody logged in. An error that the app did not catch fails the test that met it.
 */
export function useApp({ device, ...portalOptions }: AppOptions = {}) {
  let browser: Browser;
  let portal: Portal;
  const uncaught: string[] = [];
  let lastBefore: Portal['requests'][number] | undefined;

  beforeAll(async () => {
    const app = process.env['APP'] ?? FOLDERS[device ? 'development' : 'production'];
    browser = await chromium.launch({ executablePath: findBrowser() });
    portal = await startPortal({ app, ...portalOptions });
  });
  beforeEach(() => {
    lastBefore = portal.requests.at(-1);
  });
  afterEach(async () => {
    await Promise.all(browser.contexts().map((context) => context.close()));
    expect(uncaught.splice(0)).toEqual([]);
  });
  afterAll(async () => {
    await browser.close();
    await portal.close();
  });

  async function open(path = '', { size = 'phone', ...options }: PageOptions = {}): Promise<Page> {
    const touch = { viewport: SIZES[size], hasTouch: true, isMobile: true };
    const context = await browser.newContext({ ...touch, ...options });
    context.setDefaultTimeout(20_000);
    if (device) await context.addInitScript(SHELL_SCRIPT);
    context.on('weberror', (event) => uncaught.push(String(event.error().stack)));
    // The app's error handler logs uncaught errors to the console, with their stack.
    context.on('console', (message) => {
      if (message.type() === 'error' && /\n\s+at /.test(message.text()))
        uncaught.push(message.text());
    });
    const page = await context.newPage();
    const address = new URL(path, portal.url);
    if (device) address.searchParams.set('device', device);
    await page.goto(address.href);
    return page;
  }

  /** The home screen of this user, on a device that already knows its portal and plays no animations. */
  async function openAs(
    user: string,
    { remember, layout = 'new', ...options }: UserOptions = {},
  ): Promise<Page> {
    const prefix = device ? 'CapacitorStorage' : 'kerova';
    const { origin } = new URL(portal.url);
    const localStorage = [{ name: `${prefix}.portal_url`, value: `${origin}/` }];
    if (layout === 'classic')
      localStorage.push({ name: `${prefix}.USE_SOLLANT30_DASHBOARD_LOCAL`, value: 'false' });
    const origins = [{ origin, localStorage }];
    const storageState = { cookies: [], origins };
    const page = await open('', { reducedMotion: 'reduce', storageState, ...options });
    await logIn(page, { user, remember });
    await seeHome(page);
    return page;
  }

  return {
    get portal() {
      return portal;
    },
    open,
    openAs,

    /** The bodies that the portal got in this test on a path that ends like this, oldest first. */
    requestsTo<Body = unknown>(pathEnd: string): Body[] {
      const { requests } = portal;
      const ofTest = requests.slice(requests.findIndex((one) => one === lastBefore) + 1);
      return ofTest.filter(({ path }) => path.endsWith(pathEnd)).map(({ body }) => body as Body);
    },
  };
}
