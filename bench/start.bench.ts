// What the start costs, beside a bare page of the same stack measured in the same run.
import type { BrowserContext } from 'playwright-core';
import { SAMPLE_PASSWORD } from '../portal/areas/session/accounts';
import { firstDownload } from '../tools/size';
import { BARE_FOLDER, type Bench, slowDown } from './bench';
import { median, report, ROUNDS, watchOpening } from './measure';
import { UnwatchedPage } from './unwatched-page';

const USER = 'maya.ortiz';
/** The home screen once all cards have their data. */
const FILLED_HOME = 'app-widget-main .cards:has(app-card-frame):not(:has([aria-busy=true]))';

/** How long the start waits for the device's configuration, which is not the app's own time. */
const CONFIGURATION_WAIT = 500;

export default async function measureStart(bench: Bench): Promise<void> {
  const login = await bench.openLogin();
  const app = login.context();
  await login.close();
  const bare = await bench.browser.newContext({ viewport: login.viewportSize() });
  const times = { app: [] as number[], bare: [] as number[] };
  for (let round = 0; round < ROUNDS; round++) {
    times.bare.push(await timeToInput(bare, bench.barePortal.url, 'input'));
    times.app.push(
      (await timeToInput(app, bench.portal.url, 'app-login input')) - CONFIGURATION_WAIT,
    );
  }
  const kilobytes = (folder: string) => firstDownload(folder) / 1000;
  report('First download', 'KB', kilobytes(bench.appFolder), kilobytes(BARE_FOLDER));
  report('Time to a usable login', 'ms', median(times.app), median(times.bare));
  await measureHome(bench);
}

async function measureHome({ browser, portal }: Bench): Promise<void> {
  const page = await UnwatchedPage.open(browser, portal.url);
  await page.evaluate((url) => localStorage.setItem('kerova.portal_url', url), portal.url);
  await page.slowDown();
  const times: number[] = [];
  for (let round = 0; round <= ROUNDS; round++) {
    // The login is not remembered, so a reload leads back to the login page.
    await page.reload();
    await page.evaluate(fillLogin, [USER, SAMPLE_PASSWORD]);
    const time = page.evaluate(watchOpening, { request: '/loginPost', shows: FILLED_HOME });
    await page.evaluate(() => document.querySelector<HTMLElement>('app-login .submit')?.click(), 0);
    times.push(await time);
  }
  const title = "From the login's reply to a filled home";
  report(title, 'ms', median(times.slice(1)));
  report(`${title}, the first time`, 'ms', times[0]);
}

/** Runs in the page. Waits two seconds, since nobody logs in faster. */
async function fillLogin(texts: string[]): Promise<void> {
  const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time));
  const fields = () => document.querySelectorAll<HTMLInputElement>('app-login .field input');
  while (fields().length < texts.length) await pause(100);
  fields().forEach((field, n) => {
    if (!texts[n]) return;
    field.value = texts[n];
    field.dispatchEvent(new Event('input', { bubbles: true }));
  });
  await pause(2000);
}

/** Milliseconds from loading the address to a field that can be typed in, with an empty browser cache. */
async function timeToInput(context: BrowserContext, url: string, field: string): Promise<number> {
  const page = await context.newPage();
  const devTools = await context.newCDPSession(page);
  await devTools.send('Network.clearBrowserCache');
  await slowDown(page);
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
