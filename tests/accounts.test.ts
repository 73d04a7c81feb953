/*
 * Drives the app in a browser through changing roles, registering and resetting a password, and
 * sending a question to support. Each test opens its own page, acts as a user would, and then
 * checks the screen, the requests that the portal received or the records it stored. Some tests
 * make the portal or the browser fail on purpose, and there the order in which waits, routes and
 * taps are set up decides whether the intended situation arises at all.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import { supportQuestions } from '../portal/areas/session/profile/contact';
import { useApp } from './app';
import { openTask, taskScreen } from './perform-steps';
import { findPortal, logIn, readAlert, seeHome } from './steps';

const app = useApp();

/**
 * Calls the menu element's own open method, so it works from any screen that has the menu, whether
 * or not a menu button is in view.
 */
async function openMenu(page: Page) {
  const menu = page.locator('ion-menu');
  await menu.evaluate((element: HTMLIonMenuElement) => element.open());
  return menu;
}

describe('a role', () => {
  /** Expects the user's name and role in the menu. Returns the button that leads to the other roles. */
  const seeRole = async (page: Page, name: string, role: string) => {
    // Waits for the home screen first, because a change of role loads it anew and the menu of the
    // previous role could otherwise be read.
    await seeHome(page);
    const user = (await openMenu(page)).getByTitle('Change Role');
    await user.getByText(name).waitFor();
    await user.getByText(role).waitFor();
    return user;
  };
  // Waits until the modal has gone, then checks the choice through the field's accessible name,
  // for example "Org required Maple Street".
  const choose = async (page: Page, field: string, choice: string) => {
    await page.getByRole('button', { name: field }).click();
    await page.locator('ion-modal').getByText(choice).click();
    await page.locator('ion-modal').waitFor({ state: 'detached' });
    await page.getByRole('button', { name: `${field} required ${choice}` }).waitFor();
  };

  it('changes to another store, to that of a colleague, and back', async () => {
    const page = await app.openAs('grace.lindt');
    await (await seeRole(page, 'Lindt, Grace', 'Maple Street · Store manager')).click();
    await page.getByRole('button', { name: 'Dunvale' }).click();
    await (await seeRole(page, 'Lindt, Grace', 'Dunvale · Store manager')).click();
    await page.getByRole('button', { name: 'Reduce Role' }).click();
    await choose(page, 'Org', 'Maple Street');
    await choose(page, 'Position', 'Associate');
    await choose(page, 'Employee', 'Herrera, Luis');
    await page.getByRole('button', { name: 'Save' }).click();
    await (await seeRole(page, 'Herrera, Luis', 'Maple Street · Associate')).click();
    await page.locator('app-focus-list').getByText('Maple Street').click();
    await seeRole(page, 'Lindt, Grace', 'Maple Street · Store manager');
  });

  it('is not left again for what was refused on the way there', async () => {
    const page = await openTask(app, 'Store walk', 'grace.lindt');
    // The first request must have reached the portal before the route below is set, or it would be
    // held there as well.
    await expect.poll(() => app.requestsTo('/getTimeToNodeExpired')).toHaveLength(1);
    await taskScreen(page).getByRole('radio').first().click();
    // The login for the new store ends the session in which the app still asks for the task's expiry.
    const login = page.waitForRequest('**/loginPostEncode');
    // Two routes wait for each other in a fixed order. The new login is sent but held, the expiry
    // request is then answered with "Login Failed", and only after that may the login go on. There
    // is no deadlock, because waitForRequest resolves when the request is issued, not when it is
    // answered. If the app asked for no expiry in that time, the login would stay held and the
    // test would time out.
    const refused = new Promise<void>((resolve) => {
      void page.route('**/getTimeToNodeExpired', async (route) => {
        await login;
        await route.fulfill({ json: { message: 'Login Failed' } });
        resolve();
      });
    });
    await page.route('**/loginPostEncode', (route) => refused.then(() => route.continue()));
    await (await openMenu(page)).getByTitle('Change Role').click();
    await page.getByRole('button', { name: 'Dunvale' }).click();
    await seeRole(page, 'Lindt, Grace', 'Dunvale');
    // A second login here would mean that the late refusal had made the app leave the new role
    // again.
    expect(app.requestsTo('/loginPostEncode')).toHaveLength(1);
  });

  it('stays as it was when the portal refuses another', async () => {
    const page = await app.openAs('grace.lindt');
    await (await seeRole(page, 'Lindt, Grace', 'Maple Street')).click();
    const reply = { successful: false, message: 'Dunvale is closed today.' };
    // The failure stays in force until recover is called, so it is set just before the tap that
    // should meet it.
    const recover = app.portal.fail('/mobileSecurityServer/loginPostEncode', { reply });
    await page.getByRole('button', { name: 'Dunvale' }).click();
    await readAlert(page, 'closed today');
    recover();
    const pressed = page.locator('app-focus-list [aria-pressed=true]');
    // The list must still mark the old store, not the one that was tapped and refused.
    await expect.poll(() => pressed.innerText()).toBe('Maple Street');
  });
});

describe('an account', () => {
  it('is made, and gets a new password by its security questions', async () => {
    const page = await app.open();
    await findPortal(page);
    await page.getByRole('button', { name: 'Register' }).click();
    const form = page.locator('app-register');
    // Submitting the empty form must be stopped in the app itself, which the empty list of
    // requests confirms.
    await form.getByRole('button', { name: 'Submit' }).click();
    await form.getByText('Username is required.').waitFor();
    expect(app.requestsTo('/saveRegister')).toEqual([]);
    // Typed into whatever has the focus, so this also checks that the refused form has moved the
    // focus to the username.
    await page.keyboard.type('nina.berg');
    // Without exact, the name would match "Confirm Password" too.
    await form.getByRole('textbox', { name: 'Password', exact: true }).fill('cellar');
    await form.getByLabel('Confirm Password').fill('cellar');
    await form.getByLabel('Answer One').fill('Elm School');
    await form.getByLabel('Answer Two').fill('Lakeside');
    await form.getByText('Submit').click();
    await page.getByText('Successfully Registered').waitFor();

    await page.getByRole('button', { name: 'Forgot Password?' }).click();
    await page.getByLabel('Unique ID').fill('nina.berg');
    await page.getByText('Next').click();
    // A wrong answer must leave the user at the same question, so the right one is then filled
    // into the same field.
    await page.getByLabel('Answer One').fill('Oak School');
    await page.getByText('Next').click();
    await readAlert(page, 'not correct');
    await page.getByLabel('Answer One').fill('Elm School');
    await page.getByText('Next').click();
    await page.getByLabel('Answer Two').fill('Lakeside');
    await page.getByText('Next').click();
    await page.getByLabel('New Password').fill('garden');
    await page.getByLabel('Confirm Password').fill('garden');
    await page.getByText('Submit').click();
    await page.locator('app-reset-password').waitFor({ state: 'detached' });
    // Only a login with the new password proves that the portal took the change.
    await logIn(page, { user: 'nina.berg', password: 'garden' });
    await seeHome(page);
  });
});

describe('a question to support', () => {
  it('waits for its attachments and names the one that cannot be read', async () => {
    const page = await app.openAs('maya.ortiz');
    // Delays each file read by a second, so that Save is tapped while the files are still being
    // read. For invoice.pdf an error event replaces the read. The outer function must not be an
    // arrow function, since it needs the reader as its this.
    await page.evaluate(`{
      const read = FileReader.prototype.readAsDataURL;
      FileReader.prototype.readAsDataURL = function (file) {
        const isBroken = file.name === 'invoice.pdf';
        const go = () => (isBroken ? this.dispatchEvent(new Event('error')) : read.call(this, file));
        setTimeout(go, 1000);
      };
    }`);
    const menu = await openMenu(page);
    await menu.getByText('Contact Us').click();
    await page.getByLabel('What is your question?').fill('How do I print a label?');
    await page.getByLabel('Email Address').fill('maya@example.com');
    // Started before the tap and awaited after it: the chooser could otherwise open before
    // anything listens.
    const chooser = page.waitForEvent('filechooser');
    await page.getByText('Attach file').click();
    const file = (name: string) => ({
      name,
      mimeType: 'application/pdf',
      buffer: Buffer.from('%PDF'),
    });
    await (await chooser).setFiles([file('label.pdf'), file('invoice.pdf')]);
    await page.getByText('Save').click();
    await readAlert(page, /could not be read: invoice.pdf/);
    // One unreadable file holds back the whole question, so the readable one is not sent alone.
    expect(app.portal.store.records(supportQuestions)).toEqual([]);

    await page.getByLabel('Remove invoice.pdf').click();
    await page.getByText('Save').click();
    await page.getByText('Your question has been sent.').waitFor();
    // Goes into a regular expression unescaped. That works because the base64 of "%PDF" is
    // "JVBERg==", which has no character with a special meaning there.
    const content = `data:image/jpeg;base64,${btoa('%PDF')}`;
    expect(app.portal.store.records(supportQuestions)).toMatchObject([
      {
        question: 'How do I print a label?',
        attchments: [expect.stringMatching(new RegExp(`^\\d+\\.pdf;FILENAME;${content}$`))],
      },
    ]);
  });
});
