/*
 * Drives the classic home screen in a browser page against a portal that the tests can slow, break
 * and mend. Each `useApp` call gives a portal with its own configuration, and a test opens a page
 * on it as a named user. Most tests then call `loaded` before reading the screen, because several
 * later reads take the text once and don't retry. Navigation tests leave by a card, button or tab
 * and wait for the address to change before the next step.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { databaseStores } from './offline-copy';
import { screen } from './screen-steps';
import { readAlert, seeClassicHome, seeHome } from './steps';

/**
 * Stands outside the groups because the test that uses it, the last one, does too.
 */
const olderApp = useApp({ level: 22, configuration: { USE_SOLLANT30_DASHBOARD: 'false' } });

const LANDING = '/mobileDashBoardServer/enterDashboard';
const TASKS = '/mobileDashBoardServer/findSow2Data';

const home = (page: Page) => page.locator('app-dashboard-main');
/**
 * The order matters: before a card exists, nothing is busy either, so the count of 0 would be met
 * at once on an empty screen.
 */
const loaded = async (page: Page) => {
  await home(page).locator('app-card-frame').first().waitFor();
  await expect.poll(() => home(page).locator('[aria-busy=true]').count()).toBe(0);
  await seeClassicHome(page);
};
/**
 * `exact` compares the whole name and its case. Without it, "Time & attendance" would also find
 * "Time & Attendance Exceptions", and a click on two matches throws.
 */
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
const tab = (page: Page, name: string) =>
  screen(page).locator('app-common-tab').getByRole('button', { name, exact: true });

/**
 * Takes the click as a callback, so that cards and buttons share the same way out and back. It
 * ends on the home address, where the next round of a loop has to start.
 */
async function openAndReturn(page: Page, open: () => Promise<void>, route: string): Promise<void> {
  await open();
  // The slash before the route and the `;n=` behind it pin the whole last segment, so `schedule`
  // isn't met by an address that ends in `my-schedule;n=1`.
  await page.waitForURL(`**/${route};n=*`);
  await screen(page).getByRole('button', { name: 'Back' }).first().click();
  await page.waitForURL('**/dashboard-main');
}

describe('the classic home', () => {
  const app = useApp();

  it('fills every container of a user who keeps the classic layouts', async () => {
    const page = await app.openAs('nora.lang', {
      size: 'tablet',
      permissions: ['geolocation'],
      geolocation: { latitude: 41.9, longitude: -87.6 },
    });
    await loaded(page);
    // The children of `.columns` are the columns, and their children the containers that are
    // checked here.
    const cards = home(page).locator('.columns > * > *');
    const texts = await cards.allInnerTexts();
    // Comparing the blank texts with an empty list makes a failure show how many containers stayed
    // empty. An empty page would pass too, which is why `loaded` waits for a card first.
    expect(texts.filter((text) => !text.trim())).toEqual([]);
    await expect
      .poll(() => home(page).locator('app-kpi-strip').innerText())
      .toMatch(/Lakeside[^]*Sales/);
    await expectAccessible(page);
  });

  it('leads from its containers to their pages', async () => {
    const page = await app.openAs('nora.lang');
    await loaded(page);
    // The click goes to the `.head` around the heading, found by the heading's exact name.
    for (const [name, route] of [
      ['My Upcoming Shifts', 'schedule'],
      ['Available shifts', 'schedule'],
      ['My Submitted Requests', 'review-requests'],
      ['My Received Requests', 'review-requests'],
      ['Hours & pay', 'hours-and-pay'],
      ['Time & Attendance Exceptions', 'ta'],
      ['Time & attendance', 'time-attendance'],
      ['Scheduling', 'scheduling'],
      ['Manage Requests', 'sup-request-list'],
    ])
      await openAndReturn(
        page,
        () =>
          home(page)
            .locator('.head', { has: heading(page, name) })
            .click(),
        route,
      );
    // These two are plain buttons of the home screen, without a heading of their own to find them
    // by.
    for (const [name, route] of [
      ['Request by Calendar', 'manage-tor-by-calendar'],
      ['Record Grind', 'record-grind'],
    ])
      await openAndReturn(
        page,
        () => home(page).getByRole('button', { name, exact: true }).click(),
        route,
      );
  });

  it('has a tab bar that follows the user from module to module', async () => {
    const page = await app.openAs('nora.lang');
    // Reads the tab that carries `aria-current`. A second marked tab would make the read throw, so
    // this also checks that one tab at most is marked.
    const marked = () => screen(page).locator('app-common-tab [aria-current]').innerText();
    await expect.poll(marked).toBe('Home');
    await tab(page, 'Communication').click();
    await page.waitForURL('**/communication;n=*');
    await expect.poll(marked).toBe('Communication');

    // The first click on Schedule meets this failure and shows its message. After `mend()` the
    // same tab is clicked again, and has to open as if nothing had happened.
    const mend = app.portal.fail('/mobileSchedulingServer/enterMobileEssData', {
      reply: { message: 'Not posted yet.' },
    });
    await tab(page, 'Schedule').click();
    await readAlert(page, 'Not posted yet.');
    mend();
    await tab(page, 'Schedule').click();
    await page.waitForURL('**/employee-self-service;n=*');
    await expect.poll(marked).toBe('Schedule');

    await tab(page, 'Menu').click();
    await page.locator('ion-menu').getByRole('button', { name: 'Tickets' }).click();
    await page.waitForURL('**/tickets-list;n=*');
    await expect.poll(marked).toBe('Tickets');
    await tab(page, 'Home').click();
    await page.waitForURL('**/dashboard-main');
    // Tickets was opened from the menu, and its tab has to remain in the bar after the user has
    // gone Home.
    await tab(page, 'Tickets').waitFor();
    await tab(page, 'Quick Links').click();
    await page.locator('app-quick-links').waitFor();
  });

  it('turns the weeks of the schedule, and their shifts with them', async () => {
    const page = await app.openAs('nora.lang');
    await loaded(page);
    const card = home(page).locator('app-my-schedule-container');
    const shifts = () => card.locator('.rows').first().innerText();
    const days = () => card.locator('app-week-strip').innerText();
    // Both texts are taken before the first click, as the measure for "changed" after Week after
    // and for "the same" after Today.
    const thisWeek = await shifts();
    const theseDays = await days();
    await card.getByRole('button', { name: 'Week after' }).click();
    await expect.poll(days).not.toBe(theseDays);
    await expect.poll(shifts).not.toBe(thisWeek);
    await card.getByRole('button', { name: 'Today' }).click();
    await expect.poll(days).toBe(theseDays);
    await expect.poll(shifts).toBe(thisWeek);
  });

  it('leads from a day with open shifts to the week of that day', async () => {
    const page = await app.openAs('nora.lang');
    await loaded(page);
    // The last day is never in the current week.
    const day = home(page).locator('app-available-schedules-container .stack').last();
    // Takes the second word of the text, so "Sat 14" would give "14". It has to be read before the
    // click, which leaves the home screen.
    const date = (await day.locator('small').last().innerText()).split(' ')[1];
    await day.click();
    await page.locator('app-my-schedule app-week-strip').getByText(date, { exact: true }).waitFor();
  });

  it('sends nothing without a network, and loads again once it is back', async () => {
    const { portal } = app;
    // The home fails to load the first time, so it has nothing to show when the user comes back to
    // it without a network.
    const broken = portal.fail(LANDING, { reply: { message: 'Closed today.' } });
    const page = await app.openAs('nora.lang');
    await readAlert(page, 'Closed today.');
    broken();
    await tab(page, 'Communication').click();
    await page.waitForURL('**/communication;n=*');
    // From here to the cut of the network, the page is given time to finish its loading, so that
    // no late request blurs the count taken below.
    await expect.poll(() => screen(page).locator('.loading, [aria-busy=true]').count()).toBe(0);
    await databaseStores(page);
    await page.waitForLoadState('networkidle');
    await page.context().setOffline(true);
    const sent = portal.requests.length;
    await tab(page, 'Home').click();
    await page.waitForURL('**/dashboard-main');
    // That nothing is sent gives no event to wait for, so a fixed pause has to pass before the
    // counts are compared.
    await page.waitForTimeout(2500);
    expect(portal.requests.length).toBe(sent);
    await page.context().setOffline(false);
    await home(page).getByRole('button', { name: 'Try Again' }).click();
    await loaded(page);
  });
});

describe('a portal without the new home', () => {
  const app = useApp({ configuration: { USE_SOLLANT30_DASHBOARD: 'false' } });

  it.each([
    ['maya.ortiz', 1],
    ['priya.nair', 2],
    ['grace.lindt', 3],
  ])('gives %s as many columns as there are sections: %i', async (user, count) => {
    const page = await app.openAs(user, { size: 'tablet' });
    await loaded(page);
    // `all()` takes the columns that exist at that moment and doesn't wait, so `loaded` has to
    // come first.
    const boxes = await Promise.all(
      (await home(page).locator('.columns > *').all()).map((column) => column.boundingBox()),
    );
    expect(boxes).toHaveLength(count);
    // One shared `y` means that the columns stand side by side and none has wrapped below another.
    expect(new Set(boxes.map((box) => box?.y)).size).toBe(1);
    // Widths are rounded because a division can leave fractions: 253.33 and 253.34 both count as
    // 253.
    expect(new Set(boxes.map((box) => Math.round(box?.width ?? 0))).size).toBe(1);
  });

  it('becomes that of another store while it still loads', async () => {
    // Gives a delay and no reply, so the tasks come late instead of failing, and the store is
    // changed in the meantime.
    const quick = app.portal.fail(TASKS, { delay: 3000 });
    const page = await app.openAs('grace.lindt');
    // Waits for one card only. `loaded` would wait until nothing is busy, and the change of store
    // would then come too late for this test.
    await home(page).locator('app-card-frame').first().waitFor();
    await tab(page, 'Menu').click();
    await page.getByTitle('Change Role').click();
    await page.getByRole('button', { name: 'Dunvale' }).click();
    quick();
    await seeHome(page);
    await home(page).getByText('Dunvale/Store manager').waitFor();
    await loaded(page);
  });
});

it('shows on an older portal what that one knows', async () => {
  const page = await olderApp.openAs('grace.lindt');
  await loaded(page);
  const card = (name: string) =>
    home(page)
      .locator('app-card-frame', { has: heading(page, name) })
      .innerText();
  // The dash stands where a count would be, and `\s+` also spans line breaks: "-", "Approved",
  // "-", "Pending" on lines of their own match.
  await expect
    .poll(() => card('My Submitted Requests'))
    .toMatch(/-\s+Approved\s+-\s+Pending\s+-\s+Denied/);
  await expect.poll(() => card('Time & Attendance Exceptions')).not.toContain('Pending');
  // The capital P matters, since `heading` compares case: the card found here is headed "Hours &
  // Pay", while the first group looks for "Hours & pay".
  await expect.poll(() => card('Hours & Pay')).toContain('Maple Street');
  // The card above is therefore not drawn by this container, which must be absent from the
  // columns.
  await expect
    .poll(() => home(page).locator('.columns app-hours-and-pay-container').count())
    .toBe(0);
});
