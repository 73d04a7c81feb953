/*
 * Checks that unfinished production work survives when the app is ended before anything was saved.
 * The second test runs through the table TASKS: it opens each task, enters something, ends the
 * app, opens the task again and looks for the entry. The first one adds a colleague who saves the
 * same record in the meantime. Ending the app means closing the page and opening a new one in the
 * same browser context, which keeps the stored data.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import { caseLabel, SAMPLE_GTINS } from '@app/device/simulated/sample-labels';
import type { ImsRecordItem, ImsTaskRecord } from '@app/domain/production/envelope';
import { useApp } from './app';
import { answer, BEEF_LABEL, LOAF, MILK, openRecord, YOGURT } from './production-steps';
import { chooseInSheet, idle, scan, screen, see, tap } from './screen-steps';
import { seeHome } from './steps';

/**
 * Each task scans a serial number of its own, so an entry found later cannot stem from another
 * task.
 */
const whole = (serial: string) => caseLabel(SAMPLE_GTINS.chuck, 10, { daysAgo: 2, serial });

interface Task {
  /** The buttons from the production menu to the page. */
  open: readonly (string | RegExp)[];
  /**
   * Resolves only when the entry is on the screen, so the pause for storing it starts after that.
   */
  enter(page: Page): Promise<void>;
  /** Looks for it after the app was ended. */
  find(page: Page): Promise<void>;
}

/** Scans these codes, of which the last one brings this text to the screen. */
const scanned =
  (sign: string, ...codes: string[]) =>
  async (page: Page) => {
    await scan(page, ...codes);
    await see(page, sign);
  };
const shows = (sign: string) => (page: Page) => see(page, sign);

const TASKS: Record<string, Task> = {
  'over-printed labels': {
    open: ['Over Printed Labels'],
    enter: scanned('Ground beef', BEEF_LABEL),
    // The label is not on the first page after a restart; it has to be looked up under Review.
    find: async (page) => {
      await tap(page, 'Review');
      await see(page, 'Ground beef');
    },
  },
  'a shelf survey': {
    open: ['Survey Shelf Location'],
    enter: scanned('Greek yogurt', MILK, YOGURT),
    // The code scanned last is the current product and shows at once. Milk was scanned before it
    // and appears only after Add & End, so both scans are checked.
    find: async (page) => {
      await see(page, 'Greek yogurt');
      await tap(page, 'Add & End');
      await see(page, 'Whole milk');
    },
  },
  'a grind': {
    open: ['Record Grind'],
    enter: scanned('501', whole('501')),
    find: async (page) => {
      await answer(page, 'Review');
      await see(page, 'SN: 501');
    },
  },
  'a customer request': {
    open: ['Grind Requests', 'Customer Request'],
    enter: scanned('Ground beef', BEEF_LABEL),
    find: shows('Ground beef'),
  },
  'a primal request': {
    open: ['Grind Requests', 'Primal Cut Request'],
    enter: scanned('502', whole('502')),
    find: shows('502'),
  },
  'a trim bin': {
    open: ['Manage Trim Bins', /^Pork trim/],
    enter: scanned('503', whole('503')),
    // The bin exists only on the phone, so it has to be picked from the list by its remark before
    // its content can be reviewed.
    find: async (page) => {
      await tap(page, /Not on the server yet/);
      await tap(page, 'Review');
      await see(page, 'SN: 503');
    },
  },
  'a cutting test': {
    open: ['Record Yield Sample'],
    enter: async (page) => {
      await chooseInSheet(page, /^Species/, 'Beef');
      await chooseInSheet(page, /^Subprimal/, 'Chuck roll');
      // The scan comes last because species and subprimal have to be chosen first; the packer's
      // name shows that the label was understood.
      await scanned('Prairie Ridge Packers', whole('504'))(page);
    },
    find: shows('Serial Number: 504'),
  },
};

describe('production tasks in an app that the system ends', () => {
  const app = useApp();

  it('take over what a colleague has recorded meanwhile', { timeout: 120_000 }, async () => {
    const begin = async (user: string, batch: string, loaves: string) => {
      const page = await app.openAs(user, { remember: true });
      await openRecord(page, 'Record Production');
      await idle(page);
      await scan(page, LOAF);
      await page.getByLabel(batch).fill(loaves);
      return page;
    };
    const save = async (page: Page) => {
      await tap(page, 'Add & End');
      await tap(page, 'Save');
      await seeHome(page);
    };
    const sam = await begin('sam.okafor', '6:00 AM', '12');
    // The device stores changes after a pause.
    await sam.waitForTimeout(1500);
    // Sam's page closes without a save, so the 12 loaves exist only on the device while Grace
    // saves her 5.
    await sam.close();
    await save(await begin('grace.lindt', '11:00 AM', '5'));
    const page = await sam.context().newPage();
    await page.goto(app.portal.url);
    await seeHome(page);
    await openRecord(page, 'Record Production');
    // Grace's loaves must appear in Sam's reopened draft before he saves, or his save could
    // overwrite hers.
    await expect.poll(() => page.getByLabel('11:00 AM').inputValue()).toBe('5');
    await save(page);
    const sent = app.requestsTo<ImsTaskRecord<ImsRecordItem>>('/item/record/submit');
    // Sam's 12 and Grace's 5 make 17, and the third batch, which nobody filled in, is sent as 0.
    expect(sent.at(-1)?.recordList).toMatchObject([
      { qty: 17, extra: { batchProdList: [{ value: 12 }, { value: 5 }, { value: 0 }] } },
    ]);
  });

  it('are there again', { timeout: 240_000 }, async () => {
    let page = await app.openAs('sam.okafor', { remember: true });
    const restart = async () => {
      await page.close();
      // A closed page still knows its context, and the new page shares its storage, login
      // included.
      page = await page.context().newPage();
      await page.goto(app.portal.url);
      await seeHome(page);
    };
    // Gathers the failures instead of stopping at the first, so one run names every task that lost
    // its entry.
    const lost: string[] = [];
    for (const [name, { open, enter, find }] of Object.entries(TASKS)) {
      const openTask = async () => {
        for (const button of ['More', 'Production']) await tap(page, button);
        for (const button of open) {
          await see(page, button);
          // Holds on to the element itself. A locator would be resolved anew and could find the
          // next page, whereas this handle tells when the old page is hidden.
          const shown = await screen(page).elementHandle();
          await tap(page, button);
          // A scan before the next page has arrived would go to this one.
          await shown?.waitForElementState('hidden');
        }
        await idle(page);
      };
      await openTask();
      await enter(page);
      // The device stores changes after a pause.
      await page.waitForTimeout(1500);
      await restart();
      await openTask();
      await find(page).catch((error: unknown) => lost.push(`${name}: ${String(error)}`));
      // The next round starts from the home screen, and this restart leads back there from
      // wherever find has ended, even if it failed.
      await restart();
    }
    expect(lost).toEqual([]);
  });
});
