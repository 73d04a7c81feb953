/*
 * Takes the grind log and the customer request through refusals, lost replies, double scans,
 * changes by colleagues and changes of date, and checks that a case is neither lost nor submitted
 * twice. A test opens a task as one user, scans simulated labels, saves cases and finalizes them.
 * Saved cases go to the portal one by one and wait in records().pending; finalizing sends them as
 * one submission, which the tests read back from the requests or from records().submitted. Some
 * tests change these records directly, to play the part of a colleague, so they have to do it
 * between the right two steps.
 */
import type { Page } from 'playwright-core';
import { beforeEach, describe, expect, it } from 'vitest';
import { caseLabel, SAMPLE_GTINS } from '@app/device/simulated/sample-labels';
import type { logEnvelope } from '@app/domain/production/grind/envelopes';
import { dayText, grindRecords } from '../portal/areas/production/grind/records';
import { useApp } from './app';
import { answer, BEEF_LABEL } from './production-steps';
import { chooseInSheet, idle, scan, screen, see, tap } from './screen-steps';
import { readAlert, seeHome } from './steps';

const { chuck, trim } = SAMPLE_GTINS;
/**
 * A whole label has the serial number, so one scan is enough for a case of 10 LB. The label of
 * firstHalf has a lot but no serial number: its case waits for a second label or for a typed
 * number.
 */
const whole = (serial: string) => caseLabel(chuck, 10, { daysAgo: 2, serial });
const firstHalf = (gtin: string) => caseLabel(gtin, 20, { daysAgo: 3, lot: '77' });

async function saveCase(page: Page, serial: string): Promise<void> {
  await scan(page, whole(serial));
  await tap(page, 'Save & Review');
  // The serial number in the list shows that the save is over. The next label can be scanned from
  // this list, which lets the tests call this several times in a row.
  await see(page, `SN: ${serial}`);
}

async function submit(page: Page): Promise<void> {
  await tap(page, 'Done');
  await answer(page, 'Finalize');
  // A finished submission leads back to the first step. Waiting for it makes sure that the request
  // has been sent before a test looks at it.
  await see(page, 'Scan barcode on case.');
}

/** In the open calendar: the 15th of last month, which is in the past on every day. */
async function pickEarlierDay(page: Page): Promise<Date> {
  const now = new Date();
  await page.getByRole('button', { name: /previous month/i }).click();
  await page.getByRole('gridcell').filter({ hasText: '15' }).click();
  await answer(page, 'Apply');
  // In January the month becomes -1, which Date turns into December of the year before.
  return new Date(now.getFullYear(), now.getMonth() - 1, 15);
}

describe('grinding, off the straight path', () => {
  const app = useApp();
  const records = () => app.portal.store.records(grindRecords);
  const submissions = () => app.requestsTo<ReturnType<typeof logEnvelope>>('/submit-11');
  // Reads the latest submission, or gives an empty list if there is none. The cases come newest
  // first, so the expected lists below run against the order of scanning.
  const submittedCases = () => submissions().at(-1)?.recordList[0].extra.grindLogList ?? [];

  async function openTask(name = 'Record Grind'): Promise<Page> {
    const page = await app.openAs('sam.okafor');
    for (const button of ['More', 'Production', name]) await tap(page, button);
    await see(page, 'Maple Street');
    await idle(page);
    return page;
  }

  beforeEach(() => {
    // A case left waiting makes the app offer Review when its store is opened, and openTask does
    // not answer that question.
    records().pending = [];
  });

  it('keeps the cases of each store apart', async () => {
    const page = await openTask();
    await saveCase(page, '301');
    await tap(page, 'Back');
    await chooseInSheet(page, /^Store/, 'Dunvale');
    await idle(page);
    // The 10 LB of case 301 belong to Maple Street, so the sum for Dunvale starts at 0.
    await see(page, '0 LB · Dunvale');
    await saveCase(page, '302');
    await submit(page);
    expect(submissions().at(-1)?.orgId).toBe(121);
    expect(submittedCases()).toMatchObject([{ lot: { value: '302' } }]);
    await chooseInSheet(page, /^Store/, 'Maple Street');
    await idle(page);
    // Case 301 was not part of Dunvale's submission and still waits, so the app offers it when its
    // store is chosen again.
    await answer(page, 'Review');
    await see(page, 'SN: 301');
  });

  it('counts a case as saved only once the server has it', async () => {
    const page = await openTask();
    await saveCase(page, '305');
    // While this route is in place, a save gets a message instead of success. Case 306 then stays
    // in the form and the sum stays at 10 LB; after unroute, the same form is saved and the sum
    // becomes 20 LB.
    await page.route('**/submit-auto-11', (route) => route.fulfill({ json: { msg: 'Locked' } }));
    await scan(page, whole('306'));
    await tap(page, 'Save & Review');
    await answer(page, 'OK');
    await see(page, '10 LB · Maple Street');
    await page.unroute('**/submit-auto-11');
    await tap(page, 'Save & Review');
    await see(page, '20 LB · Maple Street');
  });

  it('submits cases as colleagues have corrected them, and none that they have submitted', async () => {
    const page = await openTask();
    for (const serial of ['307', '308']) await saveCase(page, serial);
    // Plays the colleague on the server: 308, the last one waiting, is taken away, and 307 gets a
    // new weight. The page still shows both as they were.
    records().pending.pop();
    records().pending[0].entry.weight.value = '12';
    await saveCase(page, '309');
    await tap(page, 'Done');
    await answer(page, 'Finalize');
    await page.locator('ion-alert').getByText('A colleague has changed').waitFor();
    await answer(page, 'OK');
    // 12 LB for the corrected 307 and 10 LB for 309, without 308.
    await see(page, '22 LB · Maple Street');
    await submit(page);
    // The first Finalize ended with the alert and must not have sent a submission.
    expect(submissions()).toHaveLength(1);
    expect(submittedCases()).toMatchObject([
      { lot: { value: '309' } },
      { lot: { value: '307' }, weight: { value: '12' } },
    ]);
  });

  it('has a grind once whose finalization lost its answer, though a case was corrected since', async () => {
    const page = await openTask();
    await saveCase(page, '351');
    records().submitted = [];
    // The portal takes the submission but its answer is dropped, so the app has to treat the grind
    // as not finalized although the server has it.
    const mend = app.portal.fail('/mob/item/record/submit-11', { dropAnswer: true });
    await tap(page, 'Done');
    await answer(page, 'Finalize');
    await answer(page, 'OK');
    mend();
    await tap(page, /SN: 351/);
    await answer(page, 'Edit');
    await screen(page).getByLabel('Weight').fill('12');
    await tap(page, 'Save & Review');
    // The server has already submitted 351 with its old weight, so the correction stays on the
    // device.
    await see(page, 'Not on the server yet');
    await saveCase(page, '352');
    await tap(page, 'Done');
    await answer(page, 'Finalize');
    await readAlert(page, 'its figures count');
    await see(page, 'Scan barcode on case.');
    // Two submissions with one case each: 351 was not sent into a second grind, and 352 got its
    // own.
    expect(records()).toMatchObject({
      pending: [],
      submitted: ['351', '352'].map((value) => ({
        recordList: [{ extra: { grindLogList: [{ lot: { value } }] } }],
      })),
    });
  });

  it('lets a faulty case pass once it is deleted, with status 0, and begins the next grind anew', async () => {
    const page = await openTask();
    for (const serial of ['311', '312']) await saveCase(page, serial);
    // Without a weight the case is invalid. The change is made on the server, so the task has to
    // be left and opened again before the page knows of it.
    records().pending[0].entry.weight.value = '';
    await tap(page, 'Back');
    await see(page, 'Scan barcode on case.');
    for (const button of ['Back', 'Record Grind']) await tap(page, button);
    await answer(page, 'Review');
    await tap(page, 'Done');
    await page.locator('ion-alert').getByText('Invalid').waitFor();
    await answer(page, 'OK');
    await tap(page, /SN: 311/);
    await page.getByRole('button', { name: 'Delete', exact: true }).click();
    await page.locator('ion-alert').getByRole('button', { name: 'Delete' }).click();
    await see(page, 'case saved');
    await submit(page);
    // A deleted case is still sent, with status 0, next to the valid one with status 1.
    expect(submittedCases()).toMatchObject([
      { lot: { value: '312' }, status: 1 },
      { lot: { value: '311' }, status: 0 },
    ]);
    await saveCase(page, '313');
    await submit(page);
    const [first, second] = submissions().slice(-2);
    // The next grind starts no earlier than the last one ended, and has neither of its cases, not
    // even the deleted one.
    expect(second.startTime).toBeGreaterThanOrEqual(first.endTime);
    expect(submittedCases()).toHaveLength(1);
  });

  it('forgets a waiting first label at a save, at Rescan and at manual entry', async () => {
    const page = await openTask();
    await scan(page, firstHalf(chuck));
    await answer(page, 'OK');
    // The typed serial number completes the case without a second label.
    await screen(page).getByLabel('Serial#').fill('321');
    await tap(page, 'Save & Review');
    await see(page, 'SN: 321');

    await scan(page, firstHalf(trim));
    await answer(page, 'OK');
    await tap(page, 'Rescan');
    await answer(page, 'OK');
    await answer(page, 'Cancel');
    await saveCase(page, '322');

    // A refused label leads back to the first step while the first label still waits for its second one.
    await scan(page, firstHalf(trim));
    await answer(page, 'OK');
    // Answers the next request, whatever its address, and then steps aside, so the label of 399 is
    // refused and later ones are not.
    await page.route('**/*', (route) => route.fulfill({ json: { msg: 'Busy' } }), { times: 1 });
    await scan(page, whole('399'));
    await answer(page, 'OK');
    await tap(page, 'Add manually');
    // Back asks nothing as long as the form is empty.
    await tap(page, 'Back');
    await tap(page, 'Add manually');
    const typed = {
      GTIN: trim,
      'Serial#': '323',
      'Est#': '969',
      'Product Name': 'Beef trim',
      Weight: '7.5',
    };
    for (const [label, value] of Object.entries(typed))
      await screen(page).getByLabel(label).fill(value);
    // The scan comes while the typed form is still open. Its case is complete and is saved first,
    // which is why 323 stands before 324 in time.
    await saveCase(page, '324');
    await submit(page);
    // Four cases and no more: the two trim labels that were given up and the refused 399 have left
    // nothing behind.
    expect(submittedCases()).toMatchObject([
      { lot: { value: '324' } },
      { lot: { value: '323' }, gtin: { value: trim }, weight: { value: '7.5' }, manual: true },
      { lot: { value: '322' } },
      { lot: { value: '321' } },
    ]);
  });

  it('has each case once, though a label comes twice or its serial number is typed', async () => {
    const page = await openTask();
    // The labels come in one burst. 341 is taken once, and the last label opens a case that waits
    // for its serial number.
    await scan(page, whole('341'), whole('341'), firstHalf(chuck));
    await answer(page, 'OK');
    await screen(page).getByLabel('Serial#').fill('342');
    // Date stands still from here while timers go on, so a time that is read for one case equals
    // that of the next. The order 343, 342, 341 has to hold all the same.
    await page.clock.setFixedTime(Date.now());
    await scan(page, whole('343'), whole('341'));
    await page.locator('ion-toast').getByText('341 is already in the list').first().waitFor();
    await see(page, '341');
    await tap(page, 'Save & Review');
    // A double pull after the case was saved opens no form without a case.
    await scan(page, whole('343'));
    await see(page, 'SN: 343');
    await submit(page);
    // The weights came from the labels, so typing a serial number must not mark them as edited.
    expect(submittedCases()).toMatchObject(
      ['343', '342', '341'].map((value) => ({ lot: { value }, weight: { edited: false } })),
    );
  });

  it('keeps a case for which something was typed when the next box comes', async () => {
    const page = await openTask();
    const scanFirst = async (weight: number, serial: string) => {
      // With empty options the label has no lot, date or serial number, just the GTIN and the
      // weight.
      await scan(page, caseLabel(chuck, weight, {}));
      await answer(page, 'OK');
      await screen(page).getByLabel('Serial#').fill(serial);
    };
    // The second label lacks the serial number too, so the case is complete with the typed one.
    await scanFirst(20, '361');
    await scan(page, caseLabel(chuck, 20, {}));
    await readAlert(page, 'Additional barcode scan required.');
    await scan(page, caseLabel(chuck, 20, { daysAgo: 3, lot: '77' }), whole('362'));
    await see(page, '362');
    await scanFirst(21, '363');
    // The label of another box arrives while 363 waits. The typed serial number makes 363
    // complete, so it is saved and the form goes on with 364.
    await scan(page, whole('364'));
    await see(page, '364');
    // Without a serial number, the waiting case cannot be saved, and stays.
    await scan(page, firstHalf(trim));
    await answer(page, 'OK');
    await screen(page).getByLabel('Est#').fill('969');
    // This label is turned away because the open case cannot be saved. 365 is therefore missing
    // from the expected list, while the open case gets 366.
    await scan(page, whole('365'));
    await readAlert(page, 'Invalid Serial#');
    await screen(page).getByLabel('Serial#').fill('366');
    await tap(page, 'Save & Review');
    await answer(page, 'Cancel');
    await submit(page);
    expect(submittedCases().map(({ lot }) => lot.value)).toEqual([
      '366',
      '364',
      '363',
      '362',
      '361',
    ]);
  });

  it('back-dates a grind only when the catch-up is confirmed', async () => {
    const page = await openTask();
    const recordedDay = async (serial: string) => {
      await saveCase(page, serial);
      await submit(page);
      return dayText(Number(submittedCases()[0].saveTime));
    };
    // Picks the day in both cases and gives it as text; the button decides whether the app takes
    // it over.
    const catchUp = async (button: string) => {
      await tap(page, 'Catch Up');
      await page.getByRole('button', { name: /^Select Date/i }).click();
      const day = await pickEarlierDay(page);
      await answer(page, button);
      return dayText(day);
    };
    const earlier = await catchUp('Finalize');
    // The confirmed day has to outlast a change of store.
    await chooseInSheet(page, /^Store/, 'Dunvale');
    await idle(page);
    expect(await recordedDay('331')).toBe(earlier);
    await catchUp('Cancel');
    // The first submission used up the earlier day and the second catch-up was cancelled, so this
    // grind has today's date.
    expect(await recordedDay('332')).toBe(dayText(Date.now()));
  });

  it('begins an empty log with its first case or catch-up, though the page was opened the day before', async () => {
    const page = await openTask();
    const tomorrow = new Date();
    tomorrow.setDate(tomorrow.getDate() + 1);
    await page.clock.setFixedTime(tomorrow);
    await tap(page, 'Catch Up');
    await page.locator('ion-modal').getByText(dayText(tomorrow)).waitFor();
    await answer(page, 'Cancel');
    // setDate changes the object itself and returns its time, so "tomorrow" now means the day
    // after. A page opened on the 3rd shows the 4th for the catch-up and the 5th for the first
    // case.
    await page.clock.setFixedTime(tomorrow.setDate(tomorrow.getDate() + 1));
    await tap(page, 'Add manually');
    await see(page, dayText(tomorrow));
  });

  it('has a customer request once that was sent again after a lost reply', async () => {
    const page = await openTask('Grind Requests');
    await tap(page, 'Customer Request');
    await see(page, 'Scan or enter UPC');
    await scan(page, BEEF_LABEL);
    const finalize = async () => {
      await tap(page, 'Done');
      await tap(page, 'Finalize');
      await answer(page, 'Finalize');
    };
    records().submitted = [];
    // The server keeps the first request although the app sees a failure. The second one, sent
    // from the same entries, must not become another record.
    const mend = app.portal.fail('/mob/item/record/submit-19', { dropAnswer: true });
    await finalize();
    await answer(page, 'OK');
    mend();
    await tap(page, 'Back');
    await finalize();
    await seeHome(page);
    expect(records().submitted).toHaveLength(1);
  });

  it('is left once by two taps on Back while the kept cases of its store are read', async () => {
    const page = await openTask();
    await page.evaluate(() => {
      const { locks } = navigator;
      // The function is called without its object below, and the browser refuses that for a lock
      // manager's method unless it is bound.
      const request = locks.request.bind(locks) as (...all: unknown[]) => Promise<unknown>;
      const slowly = async (...all: unknown[]) => {
        // The delay of a second holds up whatever asks for a lock, so both taps on Back fall into
        // the time when the cases are being read.
        await new Promise((resolve) => setTimeout(resolve, 1000));
        return request(...all);
      };
      Object.assign(locks, { request: slowly });
    });
    await chooseInSheet(page, /^Store/, 'Dunvale');
    await idle(page);
    await screen(page).getByRole('button', { name: 'Back' }).dblclick();
    await see(page, 'Record Grind/Trim');
    await idle(page);
    // Checked again after the page is idle, since a second step back could come late and leave the
    // menu too.
    await see(page, 'Record Grind/Trim');
  });

  it('shows the date of sale that it asks the server for', async () => {
    const page = await openTask('Grind Requests');
    await tap(page, 'Customer Request');
    await see(page, 'Scan or enter UPC');
    await scan(page, BEEF_LABEL);
    await see(page, dayText(Date.now()));
    await tap(page, /^Date of Sale/);
    const sellDate = dayText(await pickEarlierDay(page));
    await see(page, sellDate);
    await tap(page, 'Done');
    await see(page, `Date of Sale: ${sellDate}`);
    // The day on the screen and the day in the request must be the same text, or the cases would
    // be traced for another date than the one shown.
    expect(app.requestsTo('/grind/primals').at(-1)).toMatchObject({ sellDate });
  });
});
