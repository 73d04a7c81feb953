/*
 * Drives the footer bar, its sheets for order and quick links, and the device's Back button
 * through a browser, against a simulated portal. The tests prepare the portal's store, act on the
 * page and then compare three things: what the bar shows, what the store has kept and what
 * requests were sent. Saves are first refused and then let through, so that a change has to wait
 * for the portal's consent. The tests on a phone set screen insets, the keyboard and Back through
 * window.kerovaDevice.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import type {} from '@app/device/simulated/simulated-phone';
import { footerOrders } from '../portal/areas/session/profile/menus';
import { useApp } from './app';
import { openFromMenu, readAlert } from './steps';

const MAYA = 5001;
/**
 * The message in this reply is the text that the alert has to show when a save is refused.
 */
const REFUSAL = { reply: { message: 'Not today.' } };
/**
 * The bar has room for the first two of these, between Home and More. The path of the third leads
 * to no page in these tests, but its entry has to survive a change of order.
 */
const PLACES = [
  { menuId: 1, name: 'Contact', footerMenuPath: 'PersonalContact', displayOrder: 1 },
  { menuId: 2, name: 'Roles', footerMenuPath: 'SwitchRole', displayOrder: 2 },
  { menuId: 3, name: 'To come', footerMenuPath: 'not-yet-there', displayOrder: 3 },
  { menuId: 4, name: 'Store', footerMenuPath: 'dashboard-main', displayOrder: 4 },
];

/**
 * Pages below the current one can stay in the DOM, so a plain search by name could find the same
 * button twice. This takes the last page that is not hidden, which is the one on top.
 */
const tap = (page: Page, name: string | RegExp) =>
  page.locator('.ion-page:not(.ion-page-hidden)').last().getByRole('button', { name }).click();

describe('the footer', () => {
  const app = useApp();

  it('has the places in the order that the user gives them, on every page', async () => {
    const { portal } = app;
    portal.store.records(footerOrders).set(MAYA, PLACES);
    const page = await app.openAs('maya.ortiz');
    const bar = page.locator('.ion-page:not(.ion-page-hidden) .places').last();
    await expect.poll(() => bar.innerText()).toMatch(/Home\s+Contact\s+Roles\s+More/);

    await expect.poll(() => bar.locator('[title]').count()).toBe(0);

    await bar.getByRole('button', { name: 'More', exact: true }).click();
    // A second tap opens no second sheet.
    await page.getByRole('button', { name: 'Reorder' }).dblclick();
    const sheet = page.locator('app-footer-menu-order');
    const handleOf = async (name: string) => {
      const box = await sheet.getByRole('button', { name }).boundingBox();
      return { x: (box?.x ?? 0) + 20, y: (box?.y ?? 0) + 20 };
    };
    // Hovering scrolls the handle into view and puts the mouse on it, so the boxes are measured
    // after it and the button goes down on Store.
    await sheet.getByRole('button', { name: 'Store' }).hover();
    const from = await handleOf('Store');
    const to = await handleOf('Contact');
    await page.mouse.down();
    // The drag starts with a short move of 30 pixels and then goes to Contact in five steps, so
    // the sheet gets a series of move events and not one jump.
    await page.mouse.move(from.x, from.y - 30);
    await page.mouse.move(to.x, to.y, { steps: 5 });
    await page.mouse.up();

    // The save is refused until mend() is called. Until then the sheet has to stay open with the
    // new order, since Done is clicked again below, while the bar keeps the old one.
    const mend = portal.fail('/mobileSecurityServer/saveFooterMenuOrder', REFUSAL);
    await sheet.getByRole('button', { name: 'Done' }).click();
    await readAlert(page, 'Not today.');
    await expect.poll(() => bar.innerText()).toMatch(/Home\s+Contact\s+Roles\s+More/);
    mend();
    await sheet.getByRole('button', { name: 'Done' }).click();
    await sheet.waitFor({ state: 'detached' });
    const kept = portal.store.records(footerOrders).get(MAYA);
    // "To come" keeps its third position, and the other places fill the positions around it.
    // Contact, Roles, To come, Store with Store dragged to the top gives Store, Contact, To come,
    // Roles.
    expect(kept?.map(({ name }) => name)).toEqual(['Store', 'Contact', 'To come', 'Roles']);

    const [{ credential }] = app.requestsTo<{ credential: object }>('/saveFooterMenuOrder');
    // The number of requests so far is the index of the next one, so the check below looks at the
    // first request that the tap on Store causes.
    const loads = app.requestsTo('/enterDashboard').length;
    await tap(page, 'Store');
    await page.waitForURL('**/dashboard-main;n=*');
    // The reply has brought the user's record, but language and version are still the app's.
    await expect.poll(() => app.requestsTo('/enterDashboard')[loads]).toMatchObject(credential);
    await expect.poll(() => bar.innerText()).toMatch(/Home\s+Store\s+Contact\s+More/);
    await expect.poll(() => bar.locator('[aria-current]').innerText()).toBe('Store');
    await tap(page, 'Contact');
    await page.waitForURL('**/personal-contact;n=*');
  });

  it('adds a quick link once the portal has it, and only once', async () => {
    const { portal } = app;
    const page = await app.openAs('maya.ortiz');
    await tap(page, 'Quick Links');
    await tap(page, 'Edit Quick Links');
    await page.locator('app-quick-link-edit').getByRole('button', { name: 'Add' }).click();
    const sheet = page.locator('app-quick-link-add');
    await sheet.getByLabel('Cleaning plan', { exact: true }).check();

    const mend = portal.fail('/mobileSecurityServer/saveQuickLink', REFUSAL);
    await sheet.getByRole('button', { name: 'Save' }).click();
    await readAlert(page, 'Not today.');
    const panel = page.locator('app-sollant-quick-links-panel');
    // The refused link must not show in the panel. The sheet still has its tick, so the second
    // Save needs no new choice.
    await expect.poll(() => panel.getByText('Cleaning plan').count()).toBe(0);
    mend();
    await sheet.getByRole('button', { name: 'Save' }).click();
    await sheet.waitFor({ state: 'detached' });
    await panel.getByText('Cleaning plan').first().waitFor();
    await expect.poll(() => panel.getByText('Cleaning plan').count()).toBe(1);

    const links = page.locator('app-quick-link-edit');
    await links.getByRole('button', { name: 'Edit' }).click();
    // The deletion is made in the form but not saved: Close asks, Yes leaves, and the panel must
    // still have the link once.
    await links.getByRole('button', { name: 'Delete, Cleaning plan' }).click();
    await links.getByRole('button', { name: 'Close' }).click();
    await page.locator('ion-alert').getByRole('button', { name: 'Yes' }).click();
    await links.waitFor({ state: 'detached' });
    await expect.poll(() => panel.getByText('Cleaning plan').count()).toBe(1);
  });
});

describe('the footer on a phone', () => {
  const app = useApp({ device: 'android' });

  it("keeps its buttons above the system's, which the keyboard covers", async () => {
    const page = await app.openAs('maya.ortiz');
    await openFromMenu(page, 'Contact Us');
    const footer = page.locator('app-contact-us ion-footer');
    const room = () => footer.evaluate((bar) => getComputedStyle(bar).paddingBottom);
    await page.evaluate(() => {
      window.kerovaDevice?.set({ insets: { top: 24, bottom: 48 } });
      // The event is sent by hand after the insets are set, so that code which measures on resize
      // finds the new values.
      dispatchEvent(new Event('resize'));
    });
    // The 56 pixels are the bottom inset of 48 and 8 of the footer's own. With the keyboard open,
    // just the 8 remain.
    await expect.poll(room).toBe('56px');
    await page.evaluate(() => window.kerovaDevice?.keyboard(270));
    await expect.poll(room).toBe('8px');
  });

  it('leaves the Back button to the page that a quick link has opened', async () => {
    const page = await app.openAs('maya.ortiz');
    await tap(page, 'Quick Links');
    await tap(page, 'My Requests');
    await page.waitForURL('**/review-requests;n=*');
    // Back is pressed once the panel is gone, so that the press is meant for the page and not for
    // a panel that is still closing.
    await page.locator('app-sollant-quick-links-panel').waitFor({ state: 'detached' });
    await page.evaluate(() => window.kerovaDevice?.back());
    await page.waitForURL('**/widget-main');
  });

  it('leaves it to a page that was opened from More before, which covers the home page sooner', async () => {
    const page = await app.openAs('sam.okafor');
    // The second visit is the case in the title: the page has been opened before and covers the
    // home page sooner.
    for (let visit = 1; visit <= 2; visit++) {
      await tap(page, 'More');
      // A plain string would also match longer names that contain the word, so the expression is
      // tied to both ends.
      await tap(page, /^Production$/);
      await page.locator('app-production-menu').waitFor();
      await page.evaluate(() => window.kerovaDevice?.back());
      await page.locator('app-production-menu').waitFor({ state: 'detached' });
    }
  });
});
