import type { Page } from 'playwright-core';
import type { useApp } from './app';
import { idle } from './screen-steps';
import { logIn } from './steps';

/** The portal's option under which a supervisor's requests open as the flat list. */
export const CLASSIC = { configuration: { USE_SOLLANT30_DASHBOARD: 'false' } };

/** Waits until the page with this element is on top and its transition has ended. */
export async function arrive(page: Page, selector: string): Promise<void> {
  await page.locator(`${selector}:not(.ion-page-hidden):last-child`).waitFor();
  await idle(page);
}

/** Opens the flat list of a supervisor's requests. The app must run with `CLASSIC`. */
export async function openRequestList(
  app: ReturnType<typeof useApp>,
  user = 'grace.lindt',
): Promise<Page> {
  const { origin } = new URL(app.portal.url);
  const localStorage = [{ name: 'kerova.portal_url', value: `${origin}/` }];
  const storageState = { cookies: [], origins: [{ origin, localStorage }] };
  const page = await app.open('', { reducedMotion: 'reduce', storageState });
  await logIn(page, { user });
  await page.locator('app-common-footer').getByRole('button', { name: 'Quick Links' }).click();
  await page
    .locator('app-sollant-quick-links-panel')
    .getByRole('button', { name: 'Manage Requests' })
    .click();
  await arrive(page, 'app-sup-request-list');
  return page;
}
