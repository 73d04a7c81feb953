/*
 * Fills in the form for a new store task as a supervisor, and checks what becomes of it in the
 * records of the portal. openForm leads from the home to the form and returns its locator, to
 * which most later steps are bound; lists, wheels and the preview open outside it and are looked
 * up on the page. The tests cover a complete task with all refusals on the way, a submission whose
 * answer gets lost, and a choice of recipients that depends on the start.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { storeTasks } from '../portal/areas/tasks/records';
import { useApp } from './app';
import { choose, stayOnBack } from './screen-steps';
import { readAlert } from './steps';

const app = useApp();
/**
 * The content comes from memory, so no file has to exist on the disk.
 */
const FILE = { name: 'plan.pdf', mimeType: 'application/pdf', buffer: Buffer.from('plan') };

async function openForm(page: Page): Promise<Locator> {
  await page.getByRole('button', { name: 'More', exact: true }).click();
  await page.getByRole('button', { name: 'New task' }).click();
  return page.locator('app-create-new-store-task');
}

it('makes a task for the people who are shown, after a look at it', async () => {
  const page = await app.openAs('grace.lindt');
  const form = await openForm(page);
  const submit = form.getByRole('button', { name: 'Submit' });
  await submit.click();
  await readAlert(page, 'A question is required');

  await form.getByLabel('Task Name').fill('Wipe the deli scale');
  await stayOnBack(page);
  // Once more with the browser's own way back, which has to be held up just like the button in the
  // app.
  await stayOnBack(page, () => page.goBack());
  const attach = form.getByRole('button', { name: 'Take Photo or Upload File' });
  await attach.click();
  // The wait starts before the click, because the event could otherwise be over before anyone
  // listens. For the same reason, the request is awaited further down from before the submission.
  const chooser = page.waitForEvent('filechooser');
  await page.locator('ion-modal').getByRole('button', { name: 'Document' }).click();
  await (await chooser).setFiles(FILE);
  await form.getByText('plan.pdf').waitFor();
  await attach.click();
  await readAlert(page, 'only one attachment');

  await form.getByRole('button', { name: /^Estimated task time/ }).click();
  const wheels = page.locator('app-estimated-time');
  // 24 hours and 59 minutes are 24 × 60 + 59 = 1499 minutes, the actorDuration expected in the
  // request.
  await wheels.getByLabel('Hours').selectOption('24');
  await wheels.getByLabel('Minutes').selectOption('59');
  await wheels.getByRole('button', { name: 'Apply' }).click();
  await form.getByText('24:59').waitFor();

  const recipients = form.getByRole('button', { name: 'Add/Manage Recipients' });
  await recipients.click();
  await choose(page, 'Nair, Priya', 'Ruiz, Ana', 'Ortiz, Maya');
  await form.getByRole('button', { name: 'Remove Ruiz, Ana' }).click();
  await recipients.click();
  // Maya is already chosen, so choosing her again takes her out. With Ana removed on the form,
  // only Priya is left, and she must be the only owner in the end.
  await choose(page, 'Ortiz, Maya');

  await form.getByRole('button', { name: 'Add Question' }).click();
  await form.getByLabel('Question', { exact: true }).fill('What was under it?');
  await submit.click();
  await readAlert(page, 'missing a response template');
  await form.getByRole('button', { name: /^Answer/ }).click();
  await choose(page, 'Text');

  await form.getByRole('button', { name: 'Preview' }).click();
  const preview = page.locator('app-perform');
  await preview.getByText('What was under it?').waitFor();
  // Nothing in the preview may be editable, and there is no footer. The question is awaited first,
  // since an empty page would give a count of 0 as well.
  await expect
    .poll(() => preview.locator(':is(input, textarea):read-write, ion-footer').count())
    .toBe(0);
  await preview.getByRole('button', { name: 'Back' }).click();
  await preview.waitFor({ state: 'detached' });

  const request = page.waitForRequest('**/saveStoreTask');
  // A double click must not make two tasks: the list of owners below has room for just one.
  await submit.dblclick();
  await page.getByText('Save Store Task Successfully.').waitFor();
  await form.waitFor({ state: 'detached' });
  expect((await request).postDataJSON()).toMatchObject({
    actorDuration: 1499,
    attachment: { attachmentFile: 'plan.pdf' },
  });
  const { store } = app.portal;
  const made = store.records(storeTasks).filter(({ name }) => name === 'Wipe the deli scale');
  expect(made.map(({ owner }) => owner)).toEqual([store.person('priya.nair')?.id]);
});

it('makes one task that starts now, though it was sent again minutes after a lost reply', async () => {
  // As in the store, whose day the portal proposes as the end.
  const page = await app.openAs('grace.lindt', { timezoneId: 'America/Chicago' });
  const form = await openForm(page);
  await form.getByLabel('Now').check();
  await form.getByRole('button', { name: 'Add/Manage Recipients' }).click();
  await choose(page, 'Nair, Priya');
  await stayOnBack(page);
  await form.getByLabel('Task Name').fill('Sweep the dock');
  await form.getByRole('button', { name: 'Add Question' }).click();
  await form.getByLabel('Question', { exact: true }).fill('Is it clean?');
  await form.getByRole('button', { name: /^Answer/ }).click();
  await choose(page, 'Text');

  // The portal makes the task but its answer is dropped, so the app cannot know that it succeeded
  // and keeps the form open for another attempt.
  const mend = app.portal.fail('/mobileSupTaskServer/saveStoreTask', { dropAnswer: true });
  await form.getByRole('button', { name: 'Submit' }).click();
  await readAlert(page, 'No answer came back');
  mend();
  // Puts the page's time two minutes ahead. The second submission of a task that starts now thus
  // comes at another time, and must still not become a second task.
  await page.clock.setFixedTime(Date.now() + 2 * 60_000);
  await form.getByRole('button', { name: 'Submit' }).click();
  await form.waitFor({ state: 'detached' });
  const tasks = app.portal.store.records(storeTasks);
  expect(tasks.filter(({ name }) => name === 'Sweep the dock')).toHaveLength(1);
});

it('offers everybody again when the task starts later after all', async () => {
  const page = await app.openAs('grace.lindt');
  const form = await openForm(page);
  const assignment = form.getByRole('button', { name: /^Employee Assignment/ });
  // Counts the people on offer and cancels, so that the form stays unchanged. count() does not
  // wait, so a name that is in both the full and the shorter list has to appear first.
  const offered = async () => {
    await form.getByRole('button', { name: 'Add/Manage Recipients' }).click();
    const sheet = page.locator('ion-modal');
    await sheet.getByText('Ortiz, Maya').waitFor();
    const names = await sheet.getByRole('checkbox').count();
    await sheet.getByRole('button', { name: 'Cancel' }).click();
    await sheet.waitFor({ state: 'detached' });
    return names;
  };
  const everybody = await offered();
  await form.getByLabel('Now').check();
  await assignment.click();
  await choose(page, 'Who is clocked in');
  expect(await offered()).toBeLessThan(everybody);
  await form.getByLabel('Now').uncheck();
  await assignment.click();
  // Nobody is named here, so the full list must come back without a new choice, as many people as
  // at the beginning.
  await choose(page);
  expect(await offered()).toBe(everybody);
});
