/*
 * Prints labels on a simulated Android handheld and follows each through to the portal: markdown
 * labels, price changes and over-printed labels, and finally a shared device that logs its user
 * out. Items come in by scan or by typing, the printer's memory shows the ZPL it received, and the
 * portal's request log shows what was recorded. A label and its record belong together, so most
 * failure cases check that neither appears without the other. The printer, the scanner and the
 * app's pause and resume are controlled through `window.kerovaDevice`.
 */
import type { Page } from 'playwright-core';
import { beforeEach, describe, expect, it } from 'vitest';
import type { ImsTaskRecord } from '@app/domain/production/envelope';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import {
  answer,
  BEEF_LABEL,
  MILK,
  openRecord,
  seeFigure,
  typeCode,
  YOGURT,
} from './production-steps';
import { chooseInSheet, idle, screen, see, stayOnBack, tap } from './screen-steps';
import { findPortal, logIn, readAlert, seeHome } from './steps';

const PRINTER = { macAddress: 'AC:3F:A4:00:00:01', name: 'ZQ620 Deli', status: false };

const app = useApp({ device: 'android' });
const records = () => app.requestsTo<ImsTaskRecord>('/item/record/submit');
/**
 * Modals can lie on top of each other, and the last one in the document is the one in front.
 */
const sheet = (page: Page) => page.locator('ion-modal').last();
const press = (page: Page, name: string | RegExp) =>
  sheet(page).getByRole('button', { name }).click();
/**
 * Reads the first printer only, which is the one that the tests connect to.
 */
const printed = (page: Page) =>
  page.evaluate(() => window.kerovaDevice?.printers.list[0].labels ?? []);

/** Opens the app on a handheld with a scan engine and these saved printers. */
async function handheld(user: string, printers = [PRINTER]): Promise<Page> {
  // The login has to be remembered because the page is reloaded below and must come up on the home
  // page without it.
  const page = await app.openAs(user, { remember: true });
  // The printers and the manufacturer are set before the reload, so the app finds both when it
  // starts.
  await savePrinters(page, printers);
  await page.evaluate(() => window.kerovaDevice?.set({ manufacturer: 'Honeywell' }));
  await page.reload();
  await seeHome(page);
  return page;
}

function savePrinters(page: Page, printers: (typeof PRINTER)[]): Promise<void> {
  // Capacitor's preferences live in localStorage in a browser, under this prefix and as strings,
  // hence the JSON.
  return page.evaluate(
    (saved) => localStorage.setItem('CapacitorStorage.price_change_ble_connected_device', saved),
    JSON.stringify(printers),
  );
}

async function scan(page: Page, text: string, name?: string): Promise<void> {
  await idle(page);
  // A page is visible before it listens to the scanner.
  await page.waitForFunction(() => window.kerovaDevice?.hasListener('HoneywellScanner.scan'));
  await page.evaluate(
    (text) => window.kerovaDevice?.scanner.scan({ text, format: 'CODE_128' }),
    text,
  );
  // Without a name the helper returns right after the scan, which suits codes that lead to an
  // alert or to an item already known.
  if (name) await see(page, name);
}

/**
 * Changes the simulated printer in place. When there is none, the status goes to a throwaway
 * object and nothing happens.
 */
function setPrinter(page: Page, status: string): Promise<unknown> {
  return page.evaluate(
    (status) => Object.assign(window.kerovaDevice?.printers.list[0] ?? {}, { status }),
    status,
  );
}

/** The printer search takes ten seconds from when its code is loaded, so the test moves the clock on. */
async function search(page: Page, start: () => Promise<void>): Promise<void> {
  // The clock must be replaced before the search starts, or its timer would run on real time. Each
  // round of the poll then moves it on by two seconds, so about five rounds cover the ten seconds
  // once the code is loaded.
  await page.clock.install();
  await start();
  const found = sheet(page).getByText('Printer AC:3F:A4:00:00:02');
  await expect.poll(() => page.clock.runFor(2000).then(() => found.count())).toBe(1);
}

/**
 * Prints successfully and returns the ZPL of the newest label. It waits for exactly one more
 * record at the portal, so a test that expects a failure has to tap Print itself.
 */
async function print(page: Page): Promise<string> {
  const before = records().length;
  await tap(page, 'Print');
  await expect.poll(() => records().length).toBe(before + 1);
  return (await printed(page)).at(-1) ?? '';
}

// Empties the log in place, so that counts and indexes into the requests start at zero in each
// test.
beforeEach(() => void (app.portal.requests.length = 0));

describe('markdown labels', () => {
  it('are set up and printed, and the shrink page reads them', async () => {
    // No printer is saved here, so the first print has to lead to the search.
    const page = await handheld('sam.okafor', []);
    await openRecord(page, 'Record Markdown');
    await scan(page, BEEF_LABEL, 'Ground beef');
    await tap(page, 'Print');
    await readAlert(page, /No printer is connected/);
    await search(page, () => tap(page, 'Search for Printers'));
    await sheet(page).getByText('ZQ620 Deli - AC:3F:A4:00:00:01').click();
    await answer(page, 'Connect');
    await see(page, /^Connected$/);

    await tap(page, 'Label Print Settings');
    const block = sheet(page).getByRole('group', { name: 'Item Name' });
    await block.getByLabel('Max. Width').fill('9');
    await block.getByLabel('Set font height and width separately').check();
    await block.getByLabel('Font Width').fill('20');
    await expectAccessible(page);
    await answer(page, 'Close');
    await screen(page).getByLabel('Number of Labels').fill('2');
    await expectAccessible(page);
    // This is the code expected on the label: 01 with the UPC padded by two zeros, then 3922 and
    // 00899 for the marked-down price of 8.99.
    const data = `0100${BEEF_LABEL}392200899`;
    const label = await print(page);
    await page.getByText('2 labels printed').waitFor();
    // ^PQ2 asks the printer for two copies, and 28,20 are the font's height and the width typed
    // above. The s flag lets the dots run across lines.
    expect(label).toMatch(/^\^XA\n\^PQ2\n.*\^A0N,28,20\^FB400,3,0,C,0\^FDGround beef/s);
    expect(label).toContain(`^BCN,100,N,N,N^FD${data}^FS`);
    // One activity stands for both copies, with the number in `printCount`, and its id reappears
    // in the record below.
    expect(app.requestsTo('/markdown/activity')).toMatchObject([
      {
        storeId: 118,
        printerId: PRINTER.macAddress,
        markdownItems: [{ currentPrice: 11.98, mdPrice: 8.99, printCount: 2 }],
      },
    ]);
    expect(records()).toMatchObject([
      {
        type: 13,
        action: 'finalize',
        recordList: [{ extra: { printCounts: 2, mdReferenceId: 70_001 } }],
      },
    ]);

    await setPrinter(page, 'Paper Out');
    await tap(page, 'Print');
    await readAlert(page, /error when printing.*Paper Out/);
    // A failed print must leave no trace at the portal: both numbers are still those of the first
    // label.
    expect([records().length, app.requestsTo('/markdown/activity').length]).toEqual([1, 1]);
    await setPrinter(page, 'Ready To Print');

    // The printer and the layout are still set after leaving the page.
    await tap(page, 'Exit');
    await seeHome(page);
    await openRecord(page, 'Record Markdown');
    await scan(page, MILK, 'Whole milk');
    // The label and the record must not depend on the activity: with this call failing the label
    // is still printed, and the record carries -1 as its reference.
    const mend = app.portal.fail('/mob/markdown/activity', { status: 500 });
    expect(await print(page)).toContain('^A0N,28,20^FB400');
    mend();
    expect(records()[1]).toMatchObject({ recordList: [{ extra: { mdReferenceId: -1 } }] });
    // One request covers both visits to the page, as the settings were changed just once.
    expect(app.requestsTo('/markdown/print-config')).toHaveLength(1);

    await tap(page, 'Exit');
    await seeHome(page);
    await openRecord(page, 'Record Shrink');
    await scan(page, data, 'Ground beef');
    // The scanner reported plain CODE_128, so it is the content by which the app recognises its
    // own markdown label.
    expect(app.requestsTo('/item/upc/shrink')).toMatchObject([
      { upc: data, format: 'GS1-128-markdown' },
    ]);
    await tap(page, 'Add & End');
    // This price comes out of the scanned code, where it stands as 00899.
    await see(page, '$8.99');
  });

  it('carry the data format of the company in a QR code', async () => {
    const page = await handheld('sam.okafor');
    await openRecord(page, 'Record Markdown');
    await screen(page).getByLabel('QR').check();
    await expectAccessible(page);
    await tap(page, 'Data Format');
    await sheet(page).getByLabel('Delimited').check();
    await sheet(page)
      .getByLabel(/^Delimiter/)
      .fill('a');
    await readAlert(page, /Invalid delimiter/);
    // A letter is no valid delimiter, and Save stays disabled as long as it is in the field.
    await expect
      .poll(() => sheet(page).getByRole('button', { name: 'Save' }).isDisabled())
      .toBe(true);
    // Two characters are filled in, but the code printed below is separated by # alone.
    await sheet(page)
      .getByLabel(/^Delimiter/)
      .fill('#x');
    await press(page, 'Add Field');
    await page.getByLabel('Field Name').fill('MarkdownID');
    await answer(page, 'OK');
    // One step up puts the new field before the last one, which is where 00A7 stands in the
    // printed code.
    await sheet(page)
      .getByRole('button', { name: /, MarkdownID$/ })
      .last()
      .press('ArrowUp');
    await press(page, 'Edit, ExpirationDate');
    await answer(page, 'Delete');
    await expectAccessible(page);
    // An answer without any content counts as a failure. The sheet must keep the format, so that
    // saving again is enough.
    const mend = app.portal.fail('/mob/markdown/barcode-format/save', { reply: {} });
    await press(page, 'Save');
    await readAlert(page, 'Save barcode format failed.');
    mend();
    await answer(page, 'Save');

    // Unsaved changes of the format are dropped.
    await tap(page, 'Data Format');
    await sheet(page)
      .getByLabel(/^Delimiter/)
      .fill(';');
    await press(page, 'Close');
    await page.locator('ion-alert').getByText('will be lost').waitFor();
    await answer(page, 'Yes');
    // The next label shows that the abandoned semicolon was not kept: its code still has # between
    // the fields.
    await scan(page, MILK, 'Whole milk');
    await tap(page, 'Print');
    // The added field has no value of its own, so printing stops until the user has entered one.
    await readAlert(page, 'A value for MarkdownID is required.');
    await screen(page).getByLabel('MarkdownID').fill('A7');
    await expectAccessible(page);
    // In the data of a ZPL QR code, LA, sets the error correction and the input mode and is not
    // part of the content, so it is skipped.
    const data = /\^BQN,2,4\^FDLA,(.*)\^FS/.exec(await print(page))?.[1] ?? '';
    // Short values are filled with zeros from the left, as A7 becomes 00A7. The deleted expiration
    // date must not appear.
    expect(data).toMatch(new RegExp(`^010#00${MILK}#00001#00\\d{3}#00A7#00001$`));

    await tap(page, 'Exit');
    await seeHome(page);
    await openRecord(page, 'Record Shrink');
    // The code goes back in exactly as it was printed, and the separators must be enough to
    // recognise it as a markdown label.
    await scan(page, data, 'Whole milk');
    expect(app.requestsTo('/item/upc/shrink')).toMatchObject([{ format: 'markdown_delimited' }]);
  });

  it('have the legacy layout on an older server', async () => {
    const properties = { 'lastest.git.version': 'Release.ims.v2.9.4' };
    const mend = app.portal.fail('/mob/properties', { reply: { properties } });
    const page = await handheld('henry.doyle');
    await openRecord(page, 'Record Markdown');
    // The old version is reported until the page is open, as the layout is decided by then.
    mend();
    await tap(page, 'Label Print Settings');
    await press(page, 'Price Settings');
    await sheet(page).getByLabel('Price Font Size').fill('40');
    await expectAccessible(page);
    await answer(page, 'Close');
    await scan(page, MILK, 'Whole milk');
    expect(await screen(page).getByText('Barcode Format').count()).toBe(0);
    // The one font size typed above serves as height and width alike.
    expect(await print(page)).toContain('^FO70, 168^A0,40,40^FD$');

    await typeCode(page, '456');
    // A failed lookup also drops the item that was there before, so Print has nothing left to work
    // on.
    await readAlert(page, 'No item has the UPC 456.');
    await tap(page, 'Print');
    await readAlert(page, 'Please scan or enter an item first.');
    await scan(page, MILK, 'Whole milk');
    await tap(page, /^Parameters/);
    // The item was looked up for the former store, so choosing another store drops it too.
    await chooseInSheet(page, /^Store /, 'Dunvale');
    await tap(page, 'Print');
    await readAlert(page, 'Please scan or enter an item first.');
  });
});

describe('price changes', () => {
  it('are printed as often as was typed after the tap into the number, before or after the item came', async () => {
    const page = await handheld('sam.okafor');
    await openRecord(page, 'Price Change');
    await typeCode(page, MILK);
    await see(page, 'Whole milk');
    await idle(page);
    const copies = screen(page).locator('app-quantity-input input');
    // Enter is not pressed: moving into the number field is what sets off the lookup of the typed
    // code.
    const lookUp = async (code: string) => {
      await screen(page).getByLabel('Scan or enter UPC').fill(code);
      await copies.click();
    };
    // Only the first lookup is slow, so that 12 is typed before the item arrives. The arriving
    // item must not reset it.
    app.portal.fail('/mob/item/upc/price-change', { delay: 500, times: 1 });
    await lookUp(YOGURT);
    await page.keyboard.type('12');
    await see(page, 'Greek yogurt');
    await expect.poll(() => copies.inputValue()).toBe('12');
    await lookUp(MILK);
    await see(page, 'Whole milk');
    await idle(page);
    // This time the item is there first, and the digit must replace the number in the field rather
    // than be appended to it.
    await page.keyboard.type('3');
    await expect.poll(() => copies.inputValue()).toBe('3');
  });

  it('are printed in three copies, with the stored layout and for the chosen store', async () => {
    const page = await handheld('henry.doyle');
    await openRecord(page, 'Price Change');
    await chooseInSheet(page, /^Store /, 'Dunvale');
    await scan(page, MILK, 'Whole milk');
    const steps = screen(page).locator('app-quantity-input').getByRole('button');
    // The number starts at 1 and does not go below it, so one step down and two up make 3.
    await steps.first().click();
    await steps.last().click({ clickCount: 2 });
    await expectAccessible(page);

    await tap(page, 'Config');
    await screen(page).getByLabel('Inverted').check();
    await tap(page, 'Print Area Settings');
    // A comma is accepted as the decimal sign: 1.5 inches at 203 dots per inch are 304.5, which
    // gives the ^PW305 checked below.
    await screen(page).getByLabel('Label Width').fill('1,5');
    await expectAccessible(page);
    await tap(page, 'Exit');
    await page.locator('ion-alert').getByText('will be lost').waitFor();
    await answer(page, 'No');
    await page.evaluate(() => {
      // Makes the next write of the print configuration fail, and lets all other writes through.
      // The original function is put back before the error is thrown, so the second Submit
      // succeeds.
      Storage.prototype.setItem = new Proxy(Storage.prototype.setItem, {
        apply(setItem, storage, entry: [string, string]) {
          if (!entry[0].endsWith('priceChange_print_config')) return setItem.apply(storage, entry);
          Storage.prototype.setItem = setItem;
          throw new Error('The storage is full.');
        },
      });
    });
    await tap(page, 'Submit');
    await readAlert(page, /could not be saved/);
    await tap(page, 'Submit');
    await see(page, 'Whole milk');
    await idle(page);
    // ^PQ3 holds the copies, ^PW305 the label width, and ^POI turns the label upside down for the
    // Inverted setting.
    expect(await print(page)).toMatch(/^\^XA\n\^PQ3\n\^PW305\n.*\^POI.*Sales - Price/s);
    expect(records()).toMatchObject([{ type: 21, recordList: [{ extra: { printCounts: 3 } }] }]);
    // 118 is the store that the other tests record for, so a different number shows that the
    // chosen store was used.
    expect(records()[0].orgId).not.toBe(118);

    await typeCode(page, '123');
    await readAlert(page, 'No item has the UPC 123.');
    // An unknown code that was typed leaves the current item on the page. After an unknown code
    // that was scanned, the preview asks for a barcode again.
    await see(page, 'Whole milk');
    await scan(page, '456');
    await readAlert(page, 'No item has the UPC 456.');
    await tap(page, 'Preview');
    await readAlert(page, 'Please scan the barcode first!');
  });

  it('need the printer connected again after it ran out of paper', async () => {
    const page = await handheld('sam.okafor');
    await openRecord(page, 'Price Change');
    await scan(page, YOGURT, 'Greek yogurt');
    await setPrinter(page, 'Paper Out');
    await tap(page, 'Print');
    await readAlert(page, /error when printing.*Paper Out/);
    // The first failure has also ended the connection, so the second attempt gets a different
    // message although the printer is the same.
    await tap(page, 'Print');
    await readAlert(page, 'No printer connected or printer is offline');
    expect(records()).toEqual([]);

    await tap(page, 'Bluetooth Printers');
    await sheet(page).getByText('Saved Printers').waitFor();
    await expectAccessible(page);
    await search(page, () => press(page, 'Search for Printers'));
    await press(page, /ZQ620 Deli/);
    // The printer is found although it is out of paper, but connecting to it is refused until its
    // status is ready.
    await readAlert(page, 'Connection failed: Printer is not available. Status: Paper Out');
    await setPrinter(page, 'Ready To Print');
    await answer(page, 'AC:3F:A4:00:00:01 (ZQ620 Deli)');
    // The exact name is needed because the button for the Bluetooth printers contains the same
    // word.
    const button = screen(page).getByRole('button', { name: 'Print', exact: true });
    // Not awaited here, since the promise resolves only after `print` has made the first click.
    // The page then clicks again 150 ms later, while the first print may still be going on. With
    // `once` the second click does not set off a third.
    const secondTap = button.evaluate(
      (element: HTMLElement) =>
        new Promise<void>((resolve) => {
          const tapAgain = () => setTimeout(() => resolve(element.click()), 150);
          element.addEventListener('click', tapAgain, { once: true });
        }),
    );
    expect(await print(page)).toContain('You--Pay');
    await secondTap;
    await page.getByText('1 label printed').waitFor();
    await idle(page);
    // The second tap must not have printed another label.
    expect(await printed(page)).toHaveLength(1);
  });
});

describe('over-printed labels', () => {
  const quantity = (page: Page) => screen(page).getByLabel('Scale Label Qty');

  // Takes the name of the button because the summary is reached by Review as well as by Cancel,
  // and checks the total on it.
  async function review(page: Page, button: string, labels: string): Promise<void> {
    await tap(page, button);
    await see(page, 'Total Quantity');
    await seeFigure(page, labels);
  }

  it('are counted, corrected and finalized', async () => {
    const page = await handheld('henry.doyle');
    await openRecord(page, 'Over Printed Labels');
    await tap(page, 'Review');
    await readAlert(page, 'No data can be submitted!!');
    await scan(page, BEEF_LABEL, 'Ground beef');
    await quantity(page).fill('3');
    await expectAccessible(page);
    await typeCode(page, MILK);
    await see(page, 'Whole milk');
    // A new item starts at 0 and does not take over the 3 of the item before it.
    await expect.poll(() => quantity(page).inputValue()).toBe('0');
    await tap(page, /^Parameters/);
    await chooseInSheet(page, /^Store /, 'Dunvale');
    // Items are already counted, so changing the store has to be confirmed. The order sent at the
    // end still has store 118.
    await answer(page, 'No');
    await review(page, 'Review', '3');
    await expectAccessible(page);

    await tap(page, /Ground beef/);
    await answer(page, 'Edit');
    await quantity(page).fill('9');
    // Cancel drops the 9, so the total is still 3 for the beef and 0 for the milk.
    await review(page, 'Cancel', '3');
    await tap(page, /Whole milk/);
    await answer(page, 'Delete');
    await tap(page, 'Back');
    // With the milk deleted, one item is left in the list.
    await seeFigure(page, '1');
    await review(page, 'Review', '3');
    await scan(page, BEEF_LABEL);
    // Scanning an item that is already counted brings back its quantity for correction and does
    // not start a second entry.
    await expect.poll(() => quantity(page).inputValue()).toBe('3');
    await quantity(page).fill('2');
    await review(page, 'Review', '2');

    // The refused submission must leave the counted items in place, so that Done can simply be
    // tapped again.
    const mend = app.portal.fail('/mob/item/record/submit-20', { reply: { msg: 'Try later.' } });
    await tap(page, 'Done');
    await answer(page, 'Finalize');
    await readAlert(page, 'Try later.');
    mend();
    await tap(page, 'Done');
    await answer(page, 'Finalize');
    await seeHome(page);
    const recordList = [{ upc: BEEF_LABEL, qty: 2, retail: 5.99, extra: { inventory: -4 } }];
    // Index 1 is the second attempt, after the refused one. The store is sent as a string here,
    // while the price change record has a number, and `toMatchObject` tells the two apart.
    expect(app.requestsTo('/submit-20')[1]).toMatchObject({ type: 20, orgId: '118', recordList });
  });

  it("survive two quick scans on the summary, and the device's Back while editing", async () => {
    const page = await handheld('sam.okafor');
    await openRecord(page, 'Over Printed Labels');
    // A code that also carries a price is looked up like any other, and its item is the plain
    // milk.
    await scan(page, `0100${MILK}392200292`, 'Whole milk');
    expect(app.requestsTo('/item/upc')).toMatchObject([{ format: 'CODE128' }]);
    await quantity(page).fill('3');
    await stayOnBack(page);
    await review(page, 'Review', '3');
    // Both codes are sent in one go, so the second comes before the first can have been answered.
    // Neither may get lost.
    await page.evaluate(
      (codes) => codes.forEach((text) => window.kerovaDevice?.scanner.scan({ text, format: '' })),
      [YOGURT, BEEF_LABEL],
    );
    await see(page, 'Ground beef');
    await quantity(page).fill('1');
    // Milk 3, yogurt 0 and beef 1 add up to 4, and the yogurt is still one of the three items.
    await review(page, 'Review', '4');
    await tap(page, /Greek yogurt/);
    await answer(page, 'Edit');
    await quantity(page).fill('9');
    // Here the device's own button is the way back. The page must stay open because the 9 has not
    // been taken over yet.
    await stayOnBack(page, () => page.evaluate(() => window.kerovaDevice?.back()));
    await tap(page, 'Cancel');
    await see(page, 'Total Items: 3');
    await seeFigure(page, '4');
    await tap(page, 'Exit');
    await answer(page, 'Exit');
    await seeHome(page);
  });
});

describe('on a shared device that is left alone', () => {
  // These tests have an app of their own, as the configuration differs. With a timeout of 0 even
  // the shortest pause is too long.
  const shared = useApp({
    device: 'android',
    configuration: { SOLLANT_SHARED_DEVICE_TIMEOUT: '0' },
  });

  async function openShared(): Promise<Page> {
    const page = await shared.open();
    await page.getByLabel('Shared Device').check();
    await findPortal(page);
    // Saved before the login, because this helper does not reload the page as `handheld` does.
    await savePrinters(page, [PRINTER]);
    await logIn(page, { user: 'sam.okafor' });
    await seeHome(page);
    return page;
  }

  async function timeOut(page: Page): Promise<void> {
    await page.evaluate(() => window.kerovaDevice?.pause());
    // Lets some time pass between pause and resume, so that the timeout of 0 is really exceeded.
    await page.waitForTimeout(50);
    await page.evaluate(() => window.kerovaDevice?.resume());
    await page.getByRole('heading', { name: 'Login' }).waitFor();
  }

  it('a label that is printed meanwhile is recorded for the user who has printed it', async () => {
    const page = await openShared();
    await openRecord(page, 'Price Change');
    await typeCode(page, MILK);
    await see(page, 'Whole milk');
    await idle(page);
    // The printer takes two seconds, which leaves room for the logout to happen in the middle of
    // the print.
    await page.evaluate(() =>
      Object.assign(window.kerovaDevice?.printers.list[0] ?? {}, { delayMs: 2000 }),
    );
    await tap(page, 'Print');
    await timeOut(page);
    // Nothing is printed yet although the login page is showing, which proves that the logout came
    // first. The label must come out nevertheless.
    expect(await printed(page)).toEqual([]);
    await expect.poll(() => printed(page)).toHaveLength(1);
    await logIn(page, { user: 'sam.okafor' });
    const sent = () => shared.requestsTo('/item/record/submit');
    // The record is looked for after the same user has logged in again, and it must be there
    // exactly once.
    await expect.poll(sent).toMatchObject([{ type: 21, orgId: 118 }]);
  });

  it('over-printed labels are kept for their user', async () => {
    const page = await openShared();
    await openRecord(page, 'Over Printed Labels');
    await typeCode(page, MILK);
    await screen(page).getByLabel('Scale Label Qty').fill('3');
    await timeOut(page);
    await logIn(page, { user: 'sam.okafor' });
    await seeHome(page);
    await openRecord(page, 'Over Printed Labels');
    // The count was never finalized, yet the one item is back after the logout, and the summary
    // still has its quantity of 3.
    await seeFigure(page, '1');
    await tap(page, 'Review');
    await see(page, 'Total Quantity');
    await seeFigure(page, '3');
  });
});
