/*
 * Drives the production task pages in a browser against a simulated portal, then compares the
 * requests that the portal logged and the records that it stored with what the user entered. A
 * typical case opens a task, types or scans codes, opens the summary, and saves or finalizes from
 * there. Apart from `answer`, the helpers at the top wait for the visible result of their step, so
 * that the next step meets a settled page. Where a case needs trouble, `app.portal.fail` starts it
 * for one path, and the function that it returns ends it.
 */
import type { Page } from 'playwright-core';
import { beforeEach, describe, expect, it } from 'vitest';
import type { ImsRecordItem, ImsTaskRecord } from '@app/domain/production/envelope';
import { goods } from '../portal/areas/production/goods';
import { productionRecords } from '../portal/areas/production/records';
import type {} from '@app/device/simulated/simulated-phone';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { BEEF_LABEL, LOAF, MILK, ROAST, YOGURT } from './production-steps';
import { idle, scan, scanEvery, screen, see, stayOnBack, tap } from './screen-steps';
import { findPortal, logIn, readAlert, seeHome } from './steps';

/**
 * Returns right after the click, without waiting for the alert to close, so a caller has to wait
 * for what the answer leads to. The name may be a part of the button's text, in any letter case,
 * and the click fails if two buttons match.
 */
const answer = (page: Page, name: string) =>
  page.locator('ion-alert').getByRole('button', { name }).click();

/**
 * Starts from a page that shows More. The wait until nothing is being requested matters to cases
 * that go on to count requests or change the portal's replies.
 */
async function openTask(page: Page, name: string): Promise<void> {
  await tap(page, 'More');
  await tap(page, 'Production');
  await tap(page, name);
  await see(page, 'Parameters');
  await idle(page);
}

/**
 * `name` is the text that shows that the item has arrived, which is why conversions pass 'From:
 * Whole milk'. Without a network no name can be looked up, and the code itself is passed in its
 * place. If several fields bear the label, the first one is used.
 */
async function type(page: Page, code: string, name: string): Promise<void> {
  const field = screen(page).getByLabel('Scan or enter UPC').first();
  await field.fill(code);
  await field.press('Enter');
  await field.blur();
  await see(page, name);
  await idle(page);
}

/**
 * On-hand inventory sends a save when this page opens, so the final wait also lets that request
 * end before a test goes on.
 */
async function openSummary(page: Page): Promise<void> {
  await tap(page, 'Add & End');
  await screen(page).getByRole('heading', { name: 'Items Recorded' }).waitFor();
  await idle(page);
}

/**
 * Taps the names in the order given, and the last one must close the sheet, because the helper
 * then waits until the sheet is gone. A choice that leaves it open therefore needs 'OK' or 'Close'
 * after it.
 */
async function inSheet(page: Page, opener: RegExp, ...names: string[]): Promise<void> {
  await tap(page, opener);
  const sheet = page.locator('ion-modal');
  for (const name of names) await sheet.getByText(name, { exact: true }).click();
  await sheet.waitFor({ state: 'detached' });
}

/**
 * Fits a save or finalization that succeeds at once, since it waits for the home page. Where an
 * alert or a question comes first, the tests tap the button and handle the rest themselves.
 */
async function send(page: Page, button: string): Promise<void> {
  await tap(page, button);
  await seeHome(page);
}

describe('production records', () => {
  const app = useApp();
  // Reads the log anew on each call, so the result covers the submissions up to that moment,
  // oldest first.
  const sent = () => app.requestsTo<ImsTaskRecord<ImsRecordItem>>('/item/record/submit');

  // The log is emptied in place and the stored records are replaced by empty lists, so that
  // `sent()` starts from nothing in each case and no saved record turns up in a summary that did
  // not expect it.
  beforeEach(() => {
    app.portal.requests.length = 0;
    Object.assign(app.portal.store.records(productionRecords), { open: [], finalized: [] });
  });

  // Batches of 12 and 6 add up to the 18 each in the summary, and the third batch, left untouched,
  // is sent as 0. The beef label brings its 2.00 lbs. by itself and has no batches, hence `extra:
  // null`.
  it('production is saved by batches, taken up again and finalized', async () => {
    const page = await app.openAs('sam.okafor');
    await openTask(page, 'Record Production');
    await tap(page, 'Add & End');
    await readAlert(page, 'No data can be submitted!!');
    await type(page, LOAF, 'Sourdough loaf');
    expect(app.requestsTo('/item/upc/production')).toMatchObject([
      { upc: LOAF, format: 'ManualInput', orgId: '118' },
    ]);
    await page.getByLabel('6:00 AM').fill('12');
    await page.getByLabel('11:00 AM').fill('6');
    await expectAccessible(page);
    await type(page, BEEF_LABEL, 'Ground beef');
    await openSummary(page);
    await see(page, '18 ea. & 2.00 lbs.');
    await expectAccessible(page);
    await send(page, 'Save');

    await openTask(page, 'Record Production');
    await scan(page, LOAF);
    // The saved batches come back into their fields some time after the scan, so the value is
    // polled instead of read once.
    await expect.poll(() => page.getByLabel('11:00 AM').inputValue()).toBe('6');
    await openSummary(page);
    // The reply carries the word Success and still counts as a failure: the alert shows the
    // message, the page stays open, and the same button works again once the failure has ended.
    const mend = app.portal.fail('/mob/item/record/submit', { reply: { msg: 'Success' } });
    await tap(page, 'Finalize');
    await readAlert(page, /^Success$/);
    mend();
    await send(page, 'Finalize');
    expect(sent().at(-1)).toMatchObject({
      type: 1,
      orgId: 118,
      action: 'finalize',
      recordList: [
        { qty: 18, extra: { batchProdList: [{ value: 12 }, { value: 6 }, { value: 0 }] } },
        { qty: 2, extra: null },
      ],
    });
  });

  // The first half leaves with an unsent record and loses it on purpose. The second half answers
  // No, which keeps the record for the save, and then shows that Exit asks nothing when a reopened
  // task has no new entries.
  it('Exit and Back ask before unsent records are lost', async () => {
    const page = await app.openAs('sam.okafor');
    await openTask(page, 'Record Conversion');
    await type(page, MILK, 'From: Whole milk');
    await stayOnBack(page);
    await tap(page, 'Exit');
    await answer(page, 'Yes');
    await seeHome(page);

    await openTask(page, 'Perform Cycle Counts');
    await type(page, MILK, 'Whole milk');
    await openSummary(page);
    await tap(page, 'Add & Scan');
    await tap(page, 'Exit');
    await answer(page, 'No');
    await openSummary(page);
    await send(page, 'Save');
    await openTask(page, 'Perform Cycle Counts');
    await tap(page, 'Exit');
    await seeHome(page);
  });

  // The store already holds 4 of the milk, but loading it fails both when the task opens and on
  // the way to the summary. Sending the yogurt alone would drop the milk, so the summary stays
  // closed until the load succeeds, and the save then holds both, the earlier record first.
  it('records that were saved earlier are in the next save, however late they could be loaded', async () => {
    // The fallback to an empty object lets the destructuring pass the type check when no item is
    // found; `itemId` would then be undefined.
    const { itemId } = app.portal.store.records(goods).find(({ upc }) => upc === MILK) ?? {};
    app.portal.store.records(productionRecords).open = [
      { name: '', type: 3, orgId: 118, recordList: [{ itemId, upc: MILK, qty: 4 }] },
    ];
    const page = await app.openAs('sam.okafor');
    const mend = app.portal.fail('/mob/item/record/saved', { reply: { msg: 'Locked' } });
    await openTask(page, 'Perform Cycle Counts');
    await readAlert(page, 'Locked');
    await type(page, YOGURT, 'Greek yogurt');
    await tap(page, 'Add & End');
    await readAlert(page, 'Locked');
    mend();
    await openSummary(page);
    await send(page, 'Save');
    expect(sent()).toMatchObject([{ recordList: [{ upc: MILK, qty: 4 }, { upc: YOGURT }] }]);
  });

  // Both users open the task while the store has no records, so the second one cannot know of the
  // milk that the first one saves meanwhile.
  it('two users count for one store, and neither loses or finalizes unseen records', async () => {
    const sam = await app.openAs('sam.okafor');
    const grace = await app.openAs('grace.lindt');
    for (const page of [sam, grace]) await openTask(page, 'Perform Cycle Counts');
    await type(sam, MILK, 'Whole milk');
    await openSummary(sam);
    await send(sam, 'Save');
    await type(grace, YOGURT, 'Greek yogurt');
    await openSummary(grace);
    // The first tap shows the colleague's record instead of finalizing, and the second one
    // finalizes what is now visible. The refused attempt sends no submission, as exactly two lists
    // are expected below.
    await tap(grace, 'Finalize');
    await readAlert(grace, /colleague has changed/);
    await see(grace, 'Whole milk');
    await send(grace, 'Finalize');
    expect(sent().map(({ recordList }) => recordList?.map(({ upc }) => upc))).toEqual([
      [MILK],
      [MILK, YOGURT],
    ]);
  });

  // Batches are merged one by one. The first save holds 20, and the second user's 5 in another
  // batch makes 25. Both then reopen the task with 20 and 5. The first user changes 20 to 14,
  // which makes 19, and the second changes the same batch to 9, so the app has to ask.
  it('two users record one item: other batches both stay, and the same one is asked about', async () => {
    const sam = await app.openAs('sam.okafor');
    const grace = await app.openAs('grace.lindt');
    const record = async (page: Page, batches: Record<string, string>) => {
      await type(page, LOAF, 'Sourdough loaf');
      for (const [time, value] of Object.entries(batches)) await page.getByLabel(time).fill(value);
      await openSummary(page);
    };
    for (const page of [sam, grace]) await openTask(page, 'Record Production');
    await record(sam, { '6:00 AM': '20' });
    await send(sam, 'Save');
    await record(grace, { '11:00 AM': '5' });
    await send(grace, 'Save');
    for (const page of [sam, grace]) await openTask(page, 'Record Production');
    await record(sam, { '6:00 AM': '14' });
    await send(sam, 'Save');
    await record(grace, { '6:00 AM': '9' });
    await tap(grace, 'Save');
    // The alert shows the other user's total, 14 + 5 = 19. Keeping one's own replaces the
    // contested batch and leaves the 5, so 9 + 5 = 14 is sent.
    await grace.locator('ion-alert').getByText('Theirs: 19 Ea').waitFor();
    await answer(grace, 'Save mine');
    await seeHome(grace);
    const quantities = sent().map(({ recordList }) => recordList?.[0].qty);
    // The first submission, with the plain 20, is left out of the comparison.
    expect(quantities.slice(1)).toEqual([25, 19, 14]);
  });

  // The app cannot tell whether the unanswered finalization arrived, so it must neither book the
  // milk twice nor mix it with the yogurt that is added afterwards. In the end the portal holds
  // the milk once as finalized and the yogurt as an open record.
  it('a finalization without an answer is booked once, also after the app was ended', async () => {
    const page = await app.openAs('sam.okafor', { remember: true });
    await openTask(page, 'Perform Cycle Counts');
    await type(page, MILK, 'Whole milk');
    await openSummary(page);
    const mend = app.portal.fail('/mob/item/record/submit', { dropAnswer: true });
    await tap(page, 'Finalize');
    await readAlert(page, 'may have arrived');
    await tap(page, 'Add & Scan');
    await type(page, YOGURT, 'Greek yogurt');
    // What is on the screen is stored soon after.
    await page.waitForTimeout(1000);
    await page.close();
    mend();

    // The new page belongs to the same browser context and so shares the local storage of the
    // closed one, much as an app does that is started again.
    const next = await page.context().newPage();
    // Cuts off the last part of the path, so that the app starts from its entry address and not in
    // the middle of the task.
    await next.goto(page.url().replace(/[^/]*$/, ''));
    await seeHome(next);
    await openTask(next, 'Perform Cycle Counts');
    await readAlert(next, 'is here again');
    await openSummary(next);
    await tap(next, 'Save');
    await answer(next, 'Finalize');
    await seeHome(next);
    const { open, finalized } = app.portal.store.records(productionRecords);
    expect([open, finalized]).toMatchObject([
      [{ recordList: [{ upc: YOGURT }] }],
      [{ recordList: [{ upc: MILK }] }],
    ]);
  });

  // A lookup takes 150 ms while scans come every 100 ms, so new codes arrive before earlier ones
  // are answered. One after another, 50 lookups would need 7.5 seconds, which is well within the
  // 20 seconds allowed.
  it('50 items scanned 100 ms apart to a slow portal are 50 records in order', async () => {
    const codes = app.portal.store
      .records(goods)
      .slice(-50)
      .map(({ upc }) => upc);
    const page = await app.openAs('sam.okafor');
    await openTask(page, 'Perform Cycle Counts');
    const mend = app.portal.fail('/mob/item/upc', { delay: 150 });
    await scanEvery(page, 100, codes);
    // The figure in the header tells that the last lookup is done. Opening the summary before that
    // would test an unfinished list.
    await screen(page).locator('.fact .figure', { hasText: '50' }).waitFor({ timeout: 20_000 });
    mend();
    await openSummary(page);
    await send(page, 'Finalize');
    expect(sent()[0].recordList?.map(({ upc }) => upc)).toEqual(codes);
  });

  // The finalization made offline reaches the portal later as a plain save, with the action
  // 'submit', and the task can then be opened again with its record in place.
  it('production recorded without a network arrives once', async () => {
    const page = await app.openAs('sam.okafor');
    await openTask(page, 'Record Production');
    // The page has to finish loading while the network is there, because nothing more can be
    // fetched after the next line.
    await page.waitForLoadState('networkidle');
    await page.context().setOffline(true);
    await type(page, MILK, MILK);
    await page.getByLabel('Quantity Produced').fill('4');
    await openSummary(page);

    // The handle keeps the browser's own function inside the page, so that it can be put back
    // after the failure.
    const storage = await page.evaluateHandle(() => Storage.prototype.setItem);
    // `JSON.parse('')` throws, so each attempt to write to storage fails from here on, as it can
    // when storage is full. The app must say so and keep the page open, or the records would be
    // lost.
    await page.evaluate(() => void (Storage.prototype.setItem = () => JSON.parse('')));
    await tap(page, 'Finalize');
    await readAlert(page, 'could not be kept');
    await storage.evaluate((setItem) => void (Storage.prototype.setItem = setItem));
    await tap(page, 'Finalize');
    await readAlert(page, 'kept on this device, not finalized');
    await seeHome(page);

    await page.context().setOffline(false);
    // The key disappears once the kept records have been sent, which is the signal that the portal
    // can be checked.
    await page.waitForFunction(() => !localStorage.getItem('kerova.all_task_data_5006'));
    await openTask(page, 'Record Production');
    await openSummary(page);
    await see(page, 'Whole milk');
    // An item recorded without a lookup has no id of its own yet, so the negative of its code
    // stands in, here -411800001010. After the upload the summary shows the item's name.
    expect(sent()).toMatchObject([
      { action: 'submit', recordList: [{ itemId: -Number(MILK), qty: 4 }] },
    ]);
  });

  // Writes a kept submission straight into storage, as a list of tasks, in place of recording one
  // offline. The kept milk must join the yogurt in a single request, and the key must be gone
  // afterwards, or the milk would be sent again.
  it('records that could not be sent yet go with the next save, and once', async () => {
    const page = await app.openAs('sam.okafor');
    const recordList = [{ itemId: -Number(MILK), upc: MILK, qty: 4 }];
    await page.evaluate(
      (kept) => localStorage.setItem('kerova.all_task_data_5006', JSON.stringify([kept])),
      { type: 1, orgId: 118, action: 'submit', recordList },
    );
    const mend = app.portal.fail('/mob/item/record/submit', { status: 500 });
    await openTask(page, 'Record Production');
    await see(page, '1 record waits on this device');
    mend();
    // Clears the log after the attempts that failed, so that the check below sees what was sent
    // once the portal answered again.
    app.portal.requests.length = 0;
    await type(page, YOGURT, 'Greek yogurt');
    await openSummary(page);
    await send(page, 'Save');
    expect(sent()).toMatchObject([{ recordList: [{ upc: MILK, qty: 4 }, { upc: YOGURT }] }]);
    expect(await page.evaluate(() => localStorage.getItem('kerova.all_task_data_5006'))).toBeNull();
  });

  // An empty list has to be sent like any other; if it were skipped as nothing to save, the
  // deleted record would stay in the store. Both task types start with the same record, since they
  // save in different ways.
  it('the last record of a store can be deleted', async () => {
    const { itemId } = app.portal.store.records(goods).find(({ upc }) => upc === MILK) ?? {};
    const saved = { itemId, upc: MILK, qty: '4' };
    app.portal.store.records(productionRecords).open = [1, 2].map((type) => ({
      name: '',
      type: type as 1 | 2,
      orgId: 118,
      recordList: [saved],
    }));
    const page = await app.openAs('sam.okafor');
    await openTask(page, 'Record Production');
    await openSummary(page);
    await inSheet(page, /Whole milk/, 'Delete');
    await send(page, 'Save');
    // The summary of on-hand inventory has no Save.
    await openTask(page, 'Record On-Hand Inventory');
    await openSummary(page);
    await inSheet(page, /Whole milk/, 'Delete');
    // Nothing on the page marks the end of this save, so the log is polled until the empty list
    // has arrived.
    await expect.poll(() => sent().at(-1)?.recordList).toEqual([]);
    expect(sent()[0]).toMatchObject({ type: 1, action: 'submit', recordList: [] });
  });

  // Two submissions are expected, with 1 and 3 records. A second summary would add another
  // request, and a late answer that overwrote the list would lose the two items scanned in the
  // meantime.
  it('a double tap opens one summary, and its late save undoes no later count', async () => {
    const page = await app.openAs('sam.okafor');
    await openTask(page, 'Record On-Hand Inventory');
    await type(page, MILK, 'Whole milk');
    const mend = app.portal.fail('/mob/item/record/submit', { delay: 3000 });
    // The wait begins before the tap that causes the request, so the response cannot slip past it.
    const saved = page.waitForResponse('**/item/record/submit');
    // Both clicks run in one script inside the page, which leaves the app no time to react between
    // them. Two ordinary clicks of the test library would come further apart.
    await screen(page)
      .getByRole('button', { name: 'Add & End' })
      .evaluate((button: HTMLElement) => [button.click(), button.click()]);
    await see(page, 'Total Items');
    await page.goBack();
    await see(page, 'Parameters');
    await scan(page, YOGURT, LOAF);
    await see(page, 'Sourdough loaf');
    await saved;
    mend();
    await openSummary(page);
    expect(sent().map(({ recordList }) => recordList?.length)).toEqual([1, 3]);
  });

  // The second tap comes 120 ms after the first, at the same spot, where the summary may already
  // show its own buttons. It must not count as a tap on Finalize.
  it('a double tap on the way to the summary finalizes nothing', async () => {
    const page = await app.openAs('sam.okafor');
    await openTask(page, 'Perform Cycle Counts');
    await type(page, MILK, 'Whole milk');
    const end = screen(page).getByRole('button', { name: 'Add & End' });
    // A bar that has just appeared takes no taps yet.
    await end.click({ trial: true });
    // Clicking by coordinates skips the checks that a click on a located button makes, so the
    // second tap lands on whatever is there by then. The 20 pixels lead from the button's corner
    // to its inside.
    const box = await end.boundingBox();
    for (const pauseMs of [120, 0]) {
      await page.mouse.click((box?.x ?? 0) + 20, (box?.y ?? 0) + 20);
      await page.waitForTimeout(pauseMs);
    }
    await screen(page).getByRole('button', { name: 'Finalize' }).waitFor();
    expect(sent()).toEqual([]);
    await send(page, 'Finalize');
  });

  // The two milk scans stay two records of 1, and yogurt adds 3 × 2 = 6, so the summary shows 8
  // ea. beside the 2.00 lbs. of beef. The reason that was chosen for the beef must still be there
  // after the way back.
  it('shrink keeps its list and reasons on the way to the summary and back', async () => {
    const page = await app.openAs('sam.okafor');
    await openTask(page, 'Record Shrink');
    // Deleted under the open keypad, an item does not come back with its quantity.
    await scan(page, LOAF);
    await screen(page).getByLabel('Quantity').click();
    for (const key of ['9', 'Delete']) await tap(page, key);
    await scan(page, MILK, MILK, BEEF_LABEL);
    await see(page, 'Ground beef');
    await inSheet(page, /^Reason/, 'Spoiled', 'OK');
    await type(page, YOGURT, 'Greek yogurt');
    await screen(page).getByLabel('Quantity').click();
    await expectAccessible(page);
    // With nothing after the ÷, Done reports a division by zero and leaves the keypad open, so
    // that the next keys can mend the entry.
    for (const key of ['3', '÷', 'Done']) await tap(page, key);
    await page.getByText('Division by zero').waitFor();
    for (const key of ['Backspace', '×', '2', 'Done']) await tap(page, key);
    await openSummary(page);
    await see(page, '8 ea. & 2.00 lbs.');

    // The covered page does not take scans.
    await scan(page, LOAF);
    await inSheet(page, /Greek yogurt/, 'Delete');
    await tap(page, 'Back');
    await see(page, 'Spoiled');
    await openSummary(page);
    await inSheet(page, /Ground beef/, 'Edit');
    await tap(page, 'One more');
    await openSummary(page);
    await send(page, 'Finalize');
    // One more pound makes 3, and the price follows: 11.98 / 2 = 5.99 a pound, times 3 is 17.97.
    // The flag records that the scanned amount was changed.
    expect(sent()[0].recordList).toMatchObject([
      { upc: MILK, reasonId: 1, qty: 1 },
      { upc: MILK, reasonId: 1, qty: 1 },
      {
        reasonId: 3,
        qty: 3,
        extra: { itemExtra: { totalPrice: '17.97', changeScanResult: true } },
      },
    ]);
  });

  // Three paths answer 404. The lookup has a general path to fall back on, so the beef is still
  // found, but the reasons fail in both places. As soon as the general reasons answer, the task
  // can go on while the other two paths still fail.
  it('an older server answers with its general reasons and lookup', async () => {
    const page = await app.openAs('sam.okafor');
    // The literal types that `as const` keeps let `fail` check the paths. The functions that end
    // the failures come back in the same order.
    const paths = [
      '/mob/shrink/store-reasons',
      '/mob/shrink/reasons',
      '/mob/item/upc/shrink',
    ] as const;
    const [mendStoreReasons, mendReasons, mendLookup] = paths.map((path) =>
      app.portal.fail(path, { status: 404 }),
    );
    await openTask(page, 'Record Shrink');
    await readAlert(page, 'Loading of Shrink Reason failed!!');
    await type(page, BEEF_LABEL, 'Ground beef');
    await tap(page, 'Add & End');
    await readAlert(page, 'Unavailable shrink reason');
    mendReasons();
    await tap(page, /Try again/i);
    await see(page, 'Expired');
    await openSummary(page);
    await see(page, '2.00 lbs.');
    mendStoreReasons();
    mendLookup();
  });

  // A change of store drops the records and the chosen reason after a question; No leaves both the
  // store and the list alone. The milk recorded for the first store must not show up in the save
  // for the second.
  it('records belong to their store', async () => {
    const page = await app.openAs('henry.doyle');
    await openTask(page, 'Record Shrink');
    await inSheet(page, /^Reason/, 'Donated', 'OK');
    await type(page, MILK, 'Whole milk');
    await tap(page, /^Parameters/);
    await inSheet(page, /^Store/, 'Dunvale', 'OK');
    await answer(page, 'No');
    await see(page, 'Maple Street');
    await inSheet(page, /^Store/, 'Dunvale', 'OK');
    await answer(page, 'Yes');
    await see(page, 'Expired');
    await type(page, YOGURT, 'Greek yogurt');
    await openSummary(page);
    await tap(page, 'Add & Scan');
    await openSummary(page);
    await send(page, 'Save');
    // The array has to match in length too, so one more load of saved records, for either store,
    // would fail here.
    expect(app.requestsTo('/item/record/saved')).toMatchObject([
      { orgId: '118' },
      { orgId: '121' },
      { orgId: '121' },
    ]);
    expect(sent()).toMatchObject([{ orgId: 121, recordList: [{ upc: YOGURT, reasonId: 1 }] }]);
  });

  // This task saves without a button: opening the summary sends both items, the deletion sends the
  // milk alone, and Finalize sends that list once more.
  it('inventory is saved when its summary opens, and has details and a pick list', async () => {
    const page = await app.openAs('sam.okafor');
    await openTask(page, 'Record On-Hand Inventory');
    await type(page, MILK, 'Whole milk');
    await tap(page, 'Add to Pick List');
    await see(page, 'Remove from Pick List');
    await inSheet(page, /inventory details/, 'Case Pack', 'Close');
    await screen(page).getByLabel('On Hand').click();
    for (const key of ['2', '.', '5', 'Done']) await tap(page, key);
    // The unsuitable 2.5 is refused when the next item is scanned, and the milk stays on the page
    // to be corrected. The 7 then replaces the old figure and counts without a tap on Done.
    await scan(page, YOGURT);
    await readAlert(page, 'Invalid input');
    await screen(page).getByLabel('On Hand').click();
    await tap(page, '7');

    // Without the inventory lookup the item comes from the general one, which brings no details,
    // so the link to them must not appear.
    const mend = app.portal.fail('/mob/item/upc/inventory', { status: 404 });
    await scan(page, YOGURT);
    await see(page, 'Greek yogurt');
    mend();
    await expect.poll(() => screen(page).getByText('Details').count()).toBe(0);
    await openSummary(page);
    await inSheet(page, /Greek yogurt/, 'Delete');
    // Deleting starts a save of its own. Waiting for it keeps the order of the three requests
    // fixed.
    await idle(page);
    await send(page, 'Finalize');
    const milk = { upc: MILK, qty: '7', extra: { inventoryTaskDetailsAvailable: true } };
    expect(sent()).toMatchObject([
      { action: 'submit', recordList: [milk, { upc: YOGURT }] },
      { action: 'submit', recordList: [milk] },
      { action: 'finalize', recordList: [milk] },
    ]);
  });

  it('a conversion is recorded, edited and finalized', async () => {
    const page = await app.openAs('sam.okafor');
    // The name must match in full, since a part of a name would be enough otherwise.
    const to = page.getByRole('group', { name: 'To', exact: true });
    await openTask(page, 'Record Conversion');
    // The roast brings its own target, so one scan fills both sides. The milk further down does
    // not, and needs a second scan.
    await scan(page, ROAST);
    await see(page, 'To: Ground beef');
    await expectAccessible(page);
    await tap(page, 'Add & Scan');
    await type(page, MILK, 'From: Whole milk');
    // The radio button directs the following scans to the target side. An item cannot be its own
    // target, so the milk is refused there and the yogurt is taken.
    await to.getByRole('radio').check();
    await scan(page, MILK);
    await readAlert(page, 'may not be converted');
    await scan(page, YOGURT);
    await see(page, 'To: Greek yogurt');
    await scan(page, ROAST);
    await answer(page, 'No');
    await openSummary(page);
    await inSheet(page, /Chuck roast/, 'Edit');
    await to.getByRole('button', { name: 'One more' }).click();
    await openSummary(page);
    await tap(page, 'Finalize');
    await answer(page, 'Yes');
    await seeHome(page);
    expect(sent()).toMatchObject([
      {
        type: 12,
        recordList: [
          { extra: { conversion: { from: { text: ROAST }, to: { qty: 2 } } } },
          { to: { text: YOGURT } },
        ],
      },
    ]);
  });
});

describe('a shared phone that was left alone', () => {
  // With a time limit of 0, even the short pause below is long enough to log the user out.
  const app = useApp({ device: 'android', configuration: { SOLLANT_SHARED_DEVICE_TIMEOUT: '0' } });

  // Counts can be saved as open records, so the portal receives them when the time is up. The
  // grind request has no such saved state; it waits on the device and reappears when the same user
  // opens the task again.
  it('saves what was recorded, and keeps for its user what can only be submitted', async () => {
    const page = await app.open();
    const timeOut = async () => {
      await page.evaluate(() => window.kerovaDevice?.pause());
      await page.waitForTimeout(50);
      await page.evaluate(() => window.kerovaDevice?.resume());
      await page.getByRole('heading', { name: 'Login' }).waitFor();
    };
    const enter = async () => {
      await logIn(page, { user: 'sam.okafor' });
      await seeHome(page);
    };
    await page.getByLabel('Shared Device').check();
    await findPortal(page);
    await enter();
    await openTask(page, 'Perform Cycle Counts');
    await type(page, MILK, 'Whole milk');
    await timeOut();
    // Read without polling: the save must have arrived by the time the login page shows.
    expect(app.portal.store.records(productionRecords).open).toMatchObject([
      { type: 3, action: 'submit', recordList: [{ upc: MILK }] },
    ]);

    await enter();
    await openTask(page, 'Grind Requests');
    await tap(page, 'Customer Request');
    await type(page, BEEF_LABEL, 'Ground beef');
    await timeOut();
    await enter();
    await openTask(page, 'Grind Requests');
    await tap(page, 'Customer Request');
    await see(page, 'Ground beef');
  });
});

describe('a task that another app has opened', () => {
  const app = useApp({ device: 'android' });

  it('returns to that app when it is left, but not between its pages', async () => {
    const page = await app.openAs('sam.okafor');
    // Counts the calls that send the app to the background, which is how it returns to the one
    // that opened the task. The count runs on through the test, so the steps below expect totals.
    const returns = () =>
      page.evaluate(
        () => window.kerovaDevice?.calls.filter((call) => call === 'App.minimizeApp').length,
      );
    const follow = async () => {
      await page.evaluate(() => window.kerovaDevice?.open('kerova-zorvi://ims/task/9'));
      await see(page, 'Parameters');
      await idle(page);
    };
    await follow();
    await type(page, MILK, 'Whole milk');
    await openSummary(page);
    await tap(page, 'Back');
    await openSummary(page);
    expect(await returns()).toBe(0);
    await send(page, 'Finalize');
    expect(await returns()).toBe(1);
    await follow();
    await tap(page, 'Back');
    await seeHome(page);
    expect(await returns()).toBe(2);
    await follow();
    // This event is what the hardware button of an Android phone causes, and it must act like the
    // Back on the page.
    await page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
    await seeHome(page);
    expect(await returns()).toBe(3);
    await follow();
    await tap(page, 'Exit');
    await seeHome(page);
    // Exit leads home within this app, so the total stays at 3.
    expect(await returns()).toBe(3);
  });

  // The second task opens on top of an unsent count. Back from it must uncover that count with the
  // milk still recorded.
  it('leaves the task below it as it was', async () => {
    const page = await app.openAs('sam.okafor');
    await openTask(page, 'Perform Cycle Counts');
    await type(page, MILK, 'Whole milk');
    await page.evaluate(() => window.kerovaDevice?.open('kerova-zorvi://ims/task/4'));
    await see(page, 'Reason');
    await idle(page);
    await stayOnBack(page, () => tap(page, 'Exit'));
    await tap(page, 'Back');
    await see(page, 'On Hand');
    await openSummary(page);
    await see(page, 'Whole milk');
  });
});

describe('on an iPhone', () => {
  const app = useApp({ device: 'ios' });

  it('the camera finds an item by the code that is printed on it', async () => {
    const page = await app.openAs('sam.okafor');
    await openTask(page, 'Record On-Hand Inventory');
    const scan = { text: MILK, format: 'UPC_A' };
    // Sets what the simulated camera will read. In this test `scan` is that result and hides the
    // imported helper of the same name.
    await page.evaluate((scan) => window.kerovaDevice?.set({ scan }), scan);
    await tap(page, 'Scan');
    await see(page, 'Whole milk');
  });

  // Both replies say success in the body. The 404 must still lead to the general lookup, which
  // finds the milk, and the 503 must bring the maintenance message instead of passing as a save.
  it('a status of 400 or more is a failure, whatever the body says, and keeps its status', async () => {
    const page = await app.openAs('sam.okafor');
    app.portal.fail('/mob/item/upc/inventory', { status: 404, reply: { msg: 'success' } });
    app.portal.fail('/mob/item/record/submit', { status: 503, reply: { msg: 'success' } });
    await openTask(page, 'Record On-Hand Inventory');
    await type(page, MILK, 'Whole milk');
    await tap(page, 'Add & End');
    await readAlert(page, 'down for maintenance');
  });
});
