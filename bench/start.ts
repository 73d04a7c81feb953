// What the start costs, beside a bare page of the same stack measured in the same run.
import { type BrowserContext, chromium, type Page } from 'playwright-core';
import { startPortal } from '../portal/server';
import { findBrowser } from '../tools/browser';
import { build, FOLDERS, isBuilt } from '../tools/builds';
import { run } from '../tools/programs';
import { firstDownload } from '../tools/size';

const BARE = 'dist/bare';
const ROUNDS = 9;
/** A handheld scanner of the cheaper kind, beside this machine. */
const SLOWDOWN = 4;
/** What the start grants the device to bring its configuration; it is no work of the app. */
const CONFIGURATION_WAIT = 500;

if (!isBuilt('production') && !(await build('production'))) process.exit(1);
if (await run('ng', ['build', 'bare'])) process.exit(1);

const portal = await startPortal({ app: FOLDERS.production });
const barePages = await startPortal({ app: BARE });
const browser = await chromium.launch({ executablePath: findBrowser() });

const app = await browser.newContext();
const bare = await browser.newContext();
await choosePortal(await app.newPage());
const times = { app: [] as number[], bare: [] as number[] };
for (let round = 0; round < ROUNDS; round++) {
  times.bare.push(await timeToInput(bare, barePages.url, 'input'));
  times.app.push((await timeToInput(app, portal.url, '#password')) - CONFIGURATION_WAIT);
}
await browser.close();
await Promise.all([portal.close(), barePages.close()]);

report(
  'First download',
  'KB',
  firstDownload(FOLDERS.production) / 1000,
  firstDownload(BARE) / 1000,
);
report('Time to a usable login', 'ms', median(times.app), median(times.bare));

/** Names the portal in the settings, as someone does once on a new device. */
async function choosePortal(page: Page): Promise<void> {
  await page.goto(portal.url);
  await page.locator('#company').fill(portal.url);
  await page.locator('ion-footer .primary').click();
  await page.locator('#password').waitFor();
  await page.close();
}

/** Milliseconds from the call of the address to a field that can be typed in, with nothing in the browser's cache. */
async function timeToInput(context: BrowserContext, url: string, field: string): Promise<number> {
  const page = await context.newPage();
  const devTools = await context.newCDPSession(page);
  await devTools.send('Network.clearBrowserCache');
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  await page.goto(url, { waitUntil: 'commit' });
  const usable = await page.waitForFunction(
    (selector) => {
      const input = document.querySelector(selector);
      const shown = input?.checkVisibility({ opacityProperty: true, visibilityProperty: true });
      return shown && performance.now();
    },
    field,
    { polling: 'raf' },
  );
  const time = Number(await usable.jsonValue());
  await page.close();
  return time;
}

function median(values: number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];
}

function report(name: string, unit: string, ours: number, theirs: number): void {
  const figures = `${ours.toFixed(0)} ${unit} against ${theirs.toFixed(0)} ${unit}`;
  console.log(`${name}: ${(ours / theirs).toFixed(2)} times the bare page (${figures})`);
}
