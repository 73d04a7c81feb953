import type { Page } from 'playwright-core';
import { fromZonedTime } from '../portal/dates';
import { Store } from '../portal/store';
import { screen, tap } from './screen-steps';
import { readAlert } from './steps';

/** Starts on the home screen. */
export async function openClock(page: Page): Promise<void> {
  await screen(page)
    .locator('ion-header')
    .getByRole('button', { name: /^(Clock|Reloj)$/ })
    .click();
  await page.locator('app-clock').waitFor();
}

const { timeZone } = new Store().org(118);

/** Sets the device to this hour of the store's day, 9.2 for 9:12. The portal takes a punch's time from the device. */
export async function setHour(page: Page, hour: number): Promise<void> {
  const now = await page.evaluate(() => Date.now());
  const time = new Date(new Date(now).setHours(0, Math.round(hour * 60), 0, 0));
  await page.clock.setSystemTime(fromZonedTime(timeZone, time));
}

export async function punchAt(page: Page, hour: number, button: string, answer: string | RegExp) {
  await setHour(page, hour);
  await tap(page, button);
  await readAlert(page, answer);
}

/** Ends the shift, and answers the one question that the local portal requires. */
export async function endShiftAt(page: Page, hour: number): Promise<void> {
  await setHour(page, hour);
  await tap(page, 'End Shift');
  await screen(page).getByRole('radio', { name: 'Yes' }).check();
  await tap(page, 'OK');
  await readAlert(page, /Shift ended/);
}
