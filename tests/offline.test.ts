/*
 * Runs the app against a portal that the tests control, and checks that answers whose save goes
 * wrong stay on the device and reach the portal later, once. A test types an answer, disturbs the
 * save through a cut network, a faulty reply or an ended session, and then lets the answer
 * through. Two views are compared: sent counts requests, and arrived reads the portal's records.
 * Both search by the answer's text, so a test needs a text that no other test uses.
 */
import type { Page } from 'playwright-core';
import { expect, it, vi } from 'vitest';
import { taskSaves } from '../portal/areas/tasks/records';
import { useApp } from './app';
import { goOffline } from './offline-copy';
import { answerAlert, openTask, openToDo, press, reopen, typeAnswer } from './perform-steps';
import { logIn, openFromMenu, readAlert, seeHome } from './steps';

const SAVE = '/mobileSupTaskServer/saveTask';
const KEPT = 'Task has been saved into local.';
const PRICE = 'Price on the old tag';
const app = useApp();

/** Opens a task on a new device, and answers its one required question. */
async function answerTask(name: string, answer: string): Promise<Page> {
  const page = await openTask(app, name);
  await typeAnswer(page, PRICE, answer);
  return page;
}

const complete = (page: Page) => press(page, 'Complete');

/** How often the app has sent a task with this answer. */
const sent = (answer: string) =>
  app.requestsTo(SAVE).filter((body) => JSON.stringify(body).includes(answer)).length;
const arrived = (answer: string) =>
  app.portal.store.records(taskSaves).filter(({ task }) => JSON.stringify(task).includes(answer));

/** The browser reports a gap in the network, after which the app sends again what waits on the device. */
async function tryAgain(page: Page): Promise<void> {
  // No real gap: that would break the downloads that are still running.
  await page.evaluate(() => {
    for (const type of ['offline', 'online']) dispatchEvent(new Event(type));
  });
}

/** Expects that the portal has the task once, and that the device stops sending it. */
async function seeArrived(page: Page, answer: string): Promise<void> {
  // The pattern has one element, and toMatchObject compares the length of arrays too, so a second
  // record fails here just as a missing one does.
  await vi.waitFor(() => expect(arrived(answer)).toMatchObject([{ done: true }]), 10_000);
  await seeHome(page);
  // A round counts the requests, asks for another attempt and counts again after 300 ms. If the
  // number has grown, expect throws and a new round starts with a new count; the first round
  // without a new request ends the wait.
  await vi.waitFor(async () => {
    const before = sent(answer);
    await tryAgain(page);
    await page.waitForTimeout(300);
    expect(sent(answer)).toBe(before);
  }, 10_000);
  // Looks again, because the attempts above could have made a second record.
  expect(arrived(answer)).toHaveLength(1);
}

async function seeDownloadsEnd(page: Page): Promise<void> {
  const nextScript = () => page.waitForRequest('**/*.js', { timeout: 2000 }).catch(() => null);
  // Each script request that is found starts a new wait; the loop ends when 2 seconds pass without
  // one, as the timeout becomes null.
  while (await nextScript());
}

it('sends a task that was completed without a network at the next start', async () => {
  const page = await answerTask('label 1001', '$ 1.01');
  await goOffline(page);
  await complete(page);
  await page.getByText(KEPT).waitFor();
  await page.locator('app-my-task-todo').getByRole('button', { name: 'Back' }).click();
  await seeHome(page);
  // Gives an unwanted alert time to appear. Without the pause, the count of 0 could be met at once
  // and prove little.
  await page.waitForTimeout(300);
  await expect.poll(() => page.locator('ion-alert').count()).toBe(0);
  await seeArrived(await reopen(app, page), '$ 1.01');
});

it('sends it when the portal is well again', async () => {
  const page = await answerTask('label 1002', '$ 1.02');
  app.portal.fail(SAVE, { status: 503 });
  await complete(page);
  await page.getByText(KEPT).waitFor();
  const mend = app.portal.fail(SAVE, { reply: { message: 'Try again later.' } });
  await tryAgain(page);
  // One request comes from Complete, which met the 503, and one from tryAgain, which got the
  // message. Mending before the second has gone out could let it succeed.
  await vi.waitFor(() => expect(sent('$ 1.02')).toBe(2), 10_000);
  mend();
  await seeArrived(await reopen(app, page), '$ 1.02');
});

/** Opens the task from the list, and chooses what happens to its unsent answers. */
async function decide(page: Page, name: string, choice: string): Promise<void> {
  await page.locator('app-my-task-todo').getByText(name).click();
  await answerAlert(page, 'Unsaved Offline Task', choice);
}

it('offers the answers that wait when their task is opened again, and forgets discarded ones', async () => {
  const page = await answerTask('label 1006', '$ 1.06');
  const mend = app.portal.fail(SAVE, { status: 503 });
  await complete(page);
  await readAlert(page, 'maintenance');
  await press(page, 'Back');
  await decide(page, 'label 1006', 'Restore my answers');
  await readAlert(page, 'maintenance');
  await press(page, 'Back');
  await decide(page, 'label 1006', 'Discard my answers');
  await expect.poll(() => page.getByLabel(PRICE).inputValue()).toBe('');
  mend();
  // Counted after the mend, so that the next attempt would get through if the device still had the
  // answers.
  const before = sent('$ 1.06');
  await tryAgain(page);
  await page.waitForTimeout(500);
  expect([sent('$ 1.06'), arrived('$ 1.06')]).toEqual([before, []]);
});

/** A colleague answers the task before the device with unsent answers is online again. */
async function comeBackAfterColleague(page: Page, name: string): Promise<void> {
  const colleague = await openTask(app, name, 'priya.nair');
  await typeAnswer(colleague, PRICE, 'by Priya');
  await press(colleague, 'Save');
  await colleague.getByText('Task saved successfully').waitFor();
  // The colleague's save has to be in the portal before this. Otherwise the waiting answers could
  // arrive first, and there would be nothing to ask about.
  await page.context().setOffline(false);
  await answerAlert(page, 'Somebody else has answered this task since', 'View');
  await answerAlert(page, 'Unsaved Offline Task', 'Restore my answers');
}

it('sends nothing over what a colleague has answered since, before its user has decided', async () => {
  const page = await answerTask('label 1009', 'by Maya');
  await goOffline(page);
  await complete(page);
  await page.locator('app-my-task-todo').getByText('waits to be sent').waitFor();
  await comeBackAfterColleague(page, 'label 1009');
  // The first Complete ran without a network and does not count. Restoring the answers must not
  // send them either; that is left to the next Complete.
  expect(sent('by Maya')).toBe(0);
  await complete(page);
  await vi.waitFor(() => expect(arrived('by Maya')).toMatchObject([{ done: true }]), 10_000);
});

it('opens no second page for a task that is still on the screen', async () => {
  const page = await answerTask('label 1011', 'saved by Maya');
  await goOffline(page);
  await press(page, 'Save');
  await page.getByText(KEPT).waitFor();
  await comeBackAfterColleague(page, 'label 1011');
  await press(page, 'Back');
  await vi.waitFor(() => expect(arrived('saved by Maya')).toHaveLength(1), 10_000);
  await page.locator('app-my-task-todo').getByRole('button', { name: 'Back' }).click();
  await seeHome(page);
});

it('keeps the answers for their user when others log in on the device', async () => {
  const page = await answerTask('label 1010', '$ 1.10');
  await goOffline(page);
  await complete(page);
  await page.locator('app-my-task-todo').getByRole('button', { name: 'Back' }).click();
  for (const user of ['priya.nair', 'noor.haddad', 'maya.ortiz']) {
    await openFromMenu(page, 'Log Out');
    await page.context().setOffline(false);
    // Looks at what the round before has done: in the second and third rounds, the login and
    // tryAgain of another user must have sent nothing.
    expect(sent('$ 1.10')).toBe(0);
    await logIn(page, { user });
    await seeHome(page);
    await tryAgain(page);
  }
  await seeArrived(page, '$ 1.10');
});

/** Completes a task without a network, after the app has downloaded all the code that it loads in advance. */
async function completeWithoutDownloads(page: Page, name: string, answer: string): Promise<void> {
  const card = page.locator('app-my-task-todo').getByText(name);
  await card.waitFor();
  await seeDownloadsEnd(page);
  // Blocks scripts before the task is opened, so its page, the save and the message must work with
  // code that is already there. Any earlier, it would break the downloads that seeDownloadsEnd
  // waits for.
  await page.route('**/*.js', (route) => route.abort());
  await card.click();
  await typeAnswer(page, PRICE, answer);
  await goOffline(page);
  await complete(page);
  await page.getByText(KEPT).waitFor();
}

it('needs no download after the login to keep a task, nor to log out', async () => {
  const page = await openToDo(app);
  await completeWithoutDownloads(page, 'label 1007', '$ 1.07');
  await page.locator('app-my-task-todo').getByRole('button', { name: 'Back' }).click();
  await openFromMenu(page, 'Log Out');
  await page.getByRole('heading', { name: 'Login' }).waitFor();

  const next = await reopen(app, page);
  await logIn(next);
  await seeArrived(next, '$ 1.07');
});

it('needs none in the classic layout either', async () => {
  const page = await openToDo(app, undefined, 'classic');
  await completeWithoutDownloads(page, 'label 1008', '$ 1.08');
  await seeArrived(await reopen(app, page), '$ 1.08');
});

it('sends it as soon as its user has logged in again when the session had ended', async () => {
  const page = await answerTask('label 1003', '$ 1.03');
  // Requests that are still running could otherwise be the first to meet the ended session,
  // instead of the save.
  await page.waitForLoadState('networkidle');
  app.portal.sessions.endAll();
  await complete(page);
  const question = page.locator('ion-alert', { hasText: 'What you have entered is still here' });
  await question.locator('input').fill('store');
  await question.getByRole('button', { name: 'Login' }).click();
  // There is no tryAgain and no new start here: the login alone has to send the answers.
  await vi.waitFor(() => expect(arrived('$ 1.03')).toMatchObject([{ done: true }]), 10_000);
});

it.each([
  ['before the answers have arrived', '$ 1.04', { delay: 500, drop: true }],
  ['after that, without the reply', '$ 1.05', { delay: 500 }],
])('outlives an app that is closed in the middle of the save: %s', async (_, answer, fault) => {
  // The last two digits pick the task: '$ 1.04' gives 'label 1004'.
  const page = await answerTask(`label 10${answer.slice(-2)}`, answer);
  const mend = app.portal.fail(SAVE, fault);
  await complete(page);
  // The fault holds the save up for 500 ms, and the app is closed once the request is out. In the
  // second case the portal has the answers but the device has no reply, so it may send them again,
  // and seeArrived proves that one record remains.
  await expect.poll(() => sent(answer)).toBe(1);
  mend();
  await seeArrived(await reopen(app, page), answer);
});
