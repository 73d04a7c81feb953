/*
 * Chooses British English in the settings, saves, and then compares an alert time in the task list
 * with the day and month as Britain writes them. The last check reads the portal's recorded
 * requests, because the screen alone cannot prove the order on every day.
 */
import { expect, it } from 'vitest';
import { DAY_MS } from '../portal/dates';
import { useApp } from './app';
import { openFromMenu } from './steps';

const app = useApp();

it("shows the portal's dates in the order of the language that was chosen", async () => {
  const page = await app.openAs('grace.lindt');
  await openFromMenu(page, 'Settings');
  await page.getByText('English(US)').click();
  const sheet = page.locator('ion-modal');
  await sheet.getByText('English(UK)').click();
  await sheet.getByRole('button', { name: 'OK' }).click();
  await sheet.waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'Save' }).click();
  await page.locator('app-settings').waitFor({ state: 'detached' });

  await page.locator('app-common-footer').getByRole('button', { name: 'Tasks' }).click();
  const alert = page
    .locator('app-task-manage')
    .getByText(/Alert Time: \d/)
    .first();
  const timeZone = app.portal.store.company.orgs.find((org) => org.timeZone)?.timeZone;
  // Today and yesterday are both accepted, as day and month in the time zone of the first org that
  // has one. On 5 March the pattern is 05/03|04/03.
  const days = [Date.now(), Date.now() - DAY_MS].map((time) =>
    new Date(time).toLocaleDateString('en-GB', { timeZone, day: '2-digit', month: '2-digit' }),
  );
  await expect.poll(() => alert.innerText()).toMatch(new RegExp(days.join('|')));
  // Without the language, the portal would write the month first, which the app cannot detect up to the 12th of a
  // month.
  expect(JSON.stringify(app.portal.requests)).toContain('"language":"en-GB"');
});
