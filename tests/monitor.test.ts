/*
 * Follows tasks from the associate who answers them to the people who watch, reassign and abandon
 * them. One app serves the tests in this file, and steps taken on a page are checked against the
 * portal's task records and the requests it received. Several tests let the portal refuse, delay
 * or lose an answer through `app.portal.fail`, and call the function it returns to end that. The
 * small helpers wait until a sheet or screen has gone, so that the next step does not find a
 * button on the one being closed.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { storeTasks } from '../portal/areas/tasks/records';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import {
  chooseAnswer,
  openTask,
  press,
  questionRow,
  sampleTask,
  taskScreen,
  typeAnswer,
} from './perform-steps';
import { chooseInSheet, screen, see, tap } from './screen-steps';
import { readAlert } from './steps';

/**
 * Goes in front of the paths given to `app.portal.fail`. `app.requestsTo` is asked with the last
 * part of a path alone.
 */
const MONITOR = '/mobileMonitorTaskServer';
/**
 * The two numbers are compared with a task's `owner` once it has been reassigned.
 */
const ANA = 5005;
const PRIYA = 5003;
const app = useApp();

const sheet = (page: Page) => page.locator('ion-modal');

/**
 * Only for buttons that close the sheet, because it waits for the sheet to go. Where a tap leaves
 * it open, the tests click through `sheet` instead.
 */
async function inSheet(page: Page, button: string | RegExp): Promise<void> {
  await sheet(page).getByRole('button', { name: button }).first().click();
  await sheet(page).waitFor({ state: 'detached' });
}

/**
 * Takes the screen that is to be left, so that it can wait for exactly that one to be removed.
 */
async function goBack(from: Locator): Promise<void> {
  await from.getByRole('button', { name: 'Back', exact: true }).click();
  await from.waitFor({ state: 'detached' });
}

async function openMonitor(user: string): Promise<Page> {
  const page = await app.openAs(user);
  await tap(page, 'Monitor Tasks');
  await screen(page)
    .getByRole('radio', { name: /Active Today/ })
    .waitFor();
  return page;
}

it('shows the supervisor what an associate has completed, with its score and photo', async () => {
  const recall = sampleTask(app, 'bagged spinach 10 oz');
  const maya = await openTask(app, recall.name);
  await chooseAnswer(maya, 'Is the shelf empty?', 'Yes');
  await questionRow(maya, 'Is the shelf empty?').getByRole('button', { name: /photo/i }).click();
  // The wait is set up before the click that opens the file chooser, and awaited only afterwards.
  // Started after the click, it could miss the event.
  const chooser = maya.waitForEvent('filechooser');
  await sheet(maya)
    .getByRole('button', { name: /library|gallery|photo/i })
    .last()
    .click();
  await (await chooser).setFiles('portal/data/documents/cooler.jpg');
  await maya.locator('app-attachment-tile').waitFor();
  await typeAnswer(maya, 'Bags removed', '14');
  await press(maya, 'Complete');
  await expect.poll(() => recall.state).toBe('completed');
  // Set once Maya has finished and before Grace's page opens, so that her first load already meets
  // the changed task.
  recall.onDemand = false;

  const page = await app.openAs('grace.lindt');
  const card = page.locator('app-widget-sollant-monitor-tasks');
  await card.getByRole('radio', { name: /Expired/ }).check();
  await card.getByRole('button', { name: /bagged spinach.*Expired/ }).waitFor();
  await expect.poll(() => card.locator('.row').count()).toBe(1);
  await expectAccessible(page);

  await tap(page, 'Monitor Tasks');
  await screen(page).getByRole('radio', { name: /Past/ }).check();
  await see(page, 'Nair, Priya');
  await screen(page)
    .getByRole('radio', { name: /Active Today/ })
    .check();
  await expectAccessible(page);
  await tap(page, /Score 100 % Recall: bagged spinach.*Complete.*Ortiz, Maya/);
  // The photo has to be there before the buttons are counted. `count` does not wait, so on a
  // screen still loading it would give 0 for the wrong reason.
  await taskScreen(page).locator('app-attachment-tile img').waitFor();
  expect(
    await taskScreen(page)
      .getByRole('button', { name: /^(Save|Action)$/ })
      .count(),
  ).toBe(0);
});

it("leads from a district to a store's departments, by the filter that was answered", async () => {
  const page = await openMonitor('henry.doyle');
  await expectAccessible(page);
  await tap(page, 'Task By Org');
  await tap(page, 'Departments of Dunvale');
  // Seen here first, so that its disappearance below shows that the filter has worked.
  await see(page, 'Front end');
  await expectAccessible(page);

  const mend = app.portal.fail(`${MONITOR}/findSow2MonitorTaskDataByOrg`, {
    reply: { message: 'Still counting.' },
  });
  await chooseInSheet(page, /^Org Type/, 'Meat');
  await readAlert(page, 'Still counting.');
  // The refused choice of Meat must not stay on the button, which goes back to the last filter
  // that was answered.
  await screen(page).getByRole('button', { name: 'Org Type All' }).waitFor();
  mend();
  await chooseInSheet(page, /^Task Type/, 'Store walk');
  await screen(page).getByText('Front end').waitFor({ state: 'detached' });

  await tap(page, 'Filter, active');
  await page.locator('app-monitor-task-by-org-filter').getByText('Store walk').waitFor();
  // Both filters apply together. Store walk with Bakery finds nothing, and taking the task type
  // back to All leaves Bakery as the one department, a choice that still holds after the store is
  // opened.
  await chooseInSheet(page, /^Org Type/, 'Bakery');
  await tap(page, 'View');
  await see(page, 'Nothing found.');
  await chooseInSheet(page, /^Task Type/, 'All');
  await tap(page, /Maple Street Score/);
  await screen(page).getByRole('radio', { name: '1 Departments' }).waitFor();
  await see(page, 'Bakery');
  await screen(page).getByRole('radio', { name: /Tags/ }).check();
  await see(page, 'Food safety');
  await expectAccessible(page);
});

it("leads from a task's scores and photos to one store's answers, and passes a photo on", async () => {
  const page = await openMonitor('henry.doyle');
  await tap(page, /Store walk/);
  // The figures fit three tasks: two completed make 2/3, or 67%, and one non-compliant among those
  // two makes 1/2, or 50%.
  await tap(page, /^2 67% Completed/);
  await sheet(page).getByText('Completed by: Haddad, Noor').waitFor();
  await inSheet(page, 'Done');
  await expectAccessible(page);

  await tap(page, /^1 50% Non-Compliant/);
  await see(page, 'Completion and Score');
  await expectAccessible(page);
  await tap(page, /Oak Avenue Completed Non-Compliant/);
  await see(page, 'The lead knows about it.');
  // The answers lie on top of the scores, so the two screens are left one at a time, the upper one
  // first.
  await goBack(taskScreen(page));
  await goBack(page.locator('app-monitor-task-comp-score'));

  await tap(page, 'Task Template');
  await see(page, 'Are the floors clean?');
  // The template shows the questions without anybody's answers, so no Yes or No may be checked.
  // The question is waited for first because `count` reads at once.
  expect(
    await taskScreen(page)
      .getByRole('radio', { name: /^(Yes|No)$/, checked: true })
      .count(),
  ).toBe(0);
  await goBack(taskScreen(page));

  await tap(page, 'Attachments');
  await tap(page, 'Search');
  await screen(page).getByRole('searchbox').fill('dun');
  await expectAccessible(page);
  await tap(page, 'Show List');
  await chooseInSheet(page, /^All$/, 'No Attachment');
  await see(page, 'Nothing found.');
  // The button is named after the current choice, so it has to be looked for as `No Attachment`
  // now and no longer as `All`.
  await chooseInSheet(page, /^No Attachment$/, 'Attachment(s) provided');
  await tap(page, 'Dunvale');
  await tap(page, 'Attach File');
  await inSheet(page, 'Mail');
  await expect
    .poll(() => app.requestsTo('/enterComposeMessage'))
    .toMatchObject([{ paramString1: expect.stringMatching(/cooler.jpg$/) }]);
  // The file's screen has to be out of sight before the browser goes back, or the step could leave
  // from the wrong page.
  await page.locator('app-monitor-task-file-detail').waitFor({ state: 'hidden' });
  await page.goBack();

  await tap(page, 'Attach File');
  // This button leads to a choice inside the same sheet, so `inSheet` would wait in vain for the
  // sheet to close.
  await sheet(page).getByRole('button', { name: 'Vudad Adir' }).click();
  await sheet(page).getByRole('radio').first().check();
  await inSheet(page, 'OK');
  await page.locator('app-monitor-task-file-detail').waitFor({ state: 'hidden' });
  await screen(page).locator('img[src$="cooler.jpg"]').last().waitFor();
});

it('reassigns a task in one store and abandons it in the others', async () => {
  const page = await openMonitor('henry.doyle');
  await tap(page, /Dairy cooler/);
  // Collected before anything is changed. The filter looks at `state` and `start` now, so the
  // array keeps the same tasks when they are abandoned later, and `coolers[1]` goes on meaning the
  // second of them.
  const coolers = app.portal.store
    .records(storeTasks)
    .filter(
      ({ name, state, start }) =>
        name.startsWith('Dairy cooler') && state === 'open' && +start < Date.now(),
    );
  await tap(page, 'Reassign');
  await inSheet(page, /Herrera, Luis/);
  // No new assignee has been chosen yet, so the form has to refuse and send nothing.
  await tap(page, 'Update Assignee');
  await see(page, 'EMPLOYEE is required.');
  await screen(page).getByLabel('Change Role').check();
  await chooseInSheet(page, /^Org Level/, 'Store');
  await chooseInSheet(page, /^Org Name/, 'Maple Street');
  await chooseInSheet(page, /^Position/, 'Associate');
  await screen(page).getByLabel('Specific person', { exact: true }).check();
  await tap(page, /^Person/);
  await inSheet(page, 'Ruiz, Ana');
  await expectAccessible(page);
  // Changing the position after Ana was picked has to drop her. The request then names no person,
  // and the task goes to Priya instead.
  await chooseInSheet(page, /^Position/, 'Department lead');
  await tap(page, 'Update Assignee');
  await expect.poll(() => coolers[1].owner).toBe(PRIYA);
  // One entry is expected, which also shows that the refused attempt above never reached the
  // portal.
  expect(app.requestsTo('/saveReassignSow2MonitorTaskForOneTaskV2')).toMatchObject([
    { selectedDesignatedEmpIdForRole: null },
  ]);

  const rows = app.portal.fail(`${MONITOR}/findSow2MonitorTaskAbandonableDataForOneTask`, {
    reply: { message: 'Try later.' },
  });
  await tap(page, 'Abandon');
  await readAlert(page, 'Try later.');
  rows();
  const abandoned = app.portal.fail(`${MONITOR}/abandonSow2MonitorTaskForOneTask`, {
    reply: { message: 'A colleague was faster.' },
  });
  const figures = () => app.requestsTo('/findSow2MonitorTaskMainDataForOneTaskV2').length;
  // Read before the tap, because the refusal has to make the screen load its figures exactly once
  // more.
  const seen = figures();
  await tap(page, 'Abandon');
  await inSheet(page, 'Abandon, Dunvale');
  await readAlert(page, 'A colleague was faster.');
  await expect.poll(figures).toBe(seen + 1);
  abandoned();
  // The portal carries out this request but its answer is lost. The sheet therefore stays open
  // with a warning, and after Cancel the figures show that the task was abandoned all the same.
  const answered = app.portal.fail(`${MONITOR}/abandonSow2MonitorTaskForOneTask`, {
    dropAnswer: true,
  });
  await tap(page, 'Abandon');
  await sheet(page).getByRole('button', { name: 'Abandon, Dunvale' }).click();
  await readAlert(page, /may have arrived/);
  await inSheet(page, 'Cancel');
  answered();
  await screen(page)
    .getByRole('button', { name: /^1 17% Abandoned/ })
    .waitFor();
  await tap(page, 'Abandon');
  // The delay leaves time to dismiss the sheet while the request is under way. The abandoning has
  // to finish and be reported even so.
  const slow = app.portal.fail(`${MONITOR}/abandonAllSow2MonitorTaskForOneTask`, { delay: 1500 });
  await sheet(page).getByRole('button', { name: 'Abandon All' }).click();
  await sheet(page).evaluate((modal: HTMLIonModalElement) => modal.dismiss(undefined, 'backdrop'));
  slow();
  await page.getByText('Abandon Successful').last().waitFor();
  // The share fits six tasks: one abandoned was 1/6, or 17%, and three more make 4/6, or 67%.
  await screen(page)
    .getByRole('button', { name: /^4 67% Abandoned/ })
    .waitFor();
  await expect.poll(() => screen(page).locator('ion-footer').count()).toBe(0);

  // The list below loads again, since it still counts the tasks as open.
  const lists = () => app.requestsTo('/findSow2MonitorTaskMainData').length;
  const before = lists();
  await goBack(page.locator('app-monitor-task-store-detail'));
  await expect.poll(lists).toBe(before + 1);
});

it('lets a lead reassign the task on the screen', async () => {
  const task = sampleTask(app, 'Cash drawer count');
  const page = await openTask(app, task.name, 'grace.lindt');
  await tap(page, 'Action');
  // The pattern covers the whole name, so a longer label that merely contains the word is not
  // taken.
  await inSheet(page, /^Reassign$/);
  await tap(page, /^Person/);
  await inSheet(page, 'Ruiz, Ana');
  await tap(page, 'Update Assignee');
  await expect.poll(() => task.owner).toBe(ANA);
});

it('lets a user at the top open a district, and drill through one task', async () => {
  // Done before Henry logs in, so that his session starts from the changed organization. If the
  // store had no such person, the value would land on a throwaway object and the steps below would
  // fail.
  Object.assign(app.portal.store.person('henry.doyle') ?? {}, { org: 1 });
  const page = await openMonitor('henry.doyle');
  await tap(page, 'Task By Org');
  await tap(page, /Lakeside District/);
  await see(page, 'Oak Avenue');
  await tap(page, 'All districts');
  await see(page, 'Kerova Markets');
  await goBack(page.locator('app-monitor-task-by-org'));

  await tap(page, /Store walk/);
  await tap(page, /North Region/);
  await tap(page, /Lakeside District/);
  await see(page, 'Oak Avenue');
  // Leads from the district to its region, one step up the path just taken, and not back to where
  // the drilling began.
  await tap(page, 'One level up');
  await screen(page).locator('ion-header').getByText('North Region').waitFor();
});
