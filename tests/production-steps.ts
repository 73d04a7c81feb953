import type { Page } from 'playwright-core';
import { idle, screen, see, tap } from './screen-steps';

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
