/*
 * Ticket tests use these helpers to drive the app in the browser. `openTickets` prepares the
 * portal's store, opens the app and goes to the list; the helpers that answer a question find it
 * through `card` and act inside it. Those that open a sheet or page of their own wait until it is
 * detached, so that the next step does not act on a closing layer.
 */
import type { Page } from 'playwright-core';
import type {} from '@app/device/simulated/simulated-phone';
import { footerOrders } from '../portal/areas/session/profile/menus';
import type { useApp } from './app';
import { idle, screen } from './screen-steps';

type App = ReturnType<typeof useApp>;

/** Opens the ticket list on a new device. For that, the list is put into the user's footer. */
export async function openTickets(app: App, user: string): Promise<Page> {
  const { store } = app.portal;
  const entry = {
    menuId: 'Tickets',
    icon: 'Tickets',
    footerMenuPath: 'tickets-list',
    name: 'Tickets',
  };
  // This comes before `openAs`, so the entry is there when the app loads. It replaces the user's
  // footer entries by this one. The user has to be known to the store, as an unknown one would
  // give the key NaN here and no error.
  store.records(footerOrders).set(Number(store.person(user)?.id), [entry]);
  const page = await app.openAs(user, { remember: true });
  await showTickets(page);
  return page;
}

export async function showTickets(page: Page): Promise<void> {
  await page.locator('app-common-footer').getByRole('button', { name: 'Tickets' }).click();
  await page.locator('app-tickets-list').waitFor();
}

/** Opens the sheet of this button, taps each of the options and confirms. */
export async function choose(
  page: Page,
  button: string | RegExp,
  ...options: string[]
): Promise<void> {
  await screen(page).getByRole('button', { name: button }).click();
  const sheet = page.locator('ion-modal.show-modal');
  for (const option of options) await sheet.getByText(option, { exact: true }).click();
  await sheet.getByRole('button', { name: 'OK' }).click();
  await sheet.waitFor({ state: 'detached' });
  await idle(page);
}

/**
 * The text may be any part of the question, so 'solved' finds 'How is it solved?'. Where cards are
 * nested, the outer one contains the text as well but comes first in the document, so `last` takes
 * the inner one.
 */
export const card = (page: Page, text: string) =>
  screen(page).locator('[data-s30-qid]:visible', { hasText: text }).last();

/** Answers a question with a dropdown. */
export async function pick(page: Page, question: string, option: string): Promise<void> {
  await card(page, question).getByRole('button', { name: question }).click();
  const sheet = page.locator('app-single-select');
  await sheet.getByText(option, { exact: true }).click();
  await sheet.waitFor({ state: 'detached' });
}

export const answer = (page: Page, question: string, option: string) =>
  card(page, question).getByRole('radio', { name: option, exact: true }).click();

export const row = (page: Page, text: string) => page.locator('app-ticket-row', { hasText: text });

/** The names in the list, without their numbers. */
export async function listed(page: Page): Promise<string[]> {
  // `allInnerTexts` does not wait for rows, and a list that is still loading gives an empty array.
  // Callers should therefore poll this function.
  const names = await page.locator('app-ticket-row b').allInnerTexts();
  // 'Lights are out #12' becomes 'Lights are out', while a name without such an ending stays as it
  // is.
  return names.map((name) => name.replace(/ #\d+$/, ''));
}

/** Takes a reading with the simulated probe. */
export async function measure(page: Page, question: string, celsius: number): Promise<void> {
  // The function runs in the browser and cannot see `celsius`, so the value is handed over as an
  // argument. It is set on each probe, and without a simulated device the loop does nothing.
  await page.evaluate((value) => {
    for (const probe of window.kerovaDevice?.bluetooth.probes ?? []) probe.celsius = value;
  }, celsius);
  await card(page, question).getByRole('button', { name: 'Take Temperature' }).click();
  await page.getByRole('button', { name: 'Thermapen' }).click();
  const capture = page.locator('app-temperature');
  await capture.locator('.submit:enabled').click();
  await capture.waitFor({ state: 'detached' });
}

export async function addPhoto(page: Page, question: string): Promise<void> {
  await card(page, question)
    .getByRole('button', { name: /Attachment/ })
    .click();
  const manager = page.locator('app-task-attachment');
  // The wait starts before the click and is awaited after it. If it started later, the event could
  // already be over and the wait would run into its timeout.
  const chooser = page.waitForEvent('filechooser');
  await manager.getByRole('button', { name: 'Camera' }).click();
  await (await chooser).setFiles('portal/data/documents/cooler.jpg');
  await manager.locator('.preview').waitFor();
  await manager.getByRole('button', { name: 'Back' }).click();
  await manager.waitFor({ state: 'detached' });
}
