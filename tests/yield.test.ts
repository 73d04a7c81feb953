/*
 * Plays the yield task through its screens and checks each step against both ends: what the page
 * shows, and what the portal holds as pending or received as a submission. The helpers wait for
 * sheets and requests to settle, because each step builds on the one before. A cut is saved as
 * pending while the user works, and finalizing turns the pending record into one submit request,
 * so the tests change or block that record between steps to play a colleague or a failing server.
 */
import type { Page } from 'playwright-core';
import { beforeEach, describe, expect, it } from 'vitest';
import { caseLabel, SAMPLE_GTINS } from '@app/device/simulated/sample-labels';
import type { YieldTaskRecord } from '@app/domain/production/yield/operations';
import type { YieldRecord } from '@app/domain/production/yield/record';
import { pendingYields } from '../portal/areas/production/yield';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { BEEF_LABEL, ROAST } from './production-steps';
import { idle, scan, screen, see, tap } from './screen-steps';
import { readAlert, seeHome } from './steps';

/**
 * The weight of 20 is the limit that the cuts are summed against, and the serial comes back as the
 * lot of the submitted record.
 */
const CASE = caseLabel(SAMPLE_GTINS.chuck, 20, { daysAgo: 4, serial: '40771203' });

const seeTotal = (page: Page, total: string) =>
  screen(page).locator('.fact').getByText(total, { exact: true }).waitFor();

/**
 * Waits until the sheet is gone, so that the next look for an ion-modal cannot find the one that
 * is still closing.
 */
async function inSheet(page: Page, name: string): Promise<void> {
  await page.locator('ion-modal').getByText(name, { exact: true }).click();
  await page.locator('ion-modal').waitFor({ state: 'detached' });
}

/**
 * Picking an entry leaves the sheet open; OK closes it. The wait for idle lets requests that the
 * choice sets off finish before the next step.
 */
async function choose(page: Page, field: RegExp, name: string): Promise<void> {
  await tap(page, field);
  await page.locator('ion-modal').getByText(name, { exact: true }).click();
  await inSheet(page, 'OK');
  await idle(page);
}

/**
 * Filling replaces what the field held, so a second call corrects a value, as with 130.5 and then
 * 130.
 */
async function type(page: Page, label: string, text: string): Promise<void> {
  const field = page.getByRole('textbox', { name: label });
  await field.fill(text);
  await field.press('Enter');
}

async function openTask(page: Page): Promise<void> {
  for (const name of ['More', 'Production', 'Record Yield Sample']) await tap(page, name);
  await screen(page)
    .getByRole('button', { name: /^Species/, disabled: false })
    .waitFor();
  await idle(page);
}

/**
 * Species goes first: the subprimals are asked for once it is chosen.
 */
async function chooseChuck(page: Page): Promise<void> {
  await choose(page, /^Species/, 'Beef');
  await choose(page, /^Subprimal/, 'Chuck roll');
}

describe('the cutting test', () => {
  const app = useApp();
  // Reads the store anew at each call, which lets expect.poll see a save that arrives later.
  const pending = () => [...app.portal.store.records(pendingYields).values()];
  // Undefined while nothing is pending, so a poll simply goes on. Scanned weights are numbers and
  // typed ones stay text, hence the mixed expectations such as [2, '16.50', 2].
  const savedWeights = () => pending()[0]?.recordList[0].taskCutDatas?.map(({ weight }) => weight);

  // A leftover record would be taken for the first pending one and would upset the checks for an
  // empty list.
  beforeEach(() => app.portal.store.records(pendingYields).clear());

  it('is scanned, left, taken up again, corrected and submitted', async () => {
    const page = await app.openAs('sam.okafor');
    await openTask(page);
    // Scanned before a species is chosen, the label is refused; the same label is accepted after
    // the choice.
    await scan(page, CASE);
    await readAlert(page, 'Invalid Species');
    await chooseChuck(page);
    await scan(page, CASE);
    await see(page, 'Prairie Ridge Packers');
    await expectAccessible(page);

    // The last label waits until the cut without a price has its weight.
    await scan(page, BEEF_LABEL, ROAST, BEEF_LABEL);
    await inSheet(page, 'Add Weight');
    // The third decimal is cut off, not rounded: 16.509 is saved as 16.50, where rounding would
    // give 16.51.
    await type(page, 'Weight', '16.509');
    await tap(page, 'Save & Review');
    await expect.poll(savedWeights).toEqual([2, '16.50', 2]);
    await expectAccessible(page);
    await tap(page, 'Done');
    // 2 + 16.50 + 2 makes 20.50, more than the 20 of the case, so finalizing is refused and the
    // record stays pending for the second page.
    await inSheet(page, 'Finalize');
    await readAlert(page, 'Yield weight exceeds total weight.');

    const later = await app.openAs('sam.okafor');
    await openTask(later);
    await chooseChuck(later);
    await expectAccessible(later);
    await tap(later, /^20/);
    await tap(later, 'Review');
    await tap(later, /^16.50/);
    await later.locator('ion-modal').getByText('Edit').click();
    await type(later, 'Weight', '16');
    // 2 + 16 + 2 equals the weight of the case exactly, which is allowed.
    await seeTotal(later, '20.00');
    await later.locator('ion-modal').waitFor({ state: 'detached' });
    await tap(later, 'Done');
    await inSheet(later, 'Finalize');
    await seeHome(later);
    expect(pending()).toEqual([]);
    // Further fields are ignored, but arrays must match in length: one request with one record and
    // three cuts.
    expect(app.requestsTo<YieldTaskRecord>('/item/record/submit-10')).toMatchObject([
      {
        type: 10,
        orgId: 118,
        departmentId: 4,
        species: 'Beef',
        subprimalId: 701,
        recordList: [
          {
            lot: '40771203',
            extra: { cuttingList: [{ weight: 2 }, { weight: '16' }, { weight: 2 }] },
          },
        ],
      },
    ]);
  });

  it('asks again for the lists that did not come', async () => {
    const page = await app.openAs('sam.okafor');
    // The route is lifted before the tap, otherwise the new attempt would be answered with Busy as
    // well.
    const tryAgain = async (path: string) => {
      await readAlert(page, 'Busy');
      await page.unroute(path);
      await tap(page, /^Try again$/i);
    };
    // In the order in which the alerts are answered: the first two lists on opening the task, the
    // third after the species is chosen.
    const paths = ['**/store/select-and-all', '**/yield/record/pending', '**/yield/subprimals'];
    for (const path of paths)
      await page.route(path, (route) => route.fulfill({ json: { msg: 'Busy' } }));
    // Not done with openTask, which would wait for the Species button before the alerts could be
    // answered.
    for (const name of ['More', 'Production', 'Record Yield Sample']) await tap(page, name);
    for (const path of paths.slice(0, 2)) await tryAgain(path);
    await choose(page, /^Species/, 'Beef');
    await tryAgain(paths[2]);
    await choose(page, /^Subprimal/, 'Chuck roll');
    expect(
      await screen(page)
        .getByText(/^Try again$/i)
        .count(),
    ).toBe(0);
  });

  it('asks before it is left with a cut that the server did not take', async () => {
    const page = await app.openAs('sam.okafor');
    await openTask(page);
    await chooseChuck(page);
    await page.route('**/submit-auto-10', (route) => route.fulfill({ json: { msg: 'Locked' } }));
    await scan(page, CASE, BEEF_LABEL);
    await readAlert(page, 'Locked');
    await page.goBack();
    await see(page, 'Vendor');
    await tap(page, 'Back');
    await page.goBack();
    // Answering No must keep the task open, with its total still shown.
    const question = page.locator('ion-alert', { hasText: 'have not been saved' });
    await question.getByRole('button', { name: 'No' }).click();
    await seeTotal(page, '1');
  });

  it('is neither saved nor submitted again once a colleague has finished it', async () => {
    const page = await app.openAs('sam.okafor');
    await openTask(page);
    await chooseChuck(page);
    await scan(page, CASE, BEEF_LABEL);
    // The first save must be through before the store is cleared, or it could put the record back.
    await expect.poll(savedWeights).toEqual([2]);
    await idle(page);
    // Emptying the store plays the colleague who finishes the task.
    app.portal.store.records(pendingYields).clear();
    await scan(page, BEEF_LABEL);
    await readAlert(page, 'A colleague has finished');
    await tap(page, 'Done');
    await readAlert(page, 'A colleague has finished');
    // Both cuts of 2 stay on the screen although the second was not saved.
    await seeTotal(page, '4.00');
    expect(pending()).toEqual([]);
    expect(app.requestsTo('/item/record/submit-10')).toEqual([]);
  });

  it('shows what a colleague has cut meanwhile before it is submitted', async () => {
    const page = await app.openAs('sam.okafor');
    await openTask(page);
    await chooseChuck(page);
    await scan(page, CASE, BEEF_LABEL);
    await expect.poll(savedWeights).toEqual([2]);
    await idle(page);
    const [saved] = pending();
    const record = JSON.parse(saved.recordJson) as YieldRecord;
    const [cut] = record.taskCutDatas ?? [];
    // The colleague's cut differs from the saved one in weight and timestamp only. Writing it into
    // the record works because pending() hands out the stored objects themselves.
    const theirs = { ...cut, weight: 3, timestamp: cut.timestamp + 1 };
    saved.recordJson = JSON.stringify({ ...record, taskCutDatas: [theirs, cut] });
    await tap(page, 'Done');
    // 3 + 2: the sheet already counts the colleague's cut before anything is submitted.
    await page.locator('ion-modal').getByText('5.00').waitFor();
    await inSheet(page, 'Finalize');
    await seeHome(page);
    expect(app.requestsTo('/item/record/submit-10')).toMatchObject([
      { recordList: [{ extra: { cuttingList: [{ weight: 3 }, { weight: 2 }] } }] },
    ]);
  });

  it('is typed by hand, stays with its store, and is deleted', async () => {
    const page = await app.openAs('sam.okafor');
    await openTask(page);
    await chooseChuck(page);
    await tap(page, 'Add Manually');
    // One digit short, to meet the length check.
    await type(page, 'GTIN', SAMPLE_GTINS.chuck.slice(1));
    await page.locator('ion-toast').getByText('GTIN must be exactly 14 numbers.').waitFor();
    await type(page, 'GTIN', SAMPLE_GTINS.chuck);
    await type(page, 'Establishment#', '2851B');
    // Half a unit too much is refused, while 130 itself passes.
    await type(page, 'Weight', '130.5');
    await tap(page, 'Confirm');
    await readAlert(page, 'Weight exceeds max');
    await type(page, 'Weight', '130');
    await tap(page, 'Confirm');
    await tap(page, 'Add Manually');
    await type(page, 'UPC', ROAST);
    await screen(page).getByRole('button', { name: 'Clear' }).waitFor();
    await type(page, 'Weight', '41');
    await tap(page, 'Save & Review');
    await expect.poll(savedWeights).toEqual(['41']);
    await tap(page, 'Back');
    await see(page, 'Vendor');
    await tap(page, 'Back');

    // The other store shows no total, and the cut is back once the first store is chosen again.
    await choose(page, /^Store/, 'Dunvale');
    await seeTotal(page, '0');
    await choose(page, /^Store/, 'Maple Street');
    // Deleting the only cut must also remove the pending record.
    await tap(page, 'Delete Chuck roast');
    await page.locator('ion-alert').getByRole('button', { name: 'Yes' }).click();
    await seeTotal(page, '0');
    expect(pending()).toEqual([]);
  });
});
