/*
 * Follows the grind tasks along their normal course, from the first label to the record that the
 * portal keeps. Each test signs in as the same user, opens one of the tasks, enters cases or items
 * by scan or by hand, finalizes and then reads the result from the portal's store. Cases are sent
 * one at a time when they are saved and again together at the end, so the tests look both at the
 * number of requests and at the final record.
 */
import { describe, expect, it } from 'vitest';
import { caseLabel, SAMPLE_GTINS } from '@app/device/simulated/sample-labels';
import { grindRecords } from '../portal/areas/production/grind/records';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { answer, BEEF_LABEL, openRecord, typeCode } from './production-steps';
import { scan, screen, see, stayOnBack, tap } from './screen-steps';
import { seeHome } from './steps';

const { chuck, trim } = SAMPLE_GTINS;
const whole = (serial: string, gtin = chuck) => caseLabel(gtin, 10, { daysAgo: 2, serial });

describe('grinding', () => {
  const app = useApp();
  const records = () => app.portal.store.records(grindRecords);

  it('keeps five cases, two with two labels, over a break, and submits them edited', async () => {
    const page = await app.openAs('sam.okafor');
    await openRecord(page, 'Record Grind');
    // Two labels of one case: the first has date and lot, the second the serial number. GTIN and
    // weight agree.
    const halves = [
      caseLabel(chuck, 20, { daysAgo: 3, lot: '77' }),
      caseLabel(chuck, 20, { serial: '103' }),
    ];
    const firstHalf = caseLabel(trim, 10, { daysAgo: 2, lot: '78' });
    // Five labels make three full cases, 101 to 103, and one that waits for the serial number 104.
    // Nobody taps Save in between: a new label has the case before it saved.
    await scan(page, whole('101'), whole('102'), ...halves, firstHalf);
    await answer(page, 'OK');
    // What is typed between the two labels stays.
    await screen(page).getByLabel('Est#').fill('969');
    await scan(page, caseLabel(trim, 10, { serial: '104' }));
    await scan(page, whole('105'));
    await answer(page, 'Cancel');
    await see(page, '105');
    await expectAccessible(page);
    await tap(page, 'Save & Review');
    await see(page, 'SN: 105');
    await tap(page, 'Back');
    await see(page, 'Scan barcode on case.');
    await tap(page, 'Back');
    await tap(page, 'Record Grind');
    // The task was left with cases that are saved but not submitted, so it offers them when it is
    // opened again.
    await answer(page, 'Review');
    await tap(page, /SN: 102/);
    await answer(page, 'Edit');
    await screen(page).getByLabel('Weight').fill('12.345');
    await tap(page, 'Save & Review');
    await tap(page, 'Done');
    // 10 + 12.345 + 20 + 10 + 10 makes 62.345, which the summary shows as 62.34.
    await page.locator('ion-modal').getByText('62.34 LB').waitFor();
    await answer(page, 'Finalize');
    await see(page, 'Scan barcode on case.');
    expect(
      records()
        .ground.slice(-5)
        .map(({ serial }) => serial),
    ).toEqual(['105', '104', '103', '102', '101']);
    expect(records().pending).toEqual([]);
    // One request for each of the five cases and one more for the corrected weight of 102.
    expect(app.requestsTo('/submit-auto-11')).toHaveLength(6);
    expect(app.requestsTo('/savemf')).toEqual([]);
  });

  it('traces what a customer bought to its cases, and submits the request', async () => {
    const page = await app.openAs('sam.okafor');
    await openRecord(page, 'Grind Requests');
    await tap(page, 'Customer Request');
    await see(page, 'Scan or enter UPC');
    await typeCode(page, BEEF_LABEL);
    await tap(page, 'Done');
    await see(page, '40770950');
    await tap(page, 'Finalize');
    await answer(page, 'Finalize');
    await seeHome(page);
    // The code was typed and not scanned, and the record says so in its format.
    expect(records().submitted.at(-1)).toMatchObject({
      type: 19,
      orgId: 118,
      extra: { item: { weight: 2, format: 'ManualInput' } },
    });
  });

  it('looks up every typed GTIN of a primal request', async () => {
    const page = await app.openAs('sam.okafor');
    await openRecord(page, 'Grind Requests');
    await tap(page, 'Primal Cut Request');
    for (const [index, gtin] of [chuck, trim].entries()) {
      await tap(page, 'Add Manually');
      const item = screen(page).getByRole('group', { name: `Item ${index + 1}` });
      await item.getByLabel('GTIN').fill(gtin);
      // The field has to lose the focus, as it would when the user goes on to the next one, before
      // the product name is awaited.
      await item.getByLabel('GTIN').blur();
      await item.getByText(index ? 'Beef trim' : 'Chuck roast').waitFor();
      for (const label of ['Lot Number', 'Est#', 'Weight']) await item.getByLabel(label).fill('12');
    }
    await stayOnBack(page);
    await tap(page, 'Done');
    await answer(page, 'Finalize');
    await seeHome(page);
    // The two items lie at different depths: the first has its GTIN on the record itself, the
    // second in its extra part.
    expect(records().submitted.at(-1)).toMatchObject({
      type: 18,
      recordList: [{ gtin: chuck }, { extra: { gtin: trim } }],
    });
  });

  it('hides a case only once the server has deleted it, and grinds a bin of trim', async () => {
    const page = await app.openAs('sam.okafor');
    await openRecord(page, 'Record Grind/Trim');
    await scan(page, whole('201'));
    await see(page, '201');
    await tap(page, 'Save & Review');
    // The server refuses the deletion, so the list must still show 201 after the message is
    // closed.
    await page.route('**/del-cloud-11', (route) => route.fulfill({ json: { msg: 'Locked' } }));
    await tap(page, 'Delete All');
    await answer(page, 'Yes');
    await answer(page, 'OK');
    await see(page, 'SN: 201');
    await tap(page, 'Back');
    // Choosing Yes opens the way to the bins. This grind is made from a bin and a typed weight,
    // without a scanned label.
    await screen(page).getByRole('radio', { name: 'Yes' }).check();
    await tap(page, /^Trim Bins/);
    await page.locator('ion-modal').getByText('Beef trim A').click();
    await answer(page, 'OK');
    await screen(page).getByLabel('Weight').fill('38.5');
    await tap(page, 'Finalize');
    await answer(page, 'Finalize');
    await see(page, 'Are head, auger, knife and plate washed?');
    // The question about washing appears after the submission, so the record is in the store by
    // the time it is read.
    expect(records().submitted.at(-1)).toMatchObject({ type: 16, extra: { bins: [301] } });
  });
});
