import { describe, expect, it } from 'vitest';
import { useApp } from './app';
import { findPortal, logIn, openFromMenu, readAlert, seeHome } from './steps';

describe('a session', () => {
  const app = useApp();

  it('leads from the first start to home, and back there after a reload', async () => {
    const page = await app.open();
    await findPortal(page);
    await page.getByRole('button', { name: 'Login' }).click();
    await page.getByText('Password is required.').waitFor();
    await logIn(page, { password: 'wrong' });
    await readAlert(page, 'not correct');
    await logIn(page, { remember: true });
    await seeHome(page);
    expect(page.url()).not.toContain('token');

    await page.reload();
    await seeHome(page);
    await page.goto(new URL('settings;n=5', app.portal.url).href);
    await seeHome(page);
    await page.getByRole('heading', { name: 'Maya' }).waitFor();
  });

  it('leaves nothing of its user behind', async () => {
    const page = await app.open();
    await findPortal(page);
    await logIn(page, { remember: true });
    await seeHome(page);
    await openFromMenu(page, 'Settings');
    await page.locator('app-settings').getByRole('button', { name: 'Back' }).click();
    await openFromMenu(page, 'Log Out');
    await page.getByRole('heading', { name: 'Login' }).waitFor();

    await page.goBack();
    await page.waitForTimeout(1000);
    await expect.poll(() => page.getByText('Maya').count()).toBe(0);
    await page.goto(new URL('widget-main', app.portal.url).href);
    await page.getByRole('heading', { name: 'Login' }).waitFor();
    const kept = await page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }));
    expect(kept).not.toContain('maya');
  });

  it('outlives a portal that is down at the start', async () => {
    const page = await app.open();
    await findPortal(page);
    await logIn(page, { remember: true });
    await seeHome(page);

    const portalIsBack = app.portal.fail('*', { status: 503 });
    await page.reload();
    await readAlert(page, 'Please make sure the server url is correct.');
    portalIsBack();
    await page.getByRole('button', { name: 'Save' }).click();
    await seeHome(page);
  });

  it('begins with an agreement where the portal asks for one', async () => {
    const page = await app.open();
    await findPortal(page);
    await logIn(page, { user: 'tom.wagner' });
    await page.getByRole('button', { name: 'Cancel' }).click();
    await page.getByRole('alertdialog').waitFor({ state: 'detached' });
    expect(page.url()).toContain('login');
    await page.getByRole('button', { name: 'Login' }).click();
    await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
    await seeHome(page);
  });

  it('speaks the language of its user', async () => {
    const page = await app.open();
    await findPortal(page);
    await logIn(page, { user: 'luis.herrera' });
    await seeHome(page);
    await openFromMenu(page, 'Cerrar sesión');
    await page.getByRole('heading', { name: 'Iniciar sesión' }).waitFor();
  });
});
