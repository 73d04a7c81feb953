/*
 * Acts as a user on the task screen and checks the answers both as the rows show them and as the
 * portal received them. The tests find a question's row by its text, open its sheet or type into
 * it, and wait for the screen to settle before the next step. Where a sheet closes, its removal is
 * awaited first, because the locators find whatever sheet is open at that moment. Every test opens
 * a page of its own, while the portal behind `app` also serves to read the requests.
 */
import type { Locator, Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import type {} from '@app/device/simulated/simulated-phone';
import { allQuestions } from '@app/domain/perform/question-tree';
import type { TaskData } from '@app/domain/tasks/task-data';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { answerAlert, LAYOUTS, openTask, questionRow, repeatTask } from './perform-steps';
import { readAlert } from './steps';

const DELIVERY = 'Receive the dairy delivery';

const app = useApp({ device: 'android' });

/**
 * A locator is looked up anew at each use, so one constant can stand for several sheets that open
 * one after the other.
 */
const sheetOf = (page: Page) => page.locator('ion-modal.show-modal');
const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true });

/**
 * Waits until the sheet has left the page. Without that, the next step could find the closing
 * sheet instead of the row or sheet that it means.
 */
async function closeSheet(page: Page, name: string): Promise<void> {
  await button(sheetOf(page), name).tap();
  await sheetOf(page).waitFor({ state: 'detached' });
}

/**
 * The refused text stays in the field, so the caller must fill in a valid one or cancel before the
 * sheet can be finished.
 */
async function seeRefused(sheet: Locator, typed: string, message: string): Promise<void> {
  await sheet.getByRole('textbox').fill(typed);
  await sheet.getByText(message).waitFor();
  await sheet.locator('.primary:disabled').waitFor();
}

describe('answering', () => {
  it.each(LAYOUTS)(
    'asks for additional information of each kind, and the portal gets it (%s)',
    async (layout) => {
      // Puts a new performance first. `openTask` takes the first open match, so each layout
      // answers its own.
      repeatTask(app, DELIVERY);
      const page = await openTask(app, DELIVERY, undefined, layout);
      const sheet = sheetOf(page);

      await button(questionRow(page, 'pallets'), /pallets/).tap();
      await button(sheet, 'Short').tap();
      await seeRefused(sheet, '7kg', 'Only numbers are allowed.');
      await seeRefused(sheet, '120', 'Value must be at most 99.');
      await expectAccessible(page);
      // Another choice brings another rule for the text: "Short" takes a number up to 99,
      // "Damaged" takes at least 5 characters, so "Wet" (3) is refused.
      await button(sheet, 'Damaged').tap();
      await seeRefused(sheet, 'Wet', 'Minimum 5 characters.');
      await sheet.getByRole('textbox').fill('Wet cartons');
      await closeSheet(page, 'Done');
      await questionRow(page, 'pallets').getByText('Non-Compliant').waitFor();

      const signed = questionRow(page, 'Who signed');
      await signed.getByText('A colleague').tap();
      await sheet.getByText('Your Answer: A colleague').waitFor();
      await seeRefused(sheet, 'T0m', 'Only letters and punctuation are allowed.');
      await button(sheet, 'Cancel').tap();
      await answerAlert(page, 'will be lost', 'Yes');
      await sheet.waitFor({ state: 'detached' });
      // Cancelling dropped only the text, not the choice. "A colleague" still stands without its
      // explanation, so the task must not complete here.
      await button(page, 'Complete').tap();
      await readAlert(page, /Additional information is required/);
      // The classic layout asks for the text in the sheet again; the new one has a text field in
      // the row itself.
      if (layout === 'classic') {
        await button(signed, 'Edit additional information').tap();
        await sheet.getByRole('textbox').fill('Tom');
        await closeSheet(page, 'Done');
      } else await signed.getByRole('textbox').fill('Tom');

      await button(questionRow(page, 'goes back'), /goes back/).tap();
      await sheet.getByText('Short-dated goods').tap();
      await seeRefused(sheet, '3/5', 'Minimum 8 characters.');
      await sheet.getByRole('textbox').fill('03/05/2027');
      await closeSheet(page, layout === 'classic' ? 'Done' : 'Save');
      await button(signed, 'Edit additional information').waitFor();

      // The wait starts before the tap, since an answer that came in between would be missed.
      const saving = page.waitForResponse('**/saveTask');
      await button(page, 'Save').tap();
      await saving;
      const saved = app.requestsTo<TaskData>('/saveTask').at(-1)?.rootQuestionLog;
      // Skips the first question of the tree and compares the next three, by the listed fields
      // only. Choices arrive as numbers, such as 2 for "Damaged", and as an array where several
      // may be chosen.
      expect(allQuestions(saved).slice(1, 4)).toMatchObject([
        { selectedValueInt: 2, logAddlInfo: 'Wet cartons', compliance: false },
        { selectedValueInt: 1, logAddlInfo: 'Tom' },
        { selectedValueArray: [2], logAddlInfo: '03/05/2027', compliance: false },
      ]);
    },
  );

  it('keeps the choices from before when their sheet is cancelled', async () => {
    const page = await openTask(app, 'Bakery opening checklist');
    const field = button(questionRow(page, 'baked first'), /baked first/);
    await field.tap();
    for (const option of ['Pies', 'Bread', 'Cakes']) await sheetOf(page).getByText(option).tap();
    await closeSheet(page, 'Save');
    // The field names the first two choices in the order of the taps and counts the rest: 3
    // chosen, 2 named, "+1 more".
    await field.getByText('Pies, Bread +1 more').waitFor();

    await field.tap();
    // This tap takes "Pies" out again, so a Cancel that kept it would leave only 2 selected.
    await sheetOf(page).getByText('Pies').tap();
    await closeSheet(page, 'Cancel');
    await expect.poll(() => field.innerText()).toMatch(/Pies, Bread \+1 more\s+3 selected/);
  });

  it('has a number evaluated, and keeps it when the next one is refused', async () => {
    const page = await openTask(app, DELIVERY);
    const row = questionRow(page, 'truck display');
    // Taps one key of the number pad for each character, so "9.9." becomes four taps.
    const enter = async (keys: string) => {
      await row.getByRole('button').first().tap();
      for (const key of keys) await button(sheetOf(page), key).tap();
      await closeSheet(page, 'Done');
    };
    await enter('38');
    await row.getByText('Result: Cold enough (<= 41)').waitFor();
    // Two decimal points make no number. The sheet closes all the same, and the alert comes
    // afterwards, with 38 still in the row.
    await enter('9.9.');
    await readAlert(page, 'Please type a number.');
    await expect.poll(() => row.innerText()).toMatch(/38\s+Compliant/);
  });

  it('holds back the trigger of a reading until it is explained; Cancel brings the reading before back', async () => {
    const page = await openTask(app, 'Dairy cooler temperatures');
    const row = questionRow(page, 'of the milk');
    const capture = page.locator('app-temperature');
    const explanation = page.locator('app-add-info-sheet');
    // Sets every simulated probe inside the page. The screen shows Fahrenheit: 3 °C is 3 × 1.8 +
    // 32 = 37.40 °F, and 10 °C is 50.00 °F.
    const warm = (celsius: number) =>
      page.evaluate((value) => {
        for (const probe of window.kerovaDevice?.bluetooth.probes ?? []) probe.celsius = value;
      }, celsius);
    // Waits for the expected reading before submitting, so that a value from before the change of
    // temperature is not taken.
    const submit = async (reading: string) => {
      await capture.filter({ hasText: reading }).locator('.submit:enabled').tap();
      await capture.waitFor({ state: 'detached' });
    };

    await warm(3);
    await button(row, 'Capture').tap();
    await page.getByRole('button', { name: 'Thermapen' }).tap();
    await submit('37.40 °F');
    await row.getByText('Result: In range').waitFor();

    await warm(10);
    await button(row, 'Retake').tap();
    await submit('50.00 °F');
    await explanation.getByText('Your Answer: Unsafe').waitFor();
    // A tap near the top of the screen must leave the explanation open, since Cancel is pressed in
    // it next.
    await page.touchscreen.tap(180, 40);
    await closeSheet(page, 'Cancel');
    await row.getByText('37.4 °F').waitFor();
    expect(app.requestsTo('/triggerTask')).toEqual([]);

    await button(row, 'Retake').tap();
    await submit('50.00 °F');
    await explanation.getByRole('textbox').fill('The door stood open');
    await closeSheet(page, 'Done');
    // The new question shows that the trigger has been answered; only then is the count of
    // requests final enough to compare.
    await questionRow(page, 'Cases moved').waitFor();
    expect(app.requestsTo('/triggerTask')).toHaveLength(1);
  });

  it('ends a typed answer only through the toolbar, and a double tap on Done completes nothing', async () => {
    const page = await openTask(app, DELIVERY);
    const row = questionRow(page, 'Number of the delivery note');
    const toolbar = page.locator('app-input-toolbar');
    await row.getByRole('textbox').tap();
    await page.keyboard.type('47,');
    // Tapping another question must not end the typing: "11" still goes into the first field, and
    // "47,11" is shown as 47.11.
    await button(questionRow(page, 'truck display'), /Enter/).tap();
    await page.keyboard.type('11');

    // A bar that has just appeared takes no taps yet.
    await button(toolbar, 'Done').tap({ trial: true });
    // The place is measured once, so the second tap lands on the same spot even if the toolbar has
    // gone by then.
    const done = await button(toolbar, 'Done').boundingBox();
    const tapDone = () => page.touchscreen.tap((done?.x ?? 0) + 100, (done?.y ?? 0) + 20);
    await tapDone();
    await tapDone();
    await row.getByText('47.11').waitFor();
    expect(await sheetOf(page).count()).toBe(0);

    await button(row, /^Edit/).tap();
    await page.keyboard.type('-9');
    await button(toolbar, 'Done').tap();
    await row.getByText('Only numbers are allowed.').waitFor();
    await button(row, /^Edit/).tap();
    // One Backspace for each character of "-9" brings the text back to 47.11.
    for (const _ of '-9') await page.keyboard.press('Backspace');
    await button(toolbar, 'Done').tap();
    await button(row, /^Edit/).tap();
    await page.keyboard.type('9');
    await button(toolbar, 'Cancel').tap();
    // Must be exact, since the cancelled 47.119 contains 47.11 too.
    await row.getByText('47.11', { exact: true }).waitFor();
    await expect.poll(() => page.locator('ion-alert').count()).toBe(0);
  });
});
