/*
 * Checks what a logout leaves behind, on the portal and in the browser. The offline cases first
 * drop the request that unregisters the device, so that the session outlives the logout, and then
 * give the app an occasion to end it later. Whether a session lives is read from the portal's own
 * list and not from the screen. The remaining tests cover cached attachments and taps that come
 * before the menu is ready.
 */
import { setTimeout as pause } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import { expect, it, vi } from 'vitest';
import { useApp } from './app';
import { findPortal, logIn, openFromMenu, seeHome } from './steps';

const UNREGISTER = '/mobileSecurityServer/unregisterDevice';
const app = useApp();

async function logOut(page: Page): Promise<void> {
  await openFromMenu(page, 'Log Out');
  await page.getByRole('heading', { name: 'Login' }).waitFor();
}

/**
 * Takes the first cookie of the browser context and looks its value up among the portal's
 * sessions. A cookie has to exist, or reading its value throws.
 */
async function hasSession(page: Page): Promise<boolean> {
  const [cookie] = await page.context().cookies();
  return !!app.portal.sessions.find(cookie.value);
}

/** Logs out while the portal cannot be reached. Resolves with a list to which all further alerts are added. */
async function logOutOffline(page: Page): Promise<string[]> {
  const alerts: string[] = [];
  page.on('dialog', (dialog) => {
    alerts.push(dialog.message());
    void dialog.dismiss();
  });
  const mend = app.portal.fail(UNREGISTER, { drop: true });
  await logOut(page);
  await vi.waitFor(() => expect(alerts).toHaveLength(1), 10_000);
  // Leaves time for a second alert to turn up. The listener stays on after the return, so a caller
  // can still check the length of the list at its end.
  await page.waitForTimeout(300);
  mend();
  return alerts;
}

/**
 * Going offline and back makes the browser fire its online event, without a reload.
 */
async function regainNetwork(page: Page): Promise<void> {
  await page.context().setOffline(true);
  await page.context().setOffline(false);
}

it.each([
  ['when the network is back', regainNetwork],
  [
    'after a restart, even one that does not reach the login page',
    async (page: Page) => {
      // With this request aborted, the restarted app does not get as far as the login page, yet
      // the session must still end.
      await page.route('**/getSystemConfiguration', (route) => route.abort());
      await page.goto(app.portal.url);
    },
  ],
])("ends the portal's session %s", async (_, recover) => {
  const page = await app.openAs('maya.ortiz');
  const alerts = await logOutOffline(page);
  // The session must still be there now, or its end after the recovery would prove nothing.
  expect(await hasSession(page)).toBe(true);
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toContain('token=');
  await recover(page);
  await vi.waitFor(async () => expect(await hasSession(page)).toBe(false), 10_000);
  expect(alerts).toHaveLength(1);
});

it('leaves the session of the next user alone', async () => {
  const page = await app.openAs('maya.ortiz');
  await logOutOffline(page);
  await logIn(page, { user: 'grace.lindt', remember: true });
  await seeHome(page);
  // Both occasions from the test above are repeated here, now with somebody else logged in. A late
  // logout for the first user must not hit the new session.
  await regainNetwork(page);
  await page.reload();
  await seeHome(page);
  expect(await hasSession(page)).toBe(true);
});

it('clears the attachments that an earlier run has cached', async () => {
  const page = await app.openAs('maya.ortiz');
  const countCached = (added?: object) =>
    page.evaluate(async (record) => {
      const opening = indexedDB.open('sollant-attachment-cache');
      // Runs when the database does not exist yet. Without the store, opening the transaction
      // below would throw.
      opening.onupgradeneeded = () =>
        opening.result.createObjectStore('attachments', { keyPath: 'key' });
      await new Promise((done) => (opening.onsuccess = done));
      const store = opening.result
        .transaction('attachments', 'readwrite')
        .objectStore('attachments');
      if (record) store.put(record);
      // The count is requested after the put in the same transaction, so it includes the new
      // record. Without a record, the function just counts.
      const counting = store.count();
      await new Promise((done) => (counting.onsuccess = done));
      // A connection left open could block the app from deleting the database.
      opening.result.close();
      return counting.result;
    }, added);
  expect(await countCached({ key: 'payslip.pdf', base64: 'data:,' })).toBe(1);
  await logOut(page);
  await expect.poll(countCached).toBe(0);
});

it('closes a menu that is still opening when its last entry is tapped', async () => {
  // Motion is allowed here so that the menu takes time to open. dispatchEvent then sends the click
  // at once, where a normal click would wait for the entry to stop moving.
  const page = await app.openAs('maya.ortiz', { reducedMotion: 'no-preference' });
  await page.getByRole('button', { name: 'Open profile menu' }).click();
  const logOutEntry = page.locator('ion-menu').getByText('Log Out');
  await logOutEntry.dispatchEvent('click');
  await page.getByRole('heading', { name: 'Login' }).waitFor();
});

it('opens the menu for a tap that was faster than its code', async () => {
  const page = await app.open();
  // Set up after the app has opened, so it delays the scripts that are requested from here on by a
  // second each.
  await page.route('**/*.js', async (route) => {
    await pause(1000);
    await route.continue();
  });
  await findPortal(page);
  await logIn(page);
  await logOut(page);
});
