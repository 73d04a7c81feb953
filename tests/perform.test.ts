/*
 * Plays through the task screen in a browser page and compares what it shows with what the portal
 * behind `app` has received. A test takes a task object out of the portal, opens it on the page,
 * answers questions with the shared steps and then reads savesOf or the task itself. The portal's
 * objects are in reach of the test, so several tests alter a task directly; questions have to be
 * altered before openTask, because the page then shows what it was given. The later tests cut the
 * network and check what is caught up on afterwards.
 */
import { expect, it, vi } from 'vitest';
import type { Page } from 'playwright-core';
import { MOVE_TRIGGER } from '../portal/areas/tasks/kinds';
import { everyQuestion } from '../portal/areas/tasks/questions';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { goOffline } from './offline-copy';
import {
  addPhoto,
  answerAlert,
  chooseAnswer,
  LAYOUTS,
  openFromToDo,
  openGroup,
  openTask,
  press,
  questionRow,
  reopen,
  repeatTask,
  sampleTask,
  savesOf,
  taskScreen,
  typeAnswer,
} from './perform-steps';
import { click } from './screen-steps';
import { logIn, readAlert, seeHome } from './steps';

const app = useApp();

/**
 * Waits until the screen is gone from the DOM; one that is merely hidden does not count as left.
 */
const seeLeft = (page: Page) => taskScreen(page).waitFor({ state: 'detached' });
/**
 * Asks for the level 1 heading, because a parent task also has a button with the name of its
 * triggered task, and that must not pass for the opened task.
 */
const seeTitle = (page: Page, name: string) =>
  taskScreen(page).getByRole('heading', { name, level: 1 }).waitFor();
const progress = (page: Page) => taskScreen(page).locator('ion-header .figure');

it('completes a task from the first question to the signature', async () => {
  const task = sampleTask(app, 'Cash drawer count');
  const page = await openTask(app, task.name);
  await expectAccessible(page);
  await press(page, 'Complete');
  // The s flag lets the dot match line breaks, so the message and the name of the question may
  // stand on different lines.
  await readAlert(page, /Please answer this required question.*Notes and coins/s);
  await typeAnswer(page, 'Notes and coins', '412');
  // One answer of two is in, so the second one is still needed before Complete can lead on to the
  // signature.
  await progress(page).getByText('1/2').waitFor();
  await chooseAnswer(page, 'Does the sum match', 'Yes');
  await press(page, 'Complete');

  const signature = page.locator('app-task-signature');
  await signature.getByRole('textbox').fill('Maya Ortiz');
  await signature.getByRole('button', { name: 'Submit' }).click();
  await seeLeft(page);
  // A surplus save would arrive a little after the screen has closed. Without this pause the
  // counts below could be taken before it.
  await page.waitForTimeout(300);
  expect(savesOf(app, task)).toMatchObject([
    { done: true, task: { signatureValue: 'Maya Ortiz' } },
  ]);
  // Counts the requests to this address whichever task they carry, while savesOf is asked about
  // this one task.
  expect(app.requestsTo('/saveTask')).toHaveLength(1);
});

it('shows a completed task read-only, without buttons', async () => {
  const task = sampleTask(app, 'Age check refresher');
  const page = await openTask(app, task.name);
  await chooseAnswer(page, 'Did you read', 'Yes');
  // Listens before Back is pressed, since a response that came in earlier than the listener would
  // be missed.
  const reloaded = page.waitForResponse('**/findSow2Data');
  await press(page, 'Back');
  await reloaded;
  await expect.poll(() => savesOf(app, task)).toHaveLength(1);
  // Completes the task on the portal's own object, without Complete on the page, and only after
  // the answer has been saved and the awaited response is in.
  task.state = 'completed';
  await openFromToDo(page, task.name);
  const radios = taskScreen(page).getByRole('radio');
  await expect.poll(() => radios.first().isChecked()).toBe(true);
  // The second option was not chosen, so this shows that the other answers are locked too.
  await expect.poll(() => radios.nth(1).isDisabled()).toBe(true);
  await expect.poll(() => taskScreen(page).locator('ion-footer').count()).toBe(0);
});

it('saves once on leaving, by whichever way, and only what has changed', async () => {
  const task = sampleTask(app, 'label 1001');
  const page = await openTask(app, task.name);
  // Nothing was entered on this first visit, so leaving it must not save. A save here would make
  // two entries in the list that the last line expects to hold one.
  await press(page, 'Back');
  await seeLeft(page);
  await openFromToDo(page, task.name);
  await questionRow(page, 'Price on the old tag').getByRole('textbox').fill('$ 2.49');
  // Leaves through the browser's history this time instead of the screen's own button; the changed
  // price has to be saved all the same.
  await page.goBack();
  await page.getByText('Task saved successfully.').waitFor();
  await openFromToDo(page, task.name);
  await taskScreen(page).getByText('$ 2.49').waitFor();
  expect(savesOf(app, task)).toMatchObject([{ done: false }]);
});

it('brings the answers to the portal before a logout ends the session', async () => {
  const task = sampleTask(app, 'label 1010');
  const page = await openTask(app, task.name, undefined, 'classic');
  await typeAnswer(page, 'Price on the old tag', '$ 3.10');
  await press(page, 'Open profile menu');
  await page.locator('ion-menu').getByRole('button', { name: 'Log Out' }).click();
  await page.getByRole('heading', { name: 'Login' }).waitFor();
  await seeLeft(page);
  // Read without polling: by the time the login page shows, the save must already have reached the
  // portal.
  expect(savesOf(app, task)).toMatchObject([{ done: false }]);
  await logIn(page);
  await seeHome(page);
  expect(await page.locator('ion-alert').count()).toBe(0);
});

it.each(LAYOUTS)(
  'goes into a triggered task and back, and does not complete the parent without it (%s)',
  async (layout) => {
    const task = repeatTask(app, 'Bakery opening checklist');
    // Only `critical` is cleared here. The compliance criteria stay, which is why each Complete on
    // the parent first has to get past the "out of compliance" alert.
    for (const question of everyQuestion(task.task.rootQuestionLog ?? {}))
      question.critical = false;
    const page = await openTask(app, task.name, undefined, layout);
    await openGroup(page, 'Oven');
    await expectAccessible(page);
    await chooseAnswer(page, 'Trays', 'Damaged');
    // The answer alone opens the triggered task; no button is pressed in between.
    await seeTitle(page, 'Report the damaged tray');
    await typeAnswer(page, 'Number on the tray', '17');
    await page.goBack();
    await expect.poll(() => savesOf(app, task)).toHaveLength(1);

    await openFromToDo(page, task.name);
    await openGroup(page, 'Oven');
    await click(taskScreen(page).getByRole('button', { name: 'Report the damaged tray' }));
    // Save closes the triggered task without completing it, so the parent's next Complete must
    // still be held up by it.
    await press(page, 'Save');
    await seeTitle(page, task.name);
    const complete = async () => {
      await press(page, 'Complete');
      await answerAlert(page, 'out of compliance', 'Yes');
    };
    await complete();
    await answerAlert(page, 'until the task Report the damaged tray', 'Complete this task');
    // The number was typed on the first visit and has to have survived both the way back and Save.
    // The exact match keeps a longer text containing 17 from passing.
    await taskScreen(page).getByText('17', { exact: true }).waitFor();
    await typeAnswer(page, 'What is broken?', 'The rim');
    await press(page, 'Complete');
    await seeTitle(page, task.name);
    await complete();
    await seeLeft(page);
    // Entry 0 is the save made on leaving earlier. That the completed one is entry 1 also shows
    // that the refused Complete sent no save of the parent.
    const { done, task: saved } = savesOf(app, task)[1];
    expect(done).toBe(true);
    // The answer was given in the triggered task but must be found inside the parent's log; at
    // which depth does not matter, hence the search in the text.
    expect(JSON.stringify(saved.rootQuestionLog)).toContain('The rim');
  },
);

it('raises a task that was due offline, and goes on with its parent after it', async () => {
  const task = repeatTask(app, 'Bakery opening checklist');
  for (const question of everyQuestion(task.task.rootQuestionLog ?? {})) {
    // With the criteria gone as well, "Damaged" brings up no compliance alert that would have to
    // be answered before Complete.
    Object.assign(question, { critical: false, complianceCriteria: null });
    // Redirects only questions that already trigger something. The task behind MOVE_TRIGGER is the
    // one about moving dairy that opens further down.
    if (question.immediateTriggerIds) question.immediateTriggerIds = `2=${MOVE_TRIGGER}`;
  }
  const page = await openTask(app, task.name);
  await goOffline(page);
  await chooseAnswer(page, 'Trays', 'Damaged');
  await readAlert(page, 'when the connection is restored');
  await press(page, 'Complete');
  await readAlert(page, 'in offline mode');
  // The return of the network is enough to bring up the alert about the follow-up. "Later" puts it
  // off, so the next Complete leads into the follow-up instead of out of the parent.
  await page.context().setOffline(false);
  await answerAlert(page, 'needs a follow-up task', 'Later');
  await press(page, 'Complete');
  await seeTitle(page, 'Move dairy to the back-up cooler');
  await questionRow(page, 'Cases moved').getByRole('textbox').fill('3');
  await chooseAnswer(page, 'maintenance', 'Yes');
  await press(page, 'Complete');
  await seeTitle(page, task.name);
  await press(page, 'Complete');
  await seeLeft(page);
  // The follow-up was announced offline, put off and opened later, yet it may exist only once at
  // the portal.
  expect([task.state, task.triggered.length]).toEqual(['completed', 1]);
});

it('jumps through the outline of a long task, and filters its questions', async () => {
  const page = await openTask(app, 'Quarterly shelf audit');
  await chooseAnswer(page, '1.1.', 'Yes');
  // One question has just been answered and 499 are left, so the audit has 500. The button filters
  // the list, and the answered question must drop out of it.
  await taskScreen(page).getByRole('button', { name: 'Unanswered 499' }).click();
  await questionRow(page, '1.1.').waitFor({ state: 'detached' });
  await press(page, 'Outline');
  await page.locator('app-outline').getByRole('button', { name: 'Aisle 20' }).click();
  const heading = questionRow(page, '20.1.').locator('h3');
  // Repeats the measurement for up to five seconds, because the list may still be scrolling.
  await vi.waitFor(async () => {
    const view = await taskScreen(page).locator('ion-content').boundingBox();
    const box = await heading.boundingBox();
    // An element that is not laid out has no box; its middle becomes NaN, the comparison fails and
    // the measurement is repeated. For example, a view at 56 with height 600 has its middle at
    // 356, a heading at 340 with height 24 at 352, and a distance of 4 passes.
    const middle = (area: typeof box) => (area?.y ?? NaN) + (area?.height ?? 0) / 2;
    expect(Math.abs(middle(box) - middle(view))).toBeLessThan(20);
  }, 5000);
});

it('brings a task with photos that was completed offline to the portal, once', async () => {
  const task = sampleTask(app, 'Build the weekend display');
  const page = await openTask(app, task.name);
  await goOffline(page);
  await chooseAnswer(page, 'Is the display built', 'Yes');
  await chooseAnswer(page, 'Did all goods arrive', 'Yes');
  await press(page, 'Complete');
  await readAlert(page, 'A photo is required');
  await addPhoto(questionRow(page, 'Is the display built'));
  // This photo belongs to a question that has been given no answer, and it must reach the portal
  // as well.
  await addPhoto(questionRow(page, 'Anything else'));
  await press(page, 'Complete');
  await page.getByText('Task has been saved into local.').waitFor();
  await seeLeft(page);

  const next = await reopen(app, page);
  await seeHome(next);
  // The reopened app sends the task by itself, which may take a while. The list must match in
  // length too, so a second delivery would fail.
  await vi.waitFor(() => expect(savesOf(app, task)).toMatchObject([{ done: true }]), 10_000);
  const photos = everyQuestion(task.task.rootQuestionLog ?? {}).flatMap(
    (one) => one.attachmentList ?? [],
  );
  // The first 15 characters are exactly "data:image/jpeg", so this checks that both photos arrived
  // as image data and not as references to files on the phone.
  expect(photos.map(({ url }) => url?.slice(0, 15))).toEqual([
    'data:image/jpeg',
    'data:image/jpeg',
  ]);
});
