/*
 * A supervisor meets a dashboard whose first load is refused, retries it, looks into a task and
 * back, and then opens a report that can be claimed. The refusal is lifted by calling the function
 * that `fail` returned, so `mend()` has to come before the retry.
 */
import { expect, it } from 'vitest';
import { useApp } from './app';
import { readAlert } from './steps';

const CARDS = '/mobileDashBoardServer/enterDashboard';
const app = useApp();

it('leads a supervisor to the task of a sensor, and to a report', async () => {
  const page = await app.openAs('grace.lindt');
  const mend = app.portal.fail(CARDS, { reply: { message: 'Closed today.' } });
  await page.getByRole('button', { name: 'Tasks', exact: true }).click();
  await readAlert(page, 'Closed today.');
  mend();
  const manage = page.locator('app-task-manage');
  await manage.getByRole('button', { name: 'Try again' }).click();

  await manage.getByRole('button', { name: /Cold room 2/ }).click();
  const task = page.locator('app-perform');
  await task.getByRole('button', { name: 'Back' }).click();
  await task.waitFor({ state: 'detached' });

  await manage.getByRole('button', { name: /Waste by department/ }).click();
  await page.getByRole('button', { name: 'View' }).click();
  const question = page.getByText('do you want to claim this report?');
  const report = page.locator('ion-modal');
  await report.locator('canvas').first().waitFor();
  // While the report is open, the question about claiming it must not be there. It is awaited only
  // after Back, so moving these steps would change what is checked.
  await expect.poll(() => question.count()).toBe(0);
  await report.getByRole('button', { name: 'Back' }).click();
  await question.waitFor();
  await page.locator('ion-alert').getByRole('button', { name: 'Claim' }).click();
  await page.getByText('Task saved successfully.').waitFor();
});
