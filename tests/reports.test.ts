/*
 * Walks through the report pages in a browser and checks the outcome in two places: the request
 * that the portal received last and the state of the task in its store. A report is opened from a
 * list or a form, read in a viewer and closed again, which `readReport` does in one step. The
 * tests share one `app`, and each opens its own page as a user whose tasks or stores fit the case.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { reportTasks } from '../portal/areas/reports/records';
import type { ReportPerformReply } from '../src/domain/reports/report';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { answerAlert } from './perform-steps';
import { chooseInSheet, idle, screen, see, tap } from './screen-steps';
import { readAlert } from './steps';

const app = useApp();

const homeCard = (page: Page) => page.locator('app-widget-sollant-reports');
/**
 * Gives undefined when no such request was made, so a missing request fails the comparison instead
 * of throwing here.
 */
const lastSent = (operation: string) => app.requestsTo<ReportPerformReply>(operation).at(-1);
const stateOf = (name: string) =>
  app.portal.store.records(reportTasks).find((task) => task.name === name)?.state;

/**
 * View may sit in a sheet or in an alert. The report is recognized by its canvas, as other sheets
 * may be open too, and waiting until it is gone keeps the next tap from landing on it.
 */
async function readReport(page: Page): Promise<void> {
  await page.locator('ion-modal, ion-alert').getByRole('button', { name: 'View' }).click();
  const report = page.locator('ion-modal', { has: page.locator('canvas') });
  await report.getByRole('button', { name: 'Back' }).click();
  await report.waitFor({ state: 'detached' });
}

it('leads from the menu through the pages of reports, and through the steps of a task', async () => {
  const page = await app.openAs('grace.lindt');
  await tap(page, 'More');
  await page.locator('app-common-footer').getByRole('button', { name: 'Reports' }).click();
  // The same task is opened twice: after the first reading the question offers to claim it, after
  // the second to finish it. The store then has to show it as completed.
  for (const step of ['Claim', 'Done']) {
    await tap(page, /Hours against plan/);
    await readReport(page);
    await answerAlert(page, 'this report?', step);
  }
  await expect.poll(() => stateOf('Hours against plan')).toBe('completed');
  await tap(page, /Sales by hour/);
  await readReport(page);
  await expectAccessible(page);

  await tap(page, 'Next');
  await tap(page, /Waste by product/);
  await chooseInSheet(page, /^Departments/, 'Dairy & Frozen', 'Produce');
  await screen(page).getByLabel('Product contains').fill('milk');
  await expectAccessible(page);
  await tap(page, 'View');
  await readReport(page);
  // The defaults keep the test from throwing when nothing was sent; the expectation below then
  // reports the failure.
  const { paramFilled, params = [] } = lastSent('/performQueryReport') ?? {};
  expect(paramFilled).toBe(true);
  expect(params?.slice(-3).map(({ value }) => value)).toEqual(['', '1', 'milk']);
});

it('runs a report on time and attendance for another store', async () => {
  const page = await app.openAs('henry.doyle');
  await homeCard(page)
    .getByRole('radio', { name: /Unscheduled/ })
    .click();
  await tap(page, /Punches by department/);
  const path = '/mobileReportsTaskServer/findDeptsForStoreTemp';
  // The departments of the new store cannot be loaded, so the choice must fall back to the store
  // before it. Otherwise the form would pair one store with the departments of another.
  const mend = app.portal.fail(path, { reply: { message: 'Not today.' } });
  await chooseInSheet(page, /^Store/, 'Oak Avenue');
  await readAlert(page, 'Not today.');
  await screen(page).getByRole('button', { name: 'Store Maple Street' }).waitFor();
  mend();
  await chooseInSheet(page, /^Store/, 'Oak Avenue');
  await idle(page);
  await tap(page, /^Department/);
  await page
    .locator('ion-modal')
    .getByRole('button', { name: /Unselect/i })
    .click();
  await page.locator('ion-modal').getByRole('button', { name: 'OK' }).click();
  await tap(page, 'View');
  await readAlert(page, 'at least one department');
  await chooseInSheet(page, /^Department/, 'Bakery');
  await tap(page, 'View');
  await readReport(page);
  // The two fives differ in meaning: 5 is the id of the one chosen department, while the list
  // beside it holds five departments, chosen or not.
  expect(lastSent('/performTAReport')).toMatchObject({ tempstoreOrgId: 134, tempdeptOrgIds: [5] });
  expect(lastSent('/performTAReport')?.tempdeptItems).toHaveLength(5);
});

// One step back must take away the viewer, the sheet below it and the page they belong to; a sheet
// left behind would cover the page that follows.
it("closes a report with its page on the browser's Back", async () => {
  const page = await app.openAs('grace.lindt');
  await tap(page, 'More');
  await page.locator('app-common-footer').getByRole('button', { name: 'Reports' }).click();
  await tap(page, /Sales by hour/);
  await page.locator('ion-modal').getByRole('button', { name: 'View' }).click();
  await page.locator('app-document-viewer').waitFor();
  await page.goBack();
  await page.waitForURL(/widget-main$/);
  await page.locator('ion-modal').waitFor({ state: 'detached' });
});

it('lists the reports of the day by status, and leaves other kinds to the portal', async () => {
  const page = await app.openAs('grace.lindt');
  await homeCard(page)
    .getByText(/Overdue by 1h/)
    .waitFor();
  await homeCard(page)
    .getByRole('button', { name: /^Reports/ })
    .click();
  await chooseInSheet(page, /^Status/, 'All');
  await see(page, 'No reports to show');
  await chooseInSheet(page, /^Status/, 'Open');
  await see(page, 'Deliveries not checked in');
  await expectAccessible(page);
  // The count is taken at once, without waiting, so it relies on the list having been filled by
  // the steps above.
  expect(await screen(page).getByText('Price changes not done').count()).toBe(0);

  await tap(page, /Deliveries not checked in/);
  await tap(page, 'Claim');
  await expect.poll(() => stateOf('Deliveries not checked in')).toBe('claimed');
  await page.goBack();
  // Listening starts before the tap, because the request could otherwise be over before anyone
  // waits for it.
  const outside = page
    .context()
    .waitForEvent('request', (request) => request.url().includes('.seam'));
  await tap(page, /Sales by hour/);
  // This kind of report opens a page of the portal, which learns the store and the task from the
  // address, with the task's id at its end.
  expect((await outside).url()).toMatch(
    /MobileReportForward\.seam\?.*&loginFocusId=118&.*taskId=9204$/,
  );
});
