/*
 * The tests open a task as a given user, act on it or move between its audit items, and then
 * compare the screen with the records in the portal's store. `act` is the way into the forms: it
 * goes through the action menu of the open task, so the task has to be on screen before it is
 * called. Where something must not happen, such as a save after abandoning, the requests sent to
 * the portal are checked as well.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { storeTasks } from '../portal/areas/tasks/records';
import { taskReviews } from '../portal/areas/tasks/reviews';
import { taskFeedback, taskRequests } from '../portal/areas/tasks/sides';
import { useApp } from './app';
import { openTask, sampleTask, typeAnswer } from './perform-steps';
import { choose, stayOnBack } from './screen-steps';
import { readAlert } from './steps';

const NOOR = 5009;
const app = useApp();

/**
 * The wait at the end matters because the menu is found by the bare tag `ion-modal`; a later step
 * that looks for the same tag could otherwise hit the menu while it closes. The exact name keeps
 * 'Reassign' from also matching 'Reassign All'.
 */
async function act(page: Page, action: string): Promise<void> {
  await page.locator('app-perform').getByRole('button', { name: 'Action' }).click();
  const menu = page.locator('ion-modal');
  await menu.getByRole('button', { name: action, exact: true }).click();
  await menu.waitFor({ state: 'detached' });
}

it('closes the choice of actions together with its task', async () => {
  const page = await openTask(app, 'label 1001', 'grace.lindt');
  await page.locator('app-perform').getByRole('button', { name: 'Action' }).click();
  await page.locator('ion-modal').getByText('Feedback').waitFor();
  await page.waitForTimeout(500);
  // One step back has to take away both the task and the menu lying over it. A menu left behind
  // would fail the last wait.
  await page.goBack();
  await page.locator('app-perform').waitFor({ state: 'detached' });
  await page.locator('ion-modal').waitFor({ state: 'detached' });
});

it('sends a message about a task to the chosen people', async () => {
  const page = await openTask(app, 'label 1001', 'grace.lindt');
  await act(page, 'Feedback');
  const form = page.locator('app-task-message');
  const submit = form.getByRole('button', { name: 'Submit' });
  await submit.click();
  // The form is submitted empty first. The texts are compared as one ordered list, so a missing,
  // extra or moved message fails the test.
  await expect
    .poll(() => form.getByRole('alert').allTextContents())
    .toEqual([
      ...['Type is required.', 'Recipient is required.'],
      ...['Subject is required.', 'Content is required.'],
    ]);
  await form.getByRole('button', { name: /^Type/ }).click();
  await choose(page, 'Suggestion');
  await form.getByRole('button', { name: /^To/ }).click();
  await choose(page, 'Nair, Priya', 'Okafor, Sam');
  // Choosing a person again takes that person off. The first pass ticks two names, this one
  // unticks the first of them, and so a single name is left in the check of the stored message.
  await form.getByRole('button', { name: /^To/ }).click();
  await choose(page, 'Nair, Priya');
  await form.getByLabel('Subject').fill('Labels');
  await form.getByLabel('Content').fill('Print them the evening before.');
  await submit.click();
  await page.getByText('Submitted successfully.').waitFor();
  await form.waitFor({ state: 'detached' });
  const [{ message }] = app.portal.store.records(taskFeedback);
  expect(message).toMatchObject({ messageType: '2', subject: 'Labels' });
  // The stored list carries a `checked` flag for its people, so only the flagged entries count as
  // recipients.
  const receivers = message.receiverList?.filter(({ checked }) => checked);
  expect(receivers?.map(({ name }) => name)).toEqual(['Okafor, Sam']);

  await act(page, 'Feedback');
  await form.getByRole('button', { name: 'Feedback History' }).click();
  await page.locator('app-task-feed-back-history').getByText('the evening before').waitFor();
});

it('reviews a task, and leafs through earlier reviews without skipping one', async () => {
  const page = await openTask(app, 'label 1001', 'grace.lindt');
  await act(page, 'Review');
  const form = page.locator('app-task-review');
  await form.getByRole('button', { name: 'Past Reviews' }).click();
  const past = page.locator('app-task-past-review');
  await past.getByRole('heading', { name: 'Review 1 of 3' }).waitFor();
  const reply = { errorMessage: 'The archive is closed.' };
  // The refused load must not move the position. After `mend()` the same button has to lead from
  // review 1 to review 2; if the position had moved on before the reply, the second press would
  // show review 3.
  const mend = app.portal.fail('/mobileSupTaskServer/findTaskReview', { reply });
  await past.getByRole('button', { name: 'Next Review' }).click();
  await readAlert(page, 'The archive is closed.');
  mend();
  await past.getByRole('button', { name: 'Next Review' }).click();
  await past.getByRole('heading', { name: 'Review 2 of 3' }).waitFor();
  await past.getByRole('button', { name: 'Back' }).click();

  await form.getByRole('button', { name: /^To/ }).click();
  await choose(page, 'Nair, Priya');
  await form.getByLabel('Title').fill('Tags');
  await form.getByLabel('Due in Hours').fill('4');
  for (const _ of [2, 3]) await form.getByRole('button', { name: 'Add' }).click();
  // The text goes to whichever input has the focus. This also checks that Add moves the focus to
  // the new item, here item 3 after two presses.
  await form.locator('input:focus').fill('Who hung them?');
  await form.getByRole('button', { name: 'Delete Item # 2' }).click();
  await form.getByRole('button', { name: 'Add' }).click();
  await form.getByRole('button', { name: 'Submit' }).click();
  await form.waitFor({ state: 'detached' });
  const review = app.portal.store.records(taskReviews).at(-1);
  expect(review).toMatchObject({ title: 'Tags', dueInHours: '4' });
  // 'Item # 3' stands here twice. The item with the text keeps its number when item 2 is deleted,
  // and the item added afterwards is third in the list and gets the same number. The id string
  // therefore does not identify an item.
  expect(review?.items).toEqual([
    { idString: 'Item # 1', name: '' },
    { idString: 'Item # 3', name: 'Who hung them?' },
    { idString: 'Item # 3', name: '' },
  ]);
});

it('reassigns a task to another store, or gives it back', async () => {
  const page = await openTask(app, 'label 1002', 'grace.lindt');
  // The record is taken before anything is changed, and the same object is checked at the end.
  // That works only as long as the store changes its records in place.
  const task = app.portal.store.records(storeTasks).find(({ name }) => name.endsWith('label 1002'));
  await act(page, 'Misassign');
  const misassign = page.locator('app-task-misassign-ex');
  const send = misassign.locator('ion-footer').getByRole('button', { name: 'Misassign' });
  await send.click();
  await readAlert(page, 'Please give a reason.');
  // Of the 300 characters, 255 must remain, so the field itself limits the text and the portal
  // never sees a longer one.
  await misassign.getByLabel('Reason Code').fill('x'.repeat(300));
  await expect.poll(() => misassign.getByLabel('Reason Code').inputValue()).toHaveLength(255);
  await stayOnBack(page);
  await send.click();
  await misassign.waitFor({ state: 'detached' });

  await act(page, 'Reassign All');
  const form = page.locator('app-task-escalate');
  const pick = async (field: RegExp, ...labels: string[]) => {
    await form.getByRole('button', { name: field }).click();
    await choose(page, ...labels);
  };
  // The lookahead leaves out 'Org Level' and 'Org Type', which also start with 'Org '. Without it
  // the locator would match more than one button, and Playwright refuses to click then.
  await pick(/^Org (?!Level|Type)/, 'Maple Street');
  await stayOnBack(page);
  await pick(/^Org Level/, 'Department');
  await pick(/^Org Type/, 'Produce');
  // Going from Department back to Store has to remove the Org Type field that the department level
  // brought with it.
  await pick(/^Org Level/, 'Store');
  await expect.poll(() => form.getByRole('button', { name: /^Org Type/ }).count()).toBe(0);
  await pick(/^Position/, 'Associate');
  await form.getByLabel('E-H').check();
  await form.getByLabel('Herrera, Luis').waitFor();
  await pick(/^Org (?!Level|Type)/, 'Dunvale');
  await form.getByText('Nothing found.').waitFor();
  await form.getByLabel('All').check();
  await form.getByLabel('E-H').check();
  // No step ticks this person, so the form has to make the selection by itself. The person listed
  // for the former org must be gone, or the task could go to somebody of the wrong store.
  await expect.poll(() => form.getByLabel('Haddad, Noor').isChecked()).toBe(true);
  await expect.poll(() => form.getByLabel('Herrera, Luis').count()).toBe(0);
  await form.locator('ion-footer').getByRole('button', { name: 'Reassign' }).click();
  await page.getByText('Submitted successfully.').last().waitFor();
  await form.waitFor({ state: 'detached' });
  expect(task).toMatchObject({ owner: NOOR, store: 121 });
});

it('abandons a task with a reason, and saves nothing of it afterwards', async () => {
  const task = sampleTask(app, 'label 1003');
  const page = await openTask(app, 'label 1003', 'grace.lindt');
  await typeAnswer(page, 'Price on the old tag', '$ 3');
  await act(page, 'Abandon');
  const form = page.locator('app-task-abandon-code');
  await form.getByRole('button', { name: 'Abandon' }).click();
  await expect
    .poll(() => form.getByRole('alert').allTextContents())
    .toEqual(['This field is required.']);
  await form.getByRole('button', { name: /^Reason Code/ }).click();
  await choose(page, 'Goods did not arrive');
  await form.getByRole('button', { name: 'Abandon' }).click();
  await page.locator('app-perform').waitFor({ state: 'detached' });
  // A check for no requests passes at once, even if a save is still about to leave. The pause
  // gives the answer typed above time to show up as a request.
  await page.waitForTimeout(300);
  expect(task.state).toBe('abandoned');
  expect(app.requestsTo('/saveTask')).toEqual([]);
});

it('asks for what the user may not do', async () => {
  const page = await openTask(app, 'label 1001', 'maya.ortiz');
  await act(page, 'Reassign');
  const form = page.locator('app-task-request');
  await form.getByLabel('Content').fill('My shift ends.');
  await stayOnBack(page);
  await form.getByLabel('Reason').fill('Time');
  await form.getByRole('button', { name: 'Submit' }).click();
  // Content and reason are filled in by now, so the assignee has to be the one message.
  await expect
    .poll(() => form.getByRole('alert').allTextContents())
    .toEqual(['New Assignee is required.']);
  await form.getByLabel('New Assignee').fill('Luis');
  await form.getByRole('button', { name: 'Submit' }).click();
  await form.waitFor({ state: 'detached' });
  // `toMatchObject` also compares the length of an array, so the first, refused Submit must not
  // have stored a request.
  expect(app.portal.store.records(taskRequests)).toMatchObject([
    { requestType: 1, misassignee: 'Luis', reason: 'Time', body: 'My shift ends.' },
  ]);
});

it('goes through the items of an audit, each with its own answers and history', async () => {
  const audit = app.portal.store.records(storeTasks).filter(({ auditItems }) => auditItems);
  // The flag is set on the stored records themselves, and before the page opens, so that the app
  // already loads the tasks with it.
  for (const task of audit) Object.assign(task, { onDemand: true });
  const page = await openTask(app, 'Store walk', 'maya.ortiz');
  const task = page.locator('app-perform');
  const answer = task.getByLabel('What would you change first?');
  await typeAnswer(page, 'What would you change first?', 'The light');

  await task.getByRole('button', { name: 'Dairy & Frozen' }).click();
  const items = page.locator('app-audit-items');
  await expect.poll(() => items.getByLabel('Dairy & Frozen').isChecked()).toBe(true);
  // The search has to ignore case: 'PRO' finds 'Produce' and leaves a single radio button.
  await items.getByRole('searchbox').fill('PRO');
  await expect.poll(() => items.getByRole('radio').count()).toBe(1);
  // The page closes with the choice, so there is no radio left for `check` to verify.
  await items.getByLabel('Produce').click();
  await task.getByRole('button', { name: 'Produce' }).waitFor();
  // The same question is asked for the next item too, and its field has to start empty there
  // instead of showing the text of the item before.
  await expect.poll(() => answer.inputValue()).toBe('');
  // Each stored task is turned into text and searched for the answer. Of the three audit tasks
  // only the first, which was open while typing, may contain it.
  expect(audit.map(({ task }) => JSON.stringify(task).includes('The light'))).toEqual([
    true,
    false,
    false,
  ]);

  await task.getByRole('button', { name: 'History' }).first().click();
  const history = page.locator('app-task-history');
  await history.getByRole('heading', { name: 'History(Maple Street)' }).waitFor();
  await history.getByText('The seal was loose.').waitFor();
});
