/*
 * Tests the home screen made of cards: where their buttons lead, what they show when data is
 * refused or missing, and how their filters behave. The card helper finds a frame by its exact
 * heading, and the steps work inside that frame. The four paths in OWN_DATA feed the cards
 * separately from the layout, so a fault on them leaves the home standing with its cards unfilled.
 * Such faults are set before the login, because the cards load together with the home.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { screen, see, tap } from './screen-steps';
import { readAlert, seeClassicHome } from './steps';

const CLASSIC = 'nora.lang';
const TASKS = '/mobileDashBoardServer/findSow2Data';
const SENSORS = '/mobileSensorServer/getSensorList';
const NEWS = '/mobileMessageServer/loadMessageBoard';
const FIGURES = '/mobileDashBoardServer/findSow1Data';
const OWN_DATA = [TASKS, SENSORS, NEWS, FIGURES] as const;

/** The button to tap on each card, and the page that it opens. */
const WAYS: [card: string, button: string | RegExp, page: string][] = [
  ['Clipboard', 'Clipboard', 'clipboard'],
  ['Cold chain', /Ending Soon/, 'clipboard'],
  ['On Demand', 'On Demand', 'my-task-todo'],
  ['On Demand', /^\+\d+$/, 'my-task-todo'],
  ['On Demand', 'Price change, label 1001', 'task-question-list'],
  ['Monitor Tasks', 'Monitor Tasks', 'monitor-task'],
  ['Monitor the cold chain', 'Monitor the cold chain', 'monitor-task'],
  ['Temperature Sensors', 'Temperature Sensors', 'temperature-sensors'],
  ['Temperature Sensors', /Offline/, 'temperature-sensors'],
  ['Reports', 'Reports', 'report-list'],
  ['Unscheduled Reports', /Unscheduled/, 'report-list'],
  ['Communication', 'Communication', 'communication'],
  ['Communication', /Mail/, 'message-list'],
  ['Communication', /Vudad Adir/, 'channel-list'],
  ['Communication', /Report Card/, 'report-card-list'],
  ['Messages to approve', 'Messages to approve', 'manage-news-list'],
  ['News', /^News/, 'news-list'],
  ['News', /Citrus week/, 'news-detail'],
];

const home = (page: Page) => page.locator('app-dashboard-main');
/**
 * The heading must match in full, as one title may be part of another, like "Reports" in
 * "Unscheduled Reports".
 */
const card = (page: Page, name: string) =>
  home(page)
    .locator('app-card-frame')
    .filter({ has: page.getByRole('heading', { name, exact: true }) });

const app = useApp();

it('leads from each card to its pages, and back', async () => {
  const page = await app.openAs(CLASSIC);
  await seeClassicHome(page);
  await expectAccessible(page);
  for (const [name, button, target] of WAYS) {
    // Some patterns can match several buttons of a card; the first one will do, since only the
    // target counts.
    await card(page, name).getByRole('button', { name: button, exact: true }).first().click();
    await page.waitForURL(`**/${target};n=*`);
    // Several cards lead to the clipboard, so the URL alone does not tell whether it opened for
    // the right one; its heading has to carry the name of the card.
    if (target === 'clipboard')
      await screen(page).getByRole('heading', { name, exact: true }).waitFor();
    await page.goBack();
    await page.waitForURL('**/dashboard-main');
  }

  const refusal = { reply: { message: 'The board is being tidied.' } };
  const mend = app.portal.fail('/mobileMessageServer/loadMessageFromMessageBoard', refusal);
  await card(page, 'News')
    .getByRole('button', { name: /Citrus week/ })
    .click();
  await page.getByText('The board is being tidied.').waitFor();
  // The text of the news is still shown although loading it was refused.
  await see(page, 'Oranges, lemons and limes move to the front table.');
  mend();
}, 120_000);

it("counts each solution's own tasks, and opens them alone", async () => {
  const page = await app.openAs(CLASSIC);
  await seeClassicHome(page);
  const figures = (name: string) => card(page, name).locator('.tag').allTextContents();
  // If both cards counted all the tasks together, their figures would be the same.
  expect(await figures('Cold chain')).not.toEqual(await figures('Restrooms'));
  await card(page, 'Restrooms').getByRole('button', { name: 'Restrooms' }).click();
  // Reading the rows does not wait for them, and an empty list would pass the check below without
  // proving anything.
  await page.locator('app-clipboard button.row').first().waitFor();
  const names = await page.locator('app-clipboard button.row').allTextContents();
  // Lists the rows that do not belong, so that a failure names them.
  expect(names.filter((name) => !/restroom/i.test(name))).toEqual([]);
});

it('says on each card that nothing came, and loads it when it is asked again', async () => {
  // Keeps one function per path to lift the faults again.
  const mends = OWN_DATA.map((path) => app.portal.fail(path, { reply: { message: 'Not today.' } }));
  const page = await app.openAs(CLASSIC);
  await readAlert(page, 'Not today.');
  const cards = [
    'Clipboard',
    'On Demand',
    'Reports',
    'Monitor Tasks',
    'Temperature Sensors',
    'News',
  ];
  // Ten cards in all have to show the refusal, though only four paths fail, because several cards
  // draw on the same reply.
  for (const name of [...cards, 'Items', 'Categories', 'Approved starts', 'Messages to approve'])
    await card(page, name).getByText('Not today.').waitFor();
  mends.forEach((mend) => mend());
  // One retry serves both cards: pressing it on "On Demand" also fills "Clipboard". The sensors
  // have a path of their own and need their own retry.
  await card(page, 'On Demand').getByRole('button', { name: 'Try again' }).click();
  await card(page, 'Clipboard').getByText('Ending Soon').waitFor();
  await card(page, 'Temperature Sensors').getByRole('button', { name: 'Try again' }).click();
  await card(page, 'Temperature Sensors').getByText('Excursion').waitFor();
});

it('shows cards without data as empty', async () => {
  const mends = OWN_DATA.map((path) => app.portal.fail(path, { reply: { message: '' } }));
  const page = await app.openAs(CLASSIC);
  await card(page, 'On Demand').getByText('No on-demand tasks').waitFor();
  await card(page, 'News').getByText('No news').waitFor();
  await card(page, 'Items').getByText('No sales figures').waitFor();
  // Missing counts of tasks show as zeros, while the sensors below show dashes, as nothing is
  // known about them.
  await expect
    .poll(() => card(page, 'Clipboard').locator('.tag').allTextContents())
    .toEqual(['0', '0', '0']);
  await expect
    .poll(() => card(page, 'Temperature Sensors').locator('.tag').allTextContents())
    .toEqual([...['-', '-']]);
  mends.forEach((mend) => mend());
});

it('ranks what was sold, and follows one item', async () => {
  const page = await app.openAs(CLASSIC);
  const items = card(page, 'Items');
  // This title is the starting point; the two choices below change first the end of the ranking
  // and then the period.
  await items.getByText('Top 5 Items sold Last Week').waitFor();
  await items.getByText('Bottom', { exact: true }).click();
  await items.getByText('Yesterday', { exact: true }).click();
  await items.getByText('Bottom 5 Items sold yesterday').waitFor();
  await items.getByRole('button', { name: /^Sub Department/ }).click();
  const sheet = page.locator('ion-modal');
  await sheet.getByText('Bakery', { exact: true }).click();
  await sheet.getByRole('button', { name: /^(Done|OK)$/ }).click();
  // The sheet has to be gone before a row behind it can be clicked.
  await sheet.waitFor({ state: 'detached' });
  await items.locator('button.row').first().click();
  await items.locator('canvas').waitFor();
  // No item has this number, so the search must be refused.
  await items.getByLabel('UPC').last().fill('12');
  await items.getByRole('button', { name: 'View' }).click();
  await readAlert(page, 'There is no item with this UPC.');
  // The chart of the item chosen before has to stay after the refusal.
  await items.locator('canvas').waitFor();
  await expectAccessible(page);

  const categories = card(page, 'Categories');
  await categories.getByText('By department').click();
  await categories.getByText('Top 1 Last Week for All Dept for Category').waitFor();
});

it('marks the part of the store whose key figures it shows', async () => {
  const page = await app.openAs(CLASSIC);
  await seeClassicHome(page);
  const figures = card(page, 'Key figures');
  // Reads the label around the checked button, which is the part that the card claims to show.
  const marked = () => figures.locator('label:has(:checked)').innerText();
  const mend = app.portal.fail(FIGURES, { reply: { message: 'Not counted yet.' } });
  await figures.getByText('Grocery', { exact: true }).click();
  await readAlert(page, 'Not counted yet.');
  // The choice jumps back from "Grocery" to "Store", since the figures on the card are still those
  // of the store.
  await expect.poll(marked).toBe('Store');
  mend();
  await figures.getByText('Meat', { exact: true }).click();
  await seeClassicHome(page);
  // With the fault lifted the choice holds, also after the home has loaded again.
  await expect.poll(marked).toBe('Meat');
});

it('puts an emergency before a user at the next login, once', async () => {
  const page = await app.openAs(CLASSIC);
  await seeClassicHome(page);
  await card(page, 'Messages to approve').getByRole('heading').click();
  await see(page, 'Walk-in door left open');
  // Approving the message is what releases it to users, so this comes before the second login.
  await tap(page, /Walk-in door left open/);
  await tap(page, 'Approve');
  await page.locator('app-manage-news-detail').waitFor({ state: 'detached' });

  const alert = (of: Page) => of.locator('ion-alert').getByText('Important Notification');
  // A new login by the same user, who now has to see the message before anything else.
  const next = await app.openAs(CLASSIC);
  await alert(next).waitFor();
  await next.locator('ion-alert').getByRole('button', { name: 'View' }).click();
  await see(next, 'Walk-in door left open');
  const last = await app.openAs(CLASSIC);
  // Three logins make three requests. Without this wait the missing alert could just mean that the
  // third answer is not there yet.
  await expect.poll(() => app.requestsTo('/loadTargetMessage').length).toBe(3);
  await seeClassicHome(last);
  expect(await alert(last).count()).toBe(0);
});
