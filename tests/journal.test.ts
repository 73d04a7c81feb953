/*
 * Walks through the journal as one user: reviewing entries from the list and from their own page,
 * and building, saving and editing a view that filters the list. Both tests start with
 * `openJournal` and share one app. Apart from the page itself, the requests that the portal has
 * received are read, to compare the dates of two saved views. Leaving a form with unsaved input is
 * tried along the way with `stayOnBack`.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import type { JournalFilterData } from '../src/domain/journal/views';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { choose, idle, screen, see, stayOnBack, tap } from './screen-steps';
import { readAlert } from './steps';

const app = useApp();

const cards = (page: Page) => screen(page).locator('app-journal-card');
/**
 * Ionic keeps pages that were left in the document and marks them hidden, so these are excluded
 * and the last of the rest is taken.
 */
const shown = (page: Page, name: string) =>
  page.locator(`${name}:not(.ion-page-hidden)`).last().waitFor();
const savedViews = () =>
  app.requestsTo<JournalFilterData>('/saveNewView').map((view) => view.mobileJournalFilter);

async function openJournal(page: Page): Promise<Page> {
  await tap(page, 'More');
  await page.locator('app-common-footer').getByRole('button', { name: 'Journal' }).click();
  await shown(page, 'app-journal-list');
  return page;
}

it('reviews one entry in the list and another on its own page', async () => {
  const page = await openJournal(await app.openAs('grace.lindt'));
  // This filter is evaluated at every use, and an entry drops out of it once it is reviewed. The
  // texts of two links are therefore read at once, and the cards are found by them from then on.
  const open = cards(page).filter({ hasNotText: 'Reviewed' });
  const [first, second] = await open.locator('.link').allTextContents();
  const card = (id: string) => cards(page).filter({ hasText: id.trim() });

  await card(first).getByRole('heading').click();
  await tap(page, 'Review');
  await tap(page, 'Submit');
  await readAlert(page, 'Please write your review.');
  await screen(page).getByRole('textbox', { name: 'Review' }).fill('All in order.');
  await stayOnBack(page);
  // Input must also hold the user back when leaving by switching to another view, not just by
  // Back.
  await stayOnBack(page, async () => {
    await tap(page, /^Journal View/);
    await choose(page, 'Food safety');
  });
  await expectAccessible(page);
  await tap(page, 'Submit');
  await card(first).getByText('Reviewed').waitFor();
  // The review belongs to one entry, so the other one must still be open.
  await expect.poll(() => card(second).getByText('Reviewed').count()).toBe(0);

  await card(second).locator('.link').click();
  await shown(page, 'app-journal-detail');
  // Opens the first collapsed section, so that the page is also checked with its details showing.
  await screen(page).getByRole('button', { expanded: false }).first().click();
  await tap(page, 'Review');
  await screen(page).getByRole('textbox', { name: 'Review' }).fill('Ask about the door.');
  await stayOnBack(page);
  await expectAccessible(page);
  await tap(page, 'Submit');
  await card(second).getByText('Reviewed').waitFor();
  await card(second).locator('.link').click();
  await see(page, 'Note: Ask about the door.');
});

it('tries a view, saves it, uses it, and keeps its range when it is edited', async () => {
  const page = await openJournal(await app.openAs('grace.lindt'));
  await tap(page, 'Filter');
  await tap(page, 'Add');
  await screen(page).getByRole('textbox', { name: 'Task Name' }).fill('cooler');
  await tap(page, 'View');
  await shown(page, 'app-journal-list');
  await see(page, 'New view');
  // A list that is still empty has no wrong cards either, so the count below means something only
  // after a first card is there.
  await cards(page).first().waitFor();
  expect(await cards(page).filter({ hasNotText: 'cooler' }).count()).toBe(0);
  await tap(page, 'Back');
  await shown(page, 'app-journal-filter');

  await stayOnBack(page);
  await tap(page, 'Save');
  await readAlert(page, 'Please give the view a name.');
  await screen(page).getByRole('textbox', { name: 'View Name' }).fill('Coolers');
  // A start on the 15th of the previous month makes a range of more than one day, which the
  // comparison at the end relies on.
  await screen(page).getByRole('radio', { name: 'Custom' }).check();
  await tap(page, /^Start Date/);
  const calendar = page.locator('ion-modal');
  await calendar.getByRole('button', { name: 'Previous month' }).click();
  await calendar.getByText('15', { exact: true }).click();
  await calendar.getByRole('button', { name: /Done|Apply|OK/ }).click();
  await calendar.waitFor({ state: 'detached' });
  await expectAccessible(page);
  await tap(page, 'Save');
  await screen(page).getByRole('button', { name: 'Journal View: Coolers' }).waitFor();
  await expect.poll(() => cards(page).count()).toBeGreaterThanOrEqual(12);

  await tap(page, 'Filter');
  await tap(page, 'Edit');
  await tap(page, 'Save');
  await shown(page, 'app-journal-list');
  // The edited view must have reached the portal before the requests are read.
  await idle(page);
  const [saved, edited] = savedViews().slice(-2);
  expect(edited?.startDateForNewView).toBe(saved?.startDateForNewView);
  // This also fails when both dates are missing, a case that the line above would accept as equal.
  expect(edited?.startDateForNewView).not.toBe(edited?.endDateForNewView);

  await tap(page, 'Back');
  await shown(page, 'app-widget-main');
  // The saved view must still be the one in use after the journal was left and opened again.
  await openJournal(page);
  await screen(page).getByRole('button', { name: 'Journal View: Coolers' }).waitFor();
});
