/*
 * Exercises the timesheets as a supervisor and a district manager use them: approving exceptions,
 * mending and adding punches, adjusting a day and filtering by store. All tests go through one
 * shared app, and most of the work is done by small helpers that open a bottom sheet, make a
 * choice and wait until the sheet is gone. That wait matters, because the next step would
 * otherwise meet the closing sheet. Results are checked on the screen, in the audit trail and in
 * the requests that the portal received.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import type { AddPunchData } from '@app/domain/time/add-punch';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { endShiftAt, openClock, punchAt } from './clock-steps';
import { arrive, go, idle, screen, see, stayOnBack, tap } from './screen-steps';
import { readAlert } from './steps';

const app = useApp({ level: 29 });
const sheet = (page: Page) => page.locator('ion-modal.sheet');
/**
 * The match is exact because a short name such as "In" would otherwise also match longer names
 * that contain it.
 */
const tick = (page: Page, name: string) =>
  screen(page).getByRole('checkbox', { name, exact: true });

/**
 * Taps a button of the open sheet, then waits until the sheet has left the page and the page has
 * settled. The button may confirm, as "OK" does, or be an entry that closes the sheet by itself,
 * which is how add uses it.
 */
async function closeSheet(page: Page, name: string): Promise<void> {
  await sheet(page).getByRole('button', { name, exact: true }).click();
  await sheet(page).waitFor({ state: 'detached' });
  await idle(page);
}

/**
 * Opens the sheet of a field, taps the option with exactly this text and confirms with OK.
 */
async function choose(page: Page, field: RegExp, option: string): Promise<void> {
  await tap(page, field);
  await sheet(page).getByText(option, { exact: true }).click();
  await closeSheet(page, 'OK');
}

/**
 * Sets the half of the day, then the hour in the first list and the minute in the last one, and
 * confirms with Done. The labels must read as they do in the lists, so "9", "15" and "PM" make
 * 9:15 in the evening.
 */
async function pickTime(
  page: Page,
  field: RegExp,
  hour: string,
  minute: string,
  half: 'AM' | 'PM',
) {
  await tap(page, field);
  await sheet(page).getByRole('radio', { name: half }).check();
  await sheet(page).getByRole('combobox').first().selectOption({ label: hour });
  await sheet(page).getByRole('combobox').last().selectOption({ label: minute });
  // The sheet announces the chosen time, and waiting for it keeps Done from being tapped before
  // both lists have taken effect.
  await sheet(page).locator('[aria-live]').getByText(`${hour}:${minute}`).waitFor();
  await closeSheet(page, 'Done');
}

/**
 * Opens the timesheet from the footer. The selector names the page that is expected first, since a
 * district manager lands on the filter and a supervisor on the sheet itself. The time zone is that
 * of the browser page.
 */
async function openTimesheets(
  user: string,
  selector = 'app-ta',
  timezoneId?: string,
): Promise<Page> {
  const page = await app.openAs(user, { timezoneId });
  await page.locator('app-common-footer').getByRole('button', { name: 'More' }).click();
  await page.getByRole('button', { name: 'Timesheet', exact: true }).last().click();
  await arrive(page, selector);
  return page;
}

/**
 * Chooses an entry from the Add sheet and waits for the form that it opens.
 */
async function add(page: Page, entry: string, selector: string): Promise<void> {
  await tap(page, 'Add');
  await closeSheet(page, entry);
  await arrive(page, selector);
}

it("shows a supervisor the day's punches, to approve the late start and adjust the day", async () => {
  const maya = await app.openAs('maya.ortiz');
  await openClock(maya);
  // Hours are given as decimals: 9.5 is 9:30 and 17.5 is 17:30, which makes a day of 8 hours.
  await punchAt(maya, 9.5, 'Start Shift', 'Shift started');
  await endShiftAt(maya, 17.5);

  const page = await openTimesheets('grace.lindt');
  await choose(page, /^Employee /, 'Ortiz, Maya');
  await expectAccessible(page);
  await go(page, /9:30a - 5:30p.*Late in, Missing meal/, 'app-daily-timesheet');
  await expectAccessible(page);

  await go(page, 'Approve Exceptions', 'app-exception-approve');
  // Each exception has its own section, so the checkbox, the reason and the hours below are looked
  // up inside this one.
  const lateStart = screen(page).locator('section', { hasText: 'Late in' });
  await lateStart.getByRole('checkbox').check();
  await tap(page, 'Submit');
  // A ticked exception without a reason must be refused before anything is approved.
  await readAlert(page, 'Please select an approve reason.');
  await lateStart.getByRole('button').click();
  await sheet(page).getByText('Partly paid').click();
  await closeSheet(page, 'OK');
  await lateStart.getByRole('textbox').clear();
  // The keys are pressed one by one, so the field sees each character as it is typed. Of .255 only
  // .25 counts: 8 hours and .25 give the 8.25 h seen below.
  await lateStart.getByRole('textbox').pressSequentially('.255');
  await expectAccessible(page);
  await go(page, 'Submit', 'app-daily-timesheet');
  await see(page, '8.25 h');

  await go(page, /^Missing meal Pending/, 'app-daily-exception-approve');
  await choose(page, /Approve Reason/, 'Excused, unpaid');
  await tap(page, 'Submit');
  // Submitting this approval brings up a question, and the page of the day returns only after it
  // is answered.
  await page.locator('ion-alert').getByRole('button', { name: 'Approve too' }).click();
  await arrive(page, 'app-daily-timesheet');
  await screen(page).getByRole('button', { name: 'Missing meal Approved' }).waitFor();

  await go(page, 'Charge Org / Work Org', 'app-charge-org-change');
  await choose(page, /Pay Type/, 'Training');
  await go(page, 'Submit', 'app-daily-timesheet');
  await see(page, 'Training');

  await add(page, 'Add Adjustment', 'app-adjustment');
  await tap(page, 'Submit');
  await see(page, 'Please select an adjustment type.');
  await choose(page, /Adjustment Type/, 'Correction');
  await choose(page, /Pay Type/, 'Vacation');
  // The hours are filled in by the form after Vacation is chosen, so the value is polled until it
  // is 8.
  await expect.poll(() => screen(page).getByLabel('Hours').inputValue()).toBe('8');
  await expectAccessible(page);
  // A double tap on Submit must save the adjustment once, which the count of requests below
  // confirms.
  await screen(page).getByRole('button', { name: 'Submit' }).dblclick();
  await arrive(page, 'app-daily-timesheet');
  expect(app.requestsTo('/saveNewAdjustment')).toHaveLength(1);

  await go(page, 'Adjustment: Vacation 8.00 hours', 'app-adjustment-edit');
  // Changing the pay type to Bonus turns the adjustment from hours into dollars, so 25 is listed
  // as 25.00 dollars.
  await choose(page, /Pay Type/, 'Bonus');
  await screen(page).getByLabel('Dollars').fill('25');
  await go(page, 'Submit', 'app-daily-timesheet');
  await tap(page, 'Delete Adjustment: Bonus 25.00 dollars');
  await page.getByText('Adjustment deleted successfully!').waitFor();
  await go(page, 'Audit Trail', 'app-audit-trail');
  // Counting does not wait for the cards to appear, hence the poll.
  await expect.poll(() => screen(page).locator('.card').count()).toBe(3);
  await go(page, 'Cancel', 'app-daily-timesheet');
  await go(page, 'Back', 'app-ta');
  // The deleted adjustment no longer counts. What remains is 8.25 hours, shown as 8h 15m.
  await see(page, /8h 15m\s+of 8h/);
});

it('leads from the home card to a missing punch, which is mended with a reason', async () => {
  const page = await app.openAs('grace.lindt');
  await page
    .locator('app-widget-sollant-ta-exceptions')
    .getByRole('button', { name: /Ruiz, Ana/ })
    .click();
  await arrive(page, 'app-ta');
  // On a Tuesday, the day before yesterday belongs to the previous week.
  if (new Date().getDay() === 2) await tap(page, 'Previous week');
  await expectAccessible(page);
  await go(page, /Herrera, Luis.*Missing punch out/, 'app-daily-timesheet');

  // The second tap hits Submit, which takes the place of Edit.
  await screen(page).getByRole('button', { name: 'Edit' }).dblclick({ delay: 80 });
  // That the time can still be picked shows that the second tap did not end the editing.
  await pickTime(page, /^Out /, '9', '15', 'PM');
  // A ticked punch is only a selection. Submit refuses to go on while it is undecided whether the
  // punch should be deleted.
  await tick(page, 'Start Meal').check();
  await tap(page, 'Submit');
  await readAlert(page, 'Tap Delete to delete them');
  // The changes made so far have to survive an attempt to go back.
  await stayOnBack(page);
  await tap(page, 'Delete');
  await see(page, 'To be deleted');
  // Delete only marks the punch until Submit, and unticking it takes the mark away. The audit
  // trail at the end must therefore show no deletion.
  await tick(page, 'Start Meal').uncheck();
  await expectAccessible(page);
  await tap(page, 'Add');
  await page.locator('ion-alert').getByRole('button', { name: 'No' }).click();
  // The question has to be gone first, or the next alert could be mixed up with it.
  await page.locator('ion-alert').waitFor({ state: 'detached' });
  await tap(page, 'Submit');
  await readAlert(page, 'Audit reason is empty.');
  await choose(page, /Audit Reason/, 'Forgot to punch');
  await tap(page, 'Submit');
  await go(page, 'Audit Trail', 'app-audit-trail');
  // The list must hold exactly one card, for the added punch. The s flag lets the pattern run
  // across the line breaks within the card.
  await expect
    .poll(() => screen(page).locator('.card').allInnerTexts())
    .toEqual([expect.stringMatching(/Out punch added.*9:15 PM.*Forgot to punch/s)]);

  await go(page, 'Cancel', 'app-daily-timesheet');
  await go(page, 'Back', 'app-ta');
  await screen(page).getByText('Missing punch out').waitFor({ state: 'detached' });
});

/** Opens the form for a punch, and chooses today. */
async function openPunchToday(page: Page): Promise<void> {
  await add(page, 'Add Punch', 'app-add-punch');
  await tap(page, /^Day/);
  // The day is found by its short weekday, such as "Tue", taken from the clock of the test
  // process.
  await sheet(page)
    .getByText(new Date().toLocaleDateString('en-US', { weekday: 'short' }))
    .click();
  await closeSheet(page, 'OK');
}

it('books a punch again that got no answer and was deleted since', async () => {
  const page = await openTimesheets('grace.lindt');
  await choose(page, /^Employee /, 'Ruiz, Ana');
  // Both bookings use the same day and times on purpose: the second must go through although it
  // looks just like the first.
  const addPunch = async () => {
    await openPunchToday(page);
    await pickTime(page, /^Start Time/, '1', '10', 'AM');
    await pickTime(page, /^End Time/, '2', '40', 'AM');
    await tap(page, 'Add');
  };
  // The portal books the punch but its answer is lost. The punch turns up in the sheet below
  // without being added again.
  const mend = app.portal.fail('/mobileTaServer/submitAddPunch', { dropAnswer: true });
  await addPunch();
  await readAlert(page, 'No answer came back');
  mend();
  await tap(page, 'Cancel');
  await page.locator('ion-alert').getByRole('button', { name: 'Yes' }).click();
  await arrive(page, 'app-ta');

  await go(page, /1:10a - 2:40a/, 'app-daily-timesheet');
  await tap(page, 'Edit');
  // The In and the Out punch are ticked together, so that one deletion removes the whole pair.
  for (const punch of ['In', 'Out']) await tick(page, punch).check();
  await tap(page, 'Delete');
  await choose(page, /Audit Reason/, 'Forgot to punch');
  await tap(page, 'Submit');
  await idle(page);
  await go(page, 'Back', 'app-ta');
  // The first punch must be gone before the second is booked, or the last check could be met by
  // the old one.
  await screen(page).getByText('1:10a - 2:40a').waitFor({ state: 'detached' });
  await addPunch();
  await arrive(page, 'app-ta');
  await see(page, '1:10a - 2:40a');
});

it('has a district manager choose a store first, and names what it holds after a failed load', async () => {
  const page = await openTimesheets('henry.doyle', 'app-ta-filter');
  await choose(page, /^Store /, 'Oak Avenue');
  // This is a tap without a new page, because a store without employees leaves the user on the
  // filter.
  await tap(page, 'View');
  await page.getByText('No employees found.').first().waitFor();
  await choose(page, /^Store /, 'Dunvale');
  await expectAccessible(page);
  await go(page, 'View', 'app-ta');
  await see(page, 'Haddad, Noor');
  await see(page, 'Home Org Dunvale');

  const mend = app.portal.fail('/mobileTaServer/findWeeklyTimeSheet', {
    reply: { message: 'Payroll is running.' },
  });
  await choose(page, /^Store /, 'Maple Street');
  await readAlert(page, 'Payroll is running.');
  // The failed load must not change the heading: the employees shown are still those of Dunvale,
  // so that is the store to name.
  await see(page, 'Dunvale');
  mend();

  await go(page, 'Filter', 'app-ta-filter');
  await choose(page, /^Store /, 'Maple Street');
  await tap(page, 'Previous employee');
  await go(page, 'View', 'app-ta');
  await screen(page).getByRole('radio', { name: 'Information' }).check();
  // This number is the associate's id, which the request for the new punch has to carry as well.
  await see(page, '5004');
  await screen(page).getByRole('radio', { name: 'Timesheet' }).check();

  await openPunchToday(page);
  await tap(page, 'Add');
  await see(page, 'Please input punch time.');
  await pickTime(page, /^Start Time/, '6', '10', 'AM');
  await pickTime(page, /^End Time/, '11', '40', 'AM');
  await expectAccessible(page);
  await go(page, 'Add', 'app-ta');
  await see(page, '6:10a - 11:40a');
  // The array has to match in length too, so the attempt without times sent nothing. The time goes
  // out with two digits for the hour, 6:10 as "06:10 AM".
  expect(app.requestsTo<AddPunchData>('/submitAddPunch')).toMatchObject([
    { associateId: 5004, startTimeStr: '06:10 AM', workOrgEqualsChargeOrg: true },
  ]);
});

it('keeps a punch at 2:30 when it is entered on the day that daylight saving begins', async () => {
  const page = await openTimesheets('grace.lindt', 'app-ta', 'America/Chicago');
  await add(page, 'Add Punch', 'app-add-punch');
  // At this moment it is 1 p.m. in Chicago on the Sunday when clocks jump from 2:00 to 3:00. The
  // time 2:30 does not exist on that day, and a date built from it would slip to another hour, yet
  // the field must keep what was entered.
  await page.clock.setFixedTime('2027-03-14T18:00:00Z');
  await pickTime(page, /^Start Time/, '2', '30', 'AM');
  await see(page, '02:30a');
});
