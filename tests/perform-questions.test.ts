/*
 * Answers whole tasks question by question, completes them, and compares what the portal stored
 * with what was tapped and typed. Two devices load their lists before anything is answered: the
 * first performs the task, and the second opens it afterwards from its older list and must show
 * the same answers, with nothing left to change. As long lists draw only part of their rows, a row
 * is scrolled to before it is used. The helpers for sheets wait until these are gone, so the order
 * of steps within a test matters.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it, vi } from 'vitest';
import { allQuestions, rootsOf } from '@app/domain/perform/question-tree';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { storeTasks, taskSaves } from '../portal/areas/tasks/records';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { openToDo, sampleTask } from './perform-steps';
import { LOAF, MILK, YOGURT } from './production-steps';
import { readAlert } from './steps';

const app = useApp();

/** Opens the task on one device. Returns also a way to open it later on a second device, whose list is older. */
async function openTask(name: string): Promise<[Page, () => Promise<Page>]> {
  const tasks = app.portal.store.records(storeTasks);
  const task = Object.assign(sampleTask(app, name), { onDemand: true });
  // On top of the list, since scrolling to the task would take most of the test's time.
  tasks.unshift(...tasks.splice(tasks.indexOf(task), 1));
  // Both devices load the list before the first answer. Opened later, the second would already get
  // the finished task.
  const page = await openToDo(app);
  const other = await openToDo(app);
  const open = async (device: Page) => {
    const list = device.locator('app-my-task-todo');
    await (await scrolledTo(list.getByText(name), list)).tap();
    await device.locator('app-question-row').first().waitFor();
    return device;
  };
  // The second list must have arrived before the first device begins, or it would not be the older
  // one.
  await other.locator('app-my-task-todo .list-block').first().waitFor();
  return [await open(page), () => open(other)];
}

/** Scrolls down to the target, since long lists draw their rows only as they come near. */
async function scrolledTo(target: Locator, list: Locator): Promise<Locator> {
  // Throwing makes `waitFor` try again: each round looks for the target and, if it is not drawn,
  // scrolls 400 pixels further, for up to 10 seconds. It never scrolls up, so rows should be asked
  // for from top to bottom.
  await vi.waitFor(async () => {
    if (await target.count()) return;
    await list.evaluate((element) => {
      // The list may lie inside the scrolling content, or contain it. What really scrolls is an
      // element in the shadow root of `ion-content`.
      const content = element.closest('ion-content') ?? element.querySelector('ion-content');
      content?.shadowRoot?.querySelector('.inner-scroll')?.scrollBy(0, 400);
    });
    throw new Error(`Not drawn: ${String(target)}`);
  }, 10_000);
  return target.first();
}

/**
 * The title matches as a part of the heading: "Unsold goods" also finds "4.2.1. Unsold goods".
 * Nothing is scrolled here, which makes it fit for checking that a row is gone.
 */
const rows = (page: Page, title: string) =>
  page.locator('app-question-row', { has: page.getByRole('heading', { name: title }) });
const row = (page: Page, title: string) =>
  scrolledTo(rows(page, title), page.locator('app-question-list'));
const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name });
/**
 * The last sheet is the topmost when one opens over another.
 */
const sheet = (page: Page) => page.locator('ion-modal').last();

/**
 * For steps after which no sheet at all is left open, not just the one that was tapped.
 */
async function closeSheet(page: Page, name: string | RegExp): Promise<void> {
  await button(sheet(page), name).tap();
  await page.locator('ion-modal').waitFor({ state: 'detached' });
}

/**
 * Tapping an option closes the sheet by itself, so the option's name serves as the name of the
 * closing button.
 */
async function select(card: Locator, option: string): Promise<void> {
  await card.locator('[aria-haspopup]').tap();
  await closeSheet(card.page(), option);
}

/**
 * Sends real key strokes at the place of the cursor, unlike `fill`, which replaces the whole text.
 * The answer counts once Done is tapped.
 */
async function type(card: Locator, answer: string): Promise<void> {
  await card.getByRole('textbox').tap();
  await card.page().keyboard.type(answer, { delay: 60 });
  await button(card.page(), 'Done').tap();
}

/** A connected scanner reads the code while the camera's sheet is open. */
async function scan(opener: Locator, code: string): Promise<void> {
  const page = opener.page();
  await opener.tap();
  await page.locator('app-camera-scan').waitFor();
  // Sends one key event for each character and then Enter to end the code, so "99990000" makes
  // nine events. They go to the document, not to a field.
  await page.evaluate(
    (keys) => keys.forEach((key) => document.dispatchEvent(new KeyboardEvent('keydown', { key }))),
    [...code.split(''), 'Enter'],
  );
  await page.locator('app-camera-scan').waitFor({ state: 'detached' });
}

async function pickTemplate(page: Page, name: string): Promise<void> {
  const choice = page.locator('app-upc-response-template');
  await choice.locator('app-choice-field button').tap();
  await sheet(page).getByText(name).tap();
  await closeSheet(page, 'OK');
  // OK only closes the list of templates; Submit makes the choice, and the question gives way to
  // the new ones.
  await button(choice, 'Submit').tap();
  await choice.waitFor({ state: 'detached' });
}

/** Completes the task, and returns the questions that the portal got, by their text. */
async function complete(page: Page): Promise<Record<string, QuestionLog>> {
  const saves = app.portal.store.records(taskSaves);
  // The saves are kept from earlier on, so only those after this point belong to this completion.
  const before = saves.length;
  await button(page.locator('ion-footer'), 'Complete').tap();
  // The lengths must agree too: exactly one new save, and it must be the finished one.
  await vi.waitFor(() => expect(saves.slice(before)).toMatchObject([{ done: true }]), 10_000);
  const questions = allQuestions(rootsOf(saves[before].task));
  // Of several questions with the same text, the last one remains.
  return Object.fromEntries(questions.map((one) => [one.questionContent ?? '', one]));
}

async function expectReadOnly(page: Page): Promise<void> {
  const controls = page.locator('app-answer-control, app-reading-answer');
  const usable = ':is(input, textarea):enabled:not([readonly]), button:enabled';
  // Zero also holds for a screen with no rows yet, so callers first wait for answers to show.
  await expect.poll(() => controls.locator(usable).count()).toBe(0);
  const changers = button(page.locator('app-question-list'), /Scan Item|Rescan|Remove|Add product/);
  await expect.poll(() => changers.and(page.locator(':enabled')).count()).toBe(0);
}

it('answers every format, in a group and on its own', async () => {
  const [page, openAgain] = await openTask('Bakery opening checklist');
  await expectAccessible(page);

  await select(await row(page, 'Which oven is on?'), 'Rack oven');
  await (await row(page, 'Is the oven clean?')).getByLabel('Yes').tap();
  const baked = await row(page, 'What is baked first?');
  await baked.getByRole('button').tap();
  // The order of the taps is kept, not that of the options: it is saved as [3, 0, 1].
  for (const name of ['Pies', 'Bread', 'Rolls']) await sheet(page).getByLabel(name).tap();
  await closeSheet(page, 'Save');
  await baked.getByText('Pies, Bread +1 more').waitFor();
  await (await row(page, 'Allergen sheet')).getByRole('checkbox').tap();
  await (await row(page, 'Trays')).getByLabel('Worn').tap();

  // The count in the heading shows that all five answers were taken. The tap closes the group, and
  // its rows leave the page.
  const oven = button(page, /^Oven 5 of 5/);
  await oven.tap();
  await baked.waitFor({ state: 'detached' });

  const opener = await row(page, 'Who opened the bakery?');
  await type(opener, 'Ma');
  await button(opener, 'Edit').tap();
  // Editing goes on at the end of the text, so "Ma" and "ya" make "Maya".
  await page.keyboard.type('ya');
  await button(page, 'Done').tap();
  await opener.getByText('Maya').waitFor();

  await (await row(page, 'Flour delivered at')).getByRole('button').tap();
  await sheet(page).locator('[aria-current=date]').tap();
  // Choosing the day leads on to a second sheet for the time. The next question has a date only
  // and ends with Apply.
  await sheet(page).locator('.choices > .primary').tap();
  await page.locator('app-selector-time .choices > .primary').tap();
  await (await row(page, 'Flour good until')).getByRole('button').tap();
  await sheet(page).locator('[aria-current=date]').tap();
  await closeSheet(page, 'Apply');

  await (await row(page, 'Loaves in the morning')).getByRole('textbox').fill('48');
  const humidity = await row(page, 'Humidity of the proofer');
  await button(humidity, 'Enter Value').tap();
  for (const digit of '75') await button(sheet(page), digit).tap();
  await closeSheet(page, 'Done');
  await humidity.getByText('Result: Right').waitFor();
  await type(await row(page, 'For the next shift'), 'Rye');
  await (await row(page, 'Opening list')).getByText('(example.com)').waitFor();
  await expectAccessible(page);

  // Unanswered required products are shown although their group was never scanned.
  for (const product of ['Sourdough loaf', 'Rye loaf']) {
    // Each attempt names one missing product, so it takes two rounds, each answering the product
    // just named.
    await button(page.locator('ion-footer'), 'Complete').tap();
    await readAlert(page, product);
    await rows(page, product).getByLabel('Yes').tap();
  }
  // The keys are the full texts from the portal, which can be longer than the part used to find
  // the row, as with the humidity. Choices are numbers counted from 0, so "Yes" is 0.
  expect(await complete(page)).toMatchObject({
    'Which oven is on?': { selectedValueInt: 1 },
    'Is the oven clean?': { selectedValueInt: 0, compliance: true },
    'What is baked first?': { selectedValueArray: [3, 0, 1] },
    'Allergen sheet': { selectedValueArray: [0] },
    Trays: { selectedValueInt: 1 },
    'Who opened the bakery?': { logValue: 'Maya' },
    'Flour delivered at': {
      dateForInputType: expect.stringMatching(/^[\d/]{10} \d+:\d\d/) as string,
    },
    'Flour good until': { dateForInputType: expect.stringMatching(/^[\d/]{10}$/) as string },
    'Loaves in the morning': { logValue: '48' },
    'Humidity of the proofer in percent': { numericAttachmentValue: '75', compliance: true },
    'For the next shift': { logValue: 'Rye' },
  });

  const other = await openAgain();
  await (await row(other, 'Which oven is on?')).getByText('Rack oven').waitFor();
  await (await row(other, 'Is the oven clean?')).getByText('Score', { exact: true }).waitFor();
  await (await row(other, 'Who opened the bakery?')).getByText('Maya').waitFor();
  // Scrolls on to this lower row, so that it is drawn when the controls are counted.
  await row(other, 'Opening list');
  await expectReadOnly(other);
});

it('keeps a choice whose questions cannot be loaded, and brings them when it is made again', async () => {
  const [page] = await openTask('Date check in the dairy case');
  const waste = await row(page, 'Other waste');
  const note = waste.getByText('could not be loaded');
  // Goes offline before the choice, because this answer fetches further questions from the portal.
  await page.context().setOffline(true);
  await select(waste, 'Not sold');
  await button(page.locator('ion-alert'), 'OK').tap();
  await note.waitFor();
  await waste.getByText('Not sold').waitFor();

  await page.context().setOffline(false);
  // Choosing the same option again must repeat the loading, although the answer itself does not
  // change.
  await select(waste, 'Not sold');
  await select(await row(page, '4.2.1. Unsold goods'), 'Today');
  await expect.poll(() => note.count()).toBe(0);
});

it('finds barcode groups, and adds the questions that scans and choices bring', async () => {
  const [page, openAgain] = await openTask('Date check in the dairy case');
  const findGroup = button(page.locator('ion-footer'), /Scan/);
  // The group stays locked until one of its products is scanned or added.
  await expect.poll(() => button(page, 'Milk').isDisabled()).toBe(true);
  await scan(findGroup, '99990000');
  await readAlert(page, 'Barcode "99990000" was not found.');
  await scan(findGroup, MILK);
  await button(page, 'Add product').tap();
  await sheet(page).getByText('Whole milk 1 gal').tap();
  await closeSheet(page, 'Add');
  await select(await row(page, 'Whole milk 1 gal'), 'In date');

  const pulled = await row(page, 'Scan each item that you pull');
  // Each scan adds a numbered question below this one: the first becomes 3.1.
  await scan(button(pulled, 'Scan Item'), MILK);
  // There are two templates for this code.
  await scan(button(await row(page, '3.1. Mark down'), 'Rescan'), LOAF);
  await pickTemplate(page, 'Throw away');
  await select(await row(page, '3.2. Throw away'), 'Today');
  // The rescan replaced 3.1 by 3.2 instead of changing it in place. Numbers are not used again, so
  // the next scan gives 3.3.
  await expect.poll(() => rows(page, '3.1. Mark down').count()).toBe(0);
  await scan(button(pulled, 'Scan Item'), YOGURT);
  await button(await row(page, '3.3. Mark down'), 'Remove').tap();
  await button(page.locator('ion-alert'), 'Yes').tap();
  await rows(page, '3.3. Mark down').waitFor({ state: 'detached' });

  await scan(button(await row(page, 'Scan what is past its date'), 'Scan Item'), YOGURT);
  await select(await row(page, '4.1.1. Mark down'), 'Tomorrow');
  const waste = await row(page, 'Other waste');
  await select(waste, 'Not sold');
  // Waits for the question that "Not sold" brings, so that its removal by "None" is really tested.
  await row(page, '4.2.1. Unsold goods');
  await select(waste, 'None');
  await rows(page, 'Unsold goods').waitFor({ state: 'detached' });
  // This choice has several templates, so it asks for one before the question appears.
  await select(waste, 'Burnt');
  await pickTemplate(page, 'Burnt rolls');
  await select(await row(page, '4.2.1. Burnt rolls'), 'Today');
  await expectAccessible(page);

  const saved = await complete(page);
  // All three scanned questions are saved: the replaced one and the removed one stay in the list
  // as not shown, and only the middle one has an answer.
  expect(saved).toMatchObject({
    'Whole milk 1 gal': { selectedValueInt: 0 },
    'Scan each item that you pull': {
      completed: true,
      subQuestionLogList: [{ shown: false }, { selectedValueInt: 0 }, { shown: false }],
    },
    'Scan what is past its date': { shown: false },
    'Burnt rolls': { selectedValueInt: 0 },
  });
  // A question that came with a choice is dropped altogether when the choice changes, unlike a
  // removed scan.
  expect(saved).not.toHaveProperty('Unsold goods');

  const other = await openAgain();
  // The group is closed on the second device and must be opened before its rows can be found.
  await button(other, /^Milk 1 of 2/).tap();
  await (await row(other, 'Whole milk 1 gal')).getByText('In date').waitFor();
  await (await row(other, '3.2. Throw away')).getByText('Today').waitFor();
  await row(other, '4.2.1. Burnt rolls');
  await expectReadOnly(other);
});

it('fills in a grid', async () => {
  const [page, openAgain] = await openTask('Shelf check by weekday');
  const cell = (device: Page, name: string) => device.getByRole('radiogroup', { name });
  await cell(page, 'Pasta, Monday').getByLabel('Yes').tap();
  // "No" needs an exact match, as it could be part of another label. This answer opens a sheet for
  // an explanation.
  await cell(page, 'Rice, Wednesday').getByLabel('No', { exact: true }).tap();
  await sheet(page).getByRole('textbox').fill('Sold out');
  await closeSheet(page, 'Done');
  // Finds the whole cell by the label of its field, so that the same locator still works when the
  // field changes its look after typing.
  const facings = (day: string) => page.locator('td', { has: page.getByLabel(`facings, ${day}`) });
  await facings('Monday').getByRole('textbox').fill('7');
  // Cancel drops the 7, so Monday is saved with an empty value, while Tuesday keeps its 3.
  await button(page, 'Cancel').tap();
  await type(facings('Tuesday'), '3');
  await expectAccessible(page);

  // Choices in a grid are saved as strings, "0" and "1", not as numbers.
  expect(await complete(page)).toMatchObject({
    'Pasta, Monday': { selectedValueInt: '0' },
    'Rice, Wednesday': { selectedValueInt: '1', logAddlInfo: 'Sold out' },
    'Empty facings, Monday': { logValue: '' },
    'Empty facings, Tuesday': { logValue: '3' },
  });

  const other = await openAgain();
  await expect.poll(() => cell(other, 'Pasta, Monday').getByLabel('Yes').isChecked()).toBe(true);
  await other.locator('app-question-grid').getByText('Total Score', { exact: true }).waitFor();
  await expectReadOnly(other);
});

it('draws only what is near in a long task, also after a jump to its end', async () => {
  const [page] = await openTask('Quarterly shelf audit');
  await button(page, 'Outline').tap();
  const aisle = sheet(page).getByRole('button', { name: /Aisle 25/ });
  // The outline draws its entries bit by bit as well. Each round scrolls to the last bay drawn so
  // far; while the aisle is missing, the failed check starts another round.
  await vi.waitFor(async () => {
    await sheet(page).getByRole('button', { name: /Bay/ }).last().scrollIntoViewIfNeeded();
    await expect.poll(() => aisle.count()).toBe(1);
  }, 30_000);
  await aisle.tap();
  const first = rows(page, '25.1. Bay 1:');
  // The jump has ended when the first row of the aisle stands near the top, between 100 and 400
  // pixels. A row without a box counts as 0 and is tried again.
  await vi.waitFor(async () => {
    const top = (await first.boundingBox())?.y ?? 0;
    expect(top > 100 && top < 400).toBe(true);
  }, 10_000);
  // The rows passed by the jump must not pile up in the page.
  await expect.poll(() => page.locator('app-question-row').count()).toBeLessThan(60);
});
