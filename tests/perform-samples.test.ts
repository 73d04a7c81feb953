/*
 * Completes one performance of every sample task on a single page, once online and once offline,
 * and checks that the portal gets exactly one finished save for each. The tasks are put on top of
 * the list first and then worked through one by one: only required questions are answered, each in
 * the way its format asks for, followed by a signature where the task wants one. The network is
 * switched around these steps, and is always back before the portal's records are read.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import type {} from '@app/device/simulated/simulated-phone';
import { isPhotoRequired } from '@app/domain/perform/attachment-rules';
import { readingOf } from '@app/domain/perform/controls';
import { QuestionFormatType, type QuestionLog } from '@app/domain/tasks/question-log';
import { RULE_KINDS } from '../portal/areas/perform/kinds';
import { KINDS } from '../portal/areas/tasks/kinds';
import { everyQuestion } from '../portal/areas/tasks/questions';
import { addTask, type StoreTask, storeTasks } from '../portal/areas/tasks/records';
import { useApp } from './app';
import { addPhoto, openFromToDo, openToDo, press, savesOf, taskScreen } from './perform-steps';
import { readAlert } from './steps';

/** There are many sample tasks, and other tests run at the same time. */
const LONG_MS = 180_000;

const app = useApp({ device: 'android' });

/** Adds a new performance of every sample task on top of the "To do" list. */
function everySampleTask(): StoreTask[] {
  const { store } = app.portal;
  const tasks = store.records(storeTasks);
  const owner = store.person('maya.ortiz')?.id ?? null;
  // Both sets are joined by key, so a kind in `RULE_KINDS` takes the place of one with the same
  // key in `KINDS`.
  const added = Object.values({ ...KINDS, ...RULE_KINDS }).map((kind) =>
    addTask(tasks, { kind, store: 118, owner, onDemand: true }),
  );
  // The new tasks stand at the end of the list; this moves them to the front in their own order.
  tasks.unshift(...tasks.splice(-added.length));
  return added;
}

/** True for the simulated probe and camera: they need the network, since a browser downloads their code. */
function needsDevice(question: QuestionLog): boolean {
  return readingOf(question) === 'temperature' || isPhotoRequired(question);
}

async function answer(row: Locator, question: QuestionLog): Promise<void> {
  const page = row.page();
  if (readingOf(question) === 'temperature') await takeTemperature(row);
  else if (await row.getByRole('radio').count()) await row.getByRole('radio').first().tap();
  else if (question.optionList) {
    await row.locator('[aria-haspopup]').tap();
    await page.locator('ion-modal app-option-list button').first().tap();
    await page.locator('ion-modal').waitFor({ state: 'detached' });
  } else {
    // Fills in the second part of the rule, so "x|5|9" gives "5". If it is missing or blank, "7"
    // is typed.
    const least = question.inputvalidation?.split('|')[1];
    await row.locator('input, textarea').fill(least || '7');
    // A field for a short value needs no Done.
    if (question.formatType !== QuestionFormatType.VALUE) await press(page, 'Done');
  }
  if (isPhotoRequired(question)) await addPhoto(row);
}

async function takeTemperature(row: Locator): Promise<void> {
  const page = row.page();
  // Set before the sheet opens, so that the first measurement already has this value.
  await page.evaluate(() => {
    for (const probe of window.kerovaDevice?.bluetooth.probes ?? []) probe.celsius = 3;
  });
  await row.getByRole('button', { name: 'Take Temperature' }).tap();
  const sheet = page.locator('app-temperature');
  const probe = page.getByRole('button', { name: 'Thermapen' });
  const submit = sheet.locator('.submit:enabled');
  // The sheet either asks for a probe or goes straight to measuring with one chosen before.
  // Waiting for whichever comes first makes the count below reliable.
  await probe.or(submit).first().waitFor();
  if (await probe.count()) await probe.tap();
  await submit.tap();
  await sheet.waitFor({ state: 'detached' });
}

/** Signs by name, or by the date of birth. */
async function sign(page: Page, signatureType: string): Promise<void> {
  const signature = page.locator('app-task-signature');
  if (signatureType === '0') await signature.getByRole('textbox').fill('Maya Ortiz');
  else {
    await signature.locator('date-picker-box button').tap();
    await page.locator('ion-modal [aria-current=date]').tap();
    await page.locator('ion-modal .choices > .primary').tap();
    await page.locator('ion-modal').waitFor({ state: 'detached' });
  }
  await signature.getByRole('button', { name: 'Submit' }).click();
}

it.each([
  ['online', false],
  ['offline', true],
])(
  'completes every sample task in the classic layout, %s',
  async (_, isOffline) => {
    const tasks = everySampleTask();
    const page = await openToDo(app, 'maya.ortiz', 'classic');
    for (const task of tasks) {
      await openFromToDo(page, task.name);
      const required = everyQuestion(task.task.rootQuestionLog ?? {}).filter((one) => one.critical);
      // Answers are given offline too, unless a required question of this task needs the probe or
      // the camera.
      await page.context().setOffline(isOffline && !required.some(needsDevice));
      for (const question of required) {
        const row = taskScreen(page).locator(
          `app-question-row[data-s30-qid="${question.questionId}"]`,
        );
        // In the classic layout a closed group does not draw its rows.
        if (!(await row.count())) {
          // `Complete` leads to the missing answer, and opens the group that hides it.
          await press(page, 'Complete');
          await readAlert(page, /required/);
        }
        await answer(row, question);
      }
      // Tasks answered online because of a device are now taken offline as well, so in that run
      // every completion happens without a network.
      await page.context().setOffline(isOffline);
      await press(page, 'Complete');
      const { signatureType } = task.task;
      if (signatureType) await sign(page, signatureType);
      // The screen must close without waiting for the portal.
      await taskScreen(page).waitFor({ state: 'detached' });
      // Back online, the app can deliver the save that it held back.
      await page.context().setOffline(false);
      // Comparing the whole list also rules out a second save of the same task.
      await expect.poll(() => savesOf(app, task)).toMatchObject([{ done: true }]);
    }
  },
  LONG_MS,
);
