/*
 * Applies the week calendar of the pay page twice. Confirming it untouched reloads the hours, yet
 * the shown week and the opened shift row must stay as they were. Choosing another Sunday while
 * the pay request is answered with only a message must raise an alert and leave the first week
 * standing. Both halves compare with the text read at the start.
 */
import { describe, expect, it } from 'vitest';
import { useApp } from './app';
import { readAlert } from './steps';

describe('the week of hours and pay', () => {
  const app = useApp();

  it('stays when the calendar is confirmed as it opened, and when another week is refused', async () => {
    const page = await app.openAs('maya.ortiz');
    await page.getByRole('button', { name: 'Actual Hours' }).click();
    await page.locator('app-pay-week-summary').waitFor();
    const field = page.locator('app-week-field');
    const calendar = page.locator('ion-modal.sheet');
    const thisWeek = await field.innerText();
    const details = page.locator('app-paid-shift-row [aria-expanded]').first();
    await details.click();

    await field.getByRole('button').click();
    // Listening starts before Apply is clicked, since a response that arrives earlier would be
    // missed.
    const reloaded = page.waitForResponse('**/findWeeklyTimeSheetInformation');
    await calendar.getByRole('button', { name: 'Apply' }).click();
    await reloaded;
    await calendar.waitFor({ state: 'detached' });
    await expect.poll(() => field.innerText()).toBe(thisWeek);
    expect(await details.getAttribute('aria-expanded')).toBe('true');

    // Set only now, so that the first reload still gets its ordinary answer.
    await page.route('**/findTAHoursAndPay', (route) =>
      route.fulfill({ json: { message: 'Payroll is closed.' } }),
    );
    await field.getByRole('button').click();
    await calendar
      .getByRole('gridcell', { name: /^Sunday/, selected: false })
      .first()
      .click();
    await calendar.getByRole('button', { name: 'Apply' }).click();
    await readAlert(page, 'Payroll is closed.');
    await expect.poll(() => field.innerText()).toBe(thisWeek);
  });
});
