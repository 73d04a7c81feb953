/*
 * Plays users who review an order with typed or scanned codes, and checks both the figures on the
 * screen and the portal's maps of saved and submitted reviews. openDairyOrder leads to the point
 * where codes are entered; from there a code picks an item, and the quantity field belongs to that
 * item. The tests of a group share one app and its store, so two of them clear the map that they
 * filled.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import { orderReviews } from '../portal/areas/production/orders';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { answer, LOAF, MILK, openRecord, seeFigure, typeCode, YOGURT } from './production-steps';
import { chooseInSheet, scan, screen, see, stayOnBack, tap } from './screen-steps';
import { findPortal, logIn, readAlert, seeHome } from './steps';

const quantity = (page: Page) => screen(page).getByLabel('Order Quantity');

async function openDairyOrder(page: Page): Promise<void> {
  await openRecord(page, 'Order Review');
  await screen(page)
    .getByRole('radio', { name: /Clover Valley/ })
    .check();
  await tap(page, 'Continue');
  await see(page, 'Scan or enter UPC');
}

describe('order review', () => {
  const app = useApp();

  it('an order is reviewed, saved, taken up again by another user, and submitted', async () => {
    const page = await app.openAs('sam.okafor');
    await openDairyOrder(page);
    await tap(page, 'Save');
    await readAlert(page, 'There is no data to save.');
    // Starts to listen before the code is typed, as a quick request would otherwise be missed.
    const lookup = page.waitForRequest('**/order/item');
    await typeCode(page, '4006381333931');
    expect((await lookup).postData()).toContain('codeType=ManualInput');
    await readAlert(page, 'No item has the UPC');
    await typeCode(page, LOAF);
    await readAlert(page, 'Sourdough loaf is not on this order.');
    await typeCode(page, MILK);
    await quantity(page).fill('21');
    await typeCode(page, YOGURT);
    await see(page, 'Greek yogurt');
    // The field must have changed to the yogurt before it is filled, or 2.5 could replace the 21
    // of the milk.
    await expect.poll(() => quantity(page).inputValue()).not.toBe('21');
    await quantity(page).fill('2.5');
    await typeCode(page, MILK);
    await expect.poll(() => quantity(page).inputValue()).toBe('21');
    await typeCode(page, YOGURT);
    await expect.poll(() => quantity(page).inputValue()).toBe('2.5');
    await stayOnBack(page);
    await expectAccessible(page);
    await tap(page, 'More Details');
    await page.locator('ion-modal').getByText('Case Pack').waitFor();
    await answer(page, 'Close');
    await tap(page, 'Save');
    await seeHome(page);

    const next = await app.openAs('grace.lindt');
    await openDairyOrder(next);
    await tap(next, 'Add & End');
    // The sum of what the first user saved: 21 of milk and 2.5 of yogurt.
    await seeFigure(next, '23.50 cs');
    await expectAccessible(next);
    // Both rounds type 9 for the milk. Cancel leaves 21 + 2.5 = 23.50, and Save gives 9 + 2.5 =
    // 11.50.
    for (const [button, total] of [
      ['Cancel', '23.50 cs'],
      ['Save', '11.50 cs'],
    ]) {
      await tap(next, /Whole milk/);
      await answer(next, 'Edit');
      await quantity(next).fill('9');
      await stayOnBack(next);
      await tap(next, button);
      await seeFigure(next, total);
    }
    await tap(next, /Greek yogurt/);
    await answer(next, 'Delete');
    // The first Delete is the choice for the item, the second confirms it.
    await answer(next, 'Delete');
    await tap(next, 'Back');
    // Here the figure is the number of items; after Add & End it is the sum of cases, now the
    // milk's 9 alone.
    await seeFigure(next, '1');
    await tap(next, 'Add & End');
    await seeFigure(next, '9.00 cs');
    await tap(next, 'Add & End');
    await answer(next, 'Yes');
    await seeHome(next);
    // Arrays have to match in length too, so this also proves that there is one order and that the
    // deleted yogurt is not in it.
    expect([...app.portal.store.records(orderReviews).submitted.values()]).toMatchObject([
      { type: 17, orgId: 118, recordList: [{ upc: MILK, orderCase: 9, extra: { orderCase: 9 } }] },
    ]);
    app.portal.store.records(orderReviews).submitted.clear();
  });

  it('has the items of two users who reviewed at the same time', async () => {
    const { saved } = app.portal.store.records(orderReviews);
    const sam = await app.openAs('sam.okafor');
    const grace = await app.openAs('grace.lindt');
    // Both open the order before either saves, so neither page knows the other's item. Sam saves
    // first, and a save by Grace that replaced the stored list would lose the milk.
    for (const page of [sam, grace]) await openDairyOrder(page);
    await typeCode(sam, MILK);
    await quantity(sam).fill('7');
    await typeCode(grace, YOGURT);
    await quantity(grace).fill('3');
    for (const page of [sam, grace]) {
      await tap(page, 'Save');
      await seeHome(page);
    }
    expect([...saved.values()]).toMatchObject([
      {
        recordList: [
          { upc: MILK, orderCase: 7 },
          { upc: YOGURT, orderCase: 3 },
        ],
      },
    ]);
    saved.clear();
  });

  it('keeps both of two quick scans, and edits and removes the latest item', async () => {
    const page = await app.openAs('sam.okafor');
    await openDairyOrder(page);
    // The delay keeps the first lookup open while the second scan comes in.
    const mend = app.portal.fail('/mob/order/item', { delay: 150 });
    await scan(page, MILK, YOGURT);
    await seeFigure(page, '2');
    mend();
    await tap(page, 'View');
    await answer(page, 'Edit');
    await screen(page).getByRole('status').getByText('Whole milk').waitFor();
    await scan(page, YOGURT);
    await tap(page, 'View');
    await answer(page, 'Delete');
    await answer(page, 'Delete');
    // Two items less one: the repeated scan of the yogurt has not added a third.
    await seeFigure(page, '1');
    await expect.poll(() => screen(page).getByText('Latest Item').count()).toBe(0);
  });

  it('another store clears the chosen order', async () => {
    const page = await app.openAs('henry.doyle');
    await openRecord(page, 'Order Review');
    await screen(page)
      .getByRole('radio', { name: /Clover Valley/ })
      .check();
    await expectAccessible(page);
    await chooseInSheet(page, /^Store /, 'Oak Avenue');
    await screen(page).getByRole('button', { name: 'Continue' }).waitFor({ state: 'detached' });
    // The list has to be there before the radios are counted, since an empty list has no checked
    // one either.
    await see(page, 'Clover Valley');
    await expect.poll(() => screen(page).getByRole('radio', { checked: true }).count()).toBe(0);
  });
});

describe('on a shared device that is left alone', () => {
  const app = useApp({ device: 'android', configuration: { SOLLANT_SHARED_DEVICE_TIMEOUT: '0' } });

  it('the review is saved for the next user', async () => {
    const page = await app.open();
    await page.getByLabel('Shared Device').check();
    await findPortal(page);
    await logIn(page, { user: 'sam.okafor' });
    await seeHome(page);
    await openDairyOrder(page);
    await typeCode(page, MILK);
    await quantity(page).fill('21');
    await page.evaluate(() => window.kerovaDevice?.pause());
    // With the timeout at 0, this short pause is already long enough to end the session.
    await page.waitForTimeout(50);
    await page.evaluate(() => window.kerovaDevice?.resume());
    await page.getByRole('heading', { name: 'Login' }).waitFor();
    // The test does not tap Save: the app itself has stored the 21 that was entered.
    expect([...app.portal.store.records(orderReviews).saved.values()]).toMatchObject([
      { recordList: [{ upc: MILK, orderCase: 21 }] },
    ]);
  });
});
