/*
 * Drives the schedule pages in a browser as several users: an associate's own weeks, bids on open
 * shifts, sharing with colleagues, hours and pay, and the team view. The tests share one app, and
 * each opens a page of its own. Small helpers return the dates and the rows as plain text, so a
 * test can compare what was shown before and after an action. Because pages load in the
 * background, such comparisons mostly poll until the text settles.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { openThisWeek } from './schedule-steps';
import { idle, screen } from './screen-steps';
import { readAlert } from './steps';

const app = useApp();
const LOAD = '/mobileSchedulingServer/findScheduleDataMultipleWeeks';

/**
 * A string name matches part of a label here, so 'available' is enough, while tap in the screen
 * steps wants the exact name. Where several buttons match, the first one is taken instead of
 * failing.
 */
const button = (page: Page, name: string | RegExp) =>
  screen(page).getByRole('button', { name }).first();
const dates = (page: Page) => screen(page).locator('.fact small').innerText();
const rows = (page: Page) => screen(page).locator('ion-content > .rows').innerText();

async function openFromMore(page: Page, entry: string): Promise<void> {
  await page.locator('app-common-footer').getByRole('button', { name: 'More' }).click();
  await page.getByRole('button', { name: entry, exact: true }).last().click();
}

async function openSchedule(user: string): Promise<Page> {
  const page = await app.openAs(user);
  await openThisWeek(page);
  return page;
}

/**
 * The click returns before the new week has arrived, so a change of the dates is the sign that it
 * is shown. If the load fails, the dates stay and this times out.
 */
async function nextWeek(page: Page): Promise<void> {
  const before = await dates(page);
  await button(page, /Week after|Semana siguiente/).click();
  await expect.poll(() => dates(page)).not.toBe(before);
}

/**
 * Counts the week on show as the first: with a count of 4 it moves on three times, and leaves the
 * page on the fourth week.
 */
async function readWeeks(page: Page, count: number): Promise<string> {
  let weeks = await rows(page);
  for (let week = 1; week < count; week++) {
    await nextWeek(page);
    weeks += await rows(page);
  }
  return weeks;
}

// The patterns are tried on the text of the four weeks together. [^]* also crosses line breaks, so
// the first one needs a morning shift followed somewhere later by an evening one.
it.each([
  ['maya.ortiz', [/6:00a - 10:00a[^]*4:00p - 8:00p/, /10:00p - 6:30a/, /Paid leave/]],
  ['luis.herrera', [/12:00 - 20:30/, /Sin turnos/]],
  ['priya.nair', [/7:00a - 3:30p/]],
])('shows %s four weeks of shifts', async (user, expected) => {
  const page = await openSchedule(user);
  const today = screen(page).locator('.row[aria-current=date]').first();
  // On the 5th this needs a lone 5, not the one in 15, and after it a time on the full hour.
  await expect
    .poll(() => today.innerText())
    .toMatch(new RegExp(`\\b${new Date().getDate()}\\b[^]*\\d:00`));
  await expectAccessible(page);
  const weeks = await readWeeks(page, 4);
  for (const text of expected) expect(weeks).toMatch(text);
});

it('keeps the dates and their shifts when another week fails to load', async () => {
  const page = await openSchedule('maya.ortiz');
  const before = [await dates(page), await rows(page)];
  // Set after the first week has loaded, so it is the next load that gets this message, until mend
  // is called.
  const mend = app.portal.fail(LOAD, { reply: { message: 'Not posted yet.' } });
  await button(page, 'Week after').click();
  await readAlert(page, 'Not posted yet.');
  expect([await dates(page), await rows(page)]).toEqual(before);
  mend();
  // Going one week on and one back must end at the first dates. Had the failed attempt counted as
  // a step, this would end a week too late.
  await nextWeek(page);
  await button(page, 'Week before').click();
  await expect.poll(() => dates(page)).toBe(before[0]);
});

it('places a bid that needs an acknowledgement, and withdraws it', async () => {
  const page = await openSchedule('maya.ortiz');
  await button(page, 'available').click();
  // Index 1 is the second pressed toggle, so this waits until two are on at once.
  await page.locator('.toggles [aria-pressed=true]').nth(1).waitFor();
  // The open shift may lie in the week shown or in the one after it, so the test looks before it
  // moves on.
  if (!(await rows(page)).includes('4:00a - 10:00a')) await nextWeek(page);
  await button(page, /4:00a - 10:00a/).click();
  // Times read 2:00a, not 02:00a, like those of the shift itself.
  await expect.poll(() => screen(page).locator('dl').innerText()).not.toMatch(/\b0\d:/);
  await button(page, 'Submit').click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await page.getByText('Use the side entrance.').waitFor();
  // Confirming with Yes must not send the bid yet: the note about the entrance has to be accepted
  // first.
  expect(app.requestsTo('/saveBid')).toEqual([]);
  await page.getByRole('button', { name: 'Accept' }).click();

  await button(page, /You have bid/).click();
  await screen(page).getByText('Pending', { exact: true }).waitFor();
  await expectAccessible(page);
  await button(page, 'Delete').click();
  await page.waitForURL('**/schedule;*');
  // The same hours must be offered as an open shift again. Both checks poll, since the address can
  // change before the rows are up to date.
  await expect.poll(() => rows(page)).toMatch(/4:00a - 10:00a\s+Open Shift/);
  await expect.poll(() => rows(page)).not.toContain('You have bid');
});

it('shows the shifts of a colleague who shares them', async () => {
  const page = await openSchedule('maya.ortiz');
  await expect.poll(() => rows(page)).not.toContain('Herrera');
  await button(page, /^Shared/).click();
  await expect.poll(() => page.getByRole('checkbox', { name: /Nair/ }).isDisabled()).toBe(true);
  await page.getByRole('checkbox', { name: /Herrera/ }).check();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect.poll(() => rows(page)).toContain('Herrera');

  await nextWeek(page);
  const before = await rows(page);
  await button(page, /^Shared/).click();
  await page.getByRole('button', { name: 'Delete Shared to Ruiz, Ana' }).click();
  // Listening starts before the click that sends the request, as a quick reply could otherwise be
  // missed. The earlier Delete button just opens the alert.
  const ended = page.waitForResponse('**/deleteSharedToAssociate');
  await page.locator('ion-alert').getByRole('button', { name: 'Delete' }).click();
  await ended;
  await idle(page);
  // Ending what is shared to a colleague must leave the rows of this week as they were.
  await expect.poll(() => rows(page)).toBe(before);
});

it('leads from the overview to the punches behind a day of pay', async () => {
  const page = await app.openAs('maya.ortiz');
  await openFromMore(page, 'Schedule');
  await screen(page).getByText('My Submitted Requests').waitFor();
  await screen(page)
    .getByText(/^\s*[\d.]+ Hrs\s*$/)
    .first()
    .waitFor();
  await expectAccessible(page);
  await button(page, /Hours & Pay/).click();
  await button(page, 'Quick Links').waitFor();
  await screen(page).getByRole('radio', { name: 'Information' }).check();
  await screen(page).getByText('$18.50').waitFor();
  await screen(page).getByRole('radio', { name: 'Hours & Pay' }).check();
  await expectAccessible(page);
  await screen(page).locator('button.row').first().click();
  await screen(page).getByText('Daily Total').waitFor();
});

it('shows the team at once to somebody above the stores, whose departments are not chosen yet', async () => {
  const page = await app.openAs('henry.doyle');
  await openFromMore(page, 'Team');
  await screen(page).getByText('Ortiz, Maya').first().waitFor();
});

it('groups the team by person and by day', async () => {
  const page = await app.openAs('grace.lindt');
  await openFromMore(page, 'Team');
  const week = screen(page).locator('app-week-field');
  const thisWeek = await week.innerText();
  // The week is applied unchanged: that must still load the team again, and the field must read
  // the same afterwards.
  const reloaded = page.waitForResponse('**/refreshTeamScheduleData');
  await week.getByRole('button').click();
  await page.locator('ion-modal').getByRole('button', { name: 'Apply' }).click();
  await reloaded;
  await page.locator('ion-modal').waitFor({ state: 'detached' });
  await expect.poll(() => week.innerText()).toBe(thisWeek);
  await screen(page).getByRole('radio', { name: 'By Employee' }).check();
  await screen(page).getByPlaceholder('Search').fill('herr');
  const groups = screen(page).locator('.group h2');
  await expect.poll(() => groups.allInnerTexts()).toEqual(['Herrera, Luis']);
  await screen(page).getByRole('radio', { name: 'By Day' }).check();
  await screen(page).getByLabel('All days').check();
  await button(page, /Collapse/).click();
  // The headings that named people now stand for days, so there are seven.
  await expect.poll(() => groups.count()).toBe(7);
  await expectAccessible(page);
});
