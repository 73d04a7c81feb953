import type { Locator, Page } from 'playwright-core';

/** The page on top: those under it are still in the document. */
export const screen = (page: Page) =>
  page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)').last();

export const tap = (page: Page, name: string | RegExp) =>
  click(screen(page).getByRole('button', { name, exact: true }));

/**
 * Playwright keeps trying the element that it has found first. If the next page has covered that element, the second
 * try finds the button of the same name on the new page.
 */
export const click = (button: Locator) =>
  button.click({ timeout: 5000 }).catch(() => button.click());

export const see = (page: Page, text: string | RegExp) =>
  screen(page).getByText(text).first().waitFor();

/** Waits until the screen takes taps again. A tap blocks it from the next frame on. */
export async function idle(page: Page): Promise<void> {
  await nextFrame(page.locator('body'));
  await page.locator('.busy').waitFor({ state: 'detached' });
}

/** Waits until the page with this element is on top and its transition has ended. */
export async function arrive(page: Page, selector: string): Promise<void> {
  await page.locator(`${selector}:not(.ion-page-hidden):last-child`).waitFor();
  await idle(page);
}

/** Taps a button that leads to the page with this element. */
export async function go(page: Page, button: string | RegExp, selector: string): Promise<void> {
  await tap(page, button);
  await arrive(page, selector);
}

/** Taps Back on a page with unsaved input, and stays there. */
export async function stayOnBack(
  page: Page,
  goBack: () => Promise<unknown> = () => tap(page, 'Back'),
): Promise<void> {
  await goBack();
  const alert = page.locator('ion-alert');
  await alert.getByText('will be lost').waitFor();
  await alert.getByRole('button', { name: 'No', exact: true }).click();
  await alert.waitFor({ state: 'detached' });
}

/** Opens the sheet of a field, taps these options and confirms. */
export async function chooseInSheet(page: Page, field: RegExp, ...labels: string[]): Promise<void> {
  await tap(page, field);
  await choose(page, ...labels);
}

/** Taps these options in a sheet that is already open, and confirms. */
export async function choose(page: Page, ...labels: string[]): Promise<void> {
  const sheet = page.locator('ion-modal');
  for (const label of labels) await sheet.getByText(label, { exact: true }).click();
  await sheet.getByRole('button', { name: /^(Done|OK|Listo|Aceptar)$/ }).click();
  await sheet.waitFor({ state: 'detached' });
}

/** Simulates a scanner that types its codes, all at once, whatever has the focus. */
export function scan(page: Page, ...codes: string[]): Promise<void> {
  return scanEvery(page, 0, codes);
}

export function scanEvery(page: Page, pauseMs: number, codes: string[]): Promise<void> {
  return page.evaluate(
    async ({ codes, pauseMs }) => {
      for (const code of codes) {
        // Created first: the app tells a scanner from a person by the events' time stamps, however busy the machine is.
        const keys = [...code, 'Enter'].map(
          (key) => new KeyboardEvent('keydown', { key, bubbles: true }),
        );
        for (const key of keys) document.body.dispatchEvent(key);
        if (pauseMs) await new Promise((resolve) => setTimeout(resolve, pauseMs));
      }
    },
    { codes, pauseMs },
  );
}

/** Waits until changes are drawn: until then, a click can still hit the old control of the same name. */
export function nextFrame(area: Locator): Promise<void> {
  return area.evaluate(
    () => new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn))),
  );
}
