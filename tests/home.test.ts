/*
 * Checks the cards on the home page: which ones a place brings, how the time punch reacts to taps,
 * and what happens while the portal is slow or fails. Slow and failing answers come from
 * `portal.fail`, which returns a function that ends the disturbance. The tests call it at the
 * moment from which the portal should answer normally again. Logging in by hand is needed after
 * each reload here, because these pages are opened without `remember`.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import { useApp } from './app';
import { logIn, readAlert, seeHome } from './steps';

describe('the home', () => {
  const app = useApp();
  const card = (page: Page, name: string) =>
    page.locator('app-widget-main').getByRole('heading', { name, exact: true });
  const choosePlace = async (page: Page, place: string) => {
    await page.getByRole('button', { name: 'Switch focus' }).click();
    await page.locator('ion-modal').getByText(place, { exact: true }).click();
    await page.locator('ion-modal').getByRole('button', { name: 'OK' }).click();
    // The closing modal would still catch the next click, so the helper returns only when it is
    // gone.
    await page.locator('ion-modal').waitFor({ state: 'detached' });
  };

  it('has the cards of the place where the user is', async () => {
    const page = await app.openAs('maya.ortiz');
    await page.getByRole('heading', { name: 'Maya' }).waitFor();
    await card(page, 'Time Punch').waitFor();
    await choosePlace(page, 'Away');
    await card(page, 'Available Shifts').waitFor();
    await expect.poll(() => card(page, 'Time Punch').count()).toBe(0);

    // The chosen place does not outlive a reload: the card of the first place is back after the
    // login.
    await page.reload();
    await logIn(page);
    await card(page, 'Time Punch').waitFor();
  });

  it('punches once for a tap, and then shows what the portal says', async () => {
    const page = await app.openAs('maya.ortiz');
    const punches = page.locator('app-widget-sollant-time-punch');
    const clock = page.locator('app-clock');
    for (const [button, state] of [
      ['Punch In', 'Clocked in'],
      ['Break Out', 'On break'],
      ['Break In', 'Clocked in'],
    ]) {
      // Two quick clicks stand for an impatient tap, and only one punch may come of them.
      await punches.getByRole('button', { name: button }).dblclick();
      // Outside the user's own hours the clock asks first.
      const yes = page.getByRole('button', { name: 'Yes' });
      const response = page.getByText('Clock Response');
      // Whether the question comes depends on the time at which the test runs, so either outcome
      // is accepted before looking which one it was.
      await yes.or(response).waitFor();
      if (await yes.isVisible()) await yes.click();
      await readAlert(page, /started|ended/);
      await clock.getByRole('button', { name: 'Back' }).click();
      await punches.getByText(state).waitFor();
    }
    const sent = app.requestsTo<{ confirmed: boolean }>('/processPunch');
    // Three buttons must give three unconfirmed requests, and a second click that got through
    // would make it four. Confirmed ones are left out, so the number is the same whether or not
    // the clock has asked.
    expect(sent.filter(({ confirmed }) => !confirmed)).toHaveLength(3);
  });

  it('becomes that of another store while it still loads', async () => {
    // With three seconds of delay the store can be changed while the first store's tasks are still
    // on their way.
    const quick = app.portal.fail('/mobileDashBoardServer/findSow2Data', { delay: 3000 });
    const page = await app.openAs('grace.lindt');
    await page.locator('app-widget-main').getByText('Maple Street').waitFor();
    await page.getByRole('button', { name: 'Open profile menu' }).click();
    await page.getByTitle('Change Role').click();
    await page.getByRole('button', { name: 'Dunvale' }).click();
    await seeHome(page);
    await page.locator('app-widget-main').getByText('Dunvale').waitFor();
    quick();
    await card(page, 'Monitor Tasks').waitFor();
    // The locator is looked up anew each time, so waiting for the first busy element to go means
    // waiting until none is left.
    await page.locator('[aria-busy=true]').first().waitFor({ state: 'detached' });
  });

  it('waits for nothing that failed', async () => {
    const { portal } = app;
    // The reply carries a message in place of the data. It must be shown, and the other cards must
    // neither be missing nor stay busy.
    const healed = portal.fail('/mobileDashBoardServer/findSow2Data', {
      reply: { message: 'The tasks are being counted.' },
    });
    const page = await app.openAs('maya.ortiz');
    await readAlert(page, 'being counted');
    await card(page, 'Clipboard').waitFor();
    await page.locator('[aria-busy=true]').first().waitFor({ state: 'detached' });
    healed();

    const back = portal.fail('/mobileDashBoardServer/loadingDashboard', { status: 503 });
    await page.reload();
    await logIn(page);
    await readAlert(page, 'down for maintenance');
    // This has to come before the tap on Try Again, or the second attempt would meet the same 503.
    back();
    await page.getByRole('button', { name: 'Try Again' }).click();
    await card(page, 'Clipboard').waitFor();
  });
});
