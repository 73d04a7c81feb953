import type { Page } from 'playwright-core';
import type { useApp } from './app';
import { arrive } from './screen-steps';
import { logIn } from './steps';

/** The portal's option under which a supervisor's requests open as the flat list. */
export const CLASSIC = { configuration: { USE_SOLLANT30_DASHBOARD: 'false' } };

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
