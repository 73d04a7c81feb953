/*
 * Takes trim bins from naming to submission by scanning simulated case labels, and then uses a
 * submitted bin in a grind. Some labels describe a case completely, while PRIMARY and SECONDARY do
 * so only as a pair, and much of the testing is about what happens between the two scans. The
 * second test covers typed cases, warnings about unsent ones and the deletion of bins. Both tests
 * depend on the order of the scans, because each scan adds to the bin that is open.
 */
import { describe, expect, it } from 'vitest';
import { caseLabel, SAMPLE_GTINS } from '@app/device/simulated/sample-labels';
import { binRecords } from '../portal/areas/production/trim-bins';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { answer, openRecord, seeFigure } from './production-steps';
import { scan, screen, see, tap } from './screen-steps';
import { readAlert, seeHome } from './steps';

const { chuck, trim } = SAMPLE_GTINS;
/**
 * Makes a label that needs no second scan: a case with a weight of 10 and a serial number, of
 * chuck unless another GTIN is given.
 */
const whole = (serial: string, gtin = chuck) => caseLabel(gtin, 10, { daysAgo: 2, serial });
/**
 * One label has the lot and the other the serial number. GTIN and weight are the same on both,
 * which is what lets them be joined into one case.
 */
const PRIMARY = caseLabel(chuck, 58.25, { daysAgo: 5, lot: '7731' });
const SECONDARY = caseLabel(chuck, 58.25, { serial: '40771188' });

describe('trim bins', () => {
  const app = useApp();

  it('a new bin is named, filled, submitted, and used in a grind', async () => {
    const page = await app.openAs('sam.okafor');
    await openRecord(page, 'Manage Trim Bins');
    await see(page, 'Pork trim');
    await expectAccessible(page);
    const mend = app.portal.fail('/mob/trim-bin/new', { reply: { msg: 'No bin is free' } });
    await tap(page, 'Add New Bin');
    await readAlert(page, 'No bin is free');
    await expect
      .poll(() => screen(page).getByRole('button', { name: 'Add Manually' }).isDisabled())
      .toBe(true);
    mend();
    await tap(page, /try again/i);
    const name = screen(page).getByLabel('Bin Name');
    await name.fill('Pork trim');
    // The name is checked when the field loses the focus. A name already in use is refused and the
    // field returns to the bin's own name.
    await name.blur();
    await readAlert(page, 'Another open bin has this name.');
    await expect.poll(() => name.inputValue()).toBe('Bin 311');
    await name.fill(' Chuck trim ');

    // Serial 102 is scanned twice but counts once. PRIMARY comes last and leaves the bin waiting
    // for its second label.
    await scan(page, whole('101'), whole('102'), whole('102'), PRIMARY);
    await readAlert(page, 'Additional barcode scan required.');
    // A label of another product cannot complete the pair, so 103 is turned away and never
    // counted.
    await scan(page, whole('103', trim));
    await page.locator('ion-alert').getByText('does not match the first barcode').waitFor();
    await scan(page, SECONDARY);
    await see(page, '40771188');
    await scan(page, whole('104', trim));
    // The four cases are 101, 102, the joined pair and 104.
    await seeFigure(page, '4');
    await tap(page, 'Review');
    await readAlert(page, 'Invalid Establishment#');
    await screen(page).getByLabel('Establishment#').fill('M-31');
    await expectAccessible(page);
    await tap(page, 'Review');

    await tap(page, /SN: 102/);
    await answer(page, 'Delete');
    // The browser's own way back must lead to scanning with the bin intact after a deletion.
    await page.goBack();
    await see(page, 'Scan the next case');
    await tap(page, 'Review');
    await tap(page, /SN: 40771188/);
    await answer(page, 'Edit');
    await readAlert(page, 'Additional barcode scan required.');
    // Both labels are read slowly, the second one by a double pull.
    await page.clock.setFixedTime(Date.now() + 3000);
    await scan(page, PRIMARY, PRIMARY);
    // The review may start only once the banner is gone.
    await screen(page).locator('.banner').waitFor({ state: 'detached' });
    await tap(page, 'Review');
    await see(page, 'SN: 104');
    await expectAccessible(page);
    await tap(page, 'Done');
    await answer(page, 'Finalize');
    await seeHome(page);
    // With 102 deleted, three of the four cases remain. The serial number is sent as the lot, and
    // the establishment typed as M-31 goes out as M31.
    expect(app.portal.store.records(binRecords).submitted).toMatchObject([
      {
        type: 14,
        orgId: '118',
        extra: { binId: 311 },
        recordList: [
          {
            extra: {
              itemList: [{ lot: '101' }, { lot: '40771188' }, { establishmentNumber: 'M31' }],
            },
          },
        ],
      },
    ]);

    await openRecord(page, 'Record Grind/Trim');
    await screen(page).getByRole('radio', { name: 'Yes' }).check();
    await tap(page, /^Trim Bins/);
    await page.locator('ion-modal').getByText('Chuck trim').click();
    await answer(page, 'OK');
    // The weight is the sum of the three submitted cases: 10, 58.25 and 10.
    await screen(page).getByLabel('Weight').fill('78.25');
    await tap(page, 'Finalize');
    await answer(page, 'Finalize');
    await see(page, 'Are head, auger, knife and plate washed?');
  });

  it('checks a typed case, warns of unsent ones, and deletes bins', async () => {
    const page = await app.openAs('sam.okafor');
    await openRecord(page, 'Manage Trim Bins');
    await tap(page, 'Delete Beef trim B');
    await answer(page, 'Delete');
    await screen(page).getByText('Beef trim B').waitFor({ state: 'detached' });
    await tap(page, /^Pork trim/);
    await tap(page, 'Add Manually');
    await screen(page).getByLabel('GTIN').fill('12a3');
    // Enter moves on from the GTIN, so the text inserted next lands in the serial number without
    // that field being named. The review below lists it as SN: 55.
    await page.keyboard.press('Enter');
    await page.keyboard.insertText('55');
    await scan(page, whole('201'));
    await see(page, '201');
    // A case that still waits for its second label is not lost to the next box either.
    const waiting = caseLabel(trim, 20, { daysAgo: 3, lot: '77' });
    await scan(page, waiting);
    await readAlert(page, 'Additional barcode scan required.');
    await screen(page).getByLabel('Establishment#').fill('969');
    await scan(page, waiting);
    await readAlert(page, 'Additional barcode scan required.');
    // A complete label is accepted even though the case before it is still waiting for its second
    // one.
    await scan(page, whole('202'));
    await see(page, '202');
    await tap(page, 'Review');
    await see(page, 'SN: 55');
    await see(page, 'Est#: 969');
    await tap(page, 'Done');
    // The typed GTIN is checked at the latest here, and the message says which item is wrong.
    await readAlert(page, /Item 1: Invalid GTIN/);
    await tap(page, 'Back');
    await page.locator('ion-alert').getByText('will be lost').waitFor();
    await answer(page, 'No');
    await tap(page, 'Delete Pork trim');
    await answer(page, 'Delete');
    await see(page, /open bins?/);
    await screen(page).getByText('Pork trim').waitFor({ state: 'detached' });
    await tap(page, /^Beef trim A/);
    // Another bin must open empty, without any of the cases that were just given up.
    await seeFigure(page, '0');
    await tap(page, 'Exit');
    await answer(page, 'Yes');
    await seeHome(page);
  });
});
