import type { Locator, Page } from 'playwright-core';
import { footerOrders } from '../portal/areas/session/profile/menus';
import {
  addTask,
  type StoreTask,
  storeTasks,
  type TaskSave,
  taskSaves,
} from '../portal/areas/tasks/records';
import type { Layout, useApp } from './app';
import { click } from './screen-steps';
import { seeClassicHome } from './steps';

type App = ReturnType<typeof useApp>;

/** The two screens on which tasks are performed. */
export const LAYOUTS: readonly Layout[] = ['new', 'classic'];

/** The first open task of this name in the sample store. */
export function sampleTask(app: App, name: string): StoreTask {
  const isIt = (task: StoreTask) => task.name.endsWith(name) && task.state === 'open';
  const task = app.portal.store.records(storeTasks).find(isIt);
  if (!task) throw new Error(`There is no open task "${name}".`);
  return task;
}

/** Adds an open performance of a sample task on top of all lists, for tests that each complete the same task. */
export function repeatTask(app: App, name: string): StoreTask {
  const tasks = app.portal.store.records(storeTasks);
  const { kind, store, owner } = sampleTask(app, name);
  const task = addTask(tasks, { kind, store, owner });
  tasks.unshift(...tasks.splice(-1));
  return task;
}

/** What the portal has received for this task, oldest first. */
export function savesOf(app: App, { nodeDetailId }: StoreTask): TaskSave[] {
  return app.portal.store.records(taskSaves).filter((save) => save.nodeDetailId === nodeDetailId);
}

/** Opens the "To do" list on a new device: from its card on the classic home, or else from the footer. */
export async function openToDo(
  app: App,
  user = 'maya.ortiz',
  layout: Layout = 'new',
): Promise<Page> {
  const { store } = app.portal;
  const footerMenuPath = 'my-task-todo';
  const entry = { menuId: footerMenuPath, icon: 'Clipboard', footerMenuPath, name: 'To do' };
  store.records(footerOrders).set(Number(store.person(user)?.id), [entry]);
  const page = await app.openAs(user, { remember: true, layout });
  if (layout === 'classic') {
    await seeClassicHome(page);
    await page.getByRole('heading', { name: 'On Demand', exact: true }).click();
  } else await page.locator('app-common-footer').getByRole('button', { name: 'To do' }).click();
  return page;
}

/** Opens this sample task on a new device, after putting it on top of the "To do" list. */
export async function openTask(
  app: App,
  name: string,
  user?: string,
  layout?: Layout,
): Promise<Page> {
  const tasks = app.portal.store.records(storeTasks);
  const task = Object.assign(sampleTask(app, name), { onDemand: true });
  // On top of the list, which draws only its first rows.
  tasks.unshift(...tasks.splice(tasks.indexOf(task), 1));
  const page = await openToDo(app, user, layout);
  await openFromToDo(page, name);
  return page;
}

export async function openFromToDo(page: Page, name: string): Promise<void> {
  const list = page.locator('app-my-task-todo');
  await list.getByText(name).first().click();
  await taskScreen(page).waitFor();
}

export function taskScreen(page: Page): Locator {
  return page.locator('app-perform, app-classic-perform');
}

/** The innermost row with this text. */
export function questionRow(page: Page, text: string): Locator {
  return taskScreen(page).locator('[data-s30-qid]', { hasText: text }).last();
}

/** A button of the task screen's header or footer. */
export function press(page: Page, name: string): Promise<void> {
  const frame = taskScreen(page).locator('ion-header, ion-footer');
  return click(frame.getByRole('button', { name, exact: true }));
}

/** The classic layout shows the groups of a task closed. */
export async function openGroup(page: Page, name: string): Promise<void> {
  const head = taskScreen(page).locator('app-group-head', { hasText: name });
  const group = head.locator('[aria-expanded]');
  if ((await group.getAttribute('aria-expanded')) === 'false') await group.click();
}

export function chooseAnswer(page: Page, question: string, label: string): Promise<void> {
  return questionRow(page, question).getByRole('radio', { name: label, exact: true }).click();
}

/** Types into a field that is still blank. */
export async function typeAnswer(page: Page, question: string, answer: string): Promise<void> {
  await questionRow(page, question).locator('input, textarea').first().fill(answer);
  await press(page, 'Done');
}

export async function addPhoto(row: Locator): Promise<void> {
  const page = row.page();
  await row.locator('app-question-attachments > .btn').click();
  const chooser = page.waitForEvent('filechooser');
  await page.locator('ion-modal').getByRole('button', { name: 'Camera' }).click();
  await (await chooser).setFiles('portal/data/documents/cooler.jpg');
  await row.locator('app-attachment-tile').waitFor();
}

/** Answers the alert with this text by one of its buttons. */
export async function answerAlert(page: Page, text: string, button: string): Promise<void> {
  const alert = page.locator('ion-alert', { hasText: text });
  await alert.getByRole('button', { name: button }).click();
  await alert.waitFor({ state: 'detached' });
}

/** Closes the app, and opens it again on the same device. */
export async function reopen(app: App, page: Page): Promise<Page> {
  const device = page.context();
  await page.close();
  await device.setOffline(false);
  const next = await device.newPage();
  await next.goto(app.portal.url);
  return next;
}
