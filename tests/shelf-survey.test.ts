/*
 * Takes shelf surveys through the app as a store employee would: enter or scan items, pause them,
 * take them up again, delete them and finalize the rest. The steps act on the screen, and the
 * first test ends by comparing the records of the portal with what was entered. Its steps build on
 * each other, as the totals and the finalized list depend on each item added or deleted before.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import { shelfSurveys } from '../portal/areas/production/shelf-surveys';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import {
  answer,
  LOAF,
  MILK,
  openRecord,
  ROAST,
  seeFigure,
  typeCode,
  YOGURT,
} from './production-steps';
import { chooseInSheet, scan, screen, see, stayOnBack, tap } from './screen-steps';
import { seeHome } from './steps';

/**
 * The exact match matters for short names such as "Shelf", which longer labels can contain.
 */
const field = (page: Page, name: string) => screen(page).getByLabel(name, { exact: true });

describe('shelf survey', () => {
  const app = useApp();

  it('an item is paused, taken up again later, and finalized with others', async () => {
    const page = await app.openAs('sam.okafor');
    await openRecord(page, 'Survey Shelf Location');
    // Typed with a space on both sides; the finalized record has the code without them.
    await typeCode(page, ` ${LOAF} `);
    // insertText goes to whatever has the focus, so the typing has to wait until Aisle has it.
    // Enter then moves on to the next field: "14" ends up as the aisle and "L" as the side.
    await expect
      .poll(() => field(page, 'Aisle').evaluate((box) => box.matches(':focus')))
      .toBe(true);
    await page.keyboard.insertText('14');
    await page.keyboard.press('Enter');
    await page.keyboard.insertText('L');
    await field(page, 'Facings').fill('3');
    await stayOnBack(page);
    await expectAccessible(page);
    await tap(page, 'Save');
    await see(page, /Employee: .*Okafor/);
    await expectAccessible(page);
    await tap(page, 'Back');
    await see(page, 'Scan or enter UPC');

    await scan(page, MILK, ROAST, YOGURT);
    await see(page, 'Greek yogurt');
    await tap(page, 'Add & End');
    await see(page, 'Total Items');
    // The paused loaf does not count here. The total is 2, falls to 1 when the yogurt is deleted,
    // and is 2 again once the loaf is taken up beside the milk.
    await seeFigure(page, '2');
    await expectAccessible(page);
    await tap(page, /^Greek yogurt/);
    await answer(page, 'Delete');
    await tap(page, 'Back');
    await tap(page, 'Add & End');
    await see(page, 'Total Items');
    await seeFigure(page, '1');
    await tap(page, 'Save');
    await see(page, 'Saved Tasks');
    await tap(page, /^Sourdough loaf/);
    // With the 3 facings from before, a depth of 4 agrees with the shelfCapacity of 12 expected at
    // the end.
    await field(page, 'Depth').fill('4');
    await tap(page, 'Add & End');
    // An item that was changed after it was saved stays pending, and the saved list opens that newer version.
    await tap(page, 'Save');
    await tap(page, 'Back');
    await seeFigure(page, '2');
    await tap(page, 'Save');
    await tap(page, /^Sourdough loaf/);
    await expect.poll(() => field(page, 'Depth').inputValue()).toBe('4');
    await tap(page, 'Add & End');
    await tap(page, /^Whole milk/);
    await answer(page, 'Edit');
    await field(page, 'Shelf').fill('7');
    await tap(page, 'Back');
    await see(page, 'Total Items');
    await tap(page, 'Back');
    await see(page, 'Scan or enter UPC');
    await tap(page, 'Back');
    await page.locator('ion-alert').getByText('will be lost').waitFor();
    await answer(page, 'No');
    await tap(page, 'Add & End');
    await tap(page, 'Finalize');
    await seeHome(page);

    const { finalized, paused } = app.portal.store.records(shelfSurveys);
    expect(paused.size).toBe(0);
    // toMatchObject ignores additional fields but not additional entries, so there must be exactly
    // one finalized survey with exactly these two items, in this order.
    expect(finalized).toMatchObject([
      {
        type: 4,
        orgId: 118,
        action: 'finalize',
        recordList: [
          { upcStr: `(${LOAF})`, aisle: '14', side: 'L', shelfCapacity: 12 },
          { upc: MILK, shelf: '7', shelfCapacity: 36 },
        ],
      },
    ]);
    // The data is JSON inside a string and has to be parsed first. toEqual then also refuses
    // further fields.
    expect(JSON.parse(finalized[0].recordList[0].extra.data).extra).toEqual({ weight: 0 });
  });

  it('a paused item is left without a question as long as it is not changed', async () => {
    const page = await app.openAs('sam.okafor');
    await openRecord(page, 'Survey Shelf Location');
    await typeCode(page, LOAF);
    await field(page, 'Aisle').fill('14');
    await tap(page, 'Save');
    await tap(page, /^Sourdough loaf/);
    // Visiting fields without typing must not count as a change, so Back leads out at once.
    // Further down, 15 in place of 14 is a change, and leaving is held up.
    for (const name of ['Shelf', 'Height']) await field(page, name).focus();
    await tap(page, 'Back');
    await tap(page, 'Survey Shelf Location');
    await tap(page, 'Save');
    await tap(page, /^Sourdough loaf/);
    await field(page, 'Aisle').fill('15');
    await stayOnBack(page);
  });

  it('a read-only item has no buttons, and another store starts empty after a question', async () => {
    const page = await app.openAs('henry.doyle');
    await openRecord(page, 'Survey Shelf Location');
    await scan(page, MILK, ROAST);
    await see(page, 'cannot be changed');
    // The footer holds the buttons. It is gone while the read-only item is shown, and returns once
    // that item is deleted and one is left.
    await expect.poll(() => screen(page).locator('ion-footer').count()).toBe(0);
    await tap(page, 'Delete');
    await answer(page, 'Delete');
    await screen(page).locator('ion-footer').waitFor();
    await seeFigure(page, '1');
    await tap(page, /^Parameters/);
    await chooseInSheet(page, /^Store /, 'Oak Avenue');
    // Agrees to give up the remaining item, which is why the figure for the new store is 0.
    await answer(page, 'Yes');
    await seeFigure(page, '0');
  });
});
