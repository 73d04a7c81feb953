/*
 * Walks through the KPI, pulse and report card screens as different users, and compares what is
 * chosen on screen with what the app asks of the portal. The helpers operate the pickers and wait
 * for the app to settle, so that the next step does not meet a screen in motion. Requests are read
 * from the portal's record, while replaced replies bring about failures and sparse data. Steps
 * within a test build on each other: a period, store or department chosen early can still shape a
 * later request.
 */
import type { Page } from 'playwright-core';
import { expect, it, onTestFinished } from 'vitest';
import type { Fault } from '../portal/faults';
import type { Credential } from '../src/domain/session/credential';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { idle, screen, see, tap } from './screen-steps';
import { readAlert } from './steps';

const app = useApp();

const KPI = '/mobileDashBoardServer/findKpiAnalyticsData';
const PULSE = '/mobileDashBoardServer/findPulseAnalyticsData';
const CARDS = '/mobileReportsTaskServer/getReportCardList';

const sent = (path: string) => app.requestsTo<Credential>(path);
/**
 * Returns a poll, not a value: the caller adds the matcher and awaits it, and the newest request
 * is read again until it matches or 10 seconds have passed.
 */
const lastSent = (path: string) => expect.poll(() => sent(path).at(-1), { timeout: 10_000 });
const chart = (page: Page) => screen(page).locator('app-chart').first();

/**
 * The fault ends with the test even if the test fails halfway, so it cannot reach the next one,
 * which shares the portal. A test that mends earlier by hand causes a second call at its end.
 */
function fail(path: typeof KPI | typeof PULSE | typeof CARDS, fault: Fault): () => void {
  const mend = app.portal.fail(path, fault);
  onTestFinished(mend);
  return mend;
}

/**
 * The same element must be both the current screen and the named page, so a page that is still in
 * the document behind another does not count.
 */
async function arrive(page: Page, name: string): Promise<void> {
  await screen(page)
    .and(page.locator(`app-${name}`))
    .waitFor();
  await idle(page);
}

/**
 * Confirms with whichever of the three labels the sheet has. Waiting until it is detached keeps
 * the next call from finding this sheet as the last modal.
 */
async function answerSheet(
  page: Page,
  button: RegExp,
  fill: (sheet: ReturnType<typeof screen>) => Promise<void>,
): Promise<void> {
  await tap(page, button);
  const sheet = page.locator('ion-modal').last();
  await fill(sheet);
  await sheet.getByRole('button', { name: /^(OK|Done|Apply)$/ }).click();
  await sheet.waitFor({ state: 'detached' });
  await idle(page);
}

const choose = (page: Page, button: RegExp, option: string) =>
  answerSheet(page, button, (sheet) => sheet.getByText(option, { exact: true }).click());

/** Picks days of the month before the one that the calendar opens with. */
const pickDays = (page: Page, button: RegExp, ...days: number[]) =>
  answerSheet(page, button, async (sheet) => {
    await sheet.getByRole('button', { name: 'Previous month' }).click();
    // The space and the comma bound the number, so that 1 does not also match 10 or 21.
    for (const day of days)
      await sheet.getByRole('gridcell', { name: new RegExp(` ${day},`) }).click();
  });

it('reads the KPIs of every period, and of another store, department and range', async () => {
  const page = await app.openAs('henry.doyle');
  await tap(page, 'KPI');
  await see(page, 'Maple Street - Total Store');
  await expectAccessible(page);
  await tap(page, /^Labor %/);
  // The periods are taken in this order so that the last one, "Last Week", is what the request
  // below must contain.
  for (const period of ['Today', 'WTD', 'MTD', 'Last Week']) await choose(page, /^Period/, period);
  await choose(page, /^Select Department/, 'Bakery');
  await choose(page, /^Compare With/, 'vs. Last Year');
  await see(page, 'Labor % · Maple Street - Bakery');
  await lastSent(KPI).toMatchObject({
    paramString1: 'lastWeek',
    paramString3: '',
    paramString5: '5',
    paramString7: 'lastYear',
  });

  await tap(page, 'Filter');
  await arrive(page, 'kpi-filter');
  await choose(page, /^Department/, 'Total Store');
  // Counted just before View. That tap adds one request and the return from the messages adds one
  // more, hence the 2 below.
  const asked = sent(KPI).length;
  await tap(page, 'View');
  await see(page, 'Maple Street - Total Store');
  // The whole store is sent as null, where Bakery was sent as '5'.
  await lastSent(KPI).toMatchObject({ paramString5: null });
  // The figures are new each time that the user comes back, but are asked for only once.
  await tap(page, /^Inbox/);
  await page.locator('ion-popover').getByRole('button', { name: 'Messages' }).click();
  await arrive(page, 'message-list');
  await tap(page, 'Back');
  await arrive(page, 'kpi-dashboard');
  await expect.poll(() => sent(KPI).length).toBe(asked + 2);

  await tap(page, 'Filter');
  await arrive(page, 'kpi-filter');
  // Chosen before the store on purpose: the change to Dunvale drops it, and the heading at the end
  // reads "Total Store".
  await choose(page, /^Department/, 'Meat');
  await choose(page, /^Store/, 'Dunvale');
  await choose(page, /^Period/, 'Custom');
  const range = screen(page).getByRole('button', { name: /^Date Range/ });
  const before = await range.textContent();
  // The 10th to the 19th is refused, and the field must then keep its earlier text. A single day
  // is refused with another message, while the 10th to the 16th is accepted.
  await pickDays(page, /^Date Range/, 10, 19);
  await readAlert(page, /This date range is not valid/);
  await expect.poll(() => range.textContent()).toBe(before);
  await pickDays(page, /^Date Range/, 10);
  await readAlert(page, /Please select a start date and an end date/);
  await pickDays(page, /^Date Range/, 10, 16);
  await tap(page, 'Next');
  await expectAccessible(page);
  await tap(page, 'View');
  await see(page, 'Dunvale - Total Store');
  await see(page, /\/11\/\d+ - \d+\/17\//);
});

it('keeps a callout beside its point, and the figures through a failure', async () => {
  const page = await app.openAs('grace.lindt', { size: 'tablet' });
  // An empty reply has none of the expected fields, so the app must report it and offer another
  // try.
  const mend = fail(KPI, { reply: {} });
  await tap(page, 'KPI');
  await readAlert(page, 'Invalid KPI analytics payload');
  mend();
  fail(KPI, {
    reply: {
      kpiCards: [{ id: 'profit', label: 'Profit $', scenario1Value: -900, scenario2Value: -600 }],
      metricCharts: {
        profit: { categories: ['9a'], series: { actual: [-900], forecast: [-600] } },
      },
    },
  });
  await tap(page, 'Try Again');
  // From -600 to -900 is a drop of 300, which is 50% of 600. The sign of the base must not turn
  // the loss into a rise.
  await see(page, '▼ 50%');
  await chart(page).locator('canvas').waitFor();
  const { width = 0, height = 0 } = (await chart(page).boundingBox()) ?? {};
  const callout = screen(page).locator('.callout');
  // Taps a little to the right of the middle, where the single bar is drawn. The tap near the
  // right edge further down misses it and must close the callout.
  const tapBar = () => chart(page).tap({ position: { x: width / 2 + 20, y: height / 3 } });
  await tapBar();
  await callout.locator('.error', { hasText: '-$900' }).waitFor();
  await chart(page).tap({ position: { x: width - 20, y: height / 3 } });
  await callout.waitFor({ state: 'detached' });
  await tapBar();
  // The callout was placed for a tablet, so it has to move left with its bar when the screen
  // shrinks to 360 pixels.
  await page.setViewportSize({ width: 360, height: 740 });
  await expect.poll(async () => (await callout.boundingBox())?.x).toBeLessThan(150);
  await tap(page, /^Profit/);
  await callout.waitFor({ state: 'detached' });

  // A reply with only a message must leave the old figures and the old comparison in place.
  const loaded = fail(KPI, { reply: { message: 'The figures are being loaded.' } });
  await choose(page, /^Compare With/, 'vs. Plan');
  await readAlert(page, 'The figures are being loaded.');
  await see(page, 'vs. Forecast -$600');
  loaded();
  // The failed choice is not part of the next request.
  await choose(page, /^Compare With: vs. Forecast/, 'vs. Plan');
  await lastSent(KPI).toMatchObject({ paramString7: 'budget' });
});

it('compares the years by period, and narrows them on the filter page', async () => {
  const page = await app.openAs('henry.doyle');
  await tap(page, 'Pulse');
  await see(page, /% [▲▼]/);
  // paramString5 joins level, department and sub department with bars, and leaves an unset part
  // empty: 'store||' here, 'division|4|Cutting room' after the filter page.
  expect(sent(PULSE)[0]).toMatchObject({
    paramString1: 'wtd',
    paramString2: null,
    paramString5: 'store||',
  });
  // Only some of the charts may be drawn at the start, since the page has 13 metrics.
  await expect.poll(() => screen(page).locator('canvas').count()).toBeLessThan(5);
  await expectAccessible(page);
  for (const name of ['PTD', 'QTD', 'YTD']) {
    await screen(page).getByRole('radio', { name }).check();
    await lastSent(PULSE).toMatchObject({ paramString1: name.toLowerCase() });
  }
  // YTD was checked last, so the range shown has to begin on January 1.
  await see(page, /Jan 0?1 - /);

  await tap(page, 'Filter');
  await arrive(page, 'pulse-filter');
  await choose(page, /^Store Level/, 'Division');
  await see(page, 'Lakeside District');
  await lastSent(PULSE).toMatchObject({ paramString1: 'ytd', paramString2: null });
  await choose(page, /^Department/, 'Meat');
  await choose(page, /^Sub Department/, 'Cutting room');
  await expectAccessible(page);
  await tap(page, 'View');
  await lastSent(PULSE).toMatchObject({
    paramString2: '20',
    paramString5: 'division|4|Cutting room',
  });
  await arrive(page, 'pulse-dashboard');
  await choose(page, /^Select Department/, 'Bakery');
  // Another department drops the sub department, which belonged to the previous one, but keeps the
  // level.
  await lastSent(PULSE).toMatchObject({ paramString5: 'division|5|' });

  // Only one metric has data, and for a single year. All 13 metrics must still be there, but with
  // one chart between them and no trend badge, as there is no other year to compare with.
  const metricCharts = { items: { bars: [{ year: 2025, value: -4, valueLabel: '-4' }] } };
  fail(PULSE, { reply: { metricCharts, notificationCount: 2 } });
  await pickDays(page, /^Date Range/, 10, 12);
  await screen(page).getByRole('img', { name: 'Items. 2025: -4' }).locator('canvas').waitFor();
  await screen(page).getByRole('img', { name: 'Notifications: 2' }).waitFor();
  await expect.poll(() => screen(page).locator('app-pulse-metric').count()).toBe(13);
  await expect.poll(() => screen(page).locator('app-chart, app-trend-badge').count()).toBe(1);
});

it('shows the report cards of a category and of chosen days', async () => {
  const page = await app.openAs('grace.lindt');
  await tap(page, 'More');
  await tap(page, /^Comm/);
  await see(page, 'done on time');
  await tap(page, /^Report Card/);
  await arrive(page, 'report-card-list');
  await see(page, 'done on time');
  await expectAccessible(page);
  await choose(page, /^Category/, 'Labor');
  await see(page, 'Overtime');

  await tap(page, 'Filter');
  await arrive(page, 'report-card-list-filter');
  await pickDays(page, /^Start Date/, 10);
  await choose(page, /^Category/, 'Food safety');
  await tap(page, 'View');
  await see(page, 'Sanitation');
  await see(page, /\/10\/\d+ - /);
  // The first request comes from the hub page.
  expect(
    sent(CARDS)
      .slice(1)
      .map(({ paramLong1 }) => paramLong1),
  ).toEqual([1, 3, 2]);

  // After a refused choice both the cards and the category button must show the previous state.
  // The last tap finds the button only under its old name.
  fail(CARDS, { reply: { message: 'The cards are being counted.' } });
  await choose(page, /^Category/, 'Labor');
  await readAlert(page, 'The cards are being counted.');
  await see(page, 'Sanitation');
  await tap(page, 'Category Food safety');
});

it('shows an associate the report cards that are for everybody', async () => {
  const page = await app.openAs('maya.ortiz');
  await tap(page, 'More');
  await tap(page, /^Comm/);
  await tap(page, /^Report Card/);
  await arrive(page, 'report-card-list');
  await see(page, 'Sanitation');
  await tap(page, /^Category/);
  const sheet = page.locator('ion-modal');
  // The sheet must have its options first, or the count of 0 for "Labor" would also hold for a
  // sheet that is still empty.
  await sheet.getByText('Food safety').waitFor();
  await expect.poll(() => sheet.getByText('Labor').count()).toBe(0);
});
