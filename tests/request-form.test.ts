/*
 * Fills in the request forms of an associate in a browser and compares what the portal receives
 * with what was typed. Most tests follow one path: open the list, begin a kind of request, fill in
 * its form, answer the questions that follow Submit, and find the request in the list again. The
 * helpers wait for each sheet, alert or form to go before the next step, because the next one
 * often looks the same to a locator. What was sent is read back from the portal's record of
 * requests, where the newest stands last.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { chooseInSheet, idle, nextFrame, screen, see, stayOnBack, tap } from './screen-steps';
import { readAlert } from './steps';

const app = useApp({ level: 26 });
/**
 * Gives the bodies sent to one operation, oldest first. Several tests read only the last one,
 * since a form may be sent more than once.
 */
const sent = (operation: string) => app.requestsTo<ScheduleRequestData>(`/${operation}`);
const sheet = (page: Page) => page.locator('ion-modal.sheet');
const row = (page: Page, text: string | RegExp) =>
  page.locator('app-review-requests .row').filter({ hasText: text });

/**
 * Holds on to the element before the click, because the locator would search again and could find
 * the next overlay of the same kind. The punch form needs this: a second sheet with its own Apply
 * follows the calendar. An element that was removed counts as hidden too.
 */
async function closeWith(overlay: Locator, name: string | RegExp): Promise<void> {
  const element = await overlay.elementHandle();
  await overlay.getByRole('button', { name, exact: true }).click();
  await element?.waitForElementState('hidden');
}

/**
 * Looks for the alert by its question, so a different alert is not answered by mistake; the step
 * then times out.
 */
const answer = (page: Page, question: string | RegExp, name: string) =>
  closeWith(page.locator('ion-alert').filter({ hasText: question }), name);

/**
 * Names are matched in English and Spanish, since the app follows the language of the user who is
 * logged in.
 */
async function openList(user: string): Promise<Page> {
  const page = await app.openAs(user);
  await page
    .locator('app-common-footer')
    .getByRole('button', { name: /More|Más/ })
    .click();
  await page
    .getByRole('button', { name: /^(Schedule|Horario)$/ })
    .last()
    .click();
  await page
    .locator('app-ess-home')
    .getByRole('button', { name: /Requests|solicitudes/i })
    .first()
    .click();
  await page.locator('app-review-requests').waitFor();
  return page;
}

/**
 * The kind is the label as the user reads it, so a Spanish user needs "Disponibilidad". Returns
 * when the form has its rows and the page has settled.
 */
async function begin(page: Page, kind: string): Promise<void> {
  await tap(page, /New request|Nueva solicitud/);
  await closeWith(sheet(page), kind);
  await page.locator('app-form-rows').waitFor();
  await idle(page);
}

/** Picks the day that is this many days from today. */
async function pickDay(page: Page, field: RegExp, days: number): Promise<void> {
  const date = new Date();
  // setDate carries over into the next month: on the 25th of a month with 31 days, 9 days more
  // make 34, which becomes the 3rd.
  date.setDate(date.getDate() + days);
  const name = date.toLocaleDateString('en-US', { dateStyle: 'full' });
  // A month also shows the last days of the one before, which cannot be chosen there.
  const cell = sheet(page).getByRole('gridcell', { name, disabled: false });
  await tap(page, field);
  // The count below does not wait, so without the grid it would be zero and the month would be
  // turned for nothing.
  await sheet(page).getByRole('grid').waitFor();
  // The calendar is turned once at most, so the day must lie in the month that it opens with or in
  // the one beside it.
  const step = days < 0 ? /previous month/i : /next month/i;
  if (!(await cell.count())) await sheet(page).getByRole('button', { name: step }).click();
  await cell.click();
  await closeWith(sheet(page), 'Apply');
}

function weekday(days: number): string {
  const date = new Date();
  date.setDate(date.getDate() + days);
  return date.toLocaleDateString('en-US', { weekday: 'long' });
}

/**
 * Sets one end of a range, 0 for the start and 1 for the end. "6 PM" splits into the hour and its
 * half of the day; "18" has no second part, so the choice of a half is left out, as on a 24-hour
 * clock.
 */
async function setTime(editor: Locator, end: number, time: string): Promise<void> {
  const [hour, half] = time.split(' ');
  await editor.getByRole('radio').nth(end).check();
  // Both ends share the fields below, so the editor gets a frame to turn to the chosen end before
  // its time is set.
  await nextFrame(editor);
  if (half) await editor.getByRole('radio', { name: half, exact: true }).check();
  await editor.getByRole('combobox').first().selectOption({ label: hour });
}

const backInList = (page: Page) => page.locator('app-add-requests').waitFor({ state: 'detached' });

/** Time off that can still be changed is first shown at a glance. */
async function openRequest(page: Page, kind: string): Promise<void> {
  await row(page, kind).first().click();
  if (kind === 'Time Off') await closeWith(sheet(page), 'Edit');
}

/**
 * Also proves that the request had been saved, since there must be a row to open. The list must
 * hold no second row with this text, or the count would not reach zero.
 */
async function remove(page: Page, kind: string): Promise<void> {
  await openRequest(page, kind);
  await tap(page, 'Remove Request');
  await backInList(page);
  await expect.poll(() => row(page, kind).count()).toBe(0);
}

it('time off for a part of the day is refused without a reason, saved, changed and removed', async () => {
  const page = await openList('ana.ruiz');
  await begin(page, 'Time Off');
  await page.getByLabel('Comment').fill('Dentist');
  await stayOnBack(page);
  await page.getByLabel('All day').uncheck();
  await tap(page, /^Select Range/);
  // The range is saved as the editor offers it, without setting a time. That is the 9:00a - 5:00p
  // which is looked for further down.
  await tap(page, 'Add Range');
  await closeWith(page.locator('app-time-range'), 'Save');
  await stayOnBack(page);
  await closeWith(page.locator('app-day-modifier'), 'Save');
  // The date is moved after the range was entered, and the range must follow it to the weekday of
  // the new day.
  await pickDay(page, /^Start Date/, 9);
  await see(page, `${weekday(9)} 9:00a - 5:00p`);
  await stayOnBack(page, () => tap(page, 'Vacation'));
  await tap(page, 'Submit');
  await readAlert(page, 'Please select a reason.');
  await expectAccessible(page);

  await chooseInSheet(page, /^Reason/, 'Family');
  await tap(page, 'Submit');
  await page.getByText('Time Off request has been saved successfully.').waitFor();
  await backInList(page);
  // The comment was typed before the dates, the range and the refused Submit, so it must have
  // outlasted them all.
  expect(sent('saveTimeOffRequest').at(-1)).toMatchObject({ logContent: 'Dentist', reasonId: 1 });

  await openRequest(page, 'Time Off');
  // Going back to the whole day has to drop the saved range, so the list that is sent must be
  // empty.
  await page.getByLabel('All day').check();
  await tap(page, 'Save');
  await backInList(page);
  expect(sent('saveTimeOffRequest').at(-1)?.dayTimeRanges).toEqual([]);
  await remove(page, 'Time Off');
});

it("the browser's Back loses neither what was typed nor what is being sent", async () => {
  const page = await openList('sam.okafor');
  await begin(page, 'Time Off');
  await page.getByLabel('Comment').fill('Dentist');
  await tap(page, 'Back');
  const question = page.locator('ion-alert');
  await question.getByText('will be lost').waitFor();
  // The browser goes back while the question is still open. The question must stay, and "No" must
  // leave the form with its comment.
  await page.goBack();
  await answer(page, 'will be lost', 'No');
  await expect.poll(() => page.getByLabel('Comment').inputValue()).toBe('Dentist');

  await chooseInSheet(page, /^Reason/, 'Family');
  const saved = sent('saveTimeOffRequest').length;
  const mend = app.portal.fail('/mobileSchedulingServer/saveTimeOffRequest', { delay: 1500 });
  await tap(page, 'Submit');
  // Goes back only once the portal has received the request; the delayed answer is then still on
  // its way. Leaving any earlier would test a form that was not yet sent.
  await expect.poll(() => sent('saveTimeOffRequest').length).toBeGreaterThan(saved);
  await page.goBack();
  // There is a row to remove only if the save went through although its form had been left.
  await remove(page, 'Time Off');
  mend();
});

it('vacation asks about an overlap and about the balance, and approved time off is cancelled', async () => {
  const page = await openList('maya.ortiz');
  await begin(page, 'Vacation');
  await pickDay(page, /^End Date/, 13);
  await tap(page, 'Set All');
  await sheet(page).getByRole('combobox', { name: 'Hrs' }).selectOption('7');
  await sheet(page).getByRole('combobox', { name: 'Mins' }).selectOption('30');
  await closeWith(sheet(page), 'Done');
  // Set All has to give the same length to seven days, so each of their rows must show it.
  await expect.poll(() => screen(page).locator('.row', { hasText: '7 Hrs 30' }).count()).toBe(7);
  await expectAccessible(page);

  await tap(page, 'Submit');
  await answer(page, 'overlaps another one', 'Accept');
  // "No" keeps the form open and saves nothing, so the next Submit has to ask about the balance
  // again.
  await answer(page, 'Confirm', 'No');
  await tap(page, 'Submit');
  await answer(page, 'Confirm', 'Yes');
  await backInList(page);
  const checks = sent('saveTimeOffRequest').map((form) => form.checkPayTypeBalance);
  // Only the save after "Yes" goes without the balance check. The two sends before it still ask
  // for it, so an answer of "No" is not taken for consent.
  expect(checks.slice(-3)).toEqual([true, true, false]);

  const cancelling = '/mobileSchedulingServer/cancelApprovedTORReqeustByEmployee';
  // The app gets no answer to its cancellation, so it cannot know the outcome and must say so. The
  // second tap, with the portal answering again, leads to "Cancelled" without another question.
  const mend = app.portal.fail(cancelling, { dropAnswer: true });
  await row(page, /Time Off.*Travel/).click();
  await tap(page, 'Cancel Request');
  await answer(page, 'Confirm', 'Yes');
  await readAlert(page, 'No answer came back');
  mend();
  await tap(page, 'Cancel Request');
  await row(page, /Time Off.*Cancelled/).waitFor();
});

it('a personal day, a benefit, additional work and a gig are made and removed', async () => {
  const page = await openList('priya.nair');
  await begin(page, 'Time Off');
  // Changes the kind from within the Time Off form, whose title must follow.
  await tap(page, 'Personal Day');
  await see(page, 'Create Personal Day Request');
  await tap(page, 'Submit');
  await remove(page, 'Personal Day');

  await begin(page, 'Benefit');
  await chooseInSheet(page, /^Pay Type/, 'Bereavement');
  await chooseInSheet(page, /^Reason Code/, 'Unplanned absence');
  await tap(page, 'Submit');
  await answer(page, 'You may be asked for proof.', 'Accept');
  await remove(page, 'Benefit');

  await begin(page, 'Additional Work');
  await page.getByLabel('Additional Hours Per Shift').fill('2');
  await page.getByLabel('Tuesday').check();
  await tap(page, 'Submit');
  await remove(page, 'Additional Work');
  // Days count from Monday as 0, so Tuesday is 1. The single entry also shows that the form was
  // sent once.
  expect(sent('saveAdditionalWorkRequest')).toMatchObject([{ selectedDayIndexArray: [1] }]);

  await begin(page, 'Flex');
  await chooseInSheet(page, /^Store/, 'Oak Avenue');
  await tap(page, 'Submit');
  await answer(page, 'Front end only', 'Yes');
  await remove(page, 'Flex');
  expect(sent('saveGigRequest')).toMatchObject([{ endDate: null, selectedDeptIdList: [6] }]);
});

it('availability has two ranges on a day, keeps one whose delete is refused, and is changed later', async () => {
  const page = await openList('priya.nair');
  // Defined before the form is open, which works because a locator searches only when it is used.
  const monday = page.getByRole('group', { name: 'Monday' });
  await begin(page, 'Availability');
  await monday.getByRole('checkbox').check();
  await monday.getByRole('button', { name: 'Add Range' }).click();
  await setTime(sheet(page), 0, '6 PM');
  await setTime(sheet(page), 1, '10 PM');
  await closeWith(sheet(page), 'Apply');

  const locked = { json: { message: 'The week is locked.' } };
  // Answers in the browser, so the deletion does not reach the portal at all. The range must
  // therefore stay in the form, and it is still there when the saved request is opened.
  await page.route('**/deleteDayTimeRange', (route) => route.fulfill(locked));
  await tap(page, 'Delete 6:00p - 10:00p');
  await readAlert(page, 'The week is locked.');
  await expectAccessible(page);
  await page.getByRole('radio', { name: 'Preferred' }).check();
  await page.getByRole('checkbox', { name: 'Friday' }).check();
  await page.getByRole('group', { name: 'Friday' }).locator('.figure').waitFor();
  // Friday is 4, counted from Monday as 0. With "Preferred" chosen, the day goes out through an
  // operation of its own.
  expect(sent('addPreferTimeRangeNew')).toMatchObject([{ selectedDayIndexArray: [4] }]);

  await tap(page, 'Submit');
  await closeWith(sheet(page), 'Yes');
  await row(page, 'Availability').click();
  await see(page, '6:00p - 10:00p');
  // Clicks twice in quick succession; the form must open and work all the same.
  await screen(page).getByRole('button', { name: 'Edit', exact: true }).dblclick({ delay: 50 });
  await page.getByRole('checkbox', { name: 'All day' }).check();
  // Waits for the last day of the week to show its range, so that Save does not overtake the
  // change to the whole day.
  await page.getByRole('group', { name: 'Sunday' }).locator('.figure').waitFor();
  await tap(page, 'Save');
  await backInList(page);
  expect(sent('saveTimeOffRequest').at(-1)?.dayTimeRanges).toHaveLength(8);
  await remove(page, 'Availability');
});

it('availability on a 24-hour clock goes to the portal in twelve hours', async () => {
  const page = await openList('luis.herrera');
  await begin(page, 'Disponibilidad');
  const monday = page.getByRole('group', { name: 'Lunes' });
  await monday.getByRole('checkbox').check();
  await monday.getByRole('button', { name: 'Agregar rango' }).click();
  await setTime(sheet(page), 0, '18');
  await setTime(sheet(page), 1, '22');
  await closeWith(sheet(page), 'Aplicar');
  await see(page, '18:00 - 22:00');
  // 18:00 must arrive as hour 6 and 22:00 as hour 10, both with the second half of the day marked
  // by 1.
  const range = sent('addTimeRangeNew').at(-1)?.inputDayTimeRange;
  expect(range).toMatchObject({ startHour: 6, startAP: 1, endHour: 10, endAP: 1 });
});

it('a missing punch is added, changed, confirmed and agreed to', async () => {
  const page = await openList('sam.okafor');
  await begin(page, 'Missing Punch');
  await tap(page, 'Add Punch here');
  await tap(page, 'Add');
  await see(page, 'Punch Type is required.');
  await chooseInSheet(page, /^Punch Type/, 'Clock In');
  // Yesterday can lie in the month before, which is why pickDay can also turn backwards. The sheet
  // that follows the calendar is closed with its own Apply.
  await pickDay(page, /^Punch Time/, -1);
  await closeWith(sheet(page), 'Apply');
  await tap(page, 'Add');
  await tap(page, /^Edit.*Clock In/);
  await chooseInSheet(page, /^Punch Type/, 'Clock Out');
  await tap(page, 'Save');
  await chooseInSheet(page, /^Reason/, 'Forgot to punch');

  await tap(page, 'Submit');
  await closeWith(sheet(page), 'Yes');
  // The second tap lands on the form, which must close all the same.
  await page.locator('ion-alert').getByRole('button', { name: 'OK', exact: true }).dblclick();
  await backInList(page);
  // One entry proves that the double tap on OK did not send the punch twice, and "Clock Out" that
  // the edited type was sent.
  expect(sent('submitAddMissingPunch')).toMatchObject([
    { reasonId: 1, punchList: [{ punchTypeLabel: 'Clock Out' }] },
  ]);
  await row(page, 'Missing Punch').click();
  await page.locator('app-new-punch-request').getByText('Forgot to punch').waitFor();
});
