// What the start costs, beside a bare page of the same stack measured in the same run.
import type { BrowserContext, Page } from 'playwright-core';
import { SAMPLE_PASSWORD } from '../portal/areas/session/accounts';
import { firstDownload } from '../tools/size';
import { BARE_FOLDER, type Bench, slowDown } from './bench';
import { median, report, ROUNDS, timeToFirstFrame } from './measure';

const USER = 'maya.ortiz';
/** Every card has what it shows. */
const FILLED_HOME = 'app-widget-main .cards:has(app-card-frame):not(:has([aria-busy=true]))';

/** What the start grants the device to bring its configuration; it is no work of the app. */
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
  await measureHome(await slowDown(await bench.openLogin()));
}

async function measureHome(page: Page): Promise<void> {
  const times: number[] = [];
  for (let round = 0; round <= ROUNDS; round++) {
    await page.getByLabel('UserID').fill(USER);
    await page.getByRole('textbox', { name: 'Password' }).fill(SAMPLE_PASSWORD);
    const tap = page.getByRole('button', { name: 'Login' });
    times.push(await timeToFirstFrame({ tap, request: '/loginPost', shows: FILLED_HOME }));
    // Nobody asked to be remembered.
    await page.reload();
  }
  const title = "From the login's reply to a filled home";
  report(title, 'ms', median(times.slice(1)));
  report(`${title}, the first time`, 'ms', times[0]);
}

/** Milliseconds from the call of the address to a field that can be typed in, with nothing in the browser's cache. */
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
