/*
 * Feeds broken replies to the pages and checks that they report an unknown error instead of
 * showing empty or half-built content. Most tests set a fault for one path with app.portal.fail,
 * trigger the load, read the alert and lift the fault through the function that fail returned. The
 * lists go through openFailed first, which leaves a "Try again" button for refusesBadReplies to
 * press in each round. A last load without the fault often shows that the page has recovered.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import type { PortalPath } from '@app/domain/portal/services';
import { footerOrders } from '../portal/areas/session/profile/menus';
import type { Fault } from '../portal/faults';
import { useApp } from './app';
import { openFromMenu, readAlert } from './steps';

const UNKNOWN = 'Unknown Error. Please try it again later.';
const LAYOUT = '/mobileDashBoardServer/loadingDashboard';
const TASKS = '/mobileDashBoardServer/findSow2Data';
/**
 * The first five are valid JSON of the wrong shape; the pages after them are bodies that do not
 * parse as the expected JSON.
 */
const BAD_REPLIES: Fault[] = [
  ...[null, {}, [], 'text', 42].map((reply) => ({ reply })),
  { page: '' },
  { page: '<html><body>Sign in to the guest network</body></html>' },
  { page: '{"cut off": [' },
];
const app = useApp();

/** Expects that `load` shows only the unknown-error text for each bad reply, and for these invalid records too. */
async function refusesBadReplies(
  page: Page,
  path: PortalPath,
  records: object[],
  load: () => Promise<unknown>,
): Promise<void> {
  // With two extra records this makes ten rounds: five replies, three pages and the two records.
  for (const fault of [...BAD_REPLIES, ...records.map((reply) => ({ reply }))]) {
    const mend = app.portal.fail(path, fault);
    await load();
    // The fault is lifted even when the alert does not come, so that it cannot reach into later
    // steps.
    await readAlert(page, UNKNOWN).finally(mend);
    // The next round presses this button, so it has to be back first.
    await page.getByRole('button', { name: 'Try again' }).waitFor();
    // This is the text of a list that is really empty, which a bad reply must not pass for.
    expect(await page.getByText('No more tasks').count()).toBe(0);
  }
}

/** Opens the list with its first load failed, so that "Try again" repeats it. */
async function openFailed(page: Page, button: string, path: PortalPath): Promise<void> {
  const mend = app.portal.fail(path, { reply: null });
  await page.locator('app-common-footer').getByRole('button', { name: button }).click();
  await readAlert(page, UNKNOWN).finally(mend);
}

/**
 * Returns a function, so that it can be handed over as `load`; to press at once, call the result
 * too.
 */
const tryAgain = (page: Page) => () => page.getByRole('button', { name: 'Try again' }).click();

it('offers the home again after each bad layout', async () => {
  // Set before the login, because the home asks for its layout as soon as it opens.
  const mend = app.portal.fail(LAYOUT, { reply: null });
  const page = await app.openAs('maya.ortiz');
  await readAlert(page, UNKNOWN).finally(mend);
  const records = [{ sollant30WidgetsAway: 'none' }, { landing: { sectionContainerList: 5 } }];
  await refusesBadReplies(page, LAYOUT, records, tryAgain(page));
  await tryAgain(page)();
  await page.locator('app-list-state').waitFor({ state: 'detached' });
});

it('never takes a bad reply for an empty list of tasks, nor opens a blank task', async () => {
  const { store } = app.portal;
  const footerMenuPath = 'my-task-todo';
  const entry = { menuId: footerMenuPath, icon: 'Clipboard', footerMenuPath, name: 'To do' };
  // Gives the person a footer with a single entry, and does so before the login, so that the "To
  // do" button is there to press.
  store.records(footerOrders).set(Number(store.person('maya.ortiz')?.id), [entry]);
  const page = await app.openAs('maya.ortiz');
  // Lets the requests of the home finish, so that none of them meets the fault meant for the list.
  await page.waitForLoadState('networkidle');
  await openFailed(page, 'To do', TASKS);
  const records = [{ toDoTasksArray: 'none' }, { toDoTasksArray: { 1: 5 } }];
  await refusesBadReplies(page, TASKS, records, tryAgain(page));
  await tryAgain(page)();

  const card = page.locator('app-my-task-todo').getByText('label 1007');
  // A null reply has a text of its own; the wrongly shaped ones get the general error.
  for (const [reply, text] of [
    [null, 'Cannot find the task.'],
    ['text', UNKNOWN],
    [{ buttonView: {}, taskGrids: 5 }, UNKNOWN],
  ] as const) {
    const mend = app.portal.fail('/mobileTaskListServer/findTask', { reply });
    await card.click();
    await readAlert(page, text).finally(mend);
  }
  // Only one task is open now.
  await card.click();
  // A locator that matches two elements makes this wait fail, so a blank page left by a failed try
  // would be noticed.
  await page.locator('app-perform').waitFor();
});

it('stops a chain of requests at the first bad reply', async () => {
  const FIRST = '/mobileDashBoardServer/enterDashboard';
  const page = await app.openAs('grace.lindt');
  await page.waitForLoadState('networkidle');
  await openFailed(page, 'Tasks', FIRST);
  // Taken after the first failure; the count must stand still through all the rounds, since the
  // list is asked for only after FIRST has succeeded.
  const asked = app.requestsTo(TASKS).length;
  await refusesBadReplies(page, FIRST, [{ landing: 'none' }, { message: '' }], tryAgain(page));
  expect(app.requestsTo(TASKS)).toHaveLength(asked);
});

it('opens no message filter without its rows', async () => {
  const page = await app.openAs('maya.ortiz');
  const reply = { message: '' };
  const mend = app.portal.fail('/mobileSecurityServer/enterMessageFilter', { reply });
  await openFromMenu(page, 'Message Filter');
  await readAlert(page, UNKNOWN).finally(mend);
  // Only one filter is open now.
  await openFromMenu(page, 'Message Filter');
  await page.locator('app-message-filter').waitFor();
});

it('says at each tap that a page cannot be built from the reply', async () => {
  const page = await app.openAs('grace.lindt');
  await page.waitForLoadState('networkidle');
  const reply = { requestTypeItems: 5, mSpecificPageDataList: [] };
  // This fault stays in place, because both taps have to meet it.
  app.portal.fail('/mobileSchedulingServer/enterSubRequestListFromDashboard', { reply });
  // The second tap shows that the error is reported again and not just the first time.
  for (let tap = 0; tap < 2; tap++) {
    await page.locator('app-widget-main').getByRole('button', { name: 'Manage Requests' }).click();
    await readAlert(page, UNKNOWN);
  }
  expect(page.url()).toMatch(/widget-main$/);
});
