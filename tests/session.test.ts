/*
 * Runs the app in a real browser against a portal under the test's control, and follows a login
 * from its start to its end: reload, logout, second tab, failed or late answers, and a session the
 * portal ends early. A test enters either through app.open, findPortal and logIn, which show the
 * login itself, or through app.openAs, which already has a user. Steps then wait for what the
 * screen shows, and seeHome is the usual proof that a session has begun. Where two tabs matter,
 * the second is a new page of the first one's context, so that both share cookies and local
 * storage.
 */
import { describe, expect, it } from 'vitest';
import { substitutes } from '../portal/areas/session/focus';
import { useApp } from './app';
import { screen, stayOnBack } from './screen-steps';
import { findPortal, logIn, openFromMenu, readAlert, seeHome } from './steps';

describe('a session', () => {
  const app = useApp();

  it('leads from the first start to home, and back there after a reload', async () => {
    const page = await app.open();
    await findPortal(page);
    // The missing password is reported without anything to close, so logIn can fill the form right
    // after. The wrong password brings an alert, which readAlert has to close before the third
    // attempt.
    await page.getByRole('button', { name: 'Login' }).click();
    await page.getByText('Password is required.').waitFor();
    await logIn(page, { password: 'wrong' });
    await readAlert(page, 'not correct');
    // The reloads below depend on this: without "Remember me", a reload leads to the login, as the
    // test of the settings shows.
    await logIn(page, { remember: true });
    await seeHome(page);
    // An address stays in the history of the browser and is easily copied, so the token must not
    // be part of it.
    expect(page.url()).not.toContain('token');

    await page.reload();
    await seeHome(page);
    // Loads the app anew at an inner address. seeHome wants the settings gone and an address that
    // ends in "-main", so this passes only if the start leads home instead of to the address asked
    // for.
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
    // openFromMenu looks for the menu button inside the home screen, so the settings have to be
    // left before the logout.
    await page.locator('app-settings').getByRole('button', { name: 'Back' }).click();
    await openFromMenu(page, 'Log Out');
    await page.getByRole('heading', { name: 'Login' }).waitFor();

    await page.goBack();
    // The poll below is content with its first count of 0, which could come before going back has
    // had any effect. The pause gives a page that wrongly returns the time to show the name.
    await page.waitForTimeout(1000);
    await expect.poll(() => page.getByText('Maya').count()).toBe(0);
    await page.goto(new URL('widget-main', app.portal.url).href);
    await page.getByRole('heading', { name: 'Login' }).waitFor();
    // One string holds the keys and values of both storages, so a single search covers them. It
    // looks for "maya" as written in the user ID maya.ortiz.
    const kept = await page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }));
    expect(kept).not.toContain('maya');
  });

  // The first entry of a row only completes the title; the second is the path that fails. With "*"
  // the start already fails at its first request, with the other path only when it logs in.
  it.each([
    ['configuration', '*'],
    ['login', '/mobileSecurityServer/loginPostEncode'],
  ] as const)('outlives a portal that is down at the %s', async (_, path) => {
    const page = await app.openAs('maya.ortiz', { remember: true });
    // Set after openAs, so that the first login still works and the reload is what meets the 503.
    // The returned function ends the failure, and has to be called before "Try Again".
    const portalIsBack = app.portal.fail(path, { status: 503 });
    await page.reload();
    await page.getByText('The portal cannot be reached').waitFor();
    portalIsBack();
    await page.getByRole('button', { name: 'Try Again' }).click();
    await seeHome(page);
  });

  it('begins with the late answer of a slow portal', async () => {
    const page = await app.openAs('maya.ortiz', { remember: true });
    // Has to come before the reload: the timers of the starting page must belong to this clock, or
    // fastForward could not move them.
    await page.clock.install();
    let answer = (): void => undefined;
    // The executor runs at once, so from here on answer is the resolve function; the empty
    // function before it only gives the variable a value until then. The route holds the request
    // for the configuration until answer is called.
    const answered = new Promise<void>((resolve) => (answer = resolve));
    await page.route('**/getSystemConfiguration', (route) => answered.then(() => route.continue()));
    await page.reload();
    // The start shows that it is busy once it waits for the portal.
    await page.locator('.busy').waitFor();
    // Fifteen seconds pass at once for the page, while the request is still held.
    await page.clock.fastForward(15_000);
    await page.getByText('The portal does not answer yet').waitFor();
    // Lets the held request go on to the portal. Nobody taps "Try Again" here, so the start has to
    // carry on by itself.
    answer();
    await seeHome(page);
  });

  it('that cannot begin ends again, and says so', async () => {
    const page = await app.open();
    await findPortal(page);
    // Makes just one write fail: the replacement puts the real setItem back before it throws.
    // Being on the prototype, it applies to localStorage and sessionStorage alike. It is installed
    // after findPortal, so that the failure is left for the login.
    await page.evaluate(() => {
      const { setItem } = Storage.prototype;
      Storage.prototype.setItem = () => {
        Storage.prototype.setItem = setItem;
        throw new TypeError('Full');
      };
    });
    await logIn(page);
    await readAlert(page, 'Unknown Error');
    // Only the button is clicked, so the form must still hold the user and password of the failed
    // attempt.
    await page.getByRole('button', { name: 'Login' }).click();
    await seeHome(page);
  });

  it('is the same in all tabs of a browser', async () => {
    const first = await app.openAs('maya.ortiz');
    const second = await first.context().newPage();
    await second.goto(app.portal.url);
    await second.getByRole('heading', { name: 'Maya' }).waitFor();
    await openFromMenu(second, 'Log Out');
    await second.getByRole('heading', { name: 'Login' }).waitFor();
    // The first tab has done nothing since the logout in the second. Its login form can be filled
    // only if that logout has reached it, and the second tab must then greet Grace without a login
    // of its own.
    await logIn(first, { user: 'grace.lindt' });
    for (const tab of [first, second]) await tab.getByRole('heading', { name: 'Grace' }).waitFor();
  });

  it('asks before it drops what was entered in another tab, and takes all tabs to another store', async () => {
    const first = await app.openAs('grace.lindt');
    const second = await first.context().newPage();
    await second.goto(app.portal.url);
    await seeHome(second);
    await openFromMenu(second, 'Contact Us');
    const question = second.getByLabel('What is your question?');
    await question.fill('How do I print a label?');

    // The question appears in the tab that wants to log out or change the store, not in the one
    // that holds the unsaved input.
    const alert = first.locator('ion-alert');
    await openFromMenu(first, 'Log Out');
    await alert.getByText('in another tab').waitFor();
    await alert.getByRole('button', { name: 'No' }).click();
    await alert.waitFor({ state: 'detached' });
    expect(await question.inputValue()).toContain('print a label');

    const home = second.locator('app-widget-main');
    for (const store of ['Dunvale', 'Maple Street']) {
      await first.getByRole('button', { name: 'Open profile menu' }).click();
      await first.getByTitle('Change Role').click();
      await first.getByRole('button', { name: store }).click();
      // Only the first change asks: after that, the other tab is on the home page without unsaved input.
      if (store === 'Dunvale') await alert.getByRole('button', { name: 'Yes' }).click();
      await home.getByText(store).first().waitFor();
      await home.getByRole('heading', { name: 'Manage Requests' }).waitFor();
    }
  });

  it('that has ended begins again on the spot, in the role of before', async () => {
    const page = await app.openAs('grace.lindt');
    await openFromMenu(page, 'Contact Us');
    await page.getByLabel('What is your question?').fill('How do I print a label?');
    await page.getByLabel('Email Address').fill('grace@example.com');
    const otherTab = await page.context().newPage();
    await otherTab.goto(app.portal.url);
    await seeHome(otherTab);
    // Both tabs have loaded by now, so each finds out only with its next request that its session
    // is over.
    app.portal.sessions.endAll();
    // The home may have asked already, and then the alert covers the button.
    await otherTab.locator('app-common-footer').getByText('Tasks').dispatchEvent('click');
    const otherAlert = otherTab.locator('ion-alert', { hasText: 'The portal has logged you out' });
    await otherAlert.waitFor();
    await otherTab.locator('app-task-manage').getByText('Not loaded').waitFor();
    await page.getByText('Save').click();
    const alert = page.locator('ion-alert');
    // Each pair is the text the alert shows and the password given in reply: "logged you out" gets
    // "wrong", then "not correct" gets "store". Waiting for the text keeps the second password out
    // of the first alert.
    for (const [text, password] of [
      ['The portal has logged you out', 'wrong'],
      ['not correct', 'store'],
    ]) {
      await alert.getByText(text).waitFor();
      await alert.getByRole('textbox').fill(password);
      await alert.getByRole('textbox').press('Enter');
    }
    await alert.waitFor({ state: 'detached' });
    // No password was entered in this tab: the login in the other one has to close its alert too.
    await otherAlert.waitFor({ state: 'detached' });
    // What the other tab could not load is there without a tap on Try Again.
    await screen(otherTab).getByRole('heading', { name: 'Clipboard' }).waitFor();
    // The form is not filled again, so what was entered has to outlive the login.
    await page.getByText('Save').click();
    await page.getByText('Your question has been sent.').waitFor();
  });

  it('that begins again after the user has lost the store goes on in their own', async () => {
    const page = await app.openAs('grace.lindt');
    await page.getByRole('button', { name: 'Open profile menu' }).click();
    await page.getByTitle('Change Role').click();
    await page.getByRole('button', { name: 'Dunvale' }).click();
    await page.locator('app-widget-main').getByText('Dunvale').first().waitFor();
    await openFromMenu(page, 'Contact Us');
    await page.getByLabel('What is your question?').fill('How do I print a label?');
    await page.getByLabel('Email Address').fill('grace@example.com');
    // Grace works in Dunvale as a substitute. The record goes before the sessions end, so that the
    // new login already finds the role gone.
    app.portal.store.records(substitutes).delete('grace.lindt');
    app.portal.sessions.endAll();
    await page.getByText('Save').click();
    const alert = page.locator('ion-alert');
    await alert.getByRole('textbox').fill('store');
    await alert.getByRole('button', { name: 'Login' }).click();
    await page.getByText('You no longer have this role: Dunvale').waitFor();
    await page.locator('app-widget-main').getByText('Maple Street').first().waitFor();
    // The one request is the Save that met the ended session. The login must not repeat it, since
    // the user is now in another store.
    expect(app.requestsTo('/submitContactUs')).toHaveLength(1);
  });

  it('is not remembered any more once Settings says so', async () => {
    const page = await app.openAs('maya.ortiz', { remember: true });
    await openFromMenu(page, 'Settings');
    await page.getByLabel('Remember me').uncheck();
    await stayOnBack(page);
    await page.getByRole('button', { name: 'Save' }).click();
    // Waits for the settings to close, so that the reload does not cut the saving short.
    await page.locator('app-settings').waitFor({ state: 'detached' });
    await page.reload();
    await page.getByRole('heading', { name: 'Login' }).waitFor();
  });

  it('begins with an agreement where the portal asks for one', async () => {
    const page = await app.open();
    await findPortal(page);
    await logIn(page, { user: 'tom.wagner' });
    await page.getByRole('button', { name: 'Cancel' }).click();
    await page.getByRole('alertdialog').waitFor({ state: 'detached' });
    expect(page.url()).toContain('login');
    // Cancelling has led back to a form that is still filled, so the button alone brings the
    // agreement up again.
    await page.getByRole('button', { name: 'Login' }).click();
    await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();
    await seeHome(page);
  });

  it('speaks the language of its user', async () => {
    const page = await app.open();
    await findPortal(page);
    await logIn(page, { user: 'luis.herrera' });
    await seeHome(page);
    // The login was still in English; from here on the labels are Spanish, and they have to stay
    // so on the login after the logout.
    await openFromMenu(page, 'Cerrar sesión');
    await page.getByRole('heading', { name: 'Iniciar sesión' }).waitFor();
  });
});
