/*
 * Drives a supervisor's request board in a browser, from the list of waiting requests through a
 * decision to what other users then see. Several tests keep a page open for each of two users
 * against the same portal, so a change made on one page leaves the other with old data until it
 * loads again. The portal can be told to refuse a path with fail, whose returned function ends the
 * refusal, and its records can be changed directly. The order of steps carries the meaning: a page
 * must have loaded before somebody else decides.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import type { RequestDetail } from '@app/domain/management/request-detail';
import { requests, type RequestType } from '../portal/areas/requests/requests';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { openThisWeek } from './schedule-steps';
import { idle, screen, see, tap } from './screen-steps';
import { logIn, readAlert, seeHome } from './steps';

const app = useApp();

/**
 * Takes the first match, so a pattern that fits several buttons still gives one. An anchored
 * pattern such as /^2 Vacation/ also checks the number that the row begins with.
 */
const row = (page: Page, name: RegExp) => screen(page).getByRole('button', { name }).first();
const request = (page: Page, name: RegExp) => screen(page).getByRole('radio', { name });
const sheet = (page: Page) => page.locator('ion-modal');

/**
 * Returns once the board shows its first row, so a caller can tap a row at once. Without rows this
 * wait times out, so the test of an unreadable list has to take these steps itself.
 */
async function openBoard(user: string): Promise<Page> {
  const page = await app.openAs(user);
  await page.locator('app-widget-sollant-manage-requests .head').click();
  await page.locator('app-sup-request-board .rows > button').first().waitFor();
  return page;
}

async function select(page: Page, name: RegExp): Promise<void> {
  await request(page, name).check();
  await idle(page);
}

/**
 * Opens the decision form and no more. Nothing is sent until the caller clicks .submit there,
 * which leaves time for somebody else to decide first.
 */
async function decide(page: Page, button: 'Approve' | 'Deny'): Promise<void> {
  await tap(page, button);
  await page.locator('app-request-decision').waitFor();
}

async function back(page: Page, to: string): Promise<void> {
  await tap(page, 'Back');
  // The pattern needs parameters after a semicolon in the URL; a page without them would let this
  // wait time out.
  await page.waitForURL(`**/${to};*`);
  await idle(page);
}

/** Days from today: Sam works on that day, and Ana does not. */
const SURRENDERED = 8;

/** Opens this day in the user's own schedule, whose weeks begin on Monday. */
async function openDay(user: string, fromToday: number) {
  const page = await app.openAs(user);
  await openThisWeek(page);
  // Counts days from this week's Monday, since getDay() starts at Sunday with 0. On a Wednesday,
  // getDay() is 3, which gives 2, and 8 days more make 10: one tap on "Week after", then the day
  // at index 3, a Thursday.
  const position = ((new Date().getDay() + 6) % 7) + fromToday;
  for (let week = 0; week < Math.floor(position / 7); week++) {
    await tap(page, 'Week after');
    await idle(page);
  }
  // The locator searches again at each use, so it still finds the day after the page has drawn the
  // week anew.
  return {
    page,
    day: screen(page)
      .locator('app-schedule-day')
      .nth(position % 7),
  };
}

it('approves the request that was selected last, and its associate sees it', async () => {
  const grace = await openBoard('grace.lindt');
  await expectAccessible(grace);
  await row(grace, /^2 Vacation/).click();
  await select(grace, /Ortiz/);
  await see(grace, 'My sister is getting married.');
  const mend = app.portal.fail('/mobileSchedulingServer/viewRequest', {
    reply: { message: 'Busy.' },
  });
  // Uses the radio itself, because the details are refused now and the alert has to be read first.
  // Without details there is nothing to approve, so the button must be disabled.
  await request(grace, /Nair/).check();
  await readAlert(grace, 'Busy.');
  await expect.poll(() => row(grace, /^Approve$/).isDisabled()).toBe(true);
  mend();
  // A click, since check() does nothing on a radio that is still checked from the refused try.
  await request(grace, /Nair/).click();
  await expect.poll(() => row(grace, /^Approve$/).isEnabled()).toBe(true);
  await select(grace, /Ortiz/);
  await see(grace, 'My sister is getting married.');
  await expectAccessible(grace);
  // The selection has to survive the way to the calendar and back, because Approve is tapped
  // afterwards without selecting again.
  await row(grace, /Calendar View/).click();
  await grace.waitForURL('**/new-sup-calendar-view;*');
  await see(grace, '8h');
  await expectAccessible(grace);
  await back(grace, 'new-sup-request-cards');
  await decide(grace, 'Approve');
  await screen(grace).locator('.submit').click();
  await grace.getByText('Successfully Approved').waitFor();
  await request(grace, /Ortiz.*Approved/).waitFor();
  await request(grace, /Nair.*Pending/).waitFor();
  await expect.poll(() => screen(grace).locator('.fact .figure').innerText()).toBe('1');
  await back(grace, 'sup-request-board');
  await row(grace, /^1 Vacation/).waitFor();

  const maya = await app.openAs('maya.ortiz');
  await maya.getByRole('button', { name: /Switch focus/ }).click();
  await sheet(maya).getByRole('radio', { name: /Away/ }).check();
  await sheet(maya).getByRole('button', { name: 'OK' }).click();
  const card = maya.locator('app-widget-sollant-requests');
  await card.getByRole('button', { name: /^Vacation.*Approved/ }).waitFor();
});

it('shows who has decided a request meanwhile, and no longer offers it', async () => {
  const grace = await openBoard('grace.lindt');
  await row(grace, /Time Off/).click();
  await idle(grace);
  // Grace's form must be open before Henry decides. Her page then still takes the request for a
  // waiting one when she submits.
  await decide(grace, 'Approve');

  const henry = await openBoard('henry.doyle');
  await row(henry, /Time Off/).click();
  await idle(henry);
  await decide(henry, 'Deny');
  await row(henry, /^Reason Code/).click();
  await sheet(henry).getByText('No cover').click();
  await sheet(henry).getByRole('button', { name: 'OK' }).click();
  await screen(henry).locator('.submit').click();
  await henry.getByText('Successfully Denied').waitFor();

  await screen(grace).locator('.submit').click();
  await readAlert(grace, /decided already by Doyle/);
  // Going back has to bring the list up to date: the row names Henry's decision, and Approve is
  // disabled for it.
  await back(grace, 'new-sup-request-cards');
  await request(grace, /Herrera.*Denied/).waitFor();
  await expect.poll(() => row(grace, /^Approve$/).isDisabled()).toBe(true);
});

it('says nothing more after a logout from a decision', async () => {
  const grace = await openBoard('grace.lindt');
  await row(grace, /Availability/).click();
  await idle(grace);
  await decide(grace, 'Approve');
  await tap(grace, 'Open profile menu');
  await grace.locator('ion-menu').getByRole('button', { name: 'Log Out' }).click();
  await logIn(grace, { user: 'grace.lindt' });
  await seeHome(grace);
  // Looks in the whole document, because Ionic puts alerts and toasts outside the page that opened
  // them. It counts once, after the home page has appeared.
  expect(await grace.locator('ion-alert, ion-toast').count()).toBe(0);
});

it('posts a surrendered shift that breaks a rule, and gives it to who bids for it', async () => {
  const { page: sam, day } = await openDay('sam.okafor', SURRENDERED);
  await day.getByRole('button', { name: /New request/ }).click();
  await sheet(sam).getByRole('button', { name: 'Surrender' }).click();
  await row(sam, /^Reason /).click();
  await sheet(sam).getByText('School', { exact: true }).click();
  await sheet(sam).getByRole('button', { name: 'OK' }).click();
  await screen(sam).locator('.submit').click();
  await sheet(sam).getByRole('button', { name: 'Yes' }).click();
  await sam.waitForURL('**/schedule;*');

  const grace = await openBoard('grace.lindt');
  await row(grace, /^1 Surrender/).click();
  // Kept as a locator, so it finds the box again after the post page was cancelled and this page
  // is shown once more.
  const borrowed = screen(grace).getByRole('checkbox', { name: 'Borrowed' });
  await borrowed.check();
  await row(grace, /^Post$/).click();
  await expectAccessible(grace);
  const confirm = grace.locator('ion-alert').getByRole('button', { name: 'Yes' });
  await confirm.click();
  await grace.waitForURL('**/request-surrender-post;*');
  // Leaving the post page must keep the tick on Borrowed, and must send nothing to the portal.
  await tap(grace, 'Cancel');
  await grace.waitForURL('**/new-schedule-request-view;*');
  await idle(grace);
  await expect.poll(() => borrowed.isChecked()).toBe(true);
  await row(grace, /^Post$/).click();
  await confirm.click();
  await screen(grace)
    .getByRole('checkbox', { name: /^Nobody else/ })
    .check();
  await screen(grace).locator('.submit').click();
  await see(grace, 'No requests found.');
  // An array in toMatchObject must also match in length, so this proves a single post: the
  // cancelled round sent none. The broken rule goes along, marked as allowed.
  expect(app.requestsTo<RequestDetail>('/postSurrenderShift')).toMatchObject([
    {
      mViolationListFrom: [{ allowed: true }],
      mSurrenderRequest: { borrowedTypeSelected: true },
      credential: { paramLong2: 4 },
    },
  ]);

  // Uses the same distance from today as Sam's page, so both look at the day of the surrendered
  // shift.
  const bidder = await openDay('ana.ruiz', SURRENDERED);
  await row(bidder.page, /^available$/i).click();
  await bidder.day.getByRole('button', { name: /Meat/ }).click();
  await tap(bidder.page, 'Submit');
  await sheet(bidder.page).getByRole('button', { name: 'Yes' }).click();
  await bidder.page.waitForURL('**/schedule;*');

  await back(grace, 'sup-request-board');
  await row(grace, /Bid Shifts/).click();
  await row(grace, /Meat/).click();
  await request(grace, /Ruiz/).check();
  await screen(grace)
    .getByRole('checkbox', { name: /40 hours/ })
    .check();
  await expectAccessible(grace);
  await tap(grace, 'Approve');
  await grace.getByText('Successfully Approved').waitFor();
  await row(grace, /Meat/).waitFor({ state: 'detached' });
  await expectAccessible(grace);

  // Opens Ana's schedule anew, because the page from which she bid was loaded before the approval.
  const { day: given } = await openDay('ana.ruiz', SURRENDERED);
  await given.getByText(/Meat/).waitFor();
});

it('follows what others have decided since its list was loaded', async () => {
  // Changes the waiting requests of one type right in the portal's store. No page takes part in
  // it, so a list that is already loaded learns nothing of the change.
  const deny = (type: RequestType) => {
    const waiting = app.portal.store
      .records(requests)
      .filter((one) => one.type === type && one.status === 'P');
    for (const one of waiting) one.status = 'D';
  };
  const grace = await openBoard('grace.lindt');
  deny('PTO');
  // Accepts any single digit, as the number on the board may date from before the denial.
  await row(grace, /^\d Vacation/).click();
  await select(grace, /Nair/);
  await request(grace, /Nair.*Denied/).waitFor();
  await back(grace, 'sup-request-board');

  await row(grace, /Bid Shifts/).click();
  await grace.waitForURL('**/new-sup-bid-view;*');
  await idle(grace);
  // The list is on the screen by now, so the tap below hits a row whose bids are already denied.
  // The refused details must then lead to an empty list and not just to an alert.
  deny('ShiftBid');
  app.portal.fail('/mobileSchedulingServer/viewBbRequestForSup', {
    reply: { message: 'This shift is no longer open.' },
  });
  await screen(grace).locator('.rows > button').first().click();
  await readAlert(grace, 'no longer open');
  await see(grace, 'No requests found.');
});

it('offers another try after a list that cannot be read', async () => {
  // The reply arrives, but holds null where a request belongs. The app must report that as an
  // error and offer another try.
  const mend = app.portal.fail('/mobileSchedulingServer/querySubRequestList', {
    reply: { mpagingDataList: [null] },
  });
  const grace = await app.openAs('grace.lindt');
  await grace.locator('app-widget-sollant-manage-requests .head').click();
  await readAlert(grace, 'Unknown Error.');
  mend();
  await tap(grace, 'Try Again');
  await grace.locator('app-sup-request-board .rows > button').first().waitFor();
});
