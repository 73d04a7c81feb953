/*
 * Drives the app's questions, menus, sheets and toasts, mostly from a demo page that prints the
 * answer it gets back. The helpers cover the usual course: press a button, wait until the alert
 * has gone, read the result. Where timing is the point, a test clicks from inside the page
 * instead, because Playwright's own clicks wait until an element is ready and would miss the
 * moment.
 */
import axe from 'axe-core';
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';

const app = useApp({ device: 'android' });

const openDemo = () => app.open('developer', { reducedMotion: 'reduce' });

function tap(page: Page, name: string): Promise<void> {
  const demo = page.locator('app-overlays-demo, ion-alert, ion-modal');
  // The name is exact, because 'Yes' would otherwise also match the button 'Yes or no', and a
  // click on two matches is an error.
  return demo.getByRole('button', { name, exact: true }).click();
}

async function answer(page: Page, button: string, result: string): Promise<void> {
  await tap(page, button);
  await page.locator('ion-alert').waitFor({ state: 'detached' });
  await page.locator('app-overlays-demo').getByText(`Answer: ${result}`, { exact: true }).waitFor();
}

it('brings back the answer to a question, and nothing when it is cancelled', async () => {
  const page = await openDemo();
  await tap(page, 'Yes or no');
  await answer(page, 'Yes', 'true');
  await tap(page, 'Three buttons');
  await answer(page, 'Discard', '"discard"');
  await tap(page, 'Text input');
  await page.getByRole('textbox', { name: 'Name of the list' }).fill('Dairy');
  await answer(page, 'OK', '"Dairy"');
  await tap(page, 'Text input');
  // The answer before this one was "Dairy", so 'none' proves that it does not linger after a
  // cancel.
  await answer(page, 'Cancel', 'none');
});

it('runs an action of a menu on the first tap', async () => {
  const page = await openDemo();
  await tap(page, 'Menu of actions');
  await tap(page, 'Print');
  await page.locator('ion-toast').getByText('Printed.').waitFor();
  await expect.poll(() => page.locator('ion-modal').count()).toBe(0);
});

it('runs the action that was tapped first when the menu is tapped again while it closes', async () => {
  const page = await openDemo();
  await tap(page, 'Menu of actions');
  const menu = page.locator('app-action-menu');
  // Hovering waits until the row stands still and can be hit, so the menu takes taps before the
  // two clicks come.
  await menu.getByRole('button', { name: 'Print' }).hover();
  await menu.evaluate((actions: HTMLElement) => {
    const rows = [...actions.querySelectorAll<HTMLElement>('.row')];
    for (const name of ['Print', 'Edit'])
      rows.find(({ innerText }) => innerText.includes(name))?.click();
  });
  await page.locator('ion-toast').getByText('Printed.').waitFor();
});

it('runs none for the second half of the double tap that opened the menu', async () => {
  const page = await openDemo();
  const opener = page.getByRole('button', { name: 'Menu of actions', exact: true });
  const isHit = await opener.evaluate(async (button: HTMLElement) => {
    button.click();
    for (;;) {
      await new Promise(requestAnimationFrame);
      const action = document.querySelector('ion-modal.show-modal app-action-menu button');
      const { x = 0, y = 0, height = 0 } = action?.getBoundingClientRect() ?? {};
      // Answers in the first frame in which the button has a height: would a tap 20 px from its
      // left edge, halfway down, hit it?
      if (height) return action?.contains(document.elementFromPoint(x + 20, y + height / 2));
    }
  });
  expect(isHit).toBe(false);
  await tap(page, 'Print');
  await page.locator('ion-toast').getByText('Printed.').waitFor();
});

it.each([
  ['closed', '[aria-label=Back]'],
  ['covered', '.with-button button'],
])('closes a sheet whose page is %s by a tap that came before it', async (_how, selector) => {
  const page = await app.openAs('grace.lindt', { reducedMotion: 'no-preference' });
  await page.locator('app-widget-sollant-sensors').getByText('Cold room 2').click();
  const list = page.locator('app-temperature-sensors');
  await list.locator('.with-button').first().waitFor();
  // Here tap is the selector from the table, not the helper. Both clicks run in one go, so the
  // second reaches the page before the sheet can cover it; the sheet must then be dismissed
  // without another tap.
  await list.getByRole('button', { name: /^Status/ }).evaluate(async (status: HTMLElement, tap) => {
    const closed = new Promise((resolve) => addEventListener('ionModalDidDismiss', resolve));
    status.click();
    status.closest('app-temperature-sensors')?.querySelector<HTMLElement>(tap)?.click();
    await closed;
  }, selector);
  await page.locator('ion-modal').waitFor({ state: 'detached' });
});

it('keeps a toast clear of a sheet that opens under it', async () => {
  const page = await openDemo();
  await tap(page, 'Toast');
  await tap(page, 'Menu of actions');
  // Hovering waits until the sheet has stopped moving; measured earlier, its top edge could be
  // wrong.
  await page.locator('ion-modal').getByRole('button', { name: 'Print' }).hover();
  const sheet = await page.locator('app-action-menu').boundingBox();
  const toastBottom = async () => {
    const toast = await page.locator('ion-toast .toast-wrapper').boundingBox();
    return toast ? toast.y + toast.height : Infinity;
  };
  // A missing toast counts as Infinity and a missing sheet as 0, so neither can let the check
  // pass.
  await expect.poll(toastBottom).toBeLessThan(sheet?.y ?? 0);
});

it.each([
  ['Toast', 'ion-toast'],
  ['Three buttons', 'ion-alert'],
  ['Text input', 'ion-alert'],
  ['Menu of actions', 'ion-modal'],
  ['Long request', '.busy > p'],
])('has no accessibility fault in: %s', async (demo, selector) => {
  const page = await openDemo();
  await page.evaluate(axe.source);
  await tap(page, demo);
  await page.locator(selector).waitFor();
  await page.waitForTimeout(400);
  // Passed as text, because it uses the axe that was put into the page. The selector limits the
  // check to the overlay, and the result names the broken rules.
  const faults = await page.evaluate(
    `axe.run('${selector}').then(({ violations }) => violations.map(({ id }) => id))`,
  );
  expect(faults).toEqual([]);
});
