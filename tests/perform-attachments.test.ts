/*
 * Attaches files to a question, or opens a task raised by a sensor, and checks what the portal
 * stores and what the screen shows. The attachment tests add and remove tiles in one row, save,
 * and then read the portal's own task record, which changes with each save. Saving runs in the
 * background of the test, so the record is polled and not read just once.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { everyQuestion } from '../portal/areas/tasks/questions';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { openTask, press, questionRow, sampleTask, savesOf, taskScreen } from './perform-steps';
import { readAlert } from './steps';

const app = useApp();
const QUESTION = 'Anything else about the display?';

async function addFile(page: Page, name: string, content: string): Promise<void> {
  const row = questionRow(page, QUESTION);
  // Counted before the upload, because `nth` starts at 0: with 2 tiles there, `nth(2)` waits for
  // the third, also when its name is already in use.
  const tiles = await row.locator('app-attachment-tile').count();
  await row.getByRole('button', { name: /photo or upload/i }).click();
  // Listening must begin before the click that opens the file chooser, or the event is missed.
  const chooser = page.waitForEvent('filechooser');
  await page.locator('ion-modal').getByRole('button', { name: 'Document' }).click();
  await (await chooser).setFiles({ name, mimeType: 'text/plain', buffer: Buffer.from(content) });
  await row.locator('app-attachment-tile').nth(tiles).waitFor();
}

async function removeFile(page: Page, name: string): Promise<void> {
  // The name must belong to one tile only, since a click on several matches fails.
  const tile = page.locator('app-attachment-tile', { hasText: name });
  await tile.getByRole('button').last().click();
}

it('saves two different files of one name, and not the one that was removed', async () => {
  const task = sampleTask(app, 'Build the weekend display');
  const page = await openTask(app, task.name);
  await addFile(page, 'count.txt', 'first');
  await addFile(page, 'wrong.txt', 'wrong');
  await addFile(page, 'count.txt', 'second');
  await expectAccessible(page);
  await removeFile(page, 'wrong.txt');
  await press(page, 'Save');

  await expect.poll(() => savesOf(app, task)).toHaveLength(1);
  const files = everyQuestion(task.task.rootQuestionLog ?? {}).flatMap(
    (one) => one.attachmentList ?? [],
  );
  // The content is the base64 part of a data URL, after the comma and before any "#": "Zmlyc3Q="
  // gives "first". Comparing contents tells the two files named count.txt apart.
  expect(files.map(({ url }) => atob(url?.split(/[,#]/)[1] ?? ''))).toEqual(['first', 'second']);
});

it('sends a photo once, and removes it, although no answer came to its save', async () => {
  const task = sampleTask(app, 'Build the weekend display');
  // Reads the record at each call, so that polling sees later saves.
  const stored = () =>
    everyQuestion(task.task.rootQuestionLog ?? {}).flatMap((one) => one.attachmentList ?? []);
  const page = await openTask(app, task.name);
  const before = stored().length;
  // The portal stores this save, but its answer never arrives. The app therefore cannot know that
  // the file is there already.
  const heal = app.portal.fail('/mobileSupTaskServer/saveTask', { dropAnswer: true });
  await addFile(page, 'lost.txt', 'lost');
  await press(page, 'Save');
  await expect.poll(stored).toHaveLength(before + 1);
  await readAlert(page, 'Unable to connect');
  heal();
  await press(page, 'Save');
  // Waits for the second save to arrive. The count below would also hold before it, and prove
  // nothing.
  await expect.poll(() => savesOf(app, task).length).toBeGreaterThan(1);
  expect(stored()).toHaveLength(before + 1);

  await removeFile(page, 'lost.txt');
  await press(page, 'Save');
  await expect.poll(stored).toHaveLength(before);
});

it("shows a sensor's readings and resources beside the task that it raised", async () => {
  const page = await app.openAs('grace.lindt');
  // Passes on the portal's real answer and replaces only the address of the map. Set up before the
  // task is opened, so that the first request is caught as well.
  await page.route('**/getSelectedSensorHistory', async (route) => {
    const response = await route.fetch();
    const tamRisMapSrc = `${app.portal.url}documents/cleaning-plan.pdf`;
    const json = { ...((await response.json()) as object), tamRisMapSrc };
    await route.fulfill({ response, json });
  });
  await page.getByRole('button', { name: 'Tasks', exact: true }).click();
  await page.getByRole('button', { name: /Cold room 2/ }).click();
  const screen = taskScreen(page);
  await screen.getByRole('radio', { name: 'History' }).check();
  // The chart may be drawn as a canvas or as SVG; either will do.
  await screen.locator('app-sensor-history :is(canvas, svg)').first().waitFor();
  await expectAccessible(page);
  await screen.getByRole('radio', { name: 'Resources' }).check();
  await screen.getByText('Cleaning plan.pdf').waitFor();
  await screen.getByRole('button', { name: 'Map' }).locator('canvas').first().waitFor();
  await screen.getByRole('radio', { name: 'Perform' }).check();
  await screen.locator('[data-s30-qid]').first().waitFor();
});
