/*
 * Drives the task clipboard in two forms: the one opened from the newer home, and the classic
 * board that a configuration switch brings. Tests write overdue tasks straight into the portal's
 * store with `addOverdue`, work on them in the browser, and check the rows, the portal's requests
 * or its saved answers. A task added after a list was loaded appears only once the page loads that
 * list again, and several tests use this to prove a reload. The row helpers look inside the
 * current screen, so one has to be open before they are used.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import { KINDS } from '../portal/areas/tasks/kinds';
import { addTask, storeTasks } from '../portal/areas/tasks/records';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { putOfflineCopy } from './offline-copy';
import { press, savesOf, taskScreen, typeAnswer } from './perform-steps';
import { chooseInSheet, screen, see, tap } from './screen-steps';
import { logIn, openFromMenu, readAlert, seeClassicHome } from './steps';

type App = ReturnType<typeof useApp>;

/**
 * The filter test counts the requests to this route, and the reload test makes the team's route
 * below fail.
 */
const OWN = '/mobileDashBoardServer/findTaskWorkflowListV15';
const TEAM = '/mobileDashBoardServer/findTaskWorkflowListForTeamV15';

const homeCard = (page: Page) => page.locator('app-widget-sollant-clipboard');
const rows = (page: Page) => screen(page).locator('button.row');
/**
 * Matches any part of the row's text without regard to case, so a status such as "Completed" finds
 * rows as well as a name does.
 */
const row = (page: Page, name: string) => rows(page).filter({ hasText: name });
const search = (page: Page, text: string) => screen(page).getByRole('searchbox').fill(text);

/** A short task of Maya's that is long overdue, and so stands first. */
function addOverdue(app: App, name: string, hoursAgo = 5) {
  const { store } = app.portal;
  // An hour is 3,600,000 ms. With the default of 5, the task started 6 hours ago and was due 5
  // hours ago; with 24, it started 25 hours ago and was due 24 hours ago.
  const [start, due] = [hoursAgo + 1, hoursAgo].map(
    (hours) => new Date(Date.now() - hours * 3_600_000),
  );
  const owner = Number(store.person('maya.ortiz')?.id);
  return addTask(store.records(storeTasks), {
    kind: KINDS.price,
    store: 118,
    owner,
    name,
    start,
    due,
  });
}

/**
 * Starts on the home screen. The radio shows that the card has been drawn, and the search box that
 * the list has opened.
 */
async function openClipboard(page: Page): Promise<void> {
  await homeCard(page).getByRole('radio').first().waitFor();
  await homeCard(page).getByRole('button', { name: 'Clipboard', exact: true }).click();
  await page.locator('app-clipboard-v30').getByRole('searchbox').waitFor();
}

/**
 * Needs the task to be open already. It waits until the task's screen is gone, so that the
 * caller's next step meets the list or the home card again.
 */
async function complete(page: Page): Promise<void> {
  await typeAnswer(page, 'Price on the old tag', '$ 2.49');
  await press(page, 'Complete');
  await taskScreen(page).waitFor({ state: 'detached' });
}

describe('the clipboard', () => {
  const app = useApp();

  it('has a task completed from the home card and one from its list, which the supervisor sees', async () => {
    const [first, second] = ['Tag of the milk', 'Tag of the eggs'].map((name) =>
      addOverdue(app, name),
    );
    const page = await app.openAs('maya.ortiz');
    await homeCard(page).getByText(first.name).click();
    await complete(page);
    await homeCard(page).getByText(first.name).waitFor({ state: 'detached' });

    await openClipboard(page);
    await expectAccessible(page);
    // In lower case, though both names begin with "Tag of": the search must ignore case to find
    // the two.
    await search(page, 'tag of');
    await row(page, second.name).click();
    await complete(page);
    // Two rows say Completed, and the next line finds two rows in total, so no other task slips
    // through the search.
    await expect.poll(() => row(page, 'Completed').count()).toBe(2);
    await expect.poll(() => rows(page).count()).toBe(2);

    // A second page for another user. It learns of the change through the portal, not from Maya's
    // page.
    const supervisor = await app.openAs('grace.lindt');
    await openClipboard(supervisor);
    await search(supervisor, 'eggs');
    await see(supervisor, /Last modified by Ortiz, Maya · 1 min ago/);
  });

  it('filters, counts, and says when nothing is left', async () => {
    const page = await app.openAs('maya.ortiz');
    await openClipboard(page);
    // Taken after the list has loaded and compared at the end: searching and filtering must work
    // on the tasks already there, without asking the portal again.
    const loads = app.requestsTo(OWN).length;
    // The button's name holds its count, so tapping it by name checks the figure too. Once the
    // search finds nothing, the same button reads "0 Overdue", and tapping it turns the filter
    // off.
    await tap(page, '1 Overdue');
    await expect.poll(() => rows(page).count()).toBe(1);
    await search(page, 'restroom');
    await see(page, 'No task matches');
    await tap(page, '0 Overdue');
    await search(page, '');

    await tap(page, 'Filter');
    await tap(page, '3 Unassigned');
    await expectAccessible(page);
    await chooseInSheet(page, /^Department/, 'Bakery');
    // The button tells the number of matches before the filter is applied. Bakery together with
    // Unassigned leaves none.
    await tap(page, 'Show Tasks (0)');
    await see(page, 'No task matches');
    // Takes away the department alone. Unassigned still holds, so the rows must equal the 3 that
    // its label promised.
    await tap(page, 'Remove filter Bakery');
    await expect.poll(() => rows(page).count()).toBe(3);
    await tap(page, 'Filter');
    await tap(page, 'Reset');
    // Leaves the filter with the browser's Back instead of the Show Tasks button. Clear All on the
    // list then has to bring back more than the 3 unassigned tasks.
    await page.goBack();
    await tap(page, 'Clear All');
    await expect.poll(() => rows(page).count()).toBeGreaterThan(3);
    expect(app.requestsTo(OWN)).toHaveLength(loads);
  });

  it('reloads the list that it shows, and keeps it when that fails', async () => {
    const page = await app.openAs('grace.lindt');
    await openClipboard(page);
    await search(page, 'luis');
    // Opening another screen and coming back makes the clipboard load its list again, which the
    // failure set below brings to light.
    const leaveAndReturn = async () => {
      await tap(page, 'Create New Store task');
      await page.locator('app-create-new-store-task').getByRole('button', { name: 'Back' }).click();
    };
    const mend = app.portal.fail(TEAM, { reply: { message: 'The team is being counted.' } });
    await leaveAndReturn();
    await readAlert(page, 'being counted');
    // The row found before the failure is still there, under the same search.
    await expect.poll(() => rows(page).count()).toBe(1);
    mend();
    // Exists only in the portal at this point, so seeing it proves a new load. Its name contains
    // "Luis" because the search is still in force.
    addOverdue(app, 'Ask Luis about the tags');
    await leaveAndReturn();
    await see(page, 'Ask Luis about the tags');
  });

  it('lists as many tasks as the figure that led to it has counted', async () => {
    addOverdue(app, 'Left from yesterday', 24);
    const page = await app.openAs('maya.ortiz');
    await page.getByRole('button', { name: 'Tasks', exact: true }).click();
    const figure = page.locator('app-task-manage').getByRole('button', { name: /Overdue/ });
    // Reads the leading digits, so "4 Overdue" gives 4. It must happen before the click, which
    // leaves that screen.
    const count = parseInt(await figure.innerText(), 10);
    await figure.click();
    await see(page, 'Left from yesterday');
    await expect.poll(() => rows(page).count()).toBe(count);
  });

  it('keeps an on-demand task pinned, for that user alone', async () => {
    const page = await app.openAs('maya.ortiz');
    const openOnDemand = async () => {
      await tap(page, 'Show On Demand');
      await homeCard(page).getByRole('button', { name: 'On Demand', exact: true }).click();
      await page.locator('app-pinnable-row').first().waitFor();
    };
    await openOnDemand();
    // A drag to the left: press at x 200, move to x 100 with 5 pixels of drift downwards, and
    // release. This uncovers the row's Pin button.
    await row(page, 'label 1003').hover({ position: { x: 200, y: 20 } });
    await page.mouse.down();
    await row(page, 'label 1003').hover({ position: { x: 100, y: 25 } });
    await page.mouse.up();
    await expectAccessible(page);
    await tap(page, 'Pin, Price change, label 1003');
    await see(page, 'Pinned');
    // The reload drops what the page holds in memory and asks for a new login, so the pin has to
    // come from storage. The pinned row must then stand first.
    await page.reload();
    await logIn(page);
    await openOnDemand();
    await expect.poll(() => rows(page).first().innerText()).toContain('label 1003');
    await screen(page)
      .getByRole('radio', { name: /Restroom check/ })
      .click();
    await search(page, 'label');
    await see(page, 'No task matches');

    await tap(page, 'Back');
    await openFromMenu(page, 'Log Out');
    await logIn(page, { user: 'grace.lindt' });
    // The same device with another user. Waiting for the row first makes sure that the list is
    // there before the absence of "Pinned" is checked.
    await openOnDemand();
    await see(page, 'label 1003');
    await expect.poll(() => screen(page).getByText('Pinned').count()).toBe(0);
  });

  it('opens an offline copy without a network, and sends it later', async () => {
    const task = addOverdue(app, 'Tag in the freezer');
    const page = await app.openAs('maya.ortiz');
    // Starts to listen before the click, since a quick reply could otherwise be missed. Its body
    // becomes the offline copy below.
    const lookup = page.waitForResponse('**/findTask');
    await homeCard(page).getByText(task.name).click();
    await putOfflineCopy(page, await (await lookup).json());
    await press(page, 'Back');
    await openClipboard(page);
    // Lets open requests end before the network is cut, so that they don't fail in the middle.
    await page.waitForLoadState('networkidle');
    await page.waitForTimeout(500);

    await page.context().setOffline(true);
    await row(page, task.name).click();
    await typeAnswer(page, 'Price on the old tag', '$ 3.19');
    await press(page, 'Complete');
    await page.getByText('Task has been saved into local.').waitFor();
    await page.context().setOffline(false);
    // Sending starts some time after the network returns, hence the longer wait. An array has to
    // match in length too, so a task saved twice would fail here.
    await expect
      .poll(() => savesOf(app, task), { timeout: 15_000 })
      .toMatchObject([{ done: true }]);
  });
});

describe('the classic board', () => {
  // The task type given here has to equal the `baseQuestionTypeId` that the grind test sets on its
  // task.
  const configuration = { USE_SOLLANT30_DASHBOARD: 'false', GRIND_LOG_TASK_TYPE: '77' };
  const app = useApp({ configuration });

  // Goes from the login to the classic board by the button named in `way`: the plain Clipboard
  // button, or a figure such as Overdue that opens the board filtered.
  async function openBoard(user: string, way: string | RegExp = 'Clipboard'): Promise<Page> {
    const { origin } = new URL(app.portal.url);
    // The page starts with the portal's address already in local storage and without cookies, so
    // the user still has to log in.
    const origins = [
      { origin, localStorage: [{ name: 'kerova.portal_url', value: `${origin}/` }] },
    ];
    const page = await app.open('', {
      reducedMotion: 'reduce',
      storageState: { cookies: [], origins },
    });
    await logIn(page, { user });
    const home = page.locator('app-dashboard-main');
    await seeClassicHome(page);
    await home.locator('app-clipboard-container').getByRole('button', { name: way }).click();
    await page.locator('app-clipboard button.row').first().waitFor();
    return page;
  }

  it('filters the team, and keeps a search through a reload', async () => {
    const page = await openBoard('grace.lindt');
    await expectAccessible(page);
    await chooseInSheet(page, /^Employee/, 'Herrera, Luis');
    await expect.poll(() => rows(page).count()).toBe(1);
    await tap(page, 'Search');
    await search(page, 'cash drawer');
    // Added to the portal after the list was loaded, and owned by Maya. It can show only if Team
    // View loads again and no longer keeps to Luis, while the search stays.
    addOverdue(app, 'Cash drawer of the bakery');
    await screen(page).getByRole('radio', { name: 'Team View' }).click();
    await see(page, 'Cash drawer of the bakery');
    await expect.poll(() => rows(page).count()).toBe(3);

    await tap(page, 'Filter');
    await chooseInSheet(page, /^Status/, 'Expired');
    await tap(page, 'Apply');
    await see(page, 'No task matches');
  });

  it('closes a task while the portal works on it, and leads a grind task to its log', async () => {
    const [submitted, grind] = ['Tag of the butter', 'Morning grind'].map((name) =>
      addOverdue(app, name),
    );
    // Set on the portal's own record before the page opens, so the board receives it with its
    // first list.
    grind.task.baseQuestionTypeId = 77;
    const page = await openBoard('maya.ortiz', /Overdue/);
    // As many rows say Overdue as there are rows, so the figure has opened the board with its
    // filter on.
    await expect.poll(() => row(page, 'Overdue').count()).toBe(await rows(page).count());
    // This marker with the current time stands for a task submitted a moment ago. The portal
    // itself still has the task as open.
    const marker = `processing_node_${submitted.nodeId}`;
    await page.evaluate((key) => sessionStorage.setItem(key, new Date().toISOString()), marker);
    await row(page, grind.name).click();
    await page.locator('app-record-grind').waitFor();
    await page.goBack();
    await row(page, submitted.name).getByText('Completed').waitFor();
    // Going to another list and back loads My Tasks again. The portal still reports the task as
    // open, yet its row must stay disabled and the marker must remain.
    await chooseInSheet(page, /^View List/, 'Unassigned Tasks');
    await chooseInSheet(page, /^View List/, 'My Tasks');
    await expect.poll(() => row(page, submitted.name).isDisabled()).toBe(true);
    expect(await page.evaluate((key) => key in sessionStorage, marker)).toBe(true);
  });
});
