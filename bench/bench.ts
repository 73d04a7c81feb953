import { existsSync, readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { type Browser, chromium, type Page } from 'playwright-core';
import { SAMPLE_PASSWORD } from '../portal/areas/session/accounts';
import { type Portal, startPortal } from '../portal/server';
import { findBrowser, installBrowser } from '../tools/browser';
import { build, FOLDERS, isBuilt } from '../tools/builds';
import { run } from '../tools/programs';

/** How much slower than this machine a cheap handheld scanner is. */
export const SLOWDOWN = 4;
const PHONE = { viewport: { width: 360, height: 740 }, hasTouch: true, isMobile: true };

export const BARE_FOLDER = 'dist/bare';

/**
 * What the default export of a `NAME.bench.ts` is given: a browser, a portal of its own with the app, and the bare
 * page to compare with. The setting APP names a build to use; without it the app is built where something changed.
 */
export class Bench {
  private constructor(
    readonly appFolder: string,
    readonly browser: Browser,
    readonly portal: Portal,
    readonly barePortal: Portal,
  ) {}

  static async start(): Promise<Bench> {
    const app = process.env['APP'] ?? (await buildApp());
    await buildBare();
    const browser = await chromium.launch({
      executablePath: findBrowser() ?? (await installBrowser()),
    });
    const portal = await startPortal({ app });
    return new Bench(app, browser, portal, await startPortal({ app: BARE_FOLDER }));
  }

  async close(): Promise<void> {
    await this.browser.close();
    await Promise.all([this.portal.close(), this.barePortal.close()]);
  }

  /** The login screen of a new phone, at full speed. */
  async openLogin(): Promise<Page> {
    const page = await this.newPhone(this.portal.url);
    await page.getByLabel('Company').fill(this.portal.url);
    await page.locator('ion-footer').getByRole('button', { name: 'Save' }).tap();
    await page.getByRole('textbox', { name: 'Password' }).waitFor();
    return page;
  }

  /** This user's home on a new phone, with the processor slowed. */
  async openAs(user: string): Promise<Page> {
    const page = await this.openLogin();
    await page.getByLabel('UserID').fill(user);
    await page.getByRole('textbox', { name: 'Password' }).fill(SAMPLE_PASSWORD);
    await page.getByRole('button', { name: 'Login' }).tap();
    await page.locator('app-login').waitFor({ state: 'detached' });
    await page.waitForLoadState('networkidle');
    return slowDown(page);
  }

  /** The bare page on a new phone, with the processor slowed. */
  async openBare(): Promise<Page> {
    return slowDown(await this.newPhone(this.barePortal.url));
  }

  private async newPhone(url: string): Promise<Page> {
    const context = await this.browser.newContext(PHONE);
    // tsx wraps named functions in this helper, also those that are sent to the page.
    await context.addInitScript('globalThis.__name = (value) => value');
    // With a debugger attached, each logged line takes milliseconds.
    await context.addInitScript('console.log = () => {}');
    const page = await context.newPage();
    await page.goto(url);
    return page;
  }
}

export async function slowDown(page: Page): Promise<Page> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  return page;
}

async function buildApp(): Promise<string> {
  if (!isBuilt('production') && !(await build('production'))) process.exit(1);
  return FOLDERS.production;
}

async function buildBare(): Promise<void> {
  const built = join(BARE_FOLDER, 'index.html');
  const sources = readdirSync('bench/bare').map((file) => join('bench/bare', file));
  const isFresh = (source: string) => statSync(source).mtimeMs < statSync(built).mtimeMs;
  if (existsSync(built) && [...sources, 'package-lock.json'].every(isFresh)) return;
  if (await run('ng', ['build', 'bare'])) process.exit(1);
}
