/*
 * Takes four screenshots of the opened side menu, in different sessions, themes and sizes. All
 * sessions share one portal and one browser, and the portal's configuration is changed between
 * logins, so their order matters. Importing login from here runs the whole script too.
 */
import { chromium, type Page } from 'playwright-core';
import { startPortal } from './portal/server';
const portal = await startPortal({ app: '/tmp/menus-dist/browser', port: 4361 });
const browser = await chromium.launch({ executablePath: '/usr/bin/chromium' });
export async function login(options: { user?: string; device?: string; size?: [number, number]; night?: boolean; locale?: string } = {}): Promise<Page> {
  const { user = 'maya.ortiz', device = '', size = [360, 740] } = options;
  // The portal outlives the session, so each login sets the theme anew; otherwise night would
  // carry over to the tablet.
  portal.configuration['SOLLANT_THEME'] = options.night ? 'night' : 'day';
  const context = await browser.newContext({ viewport: { width: size[0], height: size[1] }, hasTouch: true, isMobile: true });
  const page = await context.newPage();
  // Attached before goto, so that messages during loading are caught too.
  page.on('console', (m) => { if (m.type() === 'error' || m.type()==='warning') console.log(user, m.type(), m.text().slice(0, 600)); });
  page.on('pageerror', (e) => console.log('pageerror', e.stack));
  await page.goto(portal.url + (device ? `?device=${device}` : ''));
  await page.fill('#company', 'kerova');
  await page.click('text=Kerova Markets');
  await page.click('text=Save');
  await page.waitForURL(/login/);
  await page.fill('#user', user);
  await page.fill('input[type=password]', 'store');
  await page.click('ion-footer .btn.primary, ion-footer .btn');
  await page.waitForURL(/widget-main|dashboard-main/);
  // A closed menu is hidden, and the default would wait until it is visible.
  await page.waitForSelector('ion-menu', { state: 'attached' });
  await page.waitForTimeout(600);
  return page;
}
const open = (page: Page) => page.evaluate(() => (document.querySelector('ion-menu') as any).open());
try {
  const maya = await login();
  await open(maya); await maya.waitForTimeout(500);
  await maya.screenshot({ path: '/tmp/m1.png' });
  // Stays in force for both later logins.
  portal.configuration['USE_SOLLANT30_DASHBOARD'] = 'false';
  const grace = await login({ user: 'grace.lindt', night: true });
  await open(grace); await grace.waitForTimeout(500);
  await grace.screenshot({ path: '/tmp/m2.png' });
  // With the usual root size of 16 px this gives 15 px; the menu stays open, so the two pictures
  // can be compared.
  await grace.evaluate(() => document.documentElement.style.fontSize = '93.75%');
  await grace.waitForTimeout(300);
  await grace.screenshot({ path: '/tmp/m3.png' });
  const tablet = await login({ user: 'bare.user', size: [820, 1180] });
  await open(tablet); await tablet.waitForTimeout(500);
  await tablet.screenshot({ path: '/tmp/m4.png' });
} catch (e) { console.log(e); }
// Reached after a logged failure too; a portal still listening would keep Node running.
await browser.close(); await portal.close();
