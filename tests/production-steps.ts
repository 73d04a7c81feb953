import type { Page } from 'playwright-core';
import { idle, screen, see, tap } from './screen-steps';

/** The codes of goods that the sample stores sell. */
export const MILK = '411800001010';
export const YOGURT = '411800001027';
export const LOAF = '411800005018';
/** Its location is read-only, and its code holds no price. */
export const ROAST = '200456000009';
/** Two pounds of ground beef, for $11.98. */
export const BEEF_LABEL = '200123011987';

export async function openRecord(page: Page, name: string): Promise<void> {
  for (const button of ['More', 'Production', name]) await tap(page, button);
  await see(page, 'Maple Street');
}

/** Taps a button of the open alert or sheet. */
export async function answer(page: Page, name: string): Promise<void> {
  const button = await page
    .locator('ion-alert, ion-modal')
    .getByRole('button', { name, exact: true })
    .elementHandle();
  await button?.click();
  await button?.waitForElementState('hidden');
}

export async function typeCode(page: Page, code: string): Promise<void> {
  const field = screen(page).getByLabel('Scan or enter UPC');
  await field.fill(code);
  await field.press('Enter');
  await field.blur();
}

/** Waits for this figure in the header, and until no request is running. */
export async function seeFigure(page: Page, figure: string): Promise<void> {
  await screen(page).locator('.fact').getByText(figure, { exact: true }).waitFor();
  await idle(page);
}
