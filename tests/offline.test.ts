import type { Page } from 'playwright-core';
import { expect, it, vi } from 'vitest';
import { taskSaves } from '../portal/areas/tasks/records';
import { useApp } from './app';
import { openTask, openToDo, press, reopen, typeAnswer } from './perform-steps';
import { logIn, openFromMenu, readAlert, seeHome } from './steps';

const SAVE = '/mobileSupTaskServer/saveTask';
const KEPT = 'Task has been saved into local.';
const PRICE = 'Price on the old tag';
const app = useApp();

/** A task on the screen of a new device, with its one required answer. */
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

/** The network goes and comes back, and the app tries again whatever waits on the device. */
async function tryAgain(page: Page): Promise<void> {
  await page.context().setOffline(true);
  await page.context().setOffline(false);
}

/** The portal has the task, once, and in the end the device sends it no more. */
async function seeArrived(page: Page, answer: string): Promise<void> {
  await vi.waitFor(() => expect(arrived(answer)).toMatchObject([{ done: true }]), 10_000);
  await seeHome(page);
  await vi.waitFor(async () => {
    const before = sent(answer);
    await tryAgain(page);
    await page.waitForTimeout(300);
    expect(sent(answer)).toBe(before);
  }, 10_000);
  expect(arrived(answer)).toHaveLength(1);
}

async function seeDownloadsEnd(page: Page): Promise<void> {
  const nextScript = () => page.waitForRequest('**/*.js', { timeout: 2000 }).catch(() => null);
  while (await nextScript());
}

it('sends a task that was completed without a network at the next start', async () => {
  const page = await answerTask('label 1001', '$ 1.01');
  await page.context().setOffline(true);
  await complete(page);
  await page.getByText(KEPT).waitFor();
  await page.locator('app-my-task-todo').getByRole('button', { name: 'Back' }).click();
  await seeHome(page);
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
  await vi.waitFor(() => expect(sent('$ 1.02')).toBe(2), 10_000);
  mend();
  await seeArrived(await reopen(app, page), '$ 1.02');
});

it('offers the answers that wait when their task is opened again', async () => {
  const page = await answerTask('label 1006', '$ 1.06');
  const mend = app.portal.fail(SAVE, { status: 503 });
  await complete(page);
  await readAlert(page, 'maintenance');
  mend();
  const openAgain = async (answer: string) => {
    await press(page, 'Back');
    await page.locator('app-my-task-todo').getByText('label 1006').click();
    const question = page.locator('ion-alert', { hasText: 'Unsaved Offline Task' });
    await question.getByRole('button', { name: answer }).click();
    await question.waitFor({ state: 'detached' });
  };
  await openAgain('Cancel');
  await expect.poll(() => page.getByLabel(PRICE).inputValue()).toBe('');
  await openAgain('Yes');
  await vi.waitFor(() => expect(arrived('$ 1.06')).toMatchObject([{ done: true }]), 10_000);
});

/** Completes a task without a network, after the login has fetched all the code that it will ever get. */
async function completeWithoutDownloads(page: Page, name: string, answer: string): Promise<void> {
  const card = page.locator('app-my-task-todo').getByText(name);
  await card.waitFor();
  await seeDownloadsEnd(page);
  await page.route('**/*.js', (route) => route.abort());
  await card.click();
  await typeAnswer(page, PRICE, answer);
  await page.context().setOffline(true);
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

it('sends it after the next login when the session had ended', async () => {
  const page = await answerTask('label 1003', '$ 1.03');
  await page.waitForLoadState('networkidle');
  app.portal.sessions.endAll();
  await complete(page);
  await readAlert(page, 'Login Failed');
  const next = await reopen(app, page);
  await readAlert(next, 'Login Failed');
  await logIn(next);
  await seeArrived(next, '$ 1.03');
});

it.each([
  ['before the answers have arrived', '$ 1.04', { delay: 500, drop: true }],
  ['after that, without the reply', '$ 1.05', { delay: 500 }],
])('outlives an app that is closed in the middle of the save: %s', async (_, answer, fault) => {
  const page = await answerTask(`label 10${answer.slice(-2)}`, answer);
  const mend = app.portal.fail(SAVE, fault);
  await complete(page);
  await expect.poll(() => sent(answer)).toBe(1);
  mend();
  const next = await reopen(app, page);
  await vi.waitFor(() => expect(sent(answer)).toBe(2), 10_000);
  await seeArrived(next, answer);
});
