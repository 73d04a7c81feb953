import type { Page } from 'playwright-core';

/** The first steps on a new device: finds the company by its keyword, and opens the login. */
export async function findPortal(page: Page): Promise<void> {
  await page.getByLabel('Company').fill('kerova');
  await page.getByRole('button', { name: 'Kerova Markets' }).click();
  await page.getByRole('button', { name: 'Save' }).click();
  await page.getByRole('heading', { name: 'Login' }).waitFor();
}

export async function logIn(
  page: Page,
  { user = 'maya.ortiz', password = 'store', remember = false } = {},
): Promise<void> {
  await page.getByLabel('UserID').fill(user);
  await page.getByRole('textbox', { name: 'Password' }).fill(password);
  if (remember) await page.getByLabel('Remember me').check();
  await page.getByRole('button', { name: 'Login' }).click();
}

/** Waits until the home screen is shown and the page that led to it is gone. */
export async function seeHome(page: Page): Promise<void> {
  await page.locator('app-login, app-settings, app-startup').first().waitFor({ state: 'detached' });
  await page.waitForURL(/\/(widget|dashboard)-main$/);
}

/** Waits for all data of the classic home: until the last card is loaded, a tap only shows a message to wait. */
export async function seeClassicHome(page: Page): Promise<void> {
  const loaded = page.locator('app-dashboard-main .fact').getByText('Home', { exact: true });
  do {
    await loaded.waitFor();
    // The home can seem loaded between two cards.
    await page.waitForTimeout(500);
  } while (!(await loaded.isVisible()));
}

/** Opens the user's own menu on the home screen, and one of its entries. */
export async function openFromMenu(page: Page, entry: string | RegExp): Promise<void> {
  const home = page.locator('app-widget-main');
  await home.getByRole('button', { name: /Open profile menu|Abrir menú/ }).click();
  await page.locator('ion-menu').getByRole('button', { name: entry }).click();
}

/** Opens the developer page without a reload, after which the app would not know the portal's settings yet. */
export function openDeveloperPage(page: Page): Promise<void> {
  return page.evaluate(() => {
    history.pushState(null, '', '/developer');
    dispatchEvent(new PopStateEvent('popstate'));
  });
}

/** Expects an alert with this text, and closes it. */
export async function readAlert(page: Page, text: string | RegExp): Promise<void> {
  const alert = page.locator('ion-alert');
  await alert.getByText(text).waitFor();
  await alert.getByRole('button', { name: /OK|Aceptar/ }).click();
  await alert.waitFor({ state: 'detached' });
}
